#pragma once
// Small things on a gun: light and flash of a shot, and the bugs of a swarm.
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class vDeathParts;

/// The light that a shot throws on the gun; switched off until then.
class vTurretReflection : public Component {
 public:
  CLASS(vTurretReflection, Component)
  STATE(float, counter) = 0;  ///< seconds since it was shown

  void show();
  void hide() { object->setActive(false); }
  bool visible() const { return object->active(); }
  bool updateReflection();  ///< true once its short time is over
};

/// The flash at the muzzle.
class vTurretSpark : public Component {
 public:
  CLASS(vTurretSpark, Component)
  UP(Ref<Sprite>, sprite);

  void show();
  void hide() { object->setActive(false); }
};

/// A bug of a swarm that sits on a gun. Knocked off, it falls and fades.
class vTurretSwarmBug : public Component {
 public:
  CLASS(vTurretSwarmBug, Component)
  static constexpr float speed = 1000;  ///< units a second
  UP(Ref<vDeathParts>, alpha_parts);
  FIELD(Ref<Object>, explode);  ///< its burst
  STATE(bool, destroying) = false;

  void Demolish();
  void frame() override;
};
