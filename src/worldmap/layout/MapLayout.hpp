#pragma once
// Where everything stands on the global map: content/data/map.txt, whose head explains its lines.
#include "engine/engine.hpp"

class descr_Zone;

/// All places are map coordinates, that is, local to `gm_Main::backImg`.
class MapLayout {
 public:
  struct Placed {
    std::string name;  ///< a sprite, an object or a kind of point
    vec2 at;
    int line = 0;
  };
  struct Event : Placed {
    float seconds = 0;
  };
  struct Node {
    vec2 at;
    int tier = 0;  ///< roads reach it from the station's level `tier + 1` on
    int line = 0;
  };
  struct Road {
    int from = 0, to = 0;  ///< nodes; `from` is the end toward node 0
    bool sea = false;
    std::vector<vec2> waypoints;  ///< two or more, beginning at `from`
    int line = 0;
  };
  /// A town or a factory: it stands on its node.
  struct Stop {
    int zone = 0, id = 0, node = 0;
    std::string sprite;  ///< towns only
    int line = 0;
  };
  struct Zone {
    vec2 fog, lamp, lock;
    std::map<int, Placed> story, raids;  ///< by id; after `check` also the raids that guard factories
    std::vector<Stop> towns, factories;  ///< by id
    int line = 0;
  };

  vec2 size, firstView;
  std::vector<Placed> tiles, things, snakes;
  std::vector<Event> events;
  std::vector<Zone> zones;  ///< by number
  std::vector<Node> nodes;  ///< by number; 0 is home
  std::vector<Road> roads;

  /// The game's own map, read and checked against the game's zones.
  static MapLayout load();
  // These throw a DataError that begins with file and line.
  static MapLayout parse(std::string_view text, std::string fileName);
  void check(const std::vector<Ptr<descr_Zone>>&);
  [[noreturn]] void fail(int line, const std::string& problem) const;

 private:
  class Line;
  void read(Line&);
  void readStop(Line&, bool isTown);
  void readRoad(Line&);
  Zone& zoneOf(Line&);
  void checkZone(Zone&, const descr_Zone&);
  void checkRoads() const;

  std::string file_;
};
