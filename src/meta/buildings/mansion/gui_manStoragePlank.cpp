/*
 * Shows how many big parts of each kind the player holds, with totals for parts held, spent and
 * produced. The page starts its lines, each line names its cells by sign and number, and each cell
 * looks up its own count. Clicks on a cell or a family icon open tooltips in the window's last
 * panel.
 */
#include "meta/buildings/mansion/gui_manStoragePlank.hpp"

#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(gui_manStorageDetail)
REGISTER(gui_manStorageDetailsLine)
REGISTER(gui_manStoragePlank)

void gui_manStorageDetail::initialize(std::string name) {
  detName = std::move(name);
  auto held = PlayerInfo::self->getBigDetail(detName);
  icon->set(detName);
  // A part the player lacks stays visible but dim, with a count of 0.
  icon->tint.a = held ? 1.f : 0.4f;
  count_label->setText(toText(held ? held->count : 0));
}

void gui_manStorageDetail::onClick() {
  log("Clicked on part " + detName);
  zn_UIControl::self->showSpecDetailTooltip(back->object->pos() + vec3{0, 95, 0}, window->panels.back(),
                                            detName);
}

void gui_manStorageDetailsLine::initialize() {
  // The number follows the order of the cells in the line: with the sign M, the third becomes
  // "detM3".
  int number = 0;
  for (auto* cell : object->all<gui_manStorageDetail>())
    cell->initialize("det" + details_name_sign + toText(++number));
}

void gui_manStoragePlank::initialize() {
  for (auto* line : object->all<gui_manStorageDetailsLine>()) line->initialize();
  int held = 0;
  for (auto& stack : PlayerInfo::self->big_details) held += stack->count;
  total_amount->say("man_QuantityDetails", {toText(held)});
  total_spent->say("man_TotalUsedDetails", {toText(GeneralStatistics::self->unique_details_spent)});
  total_produced->say("man_TotalProduced", {toText(GeneralStatistics::self->unique_details_produced)});
}

void gui_manStoragePlank::onTurretIconClick(std::string line) {
  hideCityTooltips();
  // One string serves twice: it finds the icon below this object and completes the key of the
  // tooltip text.
  zn_UIControl::self->showToolTip(object->below(line)->pos(), window->panels.back(), "turret_" + line);
}
