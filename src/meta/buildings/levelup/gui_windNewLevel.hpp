#pragma once
// Tells of a new level, of its gifts, which are paid already, and of what may be built now.
#include "engine/ui/widgets.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class descr_Building;
class descr_BuildingUpgrade;

struct nLevel_buildplate_info {
  Ptr<descr_Building> building;
  Ptr<descr_BuildingUpgrade> upgrade;  ///< none: the building itself
};

class gui_nLevelBuildPlate : public Component {
 public:
  CLASS(gui_nLevelBuildPlate, Component)
  FIELD(Ref<loc_DynamicText>, leveltxt);
  FIELD(Ref<loc_DynamicText>, buildnametxt);
  FIELD(Ref<Sprite>, sprite);
  UP(Ref<DragScroll>, dragscroll);

  void loadInfo(const nLevel_buildplate_info&);
};

class gui_windNewLevel : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windNewLevel, gui_windInterfaceWindow)
  FIELD(Ref<Label>, newLevelLabel);
  FIELD(Ref<Label>, cashamount);
  FIELD(Ref<Label>, goldamount);
  FIELD(Ref<Button>, button_ok);
  FIELD(Ref<ScrollView>, scroll_view);
  FIELD(Ref<Object>, scroll_view_for_plates);
  FIELD(Ref<Object>, with_plates);  ///< one of these two is shown
  FIELD(Ref<Object>, without_plates);
  STATE(std::vector<Ref<gui_nLevelBuildPlate>>, build_plates);

  /// What this level of the player allows for the first time; one entry a building at most.
  static std::vector<nLevel_buildplate_info> avaiable_builds(int level);
  void loadLevelInfo(int level);

  void initializeButtonView() override;
  void playWindowShowSound() override;
  void onEmptySpaceClick() override;
};
