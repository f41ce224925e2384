// The heavy gun: slow, far, against armour and crowds. Its super shot splits over the marked place.
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/bullets/mBullet_hc.hpp"
#include "battle/weapons/guns/mLobGun.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/sound/SoundManager.hpp"

// Gives the inherited fire cycle its own sound and an `mBullet_hc` that carries an armour bonus
// and the marked point. The super shot takes the same way through `shoot`, with `inMegashot`
// already set by `beginMegaShot`.
class mCannon_hc : public mLobGun {
 public:
  CLASS(mCannon_hc, mLobGun)
  void megaShot(vec2) override {
    if (beginMegaShot()) shoot();
  }

 protected:
  void shoot() override {
    playFire();
    SoundManager::playHeavygun(description->name, inMegashot);
  }
  Ref<mBullet> makeBullet() override {
    auto shell = level->make<mBullet_hc>();
    shell->armor_damage_bonus =
        Constants::HC_ARMOR_DAMAGE_BUST + cannon_global_descriptor->HCArmorDamageBonus;
    shell->explosingPoint = msAnimTargetPos;
    return shell;
  }
  // The super shot too keeps the muzzle's depth, where `mCannon::bulletStart` would put it at
  // `Z_ENEMIES`.
  vec3 bulletStart() const override { return view->getBulletPos(); }
};
REGISTER(mCannon_hc)
static const bool knownHc = GunKinds::add<mCannon_hc>({18, 19, 20, 21, 22, 23});
