#pragma once
// One side of a dialog: a portrait that slides in from the screen's edge, and the name below it.
#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"
#include "shell/text/loc_Text.hpp"

class dialog_Speaker : public Component {
 public:
  CLASS(dialog_Speaker, Component)
  FIELD(int, side) = -1;  ///< -1 left, 1 right
  FIELD(Ref<Sprite>, face);
  FIELD(Ref<TweenPosition>, faceTween);  ///< moves the portrait's outer edge
  FIELD(Ref<Object>, radio);             ///< the static over those who speak on the wireless
  FIELD(color, radio_tint);
  FIELD(Ref<loc_DynamicText>, name);
  FIELD(Ref<Tween>, nameTween);
  FIELD(Ref<Sprite>, ribbon);
  STATE(std::string, character);  ///< empty until somebody speaks here
  STATE(float, edge) = 0;         ///< x of the portrait's inner edge, where small bubbles begin
  STATE(float, top_edge) = 0;     ///< x of its mouth, where big ones do

  void enter();  ///< as `character`
  void leave();
  bool isOnRadio() const { return radio->active(); }
  /// How far the mouth lies from the inner edge of a portrait.
  static float getCharacterMouthDiff(std::string_view character);

  void created() override;

 private:
  void setCharacterIconByName();
};
