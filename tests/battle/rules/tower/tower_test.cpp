/*
 * Checks the tower's grid of cells: the routes through it, the arrows drawn along them, who may
 * enter a cell and which cell a point belongs to. Each test builds its own tower in a bare battle
 * and asks it directly, with no level played. Cells are written as row, then column; column 1 is
 * the shaft that joins the places in columns 0 and 2.
 */
#include "battle/rules/fixture.hpp"
#include "battle/rules/tower/TowerCellPath.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "engine/anim/sprite_animator.hpp"

static std::string way(mTower& tower, vec2 from, vec2 to) {
  TowerCellPath path;
  path.calculatePath(tower.cell(int(from.x), int(from.y)), tower.cell(int(to.x), int(to.y)));
  return path.getLogPathString();
}

TEST(Tower, GunsMoveThroughTheShaft) {
  BareBattle game;
  auto& tower = game.buildTower();
  EXPECT_EQ(way(tower, {3, 0}, {5, 2}), "cell[3,0]; cell[3,1]; cell[4,1]; cell[5,1]; cell[5,2]; ");
  // Even within one row the way from column 2 to column 0 passes through the shaft cell between
  // them.
  EXPECT_EQ(way(tower, {2, 2}, {2, 0}), "cell[2,2]; cell[2,1]; cell[2,0]; ");
  // Cell (0,1) isn't available to guns, as a later test shows, but a path may still end there:
  // finding a way doesn't depend on that flag.
  EXPECT_EQ(way(tower, {4, 2}, {0, 1}), "cell[4,2]; cell[4,1]; cell[3,1]; cell[2,1]; cell[1,1]; cell[0,1]; ");
  EXPECT_EQ(way(tower, {4, 1}, {4, 1}), "cell[4,1]; ");
}

TEST(Tower, ArrowsShowTheWayOnceAndVanish) {
  BareBattle game;
  auto& tower = game.buildTower();
  auto& arrows = game.battle->gamecontrol->arrows;
  TowerCellPath path;
  path.calculatePath(tower.cell(2, 2), tower.cell(3, 0));
  path.printPath();
  ASSERT_EQ(arrows.size(), 5u);  // four cells and the mark at the goal
  struct {
    std::string clip;
    vec2 scale;
    vec2 offset;
  } expected[] = {{"arrpath_PLKT", {-1, 1}, {-30, 0}},
                  {"arrpath_CRD", {-1, -1}, {54, 23}},
                  {"arrpath_CDR", {-1, -1}, {-54, -23}},
                  {"arrpath_PLKF", {-1, 1}, {28, 0}}};
  // The path is (2,2), (2,1), (3,1), (3,0), and arrow i belongs to cell i. Offsets are measured
  // from that cell's centre, and a scale of -1 mirrors the clip on that axis.
  for (size_t i = 0; i < 4; ++i) {
    auto* cell = tower.cell(int(path.cells[i].x), int(path.cells[i].y));
    EXPECT_EQ(arrows[i]->get<SpriteAnimator>()->current(), expected[i].clip);
    EXPECT_EQ(arrows[i]->scale(), expected[i].scale) << expected[i].clip;
    EXPECT_EQ(arrows[i]->pos().xy(), cell->centrCoords + expected[i].offset) << expected[i].clip;
  }

  // This handle turns false once its arrow is gone, which tells arrows that were kept from equal
  // ones drawn anew.
  auto first = arrows[0];
  path.calculatePath(tower.cell(2, 2), tower.cell(3, 0));
  path.printPath();
  EXPECT_TRUE(first) << "the same way is not drawn again";
  // A path from a cell to itself holds just that cell, so printing it clears the old arrows and
  // draws none.
  path.calculatePath(tower.cell(2, 2), tower.cell(2, 2));
  path.printPath();
  EXPECT_FALSE(first);
  EXPECT_TRUE(arrows.empty());

  path.calculatePath(tower.cell(2, 2), tower.cell(2, 1));
  path.printPath();
  EXPECT_EQ(arrows.at(1)->pos().x, 61.5f) << "it leads up to the shaft's middle, not past it";
}

TEST(Tower, CellsTakeOneGunAndOneReservation) {
  BareBattle game;
  auto& tower = game.buildTower();
  EXPECT_FALSE(tower.cell(0, 1)->available);
  EXPECT_FALSE(tower.cell(1, 0)->available);
  EXPECT_TRUE(tower.cell(1, 1)->available);
  EXPECT_TRUE(tower.cell(6, 2)->available);
  EXPECT_EQ(tower.cell(7, 0), nullptr);

  auto a = game.battle->make<mCannon>(), b = game.battle->make<mCannon>();
  auto& cell = *tower.cell(3, 2);
  EXPECT_TRUE(cell.isFreeToGoIn(nullptr));
  cell.engage(a);
  // The second reservation doesn't displace the first: a may still enter, while b and a nameless
  // asker are refused.
  cell.engage(b);
  EXPECT_TRUE(cell.isFreeToGoIn(a));
  EXPECT_FALSE(cell.isFreeToGoIn(b));
  EXPECT_FALSE(cell.isFreeToGoIn(nullptr));
  cell.release();
  // With the reservation released, the occupator alone decides, and it may enter its own cell.
  cell.occupator = b;
  EXPECT_TRUE(cell.isFreeToGoIn(b));
  EXPECT_FALSE(cell.isFreeToGoIn(a));
}

TEST(Tower, PointsLeadToTheNearestCell) {
  BareBattle game;
  auto& tower = game.buildTower();
  auto at = [&](float x, float y) { return tower.getAppropriateCell({x, y})->vector2Format(); };
  EXPECT_EQ(at(-500, -140), vec2(2, 0));
  EXPECT_EQ(at(0, -140), vec2(2, 1));
  EXPECT_EQ(at(300, 0), vec2(3, 2));
  EXPECT_EQ(at(300, 5000), vec2(6, 2));
  // Row 1 has no place in column 0, so a point far to the left still ends in the shaft.
  EXPECT_EQ(at(-900, -700), vec2(1, 1)) << "below the first floor only the shaft is left";
}
