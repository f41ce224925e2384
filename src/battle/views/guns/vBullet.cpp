/*
 * Shows a bullet and passes its collisions on to the model, which decides what a hit does. The
 * rest places and turns the picture, plays its clips and pauses its smoke.
 */
#include "battle/views/guns/vBullet.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/views/enemies/parts/vBoxColliderLinkEnemy.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/weapons/bullets/mBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"

REGISTER(vBullet)

void vBullet::touched(Object* other) {
  // A bullet already marked for deletion hits nothing more, even if it still touches other boxes.
  if (!model || model->onDelete) return;
  auto link = other->get<vBoxColliderLinkEnemy>();
  if (!link || !link->enemy || !link->enemy->model) return;
  Ref<mEnemy> enemy = link->enemy->model;
  if (model->isMegaShot) {
    if (model->waitingForWeakPoint) return;
    // A mega shot tries the weak points first. When the model reports an intersection, the
    // ordinary attack below is left out; otherwise the shot hits like any other.
    if (link->enemy->hasWeakPointsForCannon(*model->cannon) && model->checkWeakPointIntersection(enemy))
      return;
  }
  model->attackEnemy(enemy);
}

void vBullet::deactivateCollisions() {
  if (bcollider) bcollider->setEnabled(false);
}

void vBullet::hideShell() {
  sprite->setEnabled(false);
  for (auto& part : deactivate_on_trail) part->setActive(false);
}

// --- place and turn ---------------------------------------------------------------------------------

void vBullet::setPosition(float x, float y, float z) {
  // Once `stop` is set, the bullet stays where it is, whatever place it is given.
  if (!stop) object->setPos({x, y, z});
}

void vBullet::rotateAsGun() {
  const mCannon& gun = *model->cannon;
  object->setScale({float(gun.side), 1});
  object->setAngle(gun.getGunRotation());
}

void vBullet::rotateTo(float degrees) {
  bool pointsLeft = std::cos(radians(degrees)) < 0;
  // At 180 degrees the picture would lie upside down, so it is mirrored across its length. This
  // sets the scale anew and so drops the mirroring by side from rotateAsGun.
  object->setScale({1, pointsLeft ? -1.f : 1.f});  // its upper side stays above
  object->setAngle(degrees);
}

void vBullet::rotateOnAngle(float degrees) { object->setAngle(object->angle() + degrees); }

vec2 vBullet::direction() const {
  auto& place = object->world();
  // The object's own x axis as it lies in the world, mirroring included: with an x scale of -1 and
  // no turn it gives (-1, 0). Dividing by the length takes the scale out, so that scale must not
  // be 0.
  vec2 ahead{place.a, place.b};
  return ahead * (1 / ahead.length());
}

// --- clips ------------------------------------------------------------------------------------------

void vBullet::playAnimation(const std::string& clip) {
  if (!animsprite) return;
  animsprite->setEnabled(true);
  animsprite->play(clip);
}

GunClip vBullet::hasClipFinished(const std::string& clip) const {
  // Without an animator the answer is Other and never Finished, so a caller must not wait for the
  // end alone.
  if (!animsprite || animsprite->current() != clip) return GunClip::Other;
  return animsprite->frameIndex() < animsprite->frameCount() - 1 ? GunClip::Playing : GunClip::Finished;
}

void vBullet::pauseEffects() {
  if (auto smoke = object->getBelow<Particles>()) smoke->pause();
}
void vBullet::resumeEffects() {
  auto smoke = object->getBelow<Particles>();
  if (!smoke) return;
  smoke->resume();
  log("Resuming effects");
}
