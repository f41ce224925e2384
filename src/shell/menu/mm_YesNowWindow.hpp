#pragma once
// The main menu's questions.
#include "engine/anim/tween.hpp"
#include "engine/ui/widgets.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class loc_DynamicText;

class mm_YesNowWindow : public Component {
 public:
  CLASS(mm_YesNowWindow, Component)
  Ref<qv7_YesNoHandler> handler;  ///< hears the answer; set before `show`
  FIELD(Ref<TweenAlpha>, tweenalpha);
  FIELD(Ref<Button>, yesbutton);
  FIELD(Ref<Button>, nobutton);
  FIELD(Ref<loc_DynamicText>, messagetxt);
  enum State { Idle, Opening, Closing };
  STATE(State, state) = Idle;

  /// The button of what can't be undone is red.
  void loadMessage(const std::string& textid, bool destroys);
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
