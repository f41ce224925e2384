/*
 * Checks the fields that four robots need, extends the state lists of two, and lets one of them
 * die by an explosion while it hangs in the air. For that one, playAnimation asks the model where
 * it is: on the ground "Death" goes to the base class, in the air killInAir takes its place and
 * sets a flag that isAnimInAlpha reads. Its shadow methods use a place stored by initialize, which
 * must therefore run first.
 */
#include "battle/views/enemies/ground/vEnemyRobots.hpp"

#include "battle/enemies/ground/mEnemyRobotBagger.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "gamedata/Constants.hpp"
#include "shell/SpriteToAlpha.hpp"

REGISTER(vEnemyPlanksRobotBagger)
REGISTER(vEnemyPlanksRobotLegger)
REGISTER(vEnemyPlanksRobotMortair)
REGISTER(vEnemyRobo2Shoker)

std::vector<std::string> vEnemyPlanksRobotBagger::neededStates() const {
  need(shotEffect && shadow_alpha, "'shotEffect' or 'shadow_alpha'");
  auto states = vEnemyPlanks::neededStates();
  states.insert(states.end(), {"Walk_Cable", "Fall_Cable", "Landing"});
  return states;
}

std::vector<std::string> vEnemyPlanksRobotLegger::neededStates() const {
  need(rocket_positions.size() >= 6, "six rocket positions");
  auto states = vEnemyPlanks::neededStates();
  states.insert(states.end(), {"PrepareRocket", "RocketFire", "PrepareWalk"});
  return states;
}

void vEnemyPlanksRobotMortair::created() {
  vEnemyPlanksBursting::created();
  need(rocket_position, "'rocket_position'");
}

void vEnemyRobo2Shoker::created() {
  vEnemyPlanks::created();
  need(bullet_creation_point && bullet_rotator, "'bullet_creation_point' or 'bullet_rotator'");
}

// --- the one on the cable ---------------------------------------------------------------------------

void vEnemyPlanksRobotBagger::initialize(mEnemy* enemy) {
  vEnemyPlanks::initialize(enemy);
  shoteffect_animation_name = "robofire";
  basic_shadow_pos = shadow_alpha->object->localPos();
}

void vEnemyPlanksRobotBagger::update() {
  vEnemyPlanks::update();
  // The flash lasts from 0.16 to 0.67 seconds into "Fire". showShotEffect is called only on a
  // change, since each call to switch it on would play the clip again.
  bool flashes = hasReachedTime("Fire", 0.16f) && !hasReachedTime("Fire", 0.67f);
  if (shotEffect->object->active() != flashes) showShotEffect(flashes);
}

void vEnemyPlanksRobotBagger::playAnimation(const std::string& state) {
  if (state != "Death" || !dynamic_cast<mEnemyRobotBagger&>(*model).isInAir())
    return vEnemyPlanks::playAnimation(state);
  killInAir();
}

void vEnemyPlanksRobotBagger::killInAir() {
  // A second call does nothing, so one explosion and one onDeath come from here.
  if (std::exchange(killed_in_air_, true)) return;
  onDeath();
  model->level->prefabs->showExplosion(
      "explodeAir", target_points[0]->position() - vec3{0, 0, Constants::Z_ENEMIES_EFFECT_LOCAL});
  main_animation->setActive(false);
}

bool vEnemyPlanksRobotBagger::isAnimInAlpha() const {
  return killed_in_air_ || vEnemyPlanks::isAnimInAlpha();
}

void vEnemyPlanksRobotBagger::revertShadow() { shadow_alpha->object->setLocalPos(basic_shadow_pos); }
void vEnemyPlanksRobotBagger::setShadowGlobalPositionY(float ground) {
  vec3 here = shadow_alpha->object->pos();
  // With a stored y of -4 and the ground at 30, the shadow goes to world y 26.
  shadow_alpha->object->setPos({here.x, basic_shadow_pos.y + ground, here.z});
}
