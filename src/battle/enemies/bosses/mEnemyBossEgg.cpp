/*
 * Steps a boss that lands beside the tower, fights from the ground and flies over to the other
 * side. moving and main_state carry the flight and the attack, while luke_status runs the hatch
 * and its lift alongside. An attack is chosen by pickCurrentAttack, waits for attackcounter, then
 * passes through Opening, Firing and Closing. Take-off needs ground_counter used up, no attack
 * chosen and the hatch closed. Once health is gone, stepEnd replaces all this and finally shows
 * the finish screen itself.
 */
#include "battle/enemies/bosses/mEnemyBossEgg.hpp"

#include "battle/enemies/air/mEnemyRocket.hpp"
#include "battle/enemies/bosses/mEggGunBullet.hpp"
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mBulletEnemy.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/bosses/vBossEgg.hpp"
#include "battle/views/enemies/parts/vMinorPlank.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"

REGISTER(mEnemyBossEgg)
static const bool knownBossEgg = EnemyKinds::add<mEnemyBossEgg>({"Boss_Egg"});

void mEnemyBossEgg::createFromDescription(Ptr<descr_Enemy> kind, float, float, const std::string& fromSide) {
  takeDescription(std::move(kind), fromSide);
  attackcounter = attack_speed;
  makeView();
  turnToSide();
  joinBattle();
}

void mEnemyBossEgg::update() {
  if (!stepView()) return;
  if (health <= 0) return stepEnd();
  // Runs in flight as well, so the hatch's pause can be over before the next landing.
  if (luke_counter > 0) luke_counter -= world().dt;
  if (moving)
    fly();
  else if (main_state == Aloft)
    waitAloft();
  else
    stepOnGround();
}

// --- flight -----------------------------------------------------------------------------------------

float mEnemyBossEgg::ground() const { return wPlatoon::borderBottom + Y_BOTTOM_SHIFT; }

void mEnemyBossEgg::startMovingDown() {
  moving = true;
  main_state = Descending;
  viewAs<vBossEgg>().setTurbines(true);
}
void mEnemyBossEgg::startMovingUp() {
  moving = true;
  main_state = Ascending;
  viewAs<vBossEgg>().setTurbines(true);
}

void mEnemyBossEgg::fly() {
  static constexpr float aboveView = 100;
  vec2 at = getPosition();
  if (main_state == Ascending) {
    at.y += MOVING_SPEED * world().dt;
    placeEnemy(at.x, at.y);
    // It turns round 100 above the upper border of the camera, so the flip and the jump in x
    // happen out of view.
    if (at.y >= level->cameramain->top_y_border() + aboveView) switchSide();
    return;
  }
  // Held at ground(), so that the test below sees the touchdown exactly.
  at.y = std::max(ground(), at.y - MOVING_SPEED * world().dt);
  placeEnemy(at.x, at.y);
  if (at.y > ground()) return;
  // Reached on each step until Land has finished, as moving stays set until then. It already
  // stands on the ground, but does not attack yet and still counts as hidden, since main_state is
  // Descending.
  view->playAnimation("Land");
  viewAs<vBossEgg>().setTurbines(false);
  if (!view->hasFinished("Land")) return;
  view->playAnimation("Idle");
  main_state = OnGround;
  moving = false;
  ground_counter = MINIMUM_GROUND_TIME;
}

void mEnemyBossEgg::switchSide() {
  moving = false;
  main_state = Aloft;
  viewAs<vBossEgg>().setTurbines(false);
  // Has to come before the placing below, which reads the new side: from the right at 1150 it goes
  // to -1150. The height stays, and the next descent starts from there.
  side = side == "right" ? "left" : "right";
  view->flipHorizontal();
  level->cameramain->moveOutOfSingleWave();
  placeEnemy(side == "right" ? DISTANCE_FROM_TOWER : -DISTANCE_FROM_TOWER, getPosition().y);
}

/// Until the field is empty and the player sees its side.
void mEnemyBossEgg::waitAloft() {
  auto& camera = *level->cameramain;
  int way = side == "right" ? 1 : -1;
  // The camera is asked for once, when it rests in the center and no tank is left. The flag then
  // blocks a second request until the camera has arrived and the descent begins.
  if (!call_cameramove && camera.current_camera_status == battleMainCamera::CENTER && !hasAliveTanks()) {
    camera.moveToSingleWave(way);
    call_cameramove = true;
  }
  if (camera.current_camera_status != battleMainCamera::statusOf(way)) return;
  call_cameramove = false;
  startMovingDown();
}

bool mEnemyBossEgg::hasAliveTanks() const {
  return std::any_of(level->enemies.begin(), level->enemies.end(), [&](auto& other) {
    // The boss leaves itself out, or it would wait aloft forever. Enemies described as bullets do
    // not count either, so a rocket still in the air does not hold it up.
    return other != this && other->alive() && !other->description->isBullet;
  });
}

bool mEnemyBossEgg::isHidden() const {
  return main_state == Descending || main_state == Ascending ||
         getPosition().y >= level->cameramain->top_y_border();
}

bool mEnemyBossEgg::activateDustFlag() const {
  // Relies on the order of MainState: from TakingOff on there are just TakingOff and Ascending.
  bool flies = main_state == Descending || main_state >= TakingOff;
  return flies && getPosition().y <= Y_BORDER_FOR_DUST;
}

// --- attacks ----------------------------------------------------------------------------------------

void mEnemyBossEgg::stepOnGround() {
  // Runs on below zero while an attack or the hatch is still busy; just its sign matters, for
  // take-off and for opening the hatch.
  ground_counter -= world().dt;
  if (main_state == TakingOff) {
    if (view->hasFinished("Launch")) startMovingUp();
    return;
  }
  if (main_state != OnGround) {
    // On the ground the attack is None just in the first step after landing or after a gun has
    // closed, because the last branch picks the next one at once. That step is the chance to take
    // off: if the hatch is still open then, a whole further attack goes by before the next chance.
    updateAttacking(*viewAs<vBossEgg>().guns.at(size_t(current_attack_type)));
  } else if (current_attack_type == None && ground_counter <= 0 && luke_status == Closed) {
    main_state = TakingOff;
    attackcounter = attack_speed;
    view->playAnimation("Launch");
    return;
  } else {
    if (current_attack_type == None) pickCurrentAttack();
    attackcounter -= world().dt;
    if (attackcounter <= 0) {
      main_state = Opening;
      log("Current attack " + toText(int(current_attack_type)));
      viewAs<vBossEgg>().guns.at(size_t(current_attack_type))->playAnimation("Open");
    }
  }
  updateLukeStatus();
}

/// Its victims are marked long before the gun is open.
void mEnemyBossEgg::pickCurrentAttack() {
  static constexpr TowerCellPicker swarmAim{.otherwise = TowerCellPicker::shockedOnly, .mark = "bugs"};
  static constexpr TowerCellPicker shockAim{.otherwise = TowerCellPicker::shocked, .picks = 2};
  shots_fired = 0;
  // Has to give 0 to 3, as the number is the index into guns and salvos and is compared with the
  // ids of the sore spots.
  current_attack_type = Attack(Utilities::randomInt(Swarm, gunCount));
  // Swarm fires one bullet and Shock two, each at the victim with its own number. Shells and
  // Rockets use no victims, so the old list may stay.
  if (current_attack_type == Swarm) victims_ = swarmAim.pick(side);
  if (current_attack_type == Shock) victims_ = shockAim.pick(side);
}

void mEnemyBossEgg::updateAttacking(vMinorPlank& gun) {
  struct Salvo {
    int shots;
    float first, interval;  // seconds into "Fire"
  };
  // The rows follow the order of Attack; the assertion below checks just their number. Shells
  // leave at 0, 0.13 and 0.26 seconds, Shock at 0.1 and 0.2, and the last of the twelve rockets at
  // 1.1.
  static constexpr Salvo salvos[] = {{1, 0, 0}, {3, 0, 0.13f}, {2, 0.1f, 0.1f}, {12, 0, 0.1f}};
  static_assert(std::size(salvos) == gunCount);
  auto& salvo = salvos[current_attack_type];
  auto enter = [&](MainState next, const std::string& state) {
    main_state = next;
    gun.playAnimation(state);
  };
  switch (main_state) {
    case Opening:
      if (gun.hasFinished("Open")) enter(Firing, "Fire");
      break;
    case Firing:
      // A loop, so that a long step catches up: if Fire goes from 0.1 to 0.3 seconds in one step,
      // the second and third shells both leave in it.
      while (shots_fired < salvo.shots &&
             gun.hasReachedTime("Fire", salvo.first + salvo.interval * float(shots_fired)))
        fire(gun, size_t(shots_fired++));
      if (shots_fired == salvo.shots && gun.hasFinished("Fire")) enter(Closing, "Close");
      break;
    // Closing is the one state left here. Clearing the attack lets the next step choose between
    // take-off and a new attack.
    default:
      if (!gun.hasFinished("Close")) break;
      enter(OnGround, "Idle");
      attackcounter = attack_speed;
      current_attack_type = None;
  }
}

void mEnemyBossEgg::fire(vMinorPlank& gun, size_t shot) {
  // The muzzles take turns when there are fewer of them than shots: with two, shot 3 leaves from
  // index 1.
  auto& muzzle = *gun.gunpoints[shot % gun.gunpoints.size()];
  switch (current_attack_type) {
    case None:
    case gunCount: break;
    case Swarm:
      level->make<mBulletEnemy_Roy>()->initialize(*this, *view->object, muzzle, description->special_attack,
                                                  victims_.at(shot));
      break;
    case Shock:
      level->make<mBulletEnemy_EggShock>()->initialize(*this, *view->object, muzzle,
                                                       description->special_attack, victims_.at(shot));
      break;
    case Shells:
      gun.shoteffects.at(shot)->play();
      mEggGunBullet::launch(*this, "EggBullet", muzzle);
      break;
    case Rockets:
      log("base rotation " + toText(muzzle.angle()));
      mEnemyRocket::launch(*this, muzzle);
      break;
  }
}

// --- the hatch --------------------------------------------------------------------------------------

void mEnemyBossEgg::updateLukeStatus() {
  static constexpr float opensPerFrame = 11, ofFrames = 10000;
  auto& egg = viewAs<vBossEgg>();
  switch (luke_status) {
    case Closed:
      // The chance is taken per step, not per second: about 11 in 10000, which at 60 steps a
      // second means one opening in some 15 seconds. After ground_counter has run out the hatch
      // stays shut, so no new load delays the take-off.
      if (luke_counter > 0 || ground_counter <= 0 || Utilities::randomInt(0, ofFrames) >= opensPerFrame)
        break;
      egg.luke->playAnimation("Open");
      luke_status = HatchOpens;
      break;
    case HatchOpens:
      if (!egg.luke->hasFinished("Open")) break;
      current_unitcount = Utilities::randomInt(1, MAXIMUM_UNITS_FROM_LUKE + 1);
      createUnit();
      break;
    case UnitReady:
      egg.dropper->playAnimation("Transport");
      luke_status = LiftGoesDown;
      break;
    case LiftGoesDown:
      if (!egg.dropper->hasFinished("Transport")) break;
      setDown(unit);
      egg.dropper->playAnimation("Back");
      luke_status = LiftReturns;
      break;
    case LiftReturns:
      if (!egg.dropper->hasFinished("Back")) break;
      // createUnit takes one off the count before each trip. With 3 tanks this finds 2, then 1,
      // then 0, and the hatch closes after the third trip.
      if (current_unitcount > 0) return createUnit();
      egg.luke->playAnimation("Close");
      luke_status = HatchCloses;
      break;
    case HatchCloses:
      if (!egg.luke->hasFinished("Close")) break;
      luke_status = Closed;
      luke_counter = LUKE_INTERVAL;
      log("Luke finished");
  }
}

void mEnemyBossEgg::createUnit() {
  luke_status = UnitReady;
  --current_unitcount;
  // Both kinds are equally likely. The tank rides on the lift and is kept in unit until
  // LiftGoesDown sets it down.
  unit =
      carry(Utilities::randomNumber(0, 1) < 0.5f ? "Tank1" : "Tank2", viewAs<vBossEgg>().teleshka_ground, {});
}

// --- damage -----------------------------------------------------------------------------------------

bool mEnemyBossEgg::isGunWPDestroyed() const {
  // Holds for an empty list too. Until it holds, calculateDamage gives 0 and ricochetChance 1, so
  // the sore spots have to go first.
  auto& points = view->weakpoints;
  return std::all_of(points.begin(), points.end(), [](auto& point) { return point->isFinished(); });
}

float mEnemyBossEgg::calculateDamage(const mBullet& bullet) const {
  return isGunWPDestroyed() ? mEnemyBoss::calculateDamage(bullet) : 0;
}
float mEnemyBossEgg::ricochetChance() const { return isGunWPDestroyed() ? mEnemyBoss::ricochetChance() : 1; }

/// The hatch while its lift is out, a gun while it is.
bool mEnemyBossEgg::weakPointAdditionalCheck(const vWeakPoint& point) const {
  constexpr int hatch = gunCount;
  // Both ranges lean on the order of their enums, so a state put in between would open the spot as
  // well. The hatch's spot stays open from the first tank until the lift is back from the last.
  if (point.id == hatch) return luke_status >= UnitReady && luke_status <= LiftReturns;
  return main_state >= Opening && main_state <= Closing && point.id == current_attack_type;
}

// --- the end ----------------------------------------------------------------------------------------

/// It sinks to the ground, takes everybody with it, and bursts for a while.
void mEnemyBossEgg::stepEnd() {
  static constexpr float sinks = 500, interval = 0.25f, silence = 3;
  static constexpr int bursts = 10;
  vec2 at = getPosition();
  // Nothing else happens until it is down; holding the height at ground() makes the last step end
  // exactly there.
  if (at.y > ground()) return placeEnemy(at.x, std::max(ground(), at.y - sinks * world().dt));
  if (!killed_everybody) {
    killEverybody();
    explode_counter = interval;
  }
  explode_counter -= world().dt;
  if (explode_counter > slack || battle_ended) return;
  // Traced from touchdown: bursts come every 0.25 seconds, the tenth at 2.5. Then the counter is
  // set to 3, and this is reached at about 5.5 seconds with explode_count at 10.
  if (explode_count == bursts) {
    // isDead stays false, so the steps go on after the end; this flag keeps the screen from being
    // shown again.
    battle_ended = true;
    return level->screenscontrol->showFinishGameScreen();
  }
  explode_counter = interval;
  explodeSomewhere();
  if (++explode_count < bursts) return;
  explode_counter = silence;
  showExplodeEffect();
}

// Comes along with the tenth burst, so the wreck is what can be seen during the 3 seconds of
// silence.
void mEnemyBossEgg::showExplodeEffect() {
  level->prefabs->showEffect("explode_victor_gun", {getPosition(), -500});
  level->shake(40, 0.5f);
  viewAs<vBossEgg>().showWreck();
}
