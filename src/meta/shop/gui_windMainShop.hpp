#pragma once
// The shop: a row of tabs, and a plank of goods for each.
#include "windows/gui_windInterfaceWindow.hpp"

class descr_shopItem;
class gui_shopPlank;
class gui_shopTab;
class loc_DynamicText;

class gui_windMainShop : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windMainShop, gui_windInterfaceWindow)
  FIELD(std::vector<Ref<gui_shopTab>>, tabs);  ///< by number
  FIELD(Ref<Object>, tabs_go);
  FIELD(Ref<Object>, message_container);
  FIELD(Ref<loc_DynamicText>, message_text);
  FIELD(std::vector<Ref<gui_shopPlank>>, shop_planks);
  STATE(int, currentTab) = -1;
  STATE(std::string, message);
  STATE(bool, showing_message) = false;      ///< it says what is missing, and shows only that
  STATE(bool, HAS_CLICKED_ON_ITEM) = false;  ///< something was bought for gems
  STATE(bool, HAS_CLICKED_ON_GEMS) = false;  ///< a gem pack's button was pressed

  void showAddMessage(const std::string& textid);  ///< before `initialize`
  void initialize() override;
  void selectTab(int n);
  void onTabClick(int n);
  ACTION(onTabClick)
  void DeactivateAllPlanks();
  void loadTabInfo();
  /// The player has what was missing: a shop that was opened for this closes.
  void callActionOnFinishBuy();
  void onClickClose() override;
  void deleteFromArray() override;

 private:
  void reportLeavingGems() const;
};
