/*
 * Shows one factory of the map, with its product, its price and its progress, and sends it to
 * work. Loading the factory chooses between two layouts, with or without a base item, and the
 * other methods reach the right one through recipe(). Prices, parts and the bar are refreshed in
 * each frame. A claim checks the road, the coal and the parts in turn, and only when all are there
 * does it pay, start the work, save and close the window.
 */
#include "meta/buildings/map/gui_windGMFactory.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Plant.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/buildings/map/MapPeek.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/roads/gm_roadNode.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"
#include "worldmap/zones/gm_Factory.hpp"

REGISTER(gui_FactoryRecipe)
REGISTER(gui_windGMFactory)

gui_FactoryRecipe& gui_windGMFactory::recipe() const {
  return factory->baseItem ? *double_detail_wrapper : *single_detail_wrapper;
}

// Fractions are cut off, so 12.9 is shown, checked and paid as 12.
int gui_windGMFactory::price() const { return int(factory->description->etherium_price); }

int gui_windGMFactory::partsHeld() const {
  // Callers must make sure that there is a base item, since it is read here without a check.
  auto stack = PlayerInfo::self->getInventoryItem(factory->baseItem->name);
  return stack ? stack->count : 0;
}

bool gui_windGMFactory::hasParts() const {
  // The test for a base item comes first, which keeps partsHeld() from reading one that is not
  // there.
  return !factory->baseItem || partsHeld() >= factory->description->base_details_amount;
}

// --- what it shows ----------------------------------------------------------------------------------

void gui_windGMFactory::loadFactory(gm_Factory* shown) {
  factory = shown;
  factory_title->initialize(factory->plant_name);
  factory_description->say("pl_produce", {localized(factory->item->name)});
  peek->lookAt(gm_Main::self->mapCoordinates(*factory->object).xy(), factory->sprite_free);
  single_detail_wrapper->object->setActive(!factory->baseItem);
  double_detail_wrapper->object->setActive(bool(factory->baseItem));
  recipe().result_detail->set(factory->item->sprite);
  if (factory->baseItem) recipe().second_detail->set(factory->baseItem->sprite);
  // Fills in prices and progress now, so the window does not wait for its next frame.
  frame();
}

/// The shop may open over the window, so what the player has is looked at again and again.
void gui_windGMFactory::frame() {
  // There is nothing to show before loadFactory() has run, and a window on its way out is left as
  // it is.
  if (!factory || HIDING) return;
  showInputs();
  showWork();
}

void gui_windGMFactory::showInputs() {
  auto& row = recipe();
  Price::resource(factory->resource_type, price())
      .show(*row.ether_price, *row.ether_price_sprite, ether_basic_color);
  // The single layout has only a price; what follows is for a recipe with a base item. Two parts
  // held of three needed read "2/3" in red, and three of three take the normal colour.
  if (!factory->baseItem) return;
  row.second_detail_amount->setText(toText(partsHeld()) + "/" +
                                    toText(factory->description->base_details_amount));
  row.second_detail_amount->tint = hasParts() ? ether_basic_color : Constants::COLOR_RED_PRICE;
}

/// A ready factory takes the tap even when something is missing: the answer says what.
void gui_windGMFactory::showWork() {
  bool working = factory->isWorking();
  double whole = factory->time_for_work, done = factory->secondsAtWork();
  // Switched only when the state differs, not set anew in each frame.
  if (button_claim->enabled() == working) button_claim->setEnabled(!working);
  for (auto& tween : {bar_back_tween, bar_back_tween2}) tween->setEnabled(working);
  // After 150 of 600 seconds the bar is a quarter full and the text counts the 450 that are left.
  // An idle factory shows a full bar and the whole time a run would take.
  bar->fill = working ? float(done / whole) : 1;
  bar_text->setText(Utilities::formatTimestamp(working ? whole - done : whole));
  bar_text->tint = working ? color_bar_active : color_bar_incative;
}

void gui_windGMFactory::initializeButtonView() { setBigButtonLook(*button_claim, "s3"); }

void gui_windGMFactory::expandTutorialStep(TutorialStep* step) {
  TUTORIAL_CLOSE = true;
  step->pointAt(button_claim->object);
}

// --- claiming ---------------------------------------------------------------------------------------

void gui_windGMFactory::onClaimClicked() {
  auto& screens = *zn_ScreensControl::self;
  // Tested here too, although the button is disabled during work, because it is only switched when
  // a frame is drawn.
  if (!mayAct() || factory->isWorking()) return;
  // A station of level 3 reaches nodes up to distance index 2, so a factory at index 3 is refused.
  // The first check that fails gives the only message, and nothing has been taken by then.
  if (Saves::curSaves->train_station->l - 1 < factory->curnode->distance_index)
    screens.showMessage("msgDoesntHaveRoadToFactory");
  else if (!Price::resource(Price::Coal, price()).demand("msgNotEnoughEtherium"))
    return;
  else if (!hasParts())
    screens.showMessage("msgNotEnoughItemsForPlant");
  else
    claim();
}

void gui_windGMFactory::claim() {
  Price::resource(Price::Coal, price()).pay();  // whatever icon the price shows
  // Parts are taken, and the item tables told of it, only if the recipe uses a base item.
  if (factory->baseItem) {
    PlayerInfo::self->removeItemFromInventory(factory->baseItem->name,
                                              factory->description->base_details_amount);
    zn_ScreensControl::self->callEventDelegateItemsTableUpdated();
  }
  // The factory and the train mission get the same moment, so both count the work from one start.
  double now = factory->save->t = GameEnter::self->curdate;
  Saves::curSaves->addTrainPlantMission(make<sav_TRPlant>(factory->zone, factory->id, now));
  tellTutorial({"factory_claim"});
  reportEvent("train_detail_send", {{"detail", factory->item->name}});
  reportSpent(AnalyticsControl::GA_ETHERIUM, price(), AnalyticsControl::GA_RES_ITEM_PLANT,
              factory->item->name);
  SoundManager::playTrainDepart();
  gm_Main::self->trainpool->checkAchievement();
  // Saved after the payment and the new mission, so the stored profile holds both together.
  Saves::save();
  hide();
}

// --- tooltips ---------------------------------------------------------------------------------------

void gui_windGMFactory::onFreeSpaceClick() { hideCityTooltips(); }

// Meant for a recipe with a base item, whose name gives the tooltip its text.
void gui_windGMFactory::onBaseDetailClick() {
  hideCityTooltips();
  zn_UIControl::self->showToolTip(recipe().second_detail->object->pos() + vec3{0, 101}, panels[0],
                                  factory->baseItem->name);
}

void gui_windGMFactory::onProducingDetailClick() {
  hideCityTooltips();
  zn_UIControl::self->showSpecDetailTooltip(recipe().result_detail->object->pos() + vec3{0, 95}, panels[0],
                                            factory->item->name);
}

void gui_windGMFactory::onBarClick() {
  hideCityTooltips();
  // Moved right by half the width of the bar: 100 for a bar 200 wide.
  zn_UIControl::self->showToolTip(bar_back->object->pos() + vec3{bar_back->extent().x / 2, 40}, panels[0],
                                  "ttp_windFactoryBar");
}

void gui_windGMFactory::onResourcePriceClick() {
  hideCityTooltips();
  // The resource type serves as an index into the names, and the suffix selects the form of the
  // word that fits into the tooltip's sentence.
  std::string resource = Constants::RESOURCES_NAMES[size_t(factory->resource_type)] + "_GEN";
  zn_UIControl::self->showTooltipWithParameter(recipe().ether_price->object->pos() + vec3{0, 172}, panels[0],
                                               "ttp_windFactoryResource", {localized(resource)});
}
