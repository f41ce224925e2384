/*
 * Sets the message's text by its id before the window is shown, and gives the button its "s3"
 * look.
 */
#include "windows/common/gui_windMessage.hpp"

#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"

REGISTER(gui_windMessage)

void gui_windMessage::showMessage(const std::string& textid) {
  message_text->initialize(textid);
  show();
}

void gui_windMessage::initializeButtonView() { setBigButtonLook(*button_ok, "s3"); }
