/*
 * Fills the shared work window for a building that already stands. The building's name and whether
 * a next level exists pick one description plank, and that choice decides which buttons appear. At
 * the storage's last level the window turns into a small shop: a click asks for confirmation, and
 * the answer comes back through YesNoResult, which pays, adds the places and saves.
 */
#include "meta/buildings/upgrade/gui_windUpgradeWindow.hpp"

#include "city/buildings/zn_Building.hpp"
#include "engine/core/text.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"
#include "meta/buildings/levels.hpp"
#include "meta/buildings/planks/gui_UpgradeDescrPlank.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/GemPurchase.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"

REGISTER(gui_windUpgradeWindow)

void gui_windUpgradeWindow::initializeButtonView() {
  BuildingWorkWindow::initializeButtonView();
  setBigButtonLook(*button_ok, "s3");
}

void gui_windUpgradeWindow::onEmptySpaceClick() { hideCityTooltips(); }

// The order matters: the industrial centre keeps its own plank even at the last level, and the
// storage has a special one there, so both are tested before the general last-level plank. A name
// that matches nothing gets no plank.
Ref<gui_UpgradeDescrPlank> gui_windUpgradeWindow::plankFor(const std::string& name, bool lastLevel) const {
  if (name == "IndustrialCenter") return industrial_description;
  if (name == "Storage") return lastLevel ? storage_additional_plank : storage_description;
  if (lastLevel) return maxlevelplank;
  if (name == "FuelFactory") return fuelplant_description;
  if (name == "TrainStation") return train_station_description;
  if (name == "armory") return armory_description;
  if (isGoldQuarter(name)) return gold_quartal_description;
  if (isMinorLab(name)) return minorlab_description;
  return nullptr;
}

void gui_windUpgradeWindow::fill(const descr_BuildingUpgrade* next) {
  const std::string& name = building->description->name;
  auto plank = plankFor(name, !next);
  // Planks left from an earlier filling are switched off here too, and with no plank chosen all of
  // them go dark.
  for (auto* each : object->all<gui_UpgradeDescrPlank>()) each->object->setActive(each == plank);
  if (plank) plank->loadInfoAndShow(*building, next);

  // plankFor picks this plank only when there is no next level, so just one of the three buttons
  // below is ever active.
  bool sellsSpace = plank == storage_additional_plank;
  title_require_go->setActive(next);
  button_build->object->setActive(next);
  button_ok->object->setActive(!next && !sellsSpace);
  buttonBuySpace->setActive(sellsSpace);

  curlevel->say("upgr_curlevel", {localized(name), toText(levelAsShown(name, building->level))});
}

// --- places for guns --------------------------------------------------------------------------------

void gui_windUpgradeWindow::addSpaceForStorage() {
  auto item = GameEnter::self->getShopItemByName("storage_add");
  if (item && mayAct() && Price::gems(item->price()).demand()) GemPurchase::ask(this, item);
}

void gui_windUpgradeWindow::YesNoResult(int answer) {
  auto item = GameEnter::self->getShopItemByName("storage_add");
  Price price = Price::gems(item->price());
  // Checked again, since the gems or the window's state may have changed while the question was
  // open.
  if (answer != 1 || !mayAct() || !price.demand()) return;
  price.pay();
  PlayerInfo::self->free_warehouse_cells += item->value;
  // Saved after both the payment and the new places, so that one save holds the whole exchange.
  Saves::save();
  zn_ScreensControl::self->showCongratulationForBuy(item, item->value);
  upstairs::gunPlacesChanged();
  reportSpent(AnalyticsControl::GA_GEMS, price.amount, AnalyticsControl::GA_RES_ITEM_BUILDING, item->name);
  hide();
}
