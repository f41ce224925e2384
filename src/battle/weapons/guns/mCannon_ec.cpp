// The electro gun. Its bolt, not its clip, releases it for the next shot.
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/bullets/mElectroShot.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/sound/SoundManager.hpp"

class mCannon_ec : public mCannon {
 public:
  CLASS(mCannon_ec, mCannon)
  void update() override;
  void megaShot(vec2) override;

 protected:
  void shoot() override {
    playFire();
    SoundManager::playElectrogun(description->name, inMegashot);
  }
  Ref<mBullet> makeBullet() override;
  vec3 bulletStart() const override;
  void onShotLost() override { setBlockShootingAnim(false); }
  void afterMegaShotBullet() override { superBoltThrown = true; }
  void stepFireClip() override;
  void stepMegaShot() override;

 private:
  bool superBoltThrown = false;
};
REGISTER(mCannon_ec)
static const bool knownEc = GunKinds::add<mCannon_ec>({12, 13, 14, 15, 16, 17});

/// The clip may outlast the bolt.
void mCannon_ec::update() {
  mCannon::update();
  if (view->hasClipFinished("fire") == GunClip::Finished) view->playAnimation("idle");
}

Ref<mBullet> mCannon_ec::makeBullet() {
  bool throwsBalls = description->id == 15 || description->id == 17;
  Ref<mElectroShot> shot;
  if (throwsBalls)
    shot = level->make<mBullet_ec3>();
  else
    shot = level->make<mBullet_ec>();
  shot->counter = cannon_global_descriptor->numberOfChains();
  shot->noEnemyPos = msAnimTargetPos;
  return shot;
}

/// At the depth of what it will strike.
vec3 mCannon_ec::bulletStart() const {
  vec3 muzzle = view->getBulletPos();
  return {muzzle.x, muzzle.y, inMegashot ? muzzle.z : aimPoint().z};
}

void mCannon_ec::stepFireClip() {
  if (view->hasReachedBulletTime() == GunClip::Finished) createBullet();
}

// --- the super shot: one bolt; when that has released the gun, it is over -------------------------------

void mCannon_ec::megaShot(vec2) {
  if (!beginMegaShot()) return;
  superBoltThrown = false;
  shoot();
}

void mCannon_ec::stepMegaShot() {
  if (blockShootingAnim())
    stepFireClip();
  else if (superBoltThrown)
    inMegashot = false;
  else
    shoot();  // an earlier bolt has released the gun too soon
}
