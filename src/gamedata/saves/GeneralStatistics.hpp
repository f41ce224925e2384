#pragma once
// What the player earned, spent and achieved over the whole game; kept in a file of its own.
#include "gamedata/saves/sav_records.hpp"

class descr_Building;
class descr_Cannon;

class stat_Tech {
 public:
  CLASS(stat_Tech)
  FIELD(std::string, name);
  FIELD(double, time) = 0;
};

class stat_Build {
 public:
  CLASS(stat_Build)
  FIELD(std::string, name);
  FIELD(int, level) = 1;
  FIELD(double, time) = 0;
};

class GeneralStatistics : public Alive {
 public:
  CLASS(GeneralStatistics)
  STATIC(Ref<GeneralStatistics>, self);
  static constexpr int quests = 72;
  /// The player's wealth when each quest was finished; none in files of older versions.
  using AtQuests = std::optional<Ints<quests>>;

  FIELD(double, timeStartedGame) = 0;
  FIELD(int, currentGold) = 0;
  FIELD(int, initialGold) = 0;
  FIELD(int, goldFromQuests) = 0;
  FIELD(Ints<3>, goldFromQuartals) = {};  ///< train, middle, upper quarter
  FIELD(int, goldfortechs) = 0;
  FIELD(int, goldfortrains) = 0;
  FIELD(int, goldforrepair) = 0;
  FIELD(AtQuests, had_gold_on_level);
  FIELD(Ints<15>, goldFromRMzones) = {};
  FIELD(Ints<15>, goldFromSMzones) = {};
  FIELD(Ints<5>, lastSessionTimes) = {-1, -1, -1, -1, -1};  ///< seconds; -1 for none
  FIELD(Ints<15>, coal_by_zonetrmissions) = {};
  FIELD(int, coalforguns) = 0;
  FIELD(int, coalforbuildings) = 0;
  FIELD(AtQuests, had_coal_on_level);
  FIELD(Ints<15>, eth_by_zonetrmissions) = {};
  FIELD(int, ethforguns) = 0;
  FIELD(int, ethforbuildings) = 0;
  FIELD(Ints<15>, beth_by_zonetrmissions) = {};
  FIELD(int, bethforguns) = 0;
  FIELD(int, bethforbuildings) = 0;
  FIELD(std::vector<Ptr<stat_Tech>>, techs);
  FIELD(std::vector<Ptr<stat_Build>>, buildings);
  FIELD(Ints<5>, cannons_bought) = {};  ///< mc and all others, hc, ec, sc, rc
  FIELD(Ints<9>, cannons_sold) = {};
  FIELD(AtQuests, had_details_on_level);
  FIELD(int, victor_missions) = 0;
  FIELD(int, elizabeth_missions) = 0;
  FIELD(int, vor_missions) = 0;
  FIELD(Ints<3>, victor_reward) = {};  ///< by resource
  FIELD(Ints<3>, elizabeth_reward) = {};
  FIELD(Ints<3>, vor_reward) = {};
  FIELD(Ints<15>, trainmissions_by_zone) = {};
  FIELD(int, level) = 0;
  FIELD(float, expFromQuests) = 0;
  FIELD(Floats<15>, expFromRMzones) = {};
  FIELD(Floats<15>, expFromSMzones) = {};
  FIELD(Doubles<20>, nlevelTime) = {};  ///< seconds it took to reach level 2 and on
  FIELD(Ints<15>, zonesRMFinished) = {};
  FIELD(int, storyMissionsFinished) = 0;
  FIELD(int, challengeMissionsFinished) = 0;
  FIELD(int, victories_all) = 0;
  FIELD(int, defeats_all) = 0;
  FIELD(int, unique_details_spent) = 0;
  FIELD(int, unique_details_produced) = 0;
  FIELD(float, income_cash_from_user) = 0;  ///< in the players' own currencies
  FIELD(int, cash_goods_bought) = 0;
  FIELD(Floats<5>, gold_for_techs_by_cannon) = {};  ///< mc, hc, ec, sc, rc

  /// Becomes the current record.
  GeneralStatistics();
  /// Those of a new game.
  void clear();

  int totalGold() const;
  int totalCoal() const;
  int randomMissionsFinished() const;

  void addGoldFromQuartal(const descr_Building&, int gold);
  void addTrainMissionToStats(const sav_TRWork&);
  void addTrainMissionRewardToStats(std::string_view charname, int reward, int zoneid, int rewardtype);
  void buyCannonToStats(const descr_Cannon&);
  void addGoldForTechByCannon(std::string_view cannonline, float gold);

  // Quests are numbered from 1.
  void addSaveGoldBeforeQuestDone(int quest, int gold) { record(had_gold_on_level, quest, gold); }
  void addSaveCoalBeforeQuestDone(int quest, int coal) { record(had_coal_on_level, quest, coal); }
  void addSaveDetailsBeforeQuestDone(int quest, int detexp) { record(had_details_on_level, quest, detexp); }
  /// The player was short at each of the last three quests.
  bool checkGoldForLastThreeQuests(int lastquest) const;
  bool checkCoalForLastThreeQuests(int lastquest) const;
  bool checkDetailsForLastThreeQuests(int lastquest) const;

  /// Notes and keeps the length of the session that ends now.
  void shiftLasSessionTime();

 private:
  static void record(AtQuests&, int quest, int value);
  static bool wasShort(const AtQuests&, int lastquest, int threshold);
};
