#pragma once
// Covers the whole screen and uncovers it again; scenes change behind it.
//
//   if (!FadeInOutScreen::showFadeInOutWithAction(0.6f, this, &Menu::go)) go();
//   void Menu::go() { FadeInOutScreen::covered(this, &Menu::go); ... }
#include "engine/anim/tween.hpp"
#include "engine/engine.hpp"

class FadeInOutScreen : public Component {
 public:
  CLASS(FadeInOutScreen, Component)
  STATIC(Ref<FadeInOutScreen>, self);
  FIELD(Ref<Object>, bg);
  FIELD(Ref<TweenAlpha>, alphatween);  ///< on `bg`, from clear to covered
  STATE(bool, front_active) = false;   ///< the screen is being covered
  STATE(bool, back_active) = false;    ///< it is clearing

  // Both keep a handler until it removes itself, which each does first.
  Event<> onFadeIn;   ///< the screen is covered
  Event<> onFadeOut;  ///< it is clear again

  // False, and nothing done, when there is no fade screen: the caller then goes on at once.
  static bool showFadeInOut(float duration);
  template <class T, class C>
  static bool showFadeInOutWithAction(float duration, T* target, void (C::*actionIn)()) {
    if (self) self->onFadeIn.add(target, actionIn);
    return showFadeInOut(duration);
  }
  template <class T, class C, class D>
  static bool showFadeInOutWithActionInAndOut(float duration, T* target, void (C::*actionIn)(),
                                              void (D::*actionOut)()) {
    if (self) self->onFadeOut.add(target, actionOut);
    return showFadeInOutWithAction(duration, target, actionIn);
  }
  /// The first step of whatever was to happen behind the cover.
  template <class T, class C>
  static void covered(T* target, void (C::*actionIn)()) {
    if (self) self->onFadeIn.remove(target, actionIn);
  }

  /// Begins from a clear screen, whatever is under way.
  void startFadeInOut(float duration);
  void onAlphaFinished();

  void onEnable() override;
};
