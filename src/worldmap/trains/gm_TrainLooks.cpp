// How a train looks: the locomotive, its smoke and its icon follow the models.
#include "worldmap/trains/TrainMission.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/trains/views/gm_Ship.hpp"
#include "worldmap/trains/views/gm_TrainSmoke.hpp"
#include "worldmap/trains/views/gm_Wagon.hpp"
#include "worldmap/zones/gm_Factory.hpp"

/// The icon rides on the wagon behind the coal.
static constexpr size_t ridersWagon = 1;

// The model is placed first: the stage it returns decides whether the train is hidden, and the
// view then copies its coordinates and heading.
void gm_Train::prepareTrain() {
  stage = traininfo.prepareTrain(direction);
  if (!moving()) return hideTrainAndWagonsToAlpha();
  setLocalPosition(traininfo.current_coords);
  rotateTrain(true);
  setSeen(!traininfo.inside_of_city && !traininfo.isSeaPosition);
  for (auto& wagon : wagons) wagon->prepareWagon();
  placeIcon();
}

void gm_Train::followModel() {
  waitForTurn();
  setLocalPosition(traininfo.current_coords);
  rotateTrain(turnsAtOnce(traininfo));
  placeIcon();
  setSeen(!traininfo.inside_of_city && !traininfo.isSeaPosition);
}

void gm_Train::rotateTrain(bool instant) {
  turnTo(traininfo, instant);
  auto& chimneys = traininfo.side_y < 0 ? smoke_position_up : smoke_position;
  // An angle of 45 picks entry 9; an angle beyond the table leaves the smoke where it was.
  size_t smokeindex = size_t(traininfo.trainangle / 5);
  if (!smoke || smokeindex >= chimneys.size()) return;
  // The offsets are for a picture that faces left, so a side_x of -1 mirrors them along with it.
  smoke->object->setLocalPos({chimneys[smokeindex].x * float(traininfo.side_x), chimneys[smokeindex].y, -1});
}

void gm_Train::placeIcon() {
  const gm_WagonInfo& seat = *wagons.at(ridersWagon)->wagoninfo;
  // The ship's coordinates stop changing when its crossing ends, so the icon waits there until
  // this wagon has left its own sea stretch.
  if (ship->shipinfo->isMovingOnSea || seat.isSeaPosition)
    return character->setLocalPosition(ship->shipinfo->current_coords);
  if (!ship->shipinfo->isOnSeaRoute) ship->hide();
  // A wagon still running up to its first waypoint is off the path, and the icon stays at the end
  // where the journey began.
  if (seat.isOnPath())
    character->setLocalPosition(seat.current_coords);
  else if (direction == journey::Outward)
    character->placeInStart();
  else
    placeIconAtFarEnd();
}

void gm_Train::placeIconAtFarEnd() {
  if (train_mission_train)
    character->placeToMissionPosition(*curmission->spot);
  else
    character->placeToPlant(*plant);
}

void gm_Train::setSeen(bool seen) {
  gm_Vehicle::setSeen(seen);
  if (smoke) seen ? smoke->Play() : smoke->Stop();
}

void gm_Train::hideTrainAndWagonsToAlpha() {
  setSeen(false);
  for (auto& wagon : wagons) wagon->stopWagon();
  ship->hide();
}

void gm_Train::hideTrainAndWagons() {
  hideTrainAndWagonsToAlpha();
  park();
  for (auto& wagon : wagons) wagon->park();
  ship->park();
  // A ship parked in mid-crossing would otherwise keep its flags, and placeIcon would go on using
  // its coordinates.
  ship->shipinfo->leaveSea();
}
