/*
 * Decides by platform which pictures a button shows at rest, under the pointer and pressed, and
 * builds the picture names of big buttons from their style.
 */
#include "windows/buttons/buttonLook.hpp"

#include "shell/Utilities.hpp"

void setButtonLook(Button& button, const std::string& normal, const std::string& lit) {
  if (Utilities::isPC())
    button.setPictures(normal, lit, normal);
  else
    button.setPictures(normal, "", lit);
}

std::string bigButtonPicture(const std::string& style, bool lit) {
  if (!lit) return "main_btn_big_" + style + "_LR48";
  // Lit, "s5" gives "main_btn_bigl_s5_on_LR48" and "s3" gives "main_btn_big_s3_on_LR48".
  return (style == "s5" ? "main_btn_bigl_" : "main_btn_big_") + style + "_on_LR48";
}

void setBigButtonLook(Button& button, const std::string& style) {
  setButtonLook(button, bigButtonPicture(style, false), bigButtonPicture(style, true));
}

void setLookByPlatform(std::initializer_list<Button*> buttons) {
  // A button without a hover picture is left alone, as it has no lit picture to hand over.
  for (auto* button : buttons)
    if (!button->hover.empty()) setButtonLook(*button, button->normal, button->hover);
}
