/*
 * Settles nodes outward from node 0 and notes for each the neighbour it was best reached from, so
 * that following these notes leads home. A node's number must equal its place in the list, since
 * it indexes mark and d.
 */
#include "worldmap/roads/DijkstraWay.hpp"

#include "worldmap/roads/gm_roadNode.hpp"
#include "worldmap/roads/gm_roadWrapper.hpp"

DijkstraWay::DijkstraWay(std::vector<Ref<gm_roadNode>> nodes)
    : mark(nodes.size()), d(nodes.size(), infinity), nodes_(std::move(nodes)) {
  if (!d.empty()) d[0] = 0;
}

void DijkstraWay::calculateWay() {
  while (calculateStep()) continue;
}

std::optional<size_t> DijkstraWay::nearestUnsettled() const {
  std::optional<size_t> nearest;
  // Nodes still at infinity never qualify, which ends the search when the rest is cut off.
  for (size_t i = 0; i < d.size(); ++i)
    if (!mark[i] && d[i] < (nearest ? d[*nearest] : infinity)) nearest = i;
  return nearest;
}

bool DijkstraWay::calculateStep() {
  auto here = nearestUnsettled();
  if (!here) return false;
  mark[*here] = true;
  for (auto& road : nodes_[*here]->roads) {
    gm_roadNode& other = road->otherEnd(*nodes_[*here]);
    size_t there = size_t(other.node_number);
    // Counts waypoints, not distance: 5 so far plus a road of 3 makes 8, which replaces 9 but not
    // another 8.
    int length = d[*here] + road->length();
    if (mark[there] || length >= d[there]) continue;
    d[there] = length;
    other.previous_closest_node = int(*here);
  }
  return true;
}
