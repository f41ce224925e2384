#pragma once
// The testers' window: what the device tells, and ways to have more and wait less. Lines may be written to it
// before it exists.
#include "engine/draw/label.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class gui_windDebug : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windDebug, gui_windInterfaceWindow)
  STATIC(Ref<gui_windDebug>, self);
  STATIC(std::vector<std::string>, queue);  ///< lines that wait for the window
  FIELD(Ref<Label>, deviceinfo);
  FIELD(Ref<Label>, maintext);
  // Minutes of the four jumps.
  static constexpr int time1 = 1, time5 = 5, time10 = 10, time30 = 30;

  static void setMainText(std::string txt) { queue.push_back(std::move(txt)); }
  void setText(const std::string& txt) { maintext->text += txt + "\n"; }

  void fullFuel();
  /// Everything that waits comes that many minutes nearer.
  void gotoTime(int minutes);
  void addDetails();
  void addCoal();
  void addCash();
  void addGold();
  void unlock_buildings();
  void addActionsToActive();
  void addAllUniqueDetails();
  ACTION(fullFuel)
  ACTION(gotoTime)
  ACTION(addDetails)
  ACTION(addCoal)
  ACTION(addCash)
  ACTION(addGold)
  ACTION(unlock_buildings)
  ACTION(addActionsToActive)
  ACTION(addAllUniqueDetails)

  void initialize() override;
  void frame() override;
};
