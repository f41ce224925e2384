// What a gun is and where: its creation and step, its ways through the tower, and what enemies do to it.
// How it fires stands in mCannonFire.cpp.
#include "battle/weapons/guns/mCannon.hpp"

#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/TowerCellPath.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/parts/vTurret.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"

REGISTER(mCannon)

static float depthOf(const descr_Cannon& model) {
  if (model.isMC() || model.isSC()) return Constants::Z_Cannons_MSSC;
  if (model.isHC() || model.isEC() || model.isRC()) return Constants::Z_Cannons_HCEC;
  return Constants::Z_Cannons;
}

// `cannon_global_descriptor` must be set by now, as the magazine is filled from it. `z` is known
// only at the end, so the gun can be placed only after this.
void mCannon::createFromDescription(Ptr<descr_Cannon> model) {
  description = std::move(model);
  view = level->prefabs->createCannonView(description->id)->get<vCannon>();
  energyCharge = GameControl_battle::self->perm1 ? description->energyMax : 0;
  ammo = cannon_global_descriptor->ammo();
  view->model = this;
  view->initialize();
  view->playAnimation("idle");
  z = depthOf(*description);
}

std::string mCannon::name() const { return view->object->name; }

// --- the step ---------------------------------------------------------------------------------------

void mCannon::update() {
  // The view goes on even while the gun is shocked or swarmed.
  view->update();
  if (stepDisabled()) return;
  if (inMegashot) return stepMegaShot();
  updatingFuncMoving();
  // A move or a shock may have cut the last shot short.
  if (ammo <= 0 && !moving && !blockShootingAnim()) startReloading();
  if (reloading()) updatingFuncReloading();
  if (!blockShootingMS && !blockShootingAnim()) {
    updateRotations();
    if (standsReady()) updatingFuncShoot();
  }
  // Asked again, because a shot fired just above may have begun a clip.
  if (blockShootingAnim()) stepFireClip();
}

bool mCannon::stepDisabled() {
  // A shock runs out under the bugs too, as it is counted first. Its last frame is still lost:
  // 0.01 s left and a frame of 0.02 s give 0, and the gun acts from the next frame.
  if (shocking) {
    shocking_counter = std::max(0.f, shocking_counter - world().dt);
    shocking = shocking_counter > 0;
    return true;
  }
  return swarmed;
}

bool mCannon::standsReady() const { return !moving && cell && cell->col != 1; }

// --- place ------------------------------------------------------------------------------------------

bool mCannon::placeInCell(int row, int col) {
  static constexpr int highestRow = 3;
  if (row < 0 || row > highestRow || col < 0 || col >= mTower::columns) return false;
  return placeInCell(level->tower->cell(row, col));
}

bool mCannon::placeInCell(TowerCell* place) {
  cell = place;
  cell->occupator = this;
  // Column 0 faces left; every other column, the shaft included, faces right.
  side = cell->col == 0 ? -1 : 1;
  ready = true;
  placeCannon(standPoint(*cell));
  return true;
}

vec2 mCannon::standPoint(const TowerCell& place) const {
  vec2 point = place.centrCoords;
  // In the shaft the place is shifted against the side the gun faces: with a shift of 20 it stands
  // at x - 20 facing right and at x + 20 facing left.
  if (place.col == 1) point.x -= float(side * view->centerShiftX);
  return point;
}

void mCannon::placeCannon(vec2 point) { view->setPosition(point.x, point.y, z); }

// --- movement ---------------------------------------------------------------------------------------

static constexpr float walkingSpeed = 550, leavingSpeed = 825;  // units a second

void mCannon::goTo(const TowerCell& place) {
  TowerCellPath way;
  way.calculatePath(cell, &place);
  startMoving(way);
}

void mCannon::startMoving(const TowerCellPath& way) {
  if (inMegashot) return;
  path = way.Clone();
  pathindex = 0;
  if (moving) redirect(path->cells);
  if (engagedCell && path->cells.empty()) return;  // it only ends its step
  moving = true;

  hideTarget();
  view->rotateToZero();
  playCannonMovingAnimation();
  setLockedEnemyToNull();
  // Cuts a longer hold of the barrel to 0.1 s; a shorter one stays.
  rotationcounter = std::min(rotationcounter, 0.1f);
}

/// Of a gun on its way: what lies behind it is left out, and the cell it is about to enter comes first.
void mCannon::redirect(std::vector<vec2>& cells) {
  auto here = std::find(cells.begin(), cells.end(), cell->vector2Format());
  if (here != cells.end()) cells.erase(cells.begin(), here + 1);
  if (!engagedCell) {
    if (cells.empty()) path->logPath();
    return;
  }
  // Entry 0 is the cell it is already entering, so the way goes on at 1. With nothing left in the
  // list this means: finish the step, then stop.
  pathindex = 1;
  if (cells.empty() || cells.front() == engagedCell->vector2Format()) return;
  // The new way begins elsewhere, so a small one from the engaged cell takes the place of its
  // first entry.
  auto detour = TowerCellPath::calculateMicroPath(
      engagedCell, level->tower->cell(int(cells.front().x), int(cells.front().y)));
  cells.erase(cells.begin());
  cells.insert(cells.begin(), detour.begin(), detour.end());
}

void mCannon::updatingFuncMoving() {
  if (!path) return;
  if (engagedCell) {
    if (hasArrived()) return arrive();
    // At 550 a second a frame of 0.02 s is 11 units; with 5 left the gun is put on the cell
    // itself.
    vec2 at = view->object->pos().xy(), step = speed * world().dt, rest = standPoint(*engagedCell) - at;
    // Never past the cell, from where it would jump back.
    placeCannon(step.length() < rest.length() ? at + step : standPoint(*engagedCell));
  } else if (cellAhead()) {
    followPath();
  } else {
    stopMoving();
  }
}

TowerCell* mCannon::cellAhead() const {
  // None between two cells, which also keeps `makesWayFor` from sending such a gun elsewhere.
  if (!path || engagedCell || pathindex >= int(path->cells.size())) return nullptr;
  vec2 place = path->cells[size_t(pathindex)];
  return level->tower->cell(int(place.x), int(place.y));
}

/// Into the next cell, or waits until that is free. A waiting gun counts as standing.
void mCannon::followPath() {
  Ref<TowerCell> next = cellAhead();
  Ref<mCannon> other = next->occupator;
  turnTowards(*next);
  bool passes = other && other->makesWayFor(*this);
  // When they pass, the next cell is still occupied, so whether it is free isn't asked.
  moving = passes || next->isFreeToGoIn(this);
  if (!moving) return;
  if (passes) {
    other->turnTowards(*cell);
    // Both start in the same frame, and each takes the other's cell as the next of its own way.
    other->engageNewCell(cell);
  }
  engageNewCell(next);
}

/// Two who want each other's cell pass each other, or they would wait for ever.
bool mCannon::makesWayFor(const mCannon& other) const {
  // A gun that is shocked, swarmed or busy with a super shot doesn't walk, so it couldn't clear
  // its cell.
  bool canGo = !shocking && !swarmed && !inMegashot;
  return &other != this && canGo && cellAhead() == other.cell.get();
}

void mCannon::turnTowards(const TowerCell& next) {
  // Decided only on leaving the shaft. On entering it the old side stays, and with it the shift in
  // `standPoint`.
  if (cell->col == 1 && next.col != 1) side = next.col == 0 ? -1 : 1;
}

void mCannon::engageNewCell(TowerCell* next) {
  auto direction = [](int from, int to) { return float((to > from) - (to < from)); };
  float pace = moveToFinish ? leavingSpeed : walkingSpeed;
  speed = vec2{direction(cell->col, next->col), direction(cell->row, next->row)} * pace;
  next->engage(this);
  engagedCell = next;
  moving = true;
  ++pathindex;
}

bool mCannon::hasArrived() const {
  auto passed = [](float at, float goal, float way) {
    // An axis without motion counts as reached, whatever small difference remains on it. Going
    // left from 300 to 200, x is reached at 200 or less.
    return way == 0 || (way < 0 ? at <= goal : at >= goal);
  };
  vec2 at = view->object->pos().xy(), goal = standPoint(*engagedCell);
  return passed(at.x, goal.x, speed.x) && passed(at.y, goal.y, speed.y);
}

void mCannon::arrive() {
  if (cell->occupator == this) cell->occupator = nullptr;  // or somebody has passed it
  cell = engagedCell;
  // Occupied before the reservation is released, so the cell doesn't look free in between.
  cell->occupator = this;
  cell->release();
  engagedCell = nullptr;
  placeCannon(standPoint(*cell));
}

void mCannon::stopMoving() {
  path = nullptr;
  pathindex = 0;
  moving = false;
  if (level->TUTORIAL_ACTIVE)
    level->tutorial_control->onTutorialEvent({"cannon_moved", cell->row, cell->col, this});
  if (moveToFinish) cell->occupator = nullptr;  // out of the tower: the next one may come down
}

// Clears first whatever would keep it from walking: bugs and shock stop the step, and
// `startMoving` refuses during a super shot. `moveToFinish` makes it leave at the higher speed and
// give up its cell at the end.
void mCannon::goToBottom() {
  while (swarmed) dropBug();
  shocking = false;
  shocking_counter = 0;
  inMegashot = false;
  moveToFinish = true;
  goTo(*level->tower->cell(0, 1));
}

void mCannon::deletePath() {
  if (!mdpath) return;
  mdpath->deleteArrows();
  mdpath = nullptr;
}

// --- selection --------------------------------------------------------------------------------------

void mCannon::selectObject(bool selected) {
  if (selected) return view->selectObject();
  view->deselectObject();
  hideTarget();
}

void mCannon::hideTarget() {
  blockShootingMS = false;
  view->returnTargetToPos();
}

// --- what enemies do to it --------------------------------------------------------------------------

void mCannon::interrupt() {
  inMegashot = false;
  setLockedEnemyToNull();
  if (GameControl_battle::self->lockedObjectMD == this) GameControl_battle::self->unLockObject(true);
  hideTarget();
}

void mCannon::setToShock(float seconds) {
  // A new shock replaces what is left of the old one, even if that was longer: 3 s left and 1 s
  // given make 1 s.
  shocking_counter = seconds == bossShock ? Constants::BOSS_SILEZIA_SHOCK_TIME : seconds;
  shocking = true;
  interrupt();
}

void mCannon::setRoy() {
  static constexpr size_t bugs = 5;
  if (swarms_count > 0) return;
  // A view with three points gets three bugs, one with eight only five.
  for (size_t i = 0; i < std::min(bugs, view->swarm_points.size()); ++i) {
    auto bug = level->prefabs->createEffect("boss_swarm_onGun", view->body);
    bug->setLocalPos({view->swarm_points[i].x, view->swarm_points[i].y, -10});
    view->swarm_bugs.push_back(bug->get<vTurretSwarmBug>());
    ++swarms_count;
  }
  swarmed = true;
  interrupt();
  level->tutorial_control->onTrigger("bugs");
}

void mCannon::dropBug() {
  // Without bugs in the view the count is set to 0, so the loop in `goToBottom` comes to an end.
  if (view->swarm_bugs.empty()) {
    swarms_count = 0;
  } else {
    --swarms_count;
    view->swarm_bugs.front()->Demolish();
    view->swarm_bugs.erase(view->swarm_bugs.begin());
  }
  swarmed = swarms_count > 0;
}

void mCannon::removeOneBug() {
  dropBug();
  if (level->TUTORIAL_ACTIVE) level->tutorial_control->onTutorialEvent({"bug_clicked", 0, 0, this});
}
