#pragma once
// The shells of two bosses. Guns may shoot them down.
#include "battle/enemies/mEnemy.hpp"

/// Flies straight on as the barrel lay, and bursts at the tower or when its fuse has run out.
class mEggGunBullet : public mEnemy {
 public:
  CLASS(mEggGunBullet, mEnemy)
  STATE(vec3, target_position);
  STATE(float, counter) = 0;          ///< seconds under way
  STATE(float, time_to_explode) = 0;  ///< so long its fuse burns

  /// `name` is "EggBullet" or "BaggerBullet"; the muzzle lies as the barrel does.
  static void launch(const mEnemy& from, const std::string& name, const Object& muzzle);

  void update() override;

 private:
  void attackTower();
};

/// Those of the digger fly in the same way.
using mEnemyBaggerGunBullet = mEggGunBullet;
