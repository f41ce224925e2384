/*
 * Clears the object, puts a fresh view of the given level in it, and fits that view into the room.
 */
#include "meta/buildings/upgrade/HousePicture.hpp"

#include "city/zn_Level.hpp"
#include "city/zn_Templates.hpp"
#include "engine/physics/physics.hpp"

REGISTER(HousePicture)

void HousePicture::show(std::string_view building, int level) {
  constexpr int aboveTheFrame = 5;
  for (auto* old : object->children()) world().destroy(old);
  auto& templates = *zn_Level::self->templates;
  auto house = templates.createBuildingView(*templates.looksOf(building).views, level, object);
  house->get<BoxCollider>()->setEnabled(false);  // it is only looked at
  raise(house, aboveTheFrame);

  Rect box = boxIn(object, boundsBelow(house), nullptr);
  // The smaller ratio fits both sides: a box of 200 by 100 in a room of 100 by 100 gets 0.5.
  float scale = std::min(room.x / box.w, room.y / box.h);
  house->setScale({scale, scale});
  // The box was measured unscaled, so its offsets are scaled here too.
  house->setLocalPos({(box.x + box.w / 2) * -scale, -room.y / 2 - box.y * scale});
}
