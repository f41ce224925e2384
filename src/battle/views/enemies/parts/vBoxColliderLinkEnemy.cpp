/*
 * Takes the BoxCollider of its own object if none is set, then joins the enemy; lacking either, it
 * throws.
 */
#include "battle/views/enemies/parts/vBoxColliderLinkEnemy.hpp"

#include "battle/views/enemies/vEnemy.hpp"

REGISTER(vBoxColliderLinkEnemy)

void vBoxColliderLinkEnemy::created() {
  if (!bcollider) bcollider = object->get<BoxCollider>();
  if (!bcollider || !enemy) throw std::runtime_error("a hit box needs a BoxCollider and an enemy above it");
  enemy->addBoxCollider(this);
}
