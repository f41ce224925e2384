/*
 * Drives the boss as one machine with a set of parts, the guns, the hatch and the lift, which are
 * initialized and updated right after it. Each update also reads the dust flag from the model,
 * passes a change of it on to the particles and moves them along the lower border of the camera.
 * Death bypasses the machine: playAnimation hands it to onDeath, and showWreck swaps the pictures.
 */
#include "battle/views/bosses/vBossEgg.hpp"

#include "battle/enemies/bosses/mEnemyBossEgg.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vMinorPlank.hpp"
#include "battle/views/stage/battleMainCamera.hpp"

REGISTER(vBossEgg)

std::vector<std::string> vBossEgg::neededStates() const {
  need(guns.size() == 4 && luke && dropper && teleshka_ground, "four guns, 'luke' or 'dropper'");
  need(ground_dust && death_animation, "'ground_dust' or 'death_animation'");
  for (auto& gun : guns) need(!gun->gunpoints.empty(), "muzzle of '" + gun->object->name + "'");
  return {"Idle", "Launch", "Land"};
}

std::vector<vMinorPlank*> vBossEgg::parts() const {
  std::vector<vMinorPlank*> all = {luke, dropper};
  for (auto& gun : guns) all.push_back(gun);
  return all;
}

void vBossEgg::initialize(mEnemy* enemy) {
  vBoss::initialize(enemy);
  for (auto* part : parts()) {
    part->initialize(this);
    part->request.animator_status = StateRequest::Untracked;
  }
  // Matches dust_ = false; dust left running here would not be stopped by update(), which acts
  // only on a change.
  ground_dust->stop();
}

void vBossEgg::update() {
  vBoss::update();
  for (auto* part : parts()) part->update();
  bool blows = dynamic_cast<mEnemyBossEgg&>(*model).activateDustFlag();
  // Only a change gets through, so play() is not repeated each frame.
  if (blows != dust_) blows ? ground_dust->play() : ground_dust->stop();
  dust_ = blows;
  static constexpr float overEdge = 120, depth = 100;  // before everybody
  float edge = model->level->cameramain->bottom_y_border();
  // Follows the boss in x but the camera in y, however high he flies.
  ground_dust->object->setPos({object->pos().x, edge + mEnemyBossEgg::Y_BOTTOM_SHIFT + overEdge, depth});
}

void vBossEgg::playAnimation(const std::string& state) {
  if (state == "Death") return onDeath();
  vBoss::playAnimation(state);
}

// --- effects ----------------------------------------------------------------------------------------

void vBossEgg::setTurbines(bool on) {
  for (auto& flame : turbines) flame->setActive(on);
}

void vBossEgg::showWreck() {
  main_animation->setActive(false);
  death_animation->setActive(true);
}
