#pragma once
// The flag of the current language, and a list of flags to change it.
#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"

class gui_languageSelector : public Component {
 public:
  CLASS(gui_languageSelector, Component)
  FIELD(Ref<Sprite>, lang_image);
  FIELD(Ref<Object>, selector);  ///< the list
  FIELD(Ref<TweenScale>, selector_tween);

  void callSelector();
  void hideSelector();
  void afterTweenHiding();
  /// "english", "russian" or "spanish".
  void onLanguageSelect(std::string langname);
  ACTION(callSelector)
  ACTION(onLanguageSelect)
  void changeFlag();

  void start() override { changeFlag(); }
  void frame() override;

 private:
  std::string shown_;  // the language of the flag
};
