/*
 * Puts single enemies into a simulated battle and drives them by direct calls instead of waiting
 * for guns. The results are read from the model's flags, from effects found by name in the world
 * and from the animators of the views.
 */
#include "battle/enemies/fixture.hpp"
#include "battle/views/enemies/vEnemyPlanks.hpp"

TEST(EnemyViews, OnlyTanksStopWhenTheirArmourBreaks) {
  EnemyBattle game;
  for (auto& [name, stops] : {std::pair{"Tank1", true}, {"MineFactory", false}, {"Heavy_Hopter", false}}) {
    auto enemy = game.add(name, {1200, -500});
    enemy->armor = 1;
    // A shot of 20 against armour of 1 must leave it at 0, not at -19.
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
  // The first animator was switched off by hand before the pause, so resuming must not wake it.
  // The second pause finds everything already stopped; if it took that for the normal state, the
  // other tank would stay frozen after the resume.
  game.battle->pauseResumeEnemyAnimations(true);
  game.battle->pauseResumeEnemyAnimations(true);  // a window over an armed strike
  EXPECT_FALSE(dynamic_cast<vEnemyPlanks&>(*other->view).anim_main->enabled());
  game.battle->pauseResumeEnemyAnimations(false);
  EXPECT_FALSE(dynamic_cast<vEnemyPlanks&>(*load->view).anim_main->enabled());
  EXPECT_TRUE(dynamic_cast<vEnemyPlanks&>(*other->view).anim_main->enabled());
}
