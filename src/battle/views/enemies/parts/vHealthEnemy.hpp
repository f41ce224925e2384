#pragma once
// The small life bar over an enemy.
#include "engine/draw/sprite.hpp"

class vEnemy;

/// Hidden until the enemy is first hurt, and again from its death on.
class vHealthEnemy : public Component {
 public:
  CLASS(vHealthEnemy, Component)
  FIELD(Ref<Sprite>, health_bar);  ///< strips shrink to their left end
  FIELD(Ref<Sprite>, health_back);
  FIELD(Ref<Sprite>, armor_bar);  ///< of armoured kinds only
  STATE(Ref<vEnemy>, enemy);
  STATE(bool, initialized) = false;

  void initialize(vEnemy*);
  void hide();
  void deactivate() { initialized = false; }  ///< of bosses: they have a bar on the interface

  void frame() override;
};
