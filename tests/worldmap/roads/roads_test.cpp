// The net of roads, on small nets of its own.
#include "gamedata/Constants.hpp"
#include "shell/shell.hpp"
#include "worldmap/roads/gm_roadController.hpp"
#include "worldmap/roads/gm_roadWrapper.hpp"

namespace {

// Builds small nets of nodes and roads without the game's map and checks routes, travel times and
// the laying of rails. Nodes get their numbers in the order in which they are added, from 0, and
// roads refer to them by number, so nodes come first. Routes exist only after the net is
// initialized. One test changes the global train speed, which the destructor puts back for the
// tests after it.
struct Roads : ShellTest {
  Ref<gm_roadController> net;
  Roads() {
    library().add("net.scene", "template net +gm_roadController gm_rail gm_searoute\n");
    library().build();
    net = game.w.spawn("net")->get<gm_roadController>();
  }
  ~Roads() override { Constants::TRAIN_SPEED = Constants::TRAIN_SPEED_PC; }

  void addNodes(std::initializer_list<int> tiers) {
    for (int tier : tiers) net->addNode({}, tier);
  }
  Ref<gm_roadWrapper> road(int from, int to, int waypoints) {
    std::vector<vec2> places;
    for (int i = 0; i < waypoints; ++i) places.push_back({float(i) * 40, 0});
    return net->addRoad(from, to, places, false);
  }
  static auto laid(const gm_roadWrapper& of) {
    return std::ranges::count_if(of.graphicparts, [](auto& piece) { return piece->active(); });
  }
};

TEST_F(Roads, TheWayHomeHasTheFewestWaypointsAndOfEqualOnesTheFirstFound) {
  addNodes({0, 9, 9, 9, 9, 9, 9, 9});
  road(0, 3, 5);
  road(0, 2, 2);
  road(0, 1, 2);
  auto shortCut = road(2, 3, 2);
  road(2, 4, 3);
  road(1, 4, 3);
  road(5, 6, 2);
  net->initialize();
  // The direct road has 5 waypoints, the detour by node 2 only 2 + 2, so the detour wins. Node 4
  // is 2 + 3 away on either side, and the tie goes to node 1.
  EXPECT_EQ(net->nodes[3]->getPreviousNodeConnection(), shortCut);
  EXPECT_EQ(net->nodes[4]->previous_closest_node, 1);
  // Home itself, the pair that is joined only to each other and the lonely node have no way back
  // and keep the huge starting number.
  for (size_t apart : {0, 5, 6, 7}) {
    EXPECT_EQ(net->nodes[apart]->previous_closest_node, 1000000);
    EXPECT_FALSE(net->nodes[apart]->getPreviousNodeConnection());
  }
}

TEST_F(Roads, SteepTrackIsSlowerAndTwoWaypointsInOnePlaceTakeNoTime) {
  for (auto [speed, seconds] : {std::pair{40, 2.f}, {10, 8.f}}) {
    Constants::TRAIN_SPEED = speed;
    addNodes({0, 0});
    // At speed 40 the level 80 take 2 seconds, and so do the 48 straight up: track this steep runs
    // at 0.6 of the speed.
    auto way = net->addRoad(0, 1, {{0, 0}, {80, 0}, {80, 48}, {80, 48}}, false);
    way->initialize();
    EXPECT_FLOAT_EQ(way->parts[0].next_part_time, seconds);
    EXPECT_FLOAT_EQ(way->parts[1].next_part_time, seconds);
    EXPECT_EQ(way->parts[2].next_part_time, 0);
    EXPECT_TRUE(way->parts[0].bordering_part && !way->parts[1].bordering_part &&
                way->parts[3].bordering_part);
  }
}

TEST_F(Roads, NewRailsSpreadFromHomeAPieceAtATime) {
  addNodes({0, 1, 2, 1, 3});
  // A road has one piece less than waypoints: 30, 10, 2 and 2 here. Station level 2 reaches nodes
  // up to tier 2, so the last road stays unbuilt.
  auto old = road(0, 1, 31), fresh = road(1, 2, 11), behind = road(2, 3, 3), tooFar = road(3, 4, 3);
  Saves::curSaves->train_station->l = 2;
  net->initialize();
  EXPECT_EQ(laid(*old), 30);
  // The road behind leads to a node of tier 1, yet it waits too, as the new road before it is not
  // laid.
  EXPECT_EQ(laid(*fresh) + laid(*behind), 0);

  net->prepareNodesToConstruction();
  net->nodes[0]->BuildRoadGrid(2);
  game.seconds(0.2f + 0.5f + 1.15f);  // the first wait, a frame for each old piece, five new ones
  EXPECT_EQ(laid(*fresh), 5);
  EXPECT_EQ(laid(*behind), 0);
  game.seconds(2);
  EXPECT_EQ(laid(*fresh) + laid(*behind), 12);
  EXPECT_EQ(laid(*tooFar), 0);
  EXPECT_FALSE(fresh->live());
}

}  // namespace
