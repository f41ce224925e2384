/*
 * Sets one marker beside one place at a time, listening to that place's clicks until it hides.
 */
#include "worldmap/scenery/gm_Signpost.hpp"

#include "shell/input/MouseInteractive.hpp"

REGISTER(gm_Signpost)

void gm_Signpost::pointAt(const Object& place) {
  // Ends the listening at the former place while `place_` still names it; otherwise a click there
  // would go on hiding the marker.
  hide();
  place_ = place.get<MouseInteractive>();
  place_->onClick.add(this, &gm_Signpost::hide);
  Rect box = place.get<BoxCollider>()->bounds();
  object->setPos({box.x, box.middle().y, object->pos().z});
  object->setActive(true);
}

void gm_Signpost::hide(MouseInteractive*) {
  if (place_) place_->onClick.remove(this, &gm_Signpost::hide);
  place_ = nullptr;
  object->setActive(false);
}

void gm_Signpost::frame() {
  if (!place_ || !place_->object->activeInScene()) hide();
}
