/*
 * Chooses the artillery's clips by its pose. isDriving derives the pose from the position,
 * stateFor puts it into the clip name, and onDeathShown reads that name back to pick the matching
 * wreck.
 */
#include "battle/views/enemies/ground/vEnemyPlanksArtillery.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

REGISTER(vEnemyPlanksArtillery)

std::vector<std::string> vEnemyPlanksArtillery::neededStates() const {
  auto states = vEnemyPlanks::neededStates();
  states.insert(states.end(), {"PreDeath2", "Destroy2", "wp0", "wp1"});
  return states;
}

void vEnemyPlanksArtillery::created() {
  vEnemyPlanks::created();
  need(gunpoint && bullet_rotator, "'gunpoint' or 'bullet_rotator'");
  need(death_animation2, "'death_animation2'");
}

bool vEnemyPlanksArtillery::isDriving() const {
  // Works from both sides: with a stopPosition of 500, x = -620 is driving and x = 500 is
  // standing.
  return std::abs(object->pos().x) > model->description->stopPosition;
}

std::string vEnemyPlanksArtillery::stateFor(const std::string& request) const {
  if (request.starts_with("wp")) return isDriving() ? "wp1" : "wp0";
  bool hasTwo = request == "Death" || request == "Destroy";
  return vEnemyPlanks::stateFor(request) + (hasTwo && !isDriving() ? "2" : "");
}

void vEnemyPlanksArtillery::onDeathShown() {
  log("expected artillery " + request.expected_clip_name);
  // The swap comes before the base call, which then finds the second set in the usual fields.
  if (request.expected_clip_name == "PreDeath2") {
    death_animation = death_animation2;
    death_parts = death_parts2;
  }
  vEnemyPlanks::onDeathShown();
}

// Slowed, it drives slowly but fires as ever.
void vEnemyPlanksArtillery::followSpeed() {
  // A multiplier of 0.5 halves the pace of "Walk" alone; one above 1 changes nothing.
  bool slow = model->speed_multiplier < 1 && request.isAskedFor("Walk");
  anim_main->speed = animator_timing * (slow ? model->speed_multiplier : 1);
}
