/*
 * Plays the digger's body, its shaking and its soldiers' carriage as if they were one view.
 * Requests and questions about a state go through partFor, which picks the shaker, the carriage
 * or, for any other state, the body's own machine. The guns take turns: "Fire" is translated into
 * the state of the current gun, and the index moves on once that state is reported. The update
 * also keeps the body on the field, blows up the carriage and, during death, the remaining guns.
 */
#include "battle/views/bosses/vBossBagger.hpp"

#include "battle/enemies/bosses/mEnemyBossBagger.hpp"
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/enemies/parts/vMinorPlank.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(vBagger_Gun)
REGISTER(vBossBagger)

// --- a gun ------------------------------------------------------------------------------------------

bool vBagger_Gun::broken() const { return weakpoint && weakpoint->isFinished(); }

std::string vBagger_Gun::broken_animation_name() const {
  // Cuts off the number: "Fire_Shock_01" becomes "Fire_Shock_Broken", so guns that differ only in
  // number share one broken state.
  return animation_name.substr(0, animation_name.rfind('_')) + "_Broken";
}

std::string vBagger_Gun::current_animation_name() const {
  return broken() ? broken_animation_name() : animation_name;
}

// --- set-up -----------------------------------------------------------------------------------------

std::vector<std::string> vBossBagger::neededStates() const {
  need(body && chassis && left_edge_object && !guns.empty(), "'body', 'chassis', 'left_edge_object' or guns");
  need(teleshka_root && teleshka_from && teleshka_to, "a cable for its robots");
  need(shaker && teleshka && teleshka_weakpoint && !teleshka_seats.empty(), "'shaker' or a carriage");
  need(bagger_fall_dust && bagger_move_dust, "dust");
  std::vector<std::string> states = {"Idle", "Appearance", "Destroy"};
  for (auto& gun : guns) {
    need(gun->bullet_points.size() >= gun->bullet_times.size() && !gun->bullet_times.empty(),
         "points or times for the bullets of '" + gun->object->name + "'");
    need(!gun->isBulletGun() || gun->shotEffects.size() >= gun->bullet_times.size(),
         "flashes for its shells");
    states.push_back(gun->animation_name);
    // Only a gun with a weak point can break, so only then must the machine have the broken state.
    if (gun->weakpoint) states.push_back(gun->broken_animation_name());
  }
  return states;
}

void vBossBagger::initialize(mEnemy* enemy) {
  vBoss::initialize(enemy);
  shaker->initialize(this);
  teleshka->initialize(this);
  standOnField();
}

// --- states -----------------------------------------------------------------------------------------

vBagger_Gun& vBossBagger::getPreviousGun() const {
  // The size is added before 1 is taken away, as the index is unsigned: with 4 guns, index 0 gives
  // 3 % 4 = 3, the last one.
  return *guns[(size_t(current_gun_index) + guns.size() - 1) % guns.size()];
}

vMinorPlank* vBossBagger::partFor(const std::string& state) const {
  if (state == "Arrive" || state == "Depart") return teleshka;
  return state == "Smooth" || state == "Shake" ? shaker.get() : nullptr;
}

void vBossBagger::playAnimation(const std::string& state) {
  log("Setted anim to Bagger " + state);
  auto* part = partFor(state);
  if (!part) return vBoss::playAnimation(state);
  // Once it is dead, requests to the parts are dropped. The shaker's "Idle" at death is therefore
  // asked of the part directly.
  if (model->alive()) part->playAnimation(state);
}

EnemyClip vBossBagger::hasClipFinished(const std::string& state) const {
  auto* part = partFor(state);
  return part ? part->hasClipFinished(state) : vBoss::hasClipFinished(state);
}
bool vBossBagger::hasReachedTime(const std::string& state, float seconds) const {
  auto* part = partFor(state);
  return part ? part->hasReachedTime(state, seconds) : vBoss::hasReachedTime(state, seconds);
}

std::string vBossBagger::stateFor(const std::string& state) const {
  if (state == "Death") return "Destroy";
  return state == "Fire" ? getCurrentGun().current_animation_name() : state;
}

void vBossBagger::onState(const std::string& state) {
  vBoss::onState(state);
  // From here on the index names the next gun, and getPreviousGun the one that is firing.
  if (state == "Fire") current_gun_index = (current_gun_index + 1) % int(guns.size());
  if (state == "Death") shaker->playAnimation("Idle");
}

// --- the step ---------------------------------------------------------------------------------------

void vBossBagger::update() {
  vBoss::update();
  standOnField();
  teleshka->update();
  shaker->update();
  if (shaker->hasFinished("Shake")) shaker->playAnimation(model->alive() ? "Smooth" : "Idle");
  // The carriage goes when its weak point breaks or when the boss dies, whichever comes first; the
  // flag keeps it to one time.
  if (!teleshka_exploded && (teleshka_weakpoint->isFinished() || !model->alive())) explodeCarriage();
  if (request.isAskedFor("Death")) explodeGuns();
}

/// The heights it works at lie farther apart than the field is deep: it never leaves its far edge.
void vBossBagger::standOnField() {
  float ground = object->pos().y + ybot;
  vec3 place = body->localPos();
  // Shifts only the body, never the view's own object. With the border at -470, a ground of -420
  // lowers the body by 50, while one of -500 needs no shift.
  body->setLocalPos({place.x, ybot + std::min(0.f, wPlatoon::borderTop - ground), place.z});
}

void vBossBagger::explodeCarriage() {
  teleshka_exploded = true;
  teleshka_weakpoint->explode();
  SoundManager::playBigExplosion("bagger_teleshka");
  dynamic_cast<mEnemyBossBagger&>(*model).deactivateUnit2Pool();
}

/// Those that are whole burst one after the other as it dies.
void vBossBagger::explodeGuns() {
  static constexpr float interval = 0.83f;
  // The counter sets the pace: the first gun bursts at 0 seconds, the next at 0.83, then 1.66.
  // Guns broken in battle are skipped and cost no time.
  if (!hasReachedTime("Death", interval * float(death_exploded_wp_count))) return;
  auto whole =
      std::find_if(guns.begin(), guns.end(), [](auto& gun) { return gun->weakpoint && !gun->broken(); });
  if (whole == guns.end()) return;
  (*whole)->weakpoint->explode();
  ++death_exploded_wp_count;
}

bool vBossBagger::rotateToAngle(float target, float maxRotationSpeed) {
  // Brings the angle into -180 to 180, so a body at 350 counts as -10 and a target of 5 is 15
  // degrees away, not -345. The target isn't wrapped and should lie in the same range.
  float angle = std::remainder(body->angle(), 360.f);
  float missing = target - angle;
  // What is missing serves as the speed, up to the maximum: with a maximum of 10 and a step of
  // 0.02 seconds, 40 missing degrees give 0.2, but 2 give only 0.04. The result below is judged by
  // the gap before this turn.
  body->setAngle(angle + std::clamp(missing, -maxRotationSpeed, maxRotationSpeed) * world().dt);
  chassis->setAngle(body->angle());  // the body is mirrored, so this turns it back
  return std::abs(missing) <= 0.1f;
}
