/*
 * Drives the tower's body through a battle as two step-by-step sequences. For the landing,
 * startLanding sets the flag and each vUpdate lets the body fall through its phases, then pushes
 * the floors out from the lowest up until all are ready. For the closing, prepareClosing sets the
 * goals and each vUpdateClosing folds the floors from the top down, then flies everything away.
 * Both share cur_floor, and a floor moves only while the body steps it.
 * initializeStartGameParameters has to run before a landing, because it clears the flags and makes
 * the balloons that the closing needs.
 */
#include "battle/views/tower/vTowerGraphics.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/views/stage/Background.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(vTowerFloor)
REGISTER(TopDronesView)
REGISTER(vTowerGraphics)

static constexpr float floorSpeed = 500, shelfSpeed = 700;  // units a second
static constexpr float first_floor_basic = -220.5f;         // where floors wait
static constexpr float headAboveFloor = 208, drones_shift_to_topfloor = 87;

/// One step of an object towards a goal; true once it is there.
static bool approach(Object& object, float vec3::*axis, float goal, float speed) {
  vec3 at = object.localPos();
  float step = speed * world().dt;
  // A reference into the local copy, so the object moves only at setLocalPos. The clamp lands
  // exactly on the goal, which is what makes the equality test below reliable.
  float& value = at.*axis;
  value = value < goal ? std::min(value + step, goal) : std::max(value - step, goal);
  object.setLocalPos(at);
  return value == goal;
}

static void place(Object& object, float x, float y) { object.setLocalPos({x, y, object.localPos().z}); }

// --- a floor ----------------------------------------------------------------------------------------

/// x of the right shelf when it is out. Drawn in, the two have changed places.
static constexpr float final_destination = 81;

float vTowerFloor::slotOf(int number) {
  // Slots are 126 apart from floor 2 up: floor 2 stands at -138, floor 3 at -12, floor 4 at 114.
  static constexpr int first_floor_y = -138, floor_difference = 126;
  return float(first_floor_y + floor_difference * (number - 2));
}

void vTowerFloor::initializeStartGameParameters() {
  place(*object, 0, first_floor_basic);
  // Both shelves start on the opposite side, which is drawn in; vUpdate later slides each across
  // by 162 units.
  place(*leftpolk, final_destination, -56);
  place(*rightpolk, -final_destination, -56);
  moving = positioned = ready = closing = polks_closed = floor_closed = false;
  destroyed_level = 0;
  finishposition = 0;
  center_sprite->set("tower_mid_v2");
  showSteam(false);
  object->setActive(true);
}

void vTowerFloor::moveFloor(int number) {
  // Floors below `number` already stand. Those above it ride along hidden, so that each starts its
  // own way from the slot beneath.
  if (positioned || floor_number < number) return;
  finishposition = slotOf(number);
  moving = true;
  object->setActive(floor_number == number);
}

void vTowerFloor::vUpdate() {
  if (moving && approach(*object, &vec3::y, finishposition, floorSpeed)) {
    moving = false;
    // Riding along doesn't count: floor 4 stopping at -138 is short of its 114, so it stays
    // unpositioned and takes the next moveFloor.
    positioned = finishposition >= slotOf(floor_number);
  } else if (positioned && !ready && slideShelves(-final_destination)) {
    ready = true;
    showSteam(GameControl_battle::self->perm3);
  }
}

void vTowerFloor::deactivate() {
  // raiseFloors waits until all floors are ready, and this one would never get there by moving.
  ready = positioned = true;
  object->setActive(false);
}

void vTowerFloor::closePolks() {
  closing = true;
  showSteam(false);
}

void vTowerFloor::closeFloor(int number) {
  // Index 2 is floor 4 and goes from 114 to slotOf(3) = -12; index 0 goes down to where floors
  // wait.
  finishposition = number <= 0 ? first_floor_basic : slotOf(number + 1);
  // Floors folded earlier are sent down again with this one, so their old result has to go.
  floor_closed = false;
  moving = true;
}

void vTowerFloor::vUpdateClosing() {
  if (!closing) return;
  if (!polks_closed) {
    polks_closed = slideShelves(final_destination);
  } else if (moving && approach(*object, &vec3::y, finishposition, floorSpeed)) {
    moving = false;
    floor_closed = true;
    if (floor_number != 2) object->setActive(false);
  }
}

bool vTowerFloor::slideShelves(float leftGoal) {
  // Two separate calls, since a direct && would hold the right shelf back until the left one had
  // arrived.
  bool left = approach(*leftpolk, &vec3::x, leftGoal, shelfSpeed);
  bool right = approach(*rightpolk, &vec3::x, -leftGoal, shelfSpeed);
  return left && right;
}

void vTowerFloor::showSteam(bool on) {
  leftsteam->setActive(on);
  rightsteam->setActive(on);
}

void vTowerFloor::addDestructionLevel() {
  destroyed_level = std::min(destroyed_level + 1, mostDamage);
  center_sprite->set("mid_broken_f" + std::to_string(floor_number - 1) + "_" +
                     std::to_string(destroyed_level));
}

// --- the body lands ---------------------------------------------------------------------------------

/// The fall, a bounce, settling down, then standing up on the legs.
struct LandingPhase {
  float finishposition, speed;
};
static constexpr LandingPhase landingPhases[] = {
    {-60, 6000}, {70, 2000}, {-30, 2000}, {-30, 0}, {0, 2000 / 3.f}};
static constexpr int plantingLegs = 3;

void vTowerGraphics::initializeStartGameParameters() {
  if (drones_view) world().destroy(drones_view->object);
  if (auto drones = world().spawn(Main_Battle::self->prefabs->prefabTowerDrones, tower_view->object))
    drones_view = drones->get<TopDronesView>();
  playLegs("leg_displacing");
  landed = floors_positioned = ready = landing = closing = closed = false;
  legs_displaced = dustRaised = false;
  delay = drones_finishposition = 0;
  land_status = cur_floor = 0;
  place(*object, 0, 4000);
  place(*towerHead, -1, -40.5f);
  for (auto& floor : floors) floor->initializeStartGameParameters();
  if (auto ground = Main_Battle::self->background) ground->showTowerGround(false, false);
}

void vTowerGraphics::playLegs(const std::string& clip) {
  leg_left->play(clip);
  leg_right->play(clip);
}

void vTowerGraphics::startLanding() {
  place(*object, 0, 2000);
  max_floors = Main_Battle::self->maximum_floors();
  cur_floor = land_status = 0;
  landing = true;
  log("Starting land of tower");
  SoundManager::playTowerLanding();
}

void vTowerGraphics::vUpdate() {
  if (!landing) return;
  if (!landed) fall();
  // No else: the floors begin in the very step in which the landing ends.
  if (landed) raiseFloors();
}

void vTowerGraphics::fall() {
  auto& phase = landingPhases[land_status];
  bool reached = approach(*object, &vec3::y, phase.finishposition, phase.speed);
  if (object->localPos().y <= 920 && !dustRaised) raiseDust();
  // This phase has speed 0 and its goal is already reached, so the leg clip decides instead: the
  // body waits until it is past frame 10.
  if (land_status == plantingLegs) reached = leg_left->frameIndex() > 10;
  if (!reached) return;
  if (++land_status == plantingLegs) playLegs("leg_placing");
  if (land_status < int(std::size(landingPhases))) return;
  landed = true;
  if (auto ground = Main_Battle::self->background) ground->showTowerGround(true, true);
}

void vTowerGraphics::raiseDust() {
  dustRaised = true;
  auto& battle = *Main_Battle::self;
  if (battle.dustparticle) {
    battle.dustparticle->object->setActive(true);
    battle.dustparticle->play();
  }
  battle.shake(50, 1.2f);
  if (battle.background) battle.background->showTowerGround(false, true);
}

// --- the floors come out, each carrying those above it ------------------------------------------------

void vTowerGraphics::raiseFloors() {
  if (!floors_positioned) {
    auto& floor = *floors.at(size_t(cur_floor));
    // Comes true at the start of each stage: all floors from this one up get the same goal and
    // move together.
    if (!floor.positioned && !floor.moving) {
      for (auto& any : floors) any->moveFloor(cur_floor + 2);
      moveTop();
    }
  } else if (std::all_of(floors.begin(), floors.end(), [](auto& floor) { return floor->ready; })) {
    ready = true;
    landing = false;
    if (drones_view)
      place(*drones_view->object, 0,
            floors[usedFloors() - 1]->object->localPos().y + drones_shift_to_topfloor);
    Main_Battle::self->uicontrol->startInterfaceMoving();
  }
  for (auto& floor : floors) floor->vUpdate();
  moveHead();
  // After the last floor cur_floor equals usedFloors() and may lie past the end of the list, so
  // floors_positioned must be tested first.
  if (floors_positioned || !floors[size_t(cur_floor)]->positioned) return;
  floors_positioned = ++cur_floor == int(usedFloors());
  if (floors_positioned)
    for (size_t unused = usedFloors(); unused < floors.size(); ++unused) floors[unused]->deactivate();
}

void vTowerGraphics::moveTop() {
  top_finishposition = floors[size_t(cur_floor)]->finishposition + headAboveFloor;
}

void vTowerGraphics::moveHead() {
  approach(*towerHead, &vec3::y, top_finishposition, floorSpeed);
  Main_Battle::self->uicontrol->updateGuiPosition();
}

// --- and go in again; the rest is balloons ------------------------------------------------------------

void vTowerGraphics::prepareClosing() {
  closing = true;
  cur_floor = int(usedFloors()) - 1;
  // These goals match where head and balloons stand already. Without moveDrones,
  // drones_finishposition would still be 0 and the balloons would drift there at once.
  moveTop();
  moveDrones();
  drones_view->drones_go->setActive(true);
}

void vTowerGraphics::moveDrones() {
  drones_finishposition = floors[size_t(cur_floor)]->finishposition + drones_shift_to_topfloor;
}

void vTowerGraphics::vUpdateClosing() {
  if (!closing) return;
  auto& camera = *Main_Battle::self->cameramain;
  if (camera.isAtRest() && drones_view->top_drones_edge->pos().y >= camera.top_y_border())
    camera.moving_to_top = true;
  if (closed)
    flyAway();
  else
    lowerFloors();
}

void vTowerGraphics::lowerFloors() {
  auto& floor = *floors[size_t(cur_floor)];
  auto isFree = [&](int column) {
    return tower_view->model->cell(cur_floor + 2, column)->isFreeToGoIn(nullptr);
  };
  // A floor goes in by stages: its three cells empty, its shelves slide in, then it sinks together
  // with the used floors above it.
  if (floor.polks_closed && !floor.moving) {
    for (size_t above = size_t(cur_floor); above < usedFloors(); ++above)
      floors[above]->closeFloor(cur_floor);
    moveTop();
    moveDrones();
  } else if (!floor.closing && isFree(0) && isFree(1) && isFree(2)) {
    floor.closePolks();
  }
  for (auto& any : floors) any->vUpdateClosing();
  approach(*drones_view->object, &vec3::y, drones_finishposition, floorSpeed);
  moveHead();
  // Moving on in the step of arrival matters: with `moving` off and polks_closed still set, the
  // same floor would be sent down again.
  if (!floor.floor_closed || --cur_floor >= 0) return;
  closed = true;
  delay = 1;
}

void vTowerGraphics::flyAway() {
  static constexpr float speed = 3000;
  if (delay > 0) {
    delay -= world().dt;
    return;
  }
  // Once only, and before the first move, so that the guns travel with the body.
  if (!legs_displaced) {
    legs_displaced = true;
    playLegs("leg_displacing");
    // The guns wait in her foot.
    for (auto& gun : tower_view->model->cannons) gun->view->object->setParent(object, true);
  }
  for (Object* flying : {object, drones_view->object}) {
    vec3 at = flying->localPos();
    flying->setLocalPos({at.x, at.y + speed * world().dt, at.z});
  }
}

// --- damage -----------------------------------------------------------------------------------------

void vTowerGraphics::addDestructionLevel(bool showEffect) {
  auto& battle = *Main_Battle::self;
  std::vector<vTowerFloor*> candidates;
  // max_floors is set only by startLanding, so the battle is asked instead and damage can be shown
  // before the tower lands.
  for (size_t i = 0; i < size_t(battle.maximum_floors() - 1); ++i)
    if (floors[i]->canBeDestroyed()) candidates.push_back(floors[i]);
  if (candidates.empty()) return;
  auto* hit = Utilities::anyOf(candidates);
  hit->addDestructionLevel();
  if (!showEffect) return;
  vec3 at = hit->object->pos();
  at.x += Utilities::randomNumber(-60, 60);
  at.y += Utilities::randomNumber(-30, 60);
  battle.prefabs->showEffect("TowerParts", at);
}

vec3 vTowerGraphics::getTowerBodyRandomPosition(int topfloor, int minfloor) const {
  // Negative indexes count as the lowest floor; too high a minfloor makes at() throw.
  auto heightOf = [&](int index) { return floors.at(size_t(std::max(index, 0)))->object->pos().y; };
  // With max_floors 4, a topfloor of 5 is cut to 3 and gives index 2, the highest floor in use.
  float top = topfloor == mTower::towerHead ? tower_highest_point()
                                            : heightOf(std::min(topfloor, max_floors - 1) - 1);
  float bottom = heightOf(minfloor > 1 ? minfloor - 1 : 0);
  return {Utilities::randomNumber(-100, 100), Utilities::randomNumber(bottom, top), 0};
}
