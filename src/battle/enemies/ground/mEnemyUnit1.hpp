#pragma once
// Soldiers.
#include "battle/enemies/mEnemy.hpp"

/// Nothing protects a soldier, and how he falls depends on what hit him.
class mEnemyUnit1 : public mEnemy {
 public:
  CLASS(mEnemyUnit1, mEnemy)
  enum Fall : int { OnFoot, Falling, Landing };
  STATE(std::string, deathanim) = "Death1";  ///< the state that shows his end
  STATE(Fall, falling_state) = OnFoot;
  STATE(float, falling_y) = 0;  ///< where his fall ends

  /// For the digger's carriage: he waits there until `startFalling`.
  void createFromDescriptionBagger(Ptr<descr_Enemy>, float posX, float posY, const std::string& fromSide);
  void startFalling(float y);

  void update() override;
  bool invulnerable() const override;
  void getAttacked(mBullet&, vec3 hitpos, vec3 dnpos) override;
  void getAttacked(mEnemy& source, vec3 hitpos, vec3 dnpos) override;
  void getAttackedByVictor() override;
  void getAttackedByLaser() override;

 protected:
  std::string deathState() const override { return deathanim; }
  void countKill(const mBullet&) const override;
  void playDeathSound(const std::string& line) const override;

 private:
  void stepFall();
  void showHit(mBullet&);
  std::string deathBy(const mBullet&) const;
  std::string thrownFrom(float x) const;
};

/// Fires one rocket, throws the launcher away and goes on as a rifleman.
class mEnemyUnit3 : public mEnemyUnit1 {
 public:
  CLASS(mEnemyUnit3, mEnemyUnit1)
  STATE(bool, rocket_launched) = false;

 protected:
  void updateEnemyFighting() override;
  void fireShot() override {}  // the rocket leaves later

 private:
  void launchRocket();
};
