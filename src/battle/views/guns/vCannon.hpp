#pragma once
// What is seen of a gun: base, turning barrel, bars, marks, and the effects of shots, shocks and bugs.
#include "battle/views/Clips.hpp"
#include "battle/views/View.hpp"
#include "engine/anim/sprite_animator.hpp"

class mCannon;
class vAmmoBar;
class vMegaShotEffect;
class vTarget;
class vTurretReflection;
class vTurretSpark;
class vTurretSwarmBug;

/// Clips are named by the gun's model and a word: "mc0_idle", "mc0_fire". All that faces somewhere stands in
/// `body`, which is mirrored for guns that look left; so angles are degrees above straight ahead on either
/// side.
class vCannon : public vClickedObject {
 public:
  CLASS(vCannon, vClickedObject)
  // Top speeds of the barrel, in degrees a 60th of a second.
  static constexpr float trackingSpeed = 3, atOnce = 1000;

  FIELD(int, bulletFrame) = 0;    ///< picture of the fire clip at which the bullet leaves
  FIELD(int, centerShiftX) = 15;  ///< from the shaft's middle, against the side it faces
  FIELD(float, recoil) = 0;       ///< units a second by which a shot throws it back
  FIELD(Ref<Object>, body);
  FIELD(Ref<SpriteAnimator>, anim);  ///< the barrel
  FIELD(Ref<Object>, cannonRotator);
  FIELD(Ref<Object>, bulletpos);     ///< the muzzle
  FIELD(Ref<Object>, arrowMS);       ///< shown while a super shot is aimed
  FIELD(Ref<Object>, baseTargetMS);  ///< the mark of its aim
  FIELD(Ref<vMegaShotEffect>, chargeEffect);
  FIELD(Ref<Sprite>, selected);
  FIELD(Ref<vTurretReflection>, reflection);
  FIELD(Ref<vTurretSpark>, spark);
  FIELD(std::vector<vec3>, swarm_points);  ///< seats of swarm bugs in `body`; six by default
  STATE(std::vector<Ref<vTurretSwarmBug>>, swarm_bugs);
  STATE(Ref<vAmmoBar>, ammobar);
  STATE(Ref<Object>, shock_effect);
  STATE(Ref<mCannon>, model);
  STATE(Ref<vTarget>, enemy_target);             ///< the aim point; written by the model
  STATE(float, targetAngle) = 0;                 ///< asked for last
  STATE(bool, fire_angle_verification) = false;  ///< the barrel pointed closely enough at it

  virtual void initialize();  ///< once, after `model` has been set
  void update() override;
  void frame() override;  ///< the body sways after the step, for the eye only
  void selectObject() override;
  void deselectObject() override;

  // --- the barrel
  float barrel() const;
  float getAngToPoint(float x, float y) const;
  bool isInReach(float angle, float roomAbove = 0) const;  ///< within the model's limits
  virtual void rotateToPoint(float x, float y, float maxRotationSpeed);
  void rotateOnAngle(float degrees);  ///< counter-clockwise
  void rotateToZero();
  virtual bool isTargetInAngleReach() const { return isInReach(targetAngle); }

  // --- shots
  /// Guns with several rails play "fire" on one of them.
  virtual void playAnimation(const std::string& word, int rail = 0);
  std::string clipOf(const std::string& word) const;  ///< the clip's full name
  bool isPlaying(const std::string& word) const;      ///< also when it has run out
  /// Finished exactly once for each "fire": make the bullet now. Guns with several rails pass the rail.
  virtual GunClip hasReachedBulletTime(int rail = 0);
  virtual GunClip hasClipFinished(const std::string& word, int rail = 0) const;
  virtual vec3 getBulletPos(int rail = 0) const;
  virtual void sparkThis();  ///< flash and light at the muzzle

  // --- the super shot's aim
  bool checkMegaShotAvaiability() const;  ///< this gun is selected and may fire it now
  bool isPointsInMegashotRange(float x, float y) const;
  virtual void updateTargetPosition(vec2 touch);
  virtual void rotateToMark(vec3 mark);  ///< the barrel, at once
  vec3 getMegaShotTargetPosition() const { return baseTargetMS ? baseTargetMS->pos() : vec3{}; }
  void returnTargetToPos();  ///< hides the mark

 protected:
  // --- the parts of `update`
  void turnAcrossShaft();
  void showState();  ///< shocked, selected
  bool inSight() const;
  void showBars();
  void showCharge();
  virtual void checkSparking();
  virtual vec2 markPoint(vec2 touch) const { return touch; }  ///< where the mark may stand

  virtual void rotateToAngle(float angle, float maxRotationSpeed);
  static GunClip progress(const SpriteAnimator&);  ///< of its present clip
  bool bulletCreated = false;                      ///< that of the present fire clip

 private:
  void setBarrel(float angle);
  std::optional<vec2> before_;    // its place in the last frame
  vec2 pace_, shift_, shifting_;  // of the gun, and of its body against it
};
