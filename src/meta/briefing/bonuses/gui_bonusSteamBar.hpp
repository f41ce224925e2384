#pragma once
// The steam that Hortense takes into the battle, and the button that fills one more can.
#include "meta/briefing/bonuses/BonusOffer.hpp"

class gui_battleSteamCan;

class gui_bonusSteamBar : public BonusOffer {
 public:
  CLASS(gui_bonusSteamBar, BonusOffer)
  FIELD(std::vector<Ref<gui_battleSteamCan>>, cans);
  FIELD(Ref<Object>, container_buy_some);  ///< what the button says: one of the two
  FIELD(Ref<Object>, container_use_some);
  FIELD(Ref<Label>, amount_of_bonuses);
  FIELD(Ref<Label>, amount_of_barrels);
  STATE(int, maxbarrels) = 0;

  void initialize();
  void redraw();
  void refill(int steam);
  void onBtnClick();
  ACTION(onBtnClick)
  void onHelpClick() { showHelp("bonus_eye_description"); }
  ACTION(onHelpClick)
  void YesNoResult(int result) override;

 private:
  bool usesOwnCan() const;
};
