#pragma once
// Reports what the player does to the analytics services. Nothing is sent before the player's consent, and no
// failure out there reaches the game.
#include "services/reports/AnalyticsService.hpp"

class AnalyticsControl : public Component {
 public:
  CLASS(AnalyticsControl, Component)
  STATIC(Ref<AnalyticsControl>, self);

  // --- currencies, kinds and names of the resource events
  static constexpr const char *GA_ETHERIUM = "Etherium", *GA_GOLD = "Gold", *GA_GEMS = "Gems",
                              *GA_VICTOR_SW = "SWVictor", *GA_ELITHABET_SW = "SWElizabeth",
                              *GA_VOR_SW = "SWVor", *GA_TOWER_LASER = "SteamLaser";
  static constexpr const char *GA_RES_ITEM_REWARD = "Reward", *GA_RES_ITEM_IAP = "IAP",
                              *GA_RES_ITEM_TRAIN = "Train", *GA_RES_ITEM_ZONE = "Zone",
                              *GA_RES_ITEM_PLANT = "Plant", *GA_RES_ITEM_LABORATORY = "Laboratory",
                              *GA_RES_ITEM_BUILDING = "Building", *GA_RES_ITEM_ACTION = "Action",
                              *GA_RES_ITEM_SHOP = "Shop", *GA_RES_ITEM_QUEST = "Quest",
                              *GA_RES_ITEM_BATTLE = "Battle";

  /// The services: the engine's analytics, the one that counts resources and progress, and the social
  /// network's.
  std::unique_ptr<AnalyticsService> engine = std::make_unique<LocalAnalytics>("engine"),
                                    census = std::make_unique<LocalAnalytics>("census"),
                                    socnet = std::make_unique<LocalAnalytics>("socnet");

  ReportParameters level_start_dictionary, tutorial_step_dictionary;
  // When the shop's events were last raised; each is raised once in Constants::SHOP_EVENTS_DELAY.
  STATE(double, ENTER_SHOP_LAST) = 0;
  STATE(double, ENTER_SHOP_FUEL_LAST) = 0;
  STATE(double, ENTER_GEMS_LAST) = 0;
  STATE(double, LEAVE_SHOP_LAST) = 0;
  STATE(double, LEAVE_SHOP_GEMS_LAST) = 0;

  // --- the engine's analytics; true when the event was accepted
  bool ReportCustomEvent(std::string_view eventName, const ReportParameters& param = {});
  /// With the charges of the three strikes and the three permanent bonuses.
  bool ReportLevelStart(int id, const std::string& levelname, int Artillery, int Lightning, int Rockets,
                        bool Bonus1, bool Bonus2, bool Bonus3);
  bool ReportLevelFail(int id, const std::string& levelname, double seconds);
  bool ReportLevelComplete(int id, const std::string& levelname, double seconds);
  bool ReportLevelQuit(int id, const std::string& levelname);
  bool ReportTutorialStart(const std::string& tutname);
  bool ReportTutorialComplete(const std::string& tutname);
  bool ReportTutorialStep(const std::string& tutname, int stepid, const std::string& stepname);

  // --- resources, progress and business
  void ReportCensusResourceSource(std::string_view currency, float amount, const std::string& itemtype,
                                  const std::string& item);
  void ReportCensusResourceSink(std::string_view currency, float amount, const std::string& itemtype,
                                const std::string& item);
  void ReportCensusTutorialStart(const std::string& tutname);
  void ReportCensusTutorialEnd(const std::string& tutname);
  void ReportCensusTutorialStepStart(const std::string& tutname, const std::string& stepname);
  void ReportCensusTutorialStepFinish(const std::string& tutname, const std::string& stepname);
  /// Any status but "Complete" and "Fail" is a start. Without a level the world stands alone.
  void ReportCensusProgressionEvent(std::string_view status, const std::string& world,
                                    const std::string& level, const std::string& phase, int points);
  /// The amount is in hundredths of the currency.
  void ReportCensusBusinessEventAndroid(const std::string& currency, int amount, const std::string& itemId,
                                        const std::string& itemType, const std::string& cartType,
                                        const std::string& receipt, const std::string& signature);

  // --- the social network's events
  void ReportSocnetGenericEvent(std::string_view eventName, float numberToSum,
                                const ReportParameters& params = {});
  void ReportSocnetEventTutorial(float tutorial_index, const ReportParameters& parameters);
  void ReportSocnetEventFinishedLastTutorial();
  void ReportSocnetPurchase(float amount, const std::string& currency, const ReportParameters& parameters);

  void created() override;
  void frame() override;
  void onPause(bool paused) override;

 private:
  void activateSocnet();
  bool active_ = false;  // the social network knows that the game runs
};
