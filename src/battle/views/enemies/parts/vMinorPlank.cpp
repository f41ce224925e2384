/*
 * Runs a part's own machine through one state request: playAnimation sets it, update lets it
 * follow the machine, and the questions about time and progress read it. initialize must come
 * first, as update takes the speed from the enemy's model.
 */
#include "battle/views/enemies/parts/vMinorPlank.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/views/enemies/vEnemyPlanks.hpp"

REGISTER(vMinorPlank)

void vMinorPlank::initialize(vEnemyPlanks* plank) {
  main_plank = plank;
  if (!anim_main) anim_main = object->get<Machine>();
}

bool vMinorPlank::hasStates(std::initializer_list<std::string_view> states) const {
  auto has = [&](std::string_view state) { return anim_main->has(state); };
  return anim_main && has("Idle") && std::ranges::all_of(states, has);
}

void vMinorPlank::update() {
  anim_main->speed = main_plank->model->speed_multiplier * main_plank->animator_timing;
  request.follow(*anim_main);
  // One finished state is enough to go back to "Idle", so the loop ends there.
  for (auto& state : passing)
    if (hasFinished(state)) return playAnimation("Idle");
}

void vMinorPlank::playAnimation(const std::string& state) {
  // Repeated calls for the same state do not restart it.
  if (!request.isAskedFor(state)) request.ask(*anim_main, state);
}

EnemyClip vMinorPlank::hasClipFinished(const std::string& state) const {
  return request.isAskedFor(state) ? request.progress() : EnemyClip::Other;
}
bool vMinorPlank::isPlayingClip(const std::string& state) const {
  return request.isAskedFor(state) && request.animator_status >= StateRequest::Begun;
}
bool vMinorPlank::hasReachedTime(const std::string& state, float seconds) const {
  return isPlayingClip(state) && request.played() >= double(seconds);
}
