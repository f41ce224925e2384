// What time brings about, what the profile answers, what the statistics count, and how techs are found.
#include <gmock/gmock-matchers.h>

#include "city/zn_GameControl.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Achievement.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/profile.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "worldmap/gm_Main.hpp"

using testing::ElementsAre;

namespace {

// The two references are bound once, after the base has loaded the game. Tests here don't use them
// after a restart().
struct Progress : ProfileTest {
  PlayerInfo& p = player();
  SavesProfile& saved = profile();
  static constexpr double unit = Constants::FUEL_ADD_TIME;

  void addAchievements() {
    // Ids begin at 1, so the achievement with id 8 stands at index 7.
    for (int id = 1; id <= Medal::amount; ++id)
      data.achievements.emplace_back(make<descr_Achievement>())->id = id;
  }
  Ptr<descr_Action> offer(const std::string& name, double duration) {
    auto made = make<descr_Action>();
    made->name = name;
    made->duration = duration;
    return made;
  }
};

// --- the clock --------------------------------------------------------------------------------------

TEST_F(Progress, FuelComesByTheClock) {
  struct Case {
    double periods;
    float before, after;
  };
  // Less than one period gives nothing. From there on the count is rounded, halves to the even
  // number, so 1.5 and 2.5 periods both give 2. Only whole units that fit below 50 are added: 47.5
  // stops at 49.5, and 80 is left as it is.
  for (auto [periods, before, after] : {Case{0.99, 10, 10},
                                        {1, 10, 11},
                                        {1.5, 10, 12},
                                        {2.5, 10, 12},
                                        {10, 47, 50},
                                        {10, 47.5f, 49.5f},
                                        {3, 80, 80}}) {
    SCOPED_TRACE(periods);
    saved.lastFuelHarvesting = Clock::now();
    p.energy = before;
    later(periods * unit);
    EXPECT_EQ(p.energy, after);
    // The stamp moves whenever a full period has passed, even if the tank took no fuel.
    EXPECT_EQ(saved.lastFuelHarvesting == data.curdate, periods >= 1);
  }
}

// The limit of 50 binds only the fuel that comes by the clock; a paid order adds its 10 on top of
// it.
TEST_F(Progress, PaidFuelArrivesEvenInAFullTank) {
  p.energy = 50;
  saved.fuelwork = make<sav_FuelWork>(1, data.curdate);
  later(Constants::FUEL_TIME[1] - 1);
  EXPECT_TRUE(saved.fuelwork);
  later(1);
  EXPECT_EQ(p.energy, 60);
  EXPECT_FALSE(saved.fuelwork);
  // An order with index -1 has no entry in FUEL_TIME and must be dropped at the next update, or it
  // would block the place for good.
  saved.fuelwork = make<sav_FuelWork>(-1, 0);
  later(1);
  EXPECT_FALSE(saved.fuelwork);
}

TEST_F(Progress, AfterTheClockWasSetBackNothingTakesLongerThanEver) {
  addTech(0, "mc1");
  double future = data.curdate + 1e7;
  saved.lastFuelHarvesting = saved.last_wheel_pickup = saved.railGold->t = saved.last_ged_action[2] = future;
  saved.last_daily_pickup = data.curdate_day + 100;
  saved.techwork = make<sav_TWork>(0, future, 2);
  saved.fuelwork = make<sav_FuelWork>(0, future);
  p.energy = 10;
  saved.pullStampsOutOfTheFuture();
  // The largest of the three being the present proves that none of them is still ahead.
  EXPECT_EQ(std::max({saved.last_wheel_pickup, saved.railGold->t, saved.last_ged_action[2]}), data.curdate);
  EXPECT_EQ(saved.last_daily_pickup, data.curdate_day);
  // The wait covers a fuel period and the first paid order, whichever is longer; the tech's 60
  // seconds have to fit into it as well.
  later(std::max(unit, double(Constants::FUEL_TIME[0])));
  EXPECT_GT(p.energy, 10);
  EXPECT_FALSE(saved.techwork || saved.fuelwork);
}

TEST_F(Progress, ResearchEndsOnTheCannonItWasFor) {
  auto stronger = addTech(1, "mc0");
  stronger->effects = {"Damage"};
  stronger->effvalues = {4};
  addTech(0, "mc1");
  // The last argument is the cannon's own id, not its index: id 2 belongs to the cannon at index
  // 1.
  saved.techwork = make<sav_TWork>(0, data.curdate, 2);
  // Emptied first, so that the 0 found later can only come from the finished research.
  p.cannons[1]->upgrades.clear();
  later(59);
  EXPECT_TRUE(saved.isResearchingTech(0));
  later(1);
  EXPECT_FALSE(saved.isResearching());
  EXPECT_THAT(p.cannons[1]->upgrades, ElementsAre(0));
  EXPECT_EQ(data.cannons[1]->attackMinBonus, 4);
  // Tech 1 is of type 0 and turns the cannon into mc1. The bonus of tech 0 has to survive this as
  // 4, neither lost nor doubled to 8.
  saved.techwork = make<sav_TWork>(1, data.curdate, 2);
  later(60);
  EXPECT_EQ(data.cannons[1]->description->name, "mc1");
  EXPECT_EQ(data.cannons[1]->attackMinBonus, 4);  // added once
}

TEST_F(Progress, TowerTechsRepairAndCountTowardsAnAchievement) {
  // The techs are filled up to index 83, because the achievement depends on particular tower
  // techs. With 77 already owned, 83 is the one that completes it.
  addAchievements();
  while (data.techs.size() < 84) addTech(3);
  data.techs[83]->effects = {"twHealth"};
  data.techs[83]->effvalues = {50};
  p.towerTechs = {77};
  // A tower tech has no cannon, hence the -1.
  saved.techwork = make<sav_TWork>(83, data.curdate, -1);
  later(60);
  EXPECT_THAT(p.towerTechs, ElementsAre(77, 83));
  EXPECT_EQ(p.towerHealth, 350);
  EXPECT_TRUE(saved.getSaveAchievementById(Medal::TowerResearched)->finished);
}

TEST_F(Progress, ResearchWithoutItsObjectIsDropped) {
  addTech(1, "mc0");
  // In turn: a tech that doesn't exist, a cannon that doesn't exist, and a cannon tech started
  // without a cannon. The last must not be taken for a tower tech.
  for (auto [tech, cannon] : {std::pair(99, 1), {0, 77}, {0, -1}}) {
    saved.techwork = make<sav_TWork>(tech, data.curdate, cannon);
    later(60);
    EXPECT_FALSE(saved.isResearching());
  }
  EXPECT_TRUE(p.towerTechs.empty());
  EXPECT_THAT(p.cannons[0]->upgrades, ElementsAre(0));
}

TEST_F(Progress, BuildingsRiseByOneLevel) {
  struct : zn_IndustrialZone {  // without a scene
    void startConstruction() override {}
    void stopConstruction() override {}
  } plant;
  zn_GameControl city;
  city.industrial_plant = &plant;
  zn_GameControl::self = &city;
  plant.description = building("IndustrialCenter", {1});
  // A single upgrade allows just the step from level 1 to level 2, which takes 100 seconds.
  plant.description->upgrades = {make<descr_BuildingUpgrade>()};
  plant.description->upgrades[0]->time = 100;
  saved.industrial_center->s = 0;
  saved.buildwork = make<sav_BuildWork>("IndustrialCenter", data.curdate);
  later(99);
  EXPECT_TRUE(saved.isBuilding());
  // Far more time passes than the work needs, yet the building gains one level, both in the save
  // and in the live object.
  later(10000);
  EXPECT_EQ(std::tuple(saved.industrial_center->l, saved.industrial_center->s, plant.level),
            std::tuple(2, 1, 2));
  saved.buildwork = make<sav_BuildWork>("IndustrialCenter", data.curdate);  // there is no third level
  later(1);
  EXPECT_FALSE(saved.isBuilding());
  EXPECT_EQ(saved.industrial_center->l, 2);
}

TEST_F(Progress, TrainsArriveAndCharactersRest) {
  gm_Main map;
  gm_ZoneButton zone;
  map.zones = {&zone};
  gm_Main::self = &map;
  // The first train belongs to zone 0, the second to zone 7, which the map doesn't have.
  saved.trainworks = {make<sav_TRWork>(0, data.curdate, 1, 5), make<sav_TRWork>(7, data.curdate, 2, 5)};
  later(1000);  // no offer to go by
  EXPECT_NE(saved.trainworks[0]->time, tripFinished);
  zone.trmission = make<TrainMission>();
  zone.trmission->save = make<sav_TRM>(0, 0, 1.f, 1000.f, 1.f, 0, 0, 0.);
  // No time passes here; the 1000 seconds gone before count as soon as there is a mission to
  // measure them by.
  later(0);
  EXPECT_EQ(saved.trainworks[0]->time, tripFinished);
  EXPECT_NE(saved.trainworks[1]->time, tripFinished);

  saved.vor = make<sav_Chr>(2, sav_Chr::Resting, data.curdate + 10);
  // The rest lasts through its final second: at exactly the stamp he is still resting, one second
  // later he is ready.
  later(10);
  EXPECT_EQ(saved.vor->st, sav_Chr::Resting);
  later(1);
  EXPECT_EQ(saved.vor->st, sav_Chr::Ready);
}

TEST_F(Progress, OffersEndAfterTheirTime) {
  EXPECT_TRUE(saved.addAction(*offer("goldaction", 100)));
  // A second offer of the same name is refused while the first one runs.
  EXPECT_FALSE(saved.addAction(*offer("goldaction", 100)));
  saved.addAction(*offer("etheraction", 100));
  saved.addAction(*offer("gemsaction", 200));
  // An offer still stands at exactly its duration. At 101 seconds the two offers of 100 are gone
  // and the one of 200 remains.
  later(100);
  EXPECT_EQ(saved.actions.size(), 3u);
  later(1);
  EXPECT_EQ(saved.actions.size(), 1u);
  // Running out leaves these stamps alone, unlike the removal by name below.
  EXPECT_THAT(saved.last_ged_action, testing::Each(0));

  EXPECT_TRUE(saved.removeAction("gemsaction"));
  EXPECT_FALSE(saved.removeAction("gemsaction"));
  EXPECT_EQ(std::pair(saved.action_gems_count, saved.last_gems_time), std::pair(2, data.curdate));
  EXPECT_GE(saved.next_gems_time, Constants::GEMSACTION_BASIC_DELAY);
  // No such offer is running, so the answer is false, yet afterwards slot 4 holds the date and
  // slot 5 the delay.
  EXPECT_FALSE(saved.removeAction("detailaction"));
  EXPECT_EQ(saved.last_ged_action[4], data.curdate);
  EXPECT_EQ(saved.last_ged_action[5], Constants::ACTIONG_DETAILS_DELAY);
}

// --- what the profile answers -----------------------------------------------------------------------

TEST_F(Progress, AchievementsCountUpToTheirGoal) {
  addAchievements();
  // With a goal of 10, the first 9 are not enough, the second 9 reach 18 and are cut to 10, and
  // the third call reports nothing new. Only the call that reaches the goal returns true.
  data.achievements[7]->int1max = 10;
  EXPECT_FALSE(saved.updateAchievement(8, 9));
  EXPECT_TRUE(saved.updateAchievement(8, 9));
  EXPECT_FALSE(saved.updateAchievement(8, 9));
  EXPECT_EQ(saved.getSaveAchievementById(8)->int1, 10);
  // Without a goal of its own an achievement is finished by the first call, even with 0. The ids
  // 31 and 0 are refused.
  EXPECT_TRUE(saved.updateAchievement(1, 0));
  EXPECT_FALSE(saved.updateAchievement(31, 0));
  EXPECT_FALSE(saved.updateAchievement(0, 0));
}

TEST_F(Progress, NumbersForBoxesAndTripsAreUnique) {
  EXPECT_EQ(saved.addShopBox("a", 1), 1);
  // The next box gets 4, one above the highest number, although 2 is free.
  saved.shop_boxes.push_back(make<sav_ShopBox>(3, "b", 1));
  EXPECT_EQ(saved.addShopBox("c", 1), 4);
  EXPECT_TRUE(saved.removeShopBoxById(3));
  EXPECT_FALSE(saved.removeShopBoxById(3));
  // Trains follow another rule than boxes and take the lowest free number: with 0, 1 and 3 in use
  // that is 2.
  for (int used : {0, 1, 3}) saved.plant_trains.emplace_back(make<sav_TRPlant>())->uid = used;
  saved.addTrainPlantMission(make<sav_TRPlant>(1, 2, 3.));
  EXPECT_EQ(saved.plant_trains.back()->uid, 2);
}

TEST_F(Progress, QuestsOpenWhatTheyOpen) {
  QuestControl quests;
  auto add = [](auto& list, const char* name) { list.emplace_back(make<quest_Description>())->name = name; };
  add(quests.finishedQuests, "z1q1");
  add(quests.activequests, "z3q1");
  EXPECT_TRUE(saved.isLaserOpened() && saved.isBonusWindowOpened());
  EXPECT_FALSE(saved.isElizabethSSOpened());
  EXPECT_TRUE(saved.isBonusUnlocked(0));
  for (int closed : {1, 6, -1}) EXPECT_FALSE(saved.isBonusUnlocked(closed));
  EXPECT_EQ(saved.getBuildingSaveByName("minorlab_sc"), saved.minorlab_sc);
  EXPECT_EQ(saved.getBuildingSaveByName("mansion"), saved.industrial_center);
}

// --- statistics -------------------------------------------------------------------------------------

TEST_F(Progress, StatisticsKeepTheLastFiveSessions) {
  auto& statistics = *Saves::statistics;
  for (int length : {10, 20, 30, 40, 50, 60}) {
    // Moving the start back gives the running session the wanted length. After six of them the
    // oldest, 10, has dropped out at the front.
    data.startcurrentsession = data.curdate - length;
    statistics.shiftLasSessionTime();
  }
  EXPECT_THAT(statistics.lastSessionTimes, ElementsAre(20, 30, 40, 50, 60));
  restart();
  EXPECT_THAT(Saves::statistics->lastSessionTimes, ElementsAre(20, 30, 40, 50, 60));
}

TEST_F(Progress, ThePlayerWasShortOnlyWhenAllThreeQuestsSaySo) {
  auto& statistics = *Saves::statistics;
  // The check looks at the asked quest and the two before it, and one rich entry among them makes
  // it false. Quest 5 covers 3 to 5 and meets the entry of 3; quest 6 covers 4 to 6 and finds
  // none. The entry for -1 must do no harm.
  for (int quest : {-1, 0, 3, 73}) statistics.addSaveGoldBeforeQuestDone(quest, 100000);
  for (auto [quest, wasShort] :
       {std::pair(2, false), {3, false}, {5, false}, {6, true}, {72, true}, {73, false}})
    EXPECT_EQ(statistics.checkGoldForLastThreeQuests(quest), wasShort) << quest;
  // Without its record the coal check has to answer false.
  statistics.had_coal_on_level.reset();
  EXPECT_FALSE(statistics.checkCoalForLastThreeQuests(6));
  // The amount 5 is booked twice: under index 2 for the character and under index 3 for the zone
  // missions.
  statistics.addTrainMissionRewardToStats("vor", 5, 3, 2);
  EXPECT_EQ(std::pair(statistics.vor_reward[2], statistics.beth_by_zonetrmissions[3]), std::pair(5, 5));
}

// --- techs ------------------------------------------------------------------------------------------

TEST_F(Progress, TechsAreFoundByLineAndChain) {
  // A line whose first tech stands second: 1 - (2, 3) - 4, and a tower tech in between.
  struct {
    // The index is also the id. Tech 1 has no predecessor and so leads its line, though 0 stands
    // before it. Techs 2 and 3 are twins behind it, and 5 continues from 3.
    int type, before, twin;
    const char* gun;
  } techs[] = {{1, 1, -1, "mc0"}, {1, -1, -1, "mc0"}, {1, 1, 3, "mc0"},  {1, 1, 2, "mc0"},
               {3, -1, -1, ""},   {0, 3, -1, "mc1"},  {1, -1, -1, "hc0"}};
  for (auto& each : techs) {
    auto tech = addTech(each.type, each.gun);
    tech->tbeforide = each.before;
    tech->twin = each.twin;
  }
  auto ids = [](auto list) {
    std::vector<int> all;
    for (auto& tech : list) all.push_back(tech->id);
    return all;
  };
  EXPECT_THAT(ids(data.getTechListByLine("mc")), ElementsAre(1, 0, 2, 3, 5));
  EXPECT_THAT(ids(data.getTechListByLine("zz")), ElementsAre());
  // Tech 5 names 3 as its predecessor, but it is reached from 2 as well, through the twin.
  EXPECT_THAT(ids(data.getTechListByBaseTech(data.techs[2])), ElementsAre(2, 5));
  // Lines come in the order of their first tech. The tower tech has no gun and adds none.
  EXPECT_THAT(data.getTechLines(), ElementsAre("mc", "hc"));
  // After the swap position and id differ, so a lookup by index would return the wrong tech.
  std::swap(data.techs[0], data.techs[3]);
  EXPECT_EQ(data.getTechById(3)->id, 3);
  EXPECT_FALSE(data.getTechById(-1));
}

}  // namespace
