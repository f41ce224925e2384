/*
 * Shows effects by name in a running battle and checks how long they live. A reference to an
 * effect turns false once it is destroyed, so the tests simply step time and look at the
 * reference. Lifetimes depend on the state of the battle: a pause holds them, the end of the
 * battle doesn't.
 */
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/views/stage.hpp"
#include "battle/views/stage/gameEffect.hpp"

TEST(Effects, EveryNameGivesAPictureThatEnds) {
  BattleStage game;
  for (std::string name : {"explodeAir1",
                           "hitMG",
                           "explodeGround1",
                           "hitEG",
                           "parashutDeath",
                           "explode_victor_gun",
                           "explodeGround2",
                           "explodeGround3",
                           "explodeAir2",
                           "explodeAir3",
                           "hitHG1",
                           "hitHG2",
                           "hitHGSS",
                           "hitMGMan",
                           "hitEnemyPlasmaBulletNoShock",
                           "wpHitParts",
                           "explodeWP",
                           "ec_megashot_explode",
                           "ec3_megashot_explode",
                           "sc1_megashot_hit",
                           "sc3_megashot_hit",
                           "TowerParts",
                           "Ricoshet_Buggy",
                           "bullet_fc0",
                           "superbullet_fc0",
                           "explodeVorRocket",
                           "vorRocketLaunch"}) {
    // The prefab carries the prefix, while showEffect takes the name without it. A missing prefab
    // is reported here, before the lifetime checks.
    EXPECT_TRUE(library().find("effect_" + name)) << name;
    auto effect = game.battle->prefabs->showEffect(name, {});
    game.step(3);
    EXPECT_TRUE(effect) << name << " is gone at once";
    // Together with the three frames above, an effect may last a little over three seconds at
    // most.
    game.seconds(3.1f);
    EXPECT_FALSE(effect) << name << " never ends";
  }
}

TEST(Effects, AMarkLastsAsLongAsItsMakerSays) {
  BattleStage game;
  auto mark = game.battle->prefabs->showEffect("boss_silezia_aim", {});
  mark->effect_max_time = 2;
  game.seconds(1);
  game.battle->gamecontrol->pauseGame();
  // The two paused seconds don't count. The mark has lived 1 + 0.9 = 1.9 of its 2 seconds at the
  // check below, and 2.1 after the last wait.
  game.seconds(2);
  EXPECT_TRUE(mark) << "its shot waits, too";
  game.battle->gamecontrol->resumeGame();
  game.seconds(0.9f);
  EXPECT_TRUE(mark);
  game.seconds(0.2f);
  EXPECT_FALSE(mark);

  // Without a maximum time the mark outlives any wait and goes when its owner sets onDelete.
  auto endless = game.battle->prefabs->showEffect("boss_silezia_aim", {});
  game.seconds(10);
  ASSERT_TRUE(endless);
  endless->onDelete = true;
  game.step();
  EXPECT_FALSE(endless);

  auto late = game.battle->prefabs->showEffect("boss_silezia_aim", {});
  late->effect_max_time = 2;
  // Unlike a pause, the ended state lets the time run on: still there at 1.9 seconds, gone at 2.1.
  game.battle->gamecontrol->state = GameControl_battle::GAME_ENDED;
  game.seconds(1.9f);
  EXPECT_TRUE(late);
  game.seconds(0.2f);
  EXPECT_FALSE(late) << "it hangs in the air after the battle";
}

TEST(Effects, MirroredAndTurned) {
  BattleStage game;
  auto effect = game.battle->prefabs->showEffect("explodeGround3", {});
  vec2 scale = effect->sprite->object->scale();
  effect->flip();
  // Mirroring turns the sign of x and keeps the size, so a sprite that was scaled stays so.
  EXPECT_EQ(effect->sprite->object->scale(), vec2(-scale.x, scale.y));
  effect->rotate(30);
  effect->rotate(40);
  // The angle is set, not added: 30 and then 40 give 40, not 70.
  EXPECT_FLOAT_EQ(effect->object->angle(), 40);
}
