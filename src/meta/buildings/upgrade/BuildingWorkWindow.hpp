#pragma once
// What the build and the upgrade window share: they show what a building's next level takes, and start the
// work. The profile's timed progress ends it.
#include "engine/ui/widgets.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class HousePicture;
class descr_BuildingUpgrade;
class gui_UpgradeResourcePlank;
class zn_Building;

class BuildingWorkWindow : public gui_windInterfaceWindow {
 public:
  CLASS(BuildingWorkWindow, gui_windInterfaceWindow)
  FIELD(Ref<loc_DynamicText>, description);
  FIELD(Ref<HousePicture>, house);
  FIELD(Ref<Button>, button_build);
  /// With room for one, two and three resources. Those of the desktop lack the time.
  FIELD(std::vector<Ref<gui_UpgradeResourcePlank>>, resources);
  FIELD(std::vector<Ref<gui_UpgradeResourcePlank>>, resources_steam);
  STATE(Ref<gui_UpgradeResourcePlank>, curresources);  ///< none at the last level
  Ref<zn_Building> building;

  void loadInfoAndShow(zn_Building*, bool immediately);
  virtual void startWork();
  ACTION(startWork)

  void initializeButtonView() override;
  void expandTutorialStep(TutorialStep*) override;
  void frame() override;

 protected:
  /// The kind's share of the filling; `next` is none at the last level.
  virtual void fill(const descr_BuildingUpgrade* /*next*/) {}
  /// The building is shown as it stands.
  virtual int levelPictured() const;
  virtual const char* tutorialEvent() const { return ""; }

 private:
  void showNeeds();
  bool demandNeeds(const descr_BuildingUpgrade&) const;

  // What was shown. The shop opens above this window, and a work may end behind it.
  int shownLevel_ = 0;
  std::array<float, 5> shownMeans_{};
};
