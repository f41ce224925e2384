#include "battle/rules/InputControl_battle.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "engine/platform/input.hpp"
#include "engine/ui/widgets.hpp"

REGISTER(InputControl_battle)

static constexpr float dragStart = 50, towerEdge = 250;  // world units
static constexpr int battleLayer = 1 << 0;
static constexpr int keypad1 = 0x40000059, keypad2 = 0x4000005a;

InputControl_battle::InputControl_battle(Main_Battle* battle) : level(battle) {}

void InputControl_battle::update() {
  auto& rules = *level->gamecontrol;
  auto& camera = *level->cameramain->cam;
  mousePos = camera.toWorld(Input::pointer()).xy();
  mouse_downed_pos = camera.toWorld(pressedAt_).xy();  // or the camera's turns and shakes would make a drag
  changeSpeed();
  if (Widgets::pressed()) return;
  if ((mousePos - mouse_downed_pos).length() > dragStart) mouse_downed = false;

  if (Input::down()) {
    letGo();  // the last battle may have ended in the middle of a press
    isNew_ = true;
  }
  if (Input::up()) {
    release();
    letGo();
  } else if (Input::held() && rules.takesOrders()) {
    vec2 eyeAim = mousePos;
    if (rules.EyeShotMode && !level->TUTORIAL_ACTIVE) eyeAim = eyeAim + eye_target_bzz_diff;
    std::exchange(isNew_, false) ? press(pick(eyeAim), eyeAim) : drag(pick(eyeAim), eyeAim);
  }
}

void InputControl_battle::changeSpeed() {
  if (level->blocked_interactions()) return;  // the city would keep that speed
  if (Input::keyDown('1') || Input::keyDown(keypad1))
    level->uicontrol->toggleNormalSpeed();
  else if (Input::keyDown('2') || Input::keyDown(keypad2))
    level->uicontrol->toggleFirstSpeed();
}

/// Whoever flies before it.
static TowerCell* cellAt(const mTower& tower, vec2 point) {
  for (int row = 0; row < mTower::rows; ++row)
    for (int col = 0; col < mTower::columns; ++col)
      if (auto* cell = tower.cell(row, col); cell->available && cell->rectGlobal.contains(point)) return cell;
  return nullptr;
}

InputControl_battle::Picked InputControl_battle::pick(vec2 point) const {
  Picked picked;
  // In a lesson nobody flies on, and the cell that it waits for would stay covered.
  if (level->TUTORIAL_ACTIVE) picked.cell = cellAt(*level->tower, point);
  if (picked.cell) return picked;
  auto box = Physics::pick(point, battleLayer);
  if (!box)
    picked.nothing = true;
  else if (auto cell = box->object->get<TowerCell>())
    picked.cell = cell;
  else if (auto link = box->object->get<vBoxColliderLinkEnemy>())
    picked.enemy = link->enemy->model;
  return picked;
}

bool InputControl_battle::mayAimEye() const {
  return level->gamecontrol->EyeShotMode &&
         (!level->TUTORIAL_ACTIVE || level->tutorial_control->isTowerTapHereActive());
}

void InputControl_battle::press(const Picked& picked, vec2 eyeAim) {
  if (picked.cell) return picked.cell->handleMouseDown();
  if (mayAimEye()) level->towerView->replaceTarget(eyeAim, false);
  mouse_downed = true;
  pressedAt_ = Input::pointer();
}

void InputControl_battle::drag(const Picked& picked, vec2 eyeAim) {
  if (picked.cell) {
    mouse_downed = false;
    picked.cell->handleMouseMove();
  } else if (mayAimEye()) {
    if (picked.enemy) level->tower->attackEnemy(*picked.enemy);
    if (picked.enemy || picked.nothing) level->towerView->replaceTarget(eyeAim, picked.enemy);
  } else if (level->gamecontrol->lockedObjectMD && !mouse_downed) {
    dragGun();
  }
}

void InputControl_battle::release() {
  auto& rules = *level->gamecontrol;
  if (!rules.takesOrders()) rules.abandonDrag();  // begun before the pause, it comes to nothing
  if (rules.inVorSS) return rules.addVorTarget(mousePos);
  if (isNew_ || !rules.takesOrders() || mayAimEye()) return;
  auto picked = pick(mousePos);
  bool isTap = mouse_downed || !rules.lockedObjectMD;
  if (picked.cell)
    picked.cell->handleMouseUp();
  else if (isTap && picked.enemy)
    rules.lockObject(picked.enemy);
  else if (isTap)
    rules.handleMouseUp(mousePos);
  else
    dropGun(picked.nothing);
}

/// Every press ends here, whatever came of it.
void InputControl_battle::letGo() {
  mouse_downed = megaStart = isNew_ = false;
  level->gamecontrol->letGo();
  level->towerView->hideRay();
}

/// Whether the selected gun could fire its super shot to this side. From the shaft none does.
static bool isBesideGun(const mCannon& gun, float x, float edge) {
  int column = x > edge ? 2 : x < -edge ? 0 : -1;
  return gun.megaShotCharged() && gun.cell && gun.cell->col == column;
}

void InputControl_battle::dragGun() {
  auto gun = level->gamecontrol->lockedObjectMD;
  if (!isBesideGun(*gun, mousePos.x, towerEdge))
    return level->tower->getAppropriateCell(mousePos)->handleMouseMove();
  if (!std::exchange(megaStart, true)) gun->deletePath();
  gun->handleMouseDown(mousePos);
}

/// To a cell that somebody flies before, a gun is moved as to any other.
void InputControl_battle::dropGun(bool overNobody) {
  auto& rules = *level->gamecontrol;
  if (!isBesideGun(*rules.lockedObjectMD, mousePos.x, overNobody ? 0 : towerEdge))
    return level->tower->getAppropriateCell(mousePos)->handleMouseUp();
  rules.lockedObjectMD->deletePath();  // above and below the tower the drag has drawn one
  rules.handleMegaShot(mousePos);
}
