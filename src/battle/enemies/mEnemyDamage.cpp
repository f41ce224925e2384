// What hurts an enemy, and what that does to it.
#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/gui_battleDamageNumber.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/weapons/bullets/mBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

using Number = gui_battleDamageNumber;

/// Where numbers and sparks go that have no place.
static constexpr vec3 offTheField = {10000, 10000, 0};

/// To the nearest whole number, halves to the even one.
static float rounded(float damage) { return float(std::nearbyint(double(damage))); }

// The order of the list is the order of preference. A place equal to the zero vector counts as not
// given, so callers pass zero for "unknown" and the result is never zero.
static vec3 firstPlace(std::initializer_list<vec3> places) {
  for (vec3 place : places)
    if (place != vec3{}) return place;
  return offTheField;
}

// Zero without a target link, which `firstPlace` then passes over.
static vec3 aimOf(const mBullet& bullet) {
  return bullet.enemytarget_link ? bullet.enemytarget_link->position() : vec3{};
}

// Null for a bullet without a cannon, so each caller tests the result before asking for the kind
// of gun.
static const descr_Cannon* gunOf(const mBullet& bullet) {
  return bullet.cannon ? bullet.cannon->description.get() : nullptr;
}

// --- the pieces of a hit ----------------------------------------------------------------------------

bool mEnemy::takeDamage(float damage, float stripped) {
  // Without armour the whole damage goes to health, and the answer is false. So breaking is
  // reported once, by the hit that brings armour from above zero to zero.
  if (armor <= 0) {
    health -= damage;
    return false;
  }
  // Stripping comes first and weakens what the armour holds back. With armour 30, damage 50 and 10
  // stripped, 20 armour is left, health loses 30 and the armour breaks. With damage 15 instead,
  // health loses nothing and 5 armour remains.
  armor = std::max(0.f, armor - stripped);
  // Has to come before the next line, as it needs the armour that stood before this damage wore it
  // down.
  health -= std::max(0.f, damage - armor);
  armor = std::max(0.f, armor - damage);
  return armor == 0;
}

void mEnemy::takeEffects(const mBullet& bullet) {
  // A chance of zero or less never happens and one of 1 or more always does, both without drawing
  // a random number.
  auto happens = [](float chance) {
    return chance > 0 && (chance >= 1 || Utilities::randomNumber(0, 1) < chance);
  };
  if (happens(bullet.firechance)) startBurning();
  if (happens(bullet.shock_chance)) startShock();
}

void mEnemy::endHit(bool armorBroke, const std::string& line) {
  view->update();
  // Death goes before broken armour: a hit that does both only plays the death, as `explodeArmor`
  // would start another animation over it.
  if (health <= 0) {
    playDeathSound(line);
    die();
  } else if (armorBroke) {
    explodeArmor();
  }
}

// The base ignores the line; it is passed for kinds that override this.
void mEnemy::playDeathSound(const std::string&) const { SoundManager::playEnemyDie(*this); }

void mEnemy::count(Medal::Id medal) const { level->gamecontrol->updateAchievement(medal, 1); }

// The medals don't exclude each other. A super shot of an SC gun with a critical hit that kills a
// flyer which is no bullet counts for three: BySuperShot, BySawCrit and FlyersBySC.
void mEnemy::countKill(const mBullet& bullet) const {
  auto& kind = *description;
  auto* gun = gunOf(bullet);
  if (bullet.isMegaShot) count(Medal::BySuperShot);
  if (!kind.isBullet && bullet.hasCrit) count(Medal::BySawCrit);
  if (!gun || !bullet.isMegaShot) return;
  if (kind.isTank && gun->isMC()) count(Medal::TanksByMC);
  if (!kind.isBullet && kind.isAir && gun->isSC()) count(Medal::FlyersBySC);
  if (kind.isCar && gun->isEC()) count(Medal::CarsByEC);
  if (kind.isRobot && gun->isRC()) count(Medal::RobotsByRC);
}

// --- bullets ----------------------------------------------------------------------------------------

float mEnemy::calculateDamage(const mBullet& bullet) const {
  // Vulnerability is a share added to the damage: 10 with a vulnerability of 0.25 makes 12.5,
  // which rounds to 12. A negative one lowers the damage.
  return rounded(bullet.damage + bullet.vulnerability(*description) * bullet.damage);
}

// The sign of `vulMC` doesn't matter: -0.3 on a kind with armour gives 0.5. The armour asked for
// is that of the description, so the extra 0.2 stays after this enemy's own armour has broken.
float mEnemy::ricochetChance() const {
  return std::abs(description->vulMC) + (description->armor ? 0.2f : 0);
}

void mEnemy::getAttacked(mBullet& bullet, vec3 hitpos, vec3 dnpos) {
  if (!alive()) return;
  bool ricochets = bullet.canRicochet() && Utilities::randomNumber(0, 1) <= ricochetChance();
  // Made before the ricochet is handled, because a bullet that bounces off needs the place of the
  // spark too.
  vec3 spark = bullet.sparksAtHit() ? addHitEffect(bullet, hitpos) : offTheField;
  // A ricochet ends the hit here: no damage, no number, no fire or shock, and the bullet is not
  // spent. Its collisions go off first, so that it can't strike again on its way.
  if (ricochets) {
    bullet.view->deactivateCollisions();
    return bullet.ricoshet(spark);
  }

  float damage = calculateDamage(bullet);
  if (bullet.isStrike() && description->isBoss) damage *= Constants::MOBILE_BOSS_BONUS_DAMAGE_REDUCTION;
  auto* gun = gunOf(bullet);
  bool stripsAll = gun && gun->isHC() && bullet.isMegaShot && losesArmorToSuperShot();
  bool critical = bullet.hasCrit && showsCriticalHits();
  // Chosen before `takeDamage`, which may use up the armour; the number shows what the hit met,
  // not what it left.
  auto number = critical ? Number::critical : armor > 0 ? Number::armor : Number::usual;
  takeEffects(bullet);  // first: who dies of this hit dies burning or shocked
  // Stripping all the armour lets the full damage through to health and also reports it as broken.
  // Otherwise the bonus is a share of the damage: 0.5 of 20 strips 10 before the hit itself
  // counts.
  bool armorBroke = takeDamage(damage, stripsAll ? armor : rounded(bullet.armor_damage_bonus * damage));
  Number::show(number, toText(damage), firstPlace({hitpos, dnpos, aimOf(bullet)}));
  bullet.spend();
  if (health <= 0) countKill(bullet);
  endHit(armorBroke, gun ? gun->cannonline : "");
}

// Takes the bullet's damage as it is: no vulnerability, no rounding, no ricochet, and neither fire
// nor shock.
void mEnemy::getAttackedWeakPoint(mBullet& bullet, vec3 tnpos, vWeakPoint&) {
  if (!alive()) return;
  bool armorBroke = takeDamage(bullet.damage);
  Number::show(Number::weakpoint, toText(bullet.damage), tnpos);
  bullet.spend();
  if (health <= 0) count(Medal::BySuperShot);
  endHit(armorBroke, "");
}

// Answers zero when the gun is missing or shows no spark for this bullet.
vec3 mEnemy::addHitEffect(const mBullet& bullet, vec3 hitpos) {
  auto* gun = gunOf(bullet);
  if (!gun) return {};
  auto& prefabs = *level->prefabs;
  if (gun->isSC()) {
    if (!bullet.isMegaShot) return {};
    bool fastBlade = gun->id == 9 || gun->id == 11;
    vec3 at = {bullet.view->getPosition(), getPositionV3().z + Constants::Z_ENEMIES_EFFECT_LOCAL};
    float flight = degrees(std::atan2(bullet.velocity.y, bullet.velocity.x));
    // The effect stays unturned for a blade that flies straight up (90 degrees) and turns by -90
    // for one that flies to the right.
    prefabs.showEffect(fastBlade ? "sc3_megashot_hit" : "sc1_megashot_hit", at)->rotate(flight - 90);
    return at;
  }
  bool onSteel = gun->isMC() || gun->isPC();
  if (!onSteel && !gun->isEC() && !gun->isWC()) return {};
  // The aim point goes before the place of the hit here, the other way round than for the damage
  // number.
  vec3 at = firstPlace({aimOf(bullet), hitpos});
  auto spark = prefabs.showEffect(onSteel ? "hitMG" : "hitEG", at);
  if (onSteel) spark->anim->play("hitMGsteel1");
  spark->rotate(Utilities::randomNumber(1, 360));
  return at;
}

// --- blasts, strikes and the laser ------------------------------------------------------------------

void mEnemy::getAttacked(mEnemy& source, vec3 hitpos, vec3 dnpos) {
  if (!alive()) return;
  float damage = rounded(source.blastDamage());
  auto number = armor > 0 ? Number::armor : Number::usual;
  bool armorBroke = takeDamage(damage);
  Number::show(number, toText(damage), firstPlace({hitpos, dnpos}));
  endHit(armorBroke, "hc");
}

void mEnemy::getAttackedByVictor() {
  if (!alive()) return;
  float damage = Constants::SUPERSHOT_VICTOR_DAMAGE;
  if (description->isBoss) damage *= Constants::MOBILE_BOSS_BONUS_DAMAGE_REDUCTION;
  Number::show(Number::superweapon, toText(damage), targetPosition);
  // `takeDamage` runs as the argument, so health is already lowered when `endHit` looks at it.
  endHit(takeDamage(damage), "hc");
}

void mEnemy::getAttackedByLaser() {
  if (!alive()) return;
  float damage = GameEnter::self ? GameEnter::self->tower->laser_damage() : Constants::TESTLASERDAMAGE;
  // Rounded again after halving: 25 becomes 12.5 and then 12.
  if (description->isBoss) damage = rounded(damage * 0.5f);
  Number::show(Number::laser, toText(damage), targetPosition);
  endHit(takeDamage(damage), "laser");
}

// --- fire, shock and broken armour ------------------------------------------------------------------

void mEnemy::startBurning() {
  // A view without burn effects can't burn at all, so it takes no fire damage from this either.
  if (!alive() || view->burn_effects.empty()) return;
  burning = true;
  // Catching fire again starts the time anew; fires don't add up.
  burningCounter = burning_time = 0;
}

void mEnemy::removeHealthBurning() {
  bool armorBroke = takeDamage(Constants::ENEMY_BURNING_DAMAGE);
  Number::show(Number::burning, toText(Constants::ENEMY_BURNING_DAMAGE), getPositionV3());
  if (health <= 0) {
    playDeathSound("burning");
    die();
    // Cleared only after `die`, which reads the flag to count the burning medal.
    burning = false;
  } else if (armorBroke) {
    explodeArmor();
  }
}

void mEnemy::startShock() {
  if (!alive() || view->shock_effects.empty()) return;
  shocking = true;
  shockingCounter = 0;
  // Set, not multiplied, so repeated shocks prolong the slowness without deepening it.
  speed_multiplier = Constants::ENEMY_SLOW_EFFECT;
}

// Of armour and a weak point that break at the same time, the later one's state plays, and its end lets the
// enemy go on.
void mEnemy::explodeArmor() {
  // Without such an animation the enemy goes on as before, only without its armour.
  if (!view->hasArmorExplodeAnimation()) return;
  view->playAnimation("Armor");
  inArmorExplodeAnimation = true;
  inWeakPointAnimation = false;
}

void mEnemy::setWeakPointAnimationStatus(bool playing) {
  inWeakPointAnimation = playing;
  if (playing) {
    inArmorExplodeAnimation = false;
  } else {
    log("After wp");
    setToIdle(AfterInterruption);
  }
}

// --- death ------------------------------------------------------------------------------------------

void mEnemy::die() {
  // From here on the dying enemy no longer stops shots while its death plays.
  view->deactivateCollider();
  if (!description->isBullet) {
    count(Medal::HundredsSentHome);
    count(Medal::ThousandsSentHome);
  }
  // Both flags must still be as the last hit left them, which is why effects are applied before
  // the damage.
  if (shocking) count(Medal::Shocked);
  if (burning) count(Medal::Burning);
  moving = fighting = inWeakPointAnimation = false;
  // Makes `alive` false also when death came by a direct call, and lifts a health below zero back
  // to zero.
  health = 0;
  // The multiplier also drives the animation, so a shocked enemy would otherwise die in slow
  // motion.
  speed_multiplier = 1;
  view->playAnimation(deathState());
}
