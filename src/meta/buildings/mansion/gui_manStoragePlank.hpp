#pragma once
// The drawer of big parts, a line for each family of guns.
#include "meta/buildings/mansion/gui_windMansion.hpp"
#include "shell/text/loc_Text.hpp"

class gui_manStorageDetail : public Component {
 public:
  CLASS(gui_manStorageDetail, Component)
  UP(Ref<gui_windMansion>, window);
  FIELD(Ref<Sprite>, back);
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<Label>, count_label);
  STATE(std::string, detName);

  void initialize(std::string name);
  void onClick();
  void onGotoClick() { window->onGotoClick(detName); }
  ACTION(onClick)
  ACTION(onGotoClick)
};

class gui_manStorageDetailsLine : public Component {
 public:
  CLASS(gui_manStorageDetailsLine, Component)
  FIELD(std::string, details_name_sign);  ///< the M of "detM1"
  void initialize();
};

class gui_manStoragePlank : public MansionPage {
 public:
  CLASS(gui_manStoragePlank, MansionPage)
  FIELD(Ref<loc_DynamicText>, total_amount);
  FIELD(Ref<loc_DynamicText>, total_spent);
  FIELD(Ref<loc_DynamicText>, total_produced);

  /// The icon's name is the code of its family.
  void onTurretIconClick(std::string line);
  ACTION(onTurretIconClick)

 private:
  void initialize() override;
};
