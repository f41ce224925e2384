#pragma once
// The city's fixture, with what tests of buildings and the pointer need.
#include "city/city.hpp"
#include "city/zn_GameControl.hpp"
#include "gamedata/documents/descr_Building.hpp"

struct TownTest : CityTest {
  static zn_Level& level() { return *zn_Level::self; }
  static zn_GameControl& city() { return *zn_GameControl::self; }
  static vec2 pan() { return level().backMap->localPos().xy(); }
  /// The name of the template that it shows.
  static std::string viewOf(const zn_Building* building) {
    return building->view ? building->view->object->name : "";
  }

  static std::string pixels(vec2 at) { return toText(std::round(at.x)) + "," + toText(std::round(at.y)); }
  /// Where a point of the building, near its door, is on the screen.
  static std::string doorOf(const zn_Building* building) {
    return pixels(level().cam->cam->toScreen(building->object->toWorld({0, 90})));
  }
  void tapOn(const zn_Building* building) { game.play("tap " + doorOf(building) + "\nwait 30"); }
  void tapOn(const gui_BuildingIcon* icon) {
    game.play("tap " + pixels(level().guicamera->cam->toScreen(icon->object->pos())) + "\nwait 2");
  }

  /// As the build window does it, but for the payment. Returns the work's seconds.
  double startWork(zn_Building* building) {
    profile().buildwork = make<sav_BuildWork>(building->object->name, data.curdate);
    building->save->s = 0;
    building->startConstruction();
    Saves::save();
    return building->description->getNextUpdate(building->level)->time;
  }
};
