#pragma once
// The sign of an assault at its edge of the screen. A tap or the end of its countdown starts the assault.
#include "engine/anim/tween.hpp"
#include "engine/draw/effects.hpp"

class wAssault;

class vWaveIcon : public Component {
 public:
  CLASS(vWaveIcon, Component)
  FIELD(int, side) = 1;                      ///< -1 left, 1 right
  FIELD(Ref<TweenPosition>, tweenposition);  ///< slides it in
  FIELD(Ref<TweenScale>, tweenscale);        ///< gives way to a press, and shrinks it in the end
  FIELD(Ref<Sprite>, circle);                ///< fills up in 8 seconds
  FIELD(Ref<Particles>, steam);
  FIELD(Ref<Object>, taphere);  ///< the sign on the start icon
  FIELD(Ref<TweenAlpha>, taphere_tween);
  STATE(Ref<wAssault>, assault);     ///< waiting behind the icon
  STATE(bool, isStartIcon) = false;  ///< waits for the player
  STATE(bool, shown) = false;        ///< it has slid in and waits
  STATE(bool, started) = false;      ///< set to run the countdown

  void showIconForWave(wAssault*, bool isStartWave);
  /// Starts the assault and that of the other side; the first one starts the battle.
  void deleteIconAndStartWave();
  void initializeStartGameParameters();
  void replaceIconPosition(float y);

  void onPress();
  void onRelease();
  void onClick();
  ACTION(onPress)
  ACTION(onRelease)
  ACTION(onClick)

  void created() override;
  void frame() override;

 private:
  void onShowComplete();
  void shrink();
  void putAside();
  void rewardEarlyCall();
};
