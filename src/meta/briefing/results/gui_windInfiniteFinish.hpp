#pragma once
// After the Long Watch: how long it lasted, and what that was worth.
#include "windows/gui_windInterfaceWindow.hpp"

namespace eng {
class Label;
}
class loc_DynamicText;

class gui_windInfiniteFinish : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windInfiniteFinish, gui_windInterfaceWindow)
  FIELD(Ref<Label>, curscore);
  FIELD(Ref<loc_DynamicText>, waves_text);
  FIELD(Ref<loc_DynamicText>, curdifficulty);
  FIELD(Ref<loc_DynamicText>, recordtext);
  FIELD(Ref<Label>, goldtext);

  /// The mission is over with this.
  void setParameters(float infpoints, float inflevel, float oldmaxpoints, int waves, int goldreward);
  void onLeaderboardButtonClicked();
  ACTION(onLeaderboardButtonClicked)
};
