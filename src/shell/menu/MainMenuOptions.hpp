#pragma once
// The desktop's options: window, full screen, frame lock, language and volumes.
#include "engine/ui/widgets.hpp"
#include "shell/menu/MainMenuOptionsPopup.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class MainMenuController;
class MainMenuSlider;

class MainMenuOptions : public Component, public qv7_YesNoHandler {
 public:
  CLASS(MainMenuOptions, Component)
  FIELD(const Template*, prefab_variant) = nullptr;  ///< a row of the lists
  FIELD(Ref<TweenAlpha>, tween_alpha);
  FIELD(Ref<MainMenuOptionsPopup>, popup_resolutions);
  FIELD(Ref<Object>, resolutions_go);  ///< the choice of the window's size; none in full screen
  FIELD(Ref<MainMenuOptionsPopup>, popup_languages);
  FIELD(Ref<MainMenuSlider>, music_slider);
  FIELD(Ref<MainMenuSlider>, sound_slider);
  FIELD(Ref<Object>, music_bar_parent);
  FIELD(Ref<Object>, sound_bar_parent);
  FIELD(Ref<Object>, fullscreen_check);
  FIELD(Ref<Object>, fps_check);
  FIELD(Ref<Button>, button_apply);
  STATE(Ref<MainMenuController>, mainmenu_controller);

  // As it was when the panel was prepared, and as it is chosen now. Size and full screen wait for a question;
  // the rest counts at once.
  STATE(bool, oldfullscreen) = false;
  STATE(bool, newfullscreen) = false;
  STATE(bool, newfps) = true;
  STATE(bool, resolution_changed) = false;
  DisplayMode oldresolution, newresolution;

  void initialize(MainMenuController*);
  void show();
  void hide();
  void setNewResolution(DisplayMode);
  void YesNoResult(int result) override;

  void onBackClick();
  void onApplyClick();
  void onLanguagesClick() { toggle(*popup_languages); }
  void onResolutionClick() { toggle(*popup_resolutions); }
  void onFullscreenClick();
  void onFPSClick();
  void onMusicSliderClick();
  void onSoundSliderClick();
  ACTION(onBackClick)
  ACTION(onApplyClick)
  ACTION(onLanguagesClick)
  ACTION(onResolutionClick)
  ACTION(onFullscreenClick)
  ACTION(onFPSClick)
  ACTION(onMusicSliderClick)
  ACTION(onSoundSliderClick)
  void onTweenAlpha();

 private:
  void prepare(MainMenuOptionsPopup&);
  void loadResolutions();
  void resetActiveResolution();
  void loadFullscreen();
  void loadFPS();
  void showFullscreen(bool on);
  void hideAllPopups();
  void toggle(MainMenuOptionsPopup&);
  void jump(MainMenuSlider&, Object& bar);
  bool pending() const { return resolution_changed || newfullscreen != oldfullscreen; }
  void ask();
  void store();
};
