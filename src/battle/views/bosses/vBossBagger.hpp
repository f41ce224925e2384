#pragma once
// The great digger.
#include "battle/views/bosses/vBoss.hpp"
#include "battle/views/guns/vMuzzleFlash.hpp"

class vMinorPlank;

/// One of its guns; stands on the gun's object. The body's machine has the states in which it fires.
class vBagger_Gun : public Component {
 public:
  CLASS(vBagger_Gun, Component)
  /// "Fire_01", "Fire_Shock_01", "Fire_Swarm_01" or "Fire_Rocket_01". A broken one plays that with "Broken"
  /// for its number and doesn't fire.
  FIELD(std::string, animation_name);
  FIELD(std::vector<float>, bullet_times);         ///< seconds into that state
  FIELD(std::vector<Ref<Object>>, bullet_points);  ///< as many; a salvo of rockets leaves from all of them
  FIELD(std::vector<Ref<vMuzzleFlash>>, shotEffects);
  FIELD(Ref<vWeakPoint>, weakpoint);

  bool isShock() const { return animation_name.starts_with("Fire_Shock"); }
  bool isRoy() const { return animation_name.starts_with("Fire_Swarm"); }
  bool isRocket() const { return animation_name.starts_with("Fire_Rocket"); }
  bool isBulletGun() const { return !isShock() && !isRoy() && !isRocket(); }

  bool broken() const;
  std::string broken_animation_name() const;
  std::string current_animation_name() const;
};

/// States of its body besides "Idle": "Appearance", those of the guns, and "Destroy", after which the wreck
/// drives on.
class vBossBagger : public vBoss {
 public:
  CLASS(vBossBagger, vBoss)
  FIELD(Ref<Object>, body);     ///< all that is seen; the view's own object stands far to its right
  FIELD(Ref<Object>, chassis);  ///< tracks and shadow: they stay level when the body tilts
  FIELD(Ref<Object>, left_edge_object);
  FIELD(std::vector<Ref<vBagger_Gun>>, guns);  ///< in the order in which they fire
  FIELD(Ref<vMinorPlank>, shaker);             ///< "Idle", "Smooth", "Shake"
  FIELD(Ref<Object>, bagger_fall_dust);
  FIELD(Ref<Object>, bagger_move_dust);

  // The cable of the robots: parts of its root. See mEnemyRobotBagger.
  FIELD(Ref<Object>, teleshka_root);
  FIELD(Ref<Object>, teleshka_from);
  FIELD(Ref<Object>, teleshka_to);
  FIELD(std::vector<Ref<Object>>, teleshka_meds);

  // The carriage of the soldiers.
  FIELD(Ref<vMinorPlank>, teleshka);  ///< "Idle", "Arrive", "Depart"
  FIELD(Ref<vWeakPoint>, teleshka_weakpoint);
  FIELD(std::vector<Ref<Object>>, teleshka_seats);
  STATE(bool, teleshka_exploded) = false;
  STATE(int, current_gun_index) = 0;  ///< fires next
  STATE(int, death_exploded_wp_count) = 0;

  void initialize(mEnemy*) override;
  void update() override;
  void playAnimation(const std::string& state) override;
  EnemyClip hasClipFinished(const std::string& state) const override;
  bool hasReachedTime(const std::string& state, float seconds) const override;

  vBagger_Gun& getCurrentGun() const { return *guns[size_t(current_gun_index)]; }
  vBagger_Gun& getPreviousGun() const;  ///< the one that fires now, or fired last
  bool isFiring() const { return request.isAskedFor("Fire"); }

  /// True once it is there. It turns the slower the less is missing.
  bool rotateToAngle(float target, float maxRotationSpeed);
  void showFallDust() { bagger_fall_dust->setActive(true); }
  void showMovingDust() { bagger_move_dust->setActive(true); }

 protected:
  std::vector<std::string> neededStates() const override;
  std::string stateFor(const std::string& request) const override;
  bool isAskedFor(const std::string& state) const override { return request.isAskedFor(state); }
  void onState(const std::string& state) override;
  void onDeathShown() override {}

 private:
  vMinorPlank* partFor(const std::string& state) const;
  void explodeCarriage();
  void explodeGuns();
  void standOnField();
};
