/*
 * Keeps the tower's steam as one total and spreads it over a row of cans from the left. While the
 * eye is open, one can is burnt: its content is worked out from how far the total has moved since
 * the eye began. The bar's frame notices a changed total, redraws that can and ends the eye when
 * it is empty. The same frame calls the button out or back by whether the total reaches one
 * barrel, and the button then walks through its places by chained tweens.
 */
#include "battle/hud/gui_battleSteamBar.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/tower/vTower.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "shell/Utilities.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_battleSteamBar)
REGISTER(gui_battleSteamCan)
REGISTER(gui_battleSteamButton)

static constexpr int barrel = Constants::TOWER_BARREL_IN_POINTS;

// --- a can ------------------------------------------------------------------------------------------

void gui_battleSteamCan::created() { notification_go->setActive(false); }

// Works in whole units of the bar's width. With a bar 60 wide, a share of 0.99 covers 59.4 and is
// not yet brimful, and one of 0.01 covers 0.6 and isn't drawn. The amount is stored as given, even
// below zero or above a barrel, and burn relies on that.
void gui_battleSteamCan::fillUp(int steam) {
  steamAmount = steam;
  float share = float(steam) / barrel, width = steamBar->extent().x;
  bool brimful = std::trunc(share * width) >= width;
  steamBack->set(brimful ? "steam_cell_full" : "steam_cell_notfull");
  steamBar->set(brimful ? "bar_full" : "bar_grow");
  steamBar->fill = brimful ? 1 : share;
  steamBar->object->setActive(share * width >= 1);
}

void gui_battleSteamCan::empty(const char* picture) {
  steamBar->object->setActive(false);
  steamBack->set(picture);
  steamAmount = 0;
}

void gui_battleSteamCan::clear() { empty("steam_cell_notfull"); }
void gui_battleSteamCan::hideAll() { empty("steam_cell_off"); }

void gui_battleSteamCan::hide() {
  // A shut can keeps its shut picture when the bar is refilled.
  if (!deactivated) clear();
}

void gui_battleSteamCan::deactivate() {
  hideAll();
  deactivated = true;
}

void gui_battleSteamCan::startNotificationEffect() {
  notification_go->setActive(true);
  notification_counter = 0.5f;
}

void gui_battleSteamCan::frame() {
  if (notification_counter > 0 && (notification_counter -= world().dt) <= 0)
    notification_go->setActive(false);
}

// --- the bar ----------------------------------------------------------------------------------------

static bool isEndless() {
  auto& mission = Main_Battle::self->leveldesc;
  return mission && mission->type == LevelDecriptor::Endless;
}

int gui_battleSteamBar::grantedCans() const {
  auto game = GameEnter::self;
  if (!game || !game->tower) return 4;
  auto& challenge = Main_Battle::self->levelchallenge;
  return challenge ? challenge->laser_count : game->tower->laser_barrels();
}

int gui_battleSteamBar::usableCans() const { return isEndless() ? 4 : grantedCans(); }

// Without player data the bar starts with four full cans. A challenge fills the cans it grants;
// the endless mode and a locked laser start from nothing.
int gui_battleSteamBar::startingSteam() const {
  auto& battle = *Main_Battle::self;
  if (!PlayerInfo::self) return 4 * barrel;
  if (battle.levelchallenge) return battle.levelchallenge->laser_count * barrel;
  return battle.is_laser_unlocked && !isEndless() ? PlayerInfo::self->laserCur : 0;
}

void gui_battleSteamBar::initialize() {
  // Cans are shut before the refill at the end of this setup, which would otherwise paint them as
  // empty and open.
  for (size_t i = size_t(usableCans()); i < cans.size(); ++i) cans[i]->deactivate();
  cursteam = oldcursteam = startingSteam();
  setParametersToFinishedEye();
  // The button gets the granted number, so in the endless mode it may show fewer pipes than there
  // are open cans.
  steambutton->initialize(grantedCans());
}

// With a barrel of 100, a total of 250 gives 100, 100 and 50, and the last can is emptied.
void gui_battleSteamBar::refill(int steam) {
  for (auto& can : cans) {
    int part = std::min(steam, barrel);
    part > 0 ? can->fillUp(part) : can->hide();
    steam -= part;
  }
}

int gui_battleSteamBar::getLastFullBar() const {
  for (size_t i = cans.size(); i-- > 0;)
    if (cans[i]->full()) return int(i);
  return -1;
}

void gui_battleSteamBar::addSteam(int add) {
  int before = getLastFullBar();
  cursteam = std::min(cursteam + add, usableCans() * barrel);
  // The cans are redrawn right here, so frame must not take the gain for steam that the eye has
  // used.
  oldcursteam = cursteam;
  if (curCan == -1) {
    startsteam = cursteam;
    refill(cursteam);
  } else {
    // It goes into the burning can, which lasts the longer for it.
    cans.at(size_t(curCan))->fillUp(barrel + cursteam - startsteam);
  }
  steambutton->setActiveBarrel();
  int now = getLastFullBar();
  // Flashes only if the last full can is another one than before.
  if (now != before && now != -1) cans[size_t(now)]->startNotificationEffect();
}

// Takes the rightmost full can, which needn't be the last one with steam: 250 in barrels of 100
// burns the second. With no full can nothing is chosen.
void gui_battleSteamBar::findActive() {
  int last = getLastFullBar();
  if (last == -1) return;
  curCan = last;
  startsteam = cursteam;
}

// Pours the remaining total in again from the left, so what stood right of the burnt can moves
// into its place.
void gui_battleSteamBar::setParametersToFinishedEye() {
  curCan = -1;
  startsteam = cursteam;
  steambutton->showText();
  refill(cursteam);
}

void gui_battleSteamBar::burn() {
  oldcursteam = cursteam;
  auto& can = *cans.at(size_t(curCan));
  can.fillUp(barrel + cursteam - startsteam);
  int percent = can.steamAmount * 100 / barrel;
  steambutton->showPercent(percent);
  Main_Battle::self->towerView->updateSteamDuringEye(percent);
  if (can.steamAmount > 0) return;
  // The overshoot is negative and is given back. Opened at 250 with barrels of 100, a total of 147
  // puts -3 in the can, and subtracting that restores 150. This must come before the refill below.
  oldcursteam = cursteam -= can.steamAmount;  // the eye's last gulp doesn't reach into the next can
  GameControl_battle::self->finishEye();
  setParametersToFinishedEye();
}

void gui_battleSteamBar::frame() {
  auto interface = Main_Battle::self->uicontrol;
  if (!interface || !interface->isInterfaceReady) return;
  // Burning is driven by a change of the total, so a frame in which the eye took nothing costs
  // nothing.
  if (cursteam != oldcursteam && curCan != -1) burn();
  // Both tests ask for a resting place, so a move under way is finished before the button turns
  // back. It also stays out while the eye is open, even below one barrel.
  if (cursteam >= barrel && steambutton->hidden()) steambutton->showButton();
  if (cursteam < barrel && steambutton->shown() && !GameControl_battle::self->EyeShotMode)
    steambutton->hideButton();
}

// --- the button -------------------------------------------------------------------------------------

/// Its heights, from the panel's upper edge.
static constexpr float behindPanel = -126, belowPanel = -211, docked = -197;

void gui_battleSteamButton::initialize(int itsPipes) {
  for (size_t i = 0; i < pipes.size(); ++i) pipes[i]->object->setActive(int(i) < itsPipes);
  place = Hidden;
  tweenposition->setEnabled(false);
  object->setLocalPos({tweenposition->from.x, behindPanel, 0});
  lay(false);
  if (Utilities::isMobile())
    button->pressed = button->hover;  // a finger lights it, as a mouse does by pointing
  button->setEnabled(false);
  setActiveCan(-1);
}

// The place is set before the tween starts, because onTweenEnd chooses the next leg by it. Only y
// is changed, and x is taken over from the tween's start.
void gui_battleSteamButton::move(Place next, float fromY, float toY) {
  place = next;
  tweenposition->from.y = fromY;
  tweenposition->to = {tweenposition->from.x, toY, 0};
  tweenposition->finished.add(this, &gui_battleSteamButton::onTweenEnd);
  tweenposition->setProgress(0);
  tweenposition->playForward();
}

void gui_battleSteamButton::showButton() { move(Dropping, behindPanel, belowPanel); }

void gui_battleSteamButton::hideButton() {
  button->setEnabled(false);
  setActiveCan(-1);
  move(Undocking, docked, belowPanel);
}

// Coming out takes two legs, from -126 down to -211 and up to -197. The depth changes between
// them, at the lowest point, where the button is below the panel. Going back reverses this.
void gui_battleSteamButton::onTweenEnd() {
  if (place == Dropping) {
    lay(true);
    move(Docking, belowPanel, docked);
  } else if (place == Undocking) {
    lay(false);
    move(Withdrawing, belowPanel, behindPanel);
  } else if (place == Withdrawing) {
    place = Hidden;
  } else {
    place = Shown;
    button->setEnabled(true);
    // Works only after the place has become Shown, as setActiveBarrel checks for it.
    setActiveBarrel();
  }
}

/// Before the panel or behind it.
void gui_battleSteamButton::lay(bool inFront) {
  auto depth = [&](Object& part, int back, int front) { part.get<Visual>()->depth = inFront ? front : back; };
  for (auto& pipe : pipes) depth(*pipe->object, 1, 16);
  for (auto& joint : joints) depth(*joint->object, 2, 18);
  depth(*button->object, 1, 17);
  depth(*button_text->object, 2, 18);
}

void gui_battleSteamButton::setActiveCan(int can) {
  for (size_t i = 0; i < joints.size(); ++i) joints[i]->object->setActive(int(i) == can);
}

void gui_battleSteamButton::setActiveBarrel() {
  if (shown() && bar->cursteam >= barrel) setActiveCan(bar->getLastFullBar());
}

void gui_battleSteamButton::showText() { button_text->initialize("batbt_steam"); }

void gui_battleSteamButton::showPercent(int percent) {
  button_text->setVars({std::to_string(percent)});
  button_text->initialize("batbt_percent");
}

void gui_battleSteamButton::onClick() { GameControl_battle::self->startEye(); }

void gui_battleSteamButton::frame() {
  // Repeated every frame, since steam gained during the eye would light a joint again.
  if (GameControl_battle::self && GameControl_battle::self->EyeShotMode) setActiveCan(-1);
}
