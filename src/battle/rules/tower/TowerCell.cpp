/*
 * Turns presses, moves and releases over a tower cell into selecting a gun or sending one along a
 * drawn way. The cells share their state through GameControl_battle: lockedObject is the selected
 * gun, lockedObjectMD the one the present press may send. A press picks the gun, moves over cells
 * redraw its way, and a release counts as a click if the press never left the cell, or else sends
 * the gun. Each cell also remembers which gun stands in it and which has reserved it.
 */
#include "battle/rules/tower/TowerCell.hpp"

#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/InputControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCellPath.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(TowerCell)

static GameControl_battle& rules() { return *GameControl_battle::self; }

/// The eye is open, outside the tutorial: the pointer aims it and leaves guns alone.
static bool isEyeInUse() { return rules().EyeShotMode && !Main_Battle::self->TUTORIAL_ACTIVE; }

/// The gun's way being drawn; a new one when there is none.
static TowerCellPath& drawnPath(mCannon& gun) {
  if (!gun.mdpath) gun.mdpath = make<TowerCellPath>();
  return *gun.mdpath;
}

void TowerCell::initialize(int atRow, int atCol, bool enabled) {
  row = atRow;
  col = atCol;
  // The foot can't be used, and the row above it only holds the way in.
  available = enabled && row > 0 && (row > 1 || col == 1);
  boxCollider->setEnabled(available);
  rectGlobal = boxCollider->bounds();
  width = rectGlobal.w;
  height = rectGlobal.h;

  // A shaft cell keeps its object's position as the centre. Side cells shift 134 towards the shaft
  // and half a height up: with the object at (0, 0) and a height of 100, the left one gets (134,
  // 50) and the right one (-134, 50).
  static constexpr float towardsShaft = 134;
  centrCoords = object->pos().xy();
  if (col != 1) centrCoords = centrCoords + vec2{col == 0 ? towardsShaft : -towardsShaft, height / 2};
}

void TowerCell::initializeStartGameParameters() {
  occupator = nullptr;
  cannon_engager = nullptr;
  forgetPress();
}

void TowerCell::update() {
  // Once the pointer has left, the press is a drag for good: coming back and releasing here goes
  // through handleMouseUp's sending branch, not mouseClick.
  if (!rectGlobal.contains(InputControl_battle::mousePos)) forgetPress();
}

void TowerCell::forgetPress() {
  wasMouseDowned = false;
  pressed = nullptr;
}

bool TowerCell::isFreeToGoIn(const mCannon* gun) const {
  auto isFreeOfOthers = [&](const Ref<mCannon>& other) { return !other || other.get() == gun; };
  return isFreeOfOthers(cannon_engager) && isFreeOfOthers(occupator);
}

void TowerCell::engage(mCannon* gun) {
  if (!cannon_engager) cannon_engager = gun;
}

// --- the pointer ------------------------------------------------------------------------------------

void TowerCell::handleMouseDown() {
  if (isEyeInUse()) return;
  wasMouseDowned = true;
  auto selected = dynamic_cast<mCannon*>(rules().lockedObject.get());
  pressed = occupator;
  // Pressing a gun deselects another one and gives the pressed gun an empty way, which
  // handleMouseMove fills when the pointer reaches a free cell. Pressing an empty cell with a gun
  // selected shows that gun's way here at once.
  if (pressed) {
    if (rules().lockedObject && selected != pressed) rules().unLockObject(true);
    rules().lockedObjectMD = pressed;
    pressed->mdpath = make<TowerCellPath>();
  } else if (selected) {
    rules().lockedObjectMD = selected;
    selected->mdpath = make<TowerCellPath>();
    selected->mdpath->calculatePath(selected->cell, this);
    selected->mdpath->printPath();
  }
}

void TowerCell::handleMouseMove() {
  auto gun = rules().lockedObjectMD;
  // As long as the press that began on this cell's gun stays inside, nothing is drawn. After
  // forgetPress the same cell is treated as the way back home.
  if (isEyeInUse() || !gun || pressed) return;
  if (!occupator && gun->mdpath) {
    gun->mdpath->calculatePath(gun->cell, this);
    gun->mdpath->printPath();
  } else if (InputControl_battle::megaStart) {
    gun->deletePath();
  } else if (gun->cell.get() == this) {
    // Back home: a way of one cell, which takes the arrows away.
    drawnPath(*gun).calculatePath(this, this);
    gun->mdpath->printPath();
  }
}

void TowerCell::handleMouseUp() {
  auto gun = rules().lockedObjectMD;
  if (gun) gun->hideTarget();
  if (wasMouseDowned) return mouseClick();
  // Released over a cell that another gun holds, the dragged gun still takes the way last drawn
  // for it, if it has one.
  if (gun && gun->mdpath) {
    sendGun(*gun);
  } else {
    rules().unLockObject(true);
    log("TowerCel End");
  }
}

void TowerCell::mouseClick() {
  // The pressed gun comes before the occupator because it may have walked out between press and
  // release. It is copied first, since forgetPress clears pressed.
  auto tapped = pressed ? pressed : occupator;
  forgetPress();
  if (tapped) {
    if (rules().lockedObject.get() == tapped.get())
      rules().unLockObject(true);
    else if (!tapped->swarmed)
      rules().lockObject(tapped);
    // A swarmed gun isn't newly selected; each tap takes a bug off it instead.
    if (tapped->swarmed) tapped->removeOneBug();
    SoundManager::playBattleSelectGun();
    return;
  }
  // No gun stands here, but the one on its way here can still be rid of a bug before the selected
  // gun is sent.
  if (cannon_engager && cannon_engager->swarmed) cannon_engager->removeOneBug();
  auto gun = rules().lockedObjectMD;
  if (!gun) return rules().unLockObject(true);
  if (!gun->mdpath) drawnPath(*gun).calculatePath(gun->cell, this);
  sendGun(*gun);
}

// Needs gun.mdpath to be set. The arrows go first, then the way is worked out anew to the same
// goal; calculatePath leaves it alone if the gun is still in the start cell. finishcell holds the
// row in x and the column in y.
void TowerCell::sendGun(mCannon& gun) {
  auto& way = *gun.mdpath;
  way.deleteArrows();
  // The gun may have walked on since the way was drawn, and would cut through the walls to its start.
  if (!way.cells.empty())
    way.calculatePath(gun.cell, Main_Battle::self->tower->cell(int(way.finishcell.x), int(way.finishcell.y)));
  gun.startMoving(way);
}

// --- marks ------------------------------------------------------------------------------------------

Ref<gameEffect> TowerCell::addAimEffect(std::string_view type, float timing) {
  auto mark = Main_Battle::self->prefabs->showEffect("boss_silezia_aim", centrCoords);
  mark->effect_max_time = timing;
  if (type == "shock") mark->sprite->tint = Constants::COLOR_BOSSAIM_SHOCK;
  if (type == "bugs") mark->sprite->tint = Constants::COLOR_BOSSAIM_BUGS;
  return aimMark = mark;
}

std::string TowerCell::ToString() const {
  auto nameOf = [](const Ref<mCannon>& gun) { return gun ? gun->name() : ""; };
  return "[TowerCell: occupator=" + nameOf(occupator) + ", cannon_engager=" + nameOf(cannon_engager) +
         ", row=" + std::to_string(row) + ", col=" + std::to_string(col) + "]";
}
