#pragma once
// The city's window manager: it makes windows by the names of their templates, keeps the open ones in order
// and tells of their coming and going. It also holds the documents of the city scene. The show operations
// stand in the files beside this one, by the part of the game that they belong to.
#include "engine/engine.hpp"

class LevelDecriptor;
class LevelManager;
class TowerThrowAnimation;
class TrainMission;
class descr_Action;
class descr_shopItem;
class gm_Factory;
class gm_Main;
class gm_TrainMission;
class gm_ZoneButton;
class gui_Authors;
class gui_windArmoryCarrier;
class gui_windCurtain;
class gui_windDialog;
class gui_windInterfaceWindow;
class pi_CannonGlobal;
class quest_Description;
class qv7_YesNoHandler;
class sav_ShopBox;
class zn_Building;
class zn_Level;
class zn_queueWindDescriptor;

class zn_ScreensControl : public Component {
 public:
  CLASS(zn_ScreensControl, Component)
  using Window = Ref<gui_windInterfaceWindow>;
  STATIC(Ref<zn_ScreensControl>, self);
  FIELD(TextAsset, questsxml);
  FIELD(TextAsset, dialogxml);
  FIELD(TextAsset, shopitemxml);
  FIELD(TextAsset, zoneobjectxml);
  FIELD(TextAsset, itemsxml);
  FIELD(TextAsset, techsnbuilds);
  FIELD(TextAsset, cannons);
  FIELD(TextAsset, templates);
  FIELD(TextAsset, ideas);
  FIELD(TextAsset, missions_texts);
  FIELD(TextAsset, enemies);
  FIELD(TextAsset, localization_texts);
  FIELD(TextAsset, zones_texts);
  FIELD(TextAsset, actionsasset);
  FIELD(TextAsset, tutorials);
  FIELD(TextAsset, achievements_xml);
  FIELD(Ref<gui_windArmoryCarrier>, armory_carrier_window);  ///< the one window that lives in the scene
  FIELD(Ref<gui_windCurtain>, curtain);
  STATE(Ref<gui_Authors>, authors_panel);
  STATE(std::vector<Window>, openedWindows);  ///< in the order of opening
  STATE(int, maxpanel) = 2;                   ///< depth of the next quest-complete window
  STATE(bool, tower_throw_showed) = false;    ///< Hortense is being thrown into a battle
  Ref<zn_Level> level;

  void initialize(zn_Level*);
  void created() override { self = this; }

  // --- making windows. The object of a new one bears the name that events and tutorials know it by.
  Ref<Object> createView(std::string_view name);  ///< none for a name that is not in the catalogue
  Window createWindow(std::string_view name);
  /// A new window as its own class, for those that are told something before `initialize`.
  template <class W>
  Ref<W> create(std::string_view name) {
    return createView(name)->getBelow<W>();
  }
  /// A new window, initialized, to be filled and then `put` on screen.
  template <class W>
  Ref<W> open(std::string_view name) {
    auto window = create<W>(name);
    window->initialize();
    return window;
  }
  static Window put(const Window&, bool immediately = false);
  Window showPlain(std::string_view name, bool immediately = false);  ///< one that needs no filling

  // --- the open windows, by the names of their objects
  void addWindow(gui_windInterfaceWindow*);
  void removeWindow(gui_windInterfaceWindow*);
  void recalculateWindowsDepth();
  Window getWindowOnScreen(std::string_view name) const;
  bool isOnScreen(std::string_view name) const { return getWindowOnScreen(name); }
  Window getTopWindow() const;
  bool hasWindowsOnScreen() const { return !openedWindows.empty(); }
  void closeAllWindows(const std::vector<std::string>& keep = {});
  void refreshWindows();

  // --- what others listen to
  Event<gui_windInterfaceWindow*, const std::string&> onWindowOpen;  ///< it is fully open
  Event<const std::string&> onStartWindowOpening;
  Event<gui_windInterfaceWindow*, const std::string&> onStartWindowsClose;
  Event<const std::string&> onWindowClose;  ///< it is gone
  Event<> onItemsTableUpdate;               ///< the player's items changed
  Event<int, gui_windInterfaceWindow*> onChestOpens;
  void callEventOpen(gui_windInterfaceWindow* sender, const std::string& name);
  void callEventOnStartWindowOpening(const std::string& name) { onStartWindowOpening(name); }
  void callEventOnStartWindowsClose(gui_windInterfaceWindow* sender, const std::string& name) {
    onStartWindowsClose(sender, name);
  }
  void callEventClose(const std::string& name) { onWindowClose(name); }
  void callEventDelegateItemsTableUpdated() { onItemsTableUpdate(); }
  void callEventChestOpened(int number, gui_windInterfaceWindow* window) { onChestOpens(number, window); }

  // --- common windows
  Window showMessage(const std::string& textid, bool immediately = false);
  /// The handler hears the answer of the kinds that have one. A price of -1 is that of the item.
  Window showYesNoBuyExit(int type, const Ptr<descr_shopItem>&, Ref<qv7_YesNoHandler>,
                          bool immediately = false, float additional_price = -1);
  Window showYesNoBuyAction(const Ptr<descr_Action>&, Ref<qv7_YesNoHandler>, bool immediately = false,
                            float additional_price = -1);
  void showOptions();
  ACTION(showOptions)
  void showEULA() { showPlain("EULA"); }
  void showRateUs() { showPlain("RateUs"); }
  void showDebugWindow() { showPlain("debugwindow"); }
  void showStatisticsWindow() { showPlain("statisticwindow"); }
  void showCurtain(float waiting_time, bool industrialUpdate, bool firstUpdate, bool immediately);
  void hideCurtain();
  void quitApplication();

  // --- Queue: what waits for a quiet moment
  static std::vector<Ptr<zn_queueWindDescriptor>>& queueWindows();
  void addWindowToQueue(Ptr<zn_queueWindDescriptor>);
  bool hasWindowInQueue(const zn_queueWindDescriptor&) const;
  bool hasWindowsInQueue() const { return !queueWindows().empty(); }
  void removeWindowFromQueueAt(size_t index);
  void vUpdate();  ///< opens one of them at most; once a frame

  // --- Quests
  Ref<gui_windDialog> dialogwindow;  ///< the last one opened
  Window showQuestWindow(const Ptr<quest_Description>&, bool immediately = false);
  Window showQuestComplete(const Ptr<quest_Description>&, bool immediately = false);
  /// With an entry of the queue, its quest goes on when the dialog has ended.
  void showDialog(const std::string& name, const Ptr<zn_queueWindDescriptor>& entry,
                  bool immediately = false);

  // --- Missions: into a battle and back
  Ptr<LevelDecriptor> activeLevel;          ///< the mission being briefed
  void showBriefieng(LevelManager* point);  ///< without a point, of the mission being briefed
  void showArmoryBriefieng();
  void showBonuses();
  void showBriefingAgain() { showBriefieng(nullptr); }
  /// What one of these three windows hangs on the end of its fade.
  using Switch = void (zn_ScreensControl::*)();
  static constexpr Switch delArmoryToBrief = &zn_ScreensControl::showBriefingAgain,
                          delBonusToBrief = delArmoryToBrief,
                          delBriefToArmory = &zn_ScreensControl::showArmoryBriefieng,
                          delBonusToArmory = delBriefToArmory,
                          delArmoryToBonus = &zn_ScreensControl::showBonuses,
                          delBriefToBonus = delArmoryToBonus;
  void deactivateGameCameras();
  void showTowerThrowAnimation();
  void loadMission(bool fade);
  void loadActualMission();
  /// Settles the mission just won; a given one is only shown.
  Window finishMission(bool immediately, const Ptr<LevelDecriptor>& shownOnly = nullptr);
  void finishMissionFast();
  void finishMissionAutobattle();
  void finishMissionInfinite();

  // --- Map
  void showGlobalMap(bool byPlayer = false);
  void hideGlobalMap();
  Window showZoneOpen(gm_ZoneButton*, bool immediately = false);
  void showFactoryWindow(gm_Factory*);
  void showOpenTrainMission(gm_TrainMission*);

  // --- Armory
  Window showCarrierArmory();
  Window showCarrierArmoryImmediately();
  Window showCarrierArmoryImmediatelyTech(int cannonId);
  Window showCarrierWindow(bool immediately = false);
  Window showDisassemblingTurret(bool immediately, const Ptr<pi_CannonGlobal>&);
  Window showGunShop(bool immediately = false);

  // --- Buildings
  Window showBuildWindow(zn_Building*, bool immediately = false);
  Window showUpgradeBuilding(zn_Building*, bool immediately = false);
  Window showCharacterSelect(TrainMission*, bool immediately = false);
  void showFuelFactory();
  void showNewLevel(int reached);

  // --- Mansion
  void showMansion(int starttab);

  // --- Shop
  enum ShopTab { SalesTab = 0, GemsTab = 1, ResourcesTab = 3, FuelTab = 5 };
  /// With a message it tells what is missing.
  void showMainShop(int starttab, bool withMessage = false, const std::string& textid = "");
  /// Pays what the box holds and shows it being opened. Callers save.
  Window openShopBox(const Ptr<sav_ShopBox>&);
  void showCongratulationForBuy(const Ptr<descr_shopItem>&, int amount);
  void showEveryDayGift();
  void showHappinessWheel();

 private:
  void openQueuedWindow();
  void openPopUp();
  bool hasStorePage_ = false;  // otherwise there is nowhere to leave a rating
};
