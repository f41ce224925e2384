/*
 * Feeds the counters of the top bar from the player's state each frame, and turns taps on the
 * interface's buttons into windows. Both need initialize first: frame returns until it has run,
 * and takesTaps refuses taps while there is no interface control or while a tutorial blocks it.
 * The resource planks fetch their own amounts, so here they are just folded, flashed or unfrozen.
 */
#include "windows/interface/topbar/gui_TopPlank.hpp"

#include "city/zn_GameControl.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/shop/shopNews.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "windows/interface/topbar/gui_topBottomButton.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_TopPlank)

void gui_TopPlank::initialize(zn_Level*, zn_UIControl* ui) {
  // std::exchange hands back the old flag, so a second call changes nothing: the first interface
  // control stays.
  if (std::exchange(initialized, true)) return;
  uicontrol = ui;
  leveltext->setText(toText(PlayerInfo::self->level));
  expanded = true;
}

void gui_TopPlank::hide() { tweenerHiding ? hidingTween->playForward() : hideImmediately(); }
void gui_TopPlank::show() { tweenerHiding ? hidingTween->playReverse() : showImmediately(); }

// --- counters -------------------------------------------------------------------------------------------

void gui_TopPlank::frame() {
  if (!initialized) return;
  showLevel();
  cashplank->updateInfo(PlayerInfo::self->cashTotal());
  expPlank->updateInfo(PlayerInfo::self->exp);
  fuelplank->updateInfo();
  MainShowNewSign->setActive(hasShopNews());
}

void gui_TopPlank::showLevel() {
  leveltext->setText(toText(PlayerInfo::self->level));
  // With bounds of 100 and 300, a player with 150 exp fills (150 - 100) / (300 - 100) = 0.25 of
  // the bar. Equal bounds leave the bar as it was, which avoids dividing by zero.
  float from = GameEnter::self->getLevelExp(true), to = GameEnter::self->getLevelExp(false);
  if (to > from) expbar->fill = std::clamp((PlayerInfo::self->exp - from) / (to - from), 0.f, 1.f);
}

void gui_TopPlank::showColorTween(std::string_view plankname) {
  // The position of a name here is its index in res_planks: "etherium" flashes res_planks[1]. Both
  // lists must keep the same order. An unknown name flashes nothing.
  constexpr std::string_view resources[] = {"coal", "etherium", "betherium"};
  if (plankname == "gold") goldplank->labelplank->startTweenColor();
  for (size_t i = 0; i < std::size(resources); ++i)
    if (plankname == resources[i]) res_planks[i]->labelplank->startTweenColor();
}

void gui_TopPlank::releaseCounters() {
  goldplank->block = false;
  for (auto& plank : res_planks) plank->block = false;
}

// --- toggles --------------------------------------------------------------------------------------------

static void foldAway(Tween& tween, bool away) { away ? tween.playForward() : tween.playReverse(); }

void gui_TopPlank::expandResources() {
  // The planks and the arrow both read the old state, so the flag may flip only after both have
  // started.
  for (auto& plank : res_planks) expanded ? plank->hide() : plank->show();
  foldAway(*exp_resources_arrow, expanded);
  expanded = !expanded;
}

void gui_TopPlank::onBottomInterfaceArrowTap() {
  // As above, the flag flips last, so that buttons, panel and arrow move the same way.
  for (auto& button : bottomButtons)
    bottomInterfaceExpanded ? button->startTween() : button->startReverseTween();
  foldAway(*bottomInterfaceTween, bottomInterfaceExpanded);
  foldAway(*bottomInterfaceArrow, bottomInterfaceExpanded);
  bottomInterfaceExpanded = !bottomInterfaceExpanded;
}

// --- buttons --------------------------------------------------------------------------------------------

bool gui_TopPlank::takesTaps() const { return uicontrol && !uicontrol->TUTORIAL_BLOCK; }

void gui_TopPlank::onOptionsClick() {
  if (takesTaps()) zn_ScreensControl::self->showOptions();
}

void gui_TopPlank::onMansionStatiscticsClick() {
  if (takesTaps()) zn_ScreensControl::self->showMansion(0);
}

void gui_TopPlank::onMansionStorageClick() {
  // Ends in showMansion(1), where the statistics button passes 0.
  if (takesTaps()) uicontrol->showMansionDetailsPlank();
}

void gui_TopPlank::onArmoryClick() {
  if (takesTaps()) zn_ScreensControl::self->showCarrierArmory();
}

void gui_TopPlank::onFuelClick() {
  if (takesTaps()) zn_ScreensControl::self->showUpgradeBuilding(zn_GameControl::self->fuelfactory);
}

void gui_TopPlank::onMainShopClick() {
  if (!takesTaps()) return;
  auto& profile = *Saves::curSaves;
  // Running offers are just logged; the shop opens with or without them.
  if (profile.hasActiveActions()) log("Actions count " + toText(profile.actions.size()));
  showShopsBestTab("SHOP_show");
}

void gui_TopPlank::onAddFuelClick() {
  if (!takesTaps()) return;
  zn_ScreensControl::self->showMainShop(zn_ScreensControl::FuelTab);
  reportNowAndThen("SHOP_fuel_show", &AnalyticsControl::ENTER_SHOP_FUEL_LAST);
}

void gui_TopPlank::onAddCashClick() {
  if (takesTaps()) zn_ScreensControl::self->showMainShop(zn_ScreensControl::GemsTab);
}

void gui_TopPlank::onResetScaleClick() {
  if (takesTaps()) uicontrol->resetGMScale();
}

void gui_TopPlank::onAdditionalInfoClick() {
  if (takesTaps()) uicontrol->showHideAdditionalInfo();
}

void gui_TopPlank::onGlobalMapClick() {
  if (takesTaps()) zn_ScreensControl::self->showGlobalMap(true);
}

void gui_TopPlank::onGlobalMapReturnClick() {
  if (takesTaps()) zn_ScreensControl::self->hideGlobalMap();
}
