#pragma once
// The net of rails and sea roads. It lies at the map's origin, so its places are map units.
#include "worldmap/roads/gm_roadNode.hpp"

class gm_roadController : public Component {
 public:
  CLASS(gm_roadController, Component)
  FIELD(const Template*, rail) = nullptr;  ///< one piece of a road, lying along x
  FIELD(const Template*, searoute) = nullptr;
  STATE(std::vector<Ref<gm_roadNode>>, nodes);  ///< by number; 0 is home
  STATE(bool, initialized) = false;

  // --- making the net, before `initialize`
  Ref<gm_roadNode> addNode(vec2 place, int tier);
  /// `waypoints` begin at node `from`, the end toward home.
  Ref<gm_roadWrapper> addRoad(int from, int to, const std::vector<vec2>& waypoints, bool sea);

  /// Finds the shortest ways and shows the roads that the station's level allows.
  void initialize();
  /// Lets a new walk of the builders pass everywhere.
  void prepareNodesToConstruction();
};
