/*
 * Ties models to their views and fills a zone with markers. makeView links both sides before it
 * initializes the view, since views read their model at that point. A zone needs initialize,
 * setView and loadZone in this order, because its markers are placed from the zone view and
 * spawned below it.
 */
#include "worldmap/prototype/ms_Model.hpp"

#include "worldmap/prototype/ms_MainScreenLevel.hpp"
#include "worldmap/prototype/ms_View.hpp"

ms_GameControl::ms_GameControl(ms_MainScreenLevel* screen) : level(screen) {}

void ms_Model::makeView(const Template* look, Object* parent, vec3 place) {
  view = world().spawn(look, parent)->get<ms_View>();
  view->model = this;
  view->initialize(level);
  view->setPosition(place.x, place.y, place.z);
}

void ms_MapTileModel::initialize(ms_MainScreenLevel* screen) {
  level = screen;
  // The tile's view must be linked by now, as the name comes from its object.
  name = view->object->name;
}

void ms_MapTileModel::handleMouseButtonUp() {
  if (level->scrollstate == ms_MainScreenLevel::Dragging) return;
  log("Tapped the tile " + name);
  level->showSelectedZone(view->object->get<ms_MapTileView>()->index);
}

void ms_MissionMainModel::initialize(ms_MainScreenLevel* screen) { level = screen; }

void ms_MissionMainModel::setView() {
  log("Making a view from " + level->missionView->name);
  makeView(level->missionView, zone->view->object, position);
}

// Empties the lists but keeps the index, which the caller sets beforehand.
void ms_ZoneModel::initialize(ms_MainScreenLevel* screen) {
  level = screen;
  zonePoints.clear();
  mainmissions.clear();
  additionalmissions.clear();
}

void ms_ZoneModel::setView() { makeView(level->zoneView, level->object->parent(), {0, 0, -5}); }

// Zone 0 gets two markers; zone 1 gets three, and six zone points besides. Other indexes get
// neither.
void ms_ZoneModel::loadZone() {
  if (index == 0)
    for (vec2 place : {vec2{-90, -70}, {-100, 60}}) addMission(place);
  if (index != 1) return;
  for (vec2 place : {vec2{-80, 64}, {20, 130}, {130, 55}}) addMission(place);
  for (vec2 place : {vec2{-133, -124}, {-92, -109}, {-109, -44}, {-65, -8}, {5, -8}, {98, -33}})
    zonePoints.push_back({place});
}

void ms_ZoneModel::addMission(vec2 fromView) {
  auto& mission = *mainmissions.emplace_back(make<ms_MissionMainModel>());
  mission.basic_type = 1;
  mission.point_in_zone = -1;
  mission.initialize(level);
  mission.zone = this;
  // An offset from the zone's view, one unit less in z: with the view at (0, 0, -5), the offset
  // (-90, -70) gives (-90, -70, -6).
  mission.position = view->object->pos() + vec3{fromView, -1};
  mission.setView();
}
