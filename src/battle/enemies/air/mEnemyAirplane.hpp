#pragma once
// The bomber plane: dives at the tower, flies over it, turns beyond the field and comes back from the other
// side. Shot down on its way in, it spins to the ground and hurts whoever stands there.
#include "battle/enemies/mEnemy.hpp"

class mEnemyAirplane : public mEnemy {
 public:
  CLASS(mEnemyAirplane, mEnemy)
  enum Stunt : int { Level, RollingOut, Rolling, RollingBack, Returning };

  STATE(bool, did_attack) = false;  ///< on this pass
  STATE(vec2, targetPos);           ///< x is 0 for the tower, else that of the far turning point
  STATE(float, originalY) = -10000;
  STATE(int, current_side) = 1;          ///< 1 flies right, -1 left
  STATE(float, angle_to_rotate) = 0;     ///< the heading it turns to
  STATE(float, additional_waiting) = 0;  ///< seconds it waits out of sight

  // --- the end
  STATE(bool, inShtopor) = false;          ///< in its tail spin
  STATE(float, explode_damage) = 100;      ///< in the middle of the crash; then of each victim in turn
  STATE(float, damage_dispersion) = 0.4f;  ///< share of it at the edge
  STATE(float, radius) = 90;
  STATE(bool, waiting_smoke) = false;  ///< gone, but for its smoke
  STATE(float, smoke_counter) = 0;     ///< seconds since then

  // --- the roll, which is only seen
  STATE(Stunt, stunt_state) = Level;
  STATE(float, stunt_angle) = 0;
  STATE(float, xrotation_speed) = 0;  ///< degrees a frame

  void createFromDescription(Ptr<descr_Enemy>, float posX, float posY, const std::string& fromSide) override;
  void calculateSpeed() override;
  void update() override;
  void die() override;
  float blastDamage() const override { return explode_damage; }

 protected:
  void startAttack() override;

 private:
  float towerTop() const;
  void headFor(vec2 target);
  void fly();
  void turnAround();
  void rotate(float maxspeed);
  void rotateAroundX();
  bool isShotOnItsWayIn() const;
  void startShtopor();
  void explode();
};
