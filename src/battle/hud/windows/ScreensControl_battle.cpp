/*
 * Opens the windows of a battle and carries its outcome out to the mission, the player and the
 * city. The victory, finish and defeat screens pass through endBattle(), which stops play and has
 * noteResult() fill in the active mission. A restart or a return to the city runs behind a fade,
 * with the work hung on its callbacks; where no fade can be shown, the same functions are called
 * directly. The methods reach the battle through level, so initialize() must come first.
 */
#include "battle/hud/windows/ScreensControl_battle.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/hud/windows/gui_battleOptionsScreen.hpp"
#include "battle/hud/windows/gui_battleResultScreens.hpp"
#include "battle/hud/windows/gui_battleShop.hpp"
#include "battle/hud/windows/gui_battleYesNo.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/rules/waves/wWave.hpp"
#include "battle/views/stage/Background.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "shell/loading/FadeInOutScreen.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "shell/menu/gui_Authors.hpp"
#include "shell/sound/SoundManager.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(ScreensControl_battle)

static constexpr float fadeTime = 0.6f;  // seconds

void ScreensControl_battle::initialize(Main_Battle* battle) {
  level = battle;
  optionsScreen->initialize();
  authors_screen->initialize();
}

// --- windows in a pause -----------------------------------------------------------------------------

void ScreensControl_battle::showOptions() {
  // Closes what is open before opening anything: a question is answered with no, then the shop is
  // hidden, and only with neither shown do the options appear.
  if (yesnoscreen->shown) return yesnoscreen->onNoClick();
  if (battle_shop->shown) return battle_shop->hide();
  if (!level->gamecontrol->mayBeHalted()) return;
  level->uicontrol->disarmStrikes();
  level->gamecontrol->pauseGame();
  optionsScreen->show();
}

void ScreensControl_battle::showYesNoBuyMessage(int bonus, Ref<qv7_YesNoHandler> asker) {
  level->gamecontrol->pauseGame();
  yesnoscreen->showBuyingMessage(bonus, asker);
}

// Unlike the buying question above, this one does not pause the battle itself.
void ScreensControl_battle::showYesNoMessage(const std::string& textid, Ref<qv7_YesNoHandler> asker) {
  yesnoscreen->showMessage(textid, asker);
}

void ScreensControl_battle::showBattleShop(bool unpause) { battle_shop->show(unpause); }

bool ScreensControl_battle::holdsPause() const {
  return optionsScreen->shown || yesnoscreen->shown || battle_shop->shown;
}

// --- the end of a battle ----------------------------------------------------------------------------

void ScreensControl_battle::endBattle(LevelDecriptor::Result result) {
  level->gamecontrol->state = GameControl_battle::GAME_ENDED;
  level->gamecontrol->unLockObject(true);
  SoundManager::muteSmooth();
  auto& camera = *level->cameramain;
  if (camera.currentwaveposition() != 0) camera.moveOutOfSingleWave();
  // Comes before the eye is finished and the steam bar is set to its end state below, because
  // prepareFinish() reads the steam from that bar.
  if (LevelManager::activeLevel) noteResult(result);
  level->pauseResumeEnemyAnimations(true);
  level->pauseResumeBulletEffects(true);
  level->uicontrol->toggleNormalSpeed();
  if (level->gamecontrol->EyeShotMode) level->gamecontrol->finishEye();
  level->uicontrol->steambar->setParametersToFinishedEye();
  level->uicontrol->farewell->playForward();
}

void ScreensControl_battle::showVictoryScreen() {
  endBattle(LevelDecriptor::Won);
  SoundManager::playWin();
  victoryScreen->show();
}

void ScreensControl_battle::showFinishGameScreen() {
  endBattle(LevelDecriptor::Won);
  SoundManager::playWin();
  if (level->background) level->background->wakeBoiler();
  finishGame->show();
}

void ScreensControl_battle::showDefeatScreen() {
  endBattle(LevelDecriptor::Lost);
  if (!level->leveldesc) return;
  // An endless battle can only end with the tower's fall, so it gets the winning sound and a
  // screen of its own.
  if (level->leveldesc->type == LevelDecriptor::Endless) {
    SoundManager::playWin();
    infinite_finish_screen->show();
  } else {
    SoundManager::playLose();
    defeatScreen->show();
  }
}

void ScreensControl_battle::setToAuthors() {
  finishGame->hide();
  authors_screen->show(6);
}

/// What earns something counts from now on, though the game may be closed before the city is there.
void ScreensControl_battle::noteResult(LevelDecriptor::Result result) {
  // Dereferenced unchecked: callers must make sure there is an active mission.
  auto& mission = *LevelManager::activeLevel;
  bool isEndless = mission.type == LevelDecriptor::Endless;
  // The figures are filled in for any result, a loss included.
  isEndless ? prepareFinishInfinite() : prepareFinish();
  mission.result = result;
  // A lost mission stops here, with its figures noted but nothing kept. An endless one goes on,
  // since its points count although its result is Lost.
  if (result != LevelDecriptor::Won && !isEndless) return;
  bringTowerHome();
  mission.keepOutcome();
}

void ScreensControl_battle::bringTowerHome() const {
  auto& mission = LevelManager::activeLevel;
  // In challenges and endless battles the health is not carried over to the player's own tower.
  bool isPlayersTower =
      mission && mission->type != LevelDecriptor::Challenge && mission->type != LevelDecriptor::Endless;
  if (isPlayersTower && level->tower && GameEnter::self && GameEnter::self->tower)
    GameEnter::self->tower->setHealth(int(std::nearbyint(level->tower->health)));
}

void ScreensControl_battle::prepareFinish() {
  if (!level->tower) return;  // left before it came
  auto& mission = *LevelManager::activeLevel;
  auto& tower = *level->tower;
  // Two different shares: against the health at the start, which passes 1 after repairs, and
  // against the maximum. Health 90 with a start of 60 and a maximum of 120 gives 1.5 and 0.75.
  mission.towerHealth = tower.health / tower.startHealth;
  mission.towerHealthFromMax = std::max(0.f, tower.health / tower.maxHealth);
  // Steam left in the bar goes back to the player, except after a challenge.
  if (PlayerInfo::self && mission.type != LevelDecriptor::Challenge)
    PlayerInfo::self->laserCur = std::max(0, level->uicontrol->steambar->cursteam);
  // Cut off at zero because bringTowerHome() later passes this value on to the player's tower.
  tower.health = std::max(0.f, tower.health);
  mission.mission_time = level->mission_time;
}

void ScreensControl_battle::prepareFinishInfinite() {
  auto& mission = *LevelManager::activeLevel;
  auto& rules = *level->gamecontrol;
  mission.towerHealth = 1;
  mission.infinite_waves = int(rules.waves_finished.size());
  // Whole waves first, then the beaten share of the running one. The check for a positive
  // wavepower keeps the division from zero.
  float waves = float(mission.infinite_waves);
  // The wave that was running counts by the share of it that was beaten; never for more than a whole one,
  // however many a helicopter has brought in since.
  if (auto wave = rules.getCurWaveByInitialNumber(rules.curwave); wave && wave->wavepower > 0)
    waves += std::min(1.f, (wave->wavepower - wave->curwavepower) / wave->wavepower);
  log("Infinite waves " + toText(waves));
  // With 7 waves finished and 50 of 200 power left in the eighth, waves is 7.75; at difficulty 2
  // that makes 1550 points. Fractions of a point are dropped.
  mission.infinite_points = std::floor(waves * (mission.infinite_difficulty * 100));
  log("Total points " + toText(mission.infinite_points));
}

// --- another try ------------------------------------------------------------------------------------

int ScreensControl_battle::restartPrice() const {
  bool isDrill = level->leveldesc && level->leveldesc->type == LevelDecriptor::Challenge;
  // Free without a save and in challenges; otherwise the shop's price for "restart_level".
  return Saves::curSaves && !isDrill ? GameEnter::self->getShopItemByName("restart_level")->price() : 0;
}

void ScreensControl_battle::onDefeatRestartClick() {
  if (level->blocked_interactions()) return;
  auto& mission = LevelManager::activeLevel;
  // Payment comes before the reset, so the restored tower is already in place when ResetLevel()
  // runs.
  if (Saves::curSaves && mission && mission->type != LevelDecriptor::Challenge) payRestart();
  level->uicontrol->toggleNormalSpeed();
  defeatScreen->hide();
  if (FadeInOutScreen::showFadeInOutWithActionInAndOut(
          fadeTime, this, &ScreensControl_battle::OnRestartFadeIn, &ScreensControl_battle::onRestartFadeOut))
    return;
  // No fade was shown, so nothing will call these two. The order matters: the level is reset
  // before it is started.
  OnRestartFadeIn();
  onRestartFadeOut();
}

void ScreensControl_battle::payRestart() {
  // Read once, so the sum taken from the player and the sum reported are the same.
  int price = restartPrice();
  GameEnter::self->tower->setHealth(0);
  GameEnter::self->tower->restoreHealth(pi_TowerGlobal::fullRepair);
  PlayerInfo::self->removeCash(price);
  auto details = missionForReport();
  details["item_id"] = std::string("restart");
  details["gems"] = price;
  report("GEMS_restart_spent", std::move(details));
}

void ScreensControl_battle::OnRestartFadeIn() {
  FadeInOutScreen::covered(this, &ScreensControl_battle::OnRestartFadeIn);
  level->ResetLevel();
}

void ScreensControl_battle::onRestartFadeOut() {
  // Takes itself off the fade, or the next fade out would start the battle again.
  if (auto fade = FadeInOutScreen::self)
    fade->onFadeOut.remove(this, &ScreensControl_battle::onRestartFadeOut);
  level->StartLevelAfterReset();
}

// --- back to the city -------------------------------------------------------------------------------

static void reportQuit(AnalyticsControl& analytics, const LevelDecriptor& mission) {
  auto& name = mission.ordinal_name;
  switch (mission.type) {
    case LevelDecriptor::Story: analytics.ReportLevelQuit(mission.ordinal_id, name); break;
    case LevelDecriptor::Endless: analytics.ReportCustomEvent("level_endless_quit", {}); break;
    case LevelDecriptor::Challenge:
      analytics.ReportCustomEvent("level_challenge_quit", {{"id", mission.ordinal_id}, {"name", name}});
      break;
    case LevelDecriptor::Random:
      analytics.ReportCustomEvent("level_random_quit",
                                  {{"name", name}, {"isFactory", mission.getFactoryItemForAnalytics()}});
      break;
  }
}

// Leaving counts as a loss. The result is noted and reported while the mission is still at hand,
// then gotoZone() takes over; the tutorial is unbound even when there is no active mission.
void ScreensControl_battle::quit() {
  auto& mission = LevelManager::activeLevel;
  level->tutorial_control->unbindSWTutorialsOnly(mission.get());
  if (mission) {
    noteResult(LevelDecriptor::Lost);
    if (auto analytics = AnalyticsControl::self) reportQuit(*analytics, *mission);
  }
  gotoZone();
}

void ScreensControl_battle::gotoZone() {
  if (level->blocked_interactions()) return;
  // noteResult() skips this for a lost mission, so it is here that the damage of a defeat or an
  // early exit reaches the player's tower. After a win it sets the same health once more.
  bringTowerHome();
  level->uicontrol->toggleNormalSpeed();
  level->started_loading_level = true;
  // Without a fade the loading starts at once.
  if (!FadeInOutScreen::showFadeInOutWithAction(fadeTime, this, &ScreensControl_battle::loadZone)) loadZone();
}

void ScreensControl_battle::loadZone() {
  FadeInOutScreen::covered(this, &ScreensControl_battle::loadZone);
  // Level lets go of the background before its object is destroyed, so that checks of
  // level->background find null instead of something on its way out.
  if (auto scenery = std::exchange(level->background, nullptr)) {
    scenery->delete_on_next_frame = true;
    world().destroy(scenery->object);
  }
  LoadingPanel::self->loadLevel("GameToMainMenu");
}

// --- reports ----------------------------------------------------------------------------------------

ReportParameters ScreensControl_battle::missionForReport() const {
  auto& mission = level->leveldesc;
  // Without a mission the report goes out with only what the caller adds.
  if (!mission) return {};
  ReportParameters which = {{"lvl_id", mission->ordinal_id}, {"lvl_name", mission->ordinal_name}};
  // Random missions share one id in reports; the name still tells them apart.
  if (mission->type == LevelDecriptor::Random) which["lvl_id"] = std::string("random");
  return which;
}

// Takes the details by value and adds the player's level and current quest to its own copy, each
// only if its source exists.
void ScreensControl_battle::report(std::string_view event, ReportParameters details) const {
  if (!AnalyticsControl::self) return;
  if (PlayerInfo::self) details["pl_level"] = PlayerInfo::self->level;
  if (QuestControl::self) details["quest"] = QuestControl::self->getCurrentActiveQuestId();
  AnalyticsControl::self->ReportCustomEvent(event, details);
}
