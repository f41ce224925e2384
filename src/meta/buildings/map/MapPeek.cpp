/*
 * Copies the map tiles near a place into a window.
 */
#include "meta/buildings/map/MapPeek.hpp"

#include "worldmap/gm_Main.hpp"

REGISTER(MapPeek)

void MapPeek::lookAt(vec2 place, const std::string& picture) {
  constexpr float sight = 900;  // half a tile and half the cut-out
  landmark->set(picture);
  for (auto& tile : gm_Main::self->layout.tiles) {
    // The offset is also the copy's position, so the chosen place falls on the origin of ground.
    vec2 offset = tile.at - place;
    if (std::abs(offset.x) > sight || std::abs(offset.y) > sight) continue;
    auto copy = world().spawn("gm_tile", ground);
    copy->setLocalPos(offset);
    copy->get<Sprite>()->set(tile.name);
  }
}
