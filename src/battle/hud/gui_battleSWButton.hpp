#pragma once
// The button of a character's strike: arms and disarms it, counts its charges and sells new ones.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "engine/ui/widgets.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class sav_Bonus;

class gui_battleSWButton : public Component, public qv7_YesNoHandler {
 public:
  CLASS(gui_battleSWButton, Component)
  enum Code : int { Victor = 3, Elizabeth, Vor };
  FIELD(int, superweaponcode) = Victor;  ///< also the id of its charges and of their shop item
  FIELD(Ref<TweenScale>, scale_tween);
  FIELD(Ref<TweenPosition>, tween_position);  ///< appears when the tutorial introduces it
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<Object>, cancel_sprite);  ///< shown instead of the icon while the strike is armed
  FIELD(Ref<Object>, add_sprite);     ///< none is left: buy one
  FIELD(Ref<Object>, count_bg);
  FIELD(Ref<Label>, count_label);
  FIELD(Ref<TweenPosition>, additional_info_tweenpos);  ///< the plate that counts Vor's targets
  FIELD(Ref<Label>, additional_info_label);
  FIELD(Ref<Sprite>, cooldown_circle);
  FIELD(color, color_enabled);
  FIELD(color, color_disabled) = {1, 1, 1, 0.5f};
  STATE(int, superweaponcount) = 0;  ///< charges left in this battle
  STATE(bool, disabled) = false;     ///< Victor's shot is under way
  STATE(float, cooldown) = 0;        ///< seconds
  STATE(int, used) = 0;              ///< strikes in this battle

  void initialize();                     ///< once
  void initializeStartGameParameters();  ///< at the start and at every restart
  bool hasPlace() const;                 ///< on the panel, also where this battle doesn't offer it
  void Click();                          ///< by a tap or a key
  bool armed() const { return cancel_sprite->active(); }
  void disarm();  ///< gives the charge back
  void fired();   ///< the armed strike has been sent
  void YesNoResult(int result) override;

  void showAnimated();
  void onPress() { scale_tween->playForward(); }
  void onRelease() { scale_tween->playReverse(); }
  ACTION(Click)
  ACTION(onPress)
  ACTION(onRelease)

  void frame() override;

 private:
  bool isOpen() const;
  bool mayBeClicked() const;
  void arm();
  void offerCharge();
  void showCancel(bool on);
  void showCharges();
  void onAppeared();

  Ptr<sav_Bonus> savebonus;  // the profile's charges; none in challenges, which bring their own
};
