/*
 * Fills the window that sells one train spot and carries out the purchase. loadTrain has to run
 * first, because openSpot charges for and unlocks the mission stored there.
 */
#include "meta/buildings/map/gui_windOpenTrainSpot.hpp"

#include "gamedata/saves/Saves.hpp"
#include "meta/buildings/map/MapPeek.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/Price.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"

REGISTER(gui_windOpenTrainSpot)

void gui_windOpenTrainSpot::loadTrain(gm_TrainMission* town) {
  mission = town;
  Price::gold(town->open_price).show(*goldprice);
  spot_name->setText(localized(town->spot_name));
  spot_description->setText(localized(town->description));
  peek->lookAt(gm_Main::self->mapCoordinates(*town->object).xy(), town->mission_sprite()->sprite);
}

void gui_windOpenTrainSpot::openSpot() {
  if (!mayAct()) return;
  auto price = Price::gold(mission->open_price);
  if (!price.isMet()) {
    zn_ScreensControl::self->showMessage("You don't have enough gold for that");
    return;
  }
  // Payment and unlocking both come before the save, so the stored profile holds the two together.
  price.pay();
  mission->unlockSpot();
  Saves::save();
  hide();
}
