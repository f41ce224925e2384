#pragma once
// The hands that show, again and again, how a gun is sent to a cell and how its super shot is aimed.
#include "battle/hud/tutorial/hints/btut_Hint.hpp"
#include "engine/anim/tween.hpp"

class TowerCell;
class mCannon;

/// Goes from a gun to a point of the field. When the gun has been put elsewhere, the next round begins there.
class btut_MovingHint : public btut_Hint {
 public:
  CLASS(btut_MovingHint, btut_Hint)
  FIELD(Ref<Object>, pointer);
  FIELD(Ref<Object>, at_start);  ///< what stands at both ends, in the size of the field
  FIELD(Ref<Object>, at_finish);
  FIELD(int, speed_multiplier) = 800;  ///< of a walking hand, in units a second

  void startMoving(mCannon*, vec2 point);
  void startMoving(mCannon*, TowerCell* to);
  bool shows(const mCannon*, const TowerCell* to = nullptr) const;

  void frame() override;

 protected:
  virtual void startAgain() { walked = 0; }
  virtual void movePointer();  ///< by one frame; here it walks
  void stopMoving();           ///< a round is over

  vec2 start_camera_pos, finish_camera_pos;
  Ref<TowerCell> finishposition;  ///< none when it aims

 private:
  void placeEnds();

  Ref<mCannon> cannon;
  Ref<TowerCell> startposition;
  btut_Spot finish;
  float walked = 0;
};

/// Drags a gun to a cell, where its ghost stands.
class btut_CannonMover : public btut_MovingHint {
 public:
  CLASS(btut_CannonMover, btut_MovingHint)
  FIELD(Ref<Object>, ghost_turret_mc);
  FIELD(Ref<Object>, ghost_turret_pc);

  void selectGun(std::string_view line);

 private:
  void startAgain() override;
};

/// Drags from a gun into the field; the ghost at the gun turns that way.
class btut_CannonMoverCannonSS : public btut_MovingHint {
 public:
  CLASS(btut_CannonMoverCannonSS, btut_MovingHint)
  FIELD(Ref<Object>, ghost);

 private:
  void startAgain() override;
};

/// Taps the gun, fades, and taps the cell.
class btut_CannonMoverTap : public btut_MovingHint {
 public:
  CLASS(btut_CannonMoverTap, btut_MovingHint)
  enum State : int { TappingGun, LeavingGun, Away, TappingCell, LeavingCell };
  FIELD(Ref<TweenScale>, tweenscale);  ///< forward presses
  FIELD(Ref<TweenAlpha>, tweenalpha);  ///< forward fades
  STATE(State, state) = TappingGun;
  STATE(float, counter) = 0;  ///< seconds it has been away

 private:
  void startAgain() override;
  void movePointer() override;
  void onMinimizeScale();
  void onMaximizeScale();
  void onInvisibility();
  void onShow();

  void (btut_CannonMoverTap::*afterTween)() = nullptr;
};
