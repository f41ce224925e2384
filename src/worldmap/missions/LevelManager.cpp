/*
 * Keeps the state of a mission point in step with the profile and with the tower that shows it.
 * Story points and raid points share the class, and the type tells them apart. A point first
 * becomes hidden and free, then takes over its record if there is one. It holds on to that record,
 * so a story point that appears is marked in the profile's own data before saving.
 */
#include "worldmap/missions/LevelManager.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/gm_ZoneMissionPoint.hpp"
#include "worldmap/zones/gm_Factory.hpp"

REGISTER(LevelManager)

bool LevelManager::isRandom() const { return type == LevelDecriptor::Random; }
bool LevelManager::isFactoryMission() const { return factory; }

void LevelManager::initialize(int zoneNumber) {
  zoneid = zoneNumber;
  // The button must know its zone before a raid's countdown can be shown.
  button->initialize();
  button->hide();
  state = 0;
}

// --- story points -----------------------------------------------------------------------------------

void LevelManager::initializeFromSave(const Ptr<sav_Mission>& record, int zoneNumber) {
  zoneid = zoneNumber;
  // Without a record the point stays as it was, apart from its zone.
  if (!record) return;
  storyMission = record;
  state = record->sh;
  record->sh ? button->showImmediately() : button->hide();
  // Comes after showing the tower, because the finished look replaces the clip and picture that
  // were just set.
  if (record->res != 0) setTowerColor(FinishedTowerColor, true);
}

void LevelManager::updateStoryMissionStatus() {
  // A tower that is already growing or standing is left alone, so this can be called again and
  // again.
  if (isRandom() || !button->isGrounded()) return;
  // This name stands for no quest at all: the point appears at once.
  if (start_quest_name == "zeroquest") return startStoryMissionAnimation();
  if (!QuestControl::self->isQuestActive(start_quest_name)) return;
  startStoryMissionAnimation();
  log("Active quest check proceeded");
}

void LevelManager::startStoryMissionAnimation() {
  if (isRandom() || !storyMission) return;  // in a closed zone it waits until that is opened
  // The exchange returns the old value, so state and profile change on the first showing alone.
  if (!std::exchange(storyMission->sh, true)) {
    state = 1;
    Saves::save();
  }
  button->showAnim();
}

void LevelManager::setTowerColor(color tint, bool finished) {
  // An endless mission can be played again and again, so it keeps its look after a result.
  if (finished && type == LevelDecriptor::Endless) return;
  button->sprite->tint = finished ? FinishedTowerColor : tint;
  // The tint decides, not the flag: passing FinishedTowerColor with finished false also gives the
  // finished state.
  if (button->sprite->tint != FinishedTowerColor) return;
  button->tower_under_effect->tint = {0.3f, 0.14f, 0.07f, 1};
  button->setStatusFinished();
}

bool LevelManager::isWaitingToBeWon() const {
  return type != LevelDecriptor::Endless && storyMission && storyMission->sh && storyMission->res == 0;
}

// --- raid points ------------------------------------------------------------------------------------

void LevelManager::initializeFromSave(const Ptr<sav_MisRandom>& raid, int zoneNumber) {
  zoneid = zoneNumber;
  if (raid) loadRandomMission(raid);
}

void LevelManager::loadRandomMission(const Ptr<sav_MisRandom>& raid) {
  randomMission = raid;
  state = 1;
  // A raid without waves is announced and shows its countdown. Once it has waves, the tower grows
  // and can be played.
  raid->w.empty() ? button->setRandomStatusToAttack() : button->setRandomStatusAttacked();
}

void LevelManager::freeFromMission() {
  // The record has to go along with the state, because the button asks for it in each frame on the
  // map.
  randomMission = nullptr;
  state = 0;
  button->hide();
}

bool LevelManager::isReadyForRandomMission() const { return randomMission && !randomMission->w.empty(); }
bool LevelManager::isTargetedForRandomMission() const { return randomMission && randomMission->w.empty(); }
void LevelManager::SetSpriteStatus(bool deactivated) { button->SetSpriteStatus(deactivated); }

static bool isHardMissionWon(int id) {
  // The points of a closed zone may have no record yet, so isOpened is asked before the result is
  // read.
  auto rim = gm_Main::getZoneFromId(gm_ZoneButton::theRim);
  auto point = rim->isOpened ? rim->getStoryPointFromId(id) : nullptr;
  return point && point->storyMission->res != 0;
}

/// The story leads the player to the first factory, which must stay free for that.
static bool isFirstFactoryLesson(const QuestControl& quests) {
  return quests.isQuestActive("z2q1_5") || quests.isQuestFinishing("z2q1_5") ||
         quests.isQuestActive("z2q2") || quests.isQuestStarting("z2q2");
}

bool LevelManager::checkAvailablityForRandomMission() const {
  auto& quests = *QuestControl::self;
  if (!isRandom() || !Saves::curSaves->areRaidsOpened()) return false;
  if (block_after_game && GameEnter::self->isGameFinished()) return false;
  // -1 means that no mission ends the raids here.
  if (linked_hard_mission != -1 && isHardMissionWon(linked_hard_mission)) return false;
  return !(zoneid == 2 && levelId == 2 && isFirstFactoryLesson(quests));
}
