/*
 * Checks what the bosses' views show at the turning points of a fight: armour bursting, a dive, a
 * death, a shadow and dust. Each test puts one boss into its own battle, triggers the moment
 * directly on the boss or its view, and then lets game time run until the picture should have
 * changed.
 */
#include "battle/enemies/bosses/mEnemyBossAirship.hpp"
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/fixture.hpp"
#include "battle/views/bosses/vBossAirship.hpp"
#include "battle/views/bosses/vBossBagger.hpp"
#include "battle/views/bosses/vBossSilezia.hpp"
#include "battle/views/enemies/parts/vArmorParts.hpp"
#include "battle/views/enemies/parts/vMinorPlank.hpp"

static Ref<mEnemy> addBoss(EnemyBattle& game, const std::string& name, vec2 at) {
  // Gives the tower far more health than a fight needs, so that it doesn't fall while the view is
  // being watched.
  game.battle->tower->health = 1e6f;
  return game.add(name, at);
}

TEST(BossViews, ArmourBurstsBeforeTheBossAndStaysOff) {
  for (auto& [name, at] : {std::pair<std::string, vec2>{"Boss_Silezia", {900, -600}},
                           {"Boss_Airship", {800, -150}},
                           {"Boss_Bagger", {3600, 240}}}) {
    SCOPED_TRACE(name);
    EnemyBattle game;
    auto boss = addBoss(game, name, at);
    auto& plates = *boss->view->armor_parts->object;
    dynamic_cast<vBoss&>(*boss->view).explodeArmor();
    // Looked up before any time passes, so the blast has to appear within the call itself. It must
    // lie more than 20 nearer than the plates to be seen in front of them.
    auto blast = game.w.named("effect_explodeWP");
    ASSERT_TRUE(blast);
    EXPECT_LT(blast->pos().z, plates.pos().z - 20);
    game.seconds(1);
    EXPECT_FALSE(plates.active());
  }
}

TEST(BossViews, AirshipBreaksUpWhileItStillDives) {
  EnemyBattle game;
  auto boss = addBoss(game, "Boss_Airship", {800, -150});
  auto& view = dynamic_cast<vBossAirship&>(*boss->view);
  // One burst boiler is enough to bring on the death animation, though the boss still counts as
  // alive during the fall.
  view.boilers[0]->explode();
  ASSERT_TRUE(game.secondsUntil([&] { return view.death_animation->active(); }, 10));
  game.seconds(0.5f);
  EXPECT_TRUE(boss->alive()) << "it has not reached the tower yet";
  EXPECT_EQ(view.anim_main->current().hash, hashName("DestroyFall"));
}

TEST(BossViews, BaggerRocksInItsDeath) {
  EnemyBattle game;
  auto boss = addBoss(game, "Boss_Bagger", {3600, 240});
  game.seconds(1);
  boss->health = 0;
  boss->die();
  auto frame = boss->view->object->below("frame");
  // The remainder brings the angle into -180 to 180, so a tilt to either side is measured alike:
  // 355 becomes -5 and counts, 359 becomes -1 and doesn't.
  EXPECT_TRUE(game.secondsUntil([&] { return std::abs(std::remainder(frame->angle(), 360.f)) > 2; }, 4));
  // Asks for the shake a hit would cause; once the boss is dying, the request must not be taken
  // up.
  boss->view->playAnimation("Shake");
  auto& shaker = *dynamic_cast<vBossBagger&>(*boss->view).shaker;
  EXPECT_FALSE(shaker.request.isAskedFor("Shake")) << "no hit shakes it any more";
}

TEST(BossViews, EggLeavesNoShadowInTheSky) {
  EnemyBattle game;
  auto boss = addBoss(game, "Boss_Egg", {1150, 100});
  auto shadow = boss->view->object->below("shadow_alpha");
  game.step(2);
  EXPECT_EQ(shadow->alpha(), 0);
  // The shadow has to come back in full later on, so hiding it for good would fail here.
  EXPECT_TRUE(game.secondsUntil([&] { return shadow->alpha() == 1; }, 30));
}

TEST(BossViews, SileziaDragsDustOnlyWhileHeWalks) {
  EnemyBattle game;
  auto boss = addBoss(game, "Boss_Silezia", {600, -600});
  auto cloud = boss->view->object->below("cloud");
  game.seconds(1.5f);
  EXPECT_EQ(cloud->alpha(), 1);
  // The dust must be seen first, or a cloud that never showed would pass. Once it is gone, the
  // walk clip must have ended too.
  EXPECT_TRUE(game.secondsUntil([&] { return cloud->alpha() == 0; }));
  EXPECT_FALSE(boss->view->isPlayingClip("Walk"));
}
