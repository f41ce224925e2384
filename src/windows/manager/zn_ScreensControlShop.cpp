// The shop, its boxes and its gifts.
#include "windows/manager/zn_ScreensControl.hpp"

using Window = zn_ScreensControl::Window;

// PENDING hud
void zn_ScreensControl::showMainShop(int, bool withMessage, const std::string& textid) {
  if (withMessage) showMessage(textid);
}
Window zn_ScreensControl::openShopBox(const Ptr<sav_ShopBox>&) { return nullptr; }
void zn_ScreensControl::showCongratulationForBuy(const Ptr<descr_shopItem>&, int) {}
void zn_ScreensControl::showEveryDayGift() {}
void zn_ScreensControl::showHappinessWheel() {}
