#include "battle/hud/windows/gui_battleResultScreens.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/stage/battleGuiCamera.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"

REGISTER(gui_battleVictoryScreen)
REGISTER(gui_battleInfiniteFinishScreen)
REGISTER(gui_battleFinishGameScreen)
REGISTER(gui_battleDefeatScreen)

static ScreensControl_battle& battleWindows() { return *Main_Battle::self->screenscontrol; }

void gui_battleVictoryScreen::onTap() {
  if (isOpen()) battleWindows().gotoZone();  // not by a tap that was meant for the battle
}

void gui_battleFinishGameScreen::frame() {
  if (isOpen() && battleMainCamera::self->current_camera_status == battleMainCamera::CENTER)
    battleWindows().setToAuthors();
}

// --- defeat -----------------------------------------------------------------------------------------

static bool canPayRestart() {
  return !Saves::curSaves || PlayerInfo::self->cashTotal() >= battleWindows().restartPrice();
}

void gui_battleDefeatScreen::show() {
  auto& mission = Main_Battle::self->leveldesc;
  bool isDrill = mission && mission->type == LevelDecriptor::Challenge;
  plank_challenge->setActive(isDrill);
  plank_usual->setActive(!isDrill);
  setBigButtonLook(*button_yes, "special2");
  setBigButtonLook(*button_no, "special2");
  showOffer();
  gui_battleScreen::show();
}

void gui_battleDefeatScreen::showOffer() {
  affordable_ = canPayRestart();
  std::string price = std::to_string(battleWindows().restartPrice());
  restart_price_amount->setText(price);
  restart_price_amount->tint = affordable_ ? color_affordable : color_too_much;
  restart_price_txt->setVars({price});
  restart_price_txt->initialize(affordable_ ? "stRestartFor" : "ms_nogold_for_repair");
}

void gui_battleDefeatScreen::frame() {
  if (!shown) return;
  recalculateVigneting();                           // the window may change its size
  if (canPayRestart() != affordable_) showOffer();  // the shop may have sold the prisms that were missing
}

/// Its buttons lie over the tower: until they stand there, a tap was meant for a gun.
bool gui_battleDefeatScreen::takesTaps() const { return shown && tweenalpha_tap->progress() == 1; }

void gui_battleDefeatScreen::onRestartClickCash() {
  if (!takesTaps()) return;
  canPayRestart() ? onRestartClick() : battleWindows().showBattleShop(false);
}

void gui_battleDefeatScreen::onRestartClick() {
  if (takesTaps()) battleWindows().onDefeatRestartClick();
}

void gui_battleDefeatScreen::onContinueClick() {
  if (takesTaps()) battleWindows().gotoZone();
}

/// The dark edge is drawn smaller and enlarged, the more so the smaller the screen.
void gui_battleDefeatScreen::recalculateVigneting() {
  auto& view = Main_Battle::self->uicontrol->guicamera->current_rectangle;
  int size = int((Camera::pixels.x - 800) / 1248 * 200 + 600);
  float width = view.w * (100 / float(size)), scale = view.w / (width - 2);
  constexpr float margin = 100;
  vignetting->size = {std::trunc(width) + margin, std::trunc(view.h * width / view.w) + margin};
  vignetting->object->setScale({scale, scale});
}
