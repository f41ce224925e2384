#pragma once
// Finds the shortest way from node 0 to every node, over all roads, laid or not.
#include "engine/engine.hpp"

class gm_roadNode;

class DijkstraWay {
 public:
  static constexpr int infinity = 1000000;
  std::vector<bool> mark;  ///< by node: it is settled
  std::vector<int> d;      ///< by node: waypoints on the best way known

  explicit DijkstraWay(std::vector<Ref<gm_roadNode>> nodes);
  /// Leaves its result in the nodes' `previous_closest_node`. Of equal ways the first found stays.
  void calculateWay();
  /// Settles the nearest node; false when none is left in reach.
  bool calculateStep();

 private:
  std::optional<size_t> nearestUnsettled() const;
  std::vector<Ref<gm_roadNode>> nodes_;
};
