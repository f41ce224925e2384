/*
 * Creates the picture of a cannon's model from the level's templates, then sets the depth and size
 * of the sprite found in it.
 */
#include "meta/armory/loadout/gunPicture.hpp"

#include "city/zn_Level.hpp"
#include "city/zn_Templates.hpp"
#include "engine/draw/sprite.hpp"
#include "gamedata/documents/descr_Cannon.hpp"

Ref<Object> addGunPicture(const descr_Cannon& model, Object& parent, int depth, vec2 room) {
  auto picture = zn_Level::self->templates->createCarrTurret(model.id, &parent);
  if (!picture) return nullptr;
  auto sprite = picture->getBelow<Sprite>();
  sprite->depth = depth;
  sprite->fitInto(room);
  return picture;
}
