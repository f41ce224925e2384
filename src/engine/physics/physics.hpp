#pragma once
// Boxes that can be hit. Everything happens in x and y; z never matters here.
#include "engine/core/object.hpp"

namespace eng {

class BoxCollider : public Component {
 public:
  CLASS(BoxCollider, Component)
  FIELD(vec2, size);  // 0 means the size of the picture on the same object
  FIELD(vec2, center);
  FIELD(bool, trigger) = false;

  /// The box in the object's own units.
  Rect box() const;
  bool contains(vec2 world) const;
  Rect bounds() const;  ///< the upright box around it, in world units

  void onEnable() override;
  void onDisable() override;
  static const std::vector<BoxCollider*>& all() { return all_; }

 private:
  friend struct Physics;
  static inline std::vector<BoxCollider*> all_;
  size_t index_ = 0;
  // Triggers only.
  std::vector<Ref<BoxCollider>> touching_;
  std::optional<vec2> before_;  // where the middle was at the last contact pass
};

struct Hit {
  Ref<BoxCollider> collider;
  float distance;
};

struct Physics {
  /// Tells each trigger box which ordinary boxes it began to overlap since the last pass, nearest first. A
  /// trigger is swept along its way, so that a fast shell touches what it flew through.
  static void contacts();
  /// Every box that the ray meets, nearest first.
  static std::vector<Hit> ray(vec2 from, vec2 direction, float length, int layerMask = ~0);
  /// What a look straight at this point of the world meets first: the nearest box on these layers. Triggers
  /// are looked through.
  static Ref<BoxCollider> pick(vec2 at, int layerMask);
};

}  // namespace eng
