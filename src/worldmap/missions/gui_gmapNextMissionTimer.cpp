/*
 * Starts a rise of 200 units from where the object stands together with the fade, and destroys the
 * object once its alpha reaches zero.
 */
#include "worldmap/missions/gui_gmapNextMissionTimer.hpp"

REGISTER(gui_GMbattle)
REGISTER(gui_gmapNextMissionTimer)

void gui_gmapNextMissionTimer::initialize() {
  tweenposition->from = object->localPos();
  tweenposition->to = object->localPos() + vec3{0, 200};
  tweenalpha->playForward();
  tweenposition->playForward();
}

void gui_gmapNextMissionTimer::frame() {
  if (object->alpha() <= 0) world().destroy(object);
}
