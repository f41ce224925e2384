#pragma once
// The saved state of one player. The names of its fields are the format of the save file, so they never
// change; a new field takes its default from here when an older file lacks it.
#include "gamedata/Medal.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/saves/zn_queueWindDescriptor.hpp"

class descr_Action;
class quest_Description;

class SavesProfile {
 public:
  CLASS(SavesProfile)
  static constexpr int currentVersion = 21;
  /// The ids of `enemies.xml` run from 0 to one below this. Raise it for a new enemy; older files still load.
  static constexpr int enemyKinds = 45;
  using Zones = std::array<Ptr<sav_GlZone>, 15>;

  FIELD(int, saveVersion) = currentVersion;
  FIELD(bool, active) = false;
  FIELD(int, levelIndex) = 0;
  FIELD(Ptr<sav_MisRandom>, randomtestmission);
  FIELD(vec3, gm_targetpos);  ///< where the global map's camera is to go
  FIELD(bool, gm_smoothmoving) = false;
  FIELD(vec3, cm_targetpos);  ///< the same in the city
  FIELD(bool, cm_smoothmoving) = false;
  FIELD(int, current_tutorial) = 0;
  FIELD(int, current_tutorial_step) = 0;
  FIELD(float, cashTotal) = 0;
  FIELD(Ptr<PlayerInfo>, player);
  FIELD(Ptr<sav_Building>, armory);
  FIELD(Ptr<sav_Building>, storage);
  FIELD(Ptr<sav_Building>, industrial_center);
  FIELD(Ptr<sav_Building>, fuelfactory);
  FIELD(Ptr<sav_Building>, middleGold);
  FIELD(Ptr<sav_Building>, highGold);
  FIELD(Ptr<sav_Building>, railGold);
  FIELD(Ptr<sav_Building>, train_station);
  FIELD(Ptr<sav_Building>, carrier);
  FIELD(Ptr<sav_Building>, minorlab_ec);
  FIELD(Ptr<sav_Building>, minorlab_mc);
  FIELD(Ptr<sav_Building>, minorlab_hc);
  FIELD(Ptr<sav_Building>, minorlab_sc);
  FIELD(Ptr<sav_Building>, minorlab_rc);
  FIELD(Ptr<sav_Building>, mansion);
  FIELD(Ptr<sav_TWork>, techwork);
  FIELD(Ptr<sav_BuildWork>, buildwork);
  FIELD(Ptr<sav_FuelWork>, fuelwork);
  FIELD(double, lastFuelHarvesting) = 0;
  FIELD(Ptr<sav_Zone>, zone);
  FIELD(Zones, global_zones);  ///< by zone id
  FIELD(std::vector<Ptr<sav_GMFactory>>, factories);
  FIELD(std::vector<Ptr<sav_Quest>>, quest);
  FIELD(std::vector<Ptr<sav_TRPlant>>, plant_trains);
  FIELD(std::vector<int>, finished_tutorials);
  FIELD(std::vector<int>, techs);
  FIELD(Ptr<sav_TRWork>, trainmissionwork);
  FIELD(std::vector<Ptr<sav_TRWork>>, trainworks);
  FIELD(std::vector<Ptr<sav_Gift>>, gifts);
  FIELD(std::vector<Ptr<zn_queueWindDescriptor>>, queue_windows);
  FIELD(Ptr<sav_Chr>, victor);
  FIELD(Ptr<sav_Chr>, elizabeth);
  FIELD(Ptr<sav_Chr>, vor);
  FIELD(double, lastsavedate) = 0;
  FIELD(Flags<17>, battle_tutorials) = {};  ///< those of `btut_Control::Step` that have been shown
  FIELD(double, lrg) = 0;                   ///< start of the map's generation period
  FIELD(double, dlrg) = 0;                  ///< seconds of that period carried over
  FIELD(bool, flag_rails) = false;          ///< the map is to show new rails
  // Story events of the map (wall, laser, city): 0 not yet due, 1 pending, 2 played.
  FIELD(int, event1) = 0;
  FIELD(int, event2) = 0;
  FIELD(int, event3) = 0;
  FIELD(std::vector<Ptr<sav_Ach>>, achievements);  ///< item id - 1
  FIELD(bool, autobattle_popup_shown) = false;
  FIELD(bool, game_finished) = false;
  FIELD(Flags<enemyKinds>, enemies_shown) = {};  ///< by enemy id
  FIELD(Ptr<sav_Outcome>, outcome);              ///< of the last battle, until the city settles it
  FIELD(float, maxinfinitepoints) = 0;
  FIELD(float, lastinfinitepoints) = 0;
  FIELD(std::vector<Ptr<sav_ShopBox>>, shop_boxes);
  FIELD(bool, GDRP_SHOWN) = false;  ///< the player has consented
  FIELD(std::vector<Ptr<sav_Action>>, actions);
  FIELD(bool, hadStarterPack) = false;
  FIELD(Doubles<6>,
        last_ged_action) = {};  ///< gold, ether and detail sales: end of the last, delay of the next
  FIELD(double, last_ultrapack_time) = 0;
  FIELD(bool, boughtUltraPack) = false;
  FIELD(double, last_gems_time) = 0;
  FIELD(int, action_gems_count) = 0;
  FIELD(double, last_starterpack_time) = 0;
  FIELD(double, next_gems_time) = 0;
  FIELD(bool, had_guns_pack) = false;
  FIELD(double, last_daily_pickup) = 0;  ///< a day number
  FIELD(int, daily_gift_step) = 0;
  FIELD(double, last_wheel_pickup) = 0;
  FIELD(bool, has_seen_wheel) = false;
  FIELD(bool, PreventAutoSignIng) = false;
  FIELD(bool, DontShowRateUs) = false;
  FIELD(double, lastRateUs) = 0;

  // --- new game and older files
  /// Turns the profile into a new game.
  void clear();
  /// Brings a profile of an older version up to date and saves it.
  void updateSaves();
  /// Throws when a profile that was just read is of no use to this game.
  void checkReadable() const;
  /// Gives what a stored profile lacks the values of a new game, so that the rest of the game needn't ask.
  void fillGaps();

  // --- time
  /// Completes everything that has fallen due; once per frame of the city.
  void update();
  /// After the clock was set back, no wait lasts longer than its whole length.
  void pullStampsOutOfTheFuture();
  void updateTimestamp();

  void loadPlayerInfo();

  // --- quests and what they open
  Ptr<sav_Quest> getSavedQuest(std::string_view name) const;
  Ptr<sav_Quest> saveQuest(const quest_Description&);
  bool isLaserOpened() const;
  bool isCityOpened() const;  ///< after the first battle: guns may be built and taken apart
  bool areRaidsOpened() const;
  bool areErrandsOpened() const;
  bool areFactoriesOpened() const;
  bool isMapInfoOpened() const;
  bool isBonusWindowOpened() const;
  bool isVictorSSOpened() const;
  bool isElizabethSSOpened() const;
  bool isVorSSOpened() const;
  bool isGunMSOpened() const;
  bool isBonusUnlocked(int bonuscode) const;

  // --- the city
  /// Unknown names give the industrial centre, as the city's own look-up does.
  Ptr<sav_Building> getBuildingSaveByName(std::string_view name) const;
  bool isResearchingTech(int id) const { return techwork && techwork->id == id; }
  bool isResearching() const { return bool(techwork); }
  bool isBuilding() const { return bool(buildwork); }
  Ptr<sav_BuildWork> getBuildWork() const { return buildwork; }

  // --- the global map and its trains
  Ptr<sav_GlZone> getGlobalZone(int id) const;
  int getLastOpenedZone() const;
  int maximum_train_works() const { return 3; }
  void saveFactory(Ptr<sav_GMFactory>);
  Ptr<sav_GMFactory> getFactoryByParams(int zoneid, int id) const;
  bool addTrainPlantMission(const Ptr<sav_TRPlant>&);
  Ptr<sav_TRPlant> getPlantTripUnderWay() const;  ///< the first that has not come home
  bool isTrMissionInWork(int zoneid) const { return bool(getTrMissionById(zoneid)); }
  bool isTrMissionInWorkByChar(int charctr) const { return bool(getTrMissionByChar(charctr)); }
  Ptr<sav_TRWork> getTrMissionByChar(int charctr) const;
  Ptr<sav_TRWork> getTrMissionById(int zoneid) const;

  // --- achievements, from id 1
  Ptr<sav_Ach> getSaveAchievementById(int id) const;
  /// Counts `parint` where the achievement counts, else finishes it at once; true when it is finished by
  /// this.
  bool updateAchievement(int id, int parint);

  // --- shop boxes and offers
  int addShopBox(std::string nm, int amount);
  Ptr<sav_ShopBox> getShopBoxById(int id) const;
  bool removeShopBoxById(int id);
  Ptr<sav_Action> addAction(const descr_Action&);  ///< none when it is running already
  Ptr<sav_Action> getActionSaveByName(std::string_view name) const;
  bool hasActiveActions() const { return !actions.empty(); }
  bool removeAction(Ptr<sav_Action>);
  /// Ends an offer that was bought, and notes when the next of its kind may come.
  bool removeAction(std::string_view name);

 private:
  Ptr<sav_MisRandom> createRandomTestMission() const;
  int storyEvent(std::string_view trigger, std::string_view next) const;

  // The steps of `update`.
  void refuel();
  void finishFuelWork();
  void finishResearch();
  void applyResearch(const Ptr<descr_Techs>&, const Ptr<pi_CannonGlobal>&);
  void finishTrainMissions();
  void endRests();
  void finishBuilding();
  void dropExpiredOffers();
};
