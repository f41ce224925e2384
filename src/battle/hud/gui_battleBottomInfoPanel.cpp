/*
 * Shows the figures of a selected gun or enemy in a sliding panel. A selection is stored first and
 * show then loads it into one of two planks, whose frame methods keep the changing figures
 * current. direction tells which way the panel is moving: a show during the way down is put off
 * until onFinishMoving, so the old contents aren't swapped in view. hide drops both the pending
 * selection and the loaded one.
 */
#include "battle/hud/gui_battleBottomInfoPanel.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/shortNumber.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_battleInfoPlank)
REGISTER(gui_battleBottomGunPlank)
REGISTER(gui_battleBottomEnemyPlank)
REGISTER(gui_battleBottomInfoPanel)

static std::string of(float now, float all) { return shortNumber(now) + "/" + shortNumber(all); }

// --- a gun ------------------------------------------------------------------------------------------

void gui_battleBottomGunPlank::initializeCannon(mCannon* gun) {
  curcannon = gun;
  auto& values = *gun->cannon_global_descriptor;
  title->initialize(gun->description->name);
  label_attack->setText(std::to_string(values.attackMinFull()) + " - " +
                        std::to_string(values.attackMaxFull()));
  // Shots per unit of time, rounded to two decimals: an interval of 3 gives 33.3, then 33, then
  // 0.33.
  label_attack_speed->setText(shortNumber(std::nearbyint(100 / values.attack_speed_full()) / 100));
  float range = values.locator_range_full();
  label_attack_range->setText(shortNumber(range));
  cannon_range_left->object->setPos({-range, -550, 13900});
  cannon_range_right->object->setPos({range, -550, 13900});
  // Fills in ammo and steam at once instead of leaving the previous gun's until the next frame.
  frame();
}

void gui_battleBottomGunPlank::freeFromCannon() {
  curcannon = nullptr;
  // The flags stand in the field and not in the panel, so they are moved far out of the way when
  // no gun is selected.
  constexpr vec3 parked{0, -5000, 0};
  cannon_range_left->object->setPos(parked);
  cannon_range_right->object->setPos(parked);
}

void gui_battleBottomGunPlank::frame() {
  if (!curcannon) return;
  auto& gun = *curcannon;
  auto& values = *gun.cannon_global_descriptor;
  label_ammo->setText(of(gun.ammo, values.ammo()));
  label_steam->setText(of(gun.energyCharge, values.energyMax()));
  auto tint = [&](int column) {
    // Column 0 lights the left flag and column 2 the right one. A gun for which isWC holds lights
    // both; any other without a cell, or in another column, lights neither.
    bool reaches = gun.description->isWC() || (gun.cell && gun.cell->col == column);
    return reaches ? color_range_normal : color_range_disabled;
  };
  cannon_range_left->tint = tint(0);
  cannon_range_right->tint = tint(2);
}

// --- an enemy ---------------------------------------------------------------------------------------

void gui_battleBottomEnemyPlank::initializeEnemy(mEnemy* enemy) {
  curenemy = enemy;
  auto& kind = *enemy->description;
  title->initialize("enemy" + kind.name);
  label_attack->setText(shortNumber(kind.attack));
  label_speed->setText(shortNumber(kind.speed.x));
  frame();
}

void gui_battleBottomEnemyPlank::frame() {
  if (!curenemy) return;
  label_health->setText(of(curenemy->health, float(curenemy->description->health)));
  label_armor->setText(of(curenemy->armor, float(curenemy->description->armor)));
}

// --- the panel --------------------------------------------------------------------------------------

void gui_battleBottomInfoPanel::created() {
  // Taken from the layout's own width, before showPlank overwrites it.
  margins = left_up_gear->extent().x;
  maintween->finished.add(this, &gui_battleBottomInfoPanel::onFinishMoving);
}

void gui_battleBottomInfoPanel::show() {
  if (direction == -1) {
    showOnEnd = true;
    return;
  }
  loadSelection();
  // Already rising: the new contents are enough, and the slide goes on.
  if (direction == 1) return;
  direction = 1;
  maintween->playForward();
}

void gui_battleBottomInfoPanel::hide() {
  showOnEnd = false;
  cannon_on_load = nullptr;
  enemy_on_load = nullptr;
  gunplank->freeFromCannon();
  enemyplank->freeFromEnemy();
  if (direction == -1) return;
  direction = -1;
  maintween->playReverse();
}

void gui_battleBottomInfoPanel::onFinishMoving() {
  // direction must be 0 before show is called, or show would only put itself off again.
  bool wasDown = std::exchange(direction, 0) == -1;
  if (wasDown && showOnEnd) show();
}

void gui_battleBottomInfoPanel::loadSelection() {
  // exchange empties the slot, so a selection is loaded once. If both wait, the enemy's plank is
  // the one left showing.
  if (auto gun = std::exchange(cannon_on_load, nullptr)) {
    gunplank->initializeCannon(gun);
    showPlank(*gunplank);
  }
  if (auto enemy = std::exchange(enemy_on_load, nullptr)) {
    enemyplank->initializeEnemy(enemy);
    showPlank(*enemyplank);
  }
}

/// Fits the frame to the name and the figures, and centres it.
void gui_battleBottomInfoPanel::showPlank(gui_battleInfoPlank& plank) {
  gunplank->object->setActive(&plank == gunplank);
  enemyplank->object->setActive(&plank == enemyplank);
  // Needs the title already set, since its text decides the width. With margins of 40, a name of
  // 160 and figures of 300, left is 200 and x is -250.
  float left = margins + plank.title->label->textSize().x;
  left_up_gear->size.x = left;
  right_up_gear->size.x = plank.figures_width;
  right_up_gear->object->setLocalPos({left, 0, 0});
  plank.figures->setLocalPos({left, 0, 0});
  float x = -(left + plank.figures_width) / 2;
  // Both ends get the new x, so that the vertical slide doesn't pull the panel off centre.
  maintween->from.x = maintween->to.x = x;
  object->setLocalPos({x, object->localPos().y, 0});
}
