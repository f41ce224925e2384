/*
 * Brings the city scene up in stages, then steps it every frame. created loads the data, start
 * sets up the managers, the first frame sets up the map, and secondFrame, which waits for both map
 * cameras, settles the last battle or resumes a saved tutorial. After that started is set, and
 * live updates tutorials, quests, interface, windows and buildings, followed by messages, offers
 * and the pointer. A battle's result arrives through LevelManager::activeLevel, or through the
 * outcome in the save if the game was closed in between.
 */
#include "city/zn_Level.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/generators/GeneratorMain.hpp"
#include "city/zn_GameControl.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/tutorial/TutorialControl.hpp"
#include "services/games/AchievementsControl.hpp"
#include "services/store/IAPManager.hpp"
#include "shell/Utilities.hpp"
#include "shell/input/HotKey.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/missions/gm_ZoneMissionPoint.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"

REGISTER(zn_Level)

// --- setting up -------------------------------------------------------------------------------------

void zn_Level::created() {
  Main_Battle::self = nullptr;
  self = this;
  GameEnter::initialize(false);
  GameEnter::self->initializeXmlData();
  Utilities::initialize();
  if (AchievementsControl::self) AchievementsControl::self->LocateAchievementPanel();
}

void zn_Level::start() {
  TUTORIAL_MODE = false;
  // A level that is still active here means that the scene was entered from a battle. The second
  // flag holds the station's trains back until returnFromBattle clears it.
  LOADED_FROM_BATTLE = LOADED_FROM_BATTLE_TEMP = bool(LevelManager::activeLevel);
  XMLParser parser;
  generator =
      make<GeneratorMain>(parser.Parse(screenscontrol->templates), parser.Parse(screenscontrol->ideas));
  gamecontrol->initialize(this);
  updateMapCameraSettings();
  screenscontrol->initialize(this);
  uicontrol->initialize(this);
  tutorials = make<TutorialControl>();
  tutorials->initialize(screenscontrol->tutorials);
  if (AchievementsControl::self) AchievementsControl::self->SynchronizeAchievementsWithServer();
  Saves::save();
  if (IAPManager::instance) IAPManager::instance->startInitialization();
}

void zn_Level::firstFrame() {
  log("ZNLEVEL FIRST UPDATE " + toText(maps_initialized));
  firstupdate = true;
  gm_Main::self->initialize();
  uicontrol->initializeQuests();
  if (Saves::curSaves->global_zones[0]->state == 0) {
    gm_Main::self->enterZone(0);
    // Not when the program was first started, which made the profile.
    GeneralStatistics::self->timeStartedGame = GameEnter::getCurrentTimeStamp();
  }
  TrainCharacterControl::loadFinishedMissions();
}

static Ref<LevelManager> pointOnMap(int zoneId, int id, bool ofRaids) {
  auto zone = gm_Main::getZoneFromId(zoneId);
  if (!zone) return nullptr;
  return ofRaids ? zone->getRandomPointFromId(id) : zone->getStoryPointFromId(id);
}

static void putCarrierOnPointOf(const LevelDecriptor& mission) {
  auto point = pointOnMap(mission.zoneId, mission.levelId, mission.type == LevelDecriptor::Random);
  if (point && point->button)
    gm_Main::self->putCarrierInGlobalPos(point->button->object->pos() + gm_Main::aboveAPoint);
}

/// The game was closed between a battle and the city: its outcome is settled now.
static void recallBattle() {
  // Taken out of the profile before the tests, so that a later call does not settle it again. A
  // level that is still active wins over the saved outcome.
  auto outcome = std::exchange(Saves::curSaves->outcome, nullptr);
  if (!outcome || LevelManager::activeLevel) return;
  auto point = pointOnMap(outcome->zone, outcome->point, outcome->raid);
  if (!point) return;
  LevelManager::activeLevel = point->getLevelDescriptor();
  LevelManager::activeLevel->recallOutcome(*outcome);
}

void zn_Level::secondFrame() {
  // Whatever goes wrong with the last battle, the city must open.
  bool goOn = true;
  // goOn keeps its true if this breaks off, so the rest of the set-up still runs.
  world().attempt("coming home", [&] {
    recallBattle();
    if (auto mission = LevelManager::activeLevel)
      goOn = returnFromBattle(mission);
    else if (Saves::curSaves->current_tutorial >= 0 && !IGNORE_TUTORIALS)
      tutorials->loadTutorialFromSave();
  });
  if (!goOn) return;
  tellQuests(quest_Event("zeroTrigger"));
  // The quests are checked when the flag was still unset; the exchange sets it for the scenes that
  // follow.
  if (!std::exchange(GameEnter::FIRST_UPDATE_ACHIEVED, true)) QuestControl::self->checkActiveQuests();
  if (auto panel = LoadingPanel::self; panel && panel->ddd) panel->panelRemoving = true;
  actions_counter = 0;
  if (QuestControl::self->isQuestFinished("z1q2")) QuestControl::isQuestZ1Q2Finished = true;
  // Set last: frame tests it right after this returns, so live already runs in the same frame.
  started = true;
  log("ZNLEVEL SECOND UPDATE");
}

// A lost level is settled and dropped here, while a won or endless one is handed to screenscontrol
// to finish. A test level leaves before its result is looked at.
bool zn_Level::returnFromBattle(const Ptr<LevelDecriptor>& mission) {
  screenscontrol->showGlobalMap();
  LOADED_FROM_BATTLE_TEMP = false;
  putCarrierOnPointOf(*mission);
  if (mission->isTestLevel) return false;
  if (mission->type == LevelDecriptor::Endless) {
    screenscontrol->finishMissionInfinite();
  } else if (mission->result == LevelDecriptor::Won) {
    screenscontrol->finishMission(false);
  } else if (mission->result == LevelDecriptor::Lost) {
    mission->defeatMission();
    LevelManager::activeLevel = nullptr;
    log("Lost level");
  } else {
    log("Leevl manager with 0 result");
  }
  return true;
}

// --- every frame ------------------------------------------------------------------------------------

void zn_Level::frame() {
  // One stage a frame: the second never falls into the frame of the first, and it waits for both
  // cameras however long they take. GameEnter is updated meanwhile, the city is not.
  if (!firstupdate)
    firstFrame();
  else if (!started && maps_initialized >= 2)
    secondFrame();
  GameEnter::self->update();
  if (started) live();
}

void zn_Level::live() {
  tutorials->update();
  QuestControl::self->update();
  uicontrol->updateUI();
  screenscontrol->vUpdate();
  gamecontrol->update();
  // The managers above are still updated while a battle is being loaded; messages, offers, the map
  // and the pointer are not.
  if (started_loading_level) return;

  tellWhatIsLeft();
  tellOfFailedSave();
  actions_counter += world().dt;
  if (actions_counter >= Constants::ACTIONS_CHECK_TIME) {
    actions_counter = 0;
    checkActions();
  }
  touchListener();
  gm_Main::self->gm_Update();
  if (!gm_Main::self->onScreen) panAndZoom();
}

// Cleared after the frame's steps, so that during them it can still be seen who has taken the
// pointer.
void zn_Level::lateFrame() { gamecontrol->clearClicks(); }

void zn_Level::onQuit() { GeneralStatistics::self->shiftLasSessionTime(); }

void zn_Level::tellWhatIsLeft() {
  auto& profile = *Saves::curSaves;
  // Waits until no window is open or queued. game_finished is saved with the message, so it is
  // shown once for a profile.
  if (profile.game_finished || !profile.queue_windows.empty() || screenscontrol->hasWindowsOnScreen()) return;
  if (!QuestControl::self->isQuestFinished("z14q7")) return;
  screenscontrol->showMessage("msg_credits", false);
  profile.game_finished = true;
  Saves::save();
}

/// Not into a tutorial, which would end by it.
void zn_Level::tellOfFailedSave() {
  if (Saves::outcome != Saves::Failed || TUTORIAL_MODE || screenscontrol->hasWindowsOnScreen()) return;
  screenscontrol->showMessage("msg_cantsave");
  // Marked as told, or the message would come back as soon as its window was closed.
  Saves::outcome = Saves::FailureTold;
}

void zn_Level::handleHotKey(const HotKey& key) {
  if (TUTORIAL_SCROLL_BLOCK || gm_Main::self->onScreen) return;
  if (key.action == "return") screenscontrol->showOptions();
  if (key.action != "globalmap") return;
  uicontrol->hideTooltips();  // as a tap on the same button would
  screenscontrol->showGlobalMap();
}

// --- offers -----------------------------------------------------------------------------------------

/// For those who bought several times, but little.
static bool isUltrapackDue(const SavesProfile& profile, const descr_Action& pack) {
  auto& statistics = *GeneralStatistics::self;
  if (statistics.cash_goods_bought < Constants::ULTRAPACK_GOODS_TO_BUY_TO_OPEN || profile.boughtUltraPack)
    return false;
  // Without a store manager the limit is 1000. The limit itself still qualifies: an income of 1000
  // passes, 1001 does not.
  float threshold = IAPManager::instance ? pack.getUltrapackIncomeThreshold() : 1000;
  return statistics.income_cash_from_user <= threshold &&
         GameEnter::self->curdate - profile.last_ultrapack_time > Constants::ULTRAPACK_DELAY;
}

static bool isGemSaleDue(const SavesProfile& profile) {
  double now = GameEnter::self->curdate;
  // next_gems_time is a span, not a date: with the last sale at 1000 and a span of 600, the next
  // is due from 1600 on. A starter pack time of 0 rules the sale out, and so does reaching the
  // maximum count.
  return profile.hadStarterPack && profile.last_starterpack_time != 0 &&
         now - profile.last_starterpack_time >= Constants::GEMSACTION_START_DELAY &&
         now - profile.last_gems_time >= profile.next_gems_time &&
         profile.action_gems_count < Constants::GEMSACTION_MAX_COUNT;
}

void zn_Level::checkActions() {
  auto& profile = *Saves::curSaves;
  // Both offers may start in the same check; the profile takes each one and the flag tells the
  // interface.
  auto offer = [&](const descr_Action& action) {
    profile.addAction(action);
    uicontrol->update_actions = true;
  };
  if (auto pack = GameEnter::self->getActionByName("ultrapack"); isUltrapackDue(profile, *pack)) offer(*pack);
  if (isGemSaleDue(profile)) offer(*GameEnter::self->getActionByName("gemsaction"));
}
