/*
 * Covers what stands behind a battle: the landscape scene that leads into it, its music, its
 * clouds and the line of pictures drawn at random. Some tests load a landscape directly and watch
 * the change of scene, others start from a whole battle. Cloud colours and picture lines are
 * checked as plain calculations, without a scene.
 */
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/views/stage.hpp"
#include "battle/views/stage/BackGenerator.hpp"
#include "battle/views/stage/vBackCloud.hpp"
#include "shell/sound/GameMusic.hpp"
#include "worldmap/missions/LevelManager.hpp"

TEST(Background, BossesHaveMusicOfTheirOwn) {
  for (bool boss : {false, true}) {
    Game game(Game::All);
    LevelManager::activeLevel = make<LevelDecriptor>();
    LevelManager::activeLevel->isBossLevel = boss;
    game.w.loadScene("fon7");
    game.step(5);
    ASSERT_TRUE(GameMusic::instance);
    EXPECT_EQ(GameMusic::instance->music->name == "boss", boss);
    EXPECT_EQ(game.w.scene, "fon7");
    // The active level is a global, so it is cleared before the next game starts and finds a level
    // from this one.
    LevelManager::activeLevel = nullptr;
  }
}

TEST(Background, EveryLandscapeLeadsIntoTheBattle) {
  for (int number = 1; number <= 9; ++number) {
    Game game(Game::All);
    game.w.loadScene("fon" + std::to_string(number));
    // The landscape has 1.2 seconds to hand over to the battle, which by then must own both
    // background and music.
    game.seconds(1.2f);
    EXPECT_EQ(game.w.scene, "game") << number;
    ASSERT_TRUE(Main_Battle::self->background) << number;
    EXPECT_FALSE(GameMusic::instance) << "the battle has taken it";
    Main_Battle::self->background->delete_on_next_frame = true;
    game.step();
    EXPECT_FALSE(game.w.named("background"));
  }
}

TEST(Background, ColoursGoByHeight) {
  CloudConverter clouds;
  clouds.bottom = 0;
  clouds.top = 300;
  EXPECT_EQ(clouds.getColor(10), color()) << "none given";
  clouds.colors = {{1, 0, 0, 1}, {0, 1, 0, 1}, {0, 0, 1, 1}};
  // Three colours over 0 to 300 make bands of 100: 99 is still in band 0, 101 in band 1, 299 in
  // band 2. Heights outside the range take the nearest band, so -500 gives 0 and 5000 gives 2.
  for (auto [height, band] : {std::pair{-500.f, 0}, {99.f, 0}, {101.f, 1}, {299.f, 2}, {5000.f, 2}})
    EXPECT_EQ(clouds.getColor(height), clouds.colors[size_t(band)]) << height;
}

TEST(Background, CloudsDriftInBattleOnlyAndComeBack) {
  BattleStage game;
  auto clouds = game.battle->background->cloud_converter;
  auto count = clouds->object->children().size();
  auto* cloud = clouds->object->get<CloudConverter>()->object->all<vBackCloud>().front();
  Ref<vBackCloud> first = cloud;
  float x = first->object->pos().x, y = first->object->pos().y;
  game.battle->gamecontrol->state = GameControl_battle::PAUSE;
  game.seconds(1);
  EXPECT_EQ(first->object->pos().x, x);
  game.battle->gamecontrol->state = GameControl_battle::GAME;
  game.seconds(1);
  EXPECT_GT(first->object->pos().x, x);

  // A cloud far past the right edge is destroyed, which empties the reference, and a new one takes
  // its place. The number of clouds and the height stay the same, and the newcomer starts left of
  // the left edge so that it drifts in unseen.
  first->object->setPos({clouds->xright + 2000, y, first->object->pos().z});
  game.step(2);
  EXPECT_FALSE(first);
  auto all = clouds->object->all<vBackCloud>();
  ASSERT_EQ(all.size(), count);
  EXPECT_EQ(all.back()->object->pos().y, y);
  EXPECT_LT(all.back()->object->pos().x, clouds->xleft);
}

TEST(Background, NoPictureStandsThreeTimesInARow) {
  for (int run = 0; run < 200; ++run) {
    auto line = BackGenerator::generateLine(3);
    // 1 + 2 + 3 makes 6. So would 2 + 2 + 2, but the loop below rules that out. The line is
    // random, hence 200 runs.
    EXPECT_EQ(line[0] + line[1] + line[2], 6) << "the first three differ";
    for (size_t i = 2; i < line.size(); ++i)
      EXPECT_FALSE(line[i] == line[i - 1] && line[i] == line[i - 2]) << run;
  }
}
