#pragma once
// The pages that pictures are cut from. Each sheet of the art has its own.
#include <cstdint>
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.hpp"

namespace eng {

/// Red, green, blue, alpha, a byte each.
struct Page {
  int width = 0, height = 0;
  std::vector<uint32_t> pixels;
  uint32_t version = 1;  ///< grows when pixels change
};

/// A scene is given the pages of the pictures that it names before it is shown. With this on one of its
/// objects it also gets all that was drawn in these folders of the art: what its code will name, and can't
/// wait for.
class Preload : public Component {
 public:
  CLASS(Preload, Component)
  FIELD(std::vector<std::string>, folders);  // or single sheets: ui-hud
};

class Pages {
 public:
  Pages();
  Page& page(size_t index);  ///< waits for it
  /// Has it read in the background, a few at a time; true once `page` won't wait.
  bool arrived(size_t index);
  /// Frees the pixels; they are read again when asked for.
  void drop(size_t index);
  /// The pages that a scene is given ahead, each once.
  std::vector<size_t> of(const Template& scene) const;

 private:
  struct Slot {
    std::string file;
    std::unique_ptr<Page> page;
    std::future<std::unique_ptr<Page>> coming;

    bool isHere() const {
      return coming.valid() && coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }
    bool isOnItsWay() const { return coming.valid() && !isHere(); }
  };
  void request(Slot&);
  std::vector<Slot> pages_;
};

Pages& pages();

}  // namespace eng
