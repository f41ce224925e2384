#pragma once
// Reads scene files into a tree, without knowing what the words mean.
//
//   template Tank1:vehicle @0,40 +Machine tank +vEnemy life=40
//     hull +Sprite 190x80 sprite=tank1_hull        two blanks a level
//     aim @0,20 +vTarget
//
// A line is: name[:base] @x,y,z *scale ~angle mirror off layer=10 tag=t field=value child.field=value
// +Class value value field=value. A line beginning with +Class adds to the object above it, one beginning
// with field= goes on with that object's last component. Values with blanks stand in "quotes"; "# " begins a
// comment.
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.hpp"

namespace eng {

/// Where something was written.
struct Origin {
  std::string file;
  int line = 0;
};

/// Collects what is wrong with authored files, as "file:line: message".
class Problems {
 public:
  void add(const Origin&, std::string_view message);
  const std::vector<std::string>& list() const { return list_; }

 private:
  std::vector<std::string> list_;
};

struct Word {
  std::string text;
  bool quoted = false;  // begins with a quote: never a keyword
};

struct Setting {
  std::string field;  // may lead down: "button.label.text"
  std::string value;
  Origin origin;
};

struct ComponentSource {
  std::string type;
  Origin origin;
  std::vector<std::string> values;  // fill the class's fields in order
  std::vector<Setting> settings;
};

struct ObjectSource {
  std::string name, base;
  Origin origin;
  std::optional<vec3> place;
  std::optional<vec2> scale;
  std::optional<float> angle;
  std::optional<int> layer;
  std::optional<std::string> tag;
  bool off = false, on = false, mirror = false;
  std::vector<Setting> settings;
  std::vector<ComponentSource> components;
  std::vector<ObjectSource> children;

  /// Lays `over` on top of this object, as an heir lies over its base.
  void merge(const ObjectSource& over);
};

/// A block that describes no object, such as a clip or a state machine: its words, line by line.
struct Block {
  struct Line {
    int indent;
    Origin origin;
    std::vector<Word> words;
  };
  std::string kind, name;
  std::vector<Line> lines;  // the first one holds what follows the name
};

struct SourceFile {
  struct Top {
    std::string kind;  // template, base or scene
    ObjectSource object;
  };
  std::vector<Top> objects;
  std::vector<Block> blocks;
};

SourceFile parseSource(const std::string& file, std::string_view text, Problems&);

}  // namespace eng
