// Buildings: their views, works, icons and gold.
#include "city/station/bubbles.hpp"
#include "city/town.hpp"
#include "city/zn_Templates.hpp"
#include "gamedata/documents/descr_Cannon.hpp"

using Buildings = TownTest;

TEST_F(Buildings, EveryLevelOfEveryBuildingHasItsOwnView) {
  playByTouchRules();
  enter();
  auto levelsOf = [&](const std::string& name) {
    // A building starts at level 1 without an upgrade, hence one view more than there are
    // upgrades.
    return data.getBuildingDescriptionByName(name)->upgrades.size() + 1;
  };
  for (auto* building : level().backMap->all<zn_Building>()) {
    const std::string& name = building->object->name;
    if (name == "hightown") continue;
    // Buildings without a record of their own, and the armory, change their look with the great
    // works and so need as many views as those have levels.
    bool follows = !building->save || name == "armory";
    EXPECT_EQ(level().templates->looksOf(name).views->size(), levelsOf(follows ? "IndustrialCenter" : name))
        << name;
  }
}

TEST_F(Buildings, EveryGunHasItsPictureAndUnknownNamesMakeNothing) {
  enter();
  auto& templates = *level().templates;
  for (auto& gun : data.cannonDescriptions) {
    auto picture = templates.createCarrTurret(gun->id);
    // A missing picture is reported as "none", so the test names the gun at fault and goes on with
    // the others.
    EXPECT_EQ(picture ? picture->get<Sprite>()->sprite : "none", gun->name + "_icon")
        << "carrTurrets in city/templates.scene must show the gun " << gun->id << " at that place";
  }
  EXPECT_FALSE(templates.createCarrTurret(int(data.cannonDescriptions.size())));
  EXPECT_FALSE(templates.createCarrTurret(-1));
  EXPECT_FALSE(templates.createView("questcomplete"));
}

TEST_F(Buildings, AreFoundByTheNamesOfTheirRecords) {
  enter();
  // A name without its number finds the first of the row. Names that belong to no record fall back
  // to the great works, and so does "storage", as case matters.
  for (auto [asked, found] : {std::pair("Storage", "Storage"),
                              {"minorlab_sc", "minorlab_sc"},
                              {"TrainQuartal", "TrainQuartal"},
                              {"decor_city_low", "decor_city_low_1"},
                              {"decor_city_low_3", "decor_city_low_3"},
                              {"mansion", "IndustrialCenter"},
                              {"Carrier", "IndustrialCenter"},
                              {"storage", "IndustrialCenter"}})
    EXPECT_EQ(city().getBuildingByName(asked)->object->name, found);
}

TEST_F(Buildings, AWorkShowsItsYardAcrossARestartAndEndsByTheClock) {
  profile().storage->l = 2;
  enter();
  double seconds = startWork(city().storage);
  // The 100 seconds pass while the game is closed, which is why only the rest has to pass below.
  restart(100);
  auto storage = city().storage;
  EXPECT_TRUE(storage->building_yard);
  // While the yard stands, the building itself shows no view.
  EXPECT_EQ(viewOf(storage), "");
  EXPECT_FALSE(storage->building_icon->shown());
  EXPECT_EQ(storage->infotext->text, Utilities::formatTimestamp(*storage->workTimeLeft()));

  passTime(seconds - 100);
  EXPECT_FALSE(storage->building_yard);
  EXPECT_EQ(viewOf(storage), "warehouse_3");
  EXPECT_FALSE(storage->infotext->object->active());
  EXPECT_TRUE(storage->object->getBelow<zn_constructionSmoke>());
  // The smoke outlives the yard for a moment and must then remove itself.
  game.seconds(2);
  EXPECT_FALSE(storage->object->getBelow<zn_constructionSmoke>());
}

TEST_F(Buildings, OnlyTheLastMinuteOfAWorkIsFree) {
  profile().storage->l = 2;
  enter();
  auto storage = city().storage;
  // Leaves 70 seconds of work, just too many to be free, so the tap raises the question about gems
  // and the level stays at 2.
  passTime(startWork(storage) - 70);
  EXPECT_FALSE(storage->building_yard->icon_free_construciton->shown());
  tapOn(storage);
  EXPECT_EQ(storage->level, 2);
  // 70 - 15 leaves about 55 seconds, inside the free minute.
  passTime(15);
  game.play("tap 480,560\nwait 30");  // the question about gems goes
  EXPECT_TRUE(storage->building_yard->icon_free_construciton->shown());
  // Taken after the question is closed, so that equal gems prove the second tap cost nothing.
  int gems = player().cashTotal();
  tapOn(storage);
  EXPECT_EQ(storage->level, 3);
  EXPECT_EQ(player().cashTotal(), gems);
}

TEST_F(Buildings, TheTownGrowsWithTheGreatWorks) {
  enter();
  // Only the great works are built here; the other views must follow without any work of their
  // own.
  passTime(startWork(city().industrial_plant));
  game.seconds(4);
  EXPECT_EQ(viewOf(city().industrial_plant), "works_2");
  EXPECT_EQ(viewOf(city().armory), "gunroom_2");
  EXPECT_EQ(viewOf(city().carrier), "berth_2");
  EXPECT_EQ(viewOf(city().mansion), "keepershouse_2");
  EXPECT_EQ(viewOf(city().road), "streets_2");
  EXPECT_EQ(viewOf(city().city_low_decors[2]), "steamer_2");
  EXPECT_EQ(viewOf(city().fuelfactory), "press_2");
}

TEST_F(Buildings, ThePressCountsOnlyUnderTheTouchRules) {
  enter();
  // Sets every building that has a record to its top level, except the press, to show that it is
  // not counted under the desktop rules.
  for (auto* building : level().backMap->all<zn_Building>())
    if (building->save && building != city().fuelfactory)
      building->save->l = int(building->description->upgrades.size()) + 1;
  game.step();
  EXPECT_TRUE(city().checkCityFullyUpgraded());
  EXPECT_FALSE(city().storage->building_icon->shown());
  // This switches to another profile, so the levels set above are gone and have to be set again.
  playByTouchRules();
  restart();
  // The works jump to level 6, yet the press stays at 1: under these rules it has a level of its
  // own instead of following them.
  city().industrial_plant->save->l = 6;
  game.step();
  EXPECT_EQ(city().fuelfactory->level, 1);
  EXPECT_FALSE(city().checkCityFullyUpgraded());
}

TEST_F(Buildings, AFriendsHouseComesWithTheFriend) {
  enter();
  EXPECT_EQ(value("hightown_vor/Object.active"), "false");
  // The state changes while the city is open, and one step must be enough for the house to appear.
  profile().vor->st = sav_Chr::Resting;
  game.step();
  EXPECT_EQ(value("hightown_vor/Object.active"), "true");
}

TEST_F(Buildings, AWorkshopWaitsForItsQuest) {
  // Level and great works are set high so that only the quest can hold a workshop back. The
  // finished one opens the first workshop but not the other.
  player().level = 20;
  profile().industrial_center->l = 6;
  finishQuests({"z4q4"});
  enter();
  EXPECT_TRUE(city().getBuildingByName("minorlab_sc")->building_icon->shown());
  auto spark = city().getBuildingByName("minorlab_ec");
  EXPECT_FALSE(spark->building_icon->shown());
  // Calls the click directly, as a hidden icon could not be tapped; even so no window may open.
  spark->onBuildingClick();
  EXPECT_NE(topWindow(), "buildwindow");
}

TEST_F(Buildings, TheSparkWorkshopFlashesNowAndThen) {
  profile().minorlab_ec->l = 2;
  enter();
  auto lab = in<zn_MinorLab>("minorlab_ec");
  int flashes = 0;
  for (int frame = 0; frame < 20 * 60; ++frame) {
    bool before = lab->ec_status;
    game.step();
    // Counts only the frames in which the flash turns on, so one that lasts many frames counts
    // once.
    flashes += lab->ec_status && !before;
  }
  EXPECT_TRUE(flashes >= 3 && flashes <= 8) << flashes;
}

// --- gold -------------------------------------------------------------------------------------------

struct Quarter : TownTest {
  // Runs before enter(), so the level is already in the profile when the city loads.
  Quarter() { profile().middleGold->l = 2; }
  // Looked up at each call, because restart() replaces the whole world and a kept reference would
  // dangle.
  zn_GoldQuartal& quarter() { return *in<zn_GoldQuartal>("MiddleQuartal"); }
};

TEST_F(Quarter, PaysWhatTheStoreHasRoomFor) {
  enter();
  int full = player().moneyMax(), pay = quarter().money;
  // The second case has room for 7 only: the store ends exactly full and the rest of the load is
  // lost.
  for (auto [before, after] : {std::pair(0, pay), {full - 7, full}}) {
    player().money = before;
    // Nothing is ready at the start of either round, so collecting the first load must have begun
    // a new period.
    EXPECT_FALSE(quarter().icon_money->shown());
    passTime(quarter().time);
    ASSERT_TRUE(quarter().icon_money->shown());
    tapOn(quarter().icon_money);
    EXPECT_EQ(player().money, after);
  }
  // With no room at all the tap pays nothing and the load stays, unlike the partial payment above.
  passTime(quarter().time);
  tapOn(quarter().icon_money);
  EXPECT_EQ(player().money, full);
  EXPECT_TRUE(quarter().icon_money->shown());  // it waits
}

TEST_F(Quarter, OnTheDesktopOnlyTimeInTheGameCounts) {
  enter();
  passTime(quarter().time / 2);
  // restart() restores only what is on disk, so the half period has to be saved first.
  Saves::save();
  restart(1e6);
  EXPECT_NEAR(quarter().bar->fill, 0.5, 0.01);
  // Neither a small step back nor one far beyond the period may take away or add progress.
  for (double back : {quarter().time / 4, 1e5}) {
    passTime(-back);  // a clock set back
    EXPECT_NEAR(quarter().bar->fill, 0.5, 0.01) << back;
  }
}

TEST_F(Quarter, AFullLoadOutlivesAPowerCut) {
  enter();
  // Nothing is saved by hand here, so the full load survives only if the game wrote it to disk
  // itself.
  passTime(quarter().time);
  restart();
  EXPECT_TRUE(quarter().icon_money->shown());
}

TEST_F(Quarter, UnderTheTouchRulesItPaysForTimeAway) {
  playByTouchRules();
  enter();
  // The whole period passes while the game is closed, which under the desktop rules would have
  // added nothing.
  restart(quarter().time);
  EXPECT_EQ(quarter().infotext->text, "Ready");
  EXPECT_TRUE(quarter().icon_money->shown());
}

TEST_F(Quarter, AnUpgradeBeginsANewPeriod) {
  enter();
  passTime(quarter().time);
  // Noted at the old level, to compare with the larger pay after the upgrade.
  int pay = quarter().money;
  double seconds = startWork(&quarter());
  game.step();
  // Starting the work takes away the load that was ready.
  EXPECT_FALSE(quarter().icon_money->shown());
  passTime(seconds);
  restart();
  EXPECT_GT(quarter().money, pay);
  // Neither the earlier full load nor the time of the work may count towards the new period.
  EXPECT_LT(quarter().bar->fill, 0.01);
}

TEST_F(Buildings, BubblesRiseFromTheirPlaceInTheTownAndGo) {
  enter();
  auto bubble = game.w.spawn("trainstation_gun_bubble", game.w.named("cameraGUIqv7"));
  bubble->layer = InterfaceLayer;
  auto gun = bubble->get<gui_TrainStationGunIcon>();
  gun->max_turret_width = 64;
  gun->initialize(data.cannonDescriptions[0]);
  // The picture is shrunk to the given width and keeps its shape: 64 wide gives 48 high.
  EXPECT_EQ(gun->current_turret->extent(), vec2(64, 48));
  // The start is a place in the town, though the bubble hangs under the interface camera, so its
  // position must be converted as the view moves.
  gun->setStartPosition({300, 0}, level().backMap);
  gun->runAnimation();
  game.step(30);
  EXPECT_GT(bubble->pos().y, 20);
  level().jumpToPosition({300, 0});
  game.step();
  EXPECT_LT(bubble->pos().xy().length(), 3);
  // The bubble removes itself when its run ends, and the reference then turns empty.
  game.seconds(2);
  EXPECT_FALSE(bubble);
}
