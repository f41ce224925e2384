#include "windows/buttons/buttonLook.hpp"

#include "shell/Utilities.hpp"

void setButtonLook(Button& button, const std::string& normal, const std::string& lit) {
  if (Utilities::isPC())
    button.setPictures(normal, lit, normal);
  else
    button.setPictures(normal, "", lit);
}

void setBigButtonLook(Button& button, const std::string& normal, const std::string& lit) {
  constexpr const char* slices = "LR48";
  setButtonLook(button, normal + slices, lit + slices);
}

void setLookByPlatform(std::initializer_list<Button*> buttons) {
  for (auto* button : buttons)
    if (!button->hover.empty()) setButtonLook(*button, button->normal, button->hover);
}
