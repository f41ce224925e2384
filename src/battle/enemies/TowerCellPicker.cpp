/*
 * Chooses what an enemy fires at on the tower. The occupied cells of one outer column are sorted
 * into four groups by the state and type of their guns, and each choice is drawn at random from
 * the lowest group that still has cells, then marked with an aim effect. Once the groups are
 * empty, the remaining choices are random points of the tower's body. The running battle must
 * exist, as it is read through Main_Battle::self.
 */
#include "battle/enemies/TowerCellPicker.hpp"

#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "shell/Utilities.hpp"

bool TowerCellPicker::free(const mCannon& gun) { return !gun.shocking && !gun.swarmed; }
bool TowerCellPicker::unshocked(const mCannon& gun) { return !gun.shocking; }
bool TowerCellPicker::shocked(const mCannon& gun) { return gun.shocking; }
bool TowerCellPicker::shockedOnly(const mCannon& gun) { return gun.shocking && !gun.swarmed; }

int TowerCellPicker::groupOf(const mCannon& gun) const {
  // Without prefersLines, all guns that pass `first` share group 0. Guns that pass only
  // `otherwise` get 3 and so come last.
  if (first(gun)) return !prefersLines || gun.description->isMC() ? 0 : gun.description->isEC() ? 1 : 2;
  return otherwise && otherwise(gun) ? 3 : -1;
}

std::vector<TowerCellPicker::Choice> TowerCellPicker::pick(std::string_view side) const {
  auto& battle = *Main_Battle::self;
  std::vector<TowerCell*> groups[4];
  for (int row = 2; row <= battle.maximum_floors(); ++row) {
    TowerCell* cell = battle.tower->cell(row, side == "right" ? 2 : 0);
    if (!cell || !cell->occupator || (skipsSwarmTargets && battle.isCellWasTargetedByRoy(cell))) continue;
    int group = groupOf(*cell->occupator);
    if (group >= 0) groups[group].push_back(cell);
  }

  std::vector<Choice> choices(static_cast<size_t>(picks));
  for (auto& choice : choices) {
    auto group =
        std::find_if(std::begin(groups), std::end(groups), [](auto& cells) { return !cells.empty(); });
    if (group == std::end(groups)) {
      choice.point = battle.tower->getBodyRandomPosition(topfloor, minfloor);
      continue;
    }
    auto drawn = group->begin() + Utilities::randomInt(0, float(group->size()));
    choice.cell = *drawn;
    choice.marker = choice.cell->addAimEffect(mark, markSeconds);
    // With two cells and three picks, the third choice finds no group and gets a point.
    group->erase(drawn);
  }
  return choices;
}
