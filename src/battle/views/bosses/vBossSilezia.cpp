/*
 * Makes the tower strike in turn from the lower gun and the head. playAnimation turns a wanted
 * "Fire" into "FireHead" while top_strike is set, isAskedFor lets callers go on asking for "Fire",
 * and onState sets the turn for the next blow. onState also keeps the dust in step with walking.
 */
#include "battle/views/bosses/vBossSilezia.hpp"

#include "battle/enemies/mEnemy.hpp"

REGISTER(vBossSilezia)

std::vector<std::string> vBossSilezia::neededStates() const {
  need(shotEffect && shoteffect_top, "'shotEffect' or 'shoteffect_top'");
  need(plasma_gun_rotator && plasma_gun_bottom && plasma_gun_top && rocket_launcher,
       "points at which its shots leave");
  need(duster_animator, "'duster_animator'");
  auto states = vBoss::neededStates();
  states.insert(states.end(), {"FireHead", "FirePlasma"});
  return states;
}

bool vBossSilezia::isInMovingState() const {
  // Times within "Walk" at speed 1; at speed 2 the first window shrinks to 0.8335 to 1.4995.
  static constexpr std::pair<float, float> move_state_edges[] = {
      {1.667f, 2.999f}, {4.999f, 6.333f}, {8.333f, 9.666f}, {11.666f, 13.333f}};
  return std::any_of(std::begin(move_state_edges), std::end(move_state_edges), [&](auto& step) {
    return hasReachedTime("Walk", step.first / anim_main->speed) &&
           !hasReachedTime("Walk", step.second / anim_main->speed);
  });
}

void vBossSilezia::playAnimation(const std::string& state) {
  vBoss::playAnimation(state == "Fire" && top_strike ? "FireHead" : state);
}

bool vBossSilezia::isAskedFor(const std::string& state) const {
  return vBoss::isAskedFor(state) || (state == "Fire" && request.isAskedFor("FireHead"));
}

void vBossSilezia::moveDust(bool on) {
  // exchange stores the new value and returns the old one, so a repeated call ends here.
  if (on == std::exchange(duster_set_to_move, on)) return;
  log(on ? "Duste to Move" : "Duste to IDLE");
  duster_animator->trigger(on ? "Walk" : "Idle");
}

void vBossSilezia::onState(const std::string& state) {
  vBoss::onState(state);
  moveDust(state == "Walk");
  bool fromHead = state == "FireHead";
  // Other states leave the turn alone, so it survives a walk between two blows.
  if (state == "Fire" || fromHead) top_strike = !fromHead;
  shoteffect_top->object->setActive(fromHead);
  if (fromHead) shoteffect_top->play(shoteffect_animation_name);
}
