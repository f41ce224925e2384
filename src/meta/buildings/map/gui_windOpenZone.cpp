/*
 * Shows what one zone costs and needs, then sells it. loadLevelInfo stores the zone that refresh
 * and buyNewZone read, so it must come before both.
 */
#include "meta/buildings/map/gui_windOpenZone.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/buildings/map/MapPeek.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(gui_windOpenZone)

void gui_windOpenZone::loadLevelInfo(gm_ZoneButton* zone) {
  z = zone;
  std::string number = toText(z->zoneNumber);
  zonetitle->initialize("zone" + number + "_name");
  zonedescription->initialize("zone" + number + "_descr");
  peek->lookAt(gm_Main::self->layout.zones.at(size_t(z->zoneNumber)).lamp, "map_lamp" + number + "_lit");
  goldprice->setText(toText(z->moneyprice));
  refresh();

  bool allowed = PlayerInfo::self->level >= z->levelprice;
  // A level equal to the asked one is enough: for levelprice 5, level 5 shows the button and level
  // 4 shows the plate.
  button_explore->object->setActive(allowed);
  notAvaiablePlate->setActive(!allowed);
  notAvaiableText->say("wopz_notavailable", {toText(z->levelprice)});
}

void gui_windOpenZone::refresh() {
  goldprice->tint = Price::gold(z->moneyprice).isMet() ? basic : redunavaiable;
}

void gui_windOpenZone::buyNewZone() {
  auto price = Price::gold(z->moneyprice);
  // demand stands last because it speaks to the player: no message about gold appears when mayAct
  // refuses or the zone is open already.
  if (!mayAct() || z->isOpened || !price.demand(Constants::MESSAGE_DONT_HAVE_GOLD_OPENZONE)) return;
  price.pay();
  gm_Main::self->enterZone(z->zoneNumber);
  reportEvent("zone_open", {{"id", z->zoneNumber}});
  reportSpent(AnalyticsControl::GA_GOLD, price.amount, AnalyticsControl::GA_RES_ITEM_ZONE,
              "zone" + toText(z->zoneNumber));
  tellTutorial({"ozone_open"});
  // The save follows the payment and the entry, so both are stored, and the quests hear of the
  // zone after that.
  Saves::save();
  tellQuests(quest_Event("enterZone"));
  hide();
}

void gui_windOpenZone::initializeButtonView() { setBigButtonLook(*button_explore, "s3"); }

void gui_windOpenZone::expandTutorialStep(TutorialStep* step) {
  TUTORIAL_CLOSE = true;
  step->pointAt(button_explore->object);
}
