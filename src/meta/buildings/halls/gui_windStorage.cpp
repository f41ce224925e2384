/*
 * Fills four bars with the player's stock and capacity. show loads the figures before the window
 * appears; the upgrade button leads on to the storage building's upgrade.
 */
#include "meta/buildings/halls/gui_windStorage.hpp"

#include "city/zn_GameControl.hpp"
#include "engine/core/text.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "meta/buildings/planks/CapacityBar.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_windStorage)

void gui_windStorage::show() {
  loadInfo();
  gui_windInterfaceWindow::show();
}

void gui_windStorage::loadInfo() {
  auto showStore = [](CapacityBar& line, float amount, float capacity) {
    // The text drops fractions but the bar keeps them: 1234.7 of 2000 reads "1234/2000" and fills
    // to about 0.617.
    line.label->setText(toText(int(amount)) + "/" + toText(int(capacity)));
    line.fill(amount / capacity);
  };
  const PlayerInfo& player = *PlayerInfo::self;
  showStore(*goldBar, float(player.money), float(player.moneyMax()));
  showStore(*coalBar, player.resources[0], player.coalMax());
  showStore(*etheriumBar, player.resources[1], player.ethMax());
  showStore(*blacEtheriumBar, player.resources[2], player.blackEthMax());
}

void gui_windStorage::onUpgradeClick() {
  if (mayAct()) zn_ScreensControl::self->showUpgradeBuilding(zn_GameControl::self->storage);
}
