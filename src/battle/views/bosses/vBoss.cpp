/*
 * Adds to the plank enemies what bosses share: no life bars of their own, a death animation that
 * may take the place of the main one, and a series of explosions timed along "Destroy". The update
 * of the base runs first, then the blasts that are due.
 */
#include "battle/views/bosses/vBoss.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vHealthEnemy.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "gamedata/Constants.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(vBoss)

void vBoss::initialize(mEnemy* enemy) {
  need(explosion_point || explosion_point_times.empty(), "'explosion_point'");
  vEnemyPlanks::initialize(enemy);
  lifebars->deactivate();
}

void vBoss::explodeArmor() { vEnemyPlanks::explodeArmor(Constants::Z_ENEMIES_EFFECT_LOCAL); }

void vBoss::onDeathShown() {
  main_animation->setActive(false);
  if (death_animation) death_animation->setActive(true);
  playAnimation("Destroy");
}

void vBoss::update() {
  vEnemyPlanks::update();
  // A loop, so that a long step which passes several times shows all their blasts. Each lies 0.1
  // nearer than the one before and so covers it.
  while (explosions_ < explosion_point_times.size() &&
         hasReachedTime("Destroy", explosion_point_times[explosions_])) {
    float nearer = Constants::Z_ENEMIES_EFFECT_LOCAL - 0.1f * float(explosions_++);
    vec3 at = {explosion_point->pos().xy(), object->pos().z + nearer};
    auto blast = model->level->prefabs->showEffect("explodeWP", at);
    if (Utilities::randomNumber(0, 100) < 50) blast->flip();
    SoundManager::playBigExplosion(deathSound());
  }
}

void vBoss::turn(float target, float most) {
  float angle = getCurrentRotation();
  // From 10 towards 50 with at most 15 it turns to 25; the clamp also keeps it from overshooting.
  object->setAngle(angle + std::clamp(target - angle, -most, most));
}
