#pragma once
// The city's window manager: it makes windows by the names of their templates, keeps the open ones in order
// and tells of their coming and going. It also holds the documents of the city scene.
#include "engine/engine.hpp"

class descr_Action;
class descr_shopItem;
class gui_windArmoryCarrier;
class gui_windInterfaceWindow;
class qv7_YesNoHandler;
class sav_ShopBox;
class zn_queueWindDescriptor;

class zn_ScreensControl : public Component {
 public:
  CLASS(zn_ScreensControl, Component)
  using Window = Ref<gui_windInterfaceWindow>;
  STATIC(Ref<zn_ScreensControl>, self);
  FIELD(TextAsset, questsxml);
  FIELD(TextAsset, dialogxml);
  FIELD(TextAsset, shopitemxml);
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
  FIELD(TextAsset, achievements_xml);
  FIELD(Ref<gui_windArmoryCarrier>, armory_carrier_window);
  STATE(std::vector<Window>, openedWindows);  ///< in the order of opening
  STATE(bool, tower_throw_showed) = false;    ///< Hortense is being thrown into a battle

  // --- windows. Names are those of their objects.
  Window createWindow(std::string_view name);  ///< from the template of that name; none for an unknown one
  void addWindow(gui_windInterfaceWindow*);
  void removeWindow(gui_windInterfaceWindow*);
  bool isOnScreen(std::string_view name) const;
  Window getTopWindow() const;
  bool hasWindowsOnScreen() const { return !openedWindows.empty(); }

  // --- what others listen to
  Event<gui_windInterfaceWindow*, const std::string&> onWindowOpen;  ///< it is fully open
  Event<const std::string&> onStartWindowOpening;
  Event<gui_windInterfaceWindow*, const std::string&> onStartWindowsClose;
  Event<const std::string&> onWindowClose;  ///< it is gone
  Event<> onItemsTableUpdate;               ///< the player's items changed
  void callEventOpen(gui_windInterfaceWindow* sender, const std::string& name) { onWindowOpen(sender, name); }
  void callEventOnStartWindowsClose(gui_windInterfaceWindow* sender, const std::string& name) {
    onStartWindowsClose(sender, name);
  }
  void callEventClose(const std::string& name) { onWindowClose(name); }
  void callEventDelegateItemsTableUpdated() { onItemsTableUpdate(); }

  // --- common windows
  Window showMessage(const std::string& textid, bool immediately = false);
  /// The handler hears the answer of the kinds that have one. A price of -1 is that of the item.
  Window showYesNoBuyExit(int type, const Ptr<descr_shopItem>&, Ref<qv7_YesNoHandler>,
                          bool immediately = false, float additional_price = -1);
  Window showYesNoBuyAction(const Ptr<descr_Action>&, Ref<qv7_YesNoHandler>, bool immediately = false,
                            float additional_price = -1);
  void showOptions();
  ACTION(showOptions)
  /// Tells what is missing, and where to get it.
  void showMainShop(int starttab, bool withMessage, const std::string& textid);

  Window openShopBox(const Ptr<sav_ShopBox>&) { return nullptr; }
  void showCongratulationForBuy(const Ptr<descr_shopItem>&, int /*amount*/) {}
  void showDebugWindow();
  void showStatisticsWindow();

  void addWindowToQueue(Ptr<zn_queueWindDescriptor>) {}
  void quitApplication();

  void created() override { self = this; }

 private:
  void recalculateWindowsDepth();
};
