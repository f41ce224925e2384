/*
 * Keeps a bubble of the interface over a point of the town. The authored scale and position are
 * stored once, with the owner; each frame then projects that position again, while the scale
 * changes only through `rescale`. Without an owner the frame does nothing, not even for the
 * pointer.
 */
#include "city/buildings/gui_BuildingIcon.hpp"

#include "city/buildings/zn_Building.hpp"
#include "city/zn_Level.hpp"
#include "windows/interface/Pin.hpp"

REGISTER(gui_BuildingIcon)

float iconScaleOverTown() {
  return zn_Level::self->cam->current_scale / zn_Level::self->guicamera->camera_scale;
}

void gui_BuildingIcon::initialize(zn_Building* owner) {
  if (building) return;
  building = owner;
  basic_scale = object->scale();
  start_localpos = object->localPos();
  relocate(start_localpos);
  rescale();
}

void gui_BuildingIcon::relocate(vec3 pos) {
  const Object& parent = *object->parent();
  vec3 anchor = parent.toWorld(pos), wanted{seenOnLayer(anchor, parent.layer, object->layer).xy(), anchor.z};
  // A shift of 0.01 or less in x and y is ignored, and so is a change of depth alone.
  if ((wanted - object->pos()).xy().length() > 0.01f) object->setPos(wanted);
}

void gui_BuildingIcon::rescale() { object->setScale(basic_scale * iconScaleOverTown()); }

void gui_BuildingIcon::showUnableToCollectTween() {
  if (unable_tween) unable_tween->restart();
}

void gui_BuildingIcon::onEnable() {
  if (building) relocate(start_localpos);
}

void gui_BuildingIcon::frame() {
  if (!building) return;
  relocate(start_localpos);
  MouseInteractiveColls::frame();
}
