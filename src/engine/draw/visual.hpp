#pragma once
// What can be seen: a box of pixels at its object's place.
#include "engine/core/object.hpp"

namespace eng {

class Canvas;

class Visual : public Component {
 public:
  CLASS(Visual, Component)
  FIELD(vec2, size);      // in units; 0 means the natural size
  FIELD(int, depth) = 0;  // order inside a panel, and before z
  FIELD(color, tint);     // its own, read back exactly as set; the object's alpha comes on top
  FIELD(bool, additive) = false;

  /// The box it covers, in the object's own units.
  virtual Rect box() const { return {-size.x / 2, -size.y / 2, size.x, size.y}; }
  virtual void draw(Canvas&) = 0;
  virtual float reach() const;  ///< how far from the object's place anything is drawn, unscaled

  void onEnable() override;
  void onDisable() override;
  static const std::vector<Visual*>& all() { return all_; }
  uint64_t born() const { return born_; }

 private:
  static inline std::vector<Visual*> all_;
  static inline uint64_t births_ = 0;
  size_t index_ = 0;
  uint64_t born_ = 0;  // ties of depth are drawn by age
};

/// Gives everything below it a depth and, with a clip size, a window to be seen through. The window's middle
/// is the panel's place plus `clip_offset`. The depth is that of the nearest panel above; the windows
/// of all panels above clip, both what is drawn and what is hit.
class Panel : public Component {
 public:
  CLASS(Panel, Component)
  FIELD(int, depth) = 0;
  FIELD(vec2, clip_size);
  FIELD(vec2, clip_offset);
  FIELD(bool, unclipped) = false;  // the panels above it don't clip it: for tooltips and lists that pop out

  static Panel* of(const Object*);
  /// The window in world units; nothing when the panel doesn't clip.
  std::optional<Rect> window() const;
  /// What the panels above leave of it; nothing when none of them clips either.
  std::optional<Rect> visibleWindow() const;
};

/// Adds n to the depth of everything on and below the object.
void raise(Object*, int n);
/// The box around all active visuals on and below the object, in world units.
Rect boundsBelow(const Object*);
/// The upright box around one that is given in the units of `from`, in the units of `to`; none is the world.
Rect boxIn(const Object* to, const Rect& box, const Object* from);

}  // namespace eng
