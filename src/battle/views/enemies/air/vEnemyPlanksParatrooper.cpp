/*
 * Switches between the three sets of pictures and, when he is shot, leaves the fall to a separate
 * body. onState shows the set for "Death" or "Landing"; on death it also creates the body and
 * gives it the model's yTarget. From then on the body moves by its own frame() and destroys itself
 * at the end.
 */
#include "battle/views/enemies/air/vEnemyPlanksParatrooper.hpp"

#include "battle/enemies/air/mEnemyParashutist.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vDeathParts.hpp"
#include "engine/scene/library.hpp"

REGISTER(vEnemyPlanksParatrooper)
REGISTER(vDeadParatrooper)

static const std::string fallClip = "enemyParashutistDeathFall", groundClip = "enemyParashutistDeathOnGround";

void vEnemyPlanksParatrooper::created() {
  vEnemyPlanks::created();
  need(death_animation && death_parts, "'death_animation' with its parts");
  need(landing_animation && landing_parts, "'landing_animation' with its parts");
  need(paratrooper_body_creation_point, "'paratrooper_body_creation_point'");
  need(library().clip(fallClip) && library().clip(groundClip), "clips for his body");
}

void vEnemyPlanksParatrooper::onState(const std::string& state) {
  bool dies = state == "Death", lands = state == "Landing";
  if (!dies && !lands) return;
  main_animation->setActive(false);
  death_animation->setActive(dies);
  landing_animation->setActive(lands);
  if (!dies) return;
  onDeath();
  death_parts->setToAlpha(1);
  auto body = model->level->prefabs->createEffect("dead_paratrooper");
  body->setPos(paratrooper_body_creation_point->pos());
  // Sets the height to stop at and starts the fall clip, without which frame() would not move the
  // body.
  body->get<vDeadParatrooper>()->initialize(dynamic_cast<mEnemyParashutist&>(*model).yTarget);
}

void vEnemyPlanksParatrooper::fadeAway() {
  // Only the landed set is faded; after a death in the air this does nothing.
  if (landing_animation->active()) landing_parts->setToAlpha(0.2f);
}

bool vEnemyPlanksParatrooper::isAnimInAlpha() const {
  return death_animation->active() ? death_parts->faded : landing_parts->faded;
}

// --- his body ---------------------------------------------------------------------------------------

void vDeadParatrooper::initialize(float ytarget) {
  yTarget = ytarget;
  animator->play(fallClip);
}

void vDeadParatrooper::frame() {
  static constexpr float pace = 900;
  // The fall goes on even if its clip has run out; only the end of the ground clip destroys the
  // body.
  if (animator->current() == fallClip) {
    vec3 here = object->pos();
    float y = here.y - pace * world().dt;
    // With dt of 1/60 a step is 15, so from 10 above the line he stops on it, not 5 below.
    object->setPos({here.x, std::max(y, yTarget), here.z});
    if (y <= yTarget) animator->play(groundClip);
  } else if (animator->finished()) {
    world().destroy(object);
  }
}
