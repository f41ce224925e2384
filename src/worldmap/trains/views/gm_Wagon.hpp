#pragma once
// A wagon as it is seen on the map.
#include "worldmap/trains/models/gm_WagonInfo.hpp"
#include "worldmap/trains/views/gm_Vehicle.hpp"

class gm_Wagon : public gm_Vehicle {
 public:
  CLASS(gm_Wagon, gm_Vehicle)
  FIELD(bool, big_wagon) = false;
  // From the vehicle before it, by its own size and that one's; a locomotive is big.
  FIELD(vec2, shift_low_to_big);
  FIELD(vec2, shift_low_to_low);
  FIELD(vec2, shift_big_to_big);
  FIELD(vec2, shift_big_to_low);
  std::optional<gm_WagonInfo> wagoninfo;

  void initialize(gm_Train*, int index);
  void prepareWagon();
  void gUpdate();
  void rotateWagon(bool instant) { turnTo(*wagoninfo, instant); }
  void stopWagon();
  void setLocalPosition(vec2 place) override;

 private:
  void followModel(bool instant);

  Ref<gm_Train> train;
  int array_index = 0;
  int stage = journey::Unbound;
};
