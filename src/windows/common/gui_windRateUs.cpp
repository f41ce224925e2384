/*
 * Handles the answers to the request for a rating. Going to the store and refusing for good both
 * set `DontShowRateUs`, while a plain close just notes the current date in `lastRateUs`.
 */
#include "windows/common/gui_windRateUs.hpp"

#include "engine/platform/application.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "services/settings/serviceSetting.hpp"

REGISTER(gui_windRateUs)

void gui_windRateUs::onClickClose() {
  Saves::curSaves->lastRateUs = GameEnter::self->curdate;
  gui_windInterfaceWindow::onClickClose();
}

void gui_windRateUs::onRateUsClick() {
  if (!mayAct()) return;
  Saves::curSaves->DontShowRateUs = true;
  // Saved before the link opens, because the system may end the game while the store is in front.
  Saves::save();
  Application::openLink(serviceSetting("store_url"));
  if (auto analytics = AnalyticsControl::self) {
    analytics->ReportSocnetGenericEvent("ClickedRateUs", 1);
    analytics->ReportCustomEvent("ClickedRateUs");
  }
  hide();
}

void gui_windRateUs::onNeverClick() {
  if (!mayAct()) return;
  Saves::curSaves->DontShowRateUs = true;
  Saves::curSaves->lastRateUs = GameEnter::self->curdate;
  hide();
}
