/*
 * Assembles the net and then opens it once. initialize numbers the nodes and attaches them to
 * their roads first, because the way search crosses a road by its two attached ends; then the
 * pieces are shown outward from node 0. All nodes and roads must be added before that.
 */
#include "worldmap/roads/gm_roadController.hpp"

#include "engine/core/text.hpp"
#include "gamedata/saves/Saves.hpp"
#include "worldmap/roads/DijkstraWay.hpp"
#include "worldmap/roads/gm_roadWrapper.hpp"

REGISTER(gm_roadController)

Ref<gm_roadNode> gm_roadController::addNode(vec2 place, int tier) {
  auto node = world().make("node" + toText(nodes.size()), object)->add<gm_roadNode>();
  node->object->setLocalPos(place);
  node->distance_index = tier;
  return nodes.emplace_back(node);
}

Ref<gm_roadWrapper> gm_roadController::addRoad(int from, int to, const std::vector<vec2>& waypoints,
                                               bool sea) {
  auto road = world().make("road" + toText(from) + "_" + toText(to), object)->add<gm_roadWrapper>();
  road->isSeaRoad = sea;
  for (vec2 place : waypoints) road->parts.push_back({place});
  for (size_t i = 1; i < waypoints.size(); ++i) {
    vec2 step = waypoints[i] - waypoints[i - 1];
    auto piece = world().spawn(sea ? searoute : rail, road->object);
    // Each piece sits midway between two waypoints and is turned along them: from (0, 0) to (10,
    // 10) it lies at (5, 5) at 45 degrees.
    piece->setLocalPos(waypoints[i - 1] + step * 0.5f);
    piece->setAngle(degrees(std::atan2(step.y, step.x)));
    road->graphicparts.push_back(piece);
  }
  // Both nodes must exist already, or at() throws.
  for (int end : {from, to}) nodes.at(size_t(end))->roads.push_back(road);
  return road;
}

void gm_roadController::initialize() {
  if (std::exchange(initialized, true) || nodes.empty()) return;
  for (size_t i = 0; i < nodes.size(); ++i) nodes[i]->initialize(int(i));
  DijkstraWay(nodes).calculateWay();
  // Tiers count from 0, so a station of level 1 opens only roads whose ends both have tier 0.
  nodes[0]->BuildRoadGridImmediately(Saves::curSaves->train_station->l - 1);
}

void gm_roadController::prepareNodesToConstruction() {
  for (auto& node : nodes) node->prepareToConstruction();
}
