// What comes of a battle: chests, payment, statistics and records.
#include <gmock/gmock-matchers.h>

#include "battle/rules/LevelDecriptor.hpp"
#include "game.hpp"
#include "gamedata/documents.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "shell/ThreadSafeRandom.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"

using testing::ElementsAre;
using Chest = rewardChestDescriptor;

// Judges the end of a mission without fighting it. A descriptor comes from LevelManager, its tower
// health, points or bonus flags are set by hand, and the rewards are then asked of it directly,
// mostly through win. What follows is read from the player, the statistics and the current save.
// The game and the loaded data are declared before the player and statistics references because
// those are bound to singletons as the fixture is built. Money starts at zero and the random seed
// is fixed, so sums can be compared as plain numbers.
struct Missions : testing::Test {
  Game game{Game::All};
  LoadedGame loaded;
  PlayerInfo& player = *PlayerInfo::self;
  GeneralStatistics& statistics = *GeneralStatistics::self;

  Missions() {
    auto map = game.w.spawn("globalmap")->get<gm_Main>();
    map->initialize();
    map->enterZone(0);
    ThreadSafeRandom::seed(1);
    player.money = 0;
  }
  Ptr<LevelDecriptor> story(int zone, int level) {
    auto& from = *loaded.data.zones.at(size_t(zone));
    return LevelManager::getLevelDescriptor(from, *from.storymissions.at(size_t(level)));
  }
  // The half health set here lies between the borders of 0.3 and 0.85, so a raid left as it is
  // brings two chests. Its point belongs to no zone's save; a test that needs it there makes the
  // descriptor itself.
  Ptr<LevelDecriptor> raid(int zone) {
    auto mission =
        LevelManager::getRaidDescriptor(*loaded.data.zones.at(size_t(zone)), make<sav_MisRandom>(2));
    mission->towerHealth = mission->towerHealthFromMax = 0.5f;
    return mission;
  }
  // The result is set first and the chests are prepared before the mission is finished. Keep this
  // order, and call it again on the same descriptor only where repeated wins are meant.
  static void win(LevelDecriptor& mission) {
    mission.result = LevelDecriptor::Won;
    mission.prepareFinishRewards();
    mission.finishMission();
  }
  // Keeps the order of the chests, so ElementsAre checks their places as well as their kinds.
  static std::vector<int> kinds(const LevelDecriptor& mission) {
    std::vector<int> all;
    for (auto& chest : mission.chests) all.push_back(chest->type);
    return all;
  }
  static bool hasAchievement(int id) { return Saves::curSaves->getSaveAchievementById(id)->finished; }
  /// What the next run of the program finds.
  static void restart() {
    // The fixture's player and statistics stay bound to the objects from before this call. Ask
    // PlayerInfo::self and Saves::curSaves anew afterwards.
    Saves::deInitialize();
    Saves::load();
  }
};

// --- chests -----------------------------------------------------------------------------------------

TEST_F(Missions, RaidsPayByTheTowersHealth) {
  // Each border is tried from both sides: 0.85 still gives three chests and 0.849 two, 0.3 still
  // two and 0.299 one. Even a negative health leaves one chest.
  for (auto [health, chests] :
       {std::pair(1.f, 3), {0.85f, 3}, {0.849f, 2}, {0.3f, 2}, {0.299f, 1}, {-0.1f, 1}}) {
    auto mission = raid(0);
    mission->towerHealth = health;
    mission->prepareFinishRewards();
    EXPECT_EQ(mission->chests.size(), size_t(chests)) << health;
  }
}

TEST_F(Missions, AFirstWinPaysItsThreeChestsAndAReplayLittleGold) {
  auto mission = story(0, 0);
  mission->gift = "pc0";
  // A raid with a health of 0.2 would bring a single chest. The first win of a story mission
  // brings its three all the same.
  mission->towerHealth = mission->towerHealthFromMax = 0.2f;
  win(*mission);
  EXPECT_THAT(kinds(*mission), ElementsAre(Chest::Gold, Chest::Items, Chest::Coal));
  EXPECT_EQ(mission->chests[0]->cannonname, "pc0");
  EXPECT_EQ(mission->chests[1]->items.size(), 2u);
  EXPECT_EQ(player.money, 300);
  EXPECT_EQ(player.exp, 31);
  EXPECT_EQ(statistics.storyMissionsFinished, 1);
  EXPECT_EQ(statistics.expFromSMzones[0], 30);

  auto again = story(0, 0);
  again->gift = "pc0";
  win(*again);
  EXPECT_THAT(kinds(*again), ElementsAre(Chest::Gold));
  EXPECT_EQ(again->chests[0]->cannonname, "");
  // The replay adds 60 gold to the 300, and 6 experience to the 31. That is a fifth of the first
  // win's 300 gold and of the 30 experience booked to the zone.
  EXPECT_EQ(player.money, 360);
  EXPECT_EQ(player.exp, 37);
  // A mission counts as finished once, while victories_all counts the replay too.
  EXPECT_EQ(statistics.storyMissionsFinished, 1);
  EXPECT_EQ(statistics.victories_all, 2);

  restart();
  EXPECT_EQ(PlayerInfo::self->money, 360);
  // Both descriptors named the same gift, but only one was kept, and it outlives the restart.
  EXPECT_EQ(Saves::curSaves->gifts.size(), 1u);
  // A new descriptor begins unfinished even when the save knows the mission as won.
  EXPECT_EQ(story(0, 0)->result, LevelDecriptor::NotFinished);
  EXPECT_EQ(Game::errors(), "");
}

TEST_F(Missions, AnUnknownItemIsLeftOutOfItsChest) {
  auto mission = story(0, 0);
  // The list is split at the comma. The first name is found and the second isn't, so one item
  // remains and the log names the other.
  mission->nonRandomChest2 = "Metall_13,Moonstone";
  win(*mission);
  EXPECT_EQ(mission->chests[1]->items.size(), 1u);
  EXPECT_TRUE(theLog().has("should hold 'Moonstone', which is no item"));
}

TEST_F(Missions, ItemChestsAreWorthWhatTheZoneSays) {
  for (auto& zone : loaded.data.zones) {
    SCOPED_TRACE(zone->zoneNumber);
    int chests = 0, golden = 0;
    // Forty raids at full health bring 120 chests per zone, of which exactly 36 must hold items.
    // The count is exact, so it can't be left to independent draws.
    for (int i = 0; i < 40; ++i) {
      auto mission = raid(zone->zoneNumber);
      mission->towerHealth = 1;
      mission->prepareFinishRewards();
      for (auto& chest : mission->chests) {
        if (chest->type != Chest::Items) continue;
        ++chests;
        auto& first = *chest->items.at(0);
        golden += first.type == 1;
        EXPECT_THAT(zone->gun_details, testing::Contains(first.cannon));
        int worth = first.points;
        // Items are added until their worth reaches details_exp. With a limit of 10 and items of 4
        // points, the sums before the second and third are 4 and 8, and the chest closes at 12.
        for (size_t k = 1; k < chest->items.size(); ++k) {
          EXPECT_LT(worth, zone->details_exp) << "it was full";
          EXPECT_EQ(chest->items[k]->type, 2);
          worth += chest->items[k]->points;
        }
        EXPECT_GE(worth, zone->details_exp);
      }
    }
    EXPECT_EQ(chests, 36) << "three in ten";
    EXPECT_LT(golden, chests / 2);
  }
}

// --- the rest ---------------------------------------------------------------------------------------

TEST_F(Missions, BonusesAreUsedUpButInDrills) {
  struct Case {
    Ptr<LevelDecriptor> mission;
    bool won;
    int left;
  };
  // All five descriptors are made before the first is played. The third therefore still comes from
  // an unwon mission.
  for (auto& is : {Case{story(0, 0), true, 1},
                   {raid(0), true, 1},
                   {story(0, 0), false, 1},
                   {story(2, 3), true, 2},
                   {story(2, 3), false, 2}}) {
    SCOPED_TRACE(is.mission->ordinal_name);
    // Every case starts with two of each bonus, so nothing used up in one case reaches the next.
    for (int id : {0, 1, 2}) player.bonuses[size_t(id)] = make<sav_Bonus>(id, 2, 0);
    // The second bonus is left unchosen and must keep its count of 2 in every case.
    is.mission->perm1active = is.mission->perm3active = true;
    is.won ? win(*is.mission) : is.mission->defeatMission();
    EXPECT_EQ(player.bonuses[0]->count(), is.left);
    EXPECT_EQ(player.bonuses[1]->count(), 2);
    EXPECT_EQ(player.bonuses[2]->count(), is.left);
  }
  EXPECT_EQ(statistics.victories_all, 3);
  EXPECT_EQ(statistics.defeats_all, 2);
  EXPECT_EQ(statistics.challengeMissionsFinished, 1);
}

TEST_F(Missions, AWonRaidLeavesItsPoint) {
  auto& zone = *gm_Main::self->getZoneFromId(1)->save;
  // The point is entered in the zone's save under the number 2, so the test can see whether it is
  // still there.
  auto mission = LevelManager::getRaidDescriptor(*loaded.data.zones[1],
                                                 zone.addNewRandomMission(make<sav_MisRandom>(2)));
  // A defeat must leave the point in place. The same descriptor is then won, which removes it and
  // notes its number in rm_fin.
  mission->defeatMission();
  EXPECT_TRUE(zone.getRandomMissionById(2));
  mission->towerHealth = 1;
  win(*mission);
  EXPECT_FALSE(zone.getRandomMissionById(2));
  EXPECT_THAT(zone.rm_fin, ElementsAre(2));
  EXPECT_EQ(statistics.zonesRMFinished[1], 1);
  EXPECT_EQ(statistics.expFromRMzones[1], mission->expReward);
}

TEST_F(Missions, WinsEarnAchievements) {
  auto mission = story(0, 0);
  mission->towerHealthFromMax = 0.5f;
  win(*mission);
  // Achievements stay once earned, so each must be seen missing before its condition is first met.
  // The steps below reuse one descriptor and change a little at a time.
  for (int id : {Medal::WonByAHair, Medal::Unscratched, Medal::UnscratchedByTheClock, Medal::AllBonuses})
    EXPECT_FALSE(hasAchievement(id)) << id;
  mission->towerHealthFromMax = 0.05f;
  mission->perm1active = mission->perm2active = mission->perm3active = true;
  win(*mission);
  EXPECT_TRUE(hasAchievement(Medal::WonByAHair) && hasAchievement(Medal::AllBonuses));
  mission->towerHealthFromMax = 1;
  win(*mission);
  EXPECT_TRUE(hasAchievement(Medal::Unscratched));
  EXPECT_FALSE(hasAchievement(Medal::UnscratchedByTheClock));
  mission->mission_target = LevelDecriptor::holdOut;
  win(*mission);
  EXPECT_TRUE(hasAchievement(Medal::UnscratchedByTheClock));
}

TEST_F(Missions, OnlyARecordInTheEndlessModePaysGold) {
  // Equalling the record is not enough: 100 against 100 pays nothing.
  for (auto [best, points, gold] :
       {std::tuple(0.f, 123.f, 2000), {80.f, 100.f, 1000}, {100.f, 100.f, 0}, {200.f, 100.f, 0}}) {
    SCOPED_TRACE(best);
    player.money = 0;
    Saves::curSaves->maxinfinitepoints = best;
    auto mission = story(3, 3);
    ASSERT_EQ(mission->type, LevelDecriptor::Endless);
    mission->infinite_points = points;
    EXPECT_EQ(mission->finishInfinite(), gold);
    EXPECT_EQ(player.money, gold);
    // The last score is stored even when it is worse. With a best of 200 and 100 points, the last
    // becomes 100 and the best stays 200.
    EXPECT_EQ(Saves::curSaves->lastinfinitepoints, points);
    EXPECT_EQ(Saves::curSaves->maxinfinitepoints, std::max(best, points));
  }
  EXPECT_TRUE(hasAchievement(Medal::LongWatch));
}

TEST_F(Missions, TheEndlessModeFollowsTheLastOpenZone) {
  for (size_t zone = 0; zone < 3; ++zone) loaded.data.zones[zone]->minWavepoints = 11 + 3 * float(zone);
  gm_Main::self->enterZone(1);
  auto mission = story(3, 3);
  EXPECT_EQ(mission->infinite_difficulty, 1);
  EXPECT_THAT(mission->inf_ideas, ElementsAre("foot1", "foot1 cars1", "foot1 cars1 iron1"));
  EXPECT_THAT(mission->inf_maxpoints, ElementsAre(11, 16, 22));  // 11, 14 grown once, 17 grown twice
  gm_Main::self->enterZone(14);
  // The descriptor is asked for again because the first was made while zone 1 was the last. The
  // difficulty is now 14, but the hardest ideas come from zone 13.
  EXPECT_EQ(story(3, 3)->inf_ideas[2], loaded.data.zones[13]->generator_ideas);
  EXPECT_EQ(story(3, 3)->infinite_difficulty, 14);
}

TEST_F(Missions, EachBonusIsShutWhereItIsTaught) {
  // Only the level with index 2 shuts a bonus: zone 2 shuts bonus 0, zone 3 bonus 1 and zone 4
  // bonus 2. Zones 0 and 1 are asked for two levels only, and the bonuses -1 and 3 must be open
  // everywhere.
  for (int zone = 0; zone < 6; ++zone)
    for (int level = 0; level < 2 + (zone > 1); ++level)
      for (int bonus = -1; bonus < 4; ++bonus)
        EXPECT_EQ(story(zone, level)->isLevelLockedForBonus(bonus),
                  level == 2 && zone >= 2 && zone <= 4 && bonus == zone - 2);
}
