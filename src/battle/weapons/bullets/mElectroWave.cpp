/*
 * Sends the parts of one view outwards from the tower and shocks the enemies they touch.
 * `createPrefab` collects the parts, `update` moves and heightens each until it leaves the field,
 * and the bullet ends with the last one. They share `shockedEnemies`, so nobody is struck twice.
 */
#include "battle/weapons/bullets/mElectroWave.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/views/tower/EyeElectroMain.hpp"
#include "battle/views/tower/vTower.hpp"

REGISTER(mElectroWave)

/// It begins at the tower's eye, whatever the position.
void mElectroWave::initialize(mCannon* gun, vec3, float hitDamage, mEnemy* target, vTarget* aim) {
  vec3 eye = level->towerView->eyeElectroMain->object->pos();
  mBullet::initialize(gun, {eye.x, eye.y, -10}, hitDamage, target, aim);
}

void mElectroWave::createPrefab() {
  auto wave = level->prefabs->createView("electrowave_bullet_view");
  view = wave->get<vBullet>();
  for (auto& part : wave->children()) {
    segments.push_back(part->get<vBullet>());
    segments.back()->model = this;
  }
}

void mElectroWave::update() {
  static constexpr float speed = 1400, growth = 1500;  // units a second; in height
  std::erase_if(segments, [&](auto& segment) {
    vec2 at = segment->getPosition() + segment->direction() * (speed * world().dt);
    segment->setPosition(at.x, at.y);
    vec2 scale = segment->object->scale();
    // A scale is relative to the collider's height: one 300 high gains 1500 / 300 = 5 a second,
    // that is 1500 units.
    segment->object->setScale({scale.x, scale.y + growth * world().dt / segment->bcollider->size.y});
    bool gone = at.x > level->rightBound.x || at.x < level->leftBound.x;
    if (gone) segment->object->setActive(false);
    return gone;
  });
  onDelete = segments.empty();
}

void mElectroWave::attackEnemy(mEnemy* struck) {
  bool again = std::find(shockedEnemies.begin(), shockedEnemies.end(), struck) != shockedEnemies.end();
  // Whoever isn't on the screen yet isn't listed either, so a later touch can still strike him.
  if (again || !struck->isAtScreen()) return;
  shockedEnemies.push_back(struck);
  struck->startShock();
  struck->getAttacked(*this, {}, {});
}
