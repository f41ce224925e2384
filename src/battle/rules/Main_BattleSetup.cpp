// How a battle begins, and begins again.
#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSWButton.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/InputControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/generators/GeneratorTemplateDescr.hpp"
#include "battle/rules/generators/InfiniteGenerator.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/stage/Background.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/weapons/bullets/mBulletBase.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/games/AchievementsControl.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/sound/GameMusic.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/sound/SoundsLibrary.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "worldmap/missions/LevelManager.hpp"

/// Seconds before the tower lands.
static constexpr float startDelay = 1.5f;

// Publishes the battle in `self`, from which the Model constructor takes its `level`, so this must
// run before a model of this battle is made.
void Main_Battle::created() {
  self = this;
  gametime = 0;
  cameramain = world().named("cameraMain")->get<battleMainCamera>();
  leveldesc = LevelManager::activeLevel;
  if (!background) {
    if (auto found = world().named("background")) background = found->get<Background>();
    // The borders are static in wPlatoon and outlive a battle. They are therefore written in both
    // cases: without a band of its own, which equal top and bottom values also stand for, the
    // originals come back instead of the last landscape's values.
    bool ownBand = background && background->battlefield_bot != background->battlefiled_top;
    wPlatoon::borderTop = ownBand ? background->battlefiled_top : wPlatoon::originBorderTop;
    wPlatoon::borderBottom = ownBand ? background->battlefield_bot : wPlatoon::originBorderBottom;
  }
  if (AchievementsControl::self) AchievementsControl::self->LocateAchievementPanel();
}

void Main_Battle::start() {
  // Comes first because it moves the clips out of the music scene's object and then destroys that
  // object.
  fillSoundLibrary();
  tutorial_control->initialize();
  readDocuments();
  // Must exist before initializeStartGameParameters below, which uses it at once and hands it the
  // waves to build. The documents are read earlier still, so that the templates and ideas are
  // there by then.
  gamecontrol = ::make<GameControl_battle>(this);
  inputcontrol = ::make<InputControl_battle>(this);
  if (dustparticle) dustparticle->stop();
  uicontrol = world().named("battle_ui")->get<UIControl_battle>();
  screenscontrol->initialize(this);
  Rect view = cameramain->cam->view();
  log("CamerarealRect " + toText(view.x) + "," + toText(view.y) + " " + toText(view.w) + "x" +
      toText(view.h) + " LeftBoud: " + kindOf<vec3>().print(&leftBound));
  initializeStartGameParameters(false);
  uicontrol->initialize(this);
  // Set last, when controls, screens and the mission's rules are all in place. A restart sets it
  // in StartLevelAfterReset instead.
  prepared = true;
}

void Main_Battle::readDocuments() {
  XMLParser parser;
  enemyDescriptions = readRecords<descr_Enemy>(parser.Parse(prefabs->enemyDescriptions), "enemies>0>enemy");
  cannonDescriptions =
      readRecords<descr_Cannon>(parser.Parse(prefabs->cannonDescriptions), "cannons>0>cannon");
  templateDescriptions = readRecords<GeneratorTemplateDescr>(parser.Parse(prefabs->templateDescriptions),
                                                             "templates>0>template");
  // Has to follow the line that fills templateDescriptions: each class of an idea collects the
  // templates whose type equals its name, and a class that finds none is removed.
  ideasDescriptions = GeneratorIdea::readAll(parser.Parse(prefabs->ideasDescriptions), templateDescriptions);
}

// Shared by start and ResetLevel; `from_reset` changes only what is reported. The game control
// resets itself first, since the set-up that follows writes waves and bonus flags into it.
void Main_Battle::initializeStartGameParameters(bool from_reset) {
  gamecontrol->initializeStartGameParameters();
  mission_time = curwave_time = 0;
  if (leveldesc) {
    setUpMission();
    // Sits between the two steps on purpose: the report carries the bonuses as the player chose
    // them, while grantPermanentBonuses afterwards clears the choices that are no longer owned.
    // That step in turn needs the challenge info which setUpMission loads.
    if (AnalyticsControl::self) reportStart(from_reset);
    grantPermanentBonuses();
  } else {
    setUpTest();
  }
  waiting_counter = startDelay;
}

void Main_Battle::setUpMission() {
  auto& mission = *leveldesc;
  auto& profile = Saves::curSaves;
  bool isStory = mission.type == LevelDecriptor::Story;
  // Both are also open in the missions that teach them, once the player has learned them there.
  is_laser_unlocked = profile && profile->isLaserOpened();
  if (isStory && mission.zoneId == 1) is_laser_unlocked |= tutorial_control->isTowerTutorialFinished();
  is_ms_unlocked = profile && profile->isGunMSOpened();
  if (isStory && mission.zoneId == 0 && mission.levelId == 1)
    is_ms_unlocked |= profile && profile->battle_tutorials[btut_Control::cannonss];

  mission_target = mission.mission_target;
  mission_target_value = mission.mission_target_value;
  // Story and challenge missions come from a level document, random ones from a generated
  // description and endless ones from the game control alone, so levelXml is read for the first
  // two types only.
  switch (mission.type) {
    case LevelDecriptor::Story:
    case LevelDecriptor::Challenge:
      readLevel(mission.levelXml, mission.type == LevelDecriptor::Challenge);
      break;
    case LevelDecriptor::Random: gamecontrol->startFromRandomLevel(*mission.levelRandom); break;
    case LevelDecriptor::Endless: gamecontrol->startFromInfinite(); break;
  }
}

void Main_Battle::readLevel(const TextAsset& asset, bool isChallenge) {
  XMLNode document = XMLParser().Parse(asset);
  const XMLNode& level = document.first("level");
  // The challenge info is made anew on each load, and before the bonuses are granted, because its
  // presence is what makes grantPermanentBonuses prefer the level's own bonuses to the player's.
  if (isChallenge) {
    levelchallenge = ::make<LevelChallengeInfo>();
    levelchallenge->loadFromXml(level.first("challengeinfo"), true);
  }
  gamecontrol->startFromXML(level.all("wave"));
}

// Used when no mission was chosen: plays the first level of the prefabs with both weapons open.
// The bonus flags are set here directly because grantPermanentBonuses needs a mission and is not
// called.
void Main_Battle::setUpTest() {
  mission_target = 0;
  mission_target_value = 0;
  is_ms_unlocked = is_laser_unlocked = true;
  if (!TEST_LOCALIZATION_ASSET.name.empty())
    test_localization = ::make<LocalizationControl>(TEST_LOCALIZATION_ASSET);
  readLevel(prefabs->levels.at(0), TEST_CHALLENGE);
  gamecontrol->perm1 = true;
  gamecontrol->perm3 = TEST_INFINITE_PARATROOPERS;
}

// --- permanent bonuses ------------------------------------------------------------------------------

void Main_Battle::grantPermanentBonuses() {
  auto& rules = *gamecontrol;
  auto& mission = *leveldesc;
  // A challenge dictates its bonuses, whatever the player chose or owns, and opens the laser if it
  // hands out any. An endless mission takes neither branch, so its flags stay as the game control
  // already has them.
  if (levelchallenge) {
    rules.perm1 = levelchallenge->perm1;
    rules.perm2 = levelchallenge->perm2;
    rules.perm3 = levelchallenge->perm3;
    is_laser_unlocked |= levelchallenge->laser_count > 0;
  } else if (mission.type != LevelDecriptor::Endless) {
    // Only what was chosen and is still owned; it is used up when the mission is settled.
    auto grant = [&](bool& chosen, size_t bonus) {
      // `chosen` is a reference into the mission, so a refused choice is cleared there too and
      // stays cleared at the next restart. For example, perm2active with a count of 0 turns false
      // both in the mission and in the rules. The count itself is not lowered here.
      auto player = PlayerInfo::self;
      chosen = chosen && player && player->bonuses[bonus] && player->bonuses[bonus]->count() > 0;
      return chosen;
    };
    rules.perm1 = grant(mission.perm1active, 0);
    rules.perm2 = grant(mission.perm2active, 1);
    rules.perm3 = grant(mission.perm3active, 2);
  }
  slowEnemies(rules.perm2);
}

void Main_Battle::slowEnemies(bool on) {
  // Written in both cases, so that a restart without the bonus does not keep the slowing of the
  // run before.
  gamecontrol->PERM2_SLOW_EFFECT = on ? Constants::ENEMY_SLOW_EFFECT : 1;
  if (on && background) background->showPerm2Sprites();
}

// --- reports ----------------------------------------------------------------------------------------

void Main_Battle::reportStart(bool from_reset) const {
  // Neither the mission nor the analytics service is tested here; initializeStartGameParameters
  // calls this only when both exist.
  auto& mission = *leveldesc;
  auto& analytics = *AnalyticsControl::self;
  using Strike = gui_battleSWButton;
  // Gives 0 when there is no GameEnter or it knows no bonus of that code, so a report can still be
  // sent.
  auto charges = [](int code) {
    auto bonus = GameEnter::self ? GameEnter::self->getBonusByCode(code) : nullptr;
    return bonus ? bonus->count() : 0;
  };
  ReportParameters which = {{"id", mission.ordinal_id}, {"name", mission.ordinal_name}};
  switch (mission.type) {
    case LevelDecriptor::Story:
      // A restart leaves the case early, so that it counts neither as a new start nor as progress
      // through the levels.
      if (from_reset) {
        analytics.ReportCustomEvent("level_restart", which);
        break;
      }
      analytics.ReportLevelStart(mission.ordinal_id, mission.ordinal_name, charges(Strike::Victor),
                                 charges(Strike::Elizabeth), charges(Strike::Vor), mission.perm1active,
                                 mission.perm2active, mission.perm3active);
      analytics.ReportCensusProgressionEvent("Start", "RedLevels",
                                             "Level" + std::to_string(mission.ordinal_id), "", 0);
      break;
    case LevelDecriptor::Challenge:
      analytics.ReportCustomEvent(from_reset ? "level_challenge_restart" : "level_challenge_start", which);
      break;
    case LevelDecriptor::Random: {
      ReportParameters details = {{"name", mission.ordinal_name},
                                  {"isFactory", mission.getFactoryItemForAnalytics()}};
      // Charges and chosen bonuses are added for a first start only; a restart reports just the
      // name and the factory item.
      if (!from_reset)
        details.insert({{"Artillery", charges(Strike::Victor)},
                        {"Lightning", charges(Strike::Elizabeth)},
                        {"Rockets", charges(Strike::Vor)},
                        {"Bonus1", mission.perm1active},
                        {"Bonus2", mission.perm2active},
                        {"Bonus3", mission.perm3active}});
      analytics.ReportCustomEvent(from_reset ? "level_random_restart" : "level_random_start", details);
      break;
    }
    case LevelDecriptor::Endless:
      analytics.ReportCustomEvent("level_endless_start", {{"rank", mission.infinite_difficulty}});
      break;
  }
}

// --- the first wave, and music ----------------------------------------------------------------------

void Main_Battle::startBattle() {
  battle_started = true;
  // A test run has no mission and ends here, without battle music or a mission timer.
  if (!leveldesc) return;
  if (radioGame) radioGame->dispose();
  playBattleMusic();
  if (mission_target == LevelDecriptor::holdOut) uicontrol->showTimeMission();
}

/// The landscape and the music scene bring their clips along.
void Main_Battle::fillSoundLibrary() {
  auto holder = GameMusic::instance;
  log("Current gamemusic instance " + (holder ? holder->object->name : "none"));
  // Without a sound manager there is nowhere to put the clips, so the music holder is left alive.
  if (!SoundManager::instance) return;
  auto& clips = SoundManager::instance->audioLib->sounds;
  if (holder) {
    log("Loading instance music into SoundManager " + kindOf<const Sound*>().print(&holder->music));
    // The clip has to be copied out before the next step destroys the object that carries it.
    clips.battleMusic() = holder->music;
    world().destroy(holder->object);
  }
  if (background) clips.ambience() = background->ambient_sound;
}

void Main_Battle::playBattleMusic() {
  if (!SoundManager::instance) return;
  // The library may have no battle music, for instance when no music scene brought any; then
  // nothing is started.
  if (auto* music = SoundManager::instance->audioLib->sounds.battleMusic())
    SoundManager::playLoop(music->name, 0.1f, false);
}

void Main_Battle::updateMusic() {
  auto sounds = SoundManager::instance;
  // Copies the current setting to the source itself, so that a changed volume also reaches music
  // that is already playing.
  if (sounds && sounds->audioSrcMusic) sounds->audioSrcMusic->volume = SoundManager::musicVolume();
}

// --- restart ----------------------------------------------------------------------------------------

void Main_Battle::removeBullets() {
  // The member list is emptied before the first dispose, so a bullet that reaches back into
  // `bullets` while it goes can't disturb this loop.
  for (auto& bullet : std::exchange(bullets, {})) bullet->dispose();
}

// Ends the running battle without freeing the models themselves: enemies and bullets are disposed
// and leave their lists, but the owning store is thinned out later, in ResetLevel.
void Main_Battle::clearMainArrays() {
  for (auto& enemy : std::exchange(enemies, {})) enemy->dispose();
  removeBullets();
  mission_time = 0;
  prepared = battle_started = first_update = TUTORIAL_ACTIVE = false;
  if (dustparticle) dustparticle->object->setActive(false);
  tutorial_control->unbindLeveledTutorials(leveldesc.get());
}

// Rebuilds the battle in place. Old state is cleared first, then the rules are set up as in
// `start`, and the interface follows last. `prepared` stays false until StartLevelAfterReset.
void Main_Battle::ResetLevel() {
  clearMainArrays();
  gamecontrol->clearGameControl();
  cameramain->initializeStartGameParameters();
  tower->clearTower();
  retired_.clear();
  // Drops the owners only after clearMainArrays has disposed enemies and bullets, because dispose
  // is what frees a view. The tower is kept, as it was merely cleared and goes on into the next
  // run.
  std::erase_if(models_, [&](auto& model) { return model.get() != tower.get(); });
  towerView->initializeStartGameParameters();
  initializeStartGameParameters(true);
  uicontrol->initializeStartGameParameters();
}

// Second half of a restart: ResetLevel has left `prepared` false, and this sets it again.
void Main_Battle::StartLevelAfterReset() {
  SoundManager::restoreSmooth();
  prepared = true;
}
