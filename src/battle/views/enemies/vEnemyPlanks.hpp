#pragma once
// An enemy moved by an animation state machine: tanks, robots, walkers, most aircraft and the bosses.
#include "battle/views/StateRequest.hpp"
#include "battle/views/enemies/vEnemy.hpp"

class vDeathParts;
class vDusterWalkers;

/// The machine's states bear the names the model asks for; "Death" plays "PreDeath", then "Destroy". Having a
/// state "PrepareFire" or "Armor" changes how the enemy behaves.
class vEnemyPlanks : public vEnemy {
 public:
  CLASS(vEnemyPlanks, vEnemy)
  FIELD(Ref<Machine>, anim_main);
  FIELD(Ref<vDeathParts>,
        death_parts);                   ///< fade after its death; without them it is gone when "Destroy" ends
  FIELD(Ref<Object>, main_animation);   ///< the living enemy; must not hold the machine
  FIELD(Ref<Object>, death_animation);  ///< shown in its place
  FIELD(std::vector<Ref<vDusterWalkers>>, dust_walkers);
  STATE(float, animator_timing) = 1;  ///< the machine's own speed
  StateRequest request;

  void created() override;
  void initialize(mEnemy*) override;
  void update() override;

  void playAnimation(const std::string& state) override;
  EnemyClip hasClipFinished(const std::string& state) const override;
  bool isOver(const std::string& state) const override;
  bool isPlayingClip(const std::string& state) const override;
  bool hasReachedTime(const std::string& state, float seconds) const override;
  bool doesAttackWithPreparation() const override;
  bool hasArmorExplodeAnimation() const override;
  bool isAnimInAlpha() const override;
  double getCurrentAnimStartPoint(const std::string& state) const override;
  float getCurrentClipLength(const std::string& state) const override;
  void setAnimatorEnabledStatus(bool) override;

 protected:
  // --- what kinds differ in
  /// States its machine must have, so that nobody waits for one for ever.
  virtual std::vector<std::string> neededStates() const;
  /// Whether the last request is this state. "Death" lasts until "Destroy" ends, and "IdleFire" is idling,
  /// too.
  virtual bool isAskedFor(const std::string& state) const;
  virtual Machine* followed() const { return anim_main; }  ///< whose states are watched
  /// The machine's state that answers a request.
  virtual std::string stateFor(const std::string& request) const;
  /// What comes with a state: flash, dust, smoke, sounds, explosions.
  virtual void onState(const std::string& state);
  virtual void onDeathShown();         ///< "PreDeath" has begun: the wreck takes the enemy's place
  void explodeArmor(float depth = 0);  ///< bang and scrap so far behind the plates, which are gone
  virtual void fadeAway();
  virtual void followSpeed();  ///< slowed enemies move slowly, too
};
