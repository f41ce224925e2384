#pragma once
// The armory briefing: which guns stand in the tower for the coming battle, and its repair. What is mounted
// lives in the player's record, so the last choice is offered again.
#include "meta/armory/loadout/gui_turretTab.hpp"
#include "meta/briefing/gui_windBeforeBattle.hpp"

namespace eng {
class Button;
class Label;
class ScrollView;
}  // namespace eng
class gui_ArmoryTowerCell;
class gui_ArmoryTurretCell;
class gui_battleBriefingAutoBattle;
class loc_DynamicText;

class gui_windArmoryBriefing : public gui_windBeforeBattle {
 public:
  CLASS(gui_windArmoryBriefing, gui_windBeforeBattle)
  STATIC(Ref<gui_windArmoryBriefing>, self);
  FIELD(std::vector<Ref<gui_ArmoryTowerCell>>, towercells);  ///< as in PlayerInfo::tow1cannons
  FIELD(TurretTabs, tabs);
  FIELD(const Template*, batarmory_turretcell) = nullptr;
  FIELD(Ref<ScrollView>, scroll_go_turrets);  ///< holds the list's cells
  FIELD(Ref<Object>, border_scroll_view);
  FIELD(Ref<loc_DynamicText>, tiptext);
  FIELD(Ref<gui_battleBriefingAutoBattle>, plank_autobattle);
  FIELD(Ref<Button>, button_next);    ///< on to the bonuses
  FIELD(Ref<Button>, button_battle);  ///< or in its place
  FIELD(Ref<Button>, button_back);
  STATE(std::vector<Ref<gui_ArmoryTurretCell>>, turretcells);  ///< one for each cannon owned
  STATE(bool, tower_disposition_changed) = false;

  // --- health and repair
  FIELD(Ref<Sprite>, towerbar);
  FIELD(Ref<Label>, tower_bar_label);
  FIELD(Ref<Button>, button_repair);
  FIELD(Ref<Object>, button_repair_text);  ///< with coin and price
  FIELD(Ref<Label>, twhealth_repair_price_text);
  FIELD(Ref<Label>, button_norepair_text);
  STATE(float, tower_bar_max) = 0;
  STATE(int, twhealth_repair_price) = 0;  ///< of a full repair, as shown

  STATE(bool, TUTORIAL_BLOCK_TOWER) = false;
  STATE(bool, TUTORIAL_BLOCK_TURRET) = false;
  STATE(bool, TUTORIAL_BLOCK_NEXT) = false;
  STATE(bool, TUTORIAL_BLOCK_PREVIOUS) = false;
  STATE(bool, TUTORIAL_BLOCK_REPAIR) = false;
  STATE(bool, TUTORIAL_BLOCK_TABS) = false;

  void selectTab(const std::string& line);
  ACTION(selectTab)
  void moveTurret(gui_ArmoryTurretCell&);  ///< into the lowest free place
  void removeTurret(gui_ArmoryTurretCell&);
  void removeTurret(gui_ArmoryTowerCell&);
  void onClickRestoreHealth();
  ACTION(onClickRestoreHealth)

  void onClickPlay() override;
  void onClickBack() override;
  void onClickAutobattle();
  void showHideButtons(bool offerBonuses);

  void initialize() override;
  void show() override;
  void refresh() override;
  void initializeButtonView() override;
  void expandTutorialStep(TutorialStep*) override;
  void clearFromTutorial() override;

 private:
  void loadInfo();
  void generateTurretCells();
  void showLine(const std::string& line);
  void loadTurrets(const std::string& line);
  void loadTower();
  void mount(gui_ArmoryTowerCell&, const Ptr<pi_CannonGlobal>&);
  void markMountedCannons();
  void showHealth();

  void handOverCannons() const;
  const char* refusal() const;
  bool leadsToBonuses() const;
  gui_ArmoryTurretCell* leaveOneCannonFree();

  std::string line_;  // of the cannons listed
};
