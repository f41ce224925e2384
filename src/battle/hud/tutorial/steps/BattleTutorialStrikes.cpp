/*
 * Runs the lessons on the three strikes, each split into a step for the button and a step for the
 * target. A button step gives the button a charge and starts its reveal, then polls from update()
 * until the button has arrived, and only then shows the hand and the text. A target step puts the
 * shared tap sign on a spot and passes it the call that fires there. Steps end through
 * onTutorialEvent(), so a begin() that returns false has to do so before it changes anything on
 * the screen.
 */
#include "battle/hud/tutorial/steps/BattleTutorialStrikes.hpp"

#include "battle/enemies/air/mEnemyAirplane.hpp"
#include "battle/enemies/air/mEnemyParashutist.hpp"
#include "battle/enemies/air/mEnemyRocket.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSWButton.hpp"
#include "battle/hud/tutorial/hints/btut_CannonTap.hpp"
#include "battle/hud/tutorial/hints/btut_TapHereSign.hpp"
#include "battle/hud/tutorial/hints/gui_battleChartext.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/views/tower/vTowerGraphics.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

// --- the buttons ------------------------------------------------------------------------------------

BattleTutorialVictorStart::BattleTutorialVictorStart(btut_Control& owner)
    : BattleTutorialStrikeStart(
          owner, Step::victorstart,
          {&UIControl_battle::victor_gun_button, &UIControl_battle::moveToVictor,
           &UIControl_battle::moveToVictorSS, "victor", "btut_victorstart", "victor_start"}) {}

// The trailing true sets takesEarlyTap, which the other two strikes leave false: a tap on this
// button ends the step even while it is still coming in.
BattleTutorialElizabethStart::BattleTutorialElizabethStart(btut_Control& owner)
    : BattleTutorialStrikeStart(
          owner, Step::elizabethstart,
          {&UIControl_battle::elizabeth_gun_button, &UIControl_battle::moveToElizabeth,
           &UIControl_battle::moveToElizabethSS, "nataly", "btut_elizabethstart", "elizabeth_start", true}) {}

BattleTutorialVorStart::BattleTutorialVorStart(btut_Control& owner)
    : BattleTutorialStrikeStart(owner, Step::vorstart,
                                {&UIControl_battle::vor_gun_button, &UIControl_battle::moveToVor,
                                 &UIControl_battle::moveToVorSS, "nataly", "btut_vorstart", "vor_start"}) {}

// The strike holds pointers to members of UIControl_battle, so this one body serves all three
// buttons. Both refusals come before the charge is given and the reveal is called, so a refused
// step leaves the button as it was.
bool BattleTutorialStrikeStart::begin() {
  auto& button = *(hud().*strike.button);
  // Either would keep the button shut, and neither runs out in the pause.
  if (battle().gamecontrol->EyeShotMode || button.cooldown > 0) return false;
  // Tops up to one charge without taking any away: 0 becomes 1, 3 stays 3.
  button.superweaponcount = std::max(button.superweaponcount, 1);
  (hud().*strike.reveal)();
  // Cleared here as well as in the header, so that a step begun a second time waits for its button
  // again.
  started = false;
  return true;
}

// Polls the flag named by isComing. The hand takes its place from the button's position, so it
// must not start before the button has stopped coming.
void BattleTutorialStrikeStart::update() {
  if (started || hud().*strike.isComing) return;
  started = true;
  Object* button = (hud().*strike.button)->object;
  control.hand_cannon_tap->startMoving(button->pos(), button);
  say(strike.speaker, strike.textid);
}

// Before the hints are up the strike's own event is ignored, unless takesEarlyTap is set.
bool BattleTutorialStrikeStart::onTutorialEvent(const btut_TutorialEvent& event) {
  return event.type == strike.event && (started || strike.takesEarlyTap);
}

// --- Victor's and Elizabeth's zones -----------------------------------------------------------------

void BattleTutorialZoneTapHere::showZonesSigns(bool on) const {
  auto& ui = hud();
  // Covers the zones of both strikes, whichever is being taught. Victor's zones keep the sign
  // under their "aim" child, Elizabeth's holds it directly.
  for (auto& aim :
       {ui.victor_tap_here_left->child("aim"), ui.victor_tap_here_right->child("aim"), ui.elizabeth_tap_here})
    aim->child("taphere")->setActive(on);
}

// Pairs with clearTutorial(), which turns the zones' own signs back on; a step that points here
// must be ended through it.
void BattleTutorialZoneTapHere::pointAt(Object& aim, std::function<void()> fire) {
  showZonesSigns(false);
  control.tap_here_sign->startMoving(aim.pos(), tapHere(), &aim, std::move(fire));
}

void BattleTutorialZoneTapHere::clearTutorial() {
  showZonesSigns(true);
  BattleTutorial::clearTutorial();
}

bool BattleTutorialVictorTapHere::begin() {
  if (isElsewhereThan(1, 1)) return false;
  // The step points at the right zone only, and its onTutorialEvent() matches that by asking for
  // int1 equal to 1.
  pointAt(*hud().victor_tap_here_right->child("aim"),
          [] { hud().onVictorTapHereClicked("victor_tap_handler_right"); });
  return true;
}

bool BattleTutorialElizabethTapHere::begin() {
  if (isElsewhereThan(3, 0)) return false;
  pointAt(*hud().elizabeth_tap_here, [] { hud().onElizabethTapHereClicked(); });
  return true;
}

// --- Vor's targets ----------------------------------------------------------------------------------

/// In the picture, and slow enough to be still there when the rockets come down.
static bool isMarkForRockets(const mEnemy& enemy) {
  bool flies = dynamic_cast<const mEnemyAirplane*>(&enemy) || dynamic_cast<const mEnemyRocket*>(&enemy) ||
               dynamic_cast<const mEnemyParashutist*>(&enemy);
  // Both bounds count as inside: an enemy exactly on leftBound.x is still a mark.
  float x = enemy.getPosition().x;
  return enemy.alive() && !flies && enemy.description->name != "Wheel" && x >= enemy.level->leftBound.x &&
         x <= enemy.level->rightBound.x;
}

bool BattleTutorialVorTapHere::begin() {
  if (isElsewhereThan(4, 1)) return false;
  sayAtTheHead("btut_vortaphereStart");
  targetcount = 0;
  // Takes the first match in list order, not the nearest. Without a match the step still begins,
  // with the text but no sign, and counts the targets the player sets alone.
  auto found = std::ranges::find_if(battle().enemies, [](auto& enemy) { return isMarkForRockets(*enemy); });
  if (found == battle().enemies.end()) return true;
  auto& enemy = **found;
  // A point 100 units further on in the walking direction: an enemy of the left side at x 200
  // gives 300, one of the other side gives 100. The lambda copies this point, so the target lands
  // there however far the enemy has walked by then.
  vec2 ahead = enemy.getPosition() + vec2{enemy.side == "left" ? 100.f : -100.f, 0};
  control.tap_here_sign->startMoving(ahead, tapHere(), enemy.view->object,
                                     [=] { battle().gamecontrol->addVorTarget(ahead); });
  return true;
}

bool BattleTutorialVorTapHere::onTutorialEvent(const btut_TutorialEvent& event) {
  if (event.type != "vor_taphere") return false;
  control.tap_here_sign->hide();
  // Counts this target before subtracting. If three were needed, the first event leaves 2 and asks
  // for more, and the third leaves 0 and ends the step.
  int left = Constants::SUPERSHOT_VOR_COUNT - ++targetcount;
  if (left > 0) sayAtTheHead("btut_vortaphereMore", {std::to_string(left)});
  return left <= 0;
}

void BattleTutorialVorTapHere::sayAtTheHead(const char* textid, std::vector<std::string> values) const {
  control.chartext->placeToPosition(battle().towerView->tower_graphics->towerHead, "nataly", textid, {},
                                    std::move(values));
}
