#pragma once
// What pointer and number keys do on the battlefield: guns are dragged, enemies selected, shots aimed.
#include "engine/engine.hpp"

class Main_Battle;
class TowerCell;
class mEnemy;

class InputControl_battle : public Alive {
 public:
  CLASS(InputControl_battle)
  STATE(Ref<Main_Battle>, level);
  STATIC(vec2, mousePos);              ///< the pointer in the battle's world, this frame
  STATIC(vec2, mouse_downed_pos);      ///< where the present press began, seen from here
  STATIC(bool, mouse_downed) = false;  ///< it began off the cells and has not moved since: a tap
  STATIC(bool, megaStart) = false;     ///< the press aims a super shot

  /// The open eye aims above and left of the pointer: a finger would hide its target. Not in a lesson.
  static constexpr vec2 eye_target_bzz_diff = {-30, 64};

  explicit InputControl_battle(Main_Battle*);
  void update();  ///< once a frame, before the rules

 private:
  /// What lies under the pointer; at most one of both.
  struct Picked {
    TowerCell* cell = nullptr;
    mEnemy* enemy = nullptr;
    bool nothing = false;
  };
  Picked pick(vec2 point) const;
  void changeSpeed();
  bool mayAimEye() const;
  void press(const Picked&, vec2 eyeAim);
  void drag(const Picked&, vec2 eyeAim);
  void release();
  void letGo();
  void dragGun();
  void dropGun(bool overNobody);

  vec2 pressedAt_;      // the same in pixels
  bool isNew_ = false;  // the press came in a pause, and begins when the battle goes on
};
