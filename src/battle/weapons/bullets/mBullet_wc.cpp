/*
 * Delivers one delayed strike at a fixed place: `initialize` takes the aim point once and puts the
 * view there, `update` counts battle time against the view's own timings, and `attackEnemy` does
 * the damage around that place. The target may die or walk off meanwhile; the splash still falls
 * where it was aimed.
 */
#include "battle/weapons/bullets/mBullet_wc.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/guns/vBullet_wc.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_Cannon.hpp"

REGISTER(vBullet_wc)
REGISTER(mBullet_wc)

void mBullet_wc::createPrefab() { createView(isAirTarget ? 451 : 450); }

void mBullet_wc::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  auto& kind = *target->description;
  bool towers = kind.name == "Boss_Bagger" || kind.name == "Boss_Egg" || kind.name == "Boss_Silezia";
  // Settled before the base call, so that a view made there by `createPrefab` is already the right
  // one.
  isAirTarget = kind.isAir || towers || (aim && aim->isAirTarget);
  mBullet::initialize(gun, pos, hitDamage, target, aim);
  shock_chance = cannon->cannon_global_descriptor->shock_chance();
  noEnemyPos = aimPoint();
  view->setPosition(noEnemyPos.x, noEnemyPos.y, noEnemyPos.z);
  reserveDamage();
}

float mBullet_wc::vulnerability(const descr_Enemy& kind) const { return kind.vulEC; }

void mBullet_wc::update() {
  if (onDelete) return;
  auto& timing = static_cast<const vBullet_wc&>(*view);
  if (!attack_event && counter >= timing.attack_point) {
    attack_event = true;
    attackEnemy(enemy);
  }
  counter += world().dt;
  onDelete = counter >= timing.anim_duration;
}

void mBullet_wc::attackEnemy(mEnemy*) {
  float dispersion =
      Constants::WC_SPLASH_DAMAGE_DISPERSION + cannon->cannon_global_descriptor->WCSplashDamageBonus;
  Blast blast{noEnemyPos, Constants::WC_SHOCK_RADIUS, dispersion, damage};
  // The target takes the direct hit and is left out of the splash, or it would be hurt twice.
  if (enemy && enemy->alive()) enemy->getAttacked(*this, {}, {});
  for (auto& struck : level->getAllInRadius(noEnemyPos, blast.radius))
    if (struck != enemy) hurt(*struck, blast, true);
}
