#pragma once
// What is seen of an enemy, and where it can be hit.
#include "battle/views/vBoxColliderLinkEnemy.hpp"

class vEnemy : public Component {
 public:
  CLASS(vEnemy, Component)
  STATE(std::vector<Ref<vBoxColliderLinkEnemy>>, box_collider_list);
};
