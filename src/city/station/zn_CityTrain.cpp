/*
 * Drives a train in or out of the station by triggering an animator state, waiting for it to
 * begin, then counting down its length, all stepped by updateTrain.
 */
#include "city/station/zn_CityTrain.hpp"

#include "guidance/tutorial/TutorialEvent.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(zn_CityTrain)

void zn_CityTrain::setOff(std::string_view state, int direction) {
  expected_hash = hashName(state);
  anim_main->trigger(expected_hash);
  moving_state = direction;
  animator_status = Asked;
}

void zn_CityTrain::jumpToStation() {
  setOff("MoveInstant", 1);
  ps_smoke->stop();
}

void zn_CityTrain::startMovingToStation() {
  setOff("Move", 1);
  SoundManager::playTrainInCity();
  ps_smoke->play();
}

void zn_CityTrain::startMovingToBack() {
  setOff("MoveBack", -1);
  ps_smoke->play();
}

void zn_CityTrain::updateTrain() {
  if (animator_status == Rolling) timeLeft -= world().dt;
  // Without this wait the length would be read from the state that is still playing.
  if (animator_status == Asked && anim_main->current().hash == expected_hash) {
    animator_status = Rolling;
    timeLeft = anim_main->current().length;
  }
  if (animator_status == Rolling && timeLeft <= 0) finishMoving();
}

void zn_CityTrain::finishMoving() {
  // A trip away leaves arrived false, so the train can be called again.
  arrived = std::exchange(moving_state, 0) == 1;
  animator_status = Still;
  ps_smoke->stop();
  ps_stop->play();
  tellTutorial({"waitForTrain", isPlantWorkTrain ? "Details" : "Etherium"});
}
