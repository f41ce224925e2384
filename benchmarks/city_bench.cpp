// The fully grown city: a step should take under 0.3 ms, and coming home from a battle under half a second.
// With the map shown and six trains running a step has the same 0.3 ms; catching up after thirty days, 100
// ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "battle/rules/LevelDecriptor.hpp"
#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"

namespace {

/// Every zone open, every quest done, every building at its top level, and no window in the way.
class GrownCity {
 public:
  GrownCity() {
    theLog().clear();
    theLog().quiet = true;
    world().reset();
    library().clear();
    library().loadFolder(Files::content() + "/scenes");
    Files::setData(folder_);
    GameEnter::self = &data_;
    GameEnter::initialized = true;
    data_.curdate = Clock::now();
    Saves::deInitialize();
    Saves::load();
    data_.localization_control = make<LocalizationControl>(TextAsset{"texts/"});
    data_.prepareAchievements({"data/achievements"});
    data_.prepareShopItems({"data/shopitems"});
    data_.prepareActions({"data/actions"});
    world().spawn("shellservices");
    enter();
    grow(*Saves::curSaves);
    data_.deInitialize();
    enter();
  }
  ~GrownCity() {
    world().reset();
    GameEnter::initialized = false;
    Saves::deInitialize();
    std::filesystem::remove_all(folder_);
  }

  /// From the loading of the scene to its first living step.
  static void enter() {
    world().loadScene("zone1");
    world().step();
    for (int frame = 0; frame < 10 && !zn_Level::self->started; ++frame) world().step();
  }

 private:
  static void grow(SavesProfile& profile) {
    for (auto& zone : profile.global_zones) zone->state = 1;
    for (auto* building : zn_Level::self->backMap->all<zn_Building>())
      if (building->save) building->save->l = int(building->description->upgrades.size()) + 1;
    profile.quest.clear();
    auto story = XMLParser().Parse(zn_ScreensControl::self->questsxml);
    for (auto& quest : story.first("quests").all("quest"))
      profile.quest.emplace_back(make<sav_Quest>())->nm = *quest->GetValue("@title");
    profile.event1 = profile.event2 = profile.event3 = 2;  // played
    for (int id = 1; id <= 11; ++id) profile.finished_tutorials.push_back(id);
    profile.current_tutorial = noTutorial;
    profile.queue_windows.clear();
    profile.last_daily_pickup = 1e6;
    profile.game_finished = profile.DontShowRateUs = true;
  }

  std::filesystem::path folder_ = std::filesystem::temp_directory_path() / "lanthorn-city-bench";
  GameEnter data_;
};

void GrownCityStep(benchmark::State& state) {
  GrownCity city;
  for (int frame = 0; frame < 300; ++frame) world().step();  // until every chimney smokes
  if (theLog().errors() > 0 || zn_GameControl::self->GUIOpened)
    state.SkipWithError("the city is not at rest");
  for (auto _ : state) world().step();
}
BENCHMARK(GrownCityStep)->Unit(benchmark::kMillisecond);

/// With the settling of a lost battle and its saves; without fades and without drawing.
void ComingHome(benchmark::State& state) {
  GrownCity city;
  for (auto _ : state) {
    LevelManager::activeLevel = make<LevelDecriptor>();
    LevelManager::activeLevel->result = LevelDecriptor::Lost;
    GrownCity::enter();
  }
}
BENCHMARK(ComingHome)->Unit(benchmark::kMillisecond)->UseRealTime();

/// From the call to the end of its first step, which should take 16 ms at most; without drawing.
void OpeningAWindow(benchmark::State& state, void (*open)(zn_ScreensControl&)) {
  GrownCity city;
  auto& screens = *zn_ScreensControl::self;
  for (auto _ : state) {
    open(screens);
    world().step();
    state.PauseTiming();
    while (screens.hasWindowsOnScreen()) {
      screens.closeAllWindows();
      world().step();
    }
    state.ResumeTiming();
  }
}

using Screens = zn_ScreensControl;
constexpr std::pair<const char*, void (*)(Screens&)> largeWindows[] = {
    {"options", [](Screens& s) { s.showOptions(); }},
    {"shop", [](Screens& s) { s.showMainShop(Screens::ResourcesTab); }},
    {"gunroom", [](Screens& s) { s.showCarrierArmory(); }},
    {"tower", [](Screens& s) { s.showCarrierWindow(); }},
    {"storage", [](Screens& s) { s.showMansion(1); }},
    {"quests", [](Screens& s) { s.showMansion(2); }},
    {"upgrade", [](Screens& s) { s.showUpgradeBuilding(zn_GameControl::self->storage); }},
    {"briefing", [](Screens& s) { s.showBriefieng(gm_Main::getZoneFromId(13)->storyMissionPoints.at(0)); }}};

[[maybe_unused]] const bool windowsRegistered = [] {
  for (auto [name, open] : largeWindows)
    benchmark::RegisterBenchmark((std::string("OpeningAWindow/") + name).c_str(), OpeningAWindow, open)
        ->Unit(benchmark::kMillisecond)
        ->Iterations(20);
  return true;
}();

// --- the map ----------------------------------------------------------------------------------------

/// Three errands and three factory trips, a minute old, to and from the farthest zones.
void sendSixTrains() {
  SavesProfile& profile = *Saves::curSaves;
  auto& trains = *gm_Main::self->trainpool;
  for (auto& train : std::vector(trains.active_trains)) train->clearFromMission();
  profile.trainworks.clear();
  profile.plant_trains.clear();
  double began = GameEnter::self->curdate - 60;
  for (int i = 0; i < 3; ++i) {
    profile.trainworks.push_back(make<sav_TRWork>(11 + i, began, i, 100));
    profile.addTrainPlantMission(make<sav_TRPlant>(11 + i, 0, began));
  }
  trains.checkTrainsAmount();
}

void MapStepWithSixTrains(benchmark::State& state) {
  GrownCity city;
  zn_ScreensControl::self->showGlobalMap();
  world().step();
  sendSixTrains();
  for (auto _ : state) world().step();
  auto& trains = gm_Main::self->trainpool->active_trains;
  state.counters["running"] =
      double(std::ranges::count_if(trains, [](auto& train) { return train->moving(); }));
}
// Five minutes of the game: none of them has arrived by then.
BENCHMARK(MapStepWithSixTrains)->Unit(benchmark::kMillisecond)->Iterations(5 * 60 * 60);

/// The window gets its focus back: all trains are home, every offer has run out, and each of that is saved.
void CatchingUpAfterThirtyDays(benchmark::State& state) {
  GrownCity city;
  world().step();
  for (auto _ : state) {
    state.PauseTiming();
    sendSixTrains();
    Clock::set(Clock::now() + 30 * 86400.0);
    state.ResumeTiming();
    world().step();
    world().tellFocus(true);
    world().step();
  }
  Clock::release();
}
BENCHMARK(CatchingUpAfterThirtyDays)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(10);

}  // namespace
