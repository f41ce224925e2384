// The artillery: every shot is a shell in a high arc to the tower's body.
#include "battle/enemies/mBulletEnemy.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/ground/vEnemyPlanksArtillery.hpp"

class mEnemyArtillery : public mEnemy {
 public:
  CLASS(mEnemyArtillery, mEnemy)

 protected:
  void fireShot() override {
    auto& gun = viewAs<vEnemyPlanksArtillery>();
    vec3 aim = level->tower->getBodyRandomPosition(mTower::towerHead, 3);
    level->make<mBulletEnemy_Artillery>()->initialize(*this, *gun.bullet_rotator, *gun.gunpoint, attack,
                                                      {.point = aim});
  }
};

REGISTER(mEnemyArtillery)
static const bool knownArtillery = EnemyKinds::add<mEnemyArtillery>({"Artillery"});
