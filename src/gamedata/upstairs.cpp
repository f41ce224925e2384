/*
 * Carries calls from the game data to the live objects of the city, the battle, the map and the
 * windows, reached through their static `self` pointers. Many functions test that pointer and do
 * nothing, or return an empty result, when the object is absent. Others use it directly and need
 * the caller to know that the city or battle is loaded. The two record functions at the top copy
 * generated missions and quest tasks into their saved form.
 */
#include "gamedata/upstairs.hpp"

#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/generators/GeneratorMission.hpp"
#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/saves/zn_queueWindDescriptor.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "meta/armory/tower/gui_windCarrier.hpp"
#include "meta/buildings/halls/gui_windFuelFactory.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"

// --- saved records that are made of things upstairs ---------------------------------------------------

void sav_MisRandom::saveMission(const GeneratorMission& mission) {
  // Waves are appended, so the record should start with none; the other fields are overwritten.
  for (size_t i = 0; i < mission.waves.size(); ++i) w.push_back(mission.getWave(int(i)));
  recon = mission.reconnaisance;
  life = mission.lifeamounts;
  power = mission.totalunits;
}

sav_Quest::sav_Quest(const quest_Description& quest) : nm(quest.name), st(quest.state) {
  for (auto& description : quest.tasks)
    if (description->doesNeedSave) {
      // The description and the saved quest get the same record, so progress counted through one
      // is seen through the other. Tasks that need no saving are skipped, so positions in `task`
      // may differ from those in quest.tasks; match them by id.
      description->save = make<sav_QT>(description->id, 0, uint8_t(0));
      task.push_back(description->save);
    }
}

namespace upstairs {

// --- documents ----------------------------------------------------------------------------------------

bool isCityLoaded() { return zn_Level::self; }

// Needs a loaded city, which isCityLoaded() tells. A document without a case of its own gets the
// offers' asset.
const TextAsset& cityDocument(Document document) {
  auto& holder = *zn_Level::self->screenscontrol;
  switch (document) {
    case Document::Enemies: return holder.enemies;
    case Document::Zones: return holder.zones_texts;
    case Document::Items: return holder.itemsxml;
    case Document::Cannons: return holder.cannons;
    case Document::Errands: return holder.missions_texts;
    case Document::TechsAndBuildings: return holder.techsnbuilds;
    case Document::Achievements: return holder.achievements_xml;
    case Document::Quests: return holder.questsxml;
    case Document::Dialogs: return holder.dialogxml;
    case Document::Shop: return holder.shopitemxml;
    default: return holder.actionsasset;
  }
}

// Works only while Main_Battle::self is set, as it is used without a test.
Ptr<descr_Cannon> battleCannonNamed(const std::string& name) {
  return Main_Battle::self->getCannonDescriptionFromName(name);
}

// --- quests and tutorial ------------------------------------------------------------------------------

void tellQuests(const char* event, std::string name, int result) {
  quest_Event news(event);
  news.name = std::move(name);
  news.result = result;
  ::tellQuests(news);
}

// Before the quest control exists the answer is false, so false does not prove that the quest is
// unfinished.
bool isQuestFinished(std::string_view name) {
  return QuestControl::self && QuestControl::self->isQuestFinished(name);
}
bool isQuestActive(std::string_view name) {
  return QuestControl::self && QuestControl::self->isQuestActive(name);
}

void tellTutorial(const char* event, std::string value, int count) {
  ::tellTutorial({event, std::move(value), 0, count});
}

// --- windows ------------------------------------------------------------------------------------------

static Ref<zn_UIControl> cityInterface() { return zn_Level::self ? zn_Level::self->uicontrol : nullptr; }
// Empty when either the city, its interface or the bar is missing, so callers need a single test.
static Ref<gui_TopPlank> topBar() { return cityInterface() ? cityInterface()->topplank : nullptr; }
static bool isOnScreen(std::string_view window) {
  return zn_ScreensControl::self && zn_ScreensControl::self->isOnScreen(window);
}

// Puts the announcement in the window queue instead of opening it. Without a screens control it is
// dropped, not kept for later.
void announceLevel(int level) {
  if (!zn_ScreensControl::self) return;
  auto announcement = make<zn_queueWindDescriptor>("levelUp");
  announcement->newlevel = level;
  zn_ScreensControl::self->addWindowToQueue(announcement);
}

void itemsChanged() {
  if (zn_ScreensControl::self) zn_ScreensControl::self->callEventDelegateItemsTableUpdated();
}

void offersChanged() {
  // Only raises a flag; nothing is redrawn within this call.
  if (auto ui = cityInterface()) ui->update_actions = true;
}

void freezeGoldCounter() {
  if (auto bar = topBar(); bar && bar->goldplank) bar->goldplank->block = true;
}

void freezeCoalCounter() {
  // The list may be empty or its first entry unset, so both are tested before the counter is
  // blocked.
  if (auto bar = topBar(); bar && !bar->res_planks.empty() && bar->res_planks[0])
    bar->res_planks[0]->block = true;
}

void fuelWorkFinished() {
  if (gui_windFuelFactory::self) gui_windFuelFactory::self->finishWork();
}

// A tower tech goes to the "carrier" window and any other to "carrArmory", which also needs the
// cannon. A window that is not on screen is told nothing.
void researchFinished(const Ptr<descr_Techs>& tech, const Ptr<pi_CannonGlobal>& cannon) {
  if (!tech->is_tower_tech() && isOnScreen("carrArmory"))
    gui_windArmoryCarrier::self->finishWork(cannon, tech);
  if (tech->is_tower_tech() && isOnScreen("carrier")) gui_windCarrier::self->finishWork(tech);
}

void gunPlacesChanged() {
  if (gui_windArmoryCarrier::self) gui_windArmoryCarrier::self->UpdateTurretsCover();
}

void refreshWindows() {
  if (zn_ScreensControl::self) zn_ScreensControl::self->refreshWindows();
}

// The bubble needs both the station and the city interface, but the gun places are refreshed in
// either case.
void showGunArriving(const Ptr<descr_Cannon>& cannon) {
  auto station = zn_GameControl::self ? zn_GameControl::self->trainstation : nullptr;
  if (station && cityInterface()) {
    Object* icon = station->icon_guns->object;
    cityInterface()->addTrainstationGunBubble(icon->pos(), icon, cannon);
  }
  gunPlacesChanged();
}

// --- the city's buildings -----------------------------------------------------------------------------

bool hasBuildings() { return zn_GameControl::self; }

// Id 100 is the industrial plant; other ids are positions in `minorlabs`. The cast turns a
// negative id such as -1 into a huge number, so it fails the size test and gives null like any id
// past the end.
Ref<zn_Building> buildingById(int buildingid) {
  auto city = zn_GameControl::self;
  if (!city) return nullptr;
  if (buildingid == 100) return city->industrial_plant;
  return size_t(buildingid) < city->minorlabs.size() ? city->minorlabs[size_t(buildingid)] : nullptr;
}

// A building that cannot be found counts as not having the level, even for level 0.
bool buildingHas(int buildingid, int level) {
  auto building = buildingById(buildingid);
  return building && building->level >= level;
}

bool industrialCentreHas(int level) { return buildingHas(100, level); }

// The city must be loaded and the name known, since the result is used at once.
Ptr<descr_Building> describeBuilding(std::string_view name) {
  return zn_GameControl::self->getBuildingByName(name)->description;
}

void showBuildingYard(std::string_view name) {
  auto building = zn_GameControl::self->getBuildingByName(name);
  // An existing yard is kept, so a repeated call does not start construction twice.
  if (!building->building_yard) building->startConstruction();
}

void buildingFinished(std::string_view name, int level) {
  auto building = zn_GameControl::self->getBuildingByName(name);
  building->stopConstruction();
  // The level is set to the given value, not raised by one, so repeating the call cannot add a
  // level.
  building->level = level;
}

bool isCityFullyUpgraded() { return zn_GameControl::self->checkCityFullyUpgraded(); }

// --- the map ------------------------------------------------------------------------------------------

static Ptr<TrainMission> errandOf(int id) {
  // As in buildingById(), the cast makes a negative id fail the range test.
  if (!gm_Main::self || size_t(id) >= gm_Main::self->zones.size()) return nullptr;
  auto zone = gm_Main::self->zones[size_t(id)];
  // An errand without a saved record counts as none, because errandTime() reads the time from that
  // record.
  return zone && zone->trmission && zone->trmission->save ? zone->trmission : nullptr;
}

// An empty result means the zone has no saved errand, which keeps it distinct from a time of 0.
std::optional<double> errandTime(int zone) {
  auto errand = errandOf(zone);
  return errand ? std::optional<double>(errand->save->t) : std::nullopt;
}

void errandReturned(int zone) {
  if (zn_GameControl::self && zn_GameControl::self->trainstation)
    zn_GameControl::self->trainstation->addMissionToFinish(errandOf(zone), false);
}

}  // namespace upstairs
