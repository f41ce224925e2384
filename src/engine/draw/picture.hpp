#pragma once
// The baked pictures: where each lies on its page.
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/math.hpp"

namespace eng {

struct Picture {
  std::string name;
  size_t page = 0;
  vec2 size;   ///< in units
  vec2 pivot;  ///< from the lower left corner, in units; it lies at the object's place
  float u0 = 0, v0 = 0, u1 = 0, v1 = 0;  ///< upper left to lower right, in pixels of the page

  /// Borders that keep their size when the picture is stretched: "_A9" all four, "_LR8" left and right,
  /// "_L40R44" each its own; written at the name's end.
  struct Borders {
    float left = 0, right = 0, top = 0, bottom = 0;
    bool any() const { return left + right + top + bottom > 0; }
  } borders;
};

class Pictures {
 public:
  const Picture* find(std::string_view name);
  const std::vector<Picture>& all();
  const std::vector<std::string>& pageFiles();

 private:
  void load();
  bool loaded_ = false;
  std::vector<Picture> pictures_;
  std::unordered_map<std::string_view, const Picture*> byName_;
  std::vector<std::string> pageFiles_;
};

Pictures& pictures();

}  // namespace eng
