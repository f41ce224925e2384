// The electro gun. Its bolt, not its clip, releases it for the next shot.
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/vCannon.hpp"
#include "battle/weapons/mCannon.hpp"
#include "battle/weapons/mElectroShot.hpp"
#include "gamedata/descr_Cannon.hpp"
#include "gamedata/pi_Cannon.hpp"
#include "shell/SoundManager.hpp"

// Fires bolts whose kind depends on the id of the gun. megaShot shoots at once if beginMegaShot
// allows it, and stepMegaShot then advances the clip until the shooting block is lifted. The end
// of the clip doesn't lift that block here.
class mCannon_ec : public mCannon {
 public:
  CLASS(mCannon_ec, mCannon)
  void megaShot(vec2) override {
    if (beginMegaShot()) shoot();
  }

 protected:
  void shoot() override {
    playFire();
    SoundManager::playElectrogun(description->name, inMegashot);
  }
  Ref<mBullet> makeBullet() override;
  vec3 bulletStart() const override;
  // A lost shot has no bolt to release the gun, so the block is lifted here.
  void onShotLost() override { setBlockShootingAnim(false); }
  // Left empty so that inMegashot lasts until stepMegaShot finds the gun released.
  void afterMegaShotBullet() override {}
  void stepFireClip() override;
  void stepMegaShot() override;
};
REGISTER(mCannon_ec)
static const bool known = GunKinds::add<mCannon_ec>({12, 13, 14, 15, 16, 17});

Ref<mBullet> mCannon_ec::makeBullet() {
  // Of the ids registered above, 15 and 17 get mBullet_ec3, while 12, 13, 14 and 16 get
  // mBullet_ec.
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
  // The moment of the bolt and the end of the clip are polled separately, as the bolt may leave
  // while the clip still runs.
  if (view->hasReachedBulletTime() == GunClip::Finished) createBullet();
  if (view->hasClipFinished("fire") == GunClip::Finished) view->playAnimation("idle");
}

/// One bolt; when that has released the gun, it is over.
void mCannon_ec::stepMegaShot() {
  if (blockShootingAnim())
    stepFireClip();
  else
    inMegashot = false;
}
