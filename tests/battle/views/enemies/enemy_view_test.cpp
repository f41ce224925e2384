#include "battle/enemies/fixture.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/enemies/vEnemyPlanks.hpp"

TEST(EnemyViews, OnlyTanksStopWhenTheirArmourBreaks) {
  EnemyBattle game;
  for (auto& [name, stops] : {std::pair{"Tank1", true}, {"MineFactory", false}, {"Heavy_Hopter", false}}) {
    auto enemy = game.add(name, {1200, -500});
    enemy->armor = 1;
    enemy->getAttacked(*game.shot(20), {}, {});
    EXPECT_EQ(enemy->armor, 0) << name;
    EXPECT_EQ(enemy->inArmorExplodeAnimation, stops) << name;
  }
}

TEST(EnemyViews, MineFactoryBurstsOnTheGroundAndWithin) {
  EnemyBattle game;
  auto factory = game.add("MineFactory", {900, -560});
  factory->health = 0;
  factory->die();
  ASSERT_TRUE(game.secondsUntil([&] { return game.w.named("effect_explodeWP"); }, 2));
  EXPECT_TRUE(game.w.named("effect_explodeGround1") || game.w.named("effect_explodeGround2") ||
              game.w.named("effect_explodeGround3"));
}

TEST(EnemyViews, ALoadStaysStillAfterAPause) {
  EnemyBattle game;
  auto load = game.add("Tank1", {900, -560}), other = game.add("Tank1", {1200, -560});
  load->view->setAnimatorEnabledStatus(false);
  game.battle->pauseResumeEnemyAnimations(true);
  game.battle->pauseResumeEnemyAnimations(true);  // a window over an armed strike
  EXPECT_FALSE(dynamic_cast<vEnemyPlanks&>(*other->view).anim_main->enabled());
  game.battle->pauseResumeEnemyAnimations(false);
  EXPECT_FALSE(dynamic_cast<vEnemyPlanks&>(*load->view).anim_main->enabled());
  EXPECT_TRUE(dynamic_cast<vEnemyPlanks&>(*other->view).anim_main->enabled());
}

TEST(EnemyViews, OfWhatFlewOnlyTheMachineFallsToTheField) {
  EnemyBattle game;
  for (auto& [kind, spared] : {std::pair{"AeroDropper", "shotEffect"}, {"Carryhopter", "strelok"}}) {
    SCOPED_TRACE(kind);
    Ref<mEnemy> flyer;
    Ref<Object> part;
    while (!part) {  // not every load has a gunner
      flyer = game.add(kind, {700, 60});
      part = flyer->view->object->below(spared);
    }
    part->setActive(true);
    std::string picture = part->get<Sprite>()->sprite;
    flyer->health = 0;
    flyer->die();
    auto wreck = game.w.named("effect_skywreck");
    ASSERT_TRUE(wreck);
    auto pieces = wreck->all<Sprite>();
    EXPECT_GT(pieces.size(), 9u);
    for (auto* piece : pieces) EXPECT_NE(piece->sprite, picture);
    game.seconds(2.3f);
    for (auto* piece : pieces) EXPECT_LT(boundsBelow(piece->object).y, wPlatoon::borderBottom + 200);
    game.seconds(0.6f);
    std::vector<float> lying;
    for (auto* piece : pieces) lying.push_back(piece->object->angle());
    game.seconds(0.1f);
    for (size_t i = 0; i < pieces.size(); ++i) EXPECT_NEAR(pieces[i]->object->angle(), lying[i], 3);
    game.seconds(0.5f);
    EXPECT_FALSE(wreck);
  }
}
