/*
 * Turns the state names the model asks for into requests on an animation machine, and reports how
 * far the last one has come. playAnimation stores the request and sets off what goes with it,
 * update follows the machine step by step, and the answers further down read that same `request`.
 * Death takes two requests: "Death" plays "PreDeath", and once the machine is seen in it, update
 * swaps the living picture for the wreck and asks for "Destroy" itself.
 */
#include "battle/views/enemies/vEnemyPlanks.hpp"

#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vArmorParts.hpp"
#include "battle/views/enemies/parts/vDeathParts.hpp"
#include "battle/views/enemies/parts/vDusterWalkers.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/SpriteToAlpha.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(vEnemyPlanks)

std::vector<std::string> vEnemyPlanks::neededStates() const {
  // These are the machine's own names, hence "PreDeath" and not "Death". "Armor" and "PrepareFire"
  // aren't demanded, since having them is what switches their behaviour on.
  return {"Idle", "Walk", "Fire", "PreDeath", "Destroy"};
}

void vEnemyPlanks::created() {
  vEnemy::created();
  need(anim_main, "machine");
  need(main_animation, "'main_animation'");
  auto states = neededStates();
  // Having "PrepareFire" makes "IdleFire" compulsory, too.
  if (doesAttackWithPreparation()) states.push_back(stateFor("IdleFire"));
  for (auto& point : weakpoints)
    if (point->animated_weakpoint) states.push_back(point->animation_name());
  for (auto& state : states) need(anim_main->has(state), "state '" + state + "'");
}

void vEnemyPlanks::initialize(mEnemy* enemy) {
  for (auto& dust : dust_walkers) dust->initialize();
  vEnemy::initialize(enemy);
  // Kept before followSpeed begins to overwrite it: a machine at 1.5 under a multiplier of 0.5
  // then runs at 0.75 on every step instead of slowing further each time.
  animator_timing = anim_main->speed;
}

// --- requests ---------------------------------------------------------------------------------------

void vEnemyPlanks::playAnimation(const std::string& state) {
  // Asking again for the same state neither restarts it nor repeats its effects. This compares the
  // bare request, so "Idle" after "IdleFire" still gets through.
  if (request.isAskedFor(state)) return;
  if (state == "Death" && request.isAskedFor("Destroy")) return;  // it is past that
  // Without health only the death states are taken, so a late "Walk" can't replace them.
  if (model->health <= 0 && state != "Death" && state != "Destroy") return;
  request.ask(*followed(), state, stateFor(state));
  onState(state);
}

std::string vEnemyPlanks::stateFor(const std::string& state) const {
  return state == "Death" ? "PreDeath" : state;
}

void vEnemyPlanks::onState(const std::string& state) {
  bool walks = state == "Walk";
  if (state == "Armor") explodeArmor();
  for (auto& dust : dust_walkers) walks ? dust->enableDust() : dust->disableDust();
  if (separateShotEffect) showShotEffect(state == "Fire");
  if (state == "Death") onDeath();
  walks ? showSmokeParticles() : hideSmokeParticles();
  if (state == "Destroy" && model->description->groundExplosion) groundExplosion();
}

void vEnemyPlanks::explodeArmor(float depth) {
  SoundManager::playBigExplosion("armor");
  // Without armour parts, or with no points listed in them, one blast goes off at `target`. Three
  // points give three blasts, but a single sound.
  std::vector<Ref<Object>> places = {target};
  if (armor_parts && !armor_parts->explosion_points.empty()) places = armor_parts->explosion_points;
  for (auto& place : places) {
    vec3 at = place->pos() + vec3{0, 0, depth};
    model->level->prefabs->showEffect("explodeWP", at)->anim->play("explodeWP");
    model->level->prefabs->showEffect("wpHitParts", at);
  }
  if (armor_parts) armor_parts->hide();
}

// --- the step ---------------------------------------------------------------------------------------

void vEnemyPlanks::update() {
  vEnemy::update();
  if (toAlpha) fadeAway();
  if (!model->description->isAir) followSpeed();
  // follow stands first so that the machine is watched on every step, whatever was asked for.
  if (request.follow(*followed()) && request.isAskedFor("Death")) onDeathShown();
}

void vEnemyPlanks::followSpeed() { anim_main->speed = model->speed_multiplier * animator_timing; }

void vEnemyPlanks::onDeathShown() {
  main_animation->setActive(false);
  if (death_animation) death_animation->setActive(true);
  groundExplosion();
  // From here on the answers about "Death" speak of "Destroy", so the death is finished when that
  // state is.
  playAnimation("Destroy");
}

void vEnemyPlanks::fadeAway() {
  if (!death_parts) return;
  death_parts->setToAlpha(1);
  if (shadow_alpha) shadow_alpha->hide(1);
}

// --- answers ----------------------------------------------------------------------------------------

bool vEnemyPlanks::isAskedFor(const std::string& state) const {
  // "PreDeath" doesn't count yet: until "Destroy" is asked for, hasClipFinished answers Other for
  // "Death". "IdleFire" passes for "Idle", but not the other way round.
  if (state == "Death") return request.isAskedFor("Destroy");
  return request.isAskedFor(state) || (state == "Idle" && request.isAskedFor("IdleFire"));
}

EnemyClip vEnemyPlanks::hasClipFinished(const std::string& state) const {
  return isAskedFor(state) ? request.progress() : EnemyClip::Other;
}

bool vEnemyPlanks::isOver(const std::string& state) const {
  return !isAskedFor(state) || request.progress() == EnemyClip::Finished;
}

bool vEnemyPlanks::isPlayingClip(const std::string& state) const {
  // A request counts once the machine has begun it. Until then the start point and the length are
  // -1, and no time has been reached, not even 0 seconds.
  return isAskedFor(state) && request.animator_status >= StateRequest::Begun;
}

bool vEnemyPlanks::hasReachedTime(const std::string& state, float seconds) const {
  return isPlayingClip(state) && request.played() >= double(seconds);
}

double vEnemyPlanks::getCurrentAnimStartPoint(const std::string& state) const {
  return isPlayingClip(state) ? request.anim_start_point : -1;
}
float vEnemyPlanks::getCurrentClipLength(const std::string& state) const {
  return isPlayingClip(state) ? request.current_length : -1;
}

bool vEnemyPlanks::doesAttackWithPreparation() const { return anim_main->has("PrepareFire"); }
bool vEnemyPlanks::hasArmorExplodeAnimation() const { return anim_main->has("Armor"); }
// Without death parts the end of "Destroy" stands for the end of the fade.
bool vEnemyPlanks::isAnimInAlpha() const { return death_parts ? death_parts->faded : hasFinished("Death"); }

void vEnemyPlanks::setAnimatorEnabledStatus(bool on) { anim_main->setEnabled(on); }
