// The meteo gun: calls a star down on anybody within reach, on either side and from the shaft, too. It needs
// no ammunition and has no super shot.
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/weapons/bullets/mBullet_wc.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

// The "prepareFire" clip stands for loading: once it has finished, the gun counts as loaded and
// shoot may start the fire clip. createBullet then makes a star for the locked enemy. When the
// fire clip ends, the gun charges again and drops its lock, so that findEnemy chooses anew.
class mCannon_wc : public mCannon {
 public:
  CLASS(mCannon_wc, mCannon)
  void createFromDescription(Ptr<descr_Cannon>) override;
  bool megaShotCharged() const override { return false; }
  bool reloading() const override { return false; }
  // The refill is done in one step, which fits reloading() being false at all times: there is no
  // period to wait out.
  void startReloading() override { ammo = cannon_global_descriptor->ammo(); }

 protected:
  bool standsReady() const override { return !moving; }
  void updatingFuncShoot() override;
  void findEnemy() override;
  bool isAbleToShoot(const mEnemy&) const override;
  bool isEnemyInRange() const override { return checkEnemyXPosition(); }
  // Both tests are needed, as the clip's name alone would already match on the first frame of
  // charging.
  bool isLoadedForShot() const override { return view->isPlaying("prepareFire") && view->anim->finished(); }
  void shoot() override;
  void createBullet() override;
  void onFireClipEnd() override;
  // Stays empty because an idle clip would displace "prepareFire", and isLoadedForShot looks for
  // exactly that clip.
  void playAnimationIdle() override {}
  void playCannonMovingAnimation() override { prepareAnew(); }

 private:
  void prepareAnew();
};
REGISTER(mCannon_wc)
static const bool knownWc = GunKinds::add<mCannon_wc>({42, 43, 44, 45});

void mCannon_wc::createFromDescription(Ptr<descr_Cannon> model) {
  mCannon::createFromDescription(std::move(model));
  // Starts the first charge. prepareAnew can't do it, since it reacts only to a "fire" clip.
  view->playAnimation("prepareFire");
}

/// A shot that was cut off has left the gun empty.
void mCannon_wc::prepareAnew() {
  // A charge that is running or finished is left alone, so this can be called on every step
  // without starting it over.
  if (view->isPlaying("fire")) view->playAnimation("prepareFire");
}

void mCannon_wc::updatingFuncShoot() {
  prepareAnew();
  mCannon::updatingFuncShoot();
}

// --- targets ----------------------------------------------------------------------------------------

void mCannon_wc::findEnemy() {
  static constexpr float belowTop = 200;
  // An enemy once locked is kept; the search resumes only after the lock has been cleared.
  if (lockedEnemy || !GameControl_battle::inGame()) return;
  // Targets must be at least 200 below the top border of the camera: with the border at 1000, an
  // enemy at 800 qualifies and one at 801 doesn't.
  float highest = battleMainCamera::self->top_y_border() - belowTop;
  std::vector<Ref<mEnemy>> found;
  for (auto& enemy : level->enemies)
    if (enemy->alive() && enemy->nexthealth > 0 && enemy->getPosition().y <= highest &&
        isAbleToShoot(*enemy) && enemy->hasTargetPointInRange(range(), description->attack_type))
      found.push_back(enemy);
  // With nobody found the gun stays without a lock, and the next call searches again.
  if (!found.empty()) lockOn(Utilities::anyOf(found));
}

bool mCannon_wc::isAbleToShoot(const mEnemy& enemy) const {
  // The egg is refused from the top border upwards, whatever its other states say. findEnemy has
  // its own, lower limit, so this one matters to other callers.
  bool isHighEgg = enemy.description->name == "Boss_Egg" &&
                   enemy.getPosition().y >= battleMainCamera::self->top_y_border();
  return !isHighEgg && !enemy.isAboveView() && !enemy.invulnerable() && enemy.prepared;
}

// --- the shot ---------------------------------------------------------------------------------------

void mCannon_wc::shoot() {
  playFire();
  SoundManager::playMeteoGun(description->name, false);
}

void mCannon_wc::createBullet() {
  // The interval is set before the target is checked, so a shot whose enemy has died in the
  // meantime makes no star but still costs the full wait.
  attackSpeedcounter = shotInterval();
  if (!lockedEnemy || !lockedEnemy->alive()) return;
  auto star = level->make<mBullet_wc>();
  star->initialize(this, {}, float(cannon_global_descriptor->attack()), lockedEnemy, enemy_target_point);
}

/// The next star falls on somebody else.
void mCannon_wc::onFireClipEnd() {
  prepareAnew();
  setLockedEnemyToNull();
}
