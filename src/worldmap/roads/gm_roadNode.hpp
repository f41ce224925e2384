#pragma once
// Where roads meet: home, a town, a factory or a quay.
#include "engine/engine.hpp"

class gm_Factory;
class gm_TrainMission;
class gm_roadWrapper;

class gm_roadNode : public Component {
 public:
  CLASS(gm_roadNode, Component)
  static constexpr int noNode = 1000000;

  STATE(int, distance_index) = 0;  ///< its tier: roads reach it once the station's level is above this
  STATE(int, node_number) = 0;
  STATE(int, previous_closest_node) = noNode;  ///< the next one on the shortest way home
  Ref<gm_TrainMission> trmission;              ///< the town that stands here, if any
  Ref<gm_Factory> factory;                     ///< likewise
  std::vector<Ref<gm_roadWrapper>> roads;
  STATE(bool, finished) = false;  ///< the present walk of the builders has been here

  /// Takes its number, makes its town or factory known to their zone, and attaches itself to its roads.
  void initialize(int index);
  /// The road to `previous_closest_node`; none at home and where no road leads.
  Ref<gm_roadWrapper> getPreviousNodeConnection() const;

  // --- building spreads from here over all roads whose ends lie within the tier
  void prepareToConstruction();
  void BuildRoadGrid(int tier);
  void BuildRoadGridImmediately(int tier);

 private:
  void spread(int tier, bool (gm_roadWrapper::*build)(int));
};
