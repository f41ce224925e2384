/*
 * Throws a spinning blade that flies straight on. An ordinary one is spent on the first enemy it
 * meets, while that of a super shot cuts through one after another and loses a fixed amount of
 * damage each time. `pastenemies` remembers whom it has cut, so that neither their bodies nor
 * their weak points are struck again. Once the blade is spent it stops and fades, and further
 * contacts are ignored.
 */
#include "battle/weapons/bullets/mBullet_sc.hpp"

#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "engine/physics/physics.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "services/games/AchievementsControl.hpp"
#include "shell/Utilities.hpp"

REGISTER(mBullet_sc)

static bool isIn(const std::vector<Ref<mEnemy>>& list, const mEnemy* enemy) {
  return std::find(list.begin(), list.end(), enemy) != list.end();
}

void mBullet_sc::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  mBullet::initialize(gun, pos, hitDamage, target, aim);
  // Worked out before the lucky doubling: if a tenth is lost and the damage is 100, a lucky blade
  // starts at 200 and still loses only 10 with each enemy.
  damagereduction = Constants::SC_DAMAGE_REDUCTION * damage;
  hasCrit = Utilities::randomNumber(0, 1) <
            Constants::SC_CRITCHANCE + cannon->cannon_global_descriptor->SCCritBonus;
  if (hasCrit) damage *= 2;
  int model = cannon->description->id;
  angle_rotation_speed = model == 9 || model == 11 ? 25 : 5;
  launch(2000);
  if (isMegaShot) {
    view->object->name = "superSC_" + cannon->description->name;
  } else {
    reserveDamage();
    expectHitAt(aimPoint());
  }
}

float mBullet_sc::vulnerability(const descr_Enemy& kind) const { return kind.vulSC; }

void mBullet_sc::update() {
  static constexpr float fadeTime = 0.3f;
  if (waiting_trail) stepTrail(fadeTime);
  mStraightBullet::update();
  // The sign follows the gun's side, so blades from left and right spin opposite ways. The turn is
  // made once an update and isn't scaled by `dt`.
  if (moving) view->rotateOnAngle(-angle_rotation_speed * float(cannon->side));
}

void mBullet_sc::destroyBullet() {
  moving = false;
  setToWaitingTrail();
}

// --- hits -------------------------------------------------------------------------------------------

void mBullet_sc::attackEnemy(mEnemy* struck) {
  if (waiting_trail) return;
  if (!struck) return destroyBullet();  // it has arrived, and its enemy is gone
  // The blade may touch the same body in many frames; without the list each would hurt again.
  if (isIn(pastenemies, struck)) return;
  if (isMegaShot)
    pastenemies.push_back(struck);
  else
    destroyBullet();
  if (struck != enemy.get()) giveDamageBack();
  struck->getAttacked(*this, {}, getPosition());
  // Lowered after the hit, so the first enemy takes all of it. A super shot with 100 that loses 20
  // deals 100, 80, 60, 40 and 20, and ends with the fifth.
  damage -= damagereduction;
  if (damage < 1 && !waiting_trail) destroyBullet();
}

bool mBullet_sc::checkWeakPointIntersection(mEnemy* struck) {
  if (waiting_trail || onDelete) return false;
  if (mStraightBullet::checkWeakPointIntersection(struck)) return true;
  // Reached only when the blade still flies and has locked onto nothing; it writes a log line and
  // changes nothing in the battle.
  logMiss(*struck);
  return false;
}

/// Where it looked for a weak point, and what it met instead.
void mBullet_sc::logMiss(const mEnemy& struck) const {
  vec3 at = getPosition();
  std::string text = "posbul: " + kindOf<vec3>().print(&at);
  auto depths = struck.view->getWeakPointsZArray(*cannon);
  for (size_t i = 0; i < depths.size(); ++i) text += " pos" + std::to_string(i) + " " + toText(depths[i]);
  for (auto& hit : Physics::ray(at.xy(), velocity, weakPointReach()))
    text += " hitcollname " + hit.collider->object->name;
  log(text);
}

/// Not that of an enemy it has cut before.
void mBullet_sc::attackWeakPoint(vWeakPoint* weakPoint) {
  // An empty weak point isn't stopped here but goes on to the base.
  if (weakPoint && isIn(pastenemies, weakPoint->enemy)) return;
  mStraightBullet::attackWeakPoint(weakPoint);
}

/// From the tenth soldier of one blade on, each counts, while the games service lists the medal as open.
void mBullet_sc::addKilledEnemy(mEnemy* soldier) {
  static constexpr size_t many = 9;
  // While the medal isn't open the list isn't filled either, so soldiers killed in that time are
  // missing from the count.
  if (!AchievementsControl::isToBeEarned(Medal::TenByOneBlade)) return;
  // A soldier reported twice takes one place, so ten places mean ten different ones.
  if (!isIn(killedenemies, soldier)) killedenemies.push_back(soldier);
  if (killedenemies.size() > many) GameControl_battle::self->updateAchievement(Medal::TenByOneBlade, 1);
}
