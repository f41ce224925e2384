#pragma once
// The tower in the scene: its body, its eye with laser and discharge, its clock and pipes.
#include "battle/views/View.hpp"
#include "engine/anim/sprite_animator.hpp"
#include "engine/draw/effects.hpp"

class EyeElectroMain;
class mTower;
class vTowerGraphics;

class vTower : public View {
 public:
  CLASS(vTower, View)
  enum EyeStatus : int { Closed, Opening, Ray, Discharge };
  enum EyeType : int { Laser, ElectroStrike };

  FIELD(Ref<vTowerGraphics>, tower_graphics);
  FIELD(Ref<BoxCollider>, cellob);  ///< around all cells; the 21 cells, "TowerCell 3,2", are its children

  // --- the eye
  FIELD(Ref<Object>, physcaller);  ///< the eye's place
  FIELD(Ref<Object>, eye_target);  ///< where the laser points
  FIELD(Ref<SpriteAnimator>, eyeTarget);
  FIELD(Ref<Particles>, eyeBzz);   ///< at the target while the ray shows
  FIELD(Ref<Particles>, eyeIskr);  ///< likewise, when it meets an enemy
  FIELD(Ref<SpriteAnimator>, eyeRay);
  FIELD(Ref<Object>, eyePuppleParent);  ///< turns; the pupil moves along its x axis
  FIELD(Ref<Object>, eyePupple);
  FIELD(Ref<Particles>, eyeRedLens);
  FIELD(Ref<SpriteAnimator>, eyeOpenEffect);
  FIELD(std::vector<Ref<SpriteAnimator>>, eyecurtains);  ///< the first decides when they are open
  FIELD(Ref<EyeElectroMain>, eyeElectroMain);
  FIELD(Ref<AudioSource>, audio_ray);
  STATE(EyeStatus, eyeStatus) = Closed;
  STATE(EyeType, eyeType) = Laser;
  STATE(bool, toTutorial) = false;  ///< the next ray begins the tutorial step that lets the player aim

  // --- clock and pipes
  FIELD(Ref<Object>, hour_arrow);
  FIELD(Ref<Object>, minute_arrow);
  FIELD(Ref<Object>, clock_notification);              ///< strikes on the full hour
  FIELD(std::vector<Ref<Particles>>, pipe_particles);  ///< they go out from the last to the first

  STATE(Ref<mTower>, model);

  void initialize();  ///< on the battle's first step: makes the tower's model
  void initializeStartGameParameters();
  void vupdate();  ///< first thing in the model's step
  void landTower();
  void closeTower();

  void prepareEye();
  void closeEye();
  void showRay();
  void hideRay();
  void replaceTarget(vec2 point, bool onEnemy);
  void updateSteamDuringEye(int percent);  ///< what is left in the can that the eye burns

 private:
  // --- the eye (vTowerEye.cpp)
  void updateEye();
  void startRay();
  void aimRay();
  vec2 gazeAt(vec2 point) const;
  void setGaze(vec2 gaze);  ///< the pupil's way out of the eye's middle
  void resetEye();
  void beginTutorial();

  void updateClock();
  void handleRandomSmoke();
  void waitForSmoke();
  void smoke(bool on);

  float shake_counter = 0;
  bool setToTutorial = false;
  bool initialized = false;

  int oldhour = -100, oldminute = -100;
  float clock_notification_count = 0;
  float smoke_counter = 0, smoke_timepoint = 0;  // seconds since the last change, and until the next
  size_t current_smoke_particle = 0;
  bool puffing = false;
};
