/*
 * Reads a zone of the global map and its story missions from XML. descr_Zone::loadFromXML takes
 * the zone's own numbers first, then the train mission, the raids, the places and last the
 * missions, which read their own nodes. The raids must come before the places, because a factory's
 * raid point is checked against the raid_count read there. Data that breaks a rule is reported
 * through fail() on the node at fault.
 */
#include "gamedata/documents/descr_Zone.hpp"

#include "gamedata/documents/XMLParser.hpp"

REGISTER(descr_StoryMission)
REGISTER(descr_Zone)

void descr_StoryMission::loadFromXML(const XMLNode& xml) {
  levelId = xml.number<int>("id");
  type = xml.number<int>("type");
  mission_target = xml.number<int>("target");
  mission_target_value = xml.number<double>("target_value");
  mission_environment = xml.number<int>("fon");
  goldReward = xml.number<int>("gold");
  coalReward = xml.number<int>("coal");
  ethReward = xml.number<int>("eth");
  blackethReward = xml.number<int>("beth");
  expReward = xml.number<float>("exp");
  // Only the exact text "0" turns the random reward off.
  hasRandomReward = xml.text("random_reward") != "0";
  if (!hasRandomReward) {
    auto& chests = xml.first("chests").all("chest");
    // The size is checked before the indexing below; chests after the third are ignored.
    if (chests.size() < 3) xml.fail("without a random reward it needs three <chest>");
    nonRandomChest1 = chests[0]->text("value");
    nonRandomChest2 = chests[1]->text("value");
    nonRandomChest3 = chests[2]->text("value");
  }
  guns_requirements = xml.text("gunsreq");
  character = xml.text("char", "lord");
  start_quest_name = xml.text("start_quest_name");
  levelname = xml.text("lvlxml");
  fuel = xml.number("fuel", 0);
  gift = xml.text("gift");
  if (xml.has("fons")) random_environment = xml.numbers<int>("fons");
}

void descr_Zone::loadFromXML(const XMLNode& xml) {
  zoneNumber = xml.number<int>("id");
  levelprice = xml.number<int>("levelprice");
  moneyprice = xml.number<int>("moneyprice");
  timeBetweenGenerations = xml.number<int>("randomtime");
  minRMpoints = xml.number<float>("minRMPoints");
  maxRMpoints = xml.number<float>("maxRMPoints");
  minWavepoints = xml.number<float>("minWavepoints");
  generator_ideas = xml.text("ideas");
  gold_chance = xml.number<float>("gold_chance");
  min_train_station_level = xml.number<int>("min_train");
  gun_details = xml.list("details");
  details_exp = xml.number<int>("detailexp");
  if (xml.has("bonusprices")) {
    auto prices = xml.numbers<int>("bonusprices");
    // A longer list would be copied past the end of the array. A shorter one is fine: two prices
    // fill slots 0 and 1, and slots 2 to 5 stay 0.
    if (prices.size() > bonuses_prices.size()) xml.fail("bonusprices has more prices than there are bonuses");
    std::ranges::copy(prices, bonuses_prices.begin());
  }

  auto& train = xml.first("trainmission");
  trmission_gold = train.number<float>("gold");
  trmission_time = train.number<float>("time");
  trexpiring_time = train.number<float>("generate_time");
  trmission_coalreward = train.number("coal", 0.f);
  trmission_etherreward = train.number("eth", 0.f);
  trmission_betherreward = train.number("beth", 0.f);

  // A zone without raids keeps raid_count at 0, and then no factory can pass the check in
  // loadPlaces.
  for (const XMLNode* raids : xml.all("raids")) loadRaids(*raids);
  loadPlaces(xml);

  allMissionsCaptured = xml.text("alloccupied") == "1";
  allFactoriesCaptured = xml.text("factoryoccupied") == "1";
  for (const XMLNode* mission : xml.first("storymissions").all("mission"))
    storymissions.emplace_back(make<descr_StoryMission>())->loadFromXML(*mission);
}

void descr_Zone::loadRaids(const XMLNode& xml) {
  raid_gold = xml.number<int>("gold");
  raid_coal = xml.number<int>("coal");
  raid_exp = xml.number<float>("exp");
  // The present value is the fallback from here on, so an absent attribute keeps the member's
  // default, such as -1 for raid_peace.
  raid_count = xml.number("count", raid_count);
  raid_fuel = xml.number("fuel", raid_fuel);
  raid_peace = xml.number("peace", raid_peace);
  raid_clock = xml.number("clock", raid_clock);
  raid_clock_time = xml.number("clock_time", raid_clock_time);
  autobattle_cost = xml.number("autobattle", autobattle_cost);
}

void descr_Zone::loadPlaces(const XMLNode& xml) {
  // Ids must count up from 0 in file order, as a place's position in its vector serves as its id.
  // The count runs on across several lists: after two towns the next must have id 2.
  auto expectId = [](const XMLNode& place, size_t due) {
    if (place.number<size_t>("id") != due) place.fail("id " + toText(due) + " is due here");
  };
  for (const XMLNode* list : xml.all("towns"))
    for (const XMLNode* town : list->all("town")) {
      expectId(*town, towns.size());
      towns.push_back(
          {town->text("battle") == "1", town->text("talks") == "1", town->text("stealth") == "1"});
    }
  for (const XMLNode* list : xml.all("factories"))
    for (const XMLNode* factory : list->all("factory")) {
      expectId(*factory, factories.size());
      factories.push_back({factory->text("plant"), factory->number<int>("raid")});
      // Points count from 0: with a raid_count of 3, the values 0 to 2 pass.
      if (factories.back().raid < 0 || factories.back().raid >= raid_count)
        factory->fail("there is no such raid point");
    }
}
