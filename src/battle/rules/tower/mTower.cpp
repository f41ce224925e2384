/*
 * Runs the player's tower through a battle: it finds the cells, brings in the guns, counts health
 * and damage, and limits the eye's laser. The constructor ties the cells to the level, and
 * initializeStartGameParameters sets the health and empties the gun lists. The first update after
 * that loads the guns, and later ones let them in through the foot of the shaft, one at a time,
 * until ready is set. Enemies and shells lower health through getAttacked, which then adds the
 * destruction levels that are due.
 */
#include "battle/rules/tower/mTower.hpp"

#include "battle/enemies/mBulletEnemy.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/views/tower/vTowerGraphics.hpp"
#include "battle/weapons/bullets/mElectroWave.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/gui_ArmoryCannonAsset.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"

REGISTER(mTower)

mTower::mTower(vTower* tower) : level(Main_Battle::self), view(tower) {
  maximum_floors = level->maximum_floors();
  auto& field = *view->cellob;
  cellsBounds = field.bounds();
  field.setEnabled(false);  // it only measures; the pointer is to find the cells
  for (int row = 0; row < rows; ++row)
    for (int col = 0; col < columns; ++col) {
      std::string name = "TowerCell " + std::to_string(row) + "," + std::to_string(col);
      auto found = field.object->child(name);
      auto place = found ? found->get<TowerCell>() : nullptr;
      // All 21 cells must exist in the scene, even those above maximum_floors; these are only
      // switched off. A missing one stops the construction before level->tower is set.
      if (!place) throw std::runtime_error("the tower has no '" + name + "'");
      place->initialize(row, col, row <= maximum_floors);
      cells[size_t(row)][size_t(col)] = place;
    }
  level->tower = this;
}

TowerCell* mTower::cell(int row, int col) const {
  // Callers may pass any numbers and must check for null. Rows above maximum_floors do return a
  // cell, though one that isn't available.
  if (row < 0 || row >= rows || col < 0 || col >= columns) return nullptr;
  return cells[size_t(row)][size_t(col)];
}

// --- a battle's start and end -----------------------------------------------------------------------

void mTower::initializeStartGameParameters() {
  auto& challenge = level->levelchallenge;
  if (auto game = GameEnter::self; game && game->tower) {
    health = challenge ? challenge->life : game->tower->curhealth;
    maxHealth = game->tower->healthMax();
  } else {
    health = challenge ? challenge->life : 205;
    maxHealth = 1000;
  }
  // Endless missions override both the challenge's life and the player's own tower.
  if (level->leveldesc && level->leveldesc->type == LevelDecriptor::Endless) health = maxHealth = 385;
  startHealth = health;
  log("Start health " + toText(health));

  ready = cannonsLoaded = false;
  cannons.clear();
  cannons_placing_queue.clear();
  static constexpr int stepsPerFloor = 5;
  // Must be set before destructionSteps is called, which divides by it. With maxHealth 1000 and 6
  // floors a step is 1000 / 25 = 40 health, so a start at 205 gives floor(795 / 40) = 19 steps
  // already lost.
  health_per_destruction = maxHealth / float((maximum_floors - 1) * stepsPerFloor);
  // Below 0 in a drill that grants more health than the player's tower can hold: it crumbles from there on.
  current_destruction_step = destructionSteps();
  for (int shown = 0; shown < current_destruction_step; ++shown)
    view->tower_graphics->addDestructionLevel(false);
  lasercooldown = 0;
  eyeCounter = 5;
}

void mTower::loadCannons() {
  // Set before the loading, so that a load that throws isn't begun again in the next frame.
  cannonsLoaded = true;
  auto& mission = level->leveldesc;
  auto& challenge = level->levelchallenge;
  if (mission || challenge) {
    // A challenge brings its own guns and the mission's are ignored. The medal below counts the
    // guns that were really added and isn't given for a challenge.
    for (auto& placed : challenge ? challenge->cannons : mission->cannons)
      addCannon(placed->cannoninfo, placed->row, placed->col);
    if (!challenge && cannons.size() >= 10) GameControl_battle::self->updateAchievement(Medal::TenGuns, 0);
    return;
  }
  // With neither mission nor challenge the tower gets four guns, one on each side of rows 2 and 3.
  struct {
    int id, row, col;
  } standard[] = {{5, 2, 2}, {5, 2, 0}, {19, 3, 2}, {19, 3, 0}};
  for (auto& gun : standard)
    addCannon(make<pi_CannonGlobal>(nullptr, level->getCannonDescriptionFromId(gun.id)), gun.row, gun.col);
}

void mTower::addCannon(const Ptr<pi_CannonGlobal>& owned, int row, int col) {
  if (!owned || !owned->description) return;
  auto& model = owned->description;
  auto* place = cell(row, col);
  // Row 1 has an available cell in the shaft, but no gun may start there: letCannonsIn takes
  // initial_row - 2 as the index of the floor to wait for.
  if (!place || !place->available || row < 2)
    return logError("there is no cell " + std::to_string(row) + "," + std::to_string(col) + " for " +
                    model->name);
  world().attempt("gun " + model->name, [&] {
    auto gun = level->own(GunKinds::make(model->id));
    gun->cannon_global_descriptor = owned;
    gun->createFromDescription(model);
    gun->initial_row = row;
    gun->initial_col = col;
    gun->view->setPosition(0, 4000, 0);  // out of sight until its floor stands
    // Comes last, so a gun that throws while it is built never enters the list and ready doesn't
    // wait for it.
    cannons.push_back(gun);
  });
}

void mTower::closeTower() { view->closeTower(); }

void mTower::clearTower() {
  // The list is already empty while the views are being destroyed. Afterwards every cell drops its
  // occupator, reservation and press, so that none of them refers to a gun of the battle before.
  for (auto& gun : std::exchange(cannons, {}))
    if (gun->view) world().destroy(gun->view->object);
  cannons_placing_queue.clear();
  for (auto& row : cells)
    for (auto& place : row) place->initializeStartGameParameters();
}

// --- the frame --------------------------------------------------------------------------------------

void mTower::update() {
  view->vupdate();
  lasercooldown += world().dt;
  if (!cannonsLoaded) loadCannons();
  for (int row = 0; row <= maximum_floors; ++row)
    for (auto& place : cells[size_t(row)]) place->update();
  if (!ready && GameControl_battle::self->state != GameControl_battle::GAME_ENDED) letCannonsIn();
  // Guns still on their way in aren't updated here. Those that are ready go on even when inGame is
  // false; only the steam and the spark timer below stop then.
  for (auto& gun : cannons)
    if (gun->ready) world().attempt(gun->description->name, [&] { gun->update(); });
  if (!GameControl_battle::inGame()) return;
  drainEye();
  lastSpark = std::max(0.f, lastSpark - world().dt);
}

/// One after the other: each enters through the foot of the shaft once its floor stands.
void mTower::letCannonsIn() {
  // The foot must be empty and unreserved, and at most one gun enters in a frame. The queue is
  // filled further down, so a gun enters in the frame after it was queued at the earliest.
  if (!cannons_placing_queue.empty() && cell(0, 1)->isFreeToGoIn(nullptr)) {
    auto gun = cannons_placing_queue.front();
    cannons_placing_queue.erase(cannons_placing_queue.begin());
    gun->placeInCell(0, 1);
    gun->goTo(*cell(gun->initial_row, gun->initial_col));
  }
  for (auto& gun : cannons) {
    bool waits = !gun->ready && std::ranges::count(cannons_placing_queue, gun) == 0;
    // The floors are counted from row 2: a gun for row 3 waits for floors[1].
    if (waits && view->tower_graphics->floors.at(size_t(gun->initial_row - 2))->ready)
      cannons_placing_queue.push_back(gun);
  }
  // True for an empty list as well, so a tower without guns is ready at once.
  ready = std::ranges::all_of(cannons, [](auto& gun) { return gun->ready; });
}

void mTower::drainEye() {
  bool burns =
      GameControl_battle::self->EyeShotMode && view->eyeStatus == vTower::Ray && !level->TUTORIAL_ACTIVE;
  if (!burns) return;
  eyeCounter += world().dt;
  // Steam is taken in portions, one for each 0.2 seconds of burning, and not in every frame. The
  // counter stands still while the eye doesn't burn.
  if (eyeCounter < 0.2f) return;
  eyeCounter = 0;
  level->uicontrol->steambar->cursteam -= Constants::TOWER_LASER_STEAM_PER_ATTACK;
}

// --- damage -----------------------------------------------------------------------------------------

void mTower::getAttacked(const mEnemy& enemy, float additional_damage) {
  health -= enemy.attack + additional_damage;
  auto& kind = *enemy.description;
  // The damage above counts for every hit, but the effect shows at most once in half a second, and
  // isn't shown for kamikaze units.
  if (lastSpark <= 0 && !kind.isCamicazeUnit) {
    auto effect = level->prefabs->showEffect(kind.isHeavyShotUnit ? "explodeAir1" : "hitMG",
                                             getBodyRandomPosition(towerHead, 1));
    if (!kind.isHeavyShotUnit) effect->anim->play("hitMGsteel1");
    lastSpark = 0.5f;
  }
  showDestruction();
}

void mTower::getAttacked(const mBulletEnemy& shell) {
  if (!shell.isTargetingCell) {
    health -= shell.damage;
    showDestruction();
  } else if (auto gun = shell.cell_target->occupator) {
    shell.attackCannon(*gun);
  }
}

int mTower::destructionSteps() const {
  // Rounding down matters when health is above maxHealth: at 1030 of 1000, with 40 a step, -0.75
  // becomes -1, where a plain cast would give 0.
  return int(std::floor((maxHealth - health) / health_per_destruction));
}

void mTower::showDestruction() {
  // One hit can add several levels: from 205 to 105 health of 1000, with 40 a step, the count goes
  // from 19 to 22. Steps are never taken back if health rises.
  for (int steps = destructionSteps(); current_destruction_step < steps; ++current_destruction_step)
    view->tower_graphics->addDestructionLevel(true);
}

// --- the eye ----------------------------------------------------------------------------------------

void mTower::attackEnemy(mEnemy& enemy) {
  static constexpr float laserborder = 0.1f;
  // One cooldown serves all enemies, so a hit on one also delays the next on another. Calls that
  // come too early are dropped, not stored.
  if (lasercooldown < laserborder) return;
  enemy.getAttackedByLaser();
  lasercooldown = 0;
}

void mTower::eyeCall() {
  view->prepareEye();
  // The first steam is due only after 0.2 seconds of burning.
  eyeCounter = 0;
}

void mTower::proceedElectroSuperShot() {
  view->eyeType = vTower::ElectroStrike;
  view->prepareEye();
}

void mTower::createElectroWave() {
  level->make<mElectroWave>()->initialize(nullptr, {}, Constants::SUPERSHOT2_DAMAGE, nullptr, nullptr);
}

void mTower::finishElectroWave() {
  if (Saves::curSaves) Saves::save();
}

Object* mTower::getEyeTarget() const { return view->eye_target; }

// --- geometry ---------------------------------------------------------------------------------------

bool mTower::isInTowerBounds(vec2 point) const { return cellsBounds.contains(point); }

TowerCell* mTower::getAppropriateCell(vec2 point) const {
  auto place = [&](int row, int col) { return cell(row, col)->object->pos(); };
  float width = cell(0, 0)->width, height = cell(0, 0)->height;
  int col = point.x <= place(0, 0).x + width ? 0 : point.x > place(0, 2).x - width ? 2 : 1;
  // Height is measured from row 1. With cells 100 high, 250 above gives 2 + 1 = row 3. Anything
  // from 0 to 200 gives row 2, because the max lifts points within row 1 to the lowest row where
  // guns stand. At or below row 1's base the answer is the shaft cell (1, 1).
  float above = point.y - place(1, 0).y;
  if (above <= 0) return cell(1, 1);
  if (above >= place(maximum_floors, 0).y - place(1, 0).y) return cell(maximum_floors, col);
  return cell(std::max(1, int(above / height)) + 1, col);
}

vec3 mTower::getBodyRandomPosition(int topfloor, int minfloor) const {
  return view->tower_graphics->getTowerBodyRandomPosition(topfloor, minfloor);
}
