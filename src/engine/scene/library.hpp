#pragma once
// All authored templates, scenes, clips, state machines and fonts by name.
#include <map>

#include "engine/anim/clip.hpp"
#include "engine/scene/template.hpp"

namespace eng {

class Library {
 public:
  /// Reads every *.scene file below the folder, then builds what they hold.
  void loadFolder(const std::string& folder);
  /// Reads one file's text; `build` makes its templates usable.
  void add(const std::string& file, std::string_view text);
  void build();

  const Template* find(std::string_view name) const;
  const Clip* clip(std::string_view name) const;
  const MachineSource* machine(std::string_view name) const;
  std::string_view font(std::string_view name) const;  ///< the file of a named font; empty when unknown
  std::vector<const Template*> templates() const;

  /// Everything wrong with the files read so far.
  const std::vector<std::string>& problems() const { return problems_.list(); }
  void report(const Origin& at, std::string_view problem) { problems_.add(at, problem); }
  void clear();

 private:
  struct Entry {
    ObjectSource source;
    bool onlyBase = false, built = false;
    Template result;
  };
  template <class T>
  using ByName = std::map<std::string, T, std::less<>>;

  ObjectSource withBases(const ObjectSource&, int depth = 0);

  ByName<Entry> entries_;
  ByName<Clip> clips_;
  ByName<MachineSource> machines_;
  ByName<std::string> fonts_;
  Problems problems_;
};

Library& library();

/// The text of a document under content/, named without its ending: "data/enemies". A name that ends in "/"
/// joins all documents of a folder, which share one root element, into one.
struct TextAsset {
  std::string name;
  std::string text() const;
};

template <>
struct KindOf<TextAsset> : PlainKind<TextAsset> {
  const char* name() const override { return "document"; }
  void author(void* field, std::string_view text) const override;
  std::string print(const void* field) const override { return static_cast<const TextAsset*>(field)->name; }
};

}  // namespace eng
