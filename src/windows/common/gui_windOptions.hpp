#pragma once
// The city's options: volumes, language, and the ways out.
#include "windows/gui_windInterfaceWindow.hpp"

class MainMenuOptionsPopup;
class MainMenuSlider;

class gui_windOptions : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windOptions, gui_windInterfaceWindow)
  FIELD(const Template*, prefab_variant) = nullptr;  ///< a row of the language list
  FIELD(Ref<MainMenuOptionsPopup>, popup_languages);
  FIELD(Ref<MainMenuSlider>, slider_music);
  FIELD(Ref<MainMenuSlider>, slider_sound);
  FIELD(Ref<Object>, music_bar_parent);
  FIELD(Ref<Object>, sound_bar_parent);

  FIELD(Ref<Object>, debug_group);  ///< for testers

  void onLanguagesClick();
  void onMusicSliderClick();
  void onSoundSliderClick();
  void onMainMenuClick();
  void onQuit();
  void onDebug();
  void showStatistics();
  ACTION(onLanguagesClick)
  ACTION(onMusicSliderClick)
  ACTION(onSoundSliderClick)
  ACTION(onMainMenuClick)
  ACTION(onQuit)
  ACTION(onDebug)
  ACTION(showStatistics)

  void initialize() override;

 private:
  void hideAllPopups();
  void jump(MainMenuSlider&, Object& bar);
};
