/*
 * Runs the airship boss, which hovers, fires two swarms and a volley of rockets in turn, and can
 * end by diving onto the tower. `update` chooses one path a step: `fall` once its health is gone,
 * `dive` after `deathToTower`, else walking or fighting along with the hovering. In a fight
 * `attack_state` names the next weapon, while `attackcounter` holds the pause before it, or is
 * negative while "Fire" plays. `inDeathToTower` and `moving` together tell `die` and `fall`
 * whether it hit the tower or was shot down.
 */
#include "battle/enemies/bosses/mEnemyBossAirship.hpp"

#include "battle/enemies/air/mEnemyRocket.hpp"
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mBulletEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/bosses/vBossAirship.hpp"
#include "battle/views/enemies/parts/vMinorPlank.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mEnemyBossAirship)
static const bool knownBossAirship = EnemyKinds::add<mEnemyBossAirship>({"Boss_Airship"});

// Sets no speed but the band in which it hovers: from a height of 200 it sways between 150 and
// 250.
void mEnemyBossAirship::calculateSpeed() {
  static constexpr float sway = 50;
  miny = getPosition().y - sway;
  maxy = getPosition().y + sway;
}

void mEnemyBossAirship::update() {
  if (!stepView()) return;
  // Must come first, as a dead airship still has to fall and burn out. A weak point's animation
  // holds up everything below, even the dive.
  if (health <= 0) return fall();
  stepStatus();
  if (!alive() || inWeakPointAnimation) return;
  if (inDeathToTower) return dive();
  if (moving)
    stepWalk();
  else if (fighting)
    updateEnemyFighting();
  hover();
  stepPreparation();
  stepIdle();
}

void mEnemyBossAirship::hover() {
  vec2 at = getPosition();
  at.y += speed_multiplier * yspeed * world().dt;
  // Turns only when moving towards the limit it has reached; otherwise it could reverse on every
  // step at the edge.
  bool turns = yspeed > 0 ? at.y >= maxy : at.y <= miny;
  if (turns) yspeed = -yspeed;
  placeEnemy(at.x, std::clamp(at.y, miny, maxy));
}

void mEnemyBossAirship::startMoving() {
  mEnemyBoss::startMoving();
  viewAs<vBossAirship>().setEngines(true);
}
void mEnemyBossAirship::stopMoving() {
  mEnemyBoss::stopMoving();
  viewAs<vBossAirship>().setEngines(false);
}

// --- attacks ----------------------------------------------------------------------------------------

void mEnemyBossAirship::prepareAttack() {
  isAttackStarted = true;
  mEnemyBoss::prepareAttack();
}

void mEnemyBossAirship::setToIdle(Idle reason) {
  mEnemyBoss::setToIdle(reason);
  // The first target is chosen when the preparation is over; later ones follow in
  // `updateEnemyFighting` and `launchRocket`.
  if (reason == AfterPreparation) findCellTargets();
}

void mEnemyBossAirship::startAttack() {
  fighting = true;
  // Rockets need no "Fire" animation, only a second's delay before the first.
  if (attack_state == Rockets) {
    attackcounter = 1;
    return;
  }
  static constexpr int lowerFloors = 4;
  attackcounter = firing;
  // Row 5 and above take the high shot, row 4 and below the low one. Without a target cell it is
  // the low one too.
  viewAs<vBossAirship>().fires_high = target_.cell && target_.cell->row > lowerFloors;
  view->playAnimation("Fire");
}

void mEnemyBossAirship::updateEnemyFighting() {
  static constexpr float swarmLeaves = 0.7f;
  if (attackcounter < 0) {
    // `roy_created` keeps it to one swarm per shot, as the animation stays past this moment for
    // many steps.
    if (!roy_created && view->hasReachedTime("Fire", swarmLeaves)) createRoyBullet();
    if (!view->hasFinished("Fire")) return;
    attackcounter = attack_speed;
    // The order is first swarm, second swarm, rockets, and from there `launchRocket` goes back to
    // the first.
    attack_state = attack_state == FirstSwarm ? SecondSwarm : Rockets;
    setToIdle(AfterShot);
    if (attack_state == SecondSwarm) findCellTargets();
    return;
  }
  // Held at 0, because a value below it would be taken for a running "Fire".
  attackcounter = std::max(0.f, attackcounter - world().dt);
  if (attackcounter > slack || idling) return;
  if (attack_state == Rockets)
    launchRocket();
  else
    startAttack();
}

void mEnemyBossAirship::findCellTargets() {
  static constexpr TowerCellPicker picker{
      .otherwise = TowerCellPicker::shockedOnly, .topfloor = 2, .mark = "bugs"};
  // The old marker has to go before `target_` is emptied, or nothing here could reach it any more.
  if (target_.marker) target_.marker->onDelete = true;
  target_ = {};
  roy_created = false;
  // With the gun destroyed the target stays empty.
  if (!viewAs<vBossAirship>().isGunExploded()) target_ = picker.pick(side)[0];
}

void mEnemyBossAirship::createRoyBullet() {
  auto& airship = viewAs<vBossAirship>();
  roy_created = true;
  airship.gun->playAnimation("Fire");
  airship.swarm_gun_shoteffect->play();
  level->make<mBulletEnemy_Roy>()->initialize(*this, *airship.object, *airship.roy_gun_point,
                                              description->special_attack, target_);
}

void mEnemyBossAirship::launchRocket() {
  static constexpr float interval = 0.2f, pause = 3, steep = 75;
  auto& airship = viewAs<vBossAirship>();
  auto& tubes = airship.rocket_positions;
  // Tubes take turns: with 4 of them, the sixth rocket leaves from the second tube.
  mEnemyRocket::launch(*this, tubes[size_t(rockets_launched) % tubes.size()]->pos(), steep);
  attackcounter = interval;
  if (++rockets_launched < rocket_max_per_launch) return;
  rockets_launched = 0;
  attackcounter = pause;
  // Without its gun it stays with rockets and starts the next volley after the pause.
  if (airship.isGunExploded()) return;
  attack_state = FirstSwarm;
  findCellTargets();
}

// --- its weak points --------------------------------------------------------------------------------

bool mEnemyBossAirship::weakPointAdditionalCheck(const vWeakPoint& point) const {
  static constexpr uint32_t lightning = 4;
  // Weak points of this attack type count only once the first attack has been prepared; others
  // count from the start.
  return point.attack_type != lightning || isAttackStarted;
}

void mEnemyBossAirship::explodeGun() {
  attack_state = Rockets;
  // Above zero, so a "Fire" cut short by the loss of the gun no longer counts as running, and the
  // first rocket waits 3 seconds.
  attackcounter = 3;
  if (fighting) setToIdle(AfterShot);
  findCellTargets();
}

// Starts the last attack, once and only while it lives. The alarm counts down first; path, depth
// and speed are fixed here, and `dive` follows them.
void mEnemyBossAirship::deathToTower() {
  static constexpr float alarm = 2, nearDepth = -100;
  if (inDeathToTower || !alive()) return;
  inDeathToTower = true;
  death_to_tower_counter = alarm;
  SoundManager::playBossAirshipAlarm();
  viewAs<vBossAirship>().enableAlarmEffects();
  view->playAnimation("Alarm");

  vec2 here = getPosition();
  target_pos = level->tower->cell(1, 1)->centrCoords + vec2{350, -80};
  // A fifth of the way down, whatever the name says: from 300 to -200 it is 200. Below it `dive`
  // plays "Death".
  path_70pers = here.y - 0.2f * std::abs(target_pos.y - here.y);
  vec2 way = target_pos - here;
  // Only a direction of length 1; `dive` supplies the growing pace.
  speed = way * (1 / way.length());
  z = nearDepth;
  allow_to_z_sort = false;
  reArrangeEnemy();
  // Ends the fight for good, as `update` now goes to `dive` and no longer gets to the attacks.
  fighting = false;
  moving = true;
  log("Targetpos " + toText(target_pos.x) + " " + toText(target_pos.y));
}

// --- the dive onto the tower ------------------------------------------------------------------------

void mEnemyBossAirship::dive() {
  static constexpr float fastest = 500;
  if (!moving) return;
  if (death_to_tower_counter > 0) {
    death_to_tower_counter -= world().dt;
    return;
  }
  viewAs<vBossAirship>().rotateToAngle(20, 3);
  speed_fall = std::min(fastest, speed_fall + 5);
  vec2 next = nextPosition(speed_fall);
  if (next.y <= path_70pers) view->playAnimation("Death");
  // Arrival is judged by height alone; the last step is then put exactly on the target.
  if (next.y > target_pos.y) return placeEnemy(next.x, next.y);
  placeEnemy(target_pos.x, target_pos.y);
  // Must be cleared before `die`, which tells a hit on the tower from a death in the air by it.
  moving = false;
  die();
  destroyTower();
}

void mEnemyBossAirship::destroyTower() {
  vec3 at = {level->tower->cell(1, 1)->centrCoords, -500};
  level->prefabs->showEffect("explode_victor_gun", at);
  level->shake(40, 0.5f);
}

// --- the end ----------------------------------------------------------------------------------------

void mEnemyBossAirship::die() {
  // Read before the base class runs, so that nothing it does to `moving` can change the answer.
  bool hasHitTower = inDeathToTower && !moving;
  mEnemyBoss::die();
  if (hasHitTower) return;
  inDeathToTower = false;  // shot down on its way it simply falls
  death_moving = true;
  // From here on `yspeed` is the speed of the fall and no longer that of the hovering.
  yspeed = -1;
}

/// After its death: to the ground, where all others die, and until the wreck has burnt out.
void mEnemyBossAirship::fall() {
  static constexpr float ground = -766;
  if (death_moving) {
    vec2 at = getPosition() + vec2{0, yspeed * world().dt};
    yspeed -= 10;
    if (at.y <= ground) {
      at.y = ground;
      // Cleared on landing, so the others are killed and the dust raised just once.
      death_moving = false;
      killEverybody();
      viewAs<vBossAirship>().dust_effect->setActive(true);
      SoundManager::playAirShipExplode();
    }
    placeEnemy(at.x, at.y);
  }
  if (!view->isAnimInAlpha()) return;
  // Without a hit on the tower the wreck only leaves the assault, and no damage is done.
  if (!inDeathToTower) return leaveAssault();
  // Cleared first, so the tower is struck once; the next step goes to `leaveAssault`.
  inDeathToTower = false;
  // Five more than the tower has left, so the blow is meant to exceed its whole health.
  level->tower->getAttacked(*this, level->tower->health + 5);
  SoundManager::playAirShipExplode();
}
