#pragma once
// What the scene knows of an enemy: where it stands, where it can be hit and aimed at, and how its states
// play.
#include "battle/views/Clips.hpp"
#include "battle/views/View.hpp"
#include "battle/views/enemies/parts/vBoxColliderLinkEnemy.hpp"
#include "engine/anim/sprite_animator.hpp"
#include "engine/draw/effects.hpp"

class SpriteToAlpha;
class mCannon;
class mEnemy;
class vArmorParts;
class vHealthEnemy;
class vTarget;
class vWeakPoint;

/// It doesn't animate: its drivers vEnemyPlanks (state machine) and vEnemySpriteAnim (sprite clips) do.
/// Templates start from "enemy" in enemies.scene, which holds what every enemy needs.
class vEnemy : public vClickedObject {
 public:
  CLASS(vEnemy, vClickedObject)
  FIELD(int, basic_orientation) = -1;       ///< where the picture looks: -1 left, 1 right
  FIELD(bool, separateShotEffect) = false;  ///< `shotEffect` shows only while "Fire" plays
  FIELD(float, ybot) = 0;                   ///< from the object to the enemy's feet
  FIELD(Ref<Object>, lifebar_container);
  FIELD(Ref<vArmorParts>, armor_parts);
  FIELD(Ref<SpriteAnimator>, shotEffect);
  FIELD(Ref<SpriteToAlpha>, shadow_alpha);
  FIELD(std::vector<Ref<vTarget>>, target_points);   ///< author "target_points=*"
  FIELD(std::vector<Ref<vWeakPoint>>, weakpoints);   ///< in the order of their ids
  FIELD(std::vector<Ref<Object>>, burn_effects);     ///< without any it can't burn
  FIELD(std::vector<Ref<Object>>, shock_effects);    ///< without any it can't be shocked
  FIELD(std::vector<Ref<Object>>, smoke_particles);  ///< while it walks
  FIELD(Ref<Object>, strelok);                       ///< a gunner, gone when the enemy dies
  FIELD(Ref<Object>, target);  ///< its middle: ground explosions, and aim without target points
  FIELD(Ref<SpriteAnimator>, selected);
  STATE(Ref<mEnemy>, model);
  STATE(std::vector<Ref<vBoxColliderLinkEnemy>>, box_collider_list);
  STATE(Ref<vHealthEnemy>, lifebars);
  STATE(bool, toAlpha) = false;  ///< its death has played: it fades
  std::string shoteffect_animation_name;

  void created() override;
  virtual void initialize(mEnemy*);  ///< once, by the model
  void update() override;

  // --- place
  using vClickedObject::setPosition;
  void setPosition(float x, float y);  ///< at the model's depth
  void setLocalPositionV3(float x, float y, float z) { object->setLocalPos({x, y, z}); }
  void setLocalPosition(float x, float y);  ///< keeps its depth
  void reArrangePosition();                 ///< takes the model's depth
  virtual void flipHorizontal();
  virtual float getYForSorting() const;  ///< of its feet; air units far below all others
  float getCurrentRotation() const;      ///< -180 to 180 degrees

  // --- states, by name: "Walk", "Idle", "IdleFire", "PrepareFire", "Fire", "Armor", "Death", "Destroy",
  // "wp0" ..
  virtual void playAnimation(const std::string& /*state*/) {}
  virtual EnemyClip hasClipFinished(const std::string& /*state*/) const { return EnemyClip::Playing; }
  bool hasFinished(const std::string& state) const { return hasClipFinished(state) == EnemyClip::Finished; }
  /// It has played, or another state has taken its place.
  virtual bool isOver(const std::string& state) const { return hasClipFinished(state) != EnemyClip::Playing; }
  virtual bool isPlayingClip(const std::string& /*state*/) const { return false; }
  virtual bool hasReachedTime(const std::string& /*state*/, float /*seconds*/) const { return false; }
  virtual bool doesAttackWithPreparation() const { return false; }
  virtual bool hasArmorExplodeAnimation() const { return false; }
  virtual bool isAnimInAlpha() const { return false; }  ///< faded away after its death
  /// When the state began on the battle clock, and its seconds; -1 while that isn't known.
  virtual double getCurrentAnimStartPoint(const std::string& /*state*/) const { return -1; }
  virtual float getCurrentClipLength(const std::string& /*state*/) const { return -1; }
  virtual void setAnimatorEnabledStatus(bool) {}  ///< off while a carrier holds it
  void pauseAnimation();
  void resumeAnimation() { freeze(false); }
  virtual Rect getBounds() const { return {}; }

  void groundExplosion();  ///< one of three, at its feet
  void select();
  void deselect();
  void showSmokeParticles();
  void hideSmokeParticles();

  // --- boxes and target points
  virtual void activateCollider();
  virtual void deactivateCollider();
  void addBoxCollider(vBoxColliderLinkEnemy*);
  // Only points that are active in the scene, within reach of the tower's axis and open to the attack type.
  bool hasTargetPointInRange(float rangex, uint32_t type) const;
  std::vector<Ref<vTarget>> getAllTargetPointsInRange(float rangex, uint32_t type) const;
  std::vector<vec3> getAllTargetPointsCoordinatesInRange(float rangex, uint32_t type) const;
  /// The place of the one nearest to the tower's axis; zero when there is none.
  vec3 hastTargetPointInRangeAndGetNearest(uint32_t type, float rangex) const;

  // --- weak points
  void findWeakPoints();
  void showWeakPoints();
  void showWeakPoints(uint32_t type);  ///< those for guns of this attack type
  void showWeakPoints(const mCannon&);
  void hideWeakPoints();
  void freezeWeakPoints(float seconds);
  Ref<vWeakPoint> getWeakPointForCannon(const mCannon&) const;  ///< the first that this gun can hit now
  std::vector<Ref<vWeakPoint>> getAllWeakPointsForCannon(const mCannon&) const;
  bool hasWeakPointsForCannon(const mCannon&) const;
  float getWeakPointsZ() const;                    ///< depth of the first one, 0 when there is none
  std::vector<float> getWeakPointsZArray() const;  ///< each depth once, in the list's order
  std::vector<float> getWeakPointsZArray(const mCannon&) const;

 protected:
  /// Throws and names what the template lacks.
  void need(bool isThere, const std::string& what) const;
  virtual void showShotEffect(bool on);  ///< the flash at the muzzle
  virtual bool burns() const;            ///< its flames show
  void onDeath();                        ///< life bar, mark and gunner go
  virtual std::string groundEffect() const;
  virtual void freeze(bool on);  ///< all that moves by itself, for a pause

 private:
  std::vector<Ref<Component>> frozen_;
};
