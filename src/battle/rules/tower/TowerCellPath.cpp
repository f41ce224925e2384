/*
 * Works out a gun's way between two tower cells and shows it as arrows. Cells are vec2 values with
 * the row in x and the column in y, so a change in x is a vertical move on screen. calculatePath
 * stores the cells and marks the arrows as outdated; printPath then draws one arrow for each cell
 * and a marker on the goal. The arrows on screen are kept in GameControl_battle, shared by all
 * ways.
 */
#include "battle/rules/tower/TowerCellPath.hpp"

#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "engine/anim/sprite_animator.hpp"

REGISTER(TowerCellPath)

/// From one cell (row, column) to the next on the way to the goal.
static vec2 nextStep(vec2 at, vec2 goal) {
  // Column 1 is the only link between floors, so a side cell steps into it first. From (3, 0) to
  // (5, 2) the way runs (3, 0), (3, 1), (4, 1), (5, 1), (5, 2).
  if (at.y != 1) return {at.x, 1};
  if (goal.x != at.x) return {at.x + (goal.x > at.x ? 1.f : -1.f), 1};
  // Reached only in the goal's row and with the goal in a side column, because calculateMicroPath
  // stops as soon as a goal in the shaft is met.
  return {at.x, goal.y > 1 ? 2.f : 0.f};
}

std::vector<vec2> TowerCellPath::calculateMicroPath(const TowerCell* from, const TowerCell* to) {
  if (!from || !to) return {};
  // When both cells are the same the loop doesn't run and the way holds that one cell.
  std::vector<vec2> way = {from->vector2Format()};
  while (way.back() != to->vector2Format()) way.push_back(nextStep(way.back(), to->vector2Format()));
  return way;
}

void TowerCellPath::calculatePath(const TowerCell* from, const TowerCell* to) {
  if (!from || !to) return;
  vec2 start = from->vector2Format(), finish = to->vector2Format();
  // Pointer moves inside one cell end here. The flag stays as it was, so printPath doesn't rebuild
  // arrows that are already shown.
  if (!cells.empty() && start == startcell && finish == finishcell) return;
  startcell = start;
  finishcell = finish;
  cells = calculateMicroPath(from, to);
  pathReDrawFlag = false;
}

std::string TowerCellPath::getLogPathString() const {
  std::string text;
  for (auto& cell : cells) text += "cell[" + toText(cell.x) + "," + toText(cell.y) + "]; ";
  return text;
}

// --- arrows -----------------------------------------------------------------------------------------

void TowerCellPath::deleteArrows() {
  // The list isn't this way's own, so arrows that another way drew are removed too.
  auto& shown = GameControl_battle::self->arrows;
  if (shown.empty()) return;
  for (auto& arrow : shown) world().destroy(arrow);
  shown.clear();
  pathReDrawFlag = false;
}

namespace {

struct Arrow {
  std::string clip;
  bool flipX = false, flipY = false;
  vec2 offset;
};

// Ways between two neighbouring cells: up is towards higher rows, left towards lower columns.
bool isVertical(vec2 from, vec2 to) { return from.x != to.x; }
bool goesUp(vec2 from, vec2 to) { return to.x > from.x; }
bool goesLeft(vec2 from, vec2 to) { return to.y < from.y; }

// The first arrow is moved from the cell's centre towards the next cell. Going from (3, 0) to (3,
// 1) it is the side cell's clip, unflipped, 30 to the right.
Arrow firstArrow(vec2 cell, vec2 next) {
  if (isVertical(cell, next)) {
    bool up = goesUp(cell, next);
    return {"arrpath_UH_BOT", false, up, {0, up ? 31.5f : -31.5f}};
  }
  bool left = goesLeft(cell, next);
  bool inShaft = cell.y == 1;
  return {inShaft ? "arrpath_RH" : "arrpath_PLKT",
          left,
          false,
          {(inShaft ? 61.5f : 30) * (left ? -1.f : 1.f), 0}};
}

Arrow lastArrow(vec2 previous, vec2 cell) {
  if (isVertical(previous, cell)) {
    bool up = goesUp(previous, cell);
    return {"arrpath_UH_TOP", false, up, {0, up ? -31.5f : 31.5f}};
  }
  bool left = goesLeft(previous, cell), inShaft = cell.y == 1;
  float aside = inShaft ? 61.5f : 28;
  return {inShaft ? "arrpath_RH" : "arrpath_PLKF", left, false, {left ? aside : -aside, 0}};
}

Arrow middleArrow(vec2 previous, vec2 cell, vec2 next) {
  bool arrivesVertically = isVertical(previous, cell), leavesVertically = isVertical(cell, next);
  if (arrivesVertically && leavesVertically) return {"arrpath_UB", false, goesUp(previous, next), {}};
  if (!arrivesVertically && !leavesVertically) return {"arrpath_RB", goesLeft(previous, next), false, {}};
  // At a turn the previous and next cells differ in both row and column, so comparing them tells
  // up from down whichever leg is the vertical one. For (3, 0), (3, 1), (4, 1) the result is
  // "arrpath_CRD" flipped in y, 54 to the left and 23 up.
  bool up = goesUp(previous, next);
  if (arrivesVertically) {
    bool left = goesLeft(cell, next);
    return {"arrpath_CDR", left, up, {left ? -54.f : 54.f, up ? -23.f : 23.f}};
  }
  bool left = goesLeft(previous, cell);
  return {"arrpath_CRD", left, up, {left ? 54.f : -54.f, up ? 23.f : -23.f}};
}

}  // namespace

void TowerCellPath::printPath() {
  if (pathReDrawFlag) return;
  deleteArrows();
  // Checked after the old arrows are gone, so a way of one cell clears the screen. It also
  // guarantees that cells[1] exists for firstArrow.
  if (cells.size() < 2) return;

  auto& battle = *Main_Battle::self;
  auto& shown = GameControl_battle::self->arrows;
  auto show = [&](std::string_view view, vec2 cell, vec2 offset) {
    auto arrow = battle.prefabs->createView(view);
    vec2 place = battle.tower->cell(int(cell.x), int(cell.y))->centrCoords + offset;
    arrow->setPos({place, -7});
    shown.push_back(arrow);
    return arrow;
  };
  for (size_t i = 0; i < cells.size(); ++i) {
    Arrow look = i == 0                  ? firstArrow(cells[0], cells[1])
                 : i + 1 == cells.size() ? lastArrow(cells[i - 1], cells[i])
                                         : middleArrow(cells[i - 1], cells[i], cells[i + 1]);
    auto arrow = show("arrowpath", cells[i], look.offset);
    arrow->setScale({look.flipX ? -1.f : 1.f, look.flipY ? -1.f : 1.f});
    arrow->get<SpriteAnimator>()->play(look.clip);
  }
  show("arrowpimp", finishcell, {});
  pathReDrawFlag = true;
}
