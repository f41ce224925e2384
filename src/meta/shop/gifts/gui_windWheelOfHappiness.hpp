#pragma once
// The wheel of fortune: a free spin for a prize, then a paid one that multiplies it. Nothing is chosen in
// advance: a wheel starts at a random speed, slows down, and gives what stops under the pointer.
#include <optional>

#include "engine/ui/widgets.hpp"
#include "gamedata/saves/OneSave.hpp"
#include "meta/shop/gifts/Prize.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/interface/Countdown.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class loc_DynamicText;

/// From the last free spin to the next.
TimeSpan wheelRest();

/// A sector of the prize wheel.
class gui_WheelOfHappinnesElement : public Component {
 public:
  CLASS(gui_WheelOfHappinnesElement, Component)
  FIELD(Ref<Label>, element_name);
  FIELD(Ref<Sprite>, element_icon);
  Prize curGift;

  void LoadElement(const std::string& gift, int amount);
  std::string smallIcon() const;
};

/// A sector of the ring of multipliers.
class gui_WheelOfHappinessAddElement : public Component {
 public:
  CLASS(gui_WheelOfHappinessAddElement, Component)
  FIELD(Ref<Label>, amount_text);
  STATE(int, amount) = 1;

  void LoadInfo(int multiplier);
  void SetColor(color c) { amount_text->tint = c; }
};

class gui_windWheelOfHappiness : public gui_windInterfaceWindow, public qv7_YesNoHandler {
 public:
  CLASS(gui_windWheelOfHappiness, gui_windInterfaceWindow)
  FIELD(Ref<Object>, wheel_1);
  FIELD(Ref<Object>, wheel_2);
  FIELD(std::vector<Ref<gui_WheelOfHappinnesElement>>, elements);  ///< counter-clockwise from the pointer
  FIELD(std::vector<Ref<gui_WheelOfHappinessAddElement>>, wheel2_elements);
  FIELD(float, spin_time) = 3;           ///< seconds at full speed
  FIELD(float, spin_speed_initial) = 0;  ///< of the next spin; 0 draws one
  FIELD(Ref<Object>, not_ready_panel);   ///< covers the spin button
  FIELD(Ref<loc_DynamicText>, not_ready_text);
  FIELD(Ref<Button>, spin_button);
  FIELD(Ref<Tween>, spin_button_tween);
  FIELD(Ref<Tween>, spin_button_tween2);
  FIELD(Ref<Sprite>, spin_ring2);
  FIELD(Ref<Object>, spin_ring3);
  FIELD(Ref<Object>, arrow_to_spin);  ///< for the first visit
  FIELD(Ref<Tween>, arrow_tween);
  FIELD(Ref<Tween>, gears_large);
  FIELD(Ref<Tween>, gears_small);
  FIELD(Ref<Object>, Mask);  ///< dims the multipliers until there is a prize
  FIELD(Ref<Button>, get_button);
  FIELD(Ref<Sprite>, get_sprite);
  FIELD(Ref<loc_DynamicText>, get_text);
  FIELD(Ref<Object>, spin_cash);
  FIELD(Ref<Label>, spin_cash_price);
  FIELD(Ref<Object>, spin_ads);
  FIELD(color, color_text_active);
  FIELD(color, color_text_selected) = {1, 1, 0};
  STATE(bool, isSpinning) = false;
  STATE(bool, spin_wheel1) = false;
  STATE(float, spin_speed) = 0;  ///< degrees a second
  STATE(float, counter) = 0;     ///< seconds of this spin
  STATE(float, turned) = 0;      ///< degrees clockwise, 0 to 360
  STATE(Ref<gui_WheelOfHappinnesElement>, element_to_gift);
  STATE(Ref<gui_WheelOfHappinessAddElement>, multiplier);

  void initialize() override;
  void onSpinClick();
  ACTION(onSpinClick)
  void SpinWheel1();
  void TrySpinWheel2();
  void YesNoResult(int result) override;
  void SpinWheel2();
  void DisableSpinButton();
  void GetReward();
  void onClickClose() override;
  void hide() override;
  void onQuit() override { hide(); }  ///< the gems for the second spin are gone already
  void frame() override;
  void turn(float dt);

 private:
  void startSpin(bool first);
  void endSpin();
  void showPrize();
  void showRest();
  void offerToTake(const std::string& what);
  void letTheShopSave();

  double spunAt_ = 0, spunBefore_ = 0;  // this free spin and the last one
  std::optional<OneSave> untilTaken_;   // what the spins cost reaches the disk together with what they win
};

/// The button in the city that leads to the wheel and counts down to its next free spin.
class guiTopWheelElement : public Component {
 public:
  CLASS(guiTopWheelElement, Component)
  FIELD(Ref<Sprite>, main_icon);
  FIELD(Ref<Object>, time_text_wrapper);
  FIELD(Ref<Label>, time_text);
  FIELD(Ref<Object>, new_element);

  void OnElementClick();
  ACTION(OnElementClick)
  void frame() override;

 private:
  double shown_ = -1;  // whole seconds
};
