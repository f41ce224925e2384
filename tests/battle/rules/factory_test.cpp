/*
 * Checks which template the battle's factory picks for a gun, an effect or an enemy, and what it
 * gives when there is none. Each scene holds just the templates listed in its test, so the name of
 * the made object tells which choice or fallback was taken.
 */
#include "battle/rules/fixture.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

static std::string nameOf(const Ref<Object>& made) { return made ? made->name : "none"; }

TEST(BattlePrefabs, ShellsFollowTheGunAndItsSuperShot) {
  BareBattle game(R"(
template bullet_ec
template bullet_ec3
template bullet_ec3_ss
template bullet_sc3_ss
template bullet_rc1_ss
template bullet_swarm
)");
  auto& factory = *game.battle->prefabs;
  EXPECT_EQ(nameOf(factory.createBulletView(15, true)), "bullet_ec3_ss");
  EXPECT_EQ(nameOf(factory.createBulletView(15, false)), "bullet_ec3");
  // A super shot without a template of its own falls back to the plain bullet_ec.
  EXPECT_EQ(nameOf(factory.createBulletView(12, true)), "bullet_ec");
  EXPECT_EQ(nameOf(factory.createBulletView(11, true)), "bullet_sc3_ss");
  EXPECT_EQ(nameOf(factory.createBulletView(31, true)), "bullet_rc1_ss");
  EXPECT_EQ(nameOf(factory.createBulletView(102, false)), "bullet_swarm");
  for (int id : {-1, 35, 44, 46, 100000})
    EXPECT_EQ(nameOf(factory.createBulletView(id, false)), "none") << id;
}

TEST(BattlePrefabs, WhatIsNotThereGivesNoneOrASubstitute) {
  BareBattle game(R"(
template effect_explodeAir1
template effect_hitMG
template enemy_Tank1
template enemy_Unit1
template enemy_Unit1_left
)");
  auto& factory = *game.battle->prefabs;
  EXPECT_EQ(nameOf(factory.createEffect("hitMG")), "effect_hitMG");
  // An unknown effect is replaced by an explosion, while an unknown view gives nothing.
  EXPECT_EQ(nameOf(factory.createEffect("nothing like it")), "effect_explodeAir1");
  EXPECT_EQ(nameOf(factory.createView("no such view")), "none");
  EXPECT_EQ(nameOf(factory.createCannonView(46)), "none");

  for (auto* name : {"Tank1", "Unit1"}) {
    auto& kind = game.battle->enemyDescriptions.emplace_back(make<descr_Enemy>());
    // Taken after the insertion, so the two kinds get the ids 1 and 2.
    kind->id = int(game.battle->enemyDescriptions.size());
    kind->name = name;
  }
  // Tank1 has no template for the left and uses its common one there.
  EXPECT_EQ(nameOf(factory.createEnemyView(1, "left")), "enemy_Tank1");
  EXPECT_EQ(nameOf(factory.createEnemyView(2, "left")), "enemy_Unit1_left");
  EXPECT_EQ(nameOf(factory.createEnemyView(2, "right")), "enemy_Unit1");
  EXPECT_EQ(nameOf(factory.createEnemyView(99, "right")), "none");
}
