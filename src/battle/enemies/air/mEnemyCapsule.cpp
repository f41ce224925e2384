/*
 * Lowers a soldier to the ground in a capsule. One made under a dropper first hangs there, out of
 * the battle and without a collider, until `release` works out its path and sets it going.
 * `update` moves it in a straight line to (xTarget, yTarget), where `stopMoving` brings in the
 * soldier, still hidden. When "Land" has finished he is let out and the capsule is deleted.
 */
#include "battle/enemies/air/mEnemyCapsule.hpp"

#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/enemies/vEnemySpriteAnim.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

/// Its picture needs no more than this.
class vCapsule : public vEnemySpriteAnim {
 public:
  CLASS(vCapsule, vEnemySpriteAnim)
 protected:
  std::vector<std::string> neededStates() const override { return {"Land"}; }
};

REGISTER(vCapsule)
REGISTER(mEnemyCapsule)
static const bool knownCapsule = EnemyKinds::add<mEnemyCapsule>({"Capsule"});

// --- the way down -----------------------------------------------------------------------------------

void mEnemyCapsule::createFromDescription(Ptr<descr_Enemy> kind, float posX, float posY,
                                          const std::string& fromSide) {
  static constexpr float belt = 31;  // above a soldier's feet
  mEnemy::createFromDescription(std::move(kind), posX, posY, fromSide);
  yTarget = Utilities::randomNumber(wPlatoon::borderBottom + belt, wPlatoon::borderTop + belt);
}

void mEnemyCapsule::createFromDescriptionForDropper(Ptr<descr_Enemy> kind, float, float,
                                                    const std::string& fromSide) {
  // The position is ignored. Speed, joining the battle and the fall itself are left to `release`,
  // as the capsule has no path of its own while it hangs.
  takeDescription(std::move(kind), fromSide);
  makeView();
  turnToSide();
  view->deactivateCollider();  // shots from below are meant for the dropper
  yTarget = wPlatoon::borderBottom + 150;
}

void mEnemyCapsule::release() {
  view->activateCollider();
  calculateSpeed();
  joinBattle();
  startMoving();
}

void mEnemyCapsule::calculateSpeed() {
  static constexpr float slant = 0.17f;
  vec2 from = getPosition();
  // From the left, at a height of 500 with yTarget -100, it lands 0.17 * 600 = 102 further right;
  // from the right, 102 further left.
  xTarget = from.x + (side == "left" ? -slant : slant) * (yTarget - from.y);
  vec2 way = vec2{xTarget, yTarget} - from;
  // Scaled to the length `description->speed.x`, so the slant doesn't change the pace.
  speed = way * (description->speed.x / way.length());
}

void mEnemyCapsule::startMoving() {
  moving = true;
  SoundManager::playCapsuleFalling();
}

void mEnemyCapsule::update() {
  if (!stepView()) return;
  if (moving) {
    vec2 at = getPosition();
    bool arrived = moveTo(at, {xTarget, yTarget});
    placeEnemy(at.x, at.y);
    if (arrived) stopMoving();
  } else if (view->hasFinished("Land")) {
    onDelete = true;
    letOut();
  }
}

// --- the soldier ------------------------------------------------------------------------------------

void mEnemyCapsule::stopMoving() {
  moving = false;
  view->playAnimation("Land");
  unit = bringIn("Unit2", {xTarget, yTarget + 3}, true);
  if (!unit) return;
  // Inactive and unprepared until `letOut`, so that he doesn't show before the capsule has opened.
  unit->prepared = false;
  unit->view->object->setActive(false);
}

void mEnemyCapsule::letOut() {
  if (!unit) return;
  unit->prepared = true;
  unit->view->object->setActive(true);
}

void mEnemyCapsule::die() {
  onDelete = true;
  count(Medal::HundredsSentHome);
  count(Medal::ThousandsSentHome);
  // He must be let out before he can die with the capsule. Before the landing there is no soldier
  // yet, and this does nothing.
  letOut();
  if (unit && unit->alive()) unit->die();  // a strike may have come to him first
}
