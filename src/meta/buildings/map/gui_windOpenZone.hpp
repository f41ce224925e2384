#pragma once
// Sells a zone of the map, once the player's level allows it.
#include "engine/draw/label.hpp"
#include "engine/ui/widgets.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class MapPeek;
class gm_ZoneButton;
class loc_DynamicText;

class gui_windOpenZone : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windOpenZone, gui_windInterfaceWindow)
  FIELD(Ref<loc_DynamicText>, zonetitle);
  FIELD(Ref<loc_DynamicText>, zonedescription);
  FIELD(Ref<MapPeek>, peek);
  FIELD(Ref<Label>, goldprice);
  FIELD(color, basic);
  FIELD(color, redunavaiable);
  FIELD(Ref<Button>, button_explore);
  FIELD(Ref<Object>, notAvaiablePlate);  ///< in the button's place while the level is too low
  FIELD(Ref<loc_DynamicText>, notAvaiableText);
  STATE(Ref<gm_ZoneButton>, z);

  void loadLevelInfo(gm_ZoneButton*);
  void buyNewZone();
  ACTION(buyNewZone)

  void initializeButtonView() override;
  void expandTutorialStep(TutorialStep*) override;
  void refresh() override;  ///< the price may be met now
};
