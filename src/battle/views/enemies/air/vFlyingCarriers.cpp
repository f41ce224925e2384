/*
 * Shows two aircraft that bring loads. The dropper initializes and updates its three pods along
 * with itself; the carrier tells where its load hangs and is sorted by the line on which that load
 * is set down. Each has its own burst, with effects moved in z by the shared shift.
 */
#include "battle/views/enemies/air/vFlyingCarriers.hpp"

#include "battle/enemies/air/mEnemyCarryhopter.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vMinorPlank.hpp"
#include "gamedata/Constants.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(vFlyingEnemyPlanksAerodropper)
REGISTER(vFlyingEnemyPlanksCarryhopter)

static constexpr vec3 behind = {0, 0, -Constants::Z_ENEMIES_EFFECT_LOCAL};

// --- the dropper ------------------------------------------------------------------------------------

void vFlyingEnemyPlanksAerodropper::initialize(mEnemy* enemy) {
  need(drop_planks.size() == 3 && drop_holders.size() == 3, "three pods with their holders");
  vFlyingEnemyPlanks::initialize(enemy);
  // The pods are not updated by the base class, so update() below has to pass each frame on to
  // them.
  for (auto& pod : drop_planks) {
    pod->initialize(this);
    need(pod->hasStates({"Load", "Drop"}), "pod with 'Load' and 'Drop'");
  }
  shoteffect_animation_name = "firetank";
}

void vFlyingEnemyPlanksAerodropper::update() {
  vFlyingEnemyPlanks::update();
  for (auto& pod : drop_planks) pod->update();
}

void vFlyingEnemyPlanksAerodropper::burst() {
  // One burst at the centre, one 200 to the left and 150 up, one 100 to the right and 200 up.
  for (vec3 shift : {vec3{}, vec3{-200, 150}, vec3{100, 200}})
    model->level->prefabs->showEffect("explodeWP", object->pos() + shift + behind);
}

// --- the carrier ------------------------------------------------------------------------------------

std::vector<std::string> vFlyingEnemyPlanksCarryhopter::neededStates() const {
  need(anchor && unit_pos.size() >= 4, "'anchor' or four places for its load");
  return {"Idle", "Walk", "Landing", "Launch", "Depart"};
}

vec3 vFlyingEnemyPlanksCarryhopter::getCurrentDesantPosition(const std::string& name) const {
  // "Tank2" gives place 1, and a name not listed gives place 3, which is why neededStates asks for
  // at least four. The place is returned as stored, without the anchor's position.
  return unit_pos[name == "Tank1" ? 0 : name == "Tank2" ? 1 : name == "Car" ? 2 : 3];
}

// It belongs to the line on which its load is set down.
float vFlyingEnemyPlanksCarryhopter::getYForSorting() const {
  // A base_ground of 300 gives 295 at whatever height it flies.
  return dynamic_cast<const mEnemyCarryhopter&>(*model).base_ground - 5;
}

void vFlyingEnemyPlanksCarryhopter::burst() {
  model->level->prefabs->showEffect("explodeWP", object->pos() + behind);
  SoundManager::playBigExplosion("carryhopter_death");
}
