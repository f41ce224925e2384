/*
 * A window that fades in with a question and reports yes or no to its handler. The caller loads
 * the message, sets handler and calls show; state is Opening or Closing during a fade and Idle
 * otherwise.
 */
#pragma once
// The main menu's questions.
#include "engine/anim/tween.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class loc_DynamicText;

class mm_YesNowWindow : public Component {
 public:
  CLASS(mm_YesNowWindow, Component)
  Ref<qv7_YesNoHandler> handler;  ///< hears the answer; set before `show`
  FIELD(Ref<TweenAlpha>, tweenalpha);
  FIELD(Ref<loc_DynamicText>, messagetxt);
  enum State { Idle, Opening, Closing };
  STATE(State, state) = Idle;

  void loadMessage(const std::string& textid);
  void show();
  void hide();
  void onYesClick() { answer(1); }
  void onNoClick() { answer(0); }
  ACTION(onYesClick)
  ACTION(onNoClick)
  void onTweenAlphaProceeded();

 private:
  void answer(int result);
  void play(State);
};
