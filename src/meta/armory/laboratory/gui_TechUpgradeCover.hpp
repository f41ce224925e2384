#pragma once
// The laboratory half of the armory window: a research line for each family, of which that of the selected
// gun is shown.
#include "engine/engine.hpp"
#include "engine/ui/layout.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class TechNode;
class gui_labTechsCover;
class gui_windArmoryCarrier;
class loc_DynamicText;
class pi_CannonGlobal;

class gui_TechUpgradeCover : public Component {
 public:
  CLASS(gui_TechUpgradeCover, Component)
  UP(Ref<gui_windArmoryCarrier>, wind);
  FIELD(const Template*, lab_techlist) = nullptr;
  FIELD(Ref<Panel>, techpanel);
  FIELD(Ref<ScrollView>, scroll_view);
  FIELD(Ref<loc_DynamicText>, buildingname);
  STATE(Ptr<pi_CannonGlobal>, cannon);
  STATE(std::vector<Ref<gui_labTechsCover>>, techlines);
  STATE(Ref<gui_labTechsCover>, curTechs);

  void prepareVars();  ///< makes the lines; once
  void initialize(const Ptr<pi_CannonGlobal>&);
  void Redraw();
  void scrollToFrontier();  ///< brings the gun's next step into the middle
  void startLabWork(TechNode&);
};

class gui_windLaboratory : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windLaboratory, gui_windInterfaceWindow)
};
