// Zones, their points and the raids that strike them.
#include <numeric>

#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "worldmap/map.hpp"
#include "worldmap/zones/gm_Factory.hpp"
#include "worldmap/zones/gm_ZoneLock.hpp"

// Takes zones through opening, raids, capture and the freeing of factories, and checks the points
// on the map together with the records in the profile. attacked() counts the points where a raid
// has arrived, targeted() those the next raid is heading for, and both share one loop through a
// pointer to the asking method. The countdown to the next raid is measured from profile().lrg,
// which enterWithRaids sets to the present before entering, so that a test starts with almost
// nothing elapsed.
struct MapZones : MapTest {
  static int count(bool (LevelManager::*is)() const) {
    int points = 0;
    for (auto& zone : map().zones)
      for (auto& point : zone->randomMissionPoints) points += (*point.*is)();
    return points;
  }
  static int attacked() { return count(&LevelManager::isReadyForRandomMission); }
  static int targeted() { return count(&LevelManager::isTargetedForRandomMission); }
  static double sinceCountdownBegan() { return GameEnter::self->curdate - profile().lrg; }
  void enterWithRaids(int lastZone) {
    finishQuests({"z0q3"});
    openZonesUpTo(lastZone);
    profile().lrg = Clock::now();
    enter();
  }
};

TEST_F(MapZones, APointAnswersOnceItHasGrown) {
  enterMap();
  tapOnMap("mission0_1");
  tapOnMap("raid0_1");
  EXPECT_EQ(topWindow(), "");
  // The animation is merely started, and the restart cuts it off. In the next run the point must
  // answer all the same.
  zone(0).getStoryPointFromId(1)->startStoryMissionAnimation();
  restart();
  screens().showGlobalMap();
  // The same tap is tried with the block and without it, so the block alone accounts for the
  // missing window.
  zone(0).TUTORIAL_BLOCKED_EXCEPT_LOCK = true;
  tapOnMap("mission0_1");
  EXPECT_EQ(topWindow(), "");
  zone(0).TUTORIAL_BLOCKED_EXCEPT_LOCK = false;
  tapOnMap("mission0_1");
  EXPECT_EQ(topWindow(), "battlebriefing");
  EXPECT_EQ(screens().activeLevel->ordinal_name, "z0level1");
  EXPECT_EQ(game.w.named("mapcarrier")->pos().xy(),
            game.w.named("mission0_1")->pos().xy() + gm_Main::besideAPoint.xy());
}

TEST_F(MapZones, NoWindowCoversTheMurkWhileItLifts) {
  enterWithRaids(0);
  screens().showGlobalMap();
  game.seconds(1);
  // Makes the daily gift due, so a window is waiting to open. It has to hold back until the murk
  // is gone, between 1.9 and 2.1 seconds after the zone is entered.
  profile().last_daily_pickup = 0;
  map().enterZone(1);
  game.seconds(1.9f);
  EXPECT_EQ(topWindow(), "");
  game.seconds(0.2f);
  EXPECT_EQ(topWindow(), "EveryDayGift");
}

TEST_F(MapZones, OpeningMakesItsRecordsOnceAndLiftsTheMurk) {
  enterWithRaids(0);
  // Entered twice on purpose: the second call must not add to the counts checked below.
  for (int times = 0; times < 2; ++times) map().enterZone(5);
  auto& saved = *zone(5).save;
  EXPECT_EQ(saved.story.size(), 4u);
  EXPECT_EQ(saved.train.size(), 3u);
  EXPECT_EQ(profile().factories.size(), 2u);
  EXPECT_TRUE(zone(5).getFactoryById(0)->isConquered() && zone(5).getFactoryById(1)->isConquered());
  EXPECT_EQ(saved.rmissions.size(), 2u);
  game.seconds(1.9f);
  EXPECT_TRUE(zone(5).zonelock->hiding);
  game.seconds(0.2f);
  EXPECT_FALSE(zone(5).zonelock->zone_mesh->object->active());
  EXPECT_EQ(zone(5).places->alpha(), 1);
}

TEST_F(MapZones, EveryPointMakesAWholeMission) {
  enterWithRaids(14);
  std::string bosses;
  for (auto& zone : map().zones) {
    zone->captureAllRMPoints();
    for (auto& points : {zone->storyMissionPoints, zone->randomMissionPoints})
      for (auto& point : points) {
        SCOPED_TRACE(point->object->name);
        auto mission = point->getLevelDescriptor();
        if (mission->isBossLevel) bosses += mission->ordinal_name + " ";
        EXPECT_TRUE(mission->energyCost > 0 && mission->autobattle_cost > 0 && mission->ordinal_id > 0);
        EXPECT_TRUE(game.w.tmpl("fon" + toText(mission->mission_environment)));
        // Challenge details must be present for a Challenge and absent for the other types.
        EXPECT_EQ(bool(mission->level_challenge_info), mission->type == LevelDecriptor::Challenge);
        // The recon shares of a mission add up to 1; Endless missions are exempt from this.
        if (mission->type == LevelDecriptor::Endless) continue;
        EXPECT_NEAR(std::accumulate(mission->recon.begin(), mission->recon.end(), 0.f), 1, 0.01f);
      }
  }
  // Names are joined in the order of zones and points, with a space after each, so a missing,
  // additional or misplaced boss fails the comparison.
  EXPECT_EQ(bosses, "z5level1 z9level3 z12level3 z14level15 ");
  auto againstTheClock = zone(3).getRandomPointFromId(1)->getLevelDescriptor();
  EXPECT_EQ(againstTheClock->mission_target, LevelDecriptor::holdOut);
  EXPECT_EQ(againstTheClock->mission_target_value, 180);
  EXPECT_EQ(zone(2).getRandomPointFromId(2)->getLevelDescriptor()->factory_item->name, "detM1");
}

TEST_F(MapZones, TimeAwayBringsTheRaidsThatItWouldHave) {
  playByTouchRules();
  enterWithRaids(2);
  for (auto& zone : map().zones) zone->timeBetweenGenerations = 600;
  EXPECT_EQ(std::pair(attacked(), targeted()), std::pair(0, 1));
  // Time already elapsed is subtracted, so 2000 seconds have passed since the countdown began.
  // That is 3 * 600 + 200: three raids strike, a fourth has its target, and 200 seconds remain on
  // the countdown.
  passTime(2000 - sinceCountdownBegan());
  EXPECT_EQ(std::pair(attacked(), targeted()), std::pair(3, 1));
  EXPECT_NEAR(sinceCountdownBegan(), 200, 1);

  restart(30 * 86400);
  // After thirty days all ten points are under attack, so none is left to be the next target.
  EXPECT_EQ(std::pair(attacked(), targeted()), std::pair(10, 0));
  EXPECT_EQ(profile().dlrg, 0);
  // The freed point makes room for a new target, and its countdown starts from now instead of
  // using up the thirty days.
  zone(1).finishRandomMission(0);
  game.step();
  EXPECT_EQ(std::pair(attacked(), targeted()), std::pair(9, 1));
  EXPECT_LT(sinceCountdownBegan(), 1) << "a full map has saved up no time";
}

TEST_F(MapZones, TheCountdownStandsOnTheDesktopAndWhenTheClockIsSetBack) {
  enterWithRaids(0);
  double half = zone(0).timeBetweenGenerations / 2;
  passTime(half - sinceCountdownBegan());
  Saves::save();
  // Without the touch rules of the test above, a day away adds nothing to the countdown.
  restart(86400);
  EXPECT_NEAR(sinceCountdownBegan(), half, 5);
  // Setting the clock back two hours must neither lengthen nor shorten what has elapsed; the
  // missing half then brings exactly one raid.
  passTime(-7200);
  EXPECT_NEAR(sinceCountdownBegan(), half, 5);
  passTime(zone(0).timeBetweenGenerations - half);
  EXPECT_EQ(attacked(), 1);
}

TEST_F(MapZones, HushwaterIsRaidedFirstUntilItsNightStationFalls) {
  enterWithRaids(14);
  for (int point : {1, 2, 3}) zone(13).captureRandomPointById(point);
  // The order in which the points are struck is not assumed, so point 0 gets up to four turns to
  // become the target.
  for (int turn = 0; turn < 4 && !zone(13).getRandomPointFromId(0)->isTargetedForRandomMission(); ++turn) {
    EXPECT_EQ(map().getZoneUnderAttack(), &zone(13));
    passTime(zone(13).timeBetweenGenerations);
  }
  ASSERT_TRUE(zone(13).getRandomPointFromId(0)->isTargetedForRandomMission());
  // Lets half of the countdown pass, so that the check for less than a second at the end proves a
  // fresh start.
  passTime(zone(13).timeBetweenGenerations / 2);
  // This victory has to drop the raid planned on point 0, send the next one to another zone and
  // begin the countdown anew.
  zone(14).finishStoryMission(13, LevelDecriptor::Won);
  game.step();
  EXPECT_FALSE(zone(13).save->getRandomMissionById(0));
  EXPECT_NE(map().getZoneUnderAttack(), &zone(13));
  EXPECT_EQ(targeted(), 1);
  EXPECT_LT(sinceCountdownBegan(), 1);
}

TEST_F(MapZones, TheLastFreedFactoryEarnsAMedal) {
  enterWithRaids(13);
  for (auto& zone : map().zones)
    for (auto& factory : zone->factoryPoints) {
      // Asked before each factory is freed, so the medal cannot come earlier than with the last
      // one.
      EXPECT_FALSE(profile().getSaveAchievementById(Medal::FactoriesFreed)->finished);
      zone->finishRandomMission(factory->random_point_id);
    }
  EXPECT_TRUE(profile().getSaveAchievementById(Medal::FactoriesFreed)->finished);
  // The loop has already finished this point. Doing so again must not enter it a second time.
  zone(2).finishRandomMission(2);
  EXPECT_EQ(zone(2).save->rm_fin, std::vector{2});
}

TEST_F(MapZones, AnErrandIsOfferedWhereRailsLeadAndReplacedWhenItIsOld) {
  profile().train_station->l = 2;
  enterWithRaids(3);
  EXPECT_FALSE(zone(3).save->trmission);
  double offered = zone(0).save->trmission->gt;
  // An errand 28000 seconds old is kept; 800 more make 28800, eight hours, and by then a newer one
  // must have taken its place.
  restart(28000);
  EXPECT_EQ(zone(0).save->trmission->gt, offered);
  passTime(800);
  EXPECT_GT(zone(0).save->trmission->gt, offered);
}

TEST_F(MapZones, AFactorysPlankBouncesWhenThePlayerIsLedThere) {
  enter();
  auto& factory = *zone(7).getFactoryById(1);
  // Called before the map is on screen, so the request has to wait until the map opens. The plank
  // is then out at 1.5 seconds and gone again at 4, after three bounces.
  map().leadToFactory(factory);
  screens().showGlobalMap();
  game.seconds(1.5f);
  EXPECT_TRUE(factory.additional_info_plank->shown());
  game.seconds(2.5f);
  EXPECT_EQ(factory.additional_info_plank->scale_bounce_count, 3);
  EXPECT_TRUE(factory.additional_info_plank->hidden());
}
