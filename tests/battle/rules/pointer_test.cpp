// Drags that don't end as they began.
#include "battle/player.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"

struct GunDrag : testing::Test {
  BattleGame game{1};
  Ref<mCannon> gun;

  void SetUp() override {
    game.learned = true;
    game.start(game.mission(0, 0), {{"mc0", 2, 0}, {"mc0", 2, 2}});
    gun = game.battle().tower->cannons[0];
  }
  vec2 middle(int row, int col) { return game.battle().tower->cell(row, col)->centrCoords; }
  void pointer(const std::string& deed, vec2 world) {
    vec2 at = game.battle().cameramain->cam->toScreen(world);
    game.play(deed + " " + toText(std::round(at.x)) + " " + toText(std::round(at.y)));
  }
  bool showsArrows() { return !game.battle().gamecontrol->arrows.empty(); }
};

TEST_F(GunDrag, LeavesNoArrowsWhenItIsCutShort) {
  std::function<void()> interruptions[] = {
      [&] {  // a charged gun is let go above the tower: neither a move nor a shot
        gun->energyCharge = gun->description->energyMax;
        pointer("move", {-100, 450});
      },
      [&] { gun->setToShock(0.1f); }, [&] { game.battle().tower->health = 0; }};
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
