/*
 * Turns a finished MapLayout into live objects under the world map. Scenery comes first, then road
 * nodes and roads, then the zones. That order matters, because towns and factories fetch their
 * node from the road controller. Each zone is loaded from its description before its points and
 * stops are added, since these look up their data in the loaded zone by id. What the layout or the
 * templates get wrong goes to the layout's fail, which throws with the map line and leaves the
 * build half done.
 */
#include "worldmap/layout/MapBuilder.hpp"

#include "gamedata/GameEnter.hpp"
#include "shell/text/loc_Text.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/roads/gm_roadController.hpp"
#include "worldmap/scenery/gmGlobalEvent.hpp"
#include "worldmap/scenery/gm_Snake.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/zones/gm_Factory.hpp"
#include "worldmap/zones/gm_ZoneLock.hpp"

namespace {

// Lives for one build and holds references to the map and its layout, so both must outlast it. The
// two counters run on from zone to zone.
class MapBuilder {
 public:
  explicit MapBuilder(gm_Main& map) : map_(map), layout_(map.layout) {}

  void build() {
    placeScenery();
    addRoads();
    // Entry i of both lists is taken for the same zone. MapLayout::check refuses lists of
    // different length, so the second index stays in range.
    for (size_t i = 0; i < layout_.zones.size(); ++i) addZone(layout_.zones[i], *GameEnter::self->zones[i]);
  }

 private:
  /// A place with the z that sorts it: within one depth the lower thing is in front.
  static vec3 standingAt(vec2 place) { return {place, place.y / 1000}; }
  /// Scripts and tests find it by its name: "mission2_0".
  static Ref<Object> spawnAt(const std::string& kind, Object* parent, vec2 place, std::string name) {
    auto made = world().spawn("gm_" + kind, parent);
    made->name = std::move(name);
    // The place counts from the parent, so map coordinates come out right when the parent lies at
    // the origin of the map picture. A place with y 250 gets z 0.25.
    made->setLocalPos(standingAt(place));
    return made;
  }
  // Raid 1 of zone 3 becomes "raid3_1".
  static std::string nameOf(const std::string& kind, const descr_Zone& zone, int id) {
    return kind + toText(zone.zoneNumber) + "_" + toText(id);
  }
  // The text id is handed over as the name of the title's object, so the name has to be set before
  // initialize runs.
  static void setTitle(const Object& holder, std::string textid) {
    auto title = holder.getBelow<loc_StaticText>();
    title->object->name = std::move(textid);
    title->initialize();
  }
  void setPicture(Sprite& sprite, const std::string& name, int line) const {
    // Asked first, so that a misspelt picture stops the build with its map line.
    if (!pictures().find(name)) layout_.fail(line, "there is no picture '" + name + "'");
    sprite.set(name);
  }
  Ref<Object> move(const MapLayout::Placed& thing) const {
    auto found = map_.backImg->below(thing.name);
    if (!found) layout_.fail(thing.line, "the map's template has no '" + thing.name + "'");
    // The thing already hangs somewhere in the template. Going through world coordinates puts it
    // on its map place whatever its own parent is.
    found->setPos(map_.backImg->toWorld(standingAt(thing.at)));
    return found;
  }

  void placeScenery() {
    for (auto& event : layout_.events) move(event)->get<gmGlobalEvent>()->event_time = event.seconds;
    for (auto& thing : layout_.things) move(thing);
    // One name serves twice here, as the object's name and as its picture.
    for (auto& tile : layout_.tiles)
      setPicture(*spawnAt("tile", map_.backImg, tile.at, tile.name)->get<Sprite>(), tile.name, tile.line);
    auto& snakes = map_.snake->snakes;
    // Names count on from the length of the list, so an empty list gives maud0, maud1 and so on.
    for (auto& place : layout_.snakes)
      snakes.push_back(spawnAt("snake", map_.snake->object, place.at, "maud" + toText(snakes.size()))
                           ->get<MouseInteractiveColls>());
  }

  void addRoads() const {
    // Nodes go in by their number and before the roads, because roads and stops refer to them by
    // index.
    for (auto& node : layout_.nodes) map_.road_controller->addNode(node.at, node.tier);
    for (auto& road : layout_.roads)
      map_.road_controller->addRoad(road.from, road.to, road.waypoints, road.sea);
  }
  // Relies on the controller keeping its nodes in the order in which addRoads handed them over.
  Ref<gm_roadNode> nodeOf(const MapLayout::Stop& stop) const {
    return map_.road_controller->nodes[size_t(stop.node)];
  }

  void addZone(const MapLayout::Zone& places, const descr_Zone& described) {
    std::string number = toText(described.zoneNumber);
    auto& zone = *spawnAt("zone", map_.backImg, {}, "mapzone" + number)->get<gm_ZoneButton>();
    // Fills the zone's missions, towns and factories, which the steps below index by id. It has to
    // stay ahead of them.
    zone.loadFromDescription(described);
    map_.zones.push_back(&zone);
    addLock(zone, places, number);
    // The map is walked by rising id, and check has made sure that the ids run from 0 without
    // gaps. So a point's position in storyMissionPoints equals its id.
    for (auto& [id, place] : places.story) {
      auto point = addPoint(zone, place, id);
      point->loadFromDescr(zone, *zone.storymissions[size_t(id)]);
      zone.storyMissionPoints.push_back(point);
    }
    // Besides the raids written in the map, this holds the factory guards that check has added.
    for (auto& [id, place] : places.raids) {
      auto point = addPoint(zone, place, id);
      point->loadRaidPoint(zone, id);
      zone.randomMissionPoints.push_back(point);
    }
    for (auto& stop : places.towns) addTown(zone, stop);
    for (auto& stop : places.factories) addFactory(zone, stop);
    zone.train_mission_pointer =
        spawnAt("offer", zone.places, {}, "offer" + number)->get<gm_TrainMissionPointer>();
  }

  void addLock(gm_ZoneButton& zone, const MapLayout::Zone& places, const std::string& number) const {
    auto& lock = *zone.zonelock;
    lock.object->name = "lock" + number;
    // The lock takes its place from the layout but keeps the z of the template.
    lock.object->setLocalPos({places.lock, lock.object->localPos().z});
    setTitle(*lock.object, "zone" + number + "_name");
    lock.zone_mesh->object->setLocalPos({places.fog});
    setPicture(*lock.zone_mesh, "map_fog" + number, places.line);
    // Both looks of the lamp stand on the same spot. Zone 3 needs the pictures "map_lamp3_dark"
    // and "map_lamp3_lit", while zone 0 needs neither.
    for (std::string look : {"dark", "lit"}) {
      auto lamp = zone.object->below("lamp_" + look);
      lamp->setPos(map_.backImg->toWorld(standingAt(places.lamp)));
      if (zone.zoneNumber == 0)
        lamp->setActive(false);  // its lighthouse is Hortense
      else
        setPicture(*lamp->get<Sprite>(), "map_lamp" + number + "_" + look, places.line);
    }
  }

  // The word from the map is both the template's kind and the first part of the name, so a new
  // kind of point needs a template of its own.
  Ref<LevelManager> addPoint(gm_ZoneButton& zone, const MapLayout::Placed& place, int id) {
    auto point =
        spawnAt(place.name, zone.places, place.at, nameOf(place.name, zone, id))->get<LevelManager>();
    // Raids have their own count, and all story kinds share the other. Both start at 1 and go on
    // across zones: after three story points in zone 0, the first of zone 1 is number 4. Loading
    // the description afterwards leaves this number alone.
    point->ordinal_id = ++(place.name == "raid" ? raids_ : missions_);
    return point;
  }

  void addTown(gm_ZoneButton& zone, const MapLayout::Stop& stop) const {
    auto& offers = zone.towns[size_t(stop.id)];
    auto town =
        spawnAt("town", zone.places, layout_.nodes[size_t(stop.node)].at, nameOf("town", zone, stop.id))
            ->get<gm_TrainMission>();
    town->id = stop.id;
    town->zone = zone.zoneNumber;
    town->okBattleMissions = offers.battle;
    town->okDiplomacyMissions = offers.talks;
    town->okStealthMissions = offers.stealth;
    setPicture(*town->rendersprite, stop.sprite, stop.line);
    // The name is a text id as well: town 0 of zone 2 is titled by "city2_0".
    town->spot_name = nameOf("city", zone, stop.id);
    setTitle(*town->title_back, town->spot_name);
    // Towns of one zone share this text.
    town->description = "zone" + toText(zone.zoneNumber) + "_descr";
    town->open_price = int(zone.trmission_gold);
    town->curnode = nodeOf(stop);
    // Town and node point at each other, so whoever replaces one must update both links.
    town->curnode->trmission = town;
  }

  void addFactory(gm_ZoneButton& zone, const MapLayout::Stop& stop) const {
    auto& described = zone.factories[size_t(stop.id)];
    // Checked before anything is spawned for the factory.
    if (!GameEnter::self->getPlantDescriptionByName(described.plant))
      layout_.fail(stop.line, "items.xml knows no plant '" + described.plant + "'");
    vec2 place = layout_.nodes[size_t(stop.node)].at;
    auto factory =
        spawnAt("factory", zone.places, place, nameOf("factory", zone, stop.id))->get<gm_Factory>();
    factory->id = stop.id;
    factory->zone = zone.zoneNumber;
    // The id of the raid that guards it. MapLayout::check has put that raid point on this same
    // node.
    factory->random_point_id = described.raid;
    factory->plant_name = described.plant;
    // Not among the zone's places: the plank may have to show where the Murk still lies.
    factory->additional_info_plank =
        spawnAt("factory_additional", zone.object, place, nameOf("plank", zone, stop.id))
            ->getBelow<gm_FactoryAdditionalInfo>();
    factory->curnode = nodeOf(stop);
    factory->curnode->factory = factory;
    zone.addFactory(factory);
  }

  gm_Main& map_;
  const MapLayout& layout_;
  int missions_ = 0, raids_ = 0;
};

}  // namespace

void buildMap(gm_Main& map) { MapBuilder(map).build(); }
