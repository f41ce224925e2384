#pragma once
// What the battle tutorial points with. Hints are drawn by the loading panel's camera, over field and
// interface, and stay on their targets when a camera moves or the window changes.
#include "engine/engine.hpp"

/// A point on something that another camera draws.
class btut_Spot {
 public:
  btut_Spot() = default;
  btut_Spot(vec3 point, Object* on);
  static btut_Spot inField(vec2 point);

  bool hasCamera() const;
  vec2 seen() const;  ///< among the hints; without a camera for them, the point itself
  /// The nearest middle at which a box of this size lies wholly in the picture.
  static vec2 keptInView(vec2 middle, vec2 size);
  static float fieldScale();  ///< how large a unit of the field is among the hints

 private:
  Ref<Object> anchor;
  vec3 offset;  // from the anchor; the point itself when there is none
  int layer = 0;
};

class btut_Hint : public Component {
 public:
  CLASS(btut_Hint, Component)
  void show() { object->setActive(true); }
  void hide();
  void setPosition(vec2 at) { object->setPos({at, object->pos().z}); }
};

/// A hand, or on the desktop a mouse pointer.
class btut_Pointer : public Component {
 public:
  CLASS(btut_Pointer, Component)
  FIELD(Ref<Object>, hand);
  FIELD(Ref<Object>, cursor);

  void onEnable() override;
};
