/*
 * Checks how waves are planned, drawn and paid for, both in raids made before a battle and in
 * waves added during one. A mission's points are split into waves, each wave buys templates
 * through a draw over the classes of its ideas, and the draw drops classes as the points run low.
 * Raids uses the game's own documents, while the other fixtures use two or three tiny templates so
 * that the sums can be followed by hand. The random source is shared, so tests that compare
 * results seed it first.
 */
#include <gmock/gmock-matchers.h>

#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/fixture.hpp"
#include "battle/rules/generators/GeneratorBattleRunTime.hpp"
#include "battle/rules/generators/GeneratorMain.hpp"
#include "battle/rules/generators/InfiniteGenerator.hpp"
#include "battle/rules/waves/wAssault.hpp"
#include "battle/rules/waves/wWave.hpp"
#include "gamedata/documents.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "shell/ThreadSafeRandom.hpp"

using testing::ElementsAre;
using testing::FloatNear;

// --- raids ------------------------------------------------------------------------------------------

/// The generator over the game's own documents.
struct Raids : testing::Test {
  // Members are built in this order, so the generator comes last and finds the game and its data
  // in place.
  Game game;
  LoadedGame loaded;
  GeneratorMain generator{XMLParser().Parse(TextAsset{"data/templates"}),
                          XMLParser().Parse(TextAsset{"data/ideas"})};

  // One line per wave, left side before right, so that two missions can be compared as text.
  static std::string text(const GeneratorMission& mission) {
    std::string all;
    for (size_t i = 0; i < mission.waves.size(); ++i) {
      auto wave = mission.getWave(int(i));
      all += wave->l + "/" + wave->r + "\n";
    }
    return all;
  }
};

TEST_F(Raids, SpendTheirPointsInEveryZone) {
  for (auto& zone : loaded.data.zones)
    for (uint32_t seed = 1; seed <= 20; ++seed) {
      SCOPED_TRACE("zone " + std::to_string(zone->zoneNumber) + ", seed " + std::to_string(seed));
      // The player's level changes with the seed, so each zone is tried at twenty levels.
      PlayerInfo::self->level = int(seed);
      ThreadSafeRandom::seed(seed);
      auto mission = generator.generateMission(*zone);
      EXPECT_GE(mission.points, zone->minRMpoints);
      EXPECT_LE(mission.points, zone->maxRMpoints);

      // The budgets of the waves must add up to the mission's points, but what is placed may miss
      // them, because templates are bought whole. The miss may not exceed the price of the dearest
      // one placed.
      float planned = 0, spent = 0, dearest = 0, shares = 0;
      for (auto& wave : mission.waves) {
        planned += wave.points;
        EXPECT_GE(wave.points, zone->minWavepoints);
        for (auto* side : {&wave.lefttemplates, &wave.righttemplates})
          for (auto& placed : *side) {
            spent += placed.points;
            dearest = std::max(dearest, placed.points);
            for (auto& unit : placed.descr->units)
              EXPECT_TRUE(loaded.data.getEnemyFromName(unit->name)) << unit->name;
          }
      }
      EXPECT_NEAR(planned, mission.points, 0.01f);
      EXPECT_NEAR(spent, mission.points, dearest);
      for (float share : mission.reconnaisance) shares += share;
      EXPECT_NEAR(shares, 1, 1e-4f);
    }
  EXPECT_EQ(Game::errors(), "");
}

TEST_F(Raids, AreTheSameForTheSameSeed) {
  auto raid = [&](uint32_t seed) {
    ThreadSafeRandom::seed(seed);
    return text(generator.generateMission(*loaded.data.zones[5]));
  };
  // The generator is kept between the calls, so this also shows that one mission leaves nothing in
  // it that changes the next.
  EXPECT_EQ(raid(3), raid(3));
  EXPECT_NE(raid(3), raid(4));
}

TEST(RaidWaves, GrowUntilThePointsAreSpent) {
  auto plan = [](float points, float first) {
    GeneratorMission mission;
    mission.points = points;
    mission.planWaves(first);
    std::vector<float> waves;
    for (auto& wave : mission.waves) waves.push_back(wave.points);
    return waves;
  };
  auto near = [](float points) { return FloatNear(points, 1e-4f); };
  // Each wave is 1.15 times the one before. The first four take 99.8675 of 130, and the remaining
  // 30.1325 is less than the next step, so it becomes the last wave as it is.
  EXPECT_THAT(plan(130, 20), ElementsAre(20, 23, near(26.45f), near(30.4175f), near(30.1325f)));
  // After three waves 30.55 is left. A fourth of 30.4175 would leave a scrap of 0.1325, so it
  // takes that too. In the same way 50 gives 20 and 30, not 20, 23 and 7.
  EXPECT_THAT(plan(100, 20), ElementsAre(20, 23, near(26.45f), near(30.55f)));
  EXPECT_THAT(plan(50, 20), ElementsAre(20, 30));
  // When the points don't cover the first wave, or no size is given for it, one wave takes them
  // all.
  EXPECT_THAT(plan(15, 20), ElementsAre(15));
  EXPECT_THAT(plan(15, 0), ElementsAre(15));
}

// --- the draw ---------------------------------------------------------------------------------------

static const char* const groups = R"(<templates>
  <template name="a" class="light" points="10" delay="0" zone="0"><units><unit name="Unit1" count="1" /></units></template>
  <template name="b" class="heavy" points="40" delay="0" zone="0"><units><unit name="Ghost" count="2" /></units></template>
</templates>)";
// No template has the class "nobody". The first idea has nothing else and is dropped whole; the
// second loses one entry and keeps light and heavy.
static const char* const themes = R"(<ideas>
  <idea id="0" name="void"><types><type name="nobody" points="5" bp="10" /></types></idea>
  <idea id="1" name="army"><types>
    <type name="light" points="10" bp="4" />
    <type name="nobody" points="5" bp="1" />
    <type name="heavy" points="40" bp="5" />
  </types></idea>
</ideas>)";

struct SmallGenerator : testing::Test {
  Game game;
  GameEnter data;
  PlayerInfo player;
  GeneratorMain generator{XMLParser().Parse(groups), XMLParser().Parse(themes)};
  SmallGenerator() {
    GameEnter::self = &data;
    ThreadSafeRandom::seed(1);
  }
};

TEST_F(SmallGenerator, AnOnlyIdeaIsAlsoTheSecondOne) {
  auto idea = generator.ideas.at(0);
  // Those 36 numbers agree with a split by the bp of 4 and 5, 16 for light and 20 for heavy. The
  // border is then at 70, with 60 below it and 75 and 85 above.
  GeneratorDraw draw({idea, idea}, false);
  // Only the second layout of its bands stands, from 54 to 90; all around it falls to the first class.
  for (auto [number, name] :
       {std::pair(30, "light"), {60, "light"}, {75, "heavy"}, {85, "heavy"}, {95, "light"}})
    EXPECT_EQ(draw.getClassFromRandom(number).name, name) << number;
}

TEST_F(SmallGenerator, WhatCannotBePaidLeavesTheDraw) {
  struct Case {
    float left;
    bool endless, goesOn;
    const char* at60;
  };
  // Heavy costs 40 and light 10. With 39 left heavy is dropped, and its number 60 falls to light.
  // With 10 left a raid still keeps heavy and may overspend, while the endless mode drops it. The
  // endless mode stops at 9, where not even light can be paid, and a raid stops once it is
  // overdrawn.
  for (auto& is : {Case{50, false, true, "heavy"},
                   {39, false, true, "light"},
                   {10, false, true, "heavy"},
                   {10, true, true, "light"},
                   {9, true, false, "heavy"},
                   {-30, false, false, "heavy"}}) {
    SCOPED_TRACE(is.left);
    GeneratorDraw draw({generator.ideas.at(0)}, is.endless);
    EXPECT_EQ(draw.goesOnWith(is.left), is.goesOn);
    EXPECT_EQ(draw.getClassFromRandom(60).name, is.at60);
  }
}

TEST_F(SmallGenerator, GoesOnDespiteMistakesInTheData) {
  // Logged while the fixture was built, since the generator matches ideas with templates as it
  // reads them.
  EXPECT_TRUE(theLog().has("Name nobodydoesn't have templates"));
  ASSERT_EQ(generator.ideas.size(), 1u) << "an idea without anything to draw is left out";
  EXPECT_EQ(generator.ideas[0]->temtypes.size(), 2u);

  descr_Zone zone;
  zone.minRMpoints = zone.maxRMpoints = 500;
  zone.minWavepoints = 100;
  // An unknown idea is reported, yet a mission still comes out of it.
  zone.generator_ideas = "navy";
  auto mission = generator.generateMission(zone);
  EXPECT_TRUE(theLog().has("there is no idea in 'navy'"));
  EXPECT_TRUE(theLog().has("template b has 'Ghost', which is no kind of enemy"));
  // The whole share falls to the first entry, so the shares still add up to 1.
  EXPECT_EQ(mission.reconnaisance, (Floats<7>{1}));
}

TEST_F(SmallGenerator, OneWaveInTenComesFromOneSide) {
  int left = 0, right = 0, waves = 1000;
  for (int i = 0; i < waves; ++i) {
    // 400 points buy at least ten templates even if all are heavy, so a wave meant for both sides
    // hardly ever ends up on one by chance.
    GeneratorWave wave(400);
    GeneratorDraw draw({generator.ideas.at(0)}, false);
    wave.generate(draw, 0);
    auto sides = wave.write();
    left += sides->r.empty();
    right += sides->l.empty();
    EXPECT_TRUE(std::is_sorted(wave.lefttemplates.begin(), wave.lefttemplates.end(),
                               [](auto& a, auto& b) { return a.points < b.points; }));
  }
  // One in ten is 100 of 1000 waves, shared by both sides: about 50 each, give or take 25 for
  // chance.
  EXPECT_NEAR(left, waves / 20, 25);
  EXPECT_NEAR(right, waves / 20, 25);
}

// --- waves that are made during a battle ------------------------------------------------------------

struct BattleGenerators : BareBattle {
  // The templates are added before the ideas are read, because readAll() matches each class
  // against them.
  BattleGenerators() {
    auto& kind = battle->enemyDescriptions.emplace_back(make<descr_Enemy>());
    kind->name = "Unit1";
    addTemplate("a", "light", 10);
    addTemplate("b", "heavy", 30);
    battle->ideasDescriptions =
        GeneratorIdea::readAll(XMLParser().Parse(R"(<ideas><idea id="0" name="army"><types>
      <type name="light" points="10" bp="5" /><type name="heavy" points="30" bp="5" /></types></idea></ideas>)"),
                               battle->templateDescriptions);
  }
  void addTemplate(std::string name, std::string type, float points) {
    auto& group = battle->templateDescriptions.emplace_back(make<GeneratorTemplateDescr>());
    group->name = std::move(name);
    group->type = std::move(type);
    group->points = points;
    group->units.emplace_back(make<GeneratorTemplateUnit>())->name = "Unit1";
  }
  static float price(const wWave& wave) {
    float sum = 0;
    for (auto& assault : wave.assaults) sum += assault->price_in_points;
    return sum;
  }
};

TEST(TimeMissionWaves, TakeAfterThoseOfTheMission) {
  BattleGenerators game;
  sav_MisRandom mission;
  // With a at 10 and b at 30, the first wave costs 40 and the second 10 + 50 = 60. The dearer wave
  // sets the maximum and the cheapest template the minimum. Repeated names count once, which
  // leaves two templates.
  mission.w = {make<sav_GW>("a|b|", ""), make<sav_GW>("a|", "b|a|a|")};
  game.battle->mission_target = LevelDecriptor::holdOut;
  game.battle->gamecontrol->startFromRandomLevel(mission);
  auto& generator = *game.battle->gamecontrol->minigenerator;
  EXPECT_EQ(generator.maximum_points, 60);
  EXPECT_EQ(generator.minimum_points_price, 10);
  EXPECT_EQ(generator.templates.size(), 2u);
  for (int i = 0; i < 50; ++i) {
    auto wave = generator.generateAdditionalWave();
    EXPECT_GE(BattleGenerators::price(*wave), 20);
  }
  EXPECT_EQ(Game::errors(), "");
}

TEST(TimeMissionWaves, PlaceATemplateTwiceAtMost) {
  BattleGenerators game;
  GeneratorBattleRunTime generator;
  for (auto& one : game.battle->templateDescriptions) generator.addTemplate(one);
  generator.minimum_points_price = 10;
  std::map<std::string, float> courses;
  for (int i = 0; i < 50; ++i) {
    // With 27.5 points, two of a cost 20 and leave 7.5, too little for the minimum price of 10.
    // One b costs 30 and overdraws by 2.5. After one a, b is no longer taken: it would overdraw by
    // 12.5. Fifty tries are there to meet both courses.
    std::string side;
    float left = generator.fillWave(27.5f, side);
    courses[side] = left;
  }
  EXPECT_EQ(courses, (std::map<std::string, float>{{"a|a|", 7.5f}, {"b|", -2.5f}}));
}

TEST(EndlessWaves, GrowByTheirRuleWhateverIsLeftOver) {
  BattleGenerators game;
  game.battle->leveldesc = make<LevelDecriptor>();
  game.battle->leveldesc->inf_ideas = {"army", "navy", "army"};
  game.battle->leveldesc->inf_maxpoints = {100, 115, 132};
  InfiniteGenerator generator;
  EXPECT_TRUE(theLog().has("there is no idea 'navy'"));

  // What the waves don't spend is carried over in extrapoints, so at the end the placed and the
  // carried points must together equal all that was given, even with an unknown idea among the
  // three.
  float given = 100 + 115 + 132;
  float placed = BattleGenerators::price(*generator.generateFirstWave()) +
                 BattleGenerators::price(*generator.generateSecondWave()) +
                 BattleGenerators::price(*generator.generateThirdWave());
  // Each budget is 1.15 times the last, cut to a whole number: 132 gives 151.8 and so 151, then
  // 173.65 gives 173 and 198.95 gives 198. The points carried over don't enter this growth.
  for (float points : {151, 173, 198}) {
    placed += BattleGenerators::price(*generator.generateAdditionalWave());
    EXPECT_EQ(generator.last_wave_points, points);
    given += points;
  }
  EXPECT_FLOAT_EQ(placed + generator.extrapoints, given);
}
