#pragma once
// What is seen of the enemies' bullets.
#include "engine/draw/effects.hpp"

class mBulletEnemy;

class vBulletEnemy : public Component {
 public:
  CLASS(vBulletEnemy, Component)
  FIELD(Ref<Sprite>, sprite);
  FIELD(Ref<Trail>, trail_renderer);
  FIELD(std::vector<Ref<Trail>>, roy_trails);  ///< of a bug swarm
  STATE(Ref<mBulletEnemy>, model);

  void rotateAsGun();  ///< as the enemy's gun stands
  void clearTrails();
  void setPosition(float x, float y) { setPosition(x, y, object->pos().z); }
  void setPosition(float x, float y, float z) { object->setPos({x, y, z}); }
  vec2 getPosition() const { return object->pos().xy(); }
};
