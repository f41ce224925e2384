#pragma once
// One of the two trains that roll into the station with what came back from the map.
#include "engine/anim/machine.hpp"
#include "engine/draw/effects.hpp"
#include "engine/engine.hpp"

class zn_CityTrain : public Component {
 public:
  CLASS(zn_CityTrain, Component)
  FIELD(bool, isPlantWorkTrain) = false;  ///< it carries freight, not people
  FIELD(Ref<Particles>, ps_stop);
  FIELD(Ref<Particles>, ps_smoke);
  UP(Ref<Machine>, anim_main);   ///< with the states Idle, Move, MoveBack and MoveInstant
  STATE(bool, arrived) = false;  ///< until it is out of sight again
  enum Status { Still, Asked, Rolling };
  STATE(Status, animator_status) = Still;
  STATE(int, moving_state) = 0;  ///< 1 towards the station, -1 away from it

  void jumpToStation();
  void startMovingToStation();
  void startMovingToBack();
  void updateTrain();
  /// Its smoke stays behind in the town.
  void created() override { ps_smoke->space = ps_stop->space = object->parent(); }

  bool isNotMovingAndNotArrived() const { return !arrived && animator_status == Still; }
  bool isMovingBackOrHidden() const { return isNotMovingAndNotArrived() || moving_state < 0; }
  bool isMoving() const { return moving_state == 1; }

 private:
  void setOff(std::string_view state, int direction);
  void finishMoving();
  int expected_hash = -1;
  float timeLeft = 0;  // of the present state
};
