#pragma once
// Somebody's words beside their portrait.
#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class loc_DynamicText;

/// The line of a tutorial's step.
class gui_tutText : public Component {
 public:
  CLASS(gui_tutText, Component)
  FIELD(Ref<Sprite>, portrait);
  FIELD(Ref<loc_DynamicText>, text);
  FIELD(vec2, extent);  ///< of portrait and bubble together, around its place
  UP(Ref<TweenScale>, scaletween);

  void placeToPosition(Object* target, const std::string& character, const std::string& textid, vec3 shift);
  void setCharacterImage(const std::string& character);
  void hide();
  /// At its shift from the target where that is on the screen and covers nothing of `keepFree`; else near.
  void follow(const Rect& keepFree);

 protected:
  void say(const std::string& character, const std::string& textid);

 private:
  Ref<Object> target_;
  vec2 shift_;
};

/// A hint. It belongs to the window that it points into, and goes with it.
class gui_tutPopUp : public gui_tutText {
 public:
  CLASS(gui_tutPopUp, gui_tutText)
  FIELD(Ref<Object>, pointer);  ///< sticks out from behind it, on the target's side
  void placeToPosition(Object* target, const std::string& character, const std::string& textid, vec2 shift);
  void hide();  ///< it shrinks, and is gone

 private:
  void onScaleTweenHide() { world().destroy(object); }
};
