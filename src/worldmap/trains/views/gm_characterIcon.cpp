/*
 * Picks the portrait by name and puts it at home, at a town or at a factory. World positions are
 * turned into the parent's coordinates first.
 */
#include "worldmap/trains/views/gm_characterIcon.hpp"

#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/zones/gm_Factory.hpp"

REGISTER(gm_characterIcon)

void gm_characterIcon::setCharname(std::string name) {
  static constexpr const char* pictures[] = {"victor_small", "eli_small", "vor_small", "details_small"};
  charname_ = std::move(name);
  // Also the index into `pictures`, so the two orders must agree.
  seat_ = charname_ == "victor" ? 0 : charname_ == "elizabeth" ? 1 : charname_ == "vor" ? 2 : 3;
  sprite_icon->set(pictures[seat_]);
}

void gm_characterIcon::setPosition(vec3 world) { setLocalPosition(object->parent()->toLocal(world).xy()); }

void gm_characterIcon::placeInStart() {
  // With a `row_step` of 40, "vor" in seat 2 stands 80 to the right of seat 0.
  setLocalPosition(gm_Train::homePlace() + zeronode_shift + vec2{row_step * float(seat_), 0});
}

void gm_characterIcon::placeToMissionPosition(const gm_TrainMission& town) {
  setPosition(town.object->pos());
}
void gm_characterIcon::placeToPlant(const gm_Factory& factory) { setPosition(factory.object->pos()); }
