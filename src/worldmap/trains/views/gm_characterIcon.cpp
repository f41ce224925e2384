#include "worldmap/trains/views/gm_characterIcon.hpp"

#include "worldmap/gm_Main.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/zones/gm_Factory.hpp"

REGISTER(gm_characterIcon)

void gm_characterIcon::setCharname(std::string name) {
  static constexpr const char* pictures[] = {"victor_small", "eli_small", "vor_small", "details_small"};
  charname_ = std::move(name);
  seat_ = charname_ == "victor" ? 0 : charname_ == "elizabeth" ? 1 : charname_ == "vor" ? 2 : 3;
  sprite_icon->set(pictures[seat_]);
}

/// Getting on or off a train, it glides over.
void gm_characterIcon::setLocalPosition(vec2 place) {
  constexpr float stride = 40;  // no train goes so far in one frame
  vec2 step = place - std::exchange(place_, place);
  if (!object->activeInScene())
    behind_ = {};
  else if (step.length() > stride)
    behind_ = behind_ - step;
  object->setLocalPos({place_ + behind_, -156});
}

void gm_characterIcon::settle() {
  behind_ = {};
  setLocalPosition(place_);
}

void gm_characterIcon::frame() {
  constexpr float haste = 8;  // a second
  MouseInteractiveColls::frame();
  if (behind_ == vec2{}) return;
  behind_ = behind_.length() > 1 ? behind_ * (1 - haste * world().dt) : vec2{};
  object->setLocalPos({place_ + behind_, -156});
}

void gm_characterIcon::setPosition(vec3 world) { setLocalPosition(object->parent()->toLocal(world).xy()); }

void gm_characterIcon::placeInStart() {
  setLocalPosition(gm_Train::homePlace() + zeronode_shift + vec2{row_step * float(seat_), 0});
}

void gm_characterIcon::placeToMissionPosition(const gm_TrainMission& town) {
  setPosition(town.object->pos());
}
void gm_characterIcon::placeToPlant(const gm_Factory& factory) { setPosition(factory.object->pos()); }
