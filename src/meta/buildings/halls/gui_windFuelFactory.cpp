/*
 * Sells fuel orders for coal and shows the running one. startWork takes the price and stores the
 * option with its starting time in the profile; frame works out the progress from these and the
 * current date, so nothing has to be counted while the window is closed. finishWork only resets
 * the display.
 */
#include "meta/buildings/halls/gui_windFuelFactory.hpp"

#include "city/zn_GameControl.hpp"
#include "engine/core/text.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/buildings/planks/CapacityBar.hpp"
#include "shell/Utilities.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/Price.hpp"

REGISTER(gui_FuelOption)
REGISTER(gui_windFuelFactory)

static Price priceOfFuel(size_t option) { return {Price::Coal, int(Constants::FUEL_PRICES.at(option))}; }

void gui_FuelOption::load(size_t option) {
  amount->setText("+" + toText(Constants::FUEL_AMOUNT.at(option)));
  time->setText(Utilities::formatTimestamp(Constants::FUEL_TIME.at(option), false, true));
  priceOfFuel(option).show(*price);
}

void gui_windFuelFactory::initialize() {
  gui_windInterfaceWindow::initialize();
  self = this;
  // Keeps the full width before frame starts to shorten the bar.
  bar_max = bar->size.x;
}

void gui_windFuelFactory::show() {
  leveltxt->setText(toText(Saves::curSaves->fuelfactory->l));
  upgrade_bar->showFuel(25, 1);
  upgrade_bar->label->setText(toText(int(PlayerInfo::self->energyMax())));
  showWork();
  gui_windInterfaceWindow::show();
}

void gui_windFuelFactory::showWork() {
  for (size_t option = 0; option < cells.size(); ++option) cells[option]->load(option);
  inWorkScreenCover->setActive(bool(Saves::curSaves->fuelwork));
  // Brings bar and time up to date at once instead of a frame later.
  frame();
}

void gui_windFuelFactory::frame() {
  auto& work = Saves::curSaves->fuelwork;
  if (!work || size_t(work->n) >= Constants::FUEL_TIME.size()) return;
  double takes = Constants::FUEL_TIME[size_t(work->n)];
  // The clamp keeps the bar within its width when an order is over but not yet cleared, or the
  // date lies before its start. With 150 of 600 seconds gone and a full width of 400, 450 seconds
  // remain and the bar is 100 wide.
  double elapsed = std::clamp(GameEnter::self->curdate - work->t, 0.0, takes);
  bar_txt->setText(Utilities::formatTimestamp(takes - elapsed));
  bar->setWidth(std::trunc(bar_max * float(elapsed / takes)));
}

void gui_windFuelFactory::startWork(int option) {
  auto& profile = *Saves::curSaves;
  if (!mayAct() || profile.fuelwork) return;
  Price price = priceOfFuel(size_t(option));
  if (!price.isMet())
    return void(zn_ScreensControl::self->showMessage("You do not have enough coal for this work"));
  if (profile.buildwork && profile.buildwork->n == "FuelFactory")
    return void(zn_ScreensControl::self->showMessage("You cant producing fuel, while upgrading building"));
  // Coal is taken only after every check has passed. The order must exist before showWork, which
  // reads it, and the save comes last to hold both payment and order.
  price.pay(false);
  profile.fuelwork = make<sav_FuelWork>(option, GameEnter::self->curdate);
  showWork();
  Saves::save();
}

void gui_windFuelFactory::finishWork() {
  inWorkScreenCover->setActive(false);
  bar_txt->setText("");
  bar->setWidth(bar_max);
}

void gui_windFuelFactory::onUpgradeClick() {
  if (!mayAct()) return;
  // The counterpart of the check in startWork: producing and upgrading exclude each other.
  if (Saves::curSaves->fuelwork)
    zn_ScreensControl::self->showMessage("You cannot upgrade fuel factory, while it's producing fuel");
  else
    zn_ScreensControl::self->showUpgradeBuilding(zn_GameControl::self->fuelfactory);
}
