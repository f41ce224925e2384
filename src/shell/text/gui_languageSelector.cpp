/*
 * Keeps a flag picture in step with the current language and lets a list of flags change it. A
 * choice goes to LocalizationControl, the flag is then read back from there, and the list folds up
 * by playing its tween in reverse.
 */
#include "shell/text/gui_languageSelector.hpp"

#include "shell/text/LocalizationControl.hpp"

REGISTER(gui_languageSelector)

void gui_languageSelector::changeFlag() {
  auto texts = LocalizationControl::self;
  shown_ = texts ? texts->curlang : "";
  lang_image->set(shown_ == "ru_RU" ? "ru" : shown_ == "es_ES" ? "sp" : "uk");
}

/// The list of the options changes the language, too.
void gui_languageSelector::frame() {
  if (auto texts = LocalizationControl::self; texts && texts->curlang != shown_) changeFlag();
}

void gui_languageSelector::callSelector() {
  selector->setActive(true);
  selector_tween->playForward();
}

void gui_languageSelector::onLanguageSelect(std::string langname) {
  static const std::map<std::string, std::string> codes = {
      {"english", "en_EN"}, {"russian", "ru_RU"}, {"spanish", "es_ES"}};
  // An unknown name leaves the language as it is, but the list still closes.
  if (auto code = codes.find(langname); code != codes.end() && LocalizationControl::self)
    LocalizationControl::self->setNewLanguage(code->second);
  changeFlag();
  hideSelector();
}

void gui_languageSelector::hideSelector() {
  // Listened to just for the way back: the same tween also runs on opening, and its end would then
  // switch the list off.
  selector_tween->finished.add(this, &gui_languageSelector::afterTweenHiding);
  selector_tween->playReverse();
}

void gui_languageSelector::afterTweenHiding() {
  selector_tween->finished.remove(this, &gui_languageSelector::afterTweenHiding);
  selector->setActive(false);
}
