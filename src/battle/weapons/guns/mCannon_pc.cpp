// The shotgun: short reach, and everybody near its target suffers. Its super shot opens weak points.
#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/bullets/mBullet_pc.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "shell/sound/SoundManager.hpp"

class mCannon_pc : public mCannon {
 public:
  CLASS(mCannon_pc, mCannon)
  void megaShot(vec2) override;

 protected:
  void shoot() override;
  Ref<mBullet> makeBullet() override;
  vec3 bulletStart() const override;
  Ref<mEnemy> superShotEnemy() const override { return lockedEnemy; }
  void spendRound() override;
};
REGISTER(mCannon_pc)
static const bool knownPc = GunKinds::add<mCannon_pc>({24, 25, 26, 27});

void mCannon_pc::shoot() {
  playFire();
  log("Shoot for cannon: " + name());
  SoundManager::playShotgun(description->name, inMegashot);
}

Ref<mBullet> mCannon_pc::makeBullet() {
  log("Creating bullet for shotgun");
  auto shell = level->make<mBullet_pc>();
  shell->noEnemyPos = msAnimTargetPos;
  return shell;
}

/// Just in front of the enemy.
vec3 mCannon_pc::bulletStart() const {
  if (inMegashot) return mCannon::bulletStart();
  vec3 muzzle = view->getBulletPos();
  return {muzzle.x, muzzle.y, lockedEnemy->z + Constants::Z_ENEMIES_EFFECT_LOCAL};
}

/// The last shell starts the reload at once.
void mCannon_pc::spendRound() {
  if (--ammo <= 0) startReloading();
}

void mCannon_pc::megaShot(vec2) {
  if (beginMegaShot(level->tutorial_control->isCannonWPActive())) shoot();
}
