#pragma once
// One hit box of an enemy. Bullets and taps meet it and find the enemy by it.
#include "engine/engine.hpp"

class vEnemy;

class vBoxColliderLinkEnemy : public Component {
 public:
  CLASS(vBoxColliderLinkEnemy, Component)
  UP(Ref<vEnemy>, enemy);
  FIELD(Ref<BoxCollider>, bcollider);

  void created() override;  ///< joins the enemy's `box_collider_list`
};
