#pragma once
// The striding tower: walks a little, throws dark etherium at two guns, launches rockets and walks on. Before
// the tower it strikes with its own guns.
#include "battle/enemies/TowerCellPicker.hpp"
#include "battle/enemies/bosses/mEnemyBoss.hpp"

class mEnemyBossSilezia : public mEnemyBoss {
 public:
  CLASS(mEnemyBossSilezia, mEnemyBoss)
  static constexpr int rockets_per_salvo = 12;

  STATE(bool, particular_moving) = false;  ///< a foot is in the air: only then it gets on
  STATE(bool, last_stop) = false;          ///< it stands before the tower
  STATE(int, shaking_proceeded) = 0;       ///< steps of this walk
  STATE(bool, shooting_plasma) = false;
  STATE(int, plasma_strikes_proceeded) = 0;
  STATE(bool, close_sound_finished) = false;
  STATE(int, rocket_launched) = 0;  ///< of the present salvo; 0 between two
  STATE(double, last_rocket_launching_time) = 0;
  STATE(bool, first_shooting) = false;  ///< the salvo of its first walk has begun

  void update() override;
  void die() override;
  bool isDead() const override;
  void setWeakPointAnimationStatus(bool playing) override;

 protected:
  void startMoving() override;
  void stopMoving() override;
  bool losesArmorToSuperShot() const override { return false; }

 private:
  enum Next : int { Walk, Plasma };  // what follows its idling

  void idleUntil(Next);
  void stepWalking();
  void stomp();
  void stepIdling();
  void firePlasma();
  void stepPlasma();
  void startRockets();
  void stepRockets();
  void launchRocket();

  std::vector<TowerCellPicker::Choice> victims_;
};
