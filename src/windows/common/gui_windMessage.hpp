#pragma once
// Tells the player something, most often why it can't be done.
#include "engine/ui/widgets.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class loc_DynamicText;

class gui_windMessage : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windMessage, gui_windInterfaceWindow)
  FIELD(Ref<loc_DynamicText>, message_text);
  FIELD(Ref<Button>, button_ok);

  void showMessage(const std::string& textid);
  void initializeButtonView() override;
};
