#pragma once
// Puts up a building on its empty plot.
#include "meta/buildings/upgrade/BuildingWorkWindow.hpp"

class gui_windBuildWindow : public BuildingWorkWindow {
 public:
  CLASS(gui_windBuildWindow, BuildingWorkWindow)
  FIELD(bool, TUTORIAL_BUILD) = false;  ///< nothing is built while a tutorial runs
  FIELD(Ref<loc_DynamicText>, windowtitle);

  void startWork() override;

 private:
  void fill(const descr_BuildingUpgrade*) override;
  int levelPictured() const override;  ///< what will stand there, and not the bare plot
  const char* tutorialEvent() const override { return "build_ok"; }
};
