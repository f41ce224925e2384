// What the player does besides moving guns: selects, fires super shots, opens the eye, calls strikes.
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSWButton.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/weapons/guns/HCTargetPointController.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "battle/weapons/strikes/VorTarget.hpp"
#include "battle/weapons/strikes/mVorRocket.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

// --- selection --------------------------------------------------------------------------------------

bool GameControl_battle::lockObject(mClickedObject* object) {
  // A null object changes nothing, not even the present selection.
  if (!object) return false;
  // The old selection goes before the new one is stored, because unLockObject empties both
  // lockedObject and lockedObjectMD. Called later, it would wipe out what was just selected; left
  // out, a selected gun would stay in hand beside a newly chosen enemy.
  if (lockedObject) unLockObject(true);
  lockedObject = object;
  object->selectObject(true);
  if (auto* cannon = dynamic_cast<mCannon*>(object)) {
    lockedObjectMD = cannon;
    level->uicontrol->showBottomPlankInfo(cannon);
  } else if (auto* enemy = dynamic_cast<mEnemy*>(object)) {
    level->uicontrol->showEnemyPlankInfo(enemy);
  }
  // Comes last because it reads lockedObjectMD, which is set above.
  updateMegashotStatus();
  return true;
}

void GameControl_battle::unLockObject(bool hide_panel) {
  abandonDrag();  // a shock or the battle's end may come in the middle of one
  // lockedObject is emptied before selectObject(false) runs, so whatever that call reaches already
  // finds nothing selected. lockedObjectMD may go only after abandonDrag, which needs it to find
  // the gun.
  if (auto object = std::exchange(lockedObject, nullptr)) object->selectObject(false);
  lockedObjectMD = nullptr;
  MegaShotMode = false;
  if (hide_panel) level->uicontrol->hideBottomPlankInfo();
}

void GameControl_battle::letGo() {
  if (!lockedObject) lockedObjectMD = nullptr;
  // Recomputed after the line above, so a gun that has just left the hand takes MegaShotMode with
  // it.
  updateMegashotStatus();
}

void GameControl_battle::abandonDrag() {
  // Runs even without a gun in hand. The gun itself stays in lockedObjectMD, so the selection
  // survives unless the caller ends it.
  clearHCTargetPoints();
  if (!lockedObjectMD) return;
  lockedObjectMD->hideTarget();
  lockedObjectMD->deletePath();
}

void GameControl_battle::updateMegashotStatus() {
  MegaShotMode = lockedObjectMD && lockedObjectMD->megaShotCharged();
}

// --- super shots and weak points --------------------------------------------------------------------

/// Why a gun can't fire its super shot at a point; nothing when it can.
static std::optional<std::string> refusal(const mCannon& cannon, vec2 point) {
  // Any string returned is a refusal, an empty one too; only the empty optional at the end lets
  // the shot through. The tests run in order and the first that fails decides.
  static constexpr float towerEdge = 250;
  std::string where = toText(point.x) + "," + toText(point.y);
  // A gun without a cell counts as standing in the shaft, column 1, and is refused below.
  int column = cannon.cell ? cannon.cell->col : 1;
  if (cannon.shocking || cannon.swarmed) return "";
  // Side guns may aim across the tower up to its far edge. For a gun in column 2, a point at x =
  // -200 passes and one at x = -300 is refused; column 0 mirrors this.
  if (column == 1 || (column == 2 && point.x < -towerEdge) || (column == 0 && point.x > towerEdge))
    return "Wrong part of screen";
  if (cannon.level->tower->isInTowerBounds(point)) return "Inside of Tower" + where;
  if (!cannon.view->isPointsInMegashotRange(point.x, point.y)) return "Wrong angle " + where;
  if (!cannon.view->checkMegaShotAvaiability()) return "";
  return {};
}

void GameControl_battle::handleMegaShot(vec2 point) {
  // updateMegashotStatus raises this flag only with a gun in lockedObjectMD, and unLockObject
  // clears both. The dereference below relies on that pairing.
  if (!MegaShotMode) return;
  auto cannon = lockedObjectMD;
  if (auto reason = refusal(*cannon, point)) {
    if (!reason->empty()) log(*reason);
    // A refused shot ends the drag but leaves the gun selected and MegaShotMode on, so the player
    // can aim again.
    return abandonDrag();
  }
  if (!cannon->blockShootingMS) cannon->handleMouseDown(point);  // let go before its mark was shown
  clearHCTargetPoints();
  cannon->megaShot(point);
  cannon->hideTarget();
  MegaShotMode = false;
  // When megaShot did not start, the gun stays selected. The letGo that ends the press then
  // recomputes MegaShotMode, so a gun that is still charged can be aimed again.
  if (cannon->inMegashot) unLockObject(true);  // a lesson may have refused it
}

uint32_t GameControl_battle::superShotTypes() const {
  // Gathers attack types as bits from three stages of a super shot: ready in the selected gun, in
  // flight, and being fired. Types 4 and 16 together give 20.
  uint32_t types = 0;
  if (lockedObjectMD && lockedObjectMD->view->checkMegaShotAvaiability())
    types |= lockedObjectMD->description->attack_type;
  for (auto& any : level->bullets) {
    auto* bullet = dynamic_cast<const mBullet*>(any.get());
    if (bullet && bullet->isMegaShot && !bullet->onDelete && bullet->cannon)
      types |= bullet->cannon->description->attack_type;
  }
  // handleMegaShot deselects a gun that has begun its shot, so the first test no longer sees it.
  // This loop keeps its type in the result while inMegashot holds, whether or not a bullet exists
  // yet.
  for (auto& cannon : level->tower->cannons)
    if (cannon->inMegashot) types |= cannon->description->attack_type;
  return types;
}

void GameControl_battle::updateWeakPoints() {
  // 63 covers the six lowest bits: types of 68 (64 + 4) leave 4 in flagPoints.
  static constexpr uint32_t linesWithWeakPoints = 63;
  uint32_t types = superShotTypes();
  vWeakPoint::flagPoints = types & linesWithWeakPoints;
  // Tests the unmasked types: with 64 alone flagPoints is 0, yet showWeakPoints is still called on
  // the enemies.
  if (!types) return hideWeakPoints();
  for (auto& enemy : level->enemies)
    if (enemy->view) enemy->view->showWeakPoints();
}

void GameControl_battle::hideWeakPoints() {
  for (auto& enemy : level->enemies)
    if (enemy->view) enemy->view->hideWeakPoints();
}

void GameControl_battle::updatePositionOfHcTargetPoints(vec2 target, vec3 muzzle, float cannonRotation) {
  if (hc_target_points) hc_target_points->updateTargetPosition(target, muzzle, cannonRotation);
}

void GameControl_battle::clearHCTargetPoints() {
  // abandonDrag comes here for any gun and even for none, so missing target points are normal.
  if (hc_target_points) hc_target_points->clear();
}

// --- the tower's eye --------------------------------------------------------------------------------

void GameControl_battle::startEye() {
  auto& battle = *level;
  if (battle.uicontrol->steambar->cursteam < Constants::TOWER_BARREL_IN_POINTS) return;
  if (!takesOrders() || EyeShotMode || !battle.battle_started || !battle.is_laser_unlocked) return;
  if (battle.TUTORIAL_ACTIVE && !battle.tutorial_control->isTowerStartActive()) return;
  // finishEye drops EyeShotMode before it tells the view to close, so the flag alone does not
  // prove that the eye is shut.
  if (battle.towerView->eyeStatus != vTower::Closed) return;
  unLockObject(true);
  EyeShotMode = true;
  battle.tower->eyeCall();
  if (battle.TUTORIAL_ACTIVE) battle.tutorial_control->onTutorialEvent({"eye_called"});
  log("Start Eye");
}

void GameControl_battle::finishEye() {
  if (EyeShotMode) {
    EyeShotMode = false;
    level->towerView->closeEye();
    if (auto analytics = AnalyticsControl::self)
      analytics->ReportCensusResourceSink("SteamLaser", Constants::TOWER_BARREL_IN_POINTS, "Battle",
                                          "inbattle_laser");
  }
  // Done even when the eye was not open, so a call without an open eye still refreshes the barrel
  // button.
  level->uicontrol->steambar->steambutton->setActiveBarrel();
}

// --- Vor's rockets ----------------------------------------------------------------------------------

void GameControl_battle::addVorTarget(vec2 point) {
  // The limit counts targets ever added, not the list's size: removeVorTarget shrinks the list but
  // gives no tap back.
  if (added_vor_targets >= Constants::SUPERSHOT_VOR_COUNT) return;
  auto mark = level->prefabs->showEffect("VorSSTarget", point);
  vor_targets.push_back(mark->object->get<VorTarget>());
  log("Added one target " + std::to_string(vor_targets.size()));
  ++added_vor_targets;
  if (level->TUTORIAL_ACTIVE) level->tutorial_control->onTutorialEvent({"vor_taphere"});
  // Equality lets the salvo start once, on the last permitted tap. With a count of 3, the third
  // tap launches and a fourth returns at the top.
  if (added_vor_targets == Constants::SUPERSHOT_VOR_COUNT) launchVorRockets();
}

void GameControl_battle::launchVorRockets() {
  level->uicontrol->onVorStrikePassed();
  for (auto& target : vor_targets) {
    if (!target || target->isLaunched()) continue;
    auto rocket = level->make<mVorRocket>();
    rocket->vor_target = target;
    // Each rocket draws its own delay, so the salvo arrives spread out rather than all at once.
    rocket->delay = Utilities::randomNumber(0, 1.5f);
    target->currocket = rocket;
    vec3 at = target->object->pos();
    // The rocket starts high above and to the left of its mark, at the same depth: for a target at
    // x = 400 it begins roughly between x = 250 and 370.
    rocket->initialize(nullptr, {at.x - float(Utilities::randomInt(30, 150)), 2000, at.z},
                       Constants::SUPERSHOT_VOR_DAMAGE, nullptr, nullptr);
  }
}

void GameControl_battle::removeVorTarget(VorTarget* target) {
  if (!target) return;
  std::erase(vor_targets, target);
  world().destroy(target->object);
}

void GameControl_battle::clearVorTargets() {
  // Walks a copy, because removeVorTarget erases from vor_targets and would invalidate the loop's
  // iterators.
  for (auto& target : std::vector(vor_targets))
    if (!target || !target->isLaunched()) removeVorTarget(target);
}

// --- Victor's gun -----------------------------------------------------------------------------------

void GameControl_battle::onCameraMovedAfterVictorShot(int direction) {
  if (direction > 0) return;  // the way out to the gun
  level->uicontrol->victor_gun_button->disabled = false;
  // Removed only on the way back, since the handler must survive the first call. Left in place, it
  // would set off the explosion again at a later camera move.
  level->cameramain->onCameraMoved.remove(this, &GameControl_battle::onCameraMovedAfterVictorShot);
  level->prefabs->showEffect("explode_victor_gun", {victor_shot_side > 0 ? 700.f : -700.f, -530, 100});
  level->shake(40, 0.5f);
  std::string_view side = victor_shot_side > 0 ? "right" : "left";
  // The loop runs over a copy of the list, so a hit that takes an enemy out of level->enemies
  // can't upset it.
  for (auto& enemy : Main_Battle::Enemies(level->enemies))
    if (enemy->side == side && enemy->isAtScreen()) enemy->getAttackedByVictor();
  SoundManager::playVictorGunExplode();
  resumeGame();
  // Cleared only after resumeGame, so the flag still stands while the battle is being set going
  // again.
  inVictorSS = false;
}
