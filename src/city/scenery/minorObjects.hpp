#pragma once
// Small things that a scene may put into the town. They act on their own, and nothing calls them.
// Today a scene has only the ray.
#include "engine/anim/machine.hpp"
#include "engine/anim/sprite_animator.hpp"
#include "shell/input/MouseInteractive.hpp"

/// A ray of light that begins anywhere in its sweep, so that neighbours are out of step.
class zone_base_ray_rndstart : public Component {
 public:
  CLASS(zone_base_ray_rndstart, Component)
  UP(Ref<Machine>, thisAnimator);
  void start() override;
};

/// Grows out of the ground, and then opens the briefing of the mission in hand.
class zn_MissionButton : public MouseInteractiveColls {
 public:
  CLASS(zn_MissionButton, MouseInteractiveColls)
  enum ShowState { Hidden, Growing, Ready };
  UP(Ref<SpriteAnimator>, anim);
  STATE(ShowState, showstate) = Ready;

  void showAnim();
  void hide();
  void start() override;
  void frame() override;

 private:
  void onTap(MouseInteractive*);
};

/// A probe at the pointer; kind 2 is for rocks, all others for clouds.
class zn_ZondInHand : public Component {
 public:
  CLASS(zn_ZondInHand, Component)
  STATE(int, kind) = 0;
  void initialize(int p);
};

/// Drifts in a game state of its own; over town and map it stands still.
class crCloudView : public Component {
 public:
  CLASS(crCloudView, Component)
  static constexpr int driftingState = 2;
  FIELD(float, xstart) = -1100;
  FIELD(float, xend) = 1100;
  STATE(float, speed) = 20;

  void start() override;
  void frame() override;
};
