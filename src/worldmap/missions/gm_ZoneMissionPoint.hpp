#pragma once
// The marker of a mission point: it grows out of the ground, beckons, counts down to a raid, and opens the
// briefing.
#include "engine/anim/machine.hpp"
#include "shell/input/MouseInteractive.hpp"

class LevelManager;
class gm_ZoneButton;
class loc_DynamicText;

class gm_ZoneMissionPoint : public MouseInteractiveColls {
 public:
  CLASS(gm_ZoneMissionPoint, MouseInteractiveColls)
  enum ShowState : int { Grounded, Growing, Grown };

  UP(Ref<LevelManager>, leveldesc);
  STATE(Ref<gm_ZoneButton>, zone);
  FIELD(Ref<Sprite>, sprite);  ///< the marker itself
  FIELD(std::string, finished_sprite);
  FIELD(Ref<Machine>, anim);
  FIELD(Ref<Sprite>, tower_under_effect);  ///< the glow
  FIELD(float, step) = 2;                  ///< of the glow's scale, a second
  FIELD(float, min_scale) = 1;
  FIELD(float, max_scale) = 1.5f;

  // --- raid points only
  FIELD(Ref<loc_DynamicText>, infotext);  ///< the countdown, on a sign
  FIELD(float, sign_at_factory) = 0;      ///< how high the sign hangs where a factory has its name below
  FIELD(Ref<Sprite>, n_region);
  FIELD(std::vector<Ref<Object>>, attack_arrow);  ///< all that announces a raid here
  FIELD(std::string, material_to_attack);         ///< pictures of the region
  FIELD(std::string, material_attacked);

  STATE(bool, TUTORIAL_BLOCKED) = false;
  STATE(ShowState, showstate) = Grounded;
  STATE(bool, tower_effect_acting) = false;     ///< the glow pulses
  STATE(bool, deactivated_by_factory) = false;  ///< a factory stands in its place

  void initialize();
  bool isGrounded() const { return showstate == Grounded || !sprite->enabled(); }
  bool isGrowing() const { return showstate == Growing; }
  bool isGrown() const { return showstate == Grown; }

  // --- looks
  void showAnim();
  void showImmediately();
  void setStatusFinished();
  void hide();
  void SetSpriteStatus(bool deactivated);
  void setRandomStatusToAttack();
  void setRandomStatusAttacked();
  void setRegionToAttack();
  void setRegionAttacked();

  void onMissionClicked(MouseInteractive* = nullptr);
  void frame() override;

 private:
  void onDown(MouseInteractive*);
  void onOut(MouseInteractive*);
  bool refusesPress() const;
  bool refusesTap() const;
  void showTower(const char* clip, bool visible, bool glowing);
  void showRegion(const std::string* picture, bool arrows);
  void showCountdown();
  void pulse();
  void scaleGlow(float scale) { tower_under_effect->object->setScale({scale, scale}); }

  bool initialized = false, onMouseDownOn = false;
  int secondsShown_ = -1;  // by the countdown
};
