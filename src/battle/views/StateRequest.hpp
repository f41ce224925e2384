#pragma once
// How views play the states of animation machines for their models.
#include "battle/views/Clips.hpp"
#include "engine/anim/machine.hpp"

/// The last request to one machine, followed until its state plays. The start is kept on the battle's clock,
/// so that pauses don't count. Enemies and their parts all ask in this way.
class StateRequest {
 public:
  CLASS(StateRequest)
  enum Status : int {
    Untracked = 0,  ///< not even its first state counts as played
    Requested = 1,
    Begun = 2,  ///< the machine is on its way into the state
    Current = 3,
    Settled = 4,  ///< nothing was asked for yet, or death is shown
  };
  STATE(Status, animator_status) = Settled;
  STATE(std::string, current_animation_short) = "Idle";  ///< the state asked for
  STATE(std::string, expected_clip_name) = "Idle";       ///< the machine's state that answers it
  STATE(double, anim_start_point) = 0;
  STATE(float, current_length) = 0;
  STATE(float, tempcounter) = 0;  ///< seconds since it began

  /// Asks the machine. Its state bears the same name unless another one is given.
  void ask(Machine&, const std::string& state, const std::string& machineState = "");
  /// Once a step. True when the state has just become the current one.
  bool follow(const Machine&);

  bool isAskedFor(std::string_view state) const { return current_animation_short == state; }
  /// Seconds it has played; counts from the first moment of the transition into it.
  double played() const;
  /// Finished once it has played its length.
  EnemyClip progress() const;

 private:
  int current_animation_hash = 0;
};
