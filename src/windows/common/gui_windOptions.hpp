#pragma once
// The city's options: volumes, language, medals, the small print, and the ways out.
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class MainMenuOptionsPopup;
class MainMenuSlider;
class gui_languageSelector;

class gui_windOptions : public gui_windInterfaceWindow, public qv7_YesNoHandler {
 public:
  CLASS(gui_windOptions, gui_windInterfaceWindow)
  FIELD(const Template*, prefab_variant) = nullptr;  ///< a row of the language list
  FIELD(Ref<MainMenuOptionsPopup>, popup_languages);
  FIELD(Ref<MainMenuSlider>, slider_music);
  FIELD(Ref<MainMenuSlider>, slider_sound);
  FIELD(Ref<Object>, music_bar_parent);
  FIELD(Ref<Object>, sound_bar_parent);
  FIELD(Ref<gui_languageSelector>, language_selector);
  FIELD(Ref<Object>, button_medals);
  FIELD(Ref<Object>, button_signin);
  FIELD(Ref<Object>, button_terms);
  FIELD(Ref<Object>, button_mainmenu);
  FIELD(Ref<Object>, button_quit);
  FIELD(Ref<Object>, debug_window);  ///< the controls for testers

  void onLanguagesClick();
  void onMusicSliderClick();
  void onSoundSliderClick();
  void onLanguageSelectorClick();
  void onEULAClick();
  void onAchievementsClick();
  void onSignInOutClick();
  void onMainMenuClick();
  void onQuitClick();  // not onQuit: every component hears that one when the game ends
  ACTION(onLanguagesClick)
  ACTION(onMusicSliderClick)
  ACTION(onSoundSliderClick)
  ACTION(onLanguageSelectorClick)
  ACTION(onEULAClick)
  ACTION(onAchievementsClick)
  ACTION(onSignInOutClick)
  ACTION(onMainMenuClick)
  ACTION(onQuitClick)
  void YesNoResult(int result) override;  ///< to signing out

  // --- for testers
  void onDebug();
  void showStatistics();
  void onHideClick();
  void clearSaves();
  void onVKClick();
  ACTION(onDebug)
  ACTION(showStatistics)
  ACTION(onHideClick)
  ACTION(clearSaves)
  ACTION(onVKClick)

  void initialize() override;

 private:
  void hideAllPopups();
  void jump(MainMenuSlider&, Object& bar);
};
