#pragma once
// A rail or sea road between two nodes: the waypoints that trains follow, and the pieces that are seen.
#include "worldmap/roads/gm_roadPart.hpp"

class gm_roadNode;

class gm_roadWrapper : public Component {
 public:
  CLASS(gm_roadWrapper, Component)
  std::vector<Ref<gm_roadNode>> nodes;            ///< its two ends, as they attached
  std::vector<gm_roadPart> parts;                 ///< from the end toward home; fixed once a node is attached
  STATE(std::vector<Ref<Object>>, graphicparts);  ///< in the order of laying, inactive until laid
  STATE(bool, isSeaRoad) = false;
  STATE(bool, finished) = false;  ///< the present walk of the builders has been here
  STATE(bool, inBuildingMode) = false;
  STATE(bool, initialized) = false;

  void initialize();
  void attachNode(gm_roadNode*);
  gm_roadNode& otherEnd(const gm_roadNode&) const;
  int length() const { return int(parts.size()); }  ///< what the shortest ways count

  // --- building; false when an end lies beyond the tier
  bool buildRoad(int tier);  ///< piece by piece, then on from its ends
  bool buildRoadImmediately(int tier);
  void startBuildingRoad();
  void finishBuildingRoad();
  void showAllPartsImmediately();

  // --- where a move from `current` to `next` enters this road, and where it leaves it
  const gm_roadPart& getStartWaypoint(const gm_roadPart& current, const gm_roadPart& next) const;
  const gm_roadPart& getFinishWaypoint(const gm_roadPart& current, const gm_roadPart& next) const;

  void created() override { setEnabled(false); }  // it steps only while it is being laid
  void frame() override;

 private:
  bool liesWithin(int tier) const;

  float counter = 0;       // seconds since the last piece
  size_t array_index = 0;  // the next piece
  int max_index_to_build = 0;
};
