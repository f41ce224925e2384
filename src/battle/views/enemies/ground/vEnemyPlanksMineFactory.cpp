/*
 * Splits the factory's states among three machines: hatch, mechanism and the factory itself.
 * partFor makes the choice for both playAnimation and hasClipFinished, so a question about a clip
 * goes to the machine that plays it. The parts have to be initialized and updated here along with
 * the factory.
 */
#include "battle/views/enemies/ground/vEnemyPlanksMineFactory.hpp"

#include "battle/views/enemies/parts/vMinorPlank.hpp"

REGISTER(vEnemyPlanksMineFactory)

void vEnemyPlanksMineFactory::initialize(mEnemy* enemy) {
  need(mine_plank && mine_mech && mine_creation_point, "'mine_plank', 'mine_mech' or 'mine_creation_point'");
  vEnemyPlanks::initialize(enemy);
  mine_plank->initialize(this);
  mine_mech->initialize(this);
  need(mine_plank->hasStates({"Open", "Close"}), "hatch with 'Open' and 'Close'");
  need(mine_mech->hasStates({"Work"}), "mechanism with 'Work'");
}

void vEnemyPlanksMineFactory::update() {
  mine_plank->update();
  mine_mech->update();
  vEnemyPlanks::update();
}

/// The ground bursts under it as under any wreck, and then its own mines go up.
std::string vEnemyPlanksMineFactory::groundEffect() const {
  return request.isAskedFor("Destroy") ? "explodeWP" : vEnemyPlanks::groundEffect();
}

void vEnemyPlanksMineFactory::freeze(bool on) {
  vEnemyPlanks::freeze(on);
  // Comes after the base call and ignores the flag, so nothing done there can leave the mechanism
  // disabled.
  mine_mech->anim_main->setEnabled(true);
}

// Null means that the state belongs to the factory's own machine.
vMinorPlank* vEnemyPlanksMineFactory::partFor(const std::string& state) const {
  if (state == "Open" || state == "Close") return mine_plank;
  return state == "Work" ? mine_mech.get() : nullptr;
}

void vEnemyPlanksMineFactory::playAnimation(const std::string& state) {
  if (auto* part = partFor(state))
    part->playAnimation(state);
  else
    vEnemyPlanks::playAnimation(state);
}

EnemyClip vEnemyPlanksMineFactory::hasClipFinished(const std::string& state) const {
  auto* part = partFor(state);
  return part ? part->hasClipFinished(state) : vEnemyPlanks::hasClipFinished(state);
}
