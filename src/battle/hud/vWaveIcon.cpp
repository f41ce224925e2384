/*
 * Shows a coming assault at one edge of the screen and starts it on a tap or when the circle is
 * full. showIconForWave() slides the icon in, onShowComplete() marks it as waiting, and frame()
 * fills the circle while started is set. Both ways out meet in deleteIconAndStartWave(), which
 * also sets off the icon of the other side. The assault pointer tells whether the icon is still
 * live: once it is null, presses and further starts do nothing.
 */
#include "battle/hud/vWaveIcon.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleDamageNumber.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wAssault.hpp"
#include "battle/rules/waves/wWave.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(vWaveIcon)

void vWaveIcon::created() {
  circle->fill = 0;
  putAside();
}

void vWaveIcon::initializeStartGameParameters() {
  circle->fill = 0;
  started = shown = false;
  assault = nullptr;
  putAside();
}

// Moves both ends of the slide to the new height, then sets the progress it already has, so the
// icon keeps its place in the slide.
void vWaveIcon::replaceIconPosition(float y) {
  tweenposition->from.y = tweenposition->to.y = y;
  tweenposition->setProgress(tweenposition->progress());
}

/// Out of view, ready for the next assault.
void vWaveIcon::putAside() {
  // The same tween also serves presses. If this listener stayed on, the end of the next press
  // would put the icon away.
  tweenscale->finished.remove(this, &vWaveIcon::putAside);
  tweenposition->setEnabled(false);
  tweenposition->setProgress(0);
  tweenscale->setEnabled(false);
  object->setScale({1, 1});
  taphere->setActive(false);
}

// --- coming -----------------------------------------------------------------------------------------

void vWaveIcon::showIconForWave(wAssault* next, bool isStartWave) {
  putAside();  // the last one may still be shrinking
  assault = next;
  isStartIcon = isStartWave;
  started = shown = false;
  circle->fill = 0;
  tweenposition->finished.add(this, &vWaveIcon::onShowComplete);
  tweenposition->playForward();
}

void vWaveIcon::onShowComplete() {
  tweenposition->finished.remove(this, &vWaveIcon::onShowComplete);
  if (!assault) return;  // rung while it came
  shown = true;
  auto& battle = *Main_Battle::self;
  if (isStartIcon) {
    taphere->setActive(true);
    taphere_tween->setProgress(0);
    taphere_tween->playForward();
    return;
  }
  auto& mission = battle.leveldesc;
  // The steam lesson is offered only in the first story mission, by the right icon, until it has
  // been finished.
  bool teachesSteam =
      mission && mission->type == LevelDecriptor::Story && mission->zoneId == 1 && mission->levelId == 1;
  if (teachesSteam && side == 1 && !battle.tutorial_control->isAddSteamTutorialFinished())
    battle.tutorial_control->onTrigger("skull_add_steam");
}

void vWaveIcon::frame() {
  if (!started || !GameControl_battle::inGame()) return;
  constexpr float countdown = 8;  // seconds
  // A step of 0.016 seconds adds 0.002. The cap at exactly 1 is what lets the next line compare
  // for equality.
  circle->fill = std::min(circle->fill + world().dt / countdown, 1.f);
  if (circle->fill == 1) deleteIconAndStartWave();
}

// --- the pointer ------------------------------------------------------------------------------------

void vWaveIcon::onPress() {
  if (!assault) return;
  tweenscale->from = {1, 1};
  tweenscale->to = {1.2f, 1.2f};
  tweenscale->playForward();
}

void vWaveIcon::onRelease() {
  // After a start the assault is null, so a late release leaves the shrinking alone.
  if (assault) tweenscale->playReverse();
}

void vWaveIcon::onClick() {
  if (!GameControl_battle::self->takesOrders()) return;
  SoundManager::playCallWave();
  deleteIconAndStartWave();
}

// --- going ------------------------------------------------------------------------------------------

void vWaveIcon::deleteIconAndStartWave() {
  // Emptying the pointer first ends the mutual call below: the other icon calls back here, finds
  // null and returns.
  Ref<wAssault> next = std::exchange(assault, nullptr);
  if (!next) return;
  auto& battle = *Main_Battle::self;
  // Early means the countdown was running and not yet full. It is read before the other side is
  // started.
  bool isEarly = std::exchange(started, false) && circle->fill < 1;
  shown = false;
  taphere->setActive(false);
  shrink();
  next->startAssault();
  auto& other = side == -1 ? battle.uicontrol->wave_icon_right : battle.uicontrol->wave_icon_left;
  // The other icon runs to its end before this one goes on, so the wave number written last is
  // that of the icon that was set off first.
  other->deleteIconAndStartWave();

  if (isStartIcon) {
    battle.startBattle();
    if (Saves::curSaves && Saves::curSaves->isLaserOpened()) steam->play();
  } else if (isEarly && (!Saves::curSaves || Saves::curSaves->isLaserOpened())) {
    rewardEarlyCall();
  }
  battle.curwave_time = 0;
  battle.curwave_number = next->wave->initial_number;
}

void vWaveIcon::rewardEarlyCall() {
  auto& battle = *Main_Battle::self;
  // Pays by the share of the countdown left. With a maximum of 20, a tap after 2 of the 8 seconds
  // finds fill at 0.25 and gives 15.
  int add = int(std::nearbyint((1 - circle->fill) * Constants::TOWER_MAXIMUM_STEAM_ADD_ON_SKULL));
  gui_battleDamageNumber::showOnInterface(gui_battleDamageNumber::add_steam, "+" + std::to_string(add),
                                          object->pos());
  battle.uicontrol->steambar->addSteam(add);
  if (auto analytics = AnalyticsControl::self)
    analytics->ReportCensusResourceSource("SteamLaser", float(add), "Battle", "laser_add_battle");
  steam->play();
  if (battle.TUTORIAL_ACTIVE) battle.tutorial_control->onTutorialEvent({"skull_add_steam"});
}

void vWaveIcon::shrink() {
  // Played backwards from the current size to nothing, so an icon still enlarged by a press
  // shrinks from there without a jump.
  tweenscale->from = {};
  tweenscale->to = {object->scale().x, object->scale().y};
  tweenscale->setProgress(1);
  tweenscale->finished.add(this, &vWaveIcon::putAside);
  tweenscale->playReverse();
}
