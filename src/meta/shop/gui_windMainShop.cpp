/*
 * Runs the shop window: it prepares the planks once, shows those of the chosen tab and reports
 * visits that end without a purchase. A message set before `initialize` turns it into a window
 * about something missing, with the tabs hidden. Changes of tab go through `selectTab`, which
 * relies on `currentTab` still holding the old tab until its reports are done.
 */
#include "meta/shop/gui_windMainShop.hpp"

#include "gamedata/saves/Saves.hpp"
#include "meta/shop/gui_shopPlank.hpp"
#include "meta/shop/gui_shopTab.hpp"
#include "meta/shop/shopNews.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_windMainShop)

using Tab = zn_ScreensControl::ShopTab;

void gui_windMainShop::showAddMessage(const std::string& textid) {
  message = textid;
  message_text->initialize(textid);
  tabs_go->setActive(false);
  showing_message = true;
}

void gui_windMainShop::initialize() {
  // A second call must not run, as the planks would add their cells again.
  if (std::exchange(initialized, true)) return;
  gui_windInterfaceWindow::initialize();
  if (Saves::curSaves->hasActiveActions()) tabs[Tab::SalesTab]->showNewIcon();
  if (areGemsOnSale()) tabs[Tab::GemsTab]->showNewIcon();
  for (auto& plank : shop_planks) plank->initialize(this);
  // Follows the planks' own `initialize`, because it activates some of them. `currentTab` is still
  // -1, so the choice isn't taken for a repeat.
  selectTab(Tab::SalesTab);
  tabs_go->setActive(!showing_message);
  message_container->setActive(showing_message);
  if (showing_message) SoundManager::playNotEnoughValues();
}

void gui_windMainShop::onTabClick(int n) {
  if (n != currentTab) SoundManager::playClickTab();
  selectTab(n);
}

void gui_windMainShop::selectTab(int n) {
  // Spares a repeated click a second report and another request to the store.
  if (n == currentTab) return;
  for (auto& tab : tabs) tab->tabId == n ? tab->select() : tab->deselect();
  if (n == Tab::GemsTab)
    reportNowAndThen("GEMS_shop_show", &AnalyticsControl::ENTER_GEMS_LAST);
  else if (currentTab == Tab::GemsTab)
    reportLeavingGems();
  // Set only after the reports above, and before `loadTabInfo`, which reads it.
  currentTab = n;
  DeactivateAllPlanks();
  loadTabInfo();
}

void gui_windMainShop::DeactivateAllPlanks() {
  for (auto& plank : shop_planks) plank->Deactivate();
}

void gui_windMainShop::loadTabInfo() {
  // Several planks may share a tab; all that match are shown.
  for (auto& plank : shop_planks)
    if (plank->tab == currentTab) plank->Activate();
}

void gui_windMainShop::callActionOnFinishBuy() {
  // A shop opened in the ordinary way stays open for more purchases.
  if (showing_message) onClickClose();
}

void gui_windMainShop::reportLeavingGems() const {
  // Leaving counts only if no gem pack's button was pressed.
  if (!HAS_CLICKED_ON_GEMS) reportNowAndThen("GEMS_shop_hide", &AnalyticsControl::LEAVE_SHOP_GEMS_LAST);
}

void gui_windMainShop::onClickClose() {
  // Closing on the gems tab makes the gems report alone, even if nothing else was bought.
  if (currentTab == Tab::GemsTab)
    reportLeavingGems();
  else if (!HAS_CLICKED_ON_ITEM)
    reportNowAndThen("SHOP_hide", &AnalyticsControl::LEAVE_SHOP_LAST);
  gui_windInterfaceWindow::onClickClose();
}

/// What it was opened for may be paid now, in the window below.
void gui_windMainShop::deleteFromArray() {
  // The window is taken out first, so the refresh comes after it has gone.
  gui_windInterfaceWindow::deleteFromArray();
  zn_ScreensControl::self->refreshWindows();
}
