#pragma once
// A speech bubble as large as its text. Its place is its upper corner on the speaker's side.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"

class dialog_Bubble : public Component {
 public:
  CLASS(dialog_Bubble, Component)
  FIELD(Ref<Label>, label);
  FIELD(Ref<Sprite>, back);
  FIELD(Ref<Object>, tail);
  FIELD(Ref<Tween>, textTween);
  FIELD(Ref<Tween>, backTween);
  FIELD(int, side) = -1;  ///< -1 left, 1 right
  FIELD(vec2, padding) = {52, 44};
  FIELD(vec2, least);  ///< size
  STATE(bool, isOnScreen) = false;

  /// Voices on the wireless get a dark plate without a tail.
  void setText(const std::string&, bool onRadio);
  void show();
  void hide();

  float getTopEdge() const { return object->localPos().y; }
  float getBottomEdge() const { return getTopEdge() - back->size.y; }
  float getLeftEdge() const { return getCurrentX() - (side > 0 ? back->size.x : 0); }
  float getRightEdge() const { return getLeftEdge() + back->size.x; }
  float getCurrentX() const { return object->localPos().x; }
  void setXPosition(float x) { object->setLocalPos({x, getTopEdge(), 0}); }
  void setYPosition(float y) { object->setLocalPos({getCurrentX(), y, 0}); }

  void created() override;

 private:
  void UpdateAnchors();
};
