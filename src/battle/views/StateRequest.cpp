/*
 * Tracks one requested animation from the trigger until its state is current. ask records the
 * request, and follow, called each step, moves the status forward and notes when the state began
 * and how long it lasts; played and progress work from these.
 */
#include "battle/views/StateRequest.hpp"

#include "battle/rules/Main_Battle.hpp"

REGISTER(StateRequest)

void StateRequest::ask(Machine& machine, const std::string& state, const std::string& machineState) {
  animator_status = Requested;
  current_animation_short = state;
  expected_clip_name = machineState.empty() ? state : machineState;
  tempcounter = 0;
  machine.trigger(expected_clip_name);
}

bool StateRequest::follow(const Machine& machine) {
  if (animator_status == Untracked) return false;
  if (animator_status >= Begun) tempcounter += world().dt;
  auto now = machine.current();
  if (animator_status == Requested) {
    auto state = machine.inTransition() ? machine.next() : now;
    if (state.hash != hashName(expected_clip_name)) return false;
    animator_status = Begun;
    current_animation_hash = state.path;
    current_length = state.length;
    anim_start_point = Main_Battle::gametime;
  }
  if (animator_status != Begun || now.path != current_animation_hash) return false;
  animator_status = Current;
  return true;
}

double StateRequest::played() const { return Main_Battle::gametime - anim_start_point; }

EnemyClip StateRequest::progress() const {
  // The order of the enum matters here: anything before Current is Other. Settled passes, and with
  // nothing asked for yet its length of 0 gives Finished.
  if (animator_status < Current) return EnemyClip::Other;
  return played() >= current_length ? EnemyClip::Finished : EnemyClip::Playing;
}
