/*
 * Carries building across the net: a node asks its roads to build, and these ask their end nodes
 * in turn. The finished marks keep a walk from circling, so prepareToConstruction must clear them
 * before a new one.
 */
#include "worldmap/roads/gm_roadNode.hpp"

#include "worldmap/gm_Main.hpp"
#include "worldmap/roads/gm_roadWrapper.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/zones/gm_Factory.hpp"

REGISTER(gm_roadNode)

void gm_roadNode::initialize(int index) {
  node_number = index;
  if (auto zone = trmission ? gm_Main::getZoneFromId(trmission->zone) : nullptr)
    zone->addTrainMission(trmission);
  if (auto zone = factory ? gm_Main::getZoneFromId(factory->zone) : nullptr) zone->addFactory(factory);
  for (auto& road : roads) road->attachNode(this);
}

Ref<gm_roadWrapper> gm_roadNode::getPreviousNodeConnection() const {
  // Home keeps noNode, which matches no node's number, and so gets null. Both ends of each road
  // must be attached by now.
  for (auto& road : roads)
    if (road->otherEnd(*this).node_number == previous_closest_node) return road;
  return nullptr;
}

void gm_roadNode::prepareToConstruction() {
  finished = false;
  for (auto& road : roads) road->finished = false;
}

void gm_roadNode::BuildRoadGrid(int tier) { spread(tier, &gm_roadWrapper::buildRoad); }
void gm_roadNode::BuildRoadGridImmediately(int tier) { spread(tier, &gm_roadWrapper::buildRoadImmediately); }

void gm_roadNode::spread(int tier, bool (gm_roadWrapper::*build)(int)) {
  // Tier 2 admits a node of tier 2 but not of 3. A node turned away stays unmarked.
  if (finished || distance_index > tier) return;
  finished = true;
  for (auto& road : roads)
    if (!road->finished) (*road.*build)(tier);
}
