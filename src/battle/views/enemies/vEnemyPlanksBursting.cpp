/*
 * Replaces the two-step death of the state machine by a single burst: the picture is switched off
 * at once and "Death" counts as finished from that moment. Other states still go through the
 * machine, except for balloons, which answer from their muzzle flash instead.
 */
#include "battle/views/enemies/vEnemyPlanksBursting.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "gamedata/Constants.hpp"

REGISTER(vEnemyPlanksBursting)
REGISTER(vEnemyPlanksWheel)
REGISTER(vFlyingEnemyPlanks)
REGISTER(vFlyingEnemyPlanksBalloons)

void vEnemyPlanksBursting::update() {
  // After death there is no request left to follow and no wreck to fade.
  if (model->alive()) vEnemyPlanks::update();
}

void vEnemyPlanksBursting::playAnimation(const std::string& state) {
  if (state != "Death") return vEnemyPlanks::playAnimation(state);
  // Sets the flag and reads its old value in one go, so a repeated "Death" makes no second
  // explosion.
  if (std::exchange(burst_, true)) return;
  onDeath();
  burst();
  main_animation->setActive(false);
}

EnemyClip vEnemyPlanksBursting::hasClipFinished(const std::string& state) const {
  return burst_ && state == "Death" ? EnemyClip::Finished : vEnemyPlanks::hasClipFinished(state);
}

void vEnemyPlanksBursting::showExplosion(const std::string& name, vec3 at) const {
  model->level->prefabs->showExplosion(name, at - vec3{0, 0, Constants::Z_ENEMIES_EFFECT_LOCAL});
}

// --- balloons ---------------------------------------------------------------------------------------

std::vector<std::string> vFlyingEnemyPlanksBalloons::neededStates() const {
  // created() asks for this list, so the flash is checked there; the empty list demands no states
  // of the machine.
  need(shotEffect, "'shotEffect'");
  return {};
}

void vFlyingEnemyPlanksBalloons::playAnimation(const std::string& state) {
  if (state == "Death") return vFlyingEnemyPlanks::playAnimation(state);
  showShotEffect(state == "Fire");
}

EnemyClip vFlyingEnemyPlanksBalloons::hasClipFinished(const std::string& state) const {
  // States other than "Fire" have nothing to wait for.
  if (state != "Fire") return EnemyClip::Finished;
  if (!shotEffect->object->active()) return EnemyClip::Other;
  return shotEffect->finished() ? EnemyClip::Finished : EnemyClip::Playing;
}
