#pragma once
// Asks for the player's consent before anything else.
#include "engine/anim/tween.hpp"

class gui_GDRPAgreeWindow : public Component {
 public:
  CLASS(gui_GDRPAgreeWindow, Component)
  FIELD(Ref<TweenAlpha>, tweenalpha);

  void show();
  void hide() { onFinishHiding(); }
  void onFinishHiding();
  void onOkClick();
  void onPrivaceyClick();
  ACTION(onOkClick)
  ACTION(onPrivaceyClick)

  /// Before that nothing leaves the device. While there is no profile, the last answer on this device counts.
  static bool consentGiven();
  /// For the slots of the desktop's menu, which comes after the question.
  static void takeOverConsent();
};
