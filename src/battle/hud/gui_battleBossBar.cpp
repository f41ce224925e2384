/*
 * Shows a boss's armour and health as two bars that shrink smoothly towards their targets. Each
 * frame first moves the bars towards the targets of the frame before, then computes new ones; a
 * big drop holds the bars still for a few frames while the spark shows.
 */
#include "battle/hud/gui_battleBossBar.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_battleBossBar)

void gui_battleBossBar::created() {
  bar_max_width = bar_life->extent().x;
  bar_spark->object->setActive(false);
}

void gui_battleBossBar::loadBoss(mEnemy* boss) {
  // Also switches the bars back on, which shrink may have hidden for the previous boss.
  unLoadBoss();
  current_boss = boss;
  boss_name->initialize("enemy" + boss->description->name);
  target_health = target_armor = bar_max_width;
  bar_life->size.x = bar_armor->size.x = bar_max_width;
}

void gui_battleBossBar::unLoadBoss() {
  current_boss = nullptr;
  spark_time = 0;
  bar_life->object->setActive(true);
  bar_armor->object->setActive(true);
  bar_spark->object->setActive(false);
}

void gui_battleBossBar::frame() {
  if (!current_boss) return;
  if (spark_time == 0)
    recalculateBars();
  else if (--spark_time == 0)
    bar_spark->object->setActive(false);

  auto& boss = *current_boss;
  bool hasArmor = boss.armor > 0;
  bar_life->tint = {1, 1, 1, hasArmor ? 0.5f : 1};
  // Armour of 50 out of 200 on a bar of 400 gives a target of 100. While armour lasts, the life
  // bar stays full.
  float armor = hasArmor ? boss.armor / float(boss.description->armor) * bar_max_width : 0;
  float health = hasArmor ? bar_max_width : boss.health / float(boss.description->health) * bar_max_width;
  constexpr float bigHit = 100;
  if (hasArmor ? target_armor - armor > bigHit : target_health - health > bigHit) {
    // The spark takes the width from before the hit.
    bar_spark->size.x = hasArmor ? bar_armor->size.x : bar_life->size.x;
    bar_spark->object->setActive(true);
    spark_time = 5;
  }
  target_armor = armor;
  target_health = health;
}

void gui_battleBossBar::recalculateBars() {
  shrink(*bar_armor, target_armor);
  shrink(*bar_life, target_health);
  bar_spark->size.x = bar_armor->object->active() ? bar_armor->size.x : bar_life->size.x;
}

void gui_battleBossBar::shrink(Sprite& bar, float target) {
  constexpr float speed = 100, least = 10;  // pixels a second; pixels
  if (bar.size.x <= target) return;
  // Stops at the target and doesn't go below 1; a bar already at or under its target is left as it
  // is.
  bar.size.x = std::max({bar.size.x - std::nearbyint(world().dt * speed), target, 1.f});
  if (bar.size.x <= least) bar.object->setActive(false);
}
