/*
 * Feeds the state of the battle to the widgets over it. initialize binds the battle and hands over
 * to initializeStartGameParameters, which resets what a previous run left behind;
 * startInterfaceMoving then slides the panels in, and the left panel's finish handler sets
 * isInterfaceReady, which frame and handleHotKey wait for. During play updateGUI reads health,
 * waves and the queue of new enemies and writes them to the widgets. The right panel's tween
 * serves both the opening slide and the tutorial's reveal of single strikes, so its two ends are
 * rewritten before each such use.
 */
#include "battle/hud/UIControl_battle.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/gui_battleBossBar.hpp"
#include "battle/hud/gui_battleBottomInfoPanel.hpp"
#include "battle/hud/gui_battleEnemyTooltip.hpp"
#include "battle/hud/gui_battleSWButton.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/gui_battleTimeMissionBar.hpp"
#include "battle/hud/vWaveIcon.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/stage/battleGuiCamera.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/views/tower/vTowerGraphics.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "shell/input/HotKey.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/buttons/buttonLook.hpp"

REGISTER(UIControl_battle)

static bool isBossLevel(const Main_Battle& battle) {
  // A battle without a level description counts as an ordinary one, so callers needn't test for
  // it.
  return battle.leveldesc && battle.leveldesc->isBossLevel;
}

// --- the start of a battle --------------------------------------------------------------------------

void UIControl_battle::initialize(Main_Battle* battle) {
  level = battle;
  object->setParent(guicamera->object, true);  // travels with it to the sides
  // Measured before showHealth shrinks the line; the health bar and the star marks are both scaled
  // from this width.
  towerHealthFullWidth = healthline->extent().x;
  setButtonLook(*options_button, "main_btn_options", "main_btn_options_on");
  // The handlers are added here and not in initializeStartGameParameters, because that one runs
  // again on a restart.
  left_interface_tween->finished.add(this, &UIControl_battle::onLeftInterfaceFinish);
  right_interface_tween->finished.add(this, &UIControl_battle::onRightInterfaceFinish);
  for (auto& strike : strikes()) strike->initialize();
  placeWaveIcons();
  bool givesStars = !level->leveldesc || level->leveldesc->type == LevelDecriptor::Random;
  star30->object->setActive(givesStars);
  star70->object->setActive(givesStars);
  initializeStartGameParameters();
}

void UIControl_battle::initializeStartGameParameters() {
  // Until isInterfaceReady is set again, frame fits nothing and hot keys are ignored; each reveal
  // flag also blocks the hot keys.
  isInterfaceReady = moveToVictorSS = moveToElizabethSS = moveToVorSS = false;
  rockets_launch = nullptr;
  farewell->setEnabled(false);
  farewell->setProgress(0);
  toggleNormalSpeed();
  // setSpeed ignores requests on a boss level, so its buttons are hidden there.
  button_normal_speed->object->setActive(!isBossLevel(*level));
  button_first_speed->object->setActive(!isBossLevel(*level));
  // showHealth switches the line off at zero width and the warning on at low health, but neither
  // back, so both are reset here.
  healthline->object->setActive(true);
  health_notification_go->setActive(false);
  steambar->initialize();
  for (auto& zone : {victor_tap_here_left, victor_tap_here_right, elizabeth_tap_here}) zone->setActive(false);
  for (auto& strike : strikes()) strike->initializeStartGameParameters();

  wave_icon_left->initializeStartGameParameters();
  wave_icon_right->initializeStartGameParameters();
  // In holdOut showWave feeds the time bar and leaves the wave number alone, so the plate goes.
  missdescr1->setActive(level->mission_target != LevelDecriptor::holdOut);
  hideTimeMission();
  hideBossLifeBar();
  enemy_tooltip_list.clear();
  enemy_tooltip->hide();

  // The ends of the right panel's tween have to be set before the loop below puts it at progress
  // 0.
  placeStrikePanel();
  for (auto& panel : {left_interface_tween, right_interface_tween, right_text_tween}) {
    panel->setEnabled(false);
    panel->setProgress(0);
  }
}

// Scales the icons' height with the visible rectangle: at the native height y is -518, at twice
// that height -1036. Only the PC layout needs it.
void UIControl_battle::placeWaveIcons() {
  if (!Utilities::isPC()) return;
  constexpr float nativeHeight = -518;
  float y = nativeHeight * guicamera->current_rectangle.h / guicamera->cam->native.y;
  wave_icon_left->replaceIconPosition(y);
  wave_icon_right->replaceIconPosition(y);
}

// The order matters: placeStrikePanel uses the index in this list to look up strikePanelX, and the
// moveTo methods use the same indices.
std::vector<Ref<gui_battleSWButton>> UIControl_battle::strikes() const {
  return {victor_gun_button, elizabeth_gun_button, vor_gun_button};
}

// The show, hide and update calls all go through here, so only the bar of the present platform is
// touched.
gui_battleTimeMissionBar& UIControl_battle::timeBar() const {
  return Utilities::isMobile() ? *time_mission_bar : *time_mission_bar_pc;
}

// --- the frame --------------------------------------------------------------------------------------

/// The window may change its size in a pause, too.
void UIControl_battle::frame() {
  if (!isInterfaceReady) return;
  // exchange stores the new size and yields the old one, so the fitting is done once per change.
  // The size isn't stored while the interface is not ready, so a change during the slide is caught
  // on the first ready frame.
  if (std::exchange(fittedTo, Camera::pixels) == Camera::pixels) return;
  placeWaveIcons();
  updateGuiPosition();
}

void UIControl_battle::updateGUI() {
  showHealth();
  showStars();
  showNextEnemy();
  // showWave reads the level's type without a check of its own.
  if (level->leveldesc) showWave();
}

void UIControl_battle::showHealth() {
  // A drill may grant more health than the player's tower can hold.
  float share = std::min(level->tower->health / level->tower->maxHealth, 1.f);
  // At a fifth of the maximum or less the warning comes on, and it stays on even if health rises
  // again.
  if (share <= 0.2f) health_notification_go->setActive(true);
  // With a full width of 300 and 50 of 200 health, the line becomes 75 wide. A width below one is
  // cut to 0 and hides the line.
  float width = std::trunc(share * towerHealthFullWidth);
  if (width > 0)
    healthline->size.x = width;
  else
    healthline->object->setActive(false);
}

// Shares are taken of the starting health, not of the maximum that the bar shows. With 200 at the
// start, star70 is still lit at 170 and lost below that; at exactly 0.3 star30 keeps the picture
// it has.
void UIControl_battle::showStars() {
  float share = level->tower->health / level->tower->startHealth;
  star70->set(share < 0.85f ? "star_lost" : "star_on");
  if (share != 0.3f) star30->set(share < 0.3f ? "star_lost" : "star_on");
}

// Puts the stars where the health line will end when their share is reached, converting from
// starting health to the bar's maximum. With a bar of 300, a start of 100 and a maximum of 200,
// star70 lands at 127 + 5 = 132. Both stars take star70's height. The thresholds must match those
// in showStars.
void UIControl_battle::initializeTowerParameters() {
  auto& tower = *level->tower;
  vec3 at = star70->object->localPos();
  auto mark = [&](Sprite& star, float share) {
    float x = std::trunc(towerHealthFullWidth * (tower.startHealth * share / tower.maxHealth));
    star.object->setLocalPos({x + 5, at.y, at.z});
  };
  mark(*star70, 0.85f);
  mark(*star30, 0.3f);
}

void UIControl_battle::showWave() {
  auto& rules = *level->gamecontrol;
  // Here the bar gets the time that remains: a target of 120 with 45 elapsed gives 75.
  if (level->mission_target == LevelDecriptor::holdOut)
    return timeBar().updateTimeParameter(level->mission_target_value - level->mission_time);
  std::string number = std::to_string(rules.curwave);
  // An endless level has no total, so it shows "7" where others show "7/20".
  if (level->leveldesc->type != LevelDecriptor::Endless) number += "/" + std::to_string(rules.wavescount);
  missdescr2->setText(number);
}

// --- enemies the player hasn't met ------------------------------------------------------------------

/// The profile's mark for this kind; none without a profile, or for an id that it has no room for.
static bool* shownMark(const descr_Enemy& kind) {
  // Gives a pointer into the saved marks, so that callers can both read and set one. Callers take
  // null as "not shown yet", so an enemy without a mark can be queued each time it is added.
  if (!Saves::curSaves) return nullptr;
  auto& marks = Saves::curSaves->enemies_shown;
  if (kind.id >= 0 && size_t(kind.id) < marks.size()) return &marks[size_t(kind.id)];
  logError("enemy '" + kind.name + "' has the id " + std::to_string(kind.id));
  return nullptr;
}

void UIControl_battle::addEnemyToTooltip(const Ptr<descr_Enemy>& kind) {
  bool* shown = shownMark(*kind);
  // Bosses get no card; they are marked as met at once.
  if (kind->isBoss) {
    if (shown) *shown = true;
    return;
  }
  // Compared by id, so that a kind met several times before its card comes up waits only once.
  auto isSame = [&](auto& queued) { return queued->id == kind->id; };
  if (kind->showingInEncyclopedia && !(shown && *shown) &&
      std::none_of(enemy_tooltip_list.begin(), enemy_tooltip_list.end(), isSame))
    enemy_tooltip_list.push_back(kind);
}

void UIControl_battle::showNextEnemy() {
  // Nobody reads a card behind the result; those still waiting get theirs in another battle.
  if (level->gamecontrol->state == GameControl_battle::GAME_ENDED) return enemy_tooltip->hide();
  enemy_tooltip->vUpdate();
  // One card at a time: the next waits until the last is hidden and the tutorial shows no step.
  if (!enemy_tooltip->hidden || enemy_tooltip_list.empty() || level->TUTORIAL_ACTIVE) return;
  // Copied before erase, which destroys the list's own pointer.
  auto kind = enemy_tooltip_list.front();
  enemy_tooltip_list.erase(enemy_tooltip_list.begin());
  // Marked only as the card comes up, not on queueing, so a kind whose entry is cleared by a
  // restart still counts as new.
  if (bool* shown = shownMark(*kind)) *shown = true;
  enemy_tooltip->loadEnemy(kind);
  enemy_tooltip->show();
}

// --- speed ------------------------------------------------------------------------------------------

void UIControl_battle::toggleNormalSpeed() { setSpeed(1); }
void UIControl_battle::toggleFirstSpeed() { setSpeed(2); }
void UIControl_battle::toggleSecondSpeed() { setSpeed(3); }

// Sets the time scale of the whole world and tints the button of that speed. A factor of 3 matches
// neither button, so both lose the tint.
void UIControl_battle::setSpeed(float factor) {
  if (isBossLevel(*level) || level->TUTORIAL_ACTIVE) return;
  world().timeScale = factor;
  auto mark = [&](Button& button, float its) {
    button.object->get<Sprite>()->tint = factor == its ? pressedButtonColor : color{};
  };
  mark(*button_normal_speed, 1);
  mark(*button_first_speed, 2);
}

// --- panels -----------------------------------------------------------------------------------------

/// Of the strike panel, from the screen's upper right corner: out of view, and with room for one more strike
/// each.
static constexpr vec3 strikePanelHidden{33, -49, 40};
// Indexed in the order of strikes(); the further left, the more buttons come into view.
static constexpr float strikePanelX[] = {-362, -560, -717};

void UIControl_battle::placeStrikePanel() {
  auto& tween = *right_interface_tween;
  tween.from = tween.to = strikePanelHidden;
  auto all = strikes();
  // The last strike with a place decides: if the first and third have one, the panel goes to -717.
  // With none, both ends stay equal and the panel remains out of view.
  for (size_t i = 0; i < all.size(); ++i)  // NOLINTNEXTLINE(clang-analyzer-core.*): a place for each strike
    if (all[i]->hasPlace()) tween.to.x = strikePanelX[i];
}

void UIControl_battle::startInterfaceMoving() { slidePanels(true); }

// The gears turn until the finish handler of their panel stops them, whichever way it slid.
void UIControl_battle::slidePanels(bool in) {
  left_gear_tween->setEnabled(true);
  right_gear_tween->setEnabled(true);
  for (auto& panel : {left_interface_tween, right_interface_tween, right_text_tween})
    in ? panel->playForward() : panel->playReverse();
}

void UIControl_battle::onLeftInterfaceFinish() {
  left_gear_tween->setEnabled(false);
  isInterfaceReady = true;
}

// Runs at the end of each slide of the right panel. Without a reveal flag it just stops the gear.
void UIControl_battle::onRightInterfaceFinish() {
  right_gear_tween->setEnabled(false);
  auto appear = [&](bool revealed, gui_battleSWButton& strike) {
    if (!revealed) return;
    // playReverse returns to this end, so from now on sliding out stops at -33 instead of the
    // hidden 33.
    right_interface_tween->from = {-33, right_interface_tween->from.y, 0};  // its edge stays in view
    strike.showAnimated();
  };
  appear(moveToVictorSS, *victor_gun_button);
  appear(moveToElizabethSS, *elizabeth_gun_button);
  appear(moveToVorSS, *vor_gun_button);
}

void UIControl_battle::moveToVictor() { revealStrike(&UIControl_battle::moveToVictorSS, strikePanelX[0]); }
void UIControl_battle::moveToElizabeth() {
  revealStrike(&UIControl_battle::moveToElizabethSS, strikePanelX[1]);
}
void UIControl_battle::moveToVor() { revealStrike(&UIControl_battle::moveToVorSS, strikePanelX[2]); }

// Marks the strike as being revealed and slides the panel on from where it stands;
// onRightInterfaceFinish then shows the button. After Victor's reveal, Elizabeth's goes from -362
// to -560.
void UIControl_battle::revealStrike(bool UIControl_battle::*revealed, float panelX) {
  this->*revealed = true;
  auto& tween = *right_interface_tween;
  tween.from = tween.to = tween.object->localPos();
  tween.to.x = panelX;
  // The tween may still be at the end of an earlier slide; it must start over for the new ends to
  // be travelled.
  tween.setProgress(0);
  tween.playForward();
  right_gear_tween->setEnabled(true);
}

void UIControl_battle::updateGuiPosition() {
  elizabeth_tap_here->setPos(toInterface(level->towerView->tower_graphics->towerHead->pos()));
}

// The field and the interface have cameras of their own, so the point goes through screen
// coordinates: out by the main camera, back in by the interface's.
vec3 UIControl_battle::toInterface(vec3 field) const {
  return guicamera->cam->toWorld(level->cameramain->cam->toScreen(field));
}

// --- bars and the info panel ------------------------------------------------------------------------

void UIControl_battle::showTimeMission() { timeBar().show(); }
void UIControl_battle::hideTimeMission() { timeBar().hide(); }

void UIControl_battle::setBossLifeBar(mEnemy* boss) {
  bosslifebar->loadBoss(boss);
  bosslifebar->show();
}

void UIControl_battle::hideBossLifeBar() {
  // Lets go of the boss first, so the bar no longer reads it while it slides away.
  bosslifebar->unLoadBoss();
  bosslifebar->hide();
}

void UIControl_battle::showBottomPlankInfo(mCannon* gun) {
  bottom_panel->loadCannonOnShow(gun);
  bottom_panel->show();
}

void UIControl_battle::showEnemyPlankInfo(mEnemy* enemy) {
  bottom_panel->loadEnemyOnShow(enemy);
  bottom_panel->show();
}

void UIControl_battle::hideBottomPlankInfo() { bottom_panel->hide(); }

// --- keys and options -------------------------------------------------------------------------------

void UIControl_battle::handleHotKey(const HotKey& key) {
  // While the tutorial brings in a button, a key must not fire a strike past it.
  if (!isInterfaceReady || isBossLevel(*level) || moveToVictorSS || moveToElizabethSS || moveToVorSS) return;
  if (key.action == "victor") victor_gun_button->Click();
  if (key.action == "elizabeth") elizabeth_gun_button->Click();
  if (key.action == "vor") vor_gun_button->Click();
}

void UIControl_battle::onMenuButtonClicked() {
  if (level->TUTORIAL_ACTIVE) return;
  SoundManager::playClick_1();
  level->screenscontrol->showOptions();
}

void UIControl_battle::onFocus(bool focused) {
  if (!focused) callMenuScreen();
}

void UIControl_battle::onPause(bool paused) {
  if (paused) callMenuScreen();
}

// Opens the options when the window loses focus or the application pauses, if the player's
// settings ask for it. Such events can arrive before initialize has set the level, hence the test
// of level ahead of its members.
void UIControl_battle::callMenuScreen() {
  bool wanted = Saves::settings && Saves::settings->pause_autobattle;
  if (wanted && level && level->leveldesc && !level->TUTORIAL_ACTIVE && GameControl_battle::inGame())
    level->screenscontrol->showOptions();
}
