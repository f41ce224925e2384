#pragma once
// The root of all game data: every descriptor with its look-ups, the player's cannons and tower, and the
// clock.
#include "gamedata/player/Rewards.hpp"

class LocalizationControl;
class QuestControl;
class TrainCharacterControl;
class XMLNode;
class descr_Achievement;
class descr_Action;
class descr_Building;
class descr_Cannon;
class descr_Enemy;
class descr_Item;
class descr_MissionText;
class descr_Plant;
class descr_Techs;
class descr_Zone;
class descr_shopItem;
class pi_CannonGlobal;
class pi_TowerGlobal;
class sav_Bonus;
class zn_Building;

class GameEnter : public Alive {
 public:
  CLASS(GameEnter)
  STATIC(bool, initialized) = false;
  STATIC(Ref<GameEnter>, self);
  STATIC(bool, FIRST_UPDATE_ACHIEVED) = false;  ///< this run has checked its active quests

  STATE(double, curdate) = 0;      ///< now; stands still outside the city
  STATE(double, curdate_day) = 0;  ///< whole days of it; 0 until the first update
  STATE(double, startcurrentsession) = 0;
  STATE(Ptr<QuestControl>, questcontrol);
  STATE(Ptr<LocalizationControl>, localization_control);
  STATE(Ptr<TrainCharacterControl>, traincontrol);
  STATE(Ptr<pi_TowerGlobal>, tower);
  STATE(std::vector<Ptr<pi_CannonGlobal>>, cannons);  ///< in the order of the player's saved ones

  // Descriptors in document order.
  STATE(std::vector<Ptr<descr_shopItem>>, shopDescriptions);
  STATE(std::vector<Ptr<descr_Item>>, items);
  STATE(std::vector<Ptr<descr_Techs>>, techs);  ///< a tech's id is its position
  STATE(std::vector<Ptr<descr_Building>>, buildings);
  STATE(std::vector<Ptr<descr_Cannon>>, cannonDescriptions);
  STATE(std::vector<Ptr<descr_MissionText>>, trainMissionsTexts);
  STATE(std::vector<Ptr<descr_Plant>>, plant_descriptions);
  STATE(std::vector<Ptr<descr_Zone>>, zones);
  STATE(std::vector<Ptr<descr_Action>>, actions);
  STATE(std::vector<Ptr<descr_Enemy>>, enemies);
  STATE(std::vector<Ptr<descr_Achievement>>, achievements);  ///< an achievement's id is its position + 1

  RandomRewardPrecalculator random_precalculator;

  /// Makes the one instance. The texts come from the first scene, or later from the city.
  static void initialize(bool getStringsFromFirstScene);
  /// Reads the city's documents and binds everything to the current profile; once until `deInitialize`.
  void initializeXmlData();
  void deInitialize();

  /// Seconds since 1970-01-01 00:00 UTC, read anew.
  static double getCurrentTimeStamp() { return Clock::now(); }
  /// Clock and timed progress; once per frame of the city.
  void update();

  /// The experience at which the player's present or next level begins; -1 when there is no next one.
  float getLevelExp(bool curlevel) const;
  bool isGameFinished() const;

  void createGlobalCannons();
  /// Adds the effects of techs that were researched since the last time.
  void reCalculateTechBonuses();

  // --- loaders; a document with a mistake is logged and leaves its list empty
  void prepareEnemyDescriptions();
  void prepareZones();
  void prepareItems();
  void prepareCannons();
  void prepareMissionsTexts();
  void prepareTechs();
  void prepareBuildings();
  void prepareAchievements(const TextAsset&);
  void prepareShopItems(const TextAsset&);
  void prepareActions(const TextAsset&);

  // --- look-ups: the first match, or none
  Ptr<descr_Cannon> getCannonDescriptionFromId(int id) const;
  Ptr<descr_Cannon> getCannonDescriptionFromName(std::string_view name) const;
  Ptr<descr_Enemy> getEnemyFromName(std::string_view nm) const;
  Ptr<descr_Enemy> getEnemyFromId(int nm) const;
  Ptr<descr_Item> getItemByName(std::string_view name) const;
  Ptr<descr_Building> getBuildingDescriptionByName(std::string_view name) const;
  Ptr<descr_Plant> getPlantDescriptionByName(std::string_view name) const;
  Ptr<descr_Plant> getPlantDescriptionByDetailName(std::string_view name) const;
  Ptr<descr_MissionText> getMissionTextById(int id) const;
  Ptr<descr_shopItem> getShopItemByCode(int id) const;
  Ptr<descr_shopItem> getShopItemByName(std::string_view nm) const;
  Ptr<descr_shopItem> getShopItemByShopId(std::string_view shopid) const;
  Ptr<descr_shopItem> getShopItemHavingId(std::string_view shopid) const;  ///< also by its discounted product
  std::vector<Ptr<descr_shopItem>> getListOfShopItemsByTab(int tab) const;
  Ptr<descr_Action> getActionByName(std::string_view nm) const;
  Ptr<descr_Action> getActionByShopId(std::string_view shopid) const;
  Ptr<descr_Achievement> getAchievementByStoreId(std::string_view id) const;
  Ptr<descr_Achievement> getAchievementById(int id) const;
  Ptr<pi_CannonGlobal> getSaveCannonById(int id) const;  ///< by the cannon's unique id
  Ptr<sav_Bonus> getBonusByCode(int id) const;
  /// 100 is the industrial centre, others are minor laboratories; none outside the city.
  Ref<zn_Building> getBuildingByBuildingId(int buildingid) const;

  Ptr<descr_Techs> getTechById(int id) const;
  Ptr<descr_Techs> getTechByDetailName(std::string_view detname) const;  ///< not the first of a line
  /// The codes of all cannon lines that have techs.
  const std::vector<std::string>& getTechLines();
  /// The techs of a line, its first one in front.
  std::vector<Ptr<descr_Techs>> getTechListByLine(std::string_view line) const;
  /// The chain that goes on from a tech, each step followed by its twin.
  std::vector<Ptr<descr_Techs>> getTechListByBaseTech(const Ptr<descr_Techs>& basetech) const;

 private:
  void initEnter(bool getStringsFromFirstScene);

  std::vector<std::string> lines_of_techs;
  bool initialized_xmldata = false;
};
