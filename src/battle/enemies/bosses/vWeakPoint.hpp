#pragma once
// A spot on an enemy that only one line of guns can hit, and only with a super shot.
#include "engine/anim/sprite_animator.hpp"

class mBullet;
class mEnemy;

/// Stands on an object of its own with a box that the super shots find. Its marks come from the templates
/// "wp_cross" and "wp_graphics" (children "icon" and "cooldown").
class vWeakPoint : public Component {
 public:
  CLASS(vWeakPoint, Component)
  /// Attack types of the guns that are in a super shot now.
  STATIC(uint32_t, flagPoints) = 0;

  FIELD(int, id) = 0;  ///< a digit, its place in the enemy's list; its state is "wp" and the digit
  FIELD(uint32_t, attack_type) = 1;              ///< of the guns that can hit it
  FIELD(bool, animated_weakpoint) = false;       ///< a hit plays its state, and the enemy stands still
  FIELD(bool, armor_weakpoint) = false;          ///< closed while the enemy has armour
  FIELD(float, damage) = 0;                      ///< 0 takes the enemy's own value
  FIELD(std::vector<Ref<Object>>, first_parts);  ///< replaced by the second ones when it breaks
  FIELD(std::vector<Ref<Object>>, second_parts);
  FIELD(float, headswitch_start_point) = 0;  ///< seconds into its state at which they are
  enum Status : int { Fresh, BeingHit, Broken };
  STATE(Status, status) = Fresh;
  STATE(Ref<mEnemy>, enemy);
  STATE(float, cooldown_time) = 0;  ///< seconds it can't be hit
  STATE(bool, shown) = false;

  void initialize(mEnemy*);  ///< once, by the enemy's view
  void getHitByBullet(mBullet&);
  void explode();  ///< breaks without a hit, as the enemy dies
  bool isNotHit() const { return status == Fresh; }
  bool isAvailable() const;
  bool isFinished() const { return status == Broken; }
  std::string animation_name() const { return "wp" + std::to_string(id); }

  void show();
  void hide();
  void freezeWeakPoint(float seconds);

  void frame() override;

 private:
  static constexpr float untilItBreaks = 100000;  // a cooldown whose length isn't known yet

  bool armorCovers() const;
  void showExplosion() const;
  void showDamage() const;
  void processWPDamage(mBullet&);
  void trackBreak();
  void switchParts();
  void hideVisual();

  Ref<BoxCollider> box_;
  Ref<Object> cross_, marker_;
  Ref<SpriteAnimator> cooldown_;
  double breakingSince_ = -1;  // on the battle's clock; -1 while its state hasn't begun
  bool switched_ = false;
};
