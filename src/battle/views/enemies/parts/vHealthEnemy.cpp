/*
 * Scales the strips to the enemy's remaining share of health and armour in each frame, once
 * initialize has set the view. Death hides everything; an unhurt enemy returns before the strips
 * are switched on.
 */
#include "battle/views/enemies/parts/vHealthEnemy.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

REGISTER(vHealthEnemy)

void vHealthEnemy::initialize(vEnemy* view) {
  enemy = view;
  initialized = true;
  hide();
}

void vHealthEnemy::hide() {
  for (auto& part : {health_bar, health_back, armor_bar}) part->setEnabled(false);
}

static void showShare(Sprite& strip, float left, int full) {
  // 30 of 120 gives 0.25; below zero the strip is empty, not mirrored.
  strip.object->setScale({std::max(0.f, left / float(full)), strip.object->scale().y});
}

void vHealthEnemy::frame() {
  if (!initialized) return;
  const mEnemy& model = *enemy->model;
  auto& kind = *model.description;
  if (!model.alive()) return hide();
  showShare(*health_bar, model.health, kind.health);
  // Kinds without armour would divide by zero.
  if (kind.armor) showShare(*armor_bar, model.armor, kind.armor);
  if (model.health >= float(kind.health) && model.armor >= float(kind.armor)) return;
  health_bar->setEnabled(true);
  health_back->setEnabled(true);
  armor_bar->setEnabled(model.armor < float(kind.armor));
}
