// The plasma gun: sets alight whoever doesn't burn yet. Its super shot lays seven shells in a row.
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/bullets/mBullet_hc.hpp"
#include "battle/weapons/guns/mLobGun.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "shell/sound/SoundManager.hpp"

// Works through the enemies one shot at a time: the end of an ordinary clip drops the target, and
// `findEnemy` then prefers somebody who isn't burning. In the super shot `stepMegaShot` alternates
// between a clip and a short pause, told apart by `ms_counter`, while `shot_number` leads
// `burstPoint` along the row for barrel and shell alike.
class mCannon_lc : public mLobGun {
 public:
  CLASS(mCannon_lc, mLobGun)
  STATE(int, shot_number) = 0;   ///< of the super shot's shells
  STATE(float, ms_counter) = 0;  ///< seconds until the next of them

  void megaShot(vec2) override;

 protected:
  void findEnemy() override;
  void shoot() override;
  void stepMegaShot() override;
  Ref<mBullet> makeBullet() override;
  vec3 bulletStart() const override { return view->getBulletPos(); }
  void afterShot() override {}
  // The super shot goes on after this bullet; `stepMegaShot` ends it after the last.
  void afterMegaShotBullet() override {}
  void onFireClipEnd() override { setLockedEnemyToNull(); }

 private:
  vec3 burstPoint() const;
};
REGISTER(mCannon_lc)
static const bool knownLc = GunKinds::add<mCannon_lc>({38, 39, 40, 41});

/// The nearest who doesn't burn; when all do, the last of them.
void mCannon_lc::findEnemy() {
  if (lockedEnemy || !GameControl_battle::inGame()) return;
  Ref<mEnemy> nearest, burning;
  auto distance = [](const mEnemy& enemy) { return std::abs(enemy.getPosition().x); };
  for (auto& enemy : level->enemies) {
    if (!isWithinSight(*enemy)) continue;
    if (enemy->burning)
      burning = enemy;
    else if (!nearest || distance(*enemy) < distance(*nearest))
      nearest = enemy;
  }
  lockOn(nearest ? nearest : burning);
}

void mCannon_lc::shoot() {
  playFire();
  SoundManager::playPlasmaGun(description->name, inMegashot);
}

Ref<mBullet> mCannon_lc::makeBullet() {
  auto shell = level->make<mBullet_lc>();
  shell->explosingPoint = burstPoint();
  return shell;
}

// --- the super shot ---------------------------------------------------------------------------------

static constexpr int lastShell = 6;

vec3 mCannon_lc::burstPoint() const {
  static constexpr float between = 75;
  // Were the width 450, the row would be centred on the mark: shell 0 at -225, shell 3 at 0 and
  // shell 6 at 225, mirrored by `side`.
  float along = float(shot_number) * between - Constants::LC_SSWIDTH / 2;
  return msAnimTargetPos + vec3{along * float(side), 0};
}

void mCannon_lc::megaShot(vec2) {
  if (!beginMegaShot()) return;
  shot_number = 0;
  ms_counter = 0;
  view->rotateToMark(burstPoint());
  shoot();
}

void mCannon_lc::stepMegaShot() {
  static constexpr float pause = 0.1f;
  if (ms_counter <= 0) {
    if (view->hasReachedBulletTime() == GunClip::Finished) createBullet();
    if (view->hasClipFinished("fire") != GunClip::Finished) return;
    if (shot_number == lastShell) {
      inMegashot = false;
      setBlockShootingAnim(false);
      return;
    }
    // Not before the clip is over, as `makeBullet` reads the number for the shell in hand.
    ++shot_number;
    view->rotateToMark(burstPoint());
    ms_counter = pause;
  }
  ms_counter -= world().dt;
  // At 0 or below the next pass watches the clip again, so `shoot` has to start it here.
  if (ms_counter <= 0) shoot();
}
