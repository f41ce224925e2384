#pragma once
// The steam soldiers inside the great digger. Its carriage takes them out.
#include "engine/engine.hpp"

class mEnemyBossBagger;
class mEnemyUnit1;

class mEnemyBaggerSteamSoldiersPool {
 public:
  explicit mEnemyBaggerSteamSoldiersPool(const mEnemyBossBagger& boss) : bagger_(boss) {}
  bool activated() const { return activated_; }  ///< until the carriage is destroyed
  bool units_launched() const { return unitpool_.empty(); }

  void fillPull();  ///< one more, up to its size
  /// They take their seats, once for each arrival of the carriage.
  void prepareUnitsForExtraction(const std::vector<Ref<Object>>& seats);
  void launchUnits();  ///< three of them jump every few seconds
  void closeCarriage();
  void deactivate();  ///< for good; whoever sits there is lost

 private:
  void launchUnit(mEnemyUnit1&);

  const mEnemyBossBagger& bagger_;
  std::vector<Ref<mEnemyUnit1>> unitpool_;
  bool units_prepared_ = false, activated_ = true;
  float tcounter_ = 0;  // seconds to the next jump
};
