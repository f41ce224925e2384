/*
 * Turns a building's present and next capacity into bar widths and labels. The armory and fuel
 * planks read the player's totals, while the gold and storage planks read the building's level and
 * its description.
 */
#include "meta/buildings/planks/barPlanks.hpp"

#include "city/buildings/zn_Building.hpp"
#include "engine/core/text.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/player/PlayerInfo.hpp"

REGISTER(gui_UpgradePlankArmory)
REGISTER(gui_UpgradePlankFuelPlant)
REGISTER(gui_UpgradePlankGoldQuartal)
REGISTER(gui_UpgradePlankStorage)

void gui_UpgradePlankArmory::loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade*) {
  constexpr int fullBar = 24;
  int places = PlayerInfo::self->warehousecells();
  line->fill(float(places) / fullBar);
  line->label->setText(toText(places) + " + 1");
  // Whole-number division drops the rest: a bar_max of 450 gives a gain of 20.
  int gain = line->bar_max / 22;
  line->addAtEnd(float(gain), 15, 0);
  // Has to follow addAtEnd, since it overrides the position set there once 24 places are reached.
  if (places >= fullBar) line->addNothing();
}

void gui_UpgradePlankFuelPlant::loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade*) {
  if (auto more = line->showFuel(15, 0))
    line->label->setText(toText(int(PlayerInfo::self->energyMax())) + " + " + toText(*more));
}

void gui_UpgradePlankGoldQuartal::loadInfoAndShow(const zn_Building& quarter, const descr_BuildingUpgrade*) {
  constexpr int topLevel = 7;
  int level = quarter.save->l;
  // Leaving here keeps level + 1 within topLevel: level 6 still compares with 7, and level 7 only
  // writes to the log.
  if (level >= topLevel) return log("GOLD BUILDING LEVEL IS " + toText(level));
  int now = int(quarter.description->getValue1(level)), then = int(quarter.description->getValue1(level + 1));
  line->label->setText(toText(now));
  line->label_next->setText("+ " + toText(then - now));
  line->fill(float(level) / topLevel);
  int gain = line->bar_max / 6;
  line->addAtEnd(float(gain), 25, -14);
}

void gui_UpgradePlankStorage::loadInfoAndShow(const zn_Building& storage, const descr_BuildingUpgrade*) {
  const descr_Building& kind = *storage.description;
  int level = storage.save->l, topLevel = int(kind.upgrades.size()) + 1;
  // The pointer to a member function lets one lambda serve five capacities that differ only in
  // their getter.
  auto show = [&](CapacityBar& line, float (descr_Building::*capacity)(int) const) {
    float now = (kind.*capacity)(level), more = (kind.*capacity)(level + 1) - now;
    float most = (kind.*capacity)(topLevel);
    line.fill(now / most);
    // The first bar's width is added so that the increase sticks out beyond it. With bar_max 200,
    // now 100, more 50 and most 400, the bars are 50 and 75 wide, and 25 shows.
    line.second_bar->setWidth(line.widthOf(more / most) + line.bar->size.x);  // both begin at one place
    line.label->setText(toText(int(now)));
    line.label_next->setText("+" + toText(int(more)));
  };
  show(*coins, &descr_Building::getValue1);
  show(*coal, &descr_Building::getValue2);
  show(*eth, &descr_Building::getValue3);
  show(*beth, &descr_Building::getValue4);
  show(*guns, &descr_Building::getValue5);
}
