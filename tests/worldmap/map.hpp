#pragma once
// The city with its global map. Change the profile, then `enter()` or `enterMap()`.
#include "city/city.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/gm_ZoneMissionPoint.hpp"

struct MapTest : CityTest {
  static gm_Main& map() { return *gm_Main::self; }
  static gm_ZoneButton& zone(int number) { return *gm_Main::getZoneFromId(number); }
  static vec2 pan() { return map().backImg->localPos().xy(); }
  static Camera& camera() { return *map().cam->actual_camera; }

  /// Before `enter`: zones 0 to `last` are open, with none of their records.
  static void openZonesUpTo(int last) {
    for (int id = 0; id <= last; ++id) profile().global_zones[size_t(id)]->state = 1;
  }
  void enterMap() {
    enter();
    screens().showGlobalMap();
    game.step(40);
  }
  void closeWindows() {
    screens().closeAllWindows();
    game.step(30);
  }
  void lookAt(const std::string& name) {
    map().jumpToPosition(map().mapCoordinates(*game.w.named(name)));
    game.step(2);
  }
  void tapOnMap(const std::string& name) {
    lookAt(name);
    vec2 at = camera().toScreen(game.w.named(name)->pos() + vec3{0, 20});
    game.play("tap " + toText(int(at.x)) + "," + toText(int(at.y)) + "\nwait 30");
  }
};
