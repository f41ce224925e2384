#pragma once
// The player's tower: its cells, its guns and its health.
#include <array>

#include "engine/engine.hpp"

class Main_Battle;
class TowerCell;
class mBulletEnemy;
class mCannon;
class mEnemy;
class pi_CannonGlobal;
class vTower;

class mTower : public Alive {
 public:
  CLASS(mTower)
  static constexpr int rows = 7, columns = 3;
  /// Where `getBodyRandomPosition` may go: up to the tower's head.
  static constexpr int towerHead = -5;

  STATE(Ref<Main_Battle>, level);
  STATE(Ref<vTower>, view);
  STATE(std::vector<Ref<mCannon>>, cannons);
  STATE(std::vector<Ref<mCannon>>,
        cannons_placing_queue);  ///< waiting to enter through the foot of the shaft
  STATE(float, health) = 0;      ///< may fall below 0
  STATE(float, maxHealth) = 0;
  STATE(float, startHealth) = 0;
  STATE(bool, cannonsLoaded) = false;
  STATE(bool, ready) = false;      ///< every gun has entered
  STATE(int, maximum_floors) = 0;  ///< the highest row in use
  STATE(float, health_per_destruction) = 0;
  STATE(int, current_destruction_step) = 0;

  explicit mTower(vTower*);
  /// Rows 0 to 6, columns 0 left, 1 shaft, 2 right; none outside.
  TowerCell* cell(int row, int col) const;

  void initializeStartGameParameters();  ///< at the start and at every restart
  void clearTower();                     ///< before a restart
  void update();
  void closeTower();

  // --- damage
  void getAttacked(const mEnemy&, float additional_damage);
  /// A shell has arrived: it takes health, or what it was meant for happens to the gun in its cell.
  void getAttacked(const mBulletEnemy&);

  // --- the eye's laser and Elizabeth's strike
  void attackEnemy(mEnemy&);
  void eyeCall();
  void proceedElectroSuperShot();
  void createElectroWave();
  void finishElectroWave();
  Object* getEyeTarget() const;

  // --- geometry
  bool isInTowerBounds(vec2 point) const;
  TowerCell* getAppropriateCell(vec2 point) const;  ///< where a gun dragged to this point would go
  /// A point on the tower's body between two floors.
  vec3 getBodyRandomPosition(int topfloor, int minfloor) const;

 private:
  void loadCannons();
  void addCannon(const Ptr<pi_CannonGlobal>&, int row, int col);
  void letCannonsIn();
  void drainEye();
  int destructionSteps() const;  ///< by the health that is gone
  void showDestruction();

  std::array<std::array<Ref<TowerCell>, columns>, rows> cells;
  Rect cellsBounds;
  float eyeCounter = 5;     // seconds since the laser last took steam
  float lasercooldown = 0;  // seconds since it last hurt somebody
  float lastSpark = 0;      // seconds until a hit may show again
};
