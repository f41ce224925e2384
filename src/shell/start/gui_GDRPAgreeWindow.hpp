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

  /// Before that nothing leaves the device. Counts also while no profile can be read.
  static bool consentGiven();
  /// On the desktop consent is given once on this computer and holds for every slot: the current profile
  /// learns of it.
  static void takeOverConsent();
};
