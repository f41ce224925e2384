/*
 * Moves a bullet along a straight course and lets its hit happen even without a contact. `launch`
 * sets the course, `expectHitAt` reckons from it when a point is reached, and `fly` counts up to
 * that moment and calls `arrive`. `checkWeakPointIntersection` puts a super shot under the same
 * clock by locking it onto a weak point.
 */
#include "battle/weapons/bullets/mStraightBullet.hpp"

#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "engine/physics/physics.hpp"
#include "gamedata/documents/descr_Cannon.hpp"

REGISTER(mStraightBullet)

void mStraightBullet::launch(float speed) {
  view->rotateAsGun();
  velocity = view->direction() * speed;
  moving = true;
}

void mStraightBullet::expectHitAt(vec3 point) {
  // Needs the velocity, so `launch` comes first.
  time = arrivalTime(getPosition(), point, velocity);
  tcounter = 0;
}

void mStraightBullet::update() {
  if (onDelete) return;
  if (moving) fly();
  // The hit in `fly` may have ended the bullet already.
  if (!onDelete) leaveField();
}

void mStraightBullet::fly() {
  vec3 at = getPosition();
  vec2 next = at.xy() + velocity * world().dt;
  view->setPosition(next.x, next.y, enemytarget_link ? enemytarget_link->position().z : at.z);
  // Without a goal the clock stands still; a super shot's starts with the lock.
  if (!hasGoal()) return;
  tcounter += world().dt;
  if (tcounter >= time && !deactivated) arrive();
}

void mStraightBullet::arrive() {
  if (isMegaShot)
    attackWeakPoint(weak_point_to_attack);
  else
    attackEnemy(enemy);
}

// --- weak points ------------------------------------------------------------------------------------

std::vector<Ref<vWeakPoint>> mStraightBullet::weakPointsAhead(const mEnemy& struck, float reach) const {
  std::vector<Ref<vWeakPoint>> found;
  for (auto& hit : Physics::ray(getPosition().xy(), velocity, reach))
    if (auto weakPoint = hit.collider->object->get<vWeakPoint>();
        weakPoint && weakPoint->enemy.get() == &struck)
      found.push_back(weakPoint);
  return found;
}

bool mStraightBullet::checkWeakPointIntersection(mEnemy* struck) {
  for (auto& weakPoint : weakPointsAhead(*struck, weakPointReach())) {
    if (weakPoint->attack_type != cannon->description->attack_type) continue;
    waitingForWeakPoint = true;
    weak_point_to_attack = weakPoint;
    // From now on the timed hit decides; a touch on the way could strike somebody else first.
    view->deactivateCollisions();
    expectHitAt(weakPoint->object->pos());
    return true;
  }
  return false;
}

void mStraightBullet::attackWeakPoint(vWeakPoint* weakPoint) {
  if (weakPoint) weakPoint->getHitByBullet(*this);
  weak_point_to_attack = nullptr;
  deactivated = onDelete = true;
}
