#pragma once
// The battle tutorial's speech bubble. It takes no taps, and never leaves the picture.
#include "battle/hud/tutorial/hints/btut_Hint.hpp"
#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"

class loc_DynamicText;

class gui_battleChartext : public Component {
 public:
  CLASS(gui_battleChartext, Component)
  FIELD(Ref<Sprite>, char_picture);
  FIELD(Ref<loc_DynamicText>, chartext);
  FIELD(Ref<TweenScale>, showtween);  ///< on the middle of portrait and bubble
  FIELD(vec2, extent);                ///< of both together

  /// The shift is in the element's world. A bubble that is shown only changes its words.
  void placeToPosition(Object* element, std::string_view speaker, const std::string& textid, vec3 shift,
                       std::vector<std::string> values = {});
  void show();
  void hide();

  void frame() override;

 private:
  void onTweenHide();

  btut_Spot spot;
};
