#pragma once
// Cameras look at the layers they list. Those with a lower order draw first.
#include "engine/core/object.hpp"

namespace eng {

class Camera : public Component {
 public:
  CLASS(Camera, Component)
  FIELD(int, order) = 0;
  FIELD(std::vector<int>, layers);
  FIELD(vec2, native) = {2048, 1536};
  FIELD(std::vector<std::string>,
        presets);  // "name scale", or "name fit": the native height fills the window
  FIELD(float, zoom) = 1;
  FIELD(bool, widgets) = true;  // off, its boxes are no widgets: the game finds them by its own rays
  static constexpr int stepOrder = -150;

  /// The visible part of the world, as of the last layout.
  const Rect& view() const { return view_; }
  float scale() const { return scale_; }  ///< of the preset in force: the first one
  const std::string& preset() const { return preset_; }
  void setPreset(std::string_view name);  ///< puts it first; in force after the next layout
  float pixelsPerUnit() const { return scale_ * zoom; }
  bool draws(int layer) const { return std::find(layers.begin(), layers.end(), layer) != layers.end(); }

  /// Screen points are pixels from the lower left corner.
  vec3 toWorld(vec2 screen) const;
  vec2 toScreen(vec3 world) const;

  void layout();
  void onEnable() override;
  void onDisable() override;
  void frame() override { layout(); }

  static const std::vector<Camera*>& all() { return all_; }  ///< in drawing order
  static Ref<Camera> of(int layer);

  /// Size of the window, or of the picture when there is none.
  static inline vec2 pixels{1280, 720};

 private:
  static inline std::vector<Camera*> all_;
  Rect view_;
  float scale_ = 1;
  std::string preset_;
};

}  // namespace eng
