#pragma once
// A part of a big enemy that moves by a machine of its own: a gun, a hatch, a pod.
#include "battle/views/StateRequest.hpp"
#include "battle/views/guns/vMuzzleFlash.hpp"
#include "engine/anim/sprite_animator.hpp"

class vEnemyPlanks;

/// The enemy's view initialises it, steps it, and asks it for states as the model asks the view.
class vMinorPlank : public Component {
 public:
  CLASS(vMinorPlank, Component)
  FIELD(Ref<Machine>, anim_main);
  FIELD(std::vector<std::string>, passing);    ///< states after which it idles again
  FIELD(std::vector<Ref<Object>>, gunpoints);  ///< its muzzles, which lie as the barrels do
  FIELD(std::vector<Ref<vMuzzleFlash>>, shoteffects);
  STATE(Ref<vEnemyPlanks>, main_plank);
  StateRequest request;

  void initialize(vEnemyPlanks*);
  bool hasStates(std::initializer_list<std::string_view>) const;  ///< beside "Idle"; once initialised
  void update();
  void playAnimation(const std::string& state);
  EnemyClip hasClipFinished(const std::string& state) const;
  bool hasFinished(const std::string& state) const { return hasClipFinished(state) == EnemyClip::Finished; }
  bool hasReachedTime(const std::string& state, float seconds) const;
  bool isPlayingClip(const std::string& state) const;
};
