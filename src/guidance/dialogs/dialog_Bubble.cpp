/*
 * Lays out a speech bubble around its text and plays it in and out. setText measures the label and
 * places paper, words and tail, so the edges are right once it has run; show and hide drive both
 * tweens and keep isOnScreen.
 */
#include "guidance/dialogs/dialog_Bubble.hpp"

REGISTER(dialog_Bubble)

void dialog_Bubble::created() {
  textTween->setProgress(0);
  backTween->setProgress(0);
}

void dialog_Bubble::setText(const std::string& text, bool onRadio) {
  constexpr color ink{0.23f, 0.14f, 0.08f, 1}, violet{0.92f, 0.85f, 1, 1};
  label->setText(text);
  label->tint = onRadio ? violet : ink;
  back->set(onRadio ? "bubble_cult_A44" : "bubble_A44");
  tail->setActive(!onRadio);
  UpdateAnchors();
}

void dialog_Bubble::UpdateAnchors() {
  constexpr float shadow = 10;  // below the paper, inside the picture
  constexpr vec2 tailTip{44, 70};
  // With side -1, a text of 300 by 100 and a smaller least, the picture is 404 by 198, its middle
  // at (202, -99), the words at y -94 and the tail at (-44, -128).
  vec2 wanted = label->textSize() + padding * 2;
  vec2 size = back->size = {std::max(wanted.x, least.x), std::max(wanted.y, least.y) + shadow};
  vec3 middle{float(-side) * size.x / 2, -size.y / 2, 0};
  back->object->setLocalPos(middle);
  label->object->setLocalPos(middle + vec3{0, shadow / 2, 0});
  tail->setLocalPos({float(side) * tailTip.x, tailTip.y - size.y, 0});
}

void dialog_Bubble::show() {
  textTween->setProgress(0);  // also when the bubble stays, new words are seen to come
  textTween->playForward();
  backTween->playForward();
  isOnScreen = true;
}

void dialog_Bubble::hide() {
  textTween->playReverse();
  backTween->playReverse();
  isOnScreen = false;
}
