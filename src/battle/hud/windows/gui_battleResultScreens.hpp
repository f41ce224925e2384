#pragma once
// How a battle has ended. Rewards and points are shown by the city.
#include "battle/hud/windows/gui_battleScreen.hpp"
#include "engine/draw/label.hpp"
#include "engine/ui/widgets.hpp"

class loc_DynamicText;

/// A word, and then a tap anywhere leads home.
class gui_battleVictoryScreen : public gui_battleScreen {
 public:
  CLASS(gui_battleVictoryScreen, gui_battleScreen)
  void onTap();
  ACTION(onTap)
};

/// The endless mode always ends like this.
class gui_battleInfiniteFinishScreen : public gui_battleVictoryScreen {
 public:
  CLASS(gui_battleInfiniteFinishScreen, gui_battleVictoryScreen)
};

/// After the last boss; the credits follow.
class gui_battleFinishGameScreen : public gui_battleScreen {
 public:
  CLASS(gui_battleFinishGameScreen, gui_battleScreen)
  void frame() override;
};

/// Offers another try: for gems, or for nothing after a drill.
class gui_battleDefeatScreen : public gui_battleScreen {
 public:
  CLASS(gui_battleDefeatScreen, gui_battleScreen)
  FIELD(Ref<Sprite>, vignetting);
  FIELD(Ref<TweenAlpha>, tweenalpha_tap);  ///< brings the offer and its buttons
  FIELD(Ref<Object>, plank_usual);
  FIELD(Ref<Object>, plank_challenge);
  FIELD(Ref<Button>, button_yes);
  FIELD(Ref<Button>, button_no);
  FIELD(Ref<loc_DynamicText>, restart_price_txt);
  FIELD(Ref<Label>, restart_price_amount);
  FIELD(color, color_affordable);
  FIELD(color, color_too_much) = {1, 0, 0, 1};

  void show() override;
  void hide() override { park(); }  ///< at once: the screen goes dark
  void frame() override;
  void onRestartClickCash();
  void onRestartClick();  ///< after a drill
  void onContinueClick();
  ACTION(onRestartClickCash)
  ACTION(onRestartClick)
  ACTION(onContinueClick)

 private:
  bool takesTaps() const;
  void showOffer();
  void recalculateVigneting();

  bool affordable_ = false;
};
