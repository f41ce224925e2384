#pragma once
// The briefing: what a mission costs and pays, who asks for it, what waits there and which guns it takes.
#include "meta/briefing/gui_windBeforeBattle.hpp"

namespace eng {
class Button;
class Label;
class Sprite;
}  // namespace eng
class descr_Item;
class gui_battleBriefingChallengePanel;
class gui_battleBriefingGun;
class gui_battleBriefingInfiniteBattlePlank;
class gui_battleBriefingRecon;
class loc_DynamicText;

class gui_windBriefingBattle : public gui_windBeforeBattle {
 public:
  CLASS(gui_windBriefingBattle, gui_windBeforeBattle)
  FIELD(Ref<loc_DynamicText>, kind_text);
  FIELD(Ref<loc_DynamicText>, zone_text);
  FIELD(Ref<Label>, expText);
  FIELD(Ref<Label>, energyText);
  FIELD(Ref<Button>, button_next);
  FIELD(Ref<Button>, button_battle);  ///< for a drill, which needs no armory

  // --- who asks: a person, or a factory that is to be freed
  FIELD(Ref<Sprite>, character_picture);
  FIELD(Ref<loc_DynamicText>, character_label);
  FIELD(Ref<Object>, factory_mission_plate);
  FIELD(Ref<Sprite>, factory_icon_detail);
  FIELD(Ref<loc_DynamicText>, factory_label_detail);

  // --- by the kind of mission
  FIELD(Ref<Object>, reward_exp_widget);
  FIELD(Ref<Object>, box_reward);
  FIELD(Ref<Object>, box3_reward);
  FIELD(Ref<Object>, unique_turret_part);
  FIELD(Ref<Object>, usual_battle_plank);
  FIELD(Ref<Object>, challenge_battle_plank);
  FIELD(Ref<gui_battleBriefingChallengePanel>, challenge_panel);
  FIELD(Ref<gui_battleBriefingInfiniteBattlePlank>, infinite_panel);

  FIELD(Ref<Object>, recon_plank);
  FIELD(std::vector<Ref<gui_battleBriefingRecon>>, reconplanks);
  FIELD(vec2, recon_pitch);
  FIELD(Ref<Object>, warning_container);  ///< beside a boss
  FIELD(std::vector<Ref<gui_battleBriefingGun>>, gun_demands);
  FIELD(Ref<Object>, demands_plank);
  FIELD(Ref<loc_DynamicText>, zone_card);  ///< in its place where any gun will do

  STATE(Ptr<LevelDecriptor>, curlevel);
  STATE(Ptr<descr_Item>, item_from_factory);

  void loadLevelInfo(Ptr<LevelDecriptor>);
  void onClickPlay() override;
  void callGunClick();  ///< off to the gunroom, to get the gun
  void showDetailTooltip();
  ACTION(showDetailTooltip)
  void onLeaderboardButtonClicked();
  ACTION(onLeaderboardButtonClicked)

  void initializeButtonView() override;
  void frame() override;
  void refresh() override;
  void expandTutorialStep(TutorialStep*) override;

 private:
  void showGiver();
  void showPanels();
  void showRecon();
  void showGunDemands();
  void hideBriefing();
};
