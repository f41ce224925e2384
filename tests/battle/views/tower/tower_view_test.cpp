
/*
 * Watches the tower's body, eye and clock over a whole battle. The body lands, opens its floors in
 * turn, takes damage floor by floor and flies off when its rows are empty. The eye is driven
 * through the tower model, either as a ray that follows a target or as a strike of three waves,
 * and its status, lids, sound and steam are read back. Most tests need landTower first, because
 * the tower's parts come into use only when it has finished opening.
 */
#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/views/stage.hpp"
#include "battle/views/tower/EyeElectroMain.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

TEST(TowerBody, LandsAndOpensTheFloorsInUse) {
  BattleStage game;
  game.battle->levelchallenge = make<LevelChallengeInfo>();
  // Three floors are in use, so indices 0 to 2 open and 3 and 4 stay inactive. The landed body
  // sits at its local origin before the first floor opens.
  game.battle->levelchallenge->floors = 3;
  auto ground = game.battle->background;
  EXPECT_FALSE(ground->frontsegment->active());
  auto& body = *game.battle->towerView->tower_graphics;
  ASSERT_TRUE(game.stepUntil([&] { return body.landed; }));
  EXPECT_EQ(body.object->localPos(), vec3(0, 0, 0));
  EXPECT_TRUE(ground->frontsegment->active());
  EXPECT_TRUE(ground->towershadow->active());

  for (size_t i = 0; i < 3; ++i) {
    ASSERT_TRUE(game.stepUntil([&] { return body.floors[i]->ready; }));
    // Floors are 126 apart: -138, -12 and 114 for the three in use.
    EXPECT_EQ(body.floors[i]->object->localPos().y, -138 + 126 * float(i));
    EXPECT_FALSE(body.ready) << "one after the other";
  }
  game.landTower();
  EXPECT_FALSE(body.floors[3]->object->active());
  EXPECT_FALSE(body.floors[4]->object->active());
  // The head rests 208 above the topmost floor in use: 114 + 208 = 322.
  EXPECT_EQ(body.towerHead->localPos().y, -138 + 2 * 126 + 208);
}

TEST(TowerBody, EachFloorTakesFiveHits) {
  BattleStage game;
  auto& body = *game.landTower().tower_graphics;
  // Damage the tower may have from its starting health is wiped, so that 25 hits spread over five
  // floors give exactly five each.
  for (auto& floor : body.floors) floor->destroyed_level = 0;
  for (int hit = 0; hit < 5 * 5; ++hit) body.addDestructionLevel(false);
  for (auto& floor : body.floors) {
    EXPECT_EQ(floor->destroyed_level, 5);
    // The picture's number is one below floor_number: a floor numbered 1 shows mid_broken_f0_5
    // after its fifth hit.
    EXPECT_EQ(floor->center_sprite->sprite, "mid_broken_f" + std::to_string(floor->floor_number - 1) + "_5");
  }
  // With all floors at five, one more hit finds no room and must not lead to a sixth level, for
  // which the floor count above has no place.
  body.addDestructionLevel(true);
  EXPECT_EQ(body.floors[0]->destroyed_level, 5);
}

/// A drill may grant more health than the player's tower can hold.
TEST(TowerBody, CrumblesFromItsFirstLoss) {
  for (float life : {200.f, 1500.f}) {
    BattleStage game;
    game.battle->levelchallenge = make<LevelChallengeInfo>();
    game.battle->levelchallenge->life = life;
    auto& tower = *game.landTower().model;
    // Adds up the levels of all floors, since a hit may land on any of them.
    auto damage = [&] {
      int sum = 0;
      for (auto& floor : tower.view->tower_graphics->floors) sum += floor->destroyed_level;
      return sum;
    };
    int before = damage();
    // A tower that starts below its maximum health already looks damaged; one that starts at or
    // above it looks whole.
    EXPECT_EQ(before > 0, life < tower.maxHealth) << life;
    mEnemy enemy;
    enemy.description = make<descr_Enemy>();
    // The loss of one health_per_destruction must show as exactly one more level from either
    // start. With surplus health, the first loss counts too, even if the tower is still above its
    // maximum.
    tower.getAttacked(enemy, tower.health_per_destruction);
    EXPECT_EQ(damage(), before + 1) << life;
  }
}

TEST(TowerBody, PointsOnItLieBetweenFloors) {
  BattleStage game;
  auto& tower = *game.landTower().model;
  auto& floors = tower.view->tower_graphics->floors;
  for (int i = 0; i < 50; ++i) {
    vec3 whole = tower.getBodyRandomPosition(mTower::towerHead, 0);
    EXPECT_GE(whole.y, floors[0]->object->pos().y);
    EXPECT_LE(whole.y, tower.view->tower_graphics->towerHead->pos().y);
    EXPECT_LE(std::abs(whole.x), 100);
    // Floors are counted from 1 in the call and from 0 in the list, so 4 and 3 mean the stretch
    // between floors[3] and floors[2]. The points are random, hence 50 tries.
    vec3 between = tower.getBodyRandomPosition(4, 3);
    EXPECT_GE(between.y, floors[2]->object->pos().y);
    EXPECT_LE(between.y, floors[3]->object->pos().y);
  }
}

TEST(TowerBody, GoesHomeWhenItsRowsAreEmpty) {
  BattleStage game;
  auto& tower = game.landTower();
  auto& body = *tower.tower_graphics;
  auto gun = game.battle->make<mCannon>();
  // The engaged cell holds up the closing, which goes from the top down: floors[4] has folded
  // after five seconds, but floors[3] must not start.
  tower.model->cell(5, 2)->engage(gun);
  tower.closeTower();
  game.seconds(5);
  EXPECT_TRUE(body.floors[4]->floor_closed);
  EXPECT_FALSE(body.floors[3]->closing) << "a gun is on its way into that row";
  EXPECT_GT(game.camera->object->pos().y, game.camera->startpos.y) << "the view has risen to the balloons";
  tower.model->cell(5, 2)->release();
  // Empties the cells of all other guns as well, so that no row holds the tower back. Only the
  // cells forget their guns; the guns remain in the list and are checked below.
  for (auto& other : game.battle->tower->cannons)
    if (other->cell) other->cell->occupator = nullptr;
  ASSERT_TRUE(game.stepUntil([&] { return body.closed; }));
  game.seconds(2);
  EXPECT_GT(body.object->pos().y, 2000);
  // Guns have to rise with the body. One whose view stayed where it was would be found near the
  // ground.
  for (auto& aboard : game.battle->tower->cannons)
    EXPECT_GT(aboard->view->object->pos().y, 1000) << "no gun is left behind";
}

TEST(TowerEye, TheRayShowsOnlyOutsideTheTower) {
  BattleStage game;
  auto& tower = game.landTower();
  auto ray = tower.eyeRay->picture;
  // Shut means both: the lid shows its closed picture and the pupil is off.
  auto isShut = [&] {
    return tower.eyecurtains[0]->picture->sprite == "eye_lid_0" && !tower.eyePupple->active();
  };
  EXPECT_TRUE(isShut());
  game.battle->gamecontrol->EyeShotMode = true;
  tower.model->eyeCall();
  EXPECT_EQ(tower.eyeStatus, vTower::Opening);
  // Opening takes time, and the ray picture stays off when the eye is ready, until a target
  // outside the tower is given.
  ASSERT_TRUE(game.stepUntil([&] { return tower.eyeStatus == vTower::Ray; }));
  EXPECT_FALSE(ray->enabled());
  EXPECT_TRUE(tower.eyePupple->active());
  // A point over the tower itself, 100 from its middle, gives no ray. One 900 away does, with its
  // sound.
  tower.replaceTarget({100, -200}, false);
  EXPECT_FALSE(ray->enabled());
  tower.replaceTarget({900, -500}, true);
  game.step();
  EXPECT_TRUE(ray->enabled());
  EXPECT_TRUE(tower.audio_ray->isPlaying());
  // The picture stretches along its own x axis, so the local point at its full length is the tip
  // of the ray. In world coordinates it must meet the target.
  vec3 end = tower.eyeRay->object->toWorld({ray->extent().x, 0});
  EXPECT_NEAR(end.x, 900, 2);
  EXPECT_NEAR(end.y, -500, 2);
  // The pupil follows the target sideways, but stops at 65.
  EXPECT_NEAR(tower.eyePupple->localPos().x, 65, 0.01f) << "far away, it looks no farther aside";
  tower.replaceTarget({0, 0}, false);
  EXPECT_FALSE(ray->enabled());
  EXPECT_FALSE(tower.audio_ray->isPlaying());

  // The ray is on again when the eye is closed, so this shows that closing cuts it at once. The
  // status changes in the same call, while the lids need up to half a second.
  tower.replaceTarget({900, -500}, false);
  tower.closeEye();
  EXPECT_EQ(tower.eyeStatus, vTower::Closed);
  EXPECT_FALSE(ray->enabled());
  game.seconds(0.5f);
  EXPECT_TRUE(isShut());
}

TEST(TowerEye, ARestartShutsItQuietly) {
  BattleStage game;
  auto& tower = game.landTower();
  tower.model->proceedElectroSuperShot();
  game.seconds(1);
  // The strike is one second old and would run for about five. The reset must end it in the call
  // itself, as no frame passes before the checks, and hand the eye back to the laser.
  game.battle->ResetLevel();
  EXPECT_EQ(tower.eyeStatus, vTower::Closed);
  EXPECT_EQ(tower.eyeType, vTower::Laser);
  EXPECT_FALSE(tower.eyeElectroMain->inwork);
}

TEST(TowerEye, TheStrikeSendsThreeWaves) {
  BattleStage game;
  auto& tower = game.landTower();
  auto& strike = *tower.eyeElectroMain;
  tower.model->proceedElectroSuperShot();
  struct {
    float seconds;
    int waves;
    bool open;
  } expected[] = {{1, 0, true}, {1.3f, 1, true}, {2, 2, true}, {2.6f, 3, false}, {4.9f, 3, false}};
  float passed = 0;
  for (auto& moment : expected) {
    game.seconds(moment.seconds - passed);
    passed = moment.seconds;
    EXPECT_EQ(strike.shakecount, moment.waves) << passed;
    EXPECT_EQ(tower.eyeStatus != vTower::Closed, moment.open) << passed;
    EXPECT_TRUE(strike.inwork);
    EXPECT_FALSE(tower.eyeRay->picture->enabled());
  }
  game.seconds(0.2f);
  EXPECT_FALSE(strike.inwork);
}

TEST(TowerEye, SteamWonAfterAStrikeShowsInTheCans) {
  BattleStage game;
  auto& tower = game.landTower();
  auto& bar = *game.battle->uicontrol->steambar;
  bar.cursteam = 250;
  bar.setParametersToFinishedEye();
  tower.model->proceedElectroSuperShot();
  // At three seconds the eye is closed but the strike still in work, a gap in which new steam must
  // not get lost on the display.
  game.seconds(3);
  bar.addSteam(100);
  // 250 + 100 = 350 fills the first can with its 200 and leaves 150 for the second.
  EXPECT_EQ(bar.cans[0]->steamAmount, 200);
  EXPECT_EQ(bar.cans[1]->steamAmount, 150);
}

TEST(TowerEye, NoWaveLeavesItOnceTheBattleIsOver) {
  BattleStage game;
  auto& tower = game.landTower();
  tower.model->proceedElectroSuperShot();
  // Late enough for the first wave to be in the air and too early for the second, so the battle
  // ends in the middle of the strike.
  game.seconds(1.3f);
  EXPECT_FALSE(game.battle->bullets.empty());
  // No waves left in a battle that has begun make the rules end it. The waves still to come must
  // then not be sent.
  game.battle->gamecontrol->waves.clear();
  game.battle->battle_started = true;
  game.seconds(5);
  EXPECT_EQ(game.battle->gamecontrol->state, GameControl_battle::GAME_ENDED);
  EXPECT_TRUE(game.battle->bullets.empty()) << "it would hang in the air";
  EXPECT_FALSE(tower.eyeElectroMain->inwork);
}

TEST(TowerEye, TheChimneysGoOutAsTheSteamRunsLow) {
  BattleStage game;
  auto& tower = game.landTower();
  game.battle->gamecontrol->EyeShotMode = true;
  tower.model->eyeCall();
  game.stepUntil([&] { return tower.eyeStatus == vTower::Ray; });
  auto smoking = [&] {
    return std::count_if(tower.pipe_particles.begin(), tower.pipe_particles.end(),
                         [](auto& pipe) { return pipe->playing(); });
  };
  // The values only fall, as they do while the eye burns steam. At 80 all four chimneys smoke and
  // at 79 one is out, so that step lies exactly at 80.
  for (auto [percent, pipes] : {std::pair{80, 4}, {79, 3}, {59, 2}, {29, 1}, {9, 0}}) {
    tower.updateSteamDuringEye(percent);
    // playing() stays true while particles are alive, so a chimney that was just stopped counts
    // until its smoke is gone.
    game.seconds(1.8f);  // what is in the air drifts off
    EXPECT_EQ(smoking(), pipes) << percent;
  }
}

TEST(TowerClock, StrikesOnTheFullHour) {
  BattleStage game;
  auto& tower = game.landTower();
  // 1798275600 is a multiple of 3600, that is, a full hour. After 1 + 9.5 seconds the clock is
  // half a second past it; the sign shows then and has gone three seconds later.
  Clock::set(1798275600 - 10);  // shortly before an hour begins
  game.seconds(1);
  EXPECT_FALSE(tower.clock_notification->active());
  game.seconds(9.5f);
  EXPECT_TRUE(tower.clock_notification->active());
  EXPECT_EQ(tower.minute_arrow->angle(), 0);
  game.seconds(3);
  EXPECT_FALSE(tower.clock_notification->active());
}
