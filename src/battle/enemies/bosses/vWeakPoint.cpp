/*
 * Takes one weak point from Fresh to Broken, either at once or through BeingHit while the enemy
 * plays the point's animation. The marks and the box are switched together, so a point without
 * marks can't be found by its box either. getHitByBullet() starts a break, frame() follows it
 * through trackBreak(), and the enemy is told when its standstill begins and ends. initialize()
 * has to come first, since the other steps use the enemy and the marks it sets up.
 */
#include "battle/enemies/bosses/vWeakPoint.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleDamageNumber.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/weapons/bullets/mBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(vWeakPoint)

static const char* iconOf(uint32_t attackType) {
  // Each type is a single bit. Type 1, and any value not listed, gets the machine gun's icon.
  switch (attackType) {
    case 2: return "wp_saw";
    case 4: return "wp_lightning";
    case 8: return "wp_heavygun";
    case 16: return "wp_shotgun";
    case 32: return "wp_rocket";
    default: return "wp_machinegun";
  }
}

void vWeakPoint::initialize(mEnemy* model) {
  // A second call would hang another pair of marks on the object.
  if (enemy) return;
  enemy = model;
  if (damage == 0) damage = model->description->wpdamage;
  box_ = object->get<BoxCollider>();
  auto& prefabs = *model->level->prefabs;
  cross_ = prefabs.createView("wp_cross", object);
  marker_ = prefabs.createView("wp_graphics", object);
  marker_->child("icon")->get<Sprite>()->set(iconOf(attack_type));
  cooldown_ = marker_->child("cooldown")->get<SpriteAnimator>();
  cooldown_->object->setActive(false);
  hideVisual();
}

bool vWeakPoint::armorCovers() const { return armor_weakpoint && enemy->armor > 0; }

bool vWeakPoint::isAvailable() const {
  return isNotHit() && !armorCovers() && enemy->weakPointAdditionalCheck(*this);
}

// --- marks ------------------------------------------------------------------------------------------

void vWeakPoint::show() {
  if (armorCovers()) return;
  // The enemy's check may stop passing while the point is on show, so a repeated call can also
  // take it down.
  if (!enemy->weakPointAdditionalCheck(*this)) {
    if (shown) hide();
    return;
  }
  if (!isNotHit()) return;
  shown = true;
  box_->setEnabled(true);
  // The cross needs a shared bit and no cooldown: with flagPoints 6, type 4 gives 6 & 4 = 4 and
  // the cross, type 1 gives 0 and the plain marker.
  bool isAimedAt = cooldown_time <= 0 && (flagPoints & attack_type);
  cross_->setActive(isAimedAt);
  marker_->setActive(!isAimedAt);
}

void vWeakPoint::hide() {
  shown = false;
  // During a break getHitByBullet() has already put the marks away, so only the flag changes.
  if (status != BeingHit) hideVisual();
}

void vWeakPoint::hideVisual() {
  marker_->setActive(false);
  cross_->setActive(false);
  box_->setEnabled(false);
}

void vWeakPoint::freezeWeakPoint(float seconds) {
  if (!isNotHit()) return;
  // A new cooldown replaces the old one and isn't added to it. trackBreak() relies on this to put
  // a real length in place of untilItBreaks.
  cooldown_time = seconds;
  if (shown) {
    cross_->setActive(false);
    marker_->setActive(true);
  }
  if (seconds == untilItBreaks) return;
  cooldown_->object->setActive(true);
  cooldown_->play();
  // Stretches the dial over the whole cooldown: 30 frames in 1.5 seconds run at 20 a second. The
  // length must be above 0, as it divides.
  cooldown_->fps = float(cooldown_->frameCount()) / seconds;
}

// --- a hit ------------------------------------------------------------------------------------------

void vWeakPoint::getHitByBullet(mBullet& bullet) {
  // Here the type has to match exactly; the bit mask only decides which mark is shown.
  if (!bullet.cannon || bullet.cannon->description->attack_type != attack_type || !isNotHit()) return;
  if (enemy->inWeakPointAnimation || cooldown_time > 0 || !enemy->weakPointAdditionalCheck(*this)) return;
  auto& view = *enemy->view;
  if (animated_weakpoint && enemy->stopsForWeakPoint()) {
    // The status changes before the freeze because freezeWeakPoint() passes over a point that is
    // no longer Fresh.
    status = BeingHit;
    view.playAnimation(animation_name());
    enemy->setWeakPointAnimationStatus(true);
    view.freezeWeakPoints(untilItBreaks);
  } else {
    status = Broken;
    switchParts();
    view.freezeWeakPoints(1);
  }
  showDamage();
  processWPDamage(bullet);
  hideVisual();
}

// Skips showDamage() and processWPDamage(), so it brings no steam, no medal progress and no
// damage.
void vWeakPoint::explode() {
  status = Broken;
  switchParts();
  hideVisual();
  showExplosion();
}

void vWeakPoint::showExplosion() const {
  auto& prefabs = *enemy->level->prefabs;
  prefabs.showEffect("explodeWP", object->pos())->anim->play("explodeWP");
  SoundManager::playBigExplosion("weakpoint");
  prefabs.showEffect("wpHitParts", object->pos());
}

void vWeakPoint::showDamage() const {
  auto& battle = *enemy->level;
  vec3 here = object->pos();
  showExplosion();
  battle.gamecontrol->updateAchievement(Medal::WeakPoints, 1);

  constexpr int steam = Constants::TOWER_MAXIMUM_STEAM_ADD_ON_SKULL;
  gui_battleDamageNumber::show(gui_battleDamageNumber::add_steam, "+" + toText(steam), here);
  battle.uicontrol->steambar->addSteam(steam);
}

/// The bullet carries the weak point's damage for this one hit.
void vWeakPoint::processWPDamage(mBullet& bullet) {
  float itsOwn = std::exchange(bullet.damage, damage);
  enemy->getAttackedWeakPoint(bullet, object->pos(), *this);
  bullet.damage = itsOwn;
}

// --- while it breaks --------------------------------------------------------------------------------

void vWeakPoint::frame() {
  // A break is followed even when inGame() is false; only the cooldown waits for the game.
  if (status == BeingHit) trackBreak();
  if (cooldown_time <= 0 || !GameControl_battle::inGame()) return;
  cooldown_time -= world().dt;
  if (cooldown_time <= 0) cooldown_->object->setActive(false);
}

void vWeakPoint::trackBreak() {
  auto& view = *enemy->view;
  std::string state = animation_name();
  if (breakingSince_ < 0) {
    // The state may begin some frames after the hit. Until then the start stays negative and the
    // provisional cooldown holds; afterwards the clip's real length replaces it.
    breakingSince_ = view.getCurrentAnimStartPoint(state);
    if (breakingSince_ >= 0) view.freezeWeakPoints(view.getCurrentClipLength(state));
  }
  // With a start at 12.0 and a switch point of 0.8, the parts change from 12.8 on. Later calls do
  // nothing, thanks to switched_.
  if (breakingSince_ >= 0 && Main_Battle::gametime - breakingSince_ >= headswitch_start_point) switchParts();

  // Broken armour or death may have taken its place: that ends it, too.
  if (!view.isOver(state)) return;
  // Covers a state that ended before its switch point.
  switchParts();
  status = Broken;
  // The state never began, so the provisional cooldown was never replaced and would last for
  // 100000 seconds.
  if (breakingSince_ < 0) view.freezeWeakPoints(1);
  if (enemy->inWeakPointAnimation) enemy->setWeakPointAnimationStatus(false);
  // Has to follow the change to Broken, because hide() leaves the marks and the box alone during
  // BeingHit.
  hide();
}

void vWeakPoint::switchParts() {
  if (std::exchange(switched_, true)) return;
  for (auto& part : first_parts) part->setActive(false);
  for (auto& part : second_parts) part->setActive(true);
}
