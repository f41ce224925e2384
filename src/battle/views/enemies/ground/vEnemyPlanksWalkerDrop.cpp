/*
 * Runs the walker on two machines, first the shell's, then its own. The model's inDropState
 * decides: followed() returns the machine in charge, and switchWalkers() shows the picture that
 * belongs to it. The shadow is hidden at the start and appears once the model has left Falling.
 */
#include "battle/views/enemies/ground/vEnemyPlanksWalkerDrop.hpp"

#include "battle/enemies/ground/mEnemyWalkerDrop.hpp"
#include "shell/SpriteToAlpha.hpp"

REGISTER(vEnemyPlanksWalkerDrop)

static const mEnemyWalkerDrop& walker(const mEnemy& model) {
  return dynamic_cast<const mEnemyWalkerDrop&>(model);
}

void vEnemyPlanksWalkerDrop::initialize(mEnemy* enemy) {
  need(drop_animation && walker_animation && drop_particles, "'drop_animation' or what goes with it");
  need(anim_drop && anim_drop->has("Land") && anim_drop->has("Grow"), "'anim_drop' with 'Land' and 'Grow'");
  vEnemyPlanksWalkerSmall::initialize(enemy);
  shadow_alpha->object->setActive(false);
}

void vEnemyPlanksWalkerDrop::update() {
  vEnemyPlanksWalkerSmall::update();
  // A copy of the model's flag; followed() and switchWalkers() read the model itself and so cannot
  // lag behind it.
  inDropState = walker(*model).inDropState;
  bool landed = walker(*model).walker_state != mEnemyWalkerDrop::Falling;
  if (landed && !shadow_alpha->object->active()) shadow_alpha->object->setActive(true);
}

Machine* vEnemyPlanksWalkerDrop::followed() const {
  return walker(*model).inDropState ? anim_drop : anim_main;
}

void vEnemyPlanksWalkerDrop::onState(const std::string& state) {
  vEnemyPlanksWalkerSmall::onState(state);
  if (state == "Land") drop_particles->setActive(true);
}

// Not called by update(), so the caller has to do it after inDropState changes.
void vEnemyPlanksWalkerDrop::switchWalkers() {
  bool drops = walker(*model).inDropState;
  drop_animation->setActive(drops);
  walker_animation->setActive(!drops);
}

// It is sorted by where it will stand.
float vEnemyPlanksWalkerDrop::getYForSorting() const { return walker(*model).yTarget; }
