#pragma once
// One hit box of an enemy.
#include "engine/engine.hpp"

class vEnemy;

class vBoxColliderLinkEnemy : public Component {
 public:
  CLASS(vBoxColliderLinkEnemy, Component)
  UP(Ref<vEnemy>, enemy);
  FIELD(Ref<BoxCollider>, bcollider);
};
