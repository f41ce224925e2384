// The map's layout against the zones that it stands for.
#include <gmock/gmock-matchers.h>

#include "game.hpp"
#include "gamedata/documents.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "worldmap/layout/MapLayout.hpp"

// Holds the layout of the map against the zones loaded from the game's documents. One test
// compares the shipped layout with them; the other spoils a copy of its text, one place at a time,
// and expects an error that names the line. Nothing is written back to the file.
struct MapLayouts : testing::Test {
  Game game;
  LoadedGame loaded;
};

TEST_F(MapLayouts, EachZonesFirstRailsComeWithTheStationLevelThatItsDescriptionNames) {
  auto layout = MapLayout::load();
  for (auto& zone : loaded.data.zones)
    for (auto& town : layout.zones[size_t(zone->zoneNumber)].towns)
      EXPECT_EQ(layout.nodes[size_t(town.node)].tier, zone->min_train_station_level) << town.line;
}

TEST_F(MapLayouts, MistakesAreNamedWithFileAndLine) {
  struct Case {
    std::string right, wrong, message;
    // Needed where the fault shows elsewhere than in the changed line: a road that is commented
    // out is missed at the node it led to.
    std::string blamed = {};  // the line, when it is another one
  };
  const std::string text = *Files::read(Files::content() + "/data/map.txt");
  for (auto& is : std::vector<Case>{
           {"mission 0 1 -1570 -1290", "mission 0 1 -1570", "the line ends too early"},
           {"mission 0 1 -1570 -1290", "mission 0 1 west -1290", "'west' is no number"},
           {"mission 0 1 -1570", "mission 0 0 -1570", "point 0 has a place already"},
           {"mission 0 1 -1570", "mission 0 7 -1570", "zones.xml knows no such point"},
           {"mission 0 1 -1570", "drill 0 1 -1570", "this point is no drill"},
           {"mission 0 1 -1570", "# 0 1 -1570", "1 story points here and 2 in zones.xml", "zone 0 fog"},
           {"raid 2 3 ", "raid 2 2 ", "guards a factory"},
           {"town 0 1 node 2", "town 0 1 node 99", "can't stand on this node"},
           {"road 0 2 rail", "road 5 2 rail", "no road above this one leads to node 5"},
           {"road 52 54", "# 52 54", "no road leads to this node", "node 54 620"},
           {"snake 1350", "dragon 1350", "the map knows no 'dragon'"}}) {
    SCOPED_TRACE(is.wrong);
    auto before = text.substr(0, text.find(is.blamed.empty() ? is.right : is.blamed));
    // The number of line breaks before the blamed text, plus one, is its line. It is counted in
    // the unspoiled text and found at the first match, so each pattern must first occur where it
    // is meant.
    std::string spoiled = text, line = toText(std::ranges::count(before, '\n') + 1);
    spoiled.replace(text.find(is.right), is.right.size(), is.wrong);
    // Reading and checking share one call, because some mistakes show up only against the zones.
    EXPECT_THAT([&] { MapLayout::parse(spoiled, "map.txt").check(loaded.data.zones); },
                testing::ThrowsMessage<DataError>(testing::AllOf(
                    testing::StartsWith("map.txt:" + line + ": "), testing::HasSubstr(is.message))));
  }
}
