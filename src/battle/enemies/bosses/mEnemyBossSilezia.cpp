/*
 * Runs the boss as a chain of animations in which the end of one starts the next: a walk, an idle,
 * the plasma, another idle, then rockets together with the next walk. idleUntil() stores what
 * comes after an idle and stepIdling() carries it out, unless last_stop is set, which turns the
 * chain into an ordinary attack. The salvo runs on the battle's clock beside the other steps,
 * while stomps, plasma shots and gun sounds follow the time reached in their animation.
 */
#include "battle/enemies/bosses/mEnemyBossSilezia.hpp"

#include "battle/enemies/air/mEnemyRocket.hpp"
#include "battle/enemies/mBulletEnemy.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/bosses/vBossSilezia.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mEnemyBossSilezia)
static const bool knownBossSilezia = EnemyKinds::add<mEnemyBossSilezia>({"Boss_Silezia"});

void mEnemyBossSilezia::update() {
  if (!stepView()) return;
  if (health <= 0) {
    // With its health gone it takes no further step, but it stays in its assault until the same
    // fade that isDead() asks for.
    if (view->isAnimInAlpha()) leaveAssault();
    return;
  }
  // Holds everything below, yet the flags and counters keep their values, so a salvo that was cut
  // off goes on afterwards.
  if (inWeakPointAnimation) return;
  // The exchange keeps last frame's value, so the sound plays once as a foot lifts and not on each
  // frame of the stride.
  bool wasStepping = std::exchange(particular_moving, viewAs<vBossSilezia>().isInMovingState());
  if (particular_moving && !wasStepping) SoundManager::playSileziaMove();
  if (shooting_plasma) stepPlasma();
  if (rocket_launched > 0) stepRockets();
  if (moving)
    stepWalking();
  else if (fighting)
    updateEnemyFighting();
  if (preparation && view->hasFinished("PrepareFire")) {
    preparation = false;
    startAttack();
  }
  stepIdling();
}

// --- walking ----------------------------------------------------------------------------------------

void mEnemyBossSilezia::startMoving() {
  mEnemyBoss::startMoving();
  // The stomp count is an index into the times of one walk; left at 4, it would keep the next walk
  // silent.
  shaking_proceeded = 0;
}

void mEnemyBossSilezia::stopMoving() {
  moving = false;
  idleUntil(Plasma);
}

// The tower gains ground only during a stride. If stepWalk() ends the movement, last_stop stays
// set and the idle leads to the attack; if the "Walk" animation runs out first, last_stop is false
// and plasma follows.
void mEnemyBossSilezia::stepWalking() {
  if (particular_moving) {
    stepWalk();
    last_stop = !moving;
    if (last_stop) return;
  }
  if (view->hasFinished("Walk"))
    stopMoving();
  else
    stomp();
}

void mEnemyBossSilezia::stomp() {
  static constexpr float steps[] = {3, 6.3f, 9.7f, 13.1f};
  if (size_t(shaking_proceeded) >= std::size(steps)) return;
  // The times hold for normal speed. At a multiplier of 0.5 the first stomp comes at 3 / 0.5 = 6
  // seconds.
  if (!view->hasReachedTime("Walk", steps[shaking_proceeded] / speed_multiplier)) return;
  level->shake(5, 0.6f);
  SoundManager::playSileziaStomp();
  // The first walk has no idle before it that could start a salvo, so its second stomp does. The
  // flag is needed because a walk restarted after a weak point counts its stomps from 0 again.
  if (++shaking_proceeded == 2 && !first_shooting) {
    first_shooting = true;
    startRockets();
  }
}

// --- between two things -----------------------------------------------------------------------------

void mEnemyBossSilezia::idleUntil(Next next) {
  view->playAnimation("Idle");
  idle_status = next;
  idling = true;
}

void mEnemyBossSilezia::stepIdling() {
  if (!idling || !view->hasFinished("Idle")) return;
  idling = false;
  if (last_stop) {
    // A weak point can break in the middle of a fight; then the attack is already under way and
    // must not be prepared twice.
    if (!fighting) prepareAttack();
  } else if (idle_status == Plasma) {
    firePlasma();
  } else {
    startRockets();
    startMoving();
  }
}

void mEnemyBossSilezia::setWeakPointAnimationStatus(bool playing) {
  log(std::string("SetWeakPoint animation boss_silezia ") + (playing ? "true" : "false"));
  inWeakPointAnimation = playing;
  if (playing) return;
  attackcounter = std::max(attackcounter, 0.f);  // a blow that was cut off will never end
  if (moving)
    startMoving();
  else
    idleUntil(Plasma);
}

// --- dark etherium ----------------------------------------------------------------------------------

void mEnemyBossSilezia::firePlasma() {
  static constexpr TowerCellPicker picker{.first = TowerCellPicker::any, .picks = 2};
  shooting_plasma = true;
  close_sound_finished = false;
  plasma_strikes_proceeded = 0;
  view->playAnimation("FirePlasma");
  SoundManager::playSileziaOpenGun();
  // Both targets are settled as the animation starts, well before the shots at 1.86 and 2.9
  // seconds.
  victims_ = picker.pick(side);
}

void mEnemyBossSilezia::stepPlasma() {
  static constexpr float shots[] = {1.86f, 2.9f}, gunCloses = 3.85f;
  if (view->hasFinished("FirePlasma")) {
    shooting_plasma = false;
    return idleUntil(Walk);
  }
  auto& tower = viewAs<vBossSilezia>();
  auto next = size_t(plasma_strikes_proceeded);
  // With fewer than two victims the missing shots are left out. A higher number of picks would
  // need as many entries in shots.
  if (next < victims_.size() && view->hasReachedTime("FirePlasma", shots[next])) {
    ++plasma_strikes_proceeded;
    auto& muzzle = next == 0 ? *tower.plasma_gun_bottom : *tower.plasma_gun_top;
    level->make<mBulletEnemy_SileziaPlasma>()->initialize(*this, *tower.plasma_gun_rotator, muzzle,
                                                          description->special_attack, victims_[next]);
  }
  if (!close_sound_finished && view->hasReachedTime("FirePlasma", gunCloses)) {
    close_sound_finished = true;
    SoundManager::playSileziaCloseGun();
  }
}

// --- rockets ----------------------------------------------------------------------------------------

void mEnemyBossSilezia::startRockets() {
  rocket_launched = 0;
  launchRocket();
}

void mEnemyBossSilezia::stepRockets() {
  static constexpr double interval = 0.1;
  // Launches at most one rocket a frame and measures from the last real launch, so a late frame
  // delays the rest and doesn't bunch them.
  if (Main_Battle::gametime - last_rocket_launching_time >= interval - slack) launchRocket();
}

void mEnemyBossSilezia::launchRocket() {
  float angle = Utilities::randomNumber(mEnemyRocket::min_ang_start, mEnemyRocket::max_ang_start);
  mEnemyRocket::launch(*this, viewAs<vBossSilezia>().rocket_launcher->pos(), angle);
  last_rocket_launching_time = Main_Battle::gametime;
  // Counts 1 to 11 and then (11 + 1) % 12 = 0, which stops update() from calling stepRockets().
  rocket_launched = (rocket_launched + 1) % rockets_per_salvo;
}

// --- death ------------------------------------------------------------------------------------------

bool mEnemyBossSilezia::isDead() const {
  bool isBeaten = health <= 0, hasBurntOut = view->isAnimInAlpha();
  log(std::string("Sliezzia dead ") + (isBeaten ? "true " : "false ") + (hasBurntOut ? "true" : "false"));
  return isBeaten && hasBurntOut;
}

void mEnemyBossSilezia::die() {
  mEnemyBoss::die();
  killEverybody();
}
