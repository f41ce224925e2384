/*
 * Reads the map's text into a MapLayout and then checks it against the zones of the game. Parsing
 * cuts the text into lines, and the first word of a line decides which list it fills. Zones must
 * stand above the lines that belong to them, while nodes may come later, as node references are
 * checked once everything is read. The first mistake ends the work with a DataError. The check
 * also adds the raid points that guard factories, so it can pass just once on a layout that has
 * factories.
 */
#include "worldmap/layout/MapLayout.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Zone.hpp"

/// The words of one line, taken from left to right.
class MapLayout::Line {
 public:
  // Runs of blanks count as one, because empty words are dropped. The layout is kept by reference
  // for its error messages and must outlive the line.
  Line(const MapLayout& layout, std::string_view text, int number) : no(number), layout_(layout) {
    for (auto& word : split(trim(text), ' '))
      if (!word.empty()) words_.push_back(word);
  }
  const int no;

  // Blank lines count as remarks. A '#' further along the line is an ordinary word.
  bool isRemark() const { return words_.empty() || words_[0].starts_with('#'); }
  bool atEnd() const { return next_ == words_.size(); }
  [[noreturn]] void fail(const std::string& problem) const { layout_.fail(no, problem); }

  // The other readers take their words through here, so a line that is too short fails the same
  // way in each of them.
  std::string word() {
    if (atEnd()) fail("the line ends too early");
    return words_[next_++];
  }
  /// A word that only names what follows.
  Line& key(const std::string& wanted) {
    if (auto found = word(); found != wanted) fail("'" + found + "' stands where '" + wanted + "' belongs");
    return *this;
  }
  template <class N>
  N number() {
    return toNumber<N>(word());
  }
  // Braces evaluate from left to right, so x is read before y. Round brackets would leave that
  // order open.
  vec2 place() { return {number<float>(), number<float>()}; }
  vec2 pair() {
    auto both = split(word(), ',');
    if (both.size() != 2) fail("a waypoint is written X,Y");
    return {toNumber<float>(both[0]), toNumber<float>(both[1])};
  }
  Placed placed() { return {word(), place(), no}; }
  /// Lists are numbered from 0 without gaps.
  void expectNumber(size_t due) {
    // The number due is the present length of the list, which makes an entry's number its index.
    if (number<size_t>() != due) fail("number " + toText(due) + " is due here");
  }

 private:
  template <class N>
  N toNumber(const std::string& text) const {
    N value{};
    // Infinity and NaN are refused too, since a place or time made of them would slip through
    // later comparisons.
    if (!parseNumber(text, value) || !std::isfinite(double(value))) fail("'" + text + "' is no number");
    return value;
  }
  const MapLayout& layout_;
  std::vector<std::string> words_;
  size_t next_ = 0;
};

/// The type of story point that a word stands for.
static std::optional<int> storyTypeOf(std::string_view word) {
  // Both words mean the same type of mission, but the word is kept as the point's name and picks
  // its template.
  if (word == "mission" || word == "station") return LevelDecriptor::Story;
  if (word == "drill") return LevelDecriptor::Challenge;
  if (word == "watch") return LevelDecriptor::Endless;
  return {};
}

void MapLayout::fail(int line, const std::string& problem) const {
  // Gives for example "data/map.txt:12: a road needs two waypoints".
  throw DataError(file_ + ":" + toText(line) + ": " + problem);
}

// --- reading ----------------------------------------------------------------------------------------

MapLayout MapLayout::load() {
  const std::string file = "data/map.txt";
  // A file that can't be read counts as empty text. The check then fails for want of zones or of
  // node 0, so load doesn't return an empty map.
  auto layout = parse(Files::read(Files::content() + "/" + file).value_or(""), file);
  layout.check(GameEnter::self->zones);
  return layout;
}

MapLayout MapLayout::parse(std::string_view text, std::string fileName) {
  MapLayout layout;
  layout.file_ = std::move(fileName);
  int number = 0;
  for (auto& written : split(text, '\n')) {
    // Remarks are counted as well, so the number agrees with what an editor shows.
    Line line(layout, written, ++number);
    if (line.isRemark()) continue;
    layout.read(line);
    // Words left over are an error, which catches a forgotten keyword or a value too many.
    if (!line.atEnd()) line.fail("'" + line.word() + "' is one word too many");
  }
  return layout;
}

void MapLayout::read(Line& line) {
  std::string kind = line.word();
  if (kind == "map") {
    size = line.place();
    firstView = line.key("view").place();
  } else if (kind == "tile" || kind == "thing") {
    (kind == "tile" ? tiles : things).push_back(line.placed());
  } else if (kind == "event") {
    events.push_back({line.placed(), line.key("seconds").number<float>()});
    // Zero is refused along with negative times.
    if (events.back().seconds <= 0) line.fail("an event needs some time");
  } else if (kind == "snake") {
    // The line gives no name of its own, so the kind stands in for it.
    snakes.push_back({kind, line.place(), line.no});
  } else if (kind == "zone") {
    line.expectNumber(zones.size());
    // The three places are read in the order of the fields in Zone, so fields and keywords have to
    // be changed together.
    zones.push_back({line.key("fog").place(),
                     line.key("lamp").place(),
                     line.key("lock").place(),
                     {},
                     {},
                     {},
                     {},
                     line.no});
  } else if (kind == "raid" || storyTypeOf(kind)) {
    auto& zone = zoneOf(line);
    int id = line.number<int>();
    // Raids and story points are numbered apart: one zone may have a raid 0 and a mission 0, but
    // not two raids 0. Whether the id exists in the game is left to the check.
    if (!(kind == "raid" ? zone.raids : zone.story)
             .try_emplace(id, Placed{kind, line.place(), line.no})
             .second)
      line.fail("point " + toText(id) + " has a place already");
  } else if (kind == "town" || kind == "factory") {
    readStop(line, kind == "town");
  } else if (kind == "node") {
    line.expectNumber(nodes.size());
    nodes.push_back({line.place(), line.key("tier").number<int>(), line.no});
  } else if (kind == "road") {
    readRoad(line);
  } else {
    line.fail("the map knows no '" + kind + "'");
  }
}

// The reference points into the vector and goes stale as soon as another zone is added.
MapLayout::Zone& MapLayout::zoneOf(Line& line) {
  auto number = line.number<size_t>();
  if (number >= zones.size()) line.fail("there is no zone " + toText(number) + " above this line");
  return zones[number];
}

void MapLayout::readStop(Line& line, bool isTown) {
  auto& zone = zoneOf(line);
  auto& stops = isTown ? zone.towns : zone.factories;
  line.expectNumber(stops.size());
  // The zone's number is its distance from the start of the vector, so the third zone gives 2. The
  // stop's id is the list's length before the push.
  stops.push_back({int(&zone - zones.data()), int(stops.size()), line.key("node").number<int>(),
                   isTown ? line.word() : "", line.no});
}

void MapLayout::readRoad(Line& line) {
  // The two ends are read from left to right, and their order counts: checkRoads expects the first
  // to be the end toward node 0.
  Road road{line.number<int>(), line.number<int>(), false, {}, line.no};
  std::string ground = line.word();
  if (ground != "rail" && ground != "sea") line.fail("a road is 'rail' or 'sea'");
  road.sea = ground == "sea";
  while (!line.atEnd()) road.waypoints.push_back(line.pair());
  // checkRoads uses the first and the last waypoint, so the list can't be empty there.
  if (road.waypoints.size() < 2) line.fail("a road needs two waypoints");
  roads.push_back(std::move(road));
}

// --- checking ---------------------------------------------------------------------------------------

void MapLayout::check(const std::vector<Ptr<descr_Zone>>& described) {
  if (zones.size() != described.size())
    fail(zones.empty() ? 1 : zones.back().line,
         toText(zones.size()) + " zones stand here and " + toText(described.size()) + " in zones.xml");
  checkRoads();
  for (size_t i = 0; i < zones.size(); ++i) checkZone(zones[i], *described[i]);
}

// One pass is enough, because a road has to start at a node that an earlier road has reached.
// Roads 0-1 and 1-2 pass in this order and fail in the other.
void MapLayout::checkRoads() const {
  if (nodes.empty()) fail(1, "node 0 is missing");
  std::vector<bool> reached(nodes.size());
  reached[0] = true;
  for (auto& road : roads) {
    // A negative number turns into a huge one by the cast, so one comparison covers both ends of
    // the range.
    if (size_t(road.from) >= nodes.size() || size_t(road.to) >= nodes.size() || road.from == road.to)
      fail(road.line, "a road joins two of the nodes");
    if (!reached[size_t(road.from)])
      fail(road.line, "no road above this one leads to node " + toText(road.from));
    vec2 from = nodes[size_t(road.from)].at;
    // Catches waypoints written backwards. With the start at 0,0, a list from 10,0 to 90,0 passes
    // because 10 is less than 90; the reverse list fails.
    if ((road.waypoints.front() - from).length() > (road.waypoints.back() - from).length())
      fail(road.line, "the waypoints must begin at node " + toText(road.from));
    reached[size_t(road.to)] = true;
  }
  for (size_t i = 0; i < nodes.size(); ++i)
    if (!reached[i]) fail(nodes[i].line, "no road leads to this node");
}

void MapLayout::checkZone(Zone& zone, const descr_Zone& described) {
  auto expectCount = [&](size_t here, size_t there, const std::string& what) {
    if (here != there)
      fail(zone.line,
           "this zone has " + toText(here) + " " + what + " here and " + toText(there) + " in zones.xml");
  };
  // Ids are unique as keys. If each is below the count and there are as many as the count, they
  // are exactly 0 to count - 1, which lets the builder use them as indices.
  auto expectIds = [&](const std::map<int, Placed>& points, size_t count, const std::string& what) {
    for (auto& [id, point] : points)
      if (size_t(id) >= count) fail(point.line, "zones.xml knows no such point");
    expectCount(points.size(), count, what);
  };

  expectCount(zone.towns.size(), described.towns.size(), "towns");
  expectCount(zone.factories.size(), described.factories.size(), "factories");
  // Node 0 is home and can't carry a town or a factory.
  for (auto* stops : {&zone.towns, &zone.factories})
    for (auto& stop : *stops)
      if (stop.node <= 0 || size_t(stop.node) >= nodes.size()) fail(stop.line, "it can't stand on this node");

  for (auto& factory : zone.factories) {
    int guard = described.factories[size_t(factory.id)].raid;
    // The guard takes the place of the factory's node and the factory's line, so a later complaint
    // about it points at the factory.
    auto [point, isNew] =
        zone.raids.try_emplace(guard, Placed{"raid", nodes[size_t(factory.node)].at, factory.line});
    // Fails when the map places the guard itself or when two factories share one guard.
    if (!isNew) fail(point->second.line, "this point guards a factory and lies under it");
  }
  // Has to follow the loop above, as the guards count too: with five raids and two factories the
  // map itself lists three.
  expectIds(zone.raids, size_t(described.raid_count), "raid points");
  expectIds(zone.story, described.storymissions.size(), "story points");
  // The types are compared, not the words, so "station" and "mission" can stand for each other
  // here.
  for (auto& [id, point] : zone.story)
    if (storyTypeOf(point.name) != described.storymissions[size_t(id)]->type)
      fail(point.line, "in zones.xml this point is no " + point.name);
}
