#pragma once
// One question in several looks: buy this, quit, back to the menu, keep these settings, sign out.
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/ui/widgets.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class descr_Action;
class descr_shopItem;
class loc_DynamicText;

class gui_windYesNoBuyExit : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windYesNoBuyExit, gui_windInterfaceWindow)
  enum Type : int {
    BuyItem,  ///< the window buys the item itself
    Quit,
    Other,  ///< whatever its template shows
    MainMenu,
    Preferences,  ///< the only one whose handler hears a no
    Buy,          ///< the handler pays
    SignOut
  };

  FIELD(Ref<Object>, container_exit);
  FIELD(Ref<Object>, container_buy);
  FIELD(Ref<Object>, container_prefs);
  FIELD(Ref<Object>, container_signout);
  FIELD(Ref<Button>, btn_ok);
  FIELD(Ref<Button>, btn_no);
  FIELD(Ref<Label>, price);
  FIELD(Ref<Sprite>, money_ico);
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<Sprite>, box_icon);
  FIELD(Ref<Sprite>, box_icon_head);
  FIELD(Ref<Sprite>, icon_action_gold);
  FIELD(Ref<Sprite>, icon_action_etherium);
  FIELD(Ref<Sprite>, icon_action_details);
  FIELD(Ref<Object>, icon_action_guns);
  FIELD(Ref<Object>, icon_add_store);
  FIELD(Ref<loc_DynamicText>, buy_text);
  FIELD(Ref<Label>, current_cash_label);  ///< all the player's gems
  STATE(int, windowType) = BuyItem;       ///< set before `initialize`
  Ref<qv7_YesNoHandler> handler;
  Ptr<descr_shopItem> description;
  Ptr<descr_Action> action;

  /// A price of -1 is the listed one.
  void loadInfoBuy(const Ptr<descr_shopItem>&, Ref<qv7_YesNoHandler>, float additional_price);
  void loadInfoBuy(const Ptr<descr_Action>&, Ref<qv7_YesNoHandler>, float additional_price);
  void onYesClick();
  void onNoClick();
  ACTION(onYesClick)
  ACTION(onNoClick)

  void initialize() override;
  void initializeButtonView() override;
  void refresh() override;  ///< the shop may have lain over the question
  void handleHotKey(const HotKey&) override;

 private:
  void ask(const std::string& name, const std::string& currency, const std::string& cost);
  void answer(int result);
  void buyItem();
};
