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
  hasRandomReward = xml.text("random_reward") != "0";
  if (!hasRandomReward) {
    auto& chests = xml.first("chests").all("chest");
    if (chests.size() < 3) xml.fail("without a random reward it needs three <chest>");
    nonRandomChest1 = chests[0]->text("value");
    nonRandomChest2 = chests[1]->text("value");
    nonRandomChest3 = chests[2]->text("value");
  }
  guns_requirements = xml.text("gunsreq");
  character = xml.text("char", "lord");
  start_quest_name = xml.text("start_quest_name");
  levelname = xml.text("lvlxml");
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

  auto& train = xml.first("trainmission");
  trmission_gold = train.number<float>("gold");
  trmission_time = train.number<float>("time");
  trexpiring_time = train.number<float>("generate_time");
  trmission_coalreward = train.number("coal", 0.f);
  trmission_etherreward = train.number("eth", 0.f);
  trmission_betherreward = train.number("beth", 0.f);

  for (const XMLNode* raids : xml.all("raids")) {
    raid_gold = raids->number<int>("gold");
    raid_coal = raids->number<int>("coal");
    raid_exp = raids->number<float>("exp");
  }

  allMissionsCaptured = xml.text("alloccupied") == "1";
  allFactoriesCaptured = xml.text("factoryoccupied") == "1";
  for (const XMLNode* mission : xml.first("storymissions").all("mission"))
    storymissions.emplace_back(make<descr_StoryMission>())->loadFromXML(*mission);
}
