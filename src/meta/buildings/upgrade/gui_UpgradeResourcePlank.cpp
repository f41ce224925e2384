/*
 * Writes the needs of a building's next level into the labels, each compared with what the player
 * has. The level of the industrial centre serves twice, as a need and as the measure of how many
 * resources are shown.
 */
#include "meta/buildings/upgrade/gui_UpgradeResourcePlank.hpp"

#include "engine/core/text.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"

REGISTER(gui_UpgradeResourcePlank)

int gui_UpgradeResourcePlank::resourcesShown() {
  int age = Saves::curSaves->industrial_center->l;
  // With several resources in use, levels below 3 show one, 3 to 5 show two, and 6 upwards three.
  return !Utilities::useMultiplyResources || age < 3 ? 1 : age < 6 ? 2 : 3;
}

static void showNeed(Label& label, int needed, int owned) {
  label.setText(toText(needed));
  label.tint = owned >= needed ? color{} : Constants::COLOR_RED_PRICE;
}

void gui_UpgradeResourcePlank::show(const descr_BuildingUpgrade& next) {
  const PlayerInfo& player = *PlayerInfo::self;
  showNeed(*playerlevel_txt, next.user_level, player.level);
  showNeed(*technology_txt, next.industrial_zone_level, Saves::curSaves->industrial_center->l);
  if (Utilities::isMobile()) time_txt->setText(Utilities::formatTimestamp(next.time));

  std::array<Label*, 3> labels = {coal_txt, etherium_txt, blacketherium_txt};
  std::array<float, 3> prices = {next.price_coal, next.price_etherium, next.price_blacketherium};
  // Labels beyond the shown count stay untouched. Fractions are cut before comparing, so a price
  // of 120.7 counts as 120.
  for (size_t i = 0; i < size_t(resourcesShown()); ++i)
    showNeed(*labels.at(i), int(prices.at(i)), int(player.resources[i]));
}
