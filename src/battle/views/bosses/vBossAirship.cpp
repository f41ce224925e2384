/*
 * Shows the airship and turns broken weak points into consequences for its model. Each step first
 * runs the common boss update and the gun's, then looks for a gun or boiler that has newly broken.
 * A lost gun is reported to the model and hidden; a burst boiler sets the ship on fire and may
 * send it diving onto the tower, which in turn selects another death state in stateFor.
 */
#include "battle/views/bosses/vBossAirship.hpp"

#include "battle/enemies/bosses/mEnemyBossAirship.hpp"
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vMinorPlank.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "gamedata/Constants.hpp"

REGISTER(vBossAirship)

static mEnemyBossAirship& airship(mEnemy& model) { return dynamic_cast<mEnemyBossAirship&>(model); }

static constexpr vec3 inFront = {0, 0, Constants::Z_ENEMIES_EFFECT_LOCAL};

std::vector<std::string> vBossAirship::neededStates() const {
  need(engines.size() == 2 && !boilers.empty() && gun_weakpoint, "two engines, boilers and a gun to break");
  need(gun && roy_gun_point && swarm_gun_shoteffect, "'gun' or what belongs to it");
  need(rocket_positions.size() >= 6, "six rocket positions");
  need(bomb_armor && dust_effect, "'bomb_armor' or 'dust_effect'");
  return {"Idle",    "Walk",  "PrepareArm", "IdleArm", "FireTop",
          "FireBot", "Alarm", "PreDeath",   "Destroy", "DestroyFall"};
}

std::string vBossAirship::stateFor(const std::string& state) const {
  if (state == "PrepareFire") return "PrepareArm";
  if (state == "IdleFire") return "IdleArm";
  // One request has two states: fires_high must be set before "Fire" is asked for.
  if (state == "Fire") return fires_high ? "FireTop" : "FireBot";
  if (state == "Destroy" && airship(*model).inDeathToTower) return "DestroyFall";
  return vBoss::stateFor(state);
}

void vBossAirship::initialize(mEnemy* enemy) {
  vBoss::initialize(enemy);
  gun->initialize(this);
}

// --- what breaks ------------------------------------------------------------------------------------

void vBossAirship::update() {
  vBoss::update();
  gun->update();
  if (!gun_exploded && gun_weakpoint->isFinished()) explodeGun();
  auto burst =
      std::count_if(boilers.begin(), boilers.end(), [](auto& boiler) { return boiler->isFinished(); });
  // Handles one boiler a step: if two burst together, the second follows in the next step, since
  // the counter rises by one each time.
  if (burst > boilers_exploded) explodeBoiler();
}

void vBossAirship::explodeGun() {
  gun_exploded = true;
  airship(*model).explodeGun();
  model->level->prefabs->showEffect("explodeWP", gun->object->pos() + inFront)->anim->play("explodeWP");
  gun->object->setActive(false);
}

void vBossAirship::explodeBoiler() {
  ++boilers_exploded;
  // With an engine left and the ship alive, a burst boiler makes it dive and shed its bomb armour.
  // With both engines broken it only burns.
  bool canSteer =
      std::any_of(engines.begin(), engines.end(), [](auto& engine) { return !engine->isFinished(); });
  if (canSteer && model->alive()) {
    airship(*model).deathToTower();
    model->level->prefabs->showEffect("wpHitParts", bomb_armor->pos() + inFront);
    bomb_armor->setActive(false);
  }
  model->startBurning();
}

bool vBossAirship::burns() const { return boilers_exploded > 0 || vBoss::burns(); }

// --- effects ----------------------------------------------------------------------------------------

void vBossAirship::enableAlarmEffects() {
  setEngines(true);
  for (auto& stove : stoves_effects) stove->setActive(true);
}

// Switching off stops the particles but leaves their objects active; switching on activates the
// objects first, so that the particles have something to play on.
void vBossAirship::setEngines(bool on) {
  for (auto& engine : engines_effects) {
    if (on) engine->setActive(true);
    for (auto* smoke : engine->all<Particles>()) on ? smoke->play() : smoke->stop();
  }
}

void vBossAirship::rotateToAngle(float targetAngle, float maxRotationSpeed) {
  // Turns the speed into this step's limit: 30 degrees a second and a step of 0.02 seconds allow
  // 0.6 degrees.
  turn(targetAngle, maxRotationSpeed * world().dt);
}
