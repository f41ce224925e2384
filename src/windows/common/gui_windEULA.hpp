#pragma once
// The small print: terms, privacy, the player's data, and the credits.
#include "windows/gui_windInterfaceWindow.hpp"

class gui_windEULA : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windEULA, gui_windInterfaceWindow)
  void onEulaClick();
  void onPrivacyClick();
  void onGDRPClick();  ///< asks the analytics service where this player's data can be seen
  void onAuthorsClick();
  void onHideClick() { onClickClose(); }
  ACTION(onEulaClick)
  ACTION(onPrivacyClick)
  ACTION(onGDRPClick)
  ACTION(onAuthorsClick)
  ACTION(onHideClick)

 private:
  void fetchURLGdrp(const std::string& address);
  void fetchURLGdrpFailure();
  bool asking_ = false;
};
