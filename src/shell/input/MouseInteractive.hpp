#pragma once
// The pointer on things of the scene that are no widgets: buildings, trains, points of the map. Someone tells
// them when the pointer is over them; they make presses, releases and clicks of it.
#include "engine/draw/camera.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class zone1Camera;

class MouseInteractive : public Component {
 public:
  CLASS(MouseInteractive, Component)
  FIELD(Ref<Sprite>, sp);                ///< on the same object, unless set
  FIELD(Ref<BoxCollider>, boxCollider);  ///< likewise
  STATE(Ref<Camera>, cam);
  /// Since a press began here the pointer hasn't been seen outside. A release doesn't end it.
  STATE(bool, isInsideAfterMouseDown) = false;
  Rect rectGlobal;  ///< where it can be hit, in world units; scale and rotation don't count

  using Told = Event<MouseInteractive*>;
  Told onMouseDown, onMouseUp, onClick;
  Told onMouseOut;  ///< the pointer has left after a press, whether or not the button is still held

  /// The pointer is over it in this frame.
  virtual void callCollision();
  virtual void onClickHandler() { onClick(this); }

  void start() override;
  void frame() override;

 protected:
  virtual Ref<Camera> chooseCamera();
  virtual vec3 pointer() const;
  virtual Rect colliderBox() { return boxCollider->box(); }
};

/// Told by the driver of the city, which casts its ray through all cameras.
class MouseInteractiveColls : public MouseInteractive {
 public:
  CLASS(MouseInteractiveColls, MouseInteractive)
  FIELD(bool, dont_get_cached_boxcollider) = false;  ///< the collider changes: read it every frame
  STATE(Ref<zone1Camera>, cur_zone_camera);          ///< knows the pointer's place already
  STATE(vec2, bccenter);
  STATE(vec2, bcsize);

  void callCollision() override;
  /// To be called after the collider was resized.
  void updateColliderProperties();

  void start() override;

 protected:
  Ref<Camera> chooseCamera() override;
  vec3 pointer() const override;
  Rect colliderBox() override;
};

/// Looks for the pointer itself. No scene uses it today.
class MouseInteractiveIndependentColls : public MouseInteractive {
 public:
  CLASS(MouseInteractiveIndependentColls, MouseInteractive)
  STATE(int, flag) = 0;  ///< the layers it looks at, a bit each

  void onClickHandler() override;
  void frame() override;

 protected:
  Ref<Camera> chooseCamera() override;
};
