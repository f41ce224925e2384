#pragma once
// The last window before a battle: bonuses to buy and to take along, and steam for the lamp.
#include "meta/briefing/gui_windBeforeBattle.hpp"

namespace eng {
class Button;
class Label;
}  // namespace eng
class gui_bonusCell;
class gui_bonusSteamBar;

class gui_windBriefingBonus : public gui_windBeforeBattle {
 public:
  CLASS(gui_windBriefingBonus, gui_windBeforeBattle)
  STATIC(Ref<gui_windBriefingBonus>, self);
  FIELD(std::vector<Ref<gui_bonusCell>>, bonuses);  ///< hints count them in this order
  FIELD(Ref<gui_bonusSteamBar>, steambar);
  FIELD(Ref<Button>, button_battle);
  FIELD(Ref<Button>, button_back);
  FIELD(Ref<Label>, player_cash);
  STATE(int, current_cash) = -1;

  void onClickPlay() override;
  void onClickBack() override;
  void onClickPlayInstant() override;

  void initialize() override;
  void initializeButtonView() override;
  void frame() override;
  void refresh() override;

 private:
  void takeChosenBonuses() const;
};
