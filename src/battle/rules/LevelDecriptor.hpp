#pragma once
// The mission being played. The map builds it, the briefing adds guns and bonuses, the battle its result, and
// the city settles it.
#include <array>

#include "engine/engine.hpp"

class LevelChallengeInfo;
class descr_Item;
class gui_ArmoryCannonAsset;
class rewardChestDescriptor;
class sav_MisRandom;
class sav_Outcome;

class LevelDecriptor : public Alive {
 public:
  CLASS(LevelDecriptor)
  enum Type : int { Story, Random, Challenge, Endless };
  enum Result : int { NotFinished, Won, Lost };
  static constexpr int holdOut = 1;  ///< in `mission_target`: until `mission_target_value`

  // --- by the map
  STATE(Type, type) = Story;
  STATE(int, zoneId) = 0;
  STATE(int, levelId) = 0;  ///< within the zone's story or random points
  STATE(int, ordinal_id) = 0;
  STATE(std::string, ordinal_name);
  STATE(TextAsset, levelXml);
  STATE(Ptr<sav_MisRandom>, levelRandom);
  STATE(Ptr<LevelChallengeInfo>, level_challenge_info);
  STATE(int, mission_environment) = 1;  ///< the number of its background scene
  STATE(int, mission_target) = 0;
  STATE(double, mission_target_value) = 0;  ///< seconds
  STATE(bool, isBossLevel) = false;
  STATE(bool, isTestLevel) = false;  ///< the city doesn't settle it
  STATE(std::string, character);
  STATE(std::string, guns_requirements);
  STATE(int, energyCost) = 0;
  STATE(int, autobattle_cost) = 0;
  STATE(bool, isFactoryLevel) = false;
  STATE(Ptr<descr_Item>, factory_item);
  std::array<float, 7> recon = {};

  // --- rewards
  STATE(bool, isRandomReward) = true;
  STATE(std::string, nonRandomChest1);
  STATE(std::string, nonRandomChest2);
  STATE(std::string, nonRandomChest3);
  STATE(std::string, gift);
  STATE(int, goldReward) = 0;
  STATE(int, coalReward) = 0;
  STATE(float, expReward) = 0;
  STATE(std::vector<Ptr<rewardChestDescriptor>>, chests);

  // --- the endless mode: ideas and points of the first three waves, then its result
  std::array<std::string, 3> inf_ideas;
  std::array<float, 3> inf_maxpoints = {};
  STATE(float, infinite_difficulty) = 0;
  STATE(float, infinite_points) = 0;
  STATE(int, infinite_waves) = 0;

  // --- by the briefing
  STATE(std::vector<Ptr<gui_ArmoryCannonAsset>>, cannons);
  STATE(bool, perm1active) = false;
  STATE(bool, perm2active) = false;
  STATE(bool, perm3active) = false;

  // --- by the battle
  STATE(Result, result) = NotFinished;
  STATE(double, mission_time) = 0;       ///< seconds
  STATE(float, towerHealth) = 0;         ///< at the end, as a share of that at the start
  STATE(float, towerHealthFromMax) = 0;  ///< as a share of the maximum; none when Nell was sent

  void initialize(int kind);  ///< only the first call counts
  void clearCannons() { cannons.clear(); }
  void addCannon(Ptr<gui_ArmoryCannonAsset> cannon) { cannons.push_back(std::move(cannon)); }

  // --- what the battle found, kept for a game that is closed before the city has settled it
  void keepOutcome() const;
  void recallOutcome(const sav_Outcome&);

  // --- settling, by the city. A win: first the chests, then all the rest, which also opens them.
  void prepareFinishRewards();
  void finishMission();
  void defeatMission();
  int finishInfinite();  ///< the gold that was paid

  /// What a win would bring now: a story mission or a drill pays a fifth once it has been won.
  float expOfWin() const;
  std::string getFactoryItemForAnalytics() const;
  Ptr<rewardChestDescriptor> fixedChest(const std::string& content) const;  ///< "gold", "coal" or items
  bool isLevelLockedForBonus(int bonuscode) const;
  float getLifeOfRandomLevelTypeByIndex(int unittype) const;

 private:
  // --- chests
  int chestsWon() const;
  Ptr<rewardChestDescriptor> randomChest() const;
  std::vector<Ptr<descr_Item>> generateItems() const;

  // --- what else comes of a battle
  bool wasWonBefore() const;  ///< never true of raids
  void countAchievements() const;
  void useUpBonuses() const;
  void reportWin(bool isFirst, int gold, int coal) const;
  void reportDefeat() const;

  bool initialized = false;
};
