/*
 * Links a road's waypoints, lays its pieces at once or one by one, and tells where a train enters
 * and leaves. The first node to attach triggers the linking. Gradual laying runs in frame, which
 * startBuildingRoad switches on; after the last piece the road switches itself off and lets its
 * end nodes carry the walk on.
 */
#include "worldmap/roads/gm_roadWrapper.hpp"

#include "gamedata/Constants.hpp"
#include "worldmap/roads/gm_roadNode.hpp"

REGISTER(gm_roadWrapper)

static constexpr float secondsPerPiece = 0.2f;

void gm_roadWrapper::initialize() {
  if (std::exchange(initialized, true)) return;
  for (size_t i = 0; i < parts.size(); ++i) {
    gm_roadPart& part = parts[i];
    bool last = i + 1 == parts.size();
    part.wrapper = this;
    part.current_wrapper_id = int(i);
    part.prev_part_id = int(i) - 1;
    part.next_part_id = last ? -1 : int(i) + 1;
    // Reuses the time that the previous round of this loop stored, so the parts must be taken in
    // ascending order. It holds both ways because the slope counts the same up and down.
    part.prev_part_time = i == 0 ? 0 : parts[i - 1].next_part_time;
    part.next_part_time =
        last ? 0 : travelTime(part.position, parts[i + 1].position, float(Constants::TRAIN_SPEED));
    part.bordering_part = i == 0 || last;
  }
}

void gm_roadWrapper::attachNode(gm_roadNode* node) {
  initialize();
  if (std::find(nodes.begin(), nodes.end(), node) == nodes.end()) nodes.push_back(node);
}

// Needs both ends attached, else at() throws. A node that is not the first end is taken to be the
// second, without a check.
gm_roadNode& gm_roadWrapper::otherEnd(const gm_roadNode& node) const {
  return *(nodes.at(0) == &node ? nodes.at(1) : nodes.at(0));
}

// --- building ---------------------------------------------------------------------------------------

bool gm_roadWrapper::liesWithin(int tier) const {
  return std::ranges::all_of(nodes, [&](auto& node) { return node->distance_index <= tier; });
}

bool gm_roadWrapper::buildRoadImmediately(int tier) {
  if (finished) return true;
  if (!liesWithin(tier)) return false;
  showAllPartsImmediately();
  // Marked before the nodes are asked, so that the far node's walk skips this road.
  finished = true;
  for (auto& node : nodes) node->BuildRoadGridImmediately(tier);
  return true;
}

bool gm_roadWrapper::buildRoad(int tier) {
  if (!liesWithin(tier)) return false;
  // Marked when laying starts, not when it ends, so that a walk arriving meanwhile from the other
  // end does not start it over.
  finished = true;
  // Kept because the walk goes on from the ends only some frames later.
  max_index_to_build = tier;
  startBuildingRoad();
  return true;
}

void gm_roadWrapper::startBuildingRoad() {
  counter = 0;
  array_index = 0;
  inBuildingMode = true;
  setEnabled(true);
}

void gm_roadWrapper::finishBuildingRoad() {
  for (auto& node : nodes) node->BuildRoadGrid(max_index_to_build);
}

void gm_roadWrapper::showAllPartsImmediately() {
  for (auto& piece : graphicparts) piece->setActive(true);
}

void gm_roadWrapper::frame() {
  counter += world().dt;
  if (counter >= secondsPerPiece && array_index < graphicparts.size()) {
    auto piece = graphicparts[array_index++];
    if (!piece->active()) counter = 0;  // pieces that lie already take a frame each
    piece->setActive(true);
  }
  // The frame that lays the last piece also finishes the road, and a road without pieces finishes
  // in its first frame.
  if (array_index < graphicparts.size()) return;
  inBuildingMode = false;
  setEnabled(false);
  finishBuildingRoad();
}

// --- entering and leaving ---------------------------------------------------------------------------

const gm_roadPart& gm_roadWrapper::getStartWaypoint(const gm_roadPart& current,
                                                    const gm_roadPart& next) const {
  // Within the road, rising ids mean it was entered at the first part: from 2 to 5, the front. If
  // the next part is on another road, current is the end being left, so the entry was the opposite
  // one: leaving at id 0 gives the back.
  bool fromFirst = next.wrapper == this ? current.current_wrapper_id < next.current_wrapper_id
                                        : current.current_wrapper_id != 0;
  return fromFirst ? parts.front() : parts.back();
}

const gm_roadPart& gm_roadWrapper::getFinishWaypoint(const gm_roadPart& current,
                                                     const gm_roadPart& next) const {
  // A move to another road leaves this one right at current, which must then be an end. Otherwise
  // the direction decides: from 2 to 5 leads to the back, from 5 to 2 to the front.
  if (next.wrapper != this) return current;
  return current.current_wrapper_id < next.current_wrapper_id ? parts.back() : parts.front();
}
