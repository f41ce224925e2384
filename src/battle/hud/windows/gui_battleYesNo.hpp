#pragma once
// Asks the player in battle: a plain question, or whether to buy a strike's charge.
#include "battle/hud/windows/gui_battleScreen.hpp"
#include "engine/draw/label.hpp"
#include "engine/ui/widgets.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class loc_DynamicText;

class gui_battleYesNo : public gui_battleScreen {
 public:
  CLASS(gui_battleYesNo, gui_battleScreen)
  FIELD(Ref<Button>, button_yes);
  FIELD(Ref<Button>, button_no);
  FIELD(Ref<Object>, usual_plank);  ///< the plain question
  FIELD(Ref<loc_DynamicText>, message);
  FIELD(Ref<Object>, shop_plank);          ///< the offer
  FIELD(std::vector<Ref<Object>>, icons);  ///< of the three strikes
  FIELD(Ref<loc_DynamicText>, buying_text);
  FIELD(Ref<Label>, price);
  FIELD(Ref<Object>, cur_cash_plank);  ///< what the player has
  FIELD(Ref<Label>, cur_cash_label);

  void showMessage(const std::string& textid, Ref<qv7_YesNoHandler>);
  void showBuyingMessage(int bonus, Ref<qv7_YesNoHandler>);
  void onYesClick() { answer(1); }
  void onNoClick() { answer(0); }
  ACTION(onYesClick)
  ACTION(onNoClick)

  void start() override;

 private:
  void ask(bool toBuy, Ref<qv7_YesNoHandler>);
  void answer(int result);

  Ref<qv7_YesNoHandler> handler;
};
