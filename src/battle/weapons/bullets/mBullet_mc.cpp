/*
 * Fires a bullet straight at its aim point with a slightly random speed and passes each contact on
 * to the enemy, who may have it bounce off. Damage reserved at launch is given back when it meets
 * somebody else or ricochets.
 */
#include "battle/weapons/bullets/mBullet_mc.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mBullet_mc)

void mBullet_mc::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  mBullet::initialize(gun, pos, hitDamage, target, aim);
  view->object->name = "bulletmc";
  launch(4500 + float(Utilities::randomInt(-500, 500)));
  if (isMegaShot) return;
  reserveDamage();
  expectHitAt(aimPoint());
}

void mBullet_mc::attackEnemy(mEnemy* struck) {
  if (struck != enemy.get()) giveDamageBack();
  if (!struck) return;
  struck->getAttacked(*this, isMegaShot ? getPosition() : vec3{}, {});
  deactivated = true;
}

void mBullet_mc::ricoshet(vec3 from) {
  SoundManager::playRicoshet();
  deactivated = true;
  giveDamageBack();
  view->setPosition(from.x, from.y, from.z);
  // A gun on the right sends it off at 30 to 70 degrees, one on the left at 120 to 160.
  view->rotateTo(Utilities::randomNumber(30, 70) + (cannon->side < 0 ? 90.f : 0.f));
  velocity = view->direction() * velocity.length();
}
