#pragma once
// The two kinds of cell in the armory briefing: a place in the tower, and a cannon in the list. They tell
// their window of taps and know no rules.
#include "engine/engine.hpp"

namespace eng {
class DragScroll;
class Sprite;
class Tween;
}  // namespace eng
class gui_carTurretTechIcon;
class gui_windArmoryBriefing;
class loc_DynamicText;
class pi_CannonGlobal;

class gui_ArmoryCell : public Component {
 public:
  CLASS(gui_ArmoryCell, Component)
  FIELD(Ref<Object>, lockCover);
  FIELD(Ref<Object>, guncontainer);
  FIELD(vec2, gun_room);  ///< for the cannon's picture
  STATE(Ref<gui_windArmoryBriefing>, window);
  STATE(Ptr<pi_CannonGlobal>, cannon);
  STATE(Ref<Object>, turret);  ///< its picture
  STATE(bool, isEnabled) = true;

  void initialize(gui_windArmoryBriefing*);  ///< locked, until it is given something
  virtual void enable();
  virtual void disable();
  virtual void load(const Ptr<pi_CannonGlobal>&);  ///< nothing for none
  virtual void unload();
  virtual void onCellClick() {}
  ACTION(onCellClick)
};

class gui_ArmoryTowerCell : public gui_ArmoryCell {
 public:
  CLASS(gui_ArmoryTowerCell, gui_ArmoryCell)
  FIELD(int, row) = 0;  ///< in the grid of the battle's tower
  FIELD(int, col) = 0;
  FIELD(int, column) = 0;  ///< 0 is the left side, where guns look left

  void load(const Ptr<pi_CannonGlobal>&) override;
  void onCellClick() override;
};

class gui_ArmoryTurretCell : public gui_ArmoryCell {
 public:
  CLASS(gui_ArmoryTurretCell, gui_ArmoryCell)
  FIELD(Ref<Sprite>, backSprite);
  FIELD(Ref<Object>, guntitle_back);
  FIELD(Ref<loc_DynamicText>, title);
  FIELD(Ref<loc_DynamicText>, grade);
  FIELD(Ref<Object>, techs_back);
  FIELD(std::vector<Ref<gui_carTurretTechIcon>>, tech_icons);
  FIELD(Ref<Tween>, selectedTween);
  FIELD(Ref<DragScroll>, drag_scroll_view);
  STATE(int, number) = 0;           ///< its place in the list
  STATE(bool, isSelected) = false;  ///< its cannon stands in the tower
  STATE(bool, TUTORIAL_BLOCK) = false;

  void enable() override;
  void disable() override;
  void load(const Ptr<pi_CannonGlobal>&) override;
  void unload() override;
  void onCellClick() override;
  void select();
  void deselect();

 private:
  void showParts();
};
