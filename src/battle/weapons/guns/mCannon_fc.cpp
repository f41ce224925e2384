// The flak gun: only against what flies. Its shots burst at once, near the target.
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/bullets/mBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

// Fires without sending a bullet on its way: `createBullet` is replaced, so the shot bursts on the
// spot and `burst` itself strikes whoever is within `burstRadius`. An ordinary shot bursts near
// the aim point, costs a round and picks a new point. The super shot bursts first at the mark,
// then around it: `stepMegaShot` starts a new clip whenever the last is over, until
// `megashotcounter` reaches its limit. Both go through `shoot` and the fire clip, with
// `inMegashot` telling them apart.
class mCannon_fc : public mCannon {
 public:
  CLASS(mCannon_fc, mCannon)
  STATE(vec3, curMSTargetPos);        ///< where the super shot bursts next
  STATE(float, megashotcounter) = 0;  ///< seconds it has run

  void megaShot(vec2) override;
  /// What a burst does at this distance from its middle.
  static float damageAt(float distance, float damage);

 protected:
  bool takesNearest() const override { return true; }
  bool isGameFor(const mEnemy&) const override;
  void shoot() override;
  void createBullet() override;
  float shotInterval() const override;
  void stepMegaShot() override;

 private:
  void burst(vec3 centre, float damage);
};
REGISTER(mCannon_fc)
static const bool knownFc = GunKinds::add<mCannon_fc>({34, 35, 36, 37});

static constexpr float burstRadius = 100;

// Each axis varies by itself, so the points fill a square: with 40, a burst can land up to about
// 57 from the middle, in a corner.
static vec3 scattered(vec3 around, float by) {
  return {Utilities::randomNumber(around.x - by, around.x + by),
          Utilities::randomNumber(around.y - by, around.y + by)};
}

bool mCannon_fc::isGameFor(const mEnemy& enemy) const {
  return enemy.description->isAir || enemy.description->name == "Boss_Bagger";
}

void mCannon_fc::shoot() {
  playFire();
  SoundManager::playZenitkaGun(description->name, inMegashot);
}

float mCannon_fc::shotInterval() const {
  return inMegashot ? description->attack_speed / 3 : mCannon::shotInterval();
}

void mCannon_fc::createBullet() {
  static constexpr float inaccuracy = 40;
  attackSpeedcounter = shotInterval();
  auto& gun = *cannon_global_descriptor;
  if (inMegashot) {
    burst(curMSTargetPos, float(gun.megaShotDamage()));
  } else {
    // The pause is already set, but a lost target costs no round.
    if (!lockedEnemy || !lockedEnemy->alive()) return;
    --ammo;
    burst(scattered(aimPoint(), inaccuracy), float(gun.attack()));
    addEnergy();
    chooseEnemyTargetPoint();
  }
  view->sparkThis();
}

float mCannon_fc::damageAt(float distance, float damage) {
  // Falls evenly from full in the middle to a tenth at the radius: a damage of 50 gives 27.5 at
  // distance 50 and 5 at 100. Less than 1 becomes 0, and so does the negative value far outside.
  float left = damage * (0.1f + 0.9f * (1 - distance / burstRadius));
  return left < 1 ? 0 : left;
}

void mCannon_fc::burst(vec3 centre, float damage) {
  level->prefabs->showEffect("bullet_fc0", {centre.x, centre.y, 0});
  // Never launched; it only carries gun, damage and kind of shot into `getAttacked`.
  mBullet carrier;
  carrier.cannon = this;
  carrier.isMegaShot = inMegashot;
  for (auto& struck : level->getAllInRadius(centre, burstRadius, false, true)) {
    vec3 reached = Utilities::getClosestColliderPoint(*struck, centre, false);
    auto& kind = struck->description->name;
    bool huge =
        kind == "AeroDropper" || kind == "Boss_Airship" || kind == "Boss_Bagger" || kind == "Boss_Egg";
    // For these four, distance doesn't count: 50 becomes something from 5 to 45.
    carrier.damage = huge ? std::nearbyint(damage * Utilities::randomNumber(0.1f, 0.9f))
                          : damageAt((reached - centre).xy().length(), damage);
    if (carrier.damage > 0) struck->getAttacked(carrier, {}, reached);
  }
}

// --- the super shot: burst upon burst around the mark ---------------------------------------------------

void mCannon_fc::megaShot(vec2) {
  if (!beginMegaShot()) return;
  curMSTargetPos = msAnimTargetPos;
  megashotcounter = 0;
  shoot();
}

void mCannon_fc::stepMegaShot() {
  if (!GameControl_battle::inGame()) return;
  attackSpeedcounter -= world().dt;
  stepFireClip();
  // The end of the clip sets off the next burst, not `attackSpeedcounter`.
  if (!blockShootingAnim() && inMegashot) {
    curMSTargetPos = scattered(msAnimTargetPos, Constants::FC_MEGASHOT_RADIUS);
    view->rotateToMark(curMSTargetPos);
    shoot();
  }
  megashotcounter += world().dt;
  if (megashotcounter < Constants::FC_MEGASHOT_DURATION + cannon_global_descriptor->MCSSTimeBonus) return;
  inMegashot = false;
  setBlockShootingAnim(false);
  view->playAnimation("idle");
}
