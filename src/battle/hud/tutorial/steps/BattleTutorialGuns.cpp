/*
 * Picks the guns and cells for the steps on moving, super shots and bugs, and keeps their hints in
 * line with the tower. A moving step chooses a gun and a goal through lead; whenever the guns
 * rest, update asks nextMove which move is possible now and points the hint at it, leading guns
 * out of the way first if need be. When no move is left the step ends itself. The super shot steps
 * switch between two hints: bringing a gun to the right column, and aiming once it stands there.
 */
#include "battle/hud/tutorial/steps/BattleTutorialGuns.hpp"

#include "engine/core/backwards.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/tutorial/hints/btut_CannonMover.hpp"
#include "battle/hud/tutorial/hints/btut_CannonTap.hpp"
#include "battle/hud/tutorial/hints/btut_TapHereSign.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/TowerCellPath.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"

namespace {

constexpr int leftColumn = 0, shaftColumn = 1, rightColumn = 2, lowestFloor = 2;

mTower& theTower() { return *Main_Battle::self->tower; }

/// In the tower's order, of those that have come in.
template <class Test>
mCannon* firstGun(Test test) {
  // Guns without a cell are passed over before the test, so tests may read gun.cell freely.
  for (auto& gun : theTower().cannons)
    if (gun->cell && test(*gun)) return gun.get();
  return nullptr;
}

/// Neither bugs nor a super shot that goes on after the pause keep it from obeying.
bool obeys(const mCannon& gun) { return !gun.swarmed && !gun.inMegashot; }
bool standsIn(const mCannon& gun, int col) { return gun.cell->col == col && !gun.moving; }
bool isOfLine(const mCannon& gun, const ShotLesson& lesson) {
  return gun.description->cannonline == lesson.line;
}

TowerCell* firstFreeCell(std::initializer_list<int> rows, int col) {
  // Rows are tried in the order given: {3, 2} prefers row 3. Null means that none of them is free.
  for (int row : rows)
    if (auto* cell = theTower().cell(row, col); cell->available && cell->isFreeToGoIn(nullptr)) return cell;
  return nullptr;
}

bool hasMoved(const btut_TutorialEvent& event, int col) {
  return event.type == "cannon_moved" && event.int2 == col;
}

// --- ways through the tower -------------------------------------------------------------------------

using Way = std::vector<TowerCell*>;

Way wayOf(const mCannon& gun, const TowerCell& to) {
  TowerCellPath path;
  path.calculatePath(gun.cell, &to);
  Way way;
  // A place holds the row in x and the column in y.
  for (vec2 place : path.cells) way.push_back(theTower().cell(int(place.x), int(place.y)));
  return way;
}

bool canWalk(const mCannon& gun, const TowerCell& to) {
  return obeys(gun) && gun.cell.get() != &to &&
         std::ranges::all_of(wayOf(gun, to), [&](auto* cell) { return cell->isFreeToGoIn(&gun); });
}

/// A cell that the gun can reach and that lies off the way; one where it can fire, if there is any.
TowerCell* placeAside(const mCannon& gun, const Way& way) {
  // The outer columns come before the shaft, and each is searched from the top floor down to row
  // 1.
  for (int col : {leftColumn, rightColumn, shaftColumn})
    for (int row = theTower().maximum_floors; row > 0; --row) {
      auto* cell = theTower().cell(row, col);
      if (cell->available && !std::ranges::count(way, cell) && canWalk(gun, *cell)) return cell;
    }
  return nullptr;
}

struct GunMove {
  mCannon* gun;
  TowerCell* to;
};

// Tries the direct move first. If it is blocked, the way is searched from its end: with other guns
// in its second and third cells, the one in the third is considered first. Such a gun either takes
// the goal itself, where any gun will do, or is led aside; one that can do neither is skipped. An
// empty result means that nobody can make a useful move.
std::optional<GunMove> nextMove(mCannon& gun, TowerCell& goal, bool anyGunWillDo) {
  if (canWalk(gun, goal)) return GunMove{&gun, &goal};
  Way way = wayOf(gun, goal);
  for (auto* cell : backwards(way)) {
    mCannon* other = cell->occupator;
    if (!other || other == &gun) continue;
    if (anyGunWillDo && canWalk(*other, goal)) return GunMove{other, &goal};
    if (auto* aside = placeAside(*other, way)) return GunMove{other, aside};
  }
  return {};
}

}  // namespace

// --- moves ------------------------------------------------------------------------------------------

btut_MovingHint& BattleTutorialMove::hint() const { return *control.hand_cannon_move; }

// Swarmed guns are left out, as one that is marked as moving could otherwise hold the hints back.
bool BattleTutorialMove::gunsRest() {
  return !firstGun([](auto& gun) { return gun.moving && !gun.swarmed; });
}

// Without a gun it returns false before anything is set or shown, so begin can pass the result
// straight on.
bool BattleTutorialMove::lead(mCannon* gun, TowerCell* to, const char* textid) {
  if (!gun) return false;
  cannon = gun;
  goal = to;
  hint().startMoving(gun, to);
  say("nataly", textid);
  return true;
}

void BattleTutorialMove::update() {
  if (gunsRest()) showNextMove();
}

void BattleTutorialMove::showNextMove() {
  auto move = nextMove(*cannon, *goal, anyGunWillDo());
  // The battle stands still while the step runs, so a step that can't be completed is finished
  // here rather than left waiting.
  if (!move) return control.finishCurrent();
  // Restarting a hint that already shows this move would throw it back to the start of its round
  // every frame.
  if (!hint().shows(move->gun, move->to)) hint().startMoving(move->gun, move->to);
}

bool BattleTutorialHand1::begin() {
  auto* to = firstFreeCell({3, 2}, rightColumn);
  // A full right side counts as a finished step, whereas a missing gun further down only refuses,
  // so that the step can be triggered again.
  if (!to) return passOver();
  control.hand_cannon_move->selectGun("mc");
  auto* gun = firstGun([](auto& any) { return any.cell->col != rightColumn && !any.moving && obeys(any); });
  return lead(gun, to, "btut_hand1");
}

// Either row will do, whichever gun came and whichever cell the hint pointed at.
bool BattleTutorialHand1::onTutorialEvent(const btut_TutorialEvent& event) {
  return hasMoved(event, rightColumn) && (event.int1 == 2 || event.int1 == 3);
}

btut_MovingHint& BattleTutorialHand2::hint() const { return *control.hand_cannon_move_tap; }

bool BattleTutorialHand2::begin() {
  auto* to = firstFreeCell({3, 2}, leftColumn);
  if (!to) return passOver();
  return lead(firstGun([](auto& any) { return any.cell->col != leftColumn && obeys(any); }), to,
              "btut_hand2");
}

// Stricter than the first hand step: the gun must arrive in the very cell that was shown, though
// it may be another gun.
bool BattleTutorialHand2::onTutorialEvent(const btut_TutorialEvent& event) {
  return hasMoved(event, goal->col) && event.int1 == goal->row;
}

bool BattleTutorialReload::begin() {
  // The gun must be reloading in an outer column, with a free shaft cell on its own floor. One in
  // row 3 of column 0 is sent to row 3 of column 1.
  auto* gun = firstGun([](auto& any) {
    return any.reloading() && obeys(any) && any.cell->col != shaftColumn && any.cell->row >= lowestFloor &&
           firstFreeCell({any.cell->row}, shaftColumn);
  });
  return gun && lead(gun, theTower().cell(gun->cell->row, shaftColumn), "btut_reload");
}

bool BattleTutorialReload::onTutorialEvent(const btut_TutorialEvent& event) {
  return hasMoved(event, shaftColumn) && event.cannon == cannon;
}

// --- super shots ------------------------------------------------------------------------------------

const ShotLesson ShotLesson::machineGun = {"mc", "btut_handBeforeSS", "abigal", "btut_cannonSS"};
const ShotLesson ShotLesson::scatterGun = {"pc", "btut_handBeforeWP", "nataly", "btut_cannonWP"};

static mCannon* gunOfLesson(const ShotLesson& lesson) {
  return firstGun([&](auto& gun) { return isOfLine(gun, lesson) && obeys(gun); });
}

static mCannon* gunStandingIn(int col, const ShotLesson& lesson) {
  return firstGun([&](auto& gun) { return isOfLine(gun, lesson) && obeys(gun) && standsIn(gun, col); });
}

// There is nothing to teach if a fitting gun already stands on the right or both cells there are
// taken, so the step is marked as finished.
bool BattleTutorialHandBefore::bring(mCannon* gun) {
  auto* to = firstFreeCell({2, 3}, rightColumn);
  if (!to || gunStandingIn(rightColumn, lesson)) return passOver();
  control.hand_cannon_move->selectGun(lesson.line);
  return lead(gun, to, lesson.textToBring);
}

bool BattleTutorialHandBeforeSS::begin() {
  // A gun that stands in the shaft is preferred to one that merely comes earlier in the tower's
  // order.
  auto* inShaft = gunStandingIn(shaftColumn, lesson);
  return bring(inShaft ? inShaft : gunOfLesson(lesson));
}

bool BattleTutorialHandBeforeSS::onTutorialEvent(const btut_TutorialEvent& event) {
  return hasMoved(event, rightColumn);
}

bool BattleTutorialHandBeforeWP::begin() { return bring(gunOfLesson(lesson)); }

// Here the gun that was led must arrive itself; in the machine gun's lesson any gun in the right
// column will do.
bool BattleTutorialHandBeforeWP::onTutorialEvent(const btut_TutorialEvent& event) {
  return hasMoved(event, rightColumn) && event.cannon == cannon;
}

/// The first enemy on the right that is in the picture and that the gun can turn to.
static vec2 aimFor(const mCannon& gun) {
  auto& battle = *Main_Battle::self;
  for (auto& enemy : battle.enemies) {
    vec2 at = enemy->getPosition();
    if (enemy->side == "right" && enemy->alive() && at.x <= battle.rightBound.x &&
        !battle.tower->isInTowerBounds(at) && gun.view->isPointsInMegashotRange(at.x, at.y))
      return at;
  }
  // A fixed point to aim at when no enemy qualifies, so that the hint can still be shown.
  return {1000, -500};
}

// There are three outcomes: with no gun of this line the step is passed over for good, with none
// that obeys it waits for a later trigger, and otherwise it aims at once or first brings a gun
// over.
bool BattleTutorialShot::begin() {
  if (!firstGun([&](auto& gun) { return isOfLine(gun, lesson); })) return passOver();
  if (!gunOfLesson(lesson)) return false;
  if (!showAim()) leadToTheRight();
  return true;
}

void BattleTutorialShot::update() {
  if (!gunsRest() || showAim()) return;
  // The aiming hint hides the moving one, so an inactive moving hint means that the gun has left
  // its place and must be led back. showNextMove then corrects the hint if the way is blocked.
  if (!hint().object->active()) leadToTheRight();
  showNextMove();
}

bool BattleTutorialShot::showAim() {
  auto* gun = gunStandingIn(rightColumn, lesson);
  auto& aim = *control.hand_cannon_moveSS;
  // True also when the aim is already shown for this gun. The target is chosen only when the hint
  // starts, and doesn't follow the enemy afterwards.
  if (!gun || aim.shows(gun)) return gun;
  hint().hide();
  aim.startMoving(gun, aimFor(*gun));
  say(lesson.speaker, lesson.textToFire);
  return true;
}

void BattleTutorialShot::leadToTheRight() {
  control.hand_cannon_moveSS->hide();
  control.hand_cannon_move->selectGun(lesson.line);
  auto* to = firstFreeCell({2, 3}, rightColumn);
  // If both cells are taken, row 2 becomes the goal all the same; nextMove then looks for a way to
  // clear it.
  lead(gunOfLesson(lesson), to ? to : theTower().cell(lowestFloor, rightColumn), lesson.textToBring);
}

// --- bugs -------------------------------------------------------------------------------------------

bool BattleTutorialBugs::begin() {
  cannon = firstGun([](auto& gun) { return gun.swarmed; });
  if (!cannon) return false;
  Ref<TowerCell> cell = cannon->cell;
  if (cell->aimMark) cell->aimMark->onDelete = true;  // it would stay, and hide the bugs
  control.hand_cannon_tap->startMoving(cell->centrCoords, cell->object);
  // The deed runs after begin has returned, so it holds its own copy of the cell reference. A tap
  // on the sign thus acts as a click on the cell.
  control.tap_here_sign->startMoving(cell->centrCoords, tapHere(), cell->object, [=] { cell->mouseClick(); });
  say("nataly", "btut_bugs");
  return true;
}

bool BattleTutorialBugs::onTutorialEvent(const btut_TutorialEvent& event) {
  // Ends when the clicked gun is rid of its bugs, or when the gun that the hint points at is, even
  // if the event names no gun.
  return event.type == "bug_clicked" && ((event.cannon && !event.cannon->swarmed) || !cannon->swarmed);
}
