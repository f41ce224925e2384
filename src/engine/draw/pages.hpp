#pragma once
// The pages that pictures are cut from. They are read when first drawn or when a scene asks ahead.
#include <cstdint>
#include <future>
#include <memory>
#include <string>
#include <vector>

namespace eng {

class Template;

/// Red, green, blue, alpha, a byte each.
struct Page {
  int width = 0, height = 0;
  std::vector<uint32_t> pixels;
  uint32_t version = 1;  ///< grows when pixels change
};

class Pages {
 public:
  Pages();
  Page& page(size_t index);  ///< waits for it
  /// Begins to read the pages of everything the template names; true once they are there.
  bool ready(const Template&);
  /// Frees the pixels once they are in video memory; `page` reads them again when a screenshot wants them.
  void dropPixels(size_t page);

 private:
  struct Slot {
    std::string file;
    std::unique_ptr<Page> page;
    std::future<std::unique_ptr<Page>> coming;
  };
  void request(Slot&);
  std::vector<Slot> pages_;
};

Pages& pages();

}  // namespace eng
