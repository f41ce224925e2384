#pragma once
// The battle's pause, with its options.
#include "battle/hud/windows/gui_battleScreen.hpp"
#include "engine/ui/widgets.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class MainMenuSlider;

class gui_battleOptionsScreen : public gui_battleScreen, public qv7_YesNoHandler {
 public:
  CLASS(gui_battleOptionsScreen, gui_battleScreen)
  FIELD(Ref<MainMenuSlider>, slider_music);
  FIELD(Ref<MainMenuSlider>, slider_sound);
  FIELD(Ref<Button>, button_resume);
  FIELD(Ref<Button>, button_quit);
  FIELD(Ref<Object>, autopause_checked);  ///< the battle pauses when the window loses focus

  void initialize();
  void onResumeClick();  ///< also by the key that opened it
  void onQuitClick();
  void YesNoResult(int result) override;
  void onMusicSliderClick();  ///< a press on the bar
  void onSoundSliderClick();
  void onAutoPauseClick();
  ACTION(onResumeClick)
  ACTION(onQuitClick)
  ACTION(onMusicSliderClick)
  ACTION(onSoundSliderClick)
  ACTION(onAutoPauseClick)

 protected:
  void onHidden() override;
};
