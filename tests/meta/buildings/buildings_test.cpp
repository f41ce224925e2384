// The windows that build and improve, their planks, the halls and the new level.
#include "city/city.hpp"
#include "city/zn_GameControl.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "meta/buildings/levelup/gui_windNewLevel.hpp"
#include "meta/buildings/planks/CapacityBar.hpp"
#include "meta/buildings/planks/gui_UpgradePlankIndustrialCenter.hpp"
#include "meta/buildings/upgrade/gui_UpgradeResourcePlank.hpp"
#include "meta/buildings/upgrade/gui_windUpgradeWindow.hpp"

namespace {

// Level 19 and 100000 of resource 0 are set before a test body runs, so a test that lowers neither
// can pay for what it builds.
struct BuildingWindows : CityTest {
  BuildingWindows() {
    player().level = 19;
    player().resources[0] = 100000;
  }
  // The lookup is dereferenced without a check, so the name must be one the game knows.
  static zn_Building& building(std::string_view name) {
    return *zn_GameControl::self->getBuildingByName(name);
  }
  // Writes the level to the live building and to its save, so that windows and a later restart
  // agree on it.
  static void setLevel(std::string_view name, int level) {
    building(name).level = profile().getBuildingSaveByName(name)->l = level;
  }
  // A building begins at level 1 and an entry in upgrades leads one level higher, so three
  // upgrades make a top level of 4.
  static int topLevel(std::string_view name) { return int(building(name).description->upgrades.size()) + 1; }
  // The answer depends on the level at the time of the call and refers into the building's own
  // description.
  static descr_BuildingUpgrade& next(std::string_view name) {
    return *building(name).description->getNextUpdate(building(name).level);
  }
  // The queue is emptied first, so that hiding a window can't bring up a waiting one. The loop
  // runs over a copy of the list, which stays valid if hiding changes the original.
  void closeAll() {
    zn_ScreensControl::queueWindows().clear();
    for (auto& window : std::vector(screens().openedWindows)) window->hideImmediately();
  }
  // Windows may come up some steps after entering, so closing is repeated ten times with three
  // steps after each round.
  void enterQuietly() {
    enter();
    for (int round = 0; round < 10; ++round, game.step(3)) closeAll();
  }
  // Closing the rest first makes this window the one that "@top" means, and twenty steps let it
  // come in. The cast is unchecked and relies on showUpgradeBuilding giving an upgrade window.
  gui_windUpgradeWindow& improve(std::string_view name) {
    closeAll();
    auto window = screens().showUpgradeBuilding(&building(name));
    game.step(20);
    return static_cast<gui_windUpgradeWindow&>(*window);
  }
  std::string text(const std::string& label) { return value("@top/" + label + "/Label.text"); }
};

TEST_F(BuildingWindows, AQuarterIsBuiltOncePaidOnceAndCountsFromItsFirstHouse) {
  enterQuietly();
  setLevel("UpperQuartal", 1);
  // A copy, because once the quarter is built next() would give the upgrade after this one.
  auto first = next("UpperQuartal");
  screens().showBuildWindow(&building("UpperQuartal"));
  game.play("expect buildwindow/gaslighthill_2/Object.active=true");  // as it will stand
  game.play("call buildwindow/gui_windBuildWindow.startWork");        // it still opens
  EXPECT_FALSE(profile().buildwork);
  // The tap starts the work, and the direct call right after it stands for a second tap that must
  // neither start nor charge again.
  game.play("wait 20\ntap buildwindow/button_build\ncall buildwindow/gui_windBuildWindow.startWork\nwait 20");
  EXPECT_FALSE(screens().isOnScreen("buildwindow"));
  EXPECT_TRUE(building("UpperQuartal").building_yard);

  // The building time passes across the restart, so the new level comes from the saved work.
  restart(first.time);
  EXPECT_EQ(player().resources[0], 100000 - first.price_coal);
  EXPECT_EQ(building("UpperQuartal").level, 2);
  improve("UpperQuartal");
  // A quarter shows one level less than it stores, as stored level 1 is the empty plot: stored 2
  // reads as level 1.
  EXPECT_EQ(text("curlevel"), "Gaslight Hill, level 1");
  // The level changes under the open window, which has to swap its picture by itself.
  setLevel("UpperQuartal", 5);
  game.play(
      "wait 2\nexpect @top/gaslighthill_5/Object.active=true\nexpect @top/gaslighthill_2/Object.count=0");
}

TEST_F(BuildingWindows, TheFirstThingMissingIsToldAndNothingIsTaken) {
  enterQuietly();
  setLevel("Storage", 6);
  auto& needs = next("Storage");
  // The refusal for the industrial level can be reached only if the upgrade asks for more than the
  // first level.
  ASSERT_GT(needs.industrial_zone_level, 1);
  // Tries to start the work and checks that neither coal nor the storage's state changed. The ids
  // of the messages shown are joined, so two at once would fail the comparison as well.
  auto refusal = [&] {
    float coal = player().resources[0];
    improve("Storage").startWork();
    EXPECT_EQ(player().resources[0], coal);
    EXPECT_EQ(profile().storage->s, 1);
    std::string said;
    for (auto* words : screens().getTopWindow()->object->all<loc_DynamicText>())
      if (words->curtextid.starts_with("msg")) said += words->curtextid;
    return said;
  };
  profile().storage->s = 1;
  // User level and coal both start one short, and the industrial level is too low too. They are
  // then met one by one, so each refusal names the first need still open.
  player().level = needs.user_level - 1;
  player().resources[0] = needs.price_coal - 1;
  EXPECT_EQ(refusal(), "msgNotEnoughEtherium");
  player().resources[0] = needs.price_coal;
  EXPECT_EQ(refusal(), "msgNotEnoughUserLevel");
  player().level = needs.user_level;
  EXPECT_EQ(refusal(), "msgNotEnoughIndustrialLevel");
  // The industrial level is still too low here, so this shows that work going on elsewhere is told
  // before it.
  profile().buildwork = make<sav_BuildWork>("TrainStation", Clock::now() + 1000);
  EXPECT_EQ(refusal(), "msgTwoBuildingAtTime");
}

TEST_F(BuildingWindows, APriceIsRedUntilItIsMet) {
  player().resources[0] = 7;
  enterQuietly();
  auto& price = *improve("Storage").curresources->coal_txt;
  EXPECT_EQ(price.tint, Constants::COLOR_RED_PRICE);
  EXPECT_EQ(price.object->below("words")->get<Label>()->text, "Now: 7");
  player().resources[0] = next("Storage").price_coal;  // as if from the shop above the window
  // The window stays open and a single step has to be enough for the price to notice the new
  // amount.
  game.step();
  EXPECT_EQ(price.tint, color{});
  EXPECT_FALSE(price.object->child("lack")->active());
}

TEST_F(BuildingWindows, EveryLevelOfEveryBuildingShowsOnePlankAndOneButton) {
  playByTouchRules();
  enterQuietly();
  for (std::string name :
       {"Storage", "IndustrialCenter", "FuelFactory", "TrainStation", "TrainQuartal", "MiddleQuartal",
        "UpperQuartal", "minorlab_mc", "minorlab_hc", "minorlab_sc", "minorlab_ec", "minorlab_rc"})
    for (int level = 2; level <= topLevel(name); ++level) {
      SCOPED_TRACE(name + toText(level));
      setLevel(name, level);
      auto& window = improve(name);
      bool last = level == topLevel(name);
      auto planks = window.object->all<gui_UpgradeDescrPlank>();
      // The window holds several planks, of which exactly one may be live at a time.
      EXPECT_EQ(std::ranges::count_if(planks, &Component::live), 1);
      // At the top level the Storage and the IndustrialCenter keep planks of their own instead of
      // the common one.
      EXPECT_EQ(window.maxlevelplank->live(), last && name != "Storage" && name != "IndustrialCenter");
      EXPECT_EQ(bool(window.curresources), !last);
      EXPECT_EQ(window.button_build->live(), !last);
      // Below the top there is a button to build; at the top it gives way to a plain OK, or for
      // the Storage to the one that sells places.
      EXPECT_EQ(window.button_ok->live(), last && name != "Storage");
      EXPECT_EQ(window.buttonBuySpace->active(), last && name == "Storage");
      for (auto* words : window.object->all<loc_DynamicText>()) {
        if (!words->live()) continue;
        // A label that still reads as its own id has found no text in the language.
        EXPECT_NE(words->label->text, words->curtextid) << words->object->name;
      }
      for (auto* line : window.object->all<CapacityBar>()) {
        if (!line->live()) continue;
        Rect trough = boundsBelow(line->object->child("trough")),
             more = boundsBelow(line->second_bar->object);
        // The bar for the added capacity must end inside the trough, also at the highest levels.
        EXPECT_LE(more.x + more.w, trough.x + trough.w);
      }
    }
}

TEST_F(BuildingWindows, TheLineOfAgesIsColouredUpToTheNextOne) {
  enterQuietly();
  setLevel("IndustrialCenter", 3);
  auto& ages = *improve("IndustrialCenter").object->getBelow<gui_UpgradePlankIndustrialCenter>();
  std::vector<color> lines;
  for (auto& line : ages.lines) lines.push_back(line->tint);
  // At level 3 the first two lines are behind the player, the third leads to level 4 and the last
  // two are still closed. Index 3 among the planks is therefore the next age.
  EXPECT_EQ(lines, (std::vector{ages.Bar_FinishedColor, ages.Bar_FinishedColor, ages.Bar_NormalColor,
                                ages.Bar_DisabledColor, ages.Bar_DisabledColor}));
  EXPECT_TRUE(ages.era_planks[3]->nextUpdate->active());
  EXPECT_FALSE(ages.era_planks[4]->question_button->active());
}

TEST_F(BuildingWindows, TheFullGrownStorageSellsPlacesForGems) {
  player().cashFree = 70;
  enterQuietly();
  setLevel("Storage", topLevel("Storage"));
  auto& window = improve("Storage");
  game.play("tap buttonBuySpace\nwait 20\ntap yesno/btn_no\nwait 20");
  EXPECT_EQ(player().cashTotal(), 70);
  game.play("tap buttonBuySpace\nwait 20\ntap yesno/btn_ok");
  // The first yes took 50 of the 70 gems. The loan of 100 makes sure that a second yes isn't
  // turned down merely for want of gems; if it paid again, fewer than 20 would remain.
  player().cashFree += 100;
  window.YesNoResult(1);  // a second yes
  player().cashFree -= 100;
  restart();
  EXPECT_EQ(player().cashTotal(), 20);
  EXPECT_EQ(player().free_warehouse_cells, 2);
}

TEST_F(BuildingWindows, ThePressTakesOneOrderAtATimeAndEndsItBeforeThePlayersEyes) {
  player().resources[0] = 1900;
  enterQuietly();
  // The energy starts at its maximum, so the 100 expected at the end must be added beyond it.
  float fuel = player().energy = player().energyMax();
  game.play(
      "window fuelfactory\nwait 20\ntap option4/order\ncall fuelfacory/gui_windFuelFactory.startWork 0");
  // The order costs 1800 and the direct call for option 0 changes nothing: the amount and the
  // running order 4 stay.
  EXPECT_EQ(player().resources[0], 100);
  EXPECT_EQ(profile().fuelwork->n, 4);
  passTime(7800);
  // After 7800 seconds the order is half done, as another 7800 finish it below.
  EXPECT_NEAR(game.w.named("fuelfacory")->below("progress")->get<Sprite>()->size.x, 450, 1);
  game.play("tap @top/improve\nwait 20");
  // While the press works, the way to its improvement ends in a message.
  EXPECT_EQ(topWindow(), "message");
  passTime(7800);
  EXPECT_EQ(player().energy, fuel + 100);
  EXPECT_EQ(value("inWorkScreenCover/Object.active"), "false");
}

TEST_F(BuildingWindows, ANewLevelShowsItsGiftsAndWhatItAllows) {
  enterQuietly();
  for (auto [level, gems, gold] : {std::tuple{2, "10", "800"}, {19, "15", "30000"}}) {
    closeAll();
    screens().showNewLevel(level);
    EXPECT_EQ(text("gems/amount"), gems);
    EXPECT_EQ(text("gold/amount"), gold);
  }
  closeAll();
  // Index 1 leads to stored level 3, which the plate shows as "Level 2", since quarters count from
  // their first house.
  auto quarter = data.getBuildingDescriptionByName("UpperQuartal")->upgrades.at(1);  // leads to level 3
  screens().showNewLevel(quarter->user_level);
  // emplace refuses a key it already has, so a building with two plates would fail here.
  std::map<std::string, std::string> plates;
  for (auto* plate : screens().getTopWindow()->object->all<gui_nLevelBuildPlate>())
    EXPECT_TRUE(plates.emplace(plate->buildnametxt->curtextid, plate->leveltxt->label->text).second);
  EXPECT_EQ(plates["UpperQuartal"], "Level 2");
}

}  // namespace
