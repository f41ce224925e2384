#pragma once
// A button that lies over the city or the map: it keeps its touches from them, and can slide out of view.
// What a tap does is bound in the scene.
#include "engine/anim/tween.hpp"
#include "engine/ui/widgets.hpp"

class zn_Level;

class gui_MapButton : public Component {
 public:
  CLASS(gui_MapButton, Component)
  FIELD(bool, tweenerHiding) = true;  ///< it slides; otherwise it is switched off and on
  FIELD(bool, tap_scaling) = true;    ///< it grows under the pointer
  FIELD(Ref<Tween>, hidingTween);
  FIELD(Ref<Tween>, scale_tween);
  FIELD(Ref<Sprite>, sprite);
  FIELD(Ref<Button>, uibutton);
  STATE(bool, TUTORIAL_BLOCKED) = false;
  STATE(bool, initialized) = false;

  /// Gives the button the look of the platform.
  virtual void initialize(zn_Level*);
  virtual void Click();
  void hide();
  void show();
  void hideImmediately();
  void showImmediately() { object->setActive(true); }

  void created() override;

 private:
  void onHover();
  void onHoverOut();
  void onPress();
  void onRelease();
};

/// How buttons grow: under the mouse and back while it is pressed; under a finger while it is pressed.
namespace swell {
void hover(Tween* scale, bool over);
void press(Tween* scale, bool down);
}  // namespace swell
