// The strikes of the three characters, from the tap on their button to the moment the rules take over.
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSWButton.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/weapons/strikes/victor_gun.hpp"
#include "services/games/AchievementsControl.hpp"
#include "shell/sound/SoundManager.hpp"

// True if a strike other than the one with this code is armed. The list is kept in a local because
// strikes() returns a new vector each time, and both iterators must come from the same one.
bool UIControl_battle::hasActiveSuperShotExcept(int code) const {
  auto all = strikes();
  return std::any_of(all.begin(), all.end(),
                     [&](auto& strike) { return strike->superweaponcode != code && strike->armed(); });
}

void UIControl_battle::disarmStrikes() {
  for (auto& strike : strikes())
    if (strike->armed()) strike->disarm();
}

/// While the tutorial shows a step, a strike goes only where that step wants it.
bool UIControl_battle::tutorialAllows(bool isItsStep, const char* event, int side) const {
  // Without a tutorial step everything is allowed. Otherwise the tutorial's answer decides, and it
  // is told of the tap even at the wrong step, though without the event's name.
  return !level->TUTORIAL_ACTIVE || level->tutorial_control->onTutorialEvent({isItsStep ? event : "", side});
}

void UIControl_battle::countStrike(gui_battleSWButton& strike) {
  // Comes before the check, so that the achievement is judged by the button's state after this
  // shot.
  strike.fired();
  check3WeaponsAchievement();
}

void UIControl_battle::check3WeaponsAchievement() const {
  // Each of the three must have been used at least once; repeated use of one doesn't make up for
  // another.
  bool usedAll = std::ranges::all_of(strikes(), [](auto& each) { return each->used > 0; });
  if (usedAll && AchievementsControl::isToBeEarned(Medal::ThreeStrikes))
    level->gamecontrol->updateAchievement(Medal::ThreeStrikes, 0);
}

// --- Victor's gun: the camera flies out to it and back ----------------------------------------------

void UIControl_battle::onVictorStrikeClicked() {
  // A camera held to one side offers only that side's target; in other positions both appear.
  auto side = level->cameramain->current_camera_status;
  victor_tap_here_left->setActive(side != battleMainCamera::SINGLE_WAVE_RIGHT);
  victor_tap_here_right->setActive(side != battleMainCamera::SINGLE_WAVE_LEFT);
  level->gamecontrol->inVictorSS = true;
  level->gamecontrol->pauseGame();
}

void UIControl_battle::cancelVictorStrike() {
  victor_tap_here_left->setActive(false);
  victor_tap_here_right->setActive(false);
  // Undoes the arming in reverse: the battle resumes first, then the flag falls.
  level->gamecontrol->resumeGame();
  level->gamecontrol->inVictorSS = false;
}

// Starts a chain of callbacks: the camera flies to the gun, onCameraMovedShot starts its
// animation, onGunShot sends the camera back, and GameControl_battle::onCameraMovedAfterVictorShot
// takes over on arrival. Unlike Elizabeth's strike, no step here calls resumeGame.
void UIControl_battle::onVictorTapHereClicked(std::string handler) {
  // Any name but the left handler's counts as the right side.
  int side = handler == "victor_tap_handler_left" ? -1 : 1;
  if (!tutorialAllows(level->tutorial_control->isVictorTutorialTapHereActive(), "victor_taphere", side))
    return;
  victor_tap_here_left->setActive(false);
  victor_tap_here_right->setActive(false);
  victor_gun_button->disabled = true;
  countStrike(*victor_gun_button);
  SoundManager::playVictorGunShot();
  level->gamecontrol->victor_shot_side = side;
  // Added before the camera starts, so that its arrival can't be missed.
  level->cameramain->onCameraMoved.add(this, &UIControl_battle::onCameraMovedShot);
  level->cameramain->move_camera_to({9000, 0});
  slidePanels(false);
}

void UIControl_battle::onCameraMovedShot(int) {
  // The camera reports its other moves through the same event; without the removal, the flight
  // back would start the gun again.
  level->cameramain->onCameraMoved.remove(this, &UIControl_battle::onCameraMovedShot);
  auto gun = victor_gun::self;
  // With no gun on the stage the animation is skipped, but the camera and panels must still come
  // back.
  if (!gun) return onGunShot();
  gun->onGunShot.add(this, &UIControl_battle::onGunShot);
  gun->startAnimation();
}

void UIControl_battle::onGunShot() {
  // Also reached directly from onCameraMovedShot when there is no gun, hence the test.
  if (auto gun = victor_gun::self) gun->onGunShot.remove(this, &UIControl_battle::onGunShot);
  auto& camera = *level->cameramain;
  camera.onCameraMoved.add(level->gamecontrol.get(), &GameControl_battle::onCameraMovedAfterVictorShot);
  camera.move_camera_to(camera.anchorpos.xy());
  // Brings back the panels that the tap slid out, while the camera is still on its way.
  slidePanels(true);
}

// --- Elizabeth's storm ------------------------------------------------------------------------------

void UIControl_battle::onElizabethStrikeClicked() {
  updateGuiPosition();  // the window may have changed while the camera was away
  elizabeth_tap_here->setActive(true);
  level->gamecontrol->pauseGame();
}

void UIControl_battle::cancelElizabethStrike() {
  elizabeth_tap_here->setActive(false);
  level->gamecontrol->resumeGame();
}

void UIControl_battle::onElizabethTapHereClicked() {
  if (!tutorialAllows(level->tutorial_control->isElizabethTutorialTapHereActive(), "elizabeth_taphere"))
    return;
  elizabeth_tap_here->setActive(false);
  // Arming paused the battle, so it has to run again before the tower carries out the strike.
  level->gamecontrol->resumeGame();
  level->tower->proceedElectroSuperShot();
  countStrike(*elizabeth_gun_button);
}

// --- Vor's rockets: the player places a target for each ---------------------------------------------

void UIControl_battle::onVorStrikeClicked() {
  auto& rules = *level->gamecontrol;
  rules.added_vor_targets = 0;
  rules.inVorSS = true;
  rules.pauseGame();
  constexpr float launchTime = 3;  // seconds; a second one would lie over the first
  // Arming, cancelling and arming again within three seconds keeps the effect that is already
  // playing.
  if (!rockets_launch || rockets_launch->counter >= launchTime)
    rockets_launch = level->prefabs->showEffect("vorRocketLaunch", {0, 0, 14010});
}

void UIControl_battle::cancelVorStrike() {
  auto& rules = *level->gamecontrol;
  // A cancelled strike drops the targets placed so far; onVorStrikePassed leaves them alone.
  rules.clearVorTargets();
  rules.resumeGame();
  rules.inVorSS = false;
  rules.added_vor_targets = 0;
}

// Ends the aiming. The strike is counted only here, so one that was armed and cancelled doesn't
// count as used.
void UIControl_battle::onVorStrikePassed() {
  level->gamecontrol->inVorSS = false;
  level->gamecontrol->resumeGame();
  countStrike(*vor_gun_button);
}
