/*
 * Leads a battle through its waves and decides when it is won. The parameters are reset first;
 * then one of the three starts fills the list and sets off its front wave. From then on each
 * update tops up the list if there is a generator, checks for victory and steps the waves, where a
 * finished wave sets off the one behind it. Pausing and resuming switch the state together with
 * the enemies' animations and the bullets' effects.
 */
#include "battle/rules/GameControl_battle.hpp"

#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSWButton.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/generators/GeneratorBattleRunTime.hpp"
#include "battle/rules/generators/InfiniteGenerator.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/rules/waves/wWave.hpp"
#include "battle/weapons/guns/HCTargetPointController.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "battle/weapons/strikes/VorTarget.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/saves/Saves.hpp"

REGISTER(GameControl_battle)

GameControl_battle::GameControl_battle(Main_Battle* battle) : level(battle) {}

// --- set-up -----------------------------------------------------------------------------------------

void GameControl_battle::initializeStartGameParameters() {
  self = this;
  hc_target_points = level->hc_target_points;
  victor_shot_side = 0;
  perm1 = perm2 = perm3 = false;
  EyeShotMode = MegaShotMode = false;
  inVictorSS = inVorSS = false;
  vWeakPoint::flagPoints = 0;
  enemycount = 0;
  // Generators of an earlier battle must go, or addFurtherWave would keep lengthening a fixed list
  // of waves. For the same reason this reset has to run before a start function, which may make a
  // new one.
  minigenerator = nullptr;
  infinite_generator = nullptr;
  state = GAME;
}

void GameControl_battle::startFromXML(const XMLNodeList& list) {
  waves.clear();
  for (const XMLNode* wave : list) addWave(wWave::createFromXML(*wave));
  startWaves();
}

void GameControl_battle::startFromRandomLevel(const sav_MisRandom& mission) {
  // It learns from the waves while they are built.
  if (level->mission_target == LevelDecriptor::holdOut) minigenerator = make<GeneratorBattleRunTime>();
  waves.clear();
  for (auto& wave : mission.w) addWave(wWave::createFromRandom(*wave));
  startWaves();
}

void GameControl_battle::startFromInfinite() {
  log("Starting from infinite");
  infinite_generator = make<InfiniteGenerator>();
  waves.clear();
  waves_finished.clear();
  // Four waves are lined up, so addFurtherWave adds nothing until two of them have left the list.
  addWave(infinite_generator->generateFirstWave());
  addWave(infinite_generator->generateSecondWave());
  addWave(infinite_generator->generateThirdWave());
  addWave(infinite_generator->generateAdditionalWave());
  startWaves();
}

void GameControl_battle::addWave(Ptr<wWave> wave) {
  // Numbers go on from the last wave in the list, not from its length: with waves 3 and 4 left,
  // the next is 5. An empty list starts again at 1.
  wave->initial_number = waves.empty() ? 1 : waves.back()->initial_number + 1;
  waves.push_back(std::move(wave));
}

void GameControl_battle::startWaves() {
  wavescount = int(waves.size());
  curwave = 1;
  // What follows reads the front and the back of the list, so an empty one must stop here.
  if (waves.empty()) return logError("the mission has no waves");
  logStrength();
  waves.front()->first_wave = true;
  waves.front()->startWave();
  // Cleared after startWave, so that it holds whatever starting does to the pause.
  waves.front()->pause = 0;
}

void GameControl_battle::logStrength() const {
  vec2 all;
  for (auto& wave : waves) all = all + wave->getHealthArmorOfWave();
  vec2 last = waves.back()->getHealthArmorOfWave();
  log("All waves health: " + toText(all.x) + ". All waves armor: " + toText(all.y) +
      ". All waves total: " + toText(all.x + all.y));
  log("Last wave is single " + std::string(waves.back()->camera_moving_wave ? "true" : "false") +
      "; health: " + toText(last.x) + "; armor: " + toText(last.y) + "; total: " + toText(last.x + last.y));
}

void GameControl_battle::clearGameControl() {
  if (lockedObject) level->uicontrol->hideBottomPlankInfo();
  MegaShotMode = false;
  lockedObject = nullptr;
  lockedObjectMD = nullptr;
  waves.clear();
  // The list is emptied before the objects are destroyed, so nothing can find a dying target in it
  // meanwhile.
  for (auto& target : std::exchange(vor_targets, {}))
    if (target) world().destroy(target->object);
}

// --- the frame --------------------------------------------------------------------------------------

void GameControl_battle::update() {
  // Must come before the victory check: with a generator the list then holds at least one wave, so
  // an endless battle isn't won by clearing its waves.
  addFurtherWave();
  if (state == GAME && isWon()) win();
  stepWaves();
  if (lockedObjectMD && lockedObjectMD->megaShotCharged()) MegaShotMode = true;
  updateWeakPoints();
}

void GameControl_battle::addFurtherWave() {
  // Keeps three waves in stock, adding at most one per update.
  if (waves.size() > 2) return;
  if (infinite_generator) {
    addWave(infinite_generator->generateAdditionalWave());
    log("generated wave with power " + toText(waves.back()->wavepower));
  } else if (minigenerator) {
    addWave(minigenerator->generateAdditionalWave());
  }
}

bool GameControl_battle::isWon() const {
  // Holding out is won by time, whatever waves and enemies are left: with a target value of 90, as
  // soon as mission_time reaches 90 and the tower still has health. Other targets need an empty
  // list and no enemy alive.
  if (level->mission_target == LevelDecriptor::holdOut)
    return level->mission_time >= level->mission_target_value && level->tower->health > 0;
  if (!waves.empty() || level->hasAliveEnemies()) return false;
  log("Finished game");
  return true;
}

void GameControl_battle::win() {
  level->screenscontrol->showVictoryScreen();
  level->removeBullets();
  level->tower->closeTower();
  for (auto& cannon : level->tower->cannons) cannon->goToBottom();
}

void GameControl_battle::stepWaves() {
  bool previousFinished = false, anyLeft = false;
  for (size_t i = 0; i < waves.size();) {
    auto wave = waves[i];
    // Tells of the wave stepped just before, even if it has been erased since. As long as a
    // finished wave stays in the list, the one behind it is started again on each update, so
    // startWave must bear repeated calls.
    if (previousFinished) {
      wave->startWave();
      curwave = wave->initial_number;
    }
    wave->update();
    previousFinished = wave->isFinished();
    if (!wave->onDelete()) {
      ++i;
      continue;
    }
    if (std::find(waves_finished.begin(), waves_finished.end(), wave->initial_number) == waves_finished.end())
      waves_finished.push_back(wave->initial_number);
    // The index stays, because the next wave moves into the gap: after waves 1, 2, 3 lose the
    // first, index 0 holds wave 2.
    waves.erase(waves.begin() + long(i));
    anyLeft = true;
  }
  if (anyLeft && !getCurWaveByInitialNumber(curwave)) log("Wave is not found");
}

bool GameControl_battle::mayBeHalted() const {
  return state != GAME_ENDED && !level->uicontrol->victor_gun_button->disabled;
}

void GameControl_battle::pauseGame(State pause) {
  // Any state but GAME also suspends the victory check in update.
  state = pause;
  level->pauseResumeEnemyAnimations(true);
  level->pauseResumeBulletEffects(true);
}

void GameControl_battle::resumeGame() {
  // The former state isn't looked at, so a battle that has ended must not be resumed.
  state = GAME;
  level->pauseResumeEnemyAnimations(false);
  level->pauseResumeBulletEffects(false);
}

Ptr<wWave> GameControl_battle::getCurWaveByInitialNumber(int number) const {
  for (auto& wave : waves)
    if (wave->initial_number == number) return wave;
  // The wave has left the list already, or never was in it.
  return nullptr;
}

void GameControl_battle::updateAchievement(int id, int value) {
  // Without a mission description or a loaded save, nothing is counted.
  if (level->leveldesc && Saves::curSaves) Saves::curSaves->updateAchievement(id, value);
}
