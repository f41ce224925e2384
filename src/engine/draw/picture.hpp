#pragma once
// The baked pictures: where each lies on its page. Pages are read when first drawn or when a scene asks
// ahead.
#include <cstdint>
#include <future>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/math.hpp"

namespace eng {

class Template;

/// Pixels that pictures are cut from: red, green, blue, alpha, a byte each.
struct Page {
  int width = 0, height = 0;
  std::vector<uint32_t> pixels;
  uint32_t version = 1;  ///< grows when pixels change
};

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
  Page& page(size_t index);  ///< waits for it
  /// Begins to read the pages of everything the template names; true once they are there.
  bool ready(const Template&);
  /// Frees the pixels once they are in video memory; `page` reads them again when a screenshot wants them.
  void dropPixels(size_t page);

 private:
  void load();
  struct Slot {
    std::string file;
    std::unique_ptr<Page> page;
    std::future<std::unique_ptr<Page>> coming;
  };
  void request(Slot&);
  bool loaded_ = false;
  std::vector<Picture> pictures_;
  std::unordered_map<std::string_view, const Picture*> byName_;
  std::vector<Slot> pages_;
};

Pictures& pictures();

}  // namespace eng
