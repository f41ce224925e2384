/*
 * Adds a hit box to its enemy on creation, taking the collider from its own object if none is set.
 */
#include "battle/views/vBoxColliderLinkEnemy.hpp"

#include "battle/views/vEnemy.hpp"

REGISTER(vBoxColliderLinkEnemy)

void vBoxColliderLinkEnemy::created() {
  if (!bcollider) bcollider = object->get<BoxCollider>();
  if (!bcollider || !enemy) throw std::runtime_error("a hit box needs a BoxCollider and an enemy above it");
  enemy->addBoxCollider(this);
}
