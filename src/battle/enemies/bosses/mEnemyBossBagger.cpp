/*
 * Runs a boss as a state machine that is stepped once per update. While it drives, turns or waits
 * out a delay, current_state stays as it is; once it stands still, updateIdleState picks what
 * comes next. headFor sets target, tilt and delay together, and drive and the turning in update
 * carry them out. A round goes from Shooting through ToIdle, Desant, Teleshka and ToIdle back to
 * Shooting, with robots_are_out telling the two ToIdle stops apart. When health is gone, stepWreck
 * takes over and drives the remains off the field.
 */
#include "battle/enemies/bosses/mEnemyBossBagger.hpp"

#include "battle/enemies/air/mEnemyRocket.hpp"
#include "battle/enemies/bosses/mEggGunBullet.hpp"
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/ground/mEnemyRobotBagger.hpp"
#include "battle/enemies/mBulletEnemy.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/bosses/vBossBagger.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mEnemyBossBagger)
static const bool knownBossBagger = EnemyKinds::add<mEnemyBossBagger>({"Boss_Bagger"});

static constexpr vec2 target_place_for_shooting = {3450, -65}, target_place_for_idle = {3050, -65},
                      target_place_for_teleshka = {2850, 60};
// Both lie outside the firing window of a later drive-up: with border 3370 it fires within 3450 -
// 3370 = 80 of x 3450, while these are 100 and 130 away. So it has to drive back before the next
// shot starts.
static constexpr vec2 target_places_for_reload[] = {{3350, -163}, {3320, -65}};
static constexpr float target_z_angle_for_plasma = -4, target_z_angle_for_robots = 6;

// The two coordinates are ignored. The view is made before it joins the battle, since root() reads
// it without a null check.
void mEnemyBossBagger::createFromDescription(Ptr<descr_Enemy> kind, float, float,
                                             const std::string& fromSide) {
  takeDescription(std::move(kind), fromSide);
  makeView();
  joinBattle();
}

void mEnemyBossBagger::dispose() {
  deactivateUnit2Pool();  // those who wait are in no list of the battle
  mEnemyBoss::dispose();
}

vec2 mEnemyBossBagger::root() const { return view->object->pos().xy(); }
// The left edge of the picture, not the root that the moves work with. Without a view it is the
// zero vector, whereas root() needs one.
vec2 mEnemyBossBagger::getPosition() const {
  return view ? viewAs<vBossBagger>().left_edge_object->pos().xy() : vec2{};
}

// --- the step ---------------------------------------------------------------------------------------

void mEnemyBossBagger::update() {
  if (!stepView()) return;
  if (health <= 0) return stepWreck();
  // While a sore spot's animation plays, everything below rests: moves, delay, rockets and the
  // carriage's pool go on from where they were.
  if (inWeakPointAnimation) return;
  auto& digger = viewAs<vBossBagger>();
  // stepShooting fires just the first rocket of a salvo; the others leave from here, at most one
  // per update.
  if (rocket_launched > 0) launchRocket(digger.getPreviousGun());
  if (moving) drive();
  if (rotating) rotating = !digger.rotateToAngle(target_z_angle, 4);
  if (!moving && !rotating && delay == 0) updateIdleState();
  if (delay > 0) {
    // Counted after the decision above, so a delay set in this update already loses this step. The
    // move itself begins with the next update.
    delay = std::max(0.f, delay - world().dt);
    if (delay == 0) moving = rotating = true;
  }
  // stepCarriage may have set the flag a moment ago, and then it takes effect in the same update.
  // Otherwise the pool goes on being filled, whatever the state.
  unit2_launching ? unit2pool_.launchUnits() : unit2pool_.fillPull();
}

void mEnemyBossBagger::headFor(vec2 place, float tilt, float after) {
  vec2 way = place - root();
  target_pos = place;
  target_z_angle = tilt;
  // A unit vector along the way. The lower bound of 1 avoids a division by zero when it already
  // stands at the place; for distances below 1 the vector is just shorter.
  speed = way * (1 / std::max(way.length(), 1.f));
  delay = after;
  moving = rotating = after == 0;
}

void mEnemyBossBagger::drive() {
  vec2 at = root();
  bool drivesUp = current_state == Shooting && target_pos == target_place_for_shooting;
  // Its first approach is from the far side.
  bool isNear = std::abs(at.x - target_pos.x) < target_pos.x - border_to_fire;
  // The window lies evenly around x 3450: border 3390 gives 3390 to 3510, border 3370 gives 3370
  // to 3530, so it can fire coming from either side. isFiring keeps the next steps of the same
  // drive from starting a running shot over.
  bool fires = drivesUp && isNear && !viewAs<vBossBagger>().isFiring();
  if (moveTo(at, target_pos, description->speed.x)) moving = false;
  placeEnemy(at.x, at.y);
  if (fires) startShot();
}

/// What comes next, once it stands still.
void mEnemyBossBagger::updateIdleState() {
  switch (current_state) {
    case PreStart:
      current_state = FirstMoving;
      // headFor below sets the tilt to 0, so the following updates turn it back with speed 4.
      viewAs<vBossBagger>().rotateToAngle(-40, 1000);  // a jolt, as it sets off
      return headFor(
          {wPlatoon::zeroPoint + description->creation_shift_x - battleMainCamera::single_wave_shift_border,
           root().y},
          0);
    case FirstMoving:
      current_state = Appearance;
      view->playAnimation("Appearance");
      SoundManager::playBaggerAppear();
      return level->cameramain->startZoomingCutScene();
    case Appearance:
      if (!view->hasFinished("Appearance")) return;
      view->playAnimation("Smooth");
      return driveUp(3390);
    case Shooting: return stepShooting(viewAs<vBossBagger>().getPreviousGun());
    case ToIdle:
      // At the first stop, after shooting, the flag is false and the robots come. At the second,
      // after the carriage, it is taken and cleared, so it shoots and the next round finds it
      // false again.
      if (std::exchange(robots_are_out, false)) return driveUp(3370);
      current_state = Desant;
      robots_launched = 0;
      desant_counter = 0;
      return headFor(target_place_for_teleshka, target_z_angle_for_robots);
    case Desant: return lowerRobots();
    case Teleshka: return stepCarriage();
  }
}

// --- shooting ---------------------------------------------------------------------------------------

/// To the place for shooting; what it fires there is up to the next gun.
void mEnemyBossBagger::driveUp(float borderToFire) {
  // Drive-ups between the shots of a round come from Shooting and keep the count; one from
  // Appearance or ToIdle starts it at 0.
  if (current_state != Shooting) shots_proceeded = 0;
  current_state = Shooting;
  border_to_fire = borderToFire;
  headFor(target_place_for_shooting,
          viewAs<vBossBagger>().getCurrentGun().isShock() ? target_z_angle_for_plasma : 0);
}

void mEnemyBossBagger::startShot() {
  static constexpr TowerCellPicker swarmAim{
      .otherwise = TowerCellPicker::shockedOnly, .mark = "bugs", .markSeconds = 6};
  static constexpr TowerCellPicker plasmaAim{.picks = 2, .markSeconds = 6};
  auto& digger = viewAs<vBossBagger>();
  log("Preparing For Fire Animation From " + digger.getPreviousGun().current_animation_name() + " TO " +
      digger.getCurrentGun().current_animation_name());
  view->playAnimation("Fire");
  SoundManager::playSileziaMove();
  cur_bullet_index = rocket_launched = reloading_phase = 0;
  ++shots_proceeded;
  // Once Fire plays, the gun that fires is read as the previous one; driveUp took the tilt from
  // the current one before that.
  auto& gun = digger.getPreviousGun();
  // Rockets and plain shells need no victims. The others use them by bullet number in
  // launchBullet, where at() throws if a bullet has none.
  if (!gun.broken() && (gun.isRoy() || gun.isShock()))
    victims_ = (gun.isRoy() ? swarmAim : plasmaAim).pick(side);
}

// True when the shot has nothing more to give: the gun is broken, Fire no longer plays, or all
// bullet_times are used up. A whole rocket salvo uses up one of them, with its last rocket.
bool mEnemyBossBagger::hasShot(const vBagger_Gun& gun) const {
  bool isBrokenOff = gun.broken() || !viewAs<vBossBagger>().isFiring();
  return isBrokenOff || (size_t(cur_bullet_index) >= gun.bullet_times.size() && rocket_launched == 0);
}

void mEnemyBossBagger::stepShooting(vBagger_Gun& gun) {
  if (!hasShot(gun)) {
    if (rocket_launched == 0 && view->hasReachedTime("Fire", gun.bullet_times[size_t(cur_bullet_index)]))
      launchBullet(gun);
    return;
  }
  // After shots one and two it steps back at least once and drives up again when Fire is over.
  // With the third, shots_proceeded is 3, so it stays where it is until Fire is over and then
  // heads for the idle place.
  bool wasLast = shots_proceeded >= maximum_shots_cycle;
  if (view->isOver("Fire") && (wasLast || reloading_phase > 0)) {
    log(wasLast ? "BAGGER FINISHED FIRE ANIMATION AND GOING TO IDLE"
                : "BAGGER SET TO IDLE STATE AFTER FINISHING FIRE AND GOING TO FIRE NEXT GUN");
    view->playAnimation("Idle");
    if (!wasLast) return driveUp(3370);
    current_state = ToIdle;
    return headFor(target_place_for_idle, 0);
  }
  if (wasLast || size_t(reloading_phase) >= std::size(target_places_for_reload)) return;
  bool fires = viewAs<vBossBagger>().isFiring();
  log((fires ? "BAGGER NEXT RELOAD STATE FROM WITHIN FIRE AND GOING NEXT SHOT  (ReloadPhase = "
             : "BAGGER SET NEXT RELOAD STATE AFTER FINISHING FIRE AND GOING NEXT SHOT (ReloadPhase = ") +
      toText(reloading_phase) + ")");
  // While Fire still plays it lingers half a second before each step back. If Fire has ended early
  // it leaves at once, and this one step back is what allows the next drive-up.
  headFor(target_places_for_reload[reloading_phase++], 0, fires ? 0.5f : 0);
}

void mEnemyBossBagger::launchBullet(vBagger_Gun& gun) {
  // Rockets branch off before the index moves on, as launchRocket advances it itself after a full
  // salvo.
  if (gun.isRocket()) return launchRocket(gun);
  auto shot = size_t(cur_bullet_index++);
  auto& muzzle = *gun.bullet_points[shot];
  if (gun.isBulletGun()) {
    gun.shotEffects.at(shot)->play();
    return mEnemyBaggerGunBullet::launch(*this, "BaggerBullet", muzzle);
  }
  Ref<mBulletEnemy> bullet;
  if (gun.isRoy())
    bullet = level->make<mBulletEnemy_Roy>();
  else
    bullet = level->make<mBulletEnemy_SileziaPlasma>();
  bullet->initialize(*this, *view->object, muzzle, description->special_attack, victims_.at(shot));
}

void mEnemyBossBagger::launchRocket(vBagger_Gun& gun) {
  static constexpr double interval = 0.1;
  // The first rocket leaves at once, the others at least 0.1 seconds apart, less the tolerance.
  // Twelve rockets have eleven gaps and so take about 1.1 seconds.
  if (rocket_launched > 0 && Main_Battle::gametime - last_rocket_launching_time < interval - slack) return;
  last_rocket_launching_time = Main_Battle::gametime;
  // The tubes take turns: with four of them, rocket_launched 5 gives index 1, the second tube. The
  // list must not be empty, or the remainder would divide by zero.
  auto& tube = gun.bullet_points[size_t(rocket_launched) % gun.bullet_points.size()];
  mEnemyRocket::launch(*this, tube->pos(),
                       Utilities::randomNumber(mEnemyRocket::min_ang_start, mEnemyRocket::max_ang_start));
  if (++rocket_launched < rockets_per_salvo) return;
  // Both change together: 0 stops update from launching more, and the next index lets hasShot see
  // the salvo as done.
  rocket_launched = 0;
  ++cur_bullet_index;
}

// --- robots -----------------------------------------------------------------------------------------

void mEnemyBossBagger::lowerRobots() {
  static constexpr float interval = 3, carriageComes = 15;
  desant_counter += world().dt;
  // Robot n, counted from 0, leaves after 3n - 1 seconds: the first at once, the others past 2, 5,
  // 8, 11 and 14. So all six are out before the carriage comes at 15.
  if (robots_launched < robots_at_a_time && desant_counter > interval * float(robots_launched) - 1)
    launchRobot();
  if (desant_counter < carriageComes) return;
  view->playAnimation("Arrive");
  current_state = Teleshka;
}

void mEnemyBossBagger::launchRobot() {
  // Counted even if the kind is not found; otherwise each update would try again for the same
  // robot.
  ++robots_launched;
  auto kind = kindNamed("Robot_Bagger_Armored");
  if (!kind) return;
  auto& digger = viewAs<vBossBagger>();
  auto robot = level->make<mEnemyRobotBagger>();
  // The robot gets its assault and the points of the cable first; creating it from its description
  // comes last.
  robot->assault = assault;
  robot->teleshka_root = digger.teleshka_root;
  robot->from_transform = digger.teleshka_from;
  robot->to_transform = digger.teleshka_to;
  robot->teleshka_meds = digger.teleshka_meds;
  robot->createFromDescriptionFromBoss(kind, "right");
}

// --- the carriage -----------------------------------------------------------------------------------

void mEnemyBossBagger::stepCarriage() {
  static constexpr float soldiersSitDown = 5.2f;
  if (view->hasReachedTime("Arrive", soldiersSitDown))
    unit2pool_.prepareUnitsForExtraction(viewAs<vBossBagger>().teleshka_seats);
  bool isThere = view->hasFinished("Arrive");
  // The standing carriage waits as long as the pool is active and has not let out its units, which
  // update does meanwhile. With a pool that was not activated it departs right away.
  if (isThere) unit2_launching = unit2pool_.activated() && !unit2pool_.units_launched();
  if (isThere && !unit2_launching) {
    view->playAnimation("Depart");
    unit2pool_.closeCarriage();
  }
  if (!view->hasFinished("Depart")) return;
  view->playAnimation("Idle");
  robots_are_out = true;
  current_state = ToIdle;
  headFor(target_place_for_idle, 0);
}

void mEnemyBossBagger::deactivateUnit2Pool() {
  unit2pool_.deactivate();
  unit2_launching = false;
}

// --- damage -----------------------------------------------------------------------------------------

bool mEnemyBossBagger::weakPointAdditionalCheck(const vWeakPoint& point) const {
  auto& digger = viewAs<vBossBagger>();
  // The carriage's sore spot can be hit in any state, a gun's just while that very gun fires.
  if (digger.teleshka_weakpoint == &point) return true;
  return current_state == Shooting && digger.isFiring() && digger.getPreviousGun().weakpoint == &point;
}

void mEnemyBossBagger::setWeakPointAnimationStatus(bool playing) {
  inWeakPointAnimation = playing;
  // During a move, clearing the flag is enough, as update simply drives on. Standing still, it
  // goes back to Idle.
  if (playing || moving) return;
  view->playAnimation("Idle");
  if (current_state == ToIdle) robots_are_out = true;  // it shoots next
}

void mEnemyBossBagger::getAttackedWeakPoint(mBullet& bullet, vec3 tnpos, vWeakPoint& point) {
  if (!alive()) return;
  mEnemyBoss::getAttackedWeakPoint(bullet, tnpos, point);
  view->playAnimation("Shake");
}

// --- the end ----------------------------------------------------------------------------------------

void mEnemyBossBagger::killEverybody() {
  auto& digger = viewAs<vBossBagger>();
  digger.showFallDust();
  digger.showMovingDust();
  SoundManager::playEnemyDie(*this);
  mEnemyBoss::killEverybody();
}

/// What is left of it drives off the field.
void mEnemyBossBagger::stepWreck() {
  static constexpr float ofTheField = 0.85f;
  if (!killed_everybody && view->hasReachedTime("Death", 1.01f)) killEverybody();
  if (!isDead() || hasLeft_) return;
  death_moving = true;
  death_expl_counter -= world().dt;
  // The counter starts at 0, so the first blast comes with the first step of the drive, then one
  // each second.
  if (death_expl_counter <= 0) {
    death_expl_counter = 1;
    explodeSomewhere();
  }
  vec2 at = root();
  placeEnemy(at.x + description->speed.x * speed_multiplier * world().dt, at.y);
  // The root is what moves, but the left edge is what counts, so the whole wreck must be past 85
  // percent of the right bound. hasLeft_ then ends stepWreck early, and leaveAssault is called
  // just once.
  if (getPosition().x <= ofTheField * level->rightBound.x) return;
  death_moving = false;
  hasLeft_ = true;
  leaveAssault();
}
