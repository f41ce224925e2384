#pragma once
// One zone of the global map with its story missions.
#include "engine/engine.hpp"

class XMLNode;

class descr_StoryMission {
 public:
  CLASS(descr_StoryMission)
  STATE(int, levelId) = 0;
  STATE(int, type) = 0;  ///< 0 story, 1 random, 2 challenge, 3 endless
  STATE(int, mission_target) = 0;
  STATE(double, mission_target_value) = 0;
  STATE(int, mission_environment) = 0;  ///< the battle's background is the scene "fon" and this number
  STATE(bool, hasRandomReward) = true;
  // Without random reward: "gold", "coal", or names of items joined by commas.
  STATE(std::string, nonRandomChest1);
  STATE(std::string, nonRandomChest2);
  STATE(std::string, nonRandomChest3);
  STATE(int, goldReward) = 0;
  STATE(int, coalReward) = 0;
  STATE(int, ethReward) = 0;
  STATE(int, blackethReward) = 0;
  STATE(float, expReward) = 0;
  STATE(std::string, guns_requirements);
  STATE(std::string, character);
  STATE(TextAsset, levelXml);
  STATE(std::string, levelname);
  STATE(std::string, start_quest_name);
  STATE(int, energyCost) = 0;  ///< not read; the map's point takes `fuel`
  STATE(int, fuel) = 0;
  STATE(std::string, gift);                     ///< a gun that the first win brings
  STATE(std::vector<int>, random_environment);  ///< if there are any, one of them is drawn for each battle

  void loadFromXML(const XMLNode&);
};

class descr_Zone {
 public:
  CLASS(descr_Zone)
  STATE(int, zoneNumber) = 0;
  STATE(int, levelprice) = 0;  ///< player level that opens it
  STATE(int, moneyprice) = 0;
  STATE(int, timeBetweenGenerations) = 0;  ///< seconds between two random missions
  STATE(std::vector<Ptr<descr_StoryMission>>, storymissions);
  STATE(float, minRMpoints) = 0;
  STATE(float, maxRMpoints) = 0;
  STATE(float, minWavepoints) = 0;
  STATE(std::string, generator_ideas);
  STATE(float, gold_chance) = 0;                 ///< percent
  STATE(std::vector<std::string>, gun_details);  ///< cannon lines whose details drop here
  STATE(float, trmission_gold) = 0;
  STATE(float, trmission_time) = 0;
  STATE(float, trmission_coalreward) = 0;
  STATE(float, trmission_etherreward) = 0;
  STATE(float, trmission_betherreward) = 0;
  STATE(float, trexpiring_time) = 0;
  STATE(int, details_exp) = 0;
  STATE(bool, allMissionsCaptured) = false;
  STATE(bool, allFactoriesCaptured) = false;
  STATE(int, min_train_station_level) = 0;

  // --- what only the map needs
  STATE(int, autobattle_cost) = 100;
  std::array<int, 6> bonuses_prices = {};  ///< on the desktop; 0 leaves the shop's price
  struct Town {
    bool battle, talks, stealth;  ///< the kinds of errand that it offers
  };
  struct Factory {
    std::string plant;
    int raid;  ///< the point that guards it
  };
  std::vector<Town> towns;  ///< by id
  std::vector<Factory> factories;

  STATE(int, raid_count) = 0;
  STATE(int, raid_fuel) = 0;
  STATE(int, raid_peace) = -1;  ///< the point of the Rim whose victory ends the raids on point 0
  STATE(int, raid_clock) = -1;  ///< the point where a raid is won by holding out
  STATE(double, raid_clock_time) = 300;
  // What a won raid pays.
  STATE(int, raid_gold) = 0;
  STATE(int, raid_coal) = 0;
  STATE(float, raid_exp) = 0;

  void loadFromXML(const XMLNode&);

 private:
  void loadRaids(const XMLNode&);
  void loadPlaces(const XMLNode&);
};
