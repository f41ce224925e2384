/*
 * Teaches the tower's eye in two steps, opening it and aiming its ray, and in a third the early
 * call of a wave for steam. Each begin() checks that its lesson can be carried out now and
 * otherwise returns false. The opening step shows its hints later, from update(), once the eye
 * button is on the screen.
 */
#include "battle/hud/tutorial/steps/BattleTutorialTower.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/tutorial/hints/btut_CannonTap.hpp"
#include "battle/hud/tutorial/hints/btut_TapHereSign.hpp"
#include "battle/hud/vWaveIcon.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/tower/vTower.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"

bool BattleTutorialTowerStart::begin() {
  if (battle().towerView->eyeStatus != vTower::Closed) return false;
  auto& bar = *hud().steambar;
  constexpr int fullCan = Constants::TOWER_BARREL_IN_POINTS;
  if (bar.cursteam < fullCan) bar.addSteam(fullCan - bar.cursteam);
  // Looks again after the refill, since the bar may not have taken all of it. Only past this point
  // is toTutorial set.
  if (bar.cursteam < fullCan) return false;
  battle().towerView->toTutorial = true;
  started = false;
  return true;
}

void BattleTutorialTowerStart::update() {
  auto& eyeButton = *hud().steambar->steambutton;
  if (started || !eyeButton.shown()) return;
  started = true;
  control.hand_cannon_tap->startMoving(eyeButton.button->object->pos(), eyeButton.button->object);
  say("nataly", "btut_eyecall");
}

bool BattleTutorialTowerTapHere::begin() {
  if (isElsewhereThan(1, 0) || battle().towerView->eyeStatus != vTower::Ray) return false;
  const char* textid = Utilities::isMobile() ? "btut_tapAndHold" : "btut_clickhere";
  control.tap_here_sign->startMoving(battle().tower->getEyeTarget()->pos(), textid,
                                     battle().towerView->object);
  return true;
}

bool BattleTutorialAddSteamSkull::begin() {
  Ref<vWaveIcon> icon = hud().wave_icon_right;
  // The same condition under which vWaveIcon pays for an early call; the event this step waits for
  // is sent from that payment.
  bool paysSteam = !Saves::curSaves || Saves::curSaves->isLaserOpened();
  if (!paysSteam || !icon->assault) return false;
  control.hand_cannon_tap->startMoving(icon->object->pos(), icon->object);
  control.tap_here_sign->startMoving(icon->object->pos(), tapHere(), icon->object, [=] { icon->onClick(); });
  say("nataly", "btut_addsteamskull");
  return true;
}
