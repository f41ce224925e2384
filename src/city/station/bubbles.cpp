/*
 * Lets a bubble rise from a place in the town. `setStartPosition` has to come before
 * `runAnimation`, since it stores the scale and the starting point that the later steps use. Once
 * running, the bubble climbs until `onFinishAlpha` destroys it, or at once when `gm_Main` is on
 * screen.
 */
#include "city/station/bubbles.hpp"

#include "city/buildings/gui_BuildingIcon.hpp"
#include "city/zn_Level.hpp"
#include "city/zn_Templates.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "windows/interface/Pin.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(gui_TrainStationBubble)
REGISTER(gui_TrainStationDetailsBubble)
REGISTER(gui_TrainStationEtheriumNumbers)
REGISTER(gui_TrainStationGunIcon)

void gui_TrainStationBubble::setStartPosition(vec3 pos, const Object* baseobj) {
  basic_scale = object->scale();
  // Kept in the space of the town's map, so that the point can be found again after the map has
  // moved.
  start_localpos = zn_Level::self->backMap->toLocal(seenOnLayer(pos, baseobj->layer, TownLayer));
  relocate();
}

void gui_TrainStationBubble::relocate() {
  const Object& town = *zn_Level::self->backMap;
  object->setPos({seenOnLayer(town.toWorld(start_localpos), TownLayer, object->layer).xy(), object->pos().z});
  last_backmap_maincamera_position = town.pos();
}

void gui_TrainStationBubble::rescale() { object->setScale(basic_scale * iconScaleOverTown()); }

void gui_TrainStationBubble::runAnimation() {
  if (gm_Main::self->onScreen) return Dispose();
  object->setActive(true);
  tweenalpha->playForward();
  running = true;
}

void gui_TrainStationBubble::frame() {
  if (!running) return;
  if (gm_Main::self->onScreen) return Dispose();
  // When the town moves, the bubble begins its climb again from the start, while the fade runs on.
  if (zn_Level::self->backMap->pos() != last_backmap_maincamera_position) relocate();
  object->setLocalPos(object->localPos() + vec3{0, speedy * world().dt});
}

void gui_TrainStationDetailsBubble::initialize(const Ptr<descr_Item>& item) { icon->set(item->sprite); }

void gui_TrainStationEtheriumNumbers::initialize(int etherium, bool isEtherium) {
  etherium_text->setText(toText(etherium));
  etherium_text->tint = isEtherium ? color_etherium : color_gold;
}

void gui_TrainStationGunIcon::initialize(const Ptr<descr_Cannon>& cannon) {
  auto picture = zn_Level::self->templates->createCarrTurret(cannon->id, container);
  // Without a picture the bubble stays, with nothing in its container.
  if (!picture) return;
  current_turret = picture->get<Sprite>();
  current_turret->depth = 2;
  // A turret of 280 by 100 becomes 140 by 50; one that is narrower than the limit keeps its size.
  if (vec2 size = current_turret->extent(); size.x > max_turret_width)
    current_turret->size = size * (max_turret_width / size.x);
}
