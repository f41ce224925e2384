/*
 * Keeps the digger's soldiers ready and lets them out in groups. `fillPull` makes them one at a
 * time and parks them out of sight, `prepareUnitsForExtraction` hangs them on the carriage seats,
 * and `launchUnits` drops them from the front of the list. `closeCarriage` must follow each visit,
 * or the next one would seat nobody.
 */
#include "battle/enemies/bosses/mEnemyBaggerSteamSoldiersPool.hpp"

#include "battle/enemies/bosses/mEnemyBossBagger.hpp"
#include "battle/enemies/ground/mEnemyUnit1.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "gamedata/Constants.hpp"
#include "shell/Utilities.hpp"

void mEnemyBaggerSteamSoldiersPool::fillPull() {
  static constexpr float outOfSight = -6000;
  auto& battle = *bagger_.level;
  if (!activated_ || unitpool_.size() >= size_t(Constants::ENEMY_BAGGER_UNIT2_COUNT)) return;
  auto kind = bagger_.kindNamed("Unit2");
  if (!kind) return;
  auto soldier = battle.make<mEnemyUnit1>();
  soldier->assault = bagger_.assault;
  soldier->createFromDescriptionBagger(kind, 0, 0, bagger_.side);
  soldier->placeEnemy3(0, outOfSight, 0);
  unitpool_.push_back(soldier);
}

void mEnemyBaggerSteamSoldiersPool::prepareUnitsForExtraction(const std::vector<Ref<Object>>& seats) {
  // `std::exchange` sets the flag as it tests it, so repeated calls don't seat them again.
  if (!activated_ || std::exchange(units_prepared_, true)) return;
  for (size_t i = 0; i < unitpool_.size(); ++i) {
    // With 4 seats, soldier 9 gets seat 1 in row 2, shifted by (24, -8, -2). The list of seats
    // mustn't be empty while soldiers wait.
    size_t row = i / seats.size();  // those without a seat of their own stand before the others
    unitpool_[i]->hangUnder(seats[i % seats.size()], vec3{12, -4, -1} * float(row));
  }
}

void mEnemyBaggerSteamSoldiersPool::launchUnits() {
  static constexpr float interval = 3.5f;
  static constexpr size_t atOnce = 3;
  // Starts at 0, so the first group jumps at once.
  tcounter_ -= world().dt;
  if (tcounter_ > 0) return;
  tcounter_ = interval;
  size_t jump = std::min(atOnce, unitpool_.size());
  for (size_t i = 0; i < jump; ++i) launchUnit(*unitpool_[i]);
  unitpool_.erase(unitpool_.begin(), unitpool_.begin() + std::ptrdiff_t(jump));
  bagger_.level->sortZDepthEnemies(true);
}

void mEnemyBaggerSteamSoldiersPool::launchUnit(mEnemyUnit1& soldier) {
  static constexpr float lowest = -647, highest = 1000, height = 300;
  float below = Utilities::randomNumber(50, 60) + height;
  soldier.letGo();
  // He falls 350 to 360 deep, but not below -647: from -200 he lands at about -555, from -400 at
  // -647.
  soldier.startFalling(Utilities::clamp(soldier.getPosition().y - below, lowest, highest));
}

void mEnemyBaggerSteamSoldiersPool::closeCarriage() {
  units_prepared_ = false;
  tcounter_ = 0;  // from the next one they jump at once again
}

void mEnemyBaggerSteamSoldiersPool::deactivate() {
  activated_ = units_prepared_ = false;
  // Those still here have not jumped; the ones that have are no longer in the list and live on.
  for (auto& soldier : unitpool_) bagger_.level->destroyObject(soldier->view->object);
  unitpool_.clear();
}
