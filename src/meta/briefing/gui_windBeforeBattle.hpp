#pragma once
// The base of the three windows between the map and a battle: briefing, armory and bonuses. They work on the
// mission that the window manager holds, and each of them is left exactly once.
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

class gui_windBeforeBattle : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windBeforeBattle, gui_windInterfaceWindow)
  FIELD(Ref<Object>, winnow_button);  ///< for testers

  virtual void onClickPlay() = 0;
  ACTION(onClickPlay)
  virtual void onClickBack() { onClickClose(); }
  ACTION(onClickBack)
  virtual void onClickPlayInstant();  ///< wins without a battle
  ACTION(onClickPlayInstant)

  void initialize() override;
  void onClickClose() override;  ///< gives the mission up
  void onEmptySpaceClick() override;
  void handleHotKey(const HotKey&) override;

 protected:
  static LevelDecriptor& mission();
  /// The next window opens when this one has faded.
  void switchTo(zn_ScreensControl::Switch next);
  void goToBattle();
  /// For a mission that is settled without a battle: it becomes the one being played, and its fuel is taken.
  void skipBattle();
};
