/*
 * Draws the world once for each camera onto the given surface, or onto one in memory that is then
 * written as a PNG. For each camera it gathers the visuals that pass the layer and view tests,
 * sorts them, and draws them in that order through one canvas. The clip window is worked out again
 * only when the panel changes between neighbours in that order.
 */
#include "engine/draw/screen.hpp"

#include <png.h>

#include "engine/draw/camera.hpp"
#include "engine/draw/paper.hpp"
#include "engine/draw/visual.hpp"

namespace eng {

namespace {
struct Entry {
  int panelDepth, depth;
  float z;
  uint64_t born;
  Visual* visual;
  Panel* panel;
  bool operator<(const Entry& o) const {
    if (panelDepth != o.panelDepth) return panelDepth < o.panelDepth;
    if (depth != o.depth) return depth < o.depth;
    // The larger z sorts first and so lies beneath: z 5 is drawn before z 2.
    if (z != o.z) return z > o.z;
    return born < o.born;
  }
};

/// Nearest panels by parent, found once a picture.
class PanelFinder {
 public:
  Panel* of(const Object* o) {
    if (!o) return nullptr;
    auto [at, isNew] = known_.try_emplace(o, nullptr);
    if (!isNew) return at->second;
    Panel* found = nullptr;
    for (auto& c : o->components())
      if (!found && c->type->is(keyOf<Panel>())) found = static_cast<Panel*>(c.get());
    if (!found) found = of(o->parent());
    // Looked up afresh, because the recursion may have added entries and made the iterator
    // invalid. Null is remembered too.
    return known_[o] = found;
  }

 private:
  std::unordered_map<const Object*, Panel*> known_;
};
}  // namespace

DrawCount drawWorld(Surface& surface) {
  DrawCount count;
  Canvas canvas(surface);
  PanelFinder panels;
  static std::vector<Entry> entries;
  for (auto* camera : Camera::all()) {
    entries.clear();
    int mask = 0;
    // Layers 0 and 3 give the mask 9.
    for (int layer : camera->layers) mask |= 1 << layer;
    camera->layout();
    const Rect& view = camera->view();
    vec2 middle{view.x + view.w / 2, view.y + view.h / 2};
    for (auto* visual : Visual::all()) {
      const Object& o = *visual->object;
      if (!(mask >> o.layer & 1)) continue;
      auto& m = o.world();
      if (m.alpha <= 0 || visual->tint.a <= 0) continue;
      // The longer axis of the matrix scales the reach, so a turned or unevenly scaled visual
      // isn't dropped too early. With a view 20 wide and a reach of 2, it goes once its place is
      // more than 12 from the middle.
      float reach = visual->reach() * std::max(std::hypot(m.a, m.b), std::hypot(m.c, m.d));
      if (std::abs(m.tx - middle.x) > view.w / 2 + reach || std::abs(m.ty - middle.y) > view.h / 2 + reach)
        continue;
      Panel* panel = panels.of(&o);
      entries.push_back({panel ? panel->depth : 0, visual->depth, m.tz, visual->born(), visual, panel});
    }
    std::sort(entries.begin(), entries.end());
    canvas.look(middle, camera->pixelsPerUnit());
    const Panel* clipping = nullptr;
    std::optional<Rect> window;
    for (auto& entry : entries) {
      if (entry.panel != clipping) {
        clipping = entry.panel;
        window = clipping ? clipping->visibleWindow() : std::nullopt;
        canvas.clip(window);
      }
      // No window means unclipped; a window without area means that nothing can be seen.
      if (!window || (window->w > 0 && window->h > 0)) entry.visual->draw(canvas);
    }
    // The next camera starts with no panel as its clipping one, so the canvas must be unclipped as
    // well.
    canvas.clip({});
    // A visual that two cameras see counts twice.
    count.visuals += entries.size();
  }
  return count;
}

bool saveScreenshot(const std::string& file) {
  Paper paper(int(Camera::pixels.x), int(Camera::pixels.y));
  drawWorld(paper);
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  png.width = png_uint_32(paper.width());
  png.height = png_uint_32(paper.height());
  png.format = PNG_FORMAT_RGBA;
  // A row stride of 0 tells libpng that the rows are packed without gaps.
  return png_image_write_to_file(&png, file.c_str(), 0, paper.data(), 0, nullptr) != 0;
}

}  // namespace eng
