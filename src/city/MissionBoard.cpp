/*
 * Offers the battles open to the player and sets out on the one picked. frame waits for zn_Level
 * to start and then has fill make the rows once. A click goes from the row to setOut, which
 * readies guns and tower and stores the mission in LevelManager::activeLevel. load reads it from
 * there, so it must be set before the fade begins.
 */
#include "city/MissionBoard.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/player/gui_ArmoryCannonAsset.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/loading/FadeInOutScreen.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(MissionRow)
REGISTER(MissionBoard)

// --- what can be played ---------------------------------------------------------------------------------

static int resultOf(int zone, int level) {
  // A mission without a record counts as result 0, which is the same as not won.
  auto record = findBy(Saves::curSaves->global_zones[size_t(zone)]->story, &sav_Mission::id, level);
  return record ? record->res : 0;
}

/// The missions of one type in the order of the story, up to the first one that isn't won yet.
static std::vector<std::pair<Ptr<descr_Zone>, Ptr<descr_StoryMission>>> openMissions(int type) {
  std::vector<std::pair<Ptr<descr_Zone>, Ptr<descr_StoryMission>>> open;
  for (auto& zone : GameEnter::self->zones)
    for (auto& mission : zone->storymissions) {
      if (mission->type != type) continue;
      open.emplace_back(zone, mission);
      // Tested after the mission is added, so the first one not won closes the list: results 3, 2,
      // 0, 0 give three entries. If all are won, the last entry is a won one.
      if (!resultOf(zone->zoneNumber, mission->levelId)) return open;
    }
  return open;
}

/// The one that waits there, or a new one.
static Ptr<LevelDecriptor> raid(const descr_Zone& zone) {
  constexpr int point = 0;
  auto struck = gm_Main::self->getZoneFromId(zone.zoneNumber);
  auto waiting = struck->save().getRandomMissionById(point);
  return LevelManager::getRaidDescriptor(
      zone, waiting ? waiting : struck->generateAndLoadRandomMissionToPoint(point));
}

/// The guns of the player stand on both sides, from the lowest floor up.
static void placeGuns(LevelDecriptor& mission) {
  // Guns from an earlier placing would otherwise stay in the descriptor beside the new ones.
  mission.clearCannons();
  // Two places to a floor; guns beyond that number are left out.
  int place = 0, places = GameEnter::self->tower->floors() * 2;
  for (auto& cannon : GameEnter::self->cannons) {
    if (place == places) break;
    // Places 0 and 1 become (2, 0) and (2, 2), place 2 becomes (3, 0), and so on upwards.
    mission.addCannon(make<gui_ArmoryCannonAsset>(2 + place / 2, place % 2 * 2, cannon));
    ++place;
  }
}

// --- the board ------------------------------------------------------------------------------------------

void MissionBoard::frame() {
  // The exchange runs only once the city has started, so waiting frames don't mark the board as
  // filled.
  if (zn_Level::self->started && !std::exchange(filled_, true)) fill();
}

void MissionBoard::fill() {
  auto story = openMissions(LevelDecriptor::Story), drills = openMissions(LevelDecriptor::Challenge),
       watches = openMissions(LevelDecriptor::Endless);
  // The calls of back() below need all three lists to have an entry.
  if (story.empty() || drills.empty() || watches.empty()) return logError("the zones have no missions");
  auto newest = story.back().first;
  // Comes before the raid is made, which asks gm_Main for the newest zone.
  for (int zone = 0; zone <= newest->zoneNumber; ++zone) gm_Main::self->enterZone(zone);

  auto addMission = [&](auto& offered, const char* kind, const char* icon) {
    add(LevelManager::getLevelDescriptor(*offered.first, *offered.second), kind, icon);
  };
  // False only when the whole story is won, since the list otherwise ends with a mission still to
  // win.
  bool isNew = !resultOf(newest->zoneNumber, story.back().second->levelId);
  addMission(story.back(), "kind_mission", isNew ? "tw_red" : "tw_bronz");
  add(raid(*newest), "kind_raid", "Battle_quest_mini");
  addMission(drills.back(), "kind_drill", "details_small");
  addMission(watches.back(), "kind_watch", "tech_SSTime");
  // The newest mission already has its row, so this begins one before it: four missions give the
  // indices 2, 1, 0, and a single one gives none.
  for (size_t i = story.size() - 1; i-- > 0;) addMission(story[i], "kind_mission", "tw_bronz");
  rows->reposition();
}

void MissionBoard::add(const Ptr<LevelDecriptor>& mission, const char* kind, const char* icon) {
  auto made = world().spawn(row, rows->object);
  std::string number = std::to_string(rows->object->children().size());
  // Zeros pad the number to three digits, so 7 becomes "row007"; unpadded, "row10" would sort
  // before "row2". The min keeps the subtraction from wrapping around with longer numbers.
  made->name =
      "row" + std::string(3 - std::min<size_t>(number.size(), 3), '0') + number;  // the grid sorts by name
  auto entry = made->get<MissionRow>();
  entry->mission = mission;
  made->getBelow<DragScroll>()->view = rows->object->get<ScrollView>();
  entry->icon->set(icon);
  bool paysGold = mission->type != LevelDecriptor::Endless;  // it pays for records
  entry->gold->setText(paysGold ? std::to_string(mission->goldOfChest()) : "");
  made->child("coins")->setActive(paysGold);
  entry->kind->initialize(kind);
  entry->place->initialize("zone" + std::to_string(mission->zoneId) + "_name");
}

void MissionRow::frame() {
  uint32_t now = LocalizationControl::self->curlang_int;
  // Compares and remembers in one go, so the texts are set again once per change of language and
  // not on every frame.
  if (std::exchange(language_, now) == now) return;
  for (auto& text : {kind, place}) text->initialize(std::string(text->curtextid));
}

void MissionRow::onClick() {
  if (auto board = object->getAbove<MissionBoard>()) board->setOut(mission);
}

void MissionBoard::setOut(const Ptr<LevelDecriptor>& mission) {
  auto city = zn_Level::self;
  if (!city->started || city->blocked_interactions()) return;
  SoundManager::playClick_1();
  std::string field = "fon" + std::to_string(mission->mission_environment);
  // Checked before guns, tower or active mission are touched, so a missing battlefield leaves them
  // as they were.
  if (!world().tmpl(field)) return log("there is no battlefield '" + field + "' yet");
  placeGuns(*mission);
  // There is no other place to mend her, and a fallen tower would lose every battle as it lands.
  GameEnter::self->tower->restoreHealth(pi_TowerGlobal::fullRepair);
  LevelManager::activeLevel = mission;
  city->started_loading_level = true;
  // When the fade doesn't take the action on, load is called directly; otherwise the battle would
  // not start.
  if (!FadeInOutScreen::showFadeInOutWithAction(0.6f, this, &MissionBoard::load)) load();
}

void MissionBoard::load() {
  FadeInOutScreen::covered(this, &MissionBoard::load);
  Saves::save();
  LoadingPanel::self->loadLevel("fon" + std::to_string(LevelManager::activeLevel->mission_environment));
}
