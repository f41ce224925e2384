/*
 * Flashes the two barrels during "Fire", at 0.2 and 0.4 on the request's counter, and hides both
 * on each new state.
 */
#include "battle/views/enemies/ground/vEnemyPlanksWalkerSmall.hpp"

REGISTER(vEnemyPlanksWalkerSmall)

void vEnemyPlanksWalkerSmall::created() {
  vEnemyPlanks::created();
  need(shoteffect1 && shoteffect2, "'shoteffect1' or 'shoteffect2'");
}

void vEnemyPlanksWalkerSmall::onState(const std::string& state) {
  vEnemyPlanks::onState(state);
  shoteffect1->object->setActive(false);
  shoteffect2->object->setActive(false);
}

void vEnemyPlanksWalkerSmall::update() {
  vEnemyPlanks::update();
  flash(*shoteffect1, 0.2f);
  flash(*shoteffect2, 0.4f);
}

void vEnemyPlanksWalkerSmall::flash(SpriteAnimator& effect, float seconds) {
  // An active effect counts as already flashed; without this test play() would start it anew each
  // update.
  if (!request.isAskedFor("Fire") || request.tempcounter < seconds || effect.object->active()) return;
  effect.object->setActive(true);
  effect.play(shoteffect_animation_name);
}
