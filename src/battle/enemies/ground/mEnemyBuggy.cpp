// The buggy: rubber all round, so that no spark gets through.
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/weapons/bullets/mBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"

class mEnemyBuggy : public mEnemy {
 public:
  CLASS(mEnemyBuggy, mEnemy)
  void startShock() override {}

  vec3 addHitEffect(const mBullet& bullet, vec3 hitpos) override {
    auto* gun = bullet.cannon ? bullet.cannon->description.get() : nullptr;
    // Only the look of the hit changes here. For these guns the ricochet sits 35 above the buggy's
    // position wherever the bullet struck, and the caller gets that spot back instead of hitpos.
    if (!gun || !(gun->isEC() || gun->isWC())) return mEnemy::addHitEffect(bullet, hitpos);
    vec3 bonnet = {getPosition() + vec2{0, 35}, 0};
    level->prefabs->showEffect("Ricoshet_Buggy", bonnet);
    return bonnet;
  }

 protected:
  bool showsCriticalHits() const override { return false; }
  // Replaces the inherited counting and doesn't add to it; a kill with both marks counts for both
  // medals.
  void countKill(const mBullet& bullet) const override {
    if (bullet.isMegaShot) count(Medal::BySuperShot);
    if (bullet.hasCrit) count(Medal::BySawCrit);
  }
};

REGISTER(mEnemyBuggy)
static const bool knownBuggy = EnemyKinds::add<mEnemyBuggy>({"Buggy"});
