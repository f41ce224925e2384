// A train's journey. How it looks on its way stands in gm_TrainLooks.cpp.
#include "worldmap/trains/gm_Train.hpp"

#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "engine/core/text.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialControl.hpp"
#include "shell/Utilities.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/roads/gm_roadController.hpp"
#include "worldmap/roads/gm_roadWrapper.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"
#include "worldmap/trains/views/gm_Ship.hpp"
#include "worldmap/trains/views/gm_Wagon.hpp"
#include "worldmap/zones/gm_Factory.hpp"

REGISTER(gm_Train)

using namespace journey;

void gm_Train::initialize(gm_characterIcon* icon) {
  character = icon;
  character_save = TrainCharacterControl::getCharByName(icon->charname());
  // An icon whose name is no character's leaves this false, and the train then takes its journeys
  // from factory records.
  train_mission_train = bool(character_save);
  icon->onClick.add(this, &gm_Train::onPartClick);
  icon->hide();

  for (size_t i = 0; i < wagons.size(); ++i) {
    wagons[i]->initialize(this, int(i));
    wagons[i]->onClick.add(this, &gm_Train::onPartClick);
    // These are bare pointers into what the wagons hold, and a second call would list every wagon
    // twice.
    traininfo.wagons.push_back(&*wagons[i]->wagoninfo);
  }
  ship->initialize(this);
  ship->onClick.add(this, &gm_Train::onPartClick);
  traininfo.shipinfo = &*ship->shipinfo;
  onClick.add(this, &gm_Train::onPartClick);
  hideTrainAndWagons();
}

double gm_Train::elapsed_time() const { return GameEnter::self->curdate - start_time; }
vec2 gm_Train::homePlace() { return gm_Main::self->zeroNode->object->localPos().xy(); }

int gm_Train::CompareTo(const gm_Train& other) const {
  // Comparing instead of subtracting keeps fractions: 5.2 against 5.0 gives 1, while a difference
  // of 0.2 would become 0 as an int.
  return (start_time > other.start_time) - (start_time < other.start_time);
}

// --- the path ---------------------------------------------------------------------------------------

void gm_Train::loadPath(Ptr<sav_TRPlant> trip) {
  // Set before the path is built, because buildPath() uses it for the time between two roads.
  basic_speed_mult = float(Constants::TRAIN_SPEED);
  auto farEnd = bindRecord(std::move(trip));
  inmission = true;
  // An errand's total time comes from its offer, so its end can be judged before there is a path.
  // A factory trip lasts as long as its road and has to wait for buildPath().
  if (train_mission_train && elapsed_time() >= totaltime) return setMissionToFinish();
  buildPath(farEnd);
  if (!train_mission_train) totaltime = roadtime;
  startMoving();
}

/// Returns the node at the journey's far end.
Ref<gm_roadNode> gm_Train::bindRecord(Ptr<sav_TRPlant> trip) {
  if (train_mission_train) {
    trainwork_save = Saves::curSaves->getTrMissionByChar(character_save->id);
    // If the zone has no offer, the former `curmission` stays; one of the two must exist, as its
    // time is read below.
    if (auto offer = TrainCharacterControl::offerOf(*trainwork_save)) curmission = offer;
    start_time = trainwork_save->time;
    totaltime = curmission->save->t;
    return curmission->spot ? curmission->spot->curnode : nullptr;
  }
  plantwork_save = std::move(trip);
  start_time = plantwork_save->time;
  plant = gm_TrainPool::factoryOf(*plantwork_save);
  return plant ? plant->curnode : nullptr;
}

void gm_Train::buildPath(Ref<gm_roadNode> node) {
  waypoints_path.clear();
  // Goes road by road from the far end until a node has no previous connection. Without a far node
  // the path stays empty and `roadtime` 0, which startMoving() treats as being home.
  while (auto road = node ? node->getPreviousNodeConnection() : nullptr) {
    size_t seam = waypoints_path.size();
    for (auto part = road->parts.rbegin(); part != road->parts.rend(); ++part)
      waypoints_path.emplace_back(*part);
    // Links two roads where they meet: with 4 waypoints already listed, `seam` is 4 and waypoints
    // 3 and 4 become neighbours. The first road has nothing before it, and a road without parts
    // adds nothing to link.
    if (seam > 0 && seam < waypoints_path.size()) {
      gm_roadPartInfo &outer = waypoints_path[seam - 1], &inner = waypoints_path[seam];
      // `prev` points towards home and `next` towards the far end.
      outer.prev_part_id = inner.roadpart->current_wrapper_id;
      inner.next_part_id = outer.roadpart->current_wrapper_id;
      outer.prev_part_time = inner.next_part_time =
          travelTime(outer.position, inner.position, basic_speed_mult);
    }
    node = &road->otherEnd(*node);
  }
  roadtime = 0;
  // At a seam the same time is stored on both sides, so only the `next` one is added.
  for (auto& waypoint : waypoints_path) roadtime += waypoint.next_part_time;
}

// --- placing by the clock ---------------------------------------------------------------------------

/// How many waypoints a train passes in this time, as if they lay evenly.
int gm_Train::waypointsIn(double seconds) const {
  // With a road time of 100 and 20 waypoints, 50 seconds give 10, 100 seconds give 20, cut to the
  // last index 19, and a negative time gives 0. The path must not be empty, nor `roadtime` 0.
  return int(std::clamp(seconds / roadtime * pathleng(), 0.0, pathleng() - 1.0));
}

void gm_Train::startMoving() {
  double elapsed = elapsed_time();
  // The second test also keeps waypointsIn() from dividing by zero.
  if (elapsed >= totaltime || roadtime <= 0) return setMissionToFinish();
  if (train_mission_train) {
    placeErrand(elapsed);
  } else {
    // A factory trip has only the way home, so its waypoints count up from the far end at once.
    placeIconAtFarEnd();
    place(Returning, waypointsIn(elapsed));
  }
  character->show();
}

void gm_Train::placeErrand(double elapsed) {
  // The way out counts down from home: with 20 waypoints and a road time of 100, 50 seconds give
  // 19 - 10 = 9.
  int home = pathleng() - 1, outward = home - waypointsIn(elapsed);
  // Still at the first waypoint, which includes a start that lies in the future, as its negative
  // time is clamped to 0. In the example above it holds for the first 5 seconds.
  if (outward == home) return waitForTurnToLeave(elapsed >= 0);
  leaveQueue();
  if (elapsed <= roadtime && outward > 0) return place(Outbound, outward);
  // With a total of 300 and a road time of 100 the train turns at 200. When the total is less than
  // two road times, this falls before the arrival, and the test against `roadtime` below keeps the
  // train from turning too early.
  double turnsAt = totaltime - roadtime;
  if (elapsed > roadtime && elapsed >= turnsAt) return place(Returning, waypointsIn(elapsed - turnsAt));
  placeIconAtFarEnd();
  place(Staying, 0);
}

void gm_Train::place(Stage now, int waypoint) {
  // Stage, waypoint and direction change together before the train is prepared and the icon
  // settles, so neither meets a half-changed journey.
  stage = now;
  curposition = waypoint;
  direction = now == Returning ? Homeward : Outward;
  character->waiting_text->setActive(now == Queued);
  prepareTrain();
  character->settle();
}

// --- the queue at the station -----------------------------------------------------------------------

bool gm_Train::isQueued() const {
  auto& queue = zn_GameControl::self->trmissions_schedule;
  return std::find(queue.begin(), queue.end(), this) != queue.end();
}

/// `delayed`: its start has come, so the time that the station still needs is added to it.
void gm_Train::waitForTurnToLeave(bool delayed) {
  auto& city = *zn_GameControl::self;
  // Only a train that is new to the queue is delayed; placing it again must not add the cooldown
  // twice.
  if (!isQueued()) {
    city.addTrainToSchedule(this);
    if (delayed && city.train_cooldown > 0) {
      log("Old time of trainwork (startMoving) " + toText(trainwork_save->time));
      // The record gets the new start too, since later placements read it from there: with 12
      // seconds to wait, 1000 becomes 1012 in both.
      start_time = trainwork_save->time += city.train_cooldown;
      log("New time of trainwork (startMoving) " + toText(trainwork_save->time));
      Saves::save();
    }
    if (delayed) log("Prepare train from putting mision in queue");
  }
  place(Queued, pathleng() - 1);
  character->placeInStart();
}

void gm_Train::leaveQueue() {
  // Erasing a train that isn't queued changes nothing, so callers needn't ask first.
  if (zn_GameControl::self) std::erase(zn_GameControl::self->trmissions_schedule, this);
}

void gm_Train::startAfterCooldown() {
  start_time = trainwork_save->time;  // those who left before it have pushed it
  log("Prepare train start after cooldown");
  place(Outbound, pathleng() - 1);
}

// --- on the way -------------------------------------------------------------------------------------

void gm_Train::gUpdate() {
  // The model moves first, then the ship and wagons; its waypoint is copied back afterwards.
  if (!inmission) return;
  traininfo.gUpdate(false);
  ship->gUpdate();
  for (auto& wagon : wagons) wagon->gUpdate();
  curposition = traininfo.curposition;
  // The model's stage is taken over only while the train moves, so that it can't overwrite Queued,
  // Staying or Finished. Taking it over may itself end the movement, hence the second question.
  if (moving()) {
    stage = traininfo.stage;
    moving() ? followModel() : arrive();
  }
  // Asked anew, because the train may have arrived just above.
  if (!moving()) manageTrainStaying();
}

/// The locomotive has reached the path's end; the wagons still roll in.
void gm_Train::arrive() {
  setSeen(false);
  clearRotations();
  ship->hide();
  // Staying means that it stopped at the far end. Any other stage that ends the movement counts as
  // home, and the pool is told.
  if (stage == Staying) return placeIconAtFarEnd();
  character->placeInStart();
  gm_Main::self->trainpool->setPlantTrainToFinish(this);
}

void gm_Train::manageTrainStaying() {
  // The same turning time as in placeErrand(), so a train that is watched and one that is placed
  // anew leave the town alike.
  if (stage == Staying && elapsed_time() >= totaltime - roadtime) place(Returning, 0);
}

// --- the end ----------------------------------------------------------------------------------------

void gm_Train::setMissionToFinish() {
  // Taken out of the queue first, so that the station doesn't keep a train that is already home.
  leaveQueue();
  inmission = true;
  place(Finished, curposition);
  // Comes after place(), which prepares the train again.
  hideTrainAndWagons();
  character->placeInStart();
  character->show();
  gm_Main::self->trainpool->setPlantTrainToFinish(this);
}

void gm_Train::clearFromMission() {
  leaveQueue();
  curmission = nullptr;
  trainwork_save = nullptr;
  plantwork_save = nullptr;
  inmission = false;
  stage = Unbound;
  hideTrainAndWagons();
  character->hide();
  character->setLocalPosition(object->localPos().xy());
  // The pool is told last, when no record or offer is bound to the train any more.
  gm_Main::self->trainpool->removeTrainFromActive(this);
}

// --- a tap on any part of it ------------------------------------------------------------------------

void gm_Train::onClickHandler() {
  if (zn_Level::self->blocked_interactions()) return;
  log(std::string("inmission ") + (inmission ? "True" : "False") + " stage " + toText(stage));
  // An unbound train has no records to show, and a finished one no journey left to tell of.
  if (!inmission || stage == Finished) return;
  auto tutorial = TutorialControl::leading();
  if (tutorial && tutorial->isSpeedUpConfirmTutorial()) return;

  auto& interface = *zn_Level::self->uicontrol;
  // Taps on the locomotive, a wagon, the ship or the icon all end here, and the tooltip stands
  // beside the icon whichever was tapped.
  Object* icon = character->object;
  vec3 beside = icon->pos() + vec3{225, 0};
  if (!train_mission_train)
    interface.showPlMisTooltipMobile(beside, plantwork_save, totaltime, icon);
  else if (Utilities::isMobile() || tutorial)  // or the desktop's tutorial would wait for the whole errand
    interface.showTrMisTooltipMobile(beside, trainwork_save, curmission, icon);
  else
    interface.showTrMisTooltipPC(beside, trainwork_save, curmission, icon);
}
