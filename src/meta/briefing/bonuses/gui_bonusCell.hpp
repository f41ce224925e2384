#pragma once
// One bonus: a permanent one, which is switched on for a battle and used up by it, or the charges of a
// strike.
#include "meta/briefing/bonuses/BonusOffer.hpp"

class LevelDecriptor;
class loc_DynamicText;

class gui_bonusCell : public BonusOffer {
 public:
  CLASS(gui_bonusCell, BonusOffer)
  FIELD(bool, isPermanent) = false;
  FIELD(Ref<Sprite>, bonus_icon);
  FIELD(Ref<loc_DynamicText>, bonus_name);
  FIELD(Ref<Label>, amoun_txt);
  FIELD(Ref<Object>, button_add);
  FIELD(Ref<Object>, ok_back);  ///< the box for the tick, with it
  FIELD(Ref<Object>, img_ok);
  FIELD(Ref<Object>, text_locked);
  STATE(bool, isActive) = false;  ///< its quest has opened it
  STATE(bool, permanent_selected) = true;
  STATE(bool, locked_selected) = false;  ///< the mission teaches it, so it comes along

  void loadBonus(const LevelDecriptor&);
  void redraw();
  void onBonusClick();
  ACTION(onBonusClick)
  void onAddMoreClick();
  ACTION(onAddMoreClick)
  void onHelpClick();
  ACTION(onHelpClick)
  void YesNoResult(int result) override;

 private:
  void takeZonePrice(int zone);
  bool canBeSwitched() const;
};
