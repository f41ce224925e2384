// Drags that don't end as they began.
#include "battle/enemies/mEnemy.hpp"
#include "battle/player.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/InputControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "engine/physics/physics.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

struct GunDrag : testing::Test {
  BattleGame game{1};
  Ref<mCannon> gun;

  void SetUp() override {
    game.learned = true;
    game.start(game.mission(0, 0), {{"mc0", 2, 0}, {"mc0", 2, 2}});
    gun = game.battle().tower->cannons[0];
  }
  vec2 middle(int row, int col) { return game.battle().tower->cell(row, col)->centrCoords; }
  void pointer(const std::string& deed, vec2 world) { game.pointer(deed, world); }
  void charge() { gun->energyCharge = gun->description->energyMax; }
  bool showsArrows() { return !game.battle().gamecontrol->arrows.empty(); }
};

TEST_F(GunDrag, LeavesNoArrowsWhenItIsCutShort) {
  std::function<void()> interruptions[] = {
      [&] {  // a charged gun is let go above the tower: neither a move nor a shot
        charge();
        pointer("move", {-100, 450});
      },
      [&] { gun->setToShock(0.1f); },
      [&] {  // it is let go in a pause
        game.battle().gamecontrol->pauseGame();
        game.play("release");
        game.battle().gamecontrol->resumeGame();
      },
      [&] { game.battle().tower->health = 0; }};
  for (auto& interrupt : interruptions) {
    pointer("press", middle(2, 0));
    pointer("move", middle(3, 2));
    ASSERT_TRUE(showsArrows());
    interrupt();
    game.play("wait 1\nrelease\nwait 30");
    EXPECT_FALSE(showsArrows());
    EXPECT_EQ(gun->cell->vector2Format(), vec2(2, 0));
  }
}

TEST_F(GunDrag, ASuperShotLetGoInAPauseIsKeptAndTheGunFiresOn) {
  charge();
  pointer("press", middle(2, 0));
  pointer("move", {-700, -500});
  pointer("move", {-720, -500});
  ASSERT_TRUE(gun->blockShootingMS);
  game.battle().gamecontrol->pauseGame();
  game.play("release");
  game.battle().gamecontrol->resumeGame();
  game.step();
  EXPECT_FALSE(gun->blockShootingMS);
  EXPECT_FALSE(gun->view->baseTargetMS->active());
  EXPECT_TRUE(gun->megaShotCharged());
}

/// The next drag over the field would fire it, though nobody has chosen it.
TEST_F(GunDrag, ARefusedSuperShotLeavesNoGunInHand) {
  charge();
  game.dragTo(middle(2, 0), {-100, 450});
  EXPECT_FALSE(game.battle().gamecontrol->MegaShotMode);
  game.dragTo({-500, -300}, {-700, -560});
  EXPECT_TRUE(gun->megaShotCharged());
}

TEST_F(GunDrag, AnAimThatTheLastBattleLeftDoesNotSwallowIt) {
  InputControl_battle::megaStart = true;
  game.dragTo(middle(2, 0), middle(3, 2));
  game.seconds(3);
  EXPECT_EQ(gun->cell->vector2Format(), vec2(3, 2));
}

/// Only a full one aims there. Below the tower the nearest place is the foot of the shaft.
TEST_F(GunDrag, IntoTheFieldOrOntoAnotherGunEndsInTheShaft) {
  game.dragTo(middle(2, 0), {-800, -550});
  game.seconds(4);
  EXPECT_EQ(gun->cell->vector2Format(), vec2(1, 1));

  charge();
  pointer("press", middle(1, 1));
  pointer("move", middle(1, 1) - vec2{0, 90});  // past the cell, from where it aims at nobody
  pointer("move", middle(2, 0));
  game.play("release");
  game.seconds(4);
  EXPECT_EQ(gun->cell->vector2Format(), vec2(2, 0));

  game.dragTo(middle(2, 0), middle(2, 2));
  game.seconds(4);
  EXPECT_EQ(gun->cell->vector2Format(), vec2(2, 1)) << "as far as the way was drawn";
}

/// It leaves the cell under the finger, which neither stops it nor calls it back.
TEST_F(GunDrag, ATapSelectsAGunOnItsWay) {
  auto& rules = *game.battle().gamecontrol;
  game.dragTo(middle(2, 0), middle(3, 2));
  while (gun->cell->col != 1) game.step();
  pointer("press", middle(2, 1));
  while (gun->cell->row != 3) game.step();
  game.play("release");
  EXPECT_EQ(rules.lockedObject.get(), gun.get());
  game.seconds(3);
  EXPECT_EQ(gun->cell->vector2Format(), vec2(3, 2));
}

/// The battle goes on or the camera moves, and the finger doesn't. A drag would fire the gun.
TEST_F(GunDrag, ATapOnTheFieldOnlyDeselectsWhateverComesBetween) {
  auto& rules = *game.battle().gamecontrol;
  auto tapField = [&](const std::function<void()>& meanwhile) {
    charge();
    rules.lockObject(gun.get());
    game.step();
    game.play("press 200,300");
    meanwhile();
    game.play("wait 5\nrelease");
    EXPECT_FALSE(rules.lockedObject);
    EXPECT_TRUE(gun->megaShotCharged());
  };
  for (int time = 0; time < 15; ++time) tapField([&] { rules.level->shake(40, 0.5f); });
  rules.pauseGame();
  tapField([&] { rules.resumeGame(); });
  tapField([&] { game.battle().cameramain->startZoomingCutScene(); });
  game.seconds(5);
  tapField([&] { game.battle().cameramain->moveToSingleWave(-1); });
}

/// Close to the tower no mark is shown.
TEST(SuperShotDrag, GoesWhereItIsLetGo) {
  BattleGame game(1);
  game.learned = true;
  game.start(game.mission(0, 0), {{"hc0", 2, 2}});
  auto gun = game.battle().tower->cannons[0];
  for (vec2 goal : {vec2{230, -620}, {900, -560}, {230, -620}}) {
    gun->energyCharge = gun->description->energyMax;
    game.dragTo(gun->cell->centrCoords, goal);
    ASSERT_EQ(gun->energyCharge, 0) << goal.x;
    EXPECT_LT((gun->msAnimTargetPos.xy() - goal).length(), 5) << goal.x;
    game.seconds(4);
  }
}

/// It hovers over the cell; a gun with a full charge could mean it.
TEST_F(GunDrag, GoesBehindAFlyer) {
  auto kind = make<descr_Enemy>(*game.battle().getEnemyDescriptionFromName("Hopter"));
  kind->speed = {};
  kind->stopPosition = 0;
  auto flyer = game.battle().own(EnemyKinds::make("Hopter"));
  flyer->createFromDescription(kind, 0, 0, "left");
  game.step();
  for (bool charged : {false, true}) {
    int row = charged ? 2 : 3;
    vec2 at = middle(row, 0) - (flyer->getTargetPosition() - flyer->getPosition());
    flyer->placeEnemy(at.x, at.y);
    game.step();
    ASSERT_FALSE(Physics::pick(middle(row, 0), 1)->object->get<TowerCell>());
    if (charged) charge();
    game.dragTo(gun->cell->centrCoords, middle(row, 0));
    game.seconds(3);
    EXPECT_EQ(gun->cell->vector2Format(), vec2(float(row), 0));
  }
}

TEST_F(GunDrag, DoesNotWalkAnOldWayAgain) {
  game.tapAt(middle(2, 0));
  game.tapAt(middle(3, 2));
  game.seconds(3);
  // Beside a cell that is taken no new way is drawn.
  pointer("press", {900, middle(2, 2).y});
  pointer("move", {700, middle(2, 2).y});
  game.play("release");
  for (int frame = 0; frame < 60; ++frame) {
    game.step();
    ASSERT_EQ(gun->view->object->pos().xy(), middle(3, 2));
  }
}
