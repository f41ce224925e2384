/*
 * Shows a gun as its model stands, and answers the model's questions about the barrel and the fire
 * clip. `update` mirrors the body, then refreshes marks, bars and glow; `frame` adds a sway that
 * the next `update` takes out again before anything is aimed. Turns of the barrel end in
 * `setBarrel`, which keeps it within the model's limits. For a shot, playing "fire" clears
 * `bulletCreated`, `hasReachedBulletTime` reports the bullet's moment once, and `sparkThis` lights
 * the muzzle until `checkSparking` puts it out.
 */
#include "battle/views/guns/vCannon.hpp"

#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/views/enemies/parts/vTurret.hpp"
#include "battle/views/guns/vAmmoBar.hpp"
#include "battle/views/guns/vMegaShotEffect.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"

REGISTER(vCannon)
REGISTER(vMegaShotEffect)

void vCannon::initialize() {
  if (swarm_points.empty())
    swarm_points = {{20, 2}, {51.2f, -2.8f}, {26, -17}, {22.5f, -35.1f}, {-2.3f, -44}, {42.8f, -43.6f}};
  auto& prefabs = *model->level->prefabs;
  auto& kind = *model->description;
  // A gun of this kind gets no bars: `ammobar` stays null, and `update` asks for that before it
  // draws them.
  if (!kind.isWC()) {
    bool heavy = kind.isHC() || kind.isEC() || kind.isRC();
    auto bars = prefabs.createView(heavy ? "ammo_hcec" : "ammo", object);
    bars->setLocalPos({0, 0, -5});
    ammobar = bars->get<vAmmoBar>();
  }
  shock_effect = prefabs.createEffect("hitEnemyPlasmaBullet", object);
  shock_effect->setLocalPos({0, 0, -5});
  shock_effect->setActive(false);
}

// --- the step ---------------------------------------------------------------------------------------

void vCannon::update() {
  // The side must be settled first, since the mirroring in the next line depends on it.
  turnAcrossShaft();
  body->setScale({float(model->side), 1});
  body->setLocalPos({0, 0, body->localPos().z});  // aim and shots know nothing of its swaying
  showState();
  if (ammobar) showBars();
  if (chargeEffect) showCharge();
  if (reflection && reflection->visible()) checkSparking();
  if (isPlaying("prepareSaw") && anim->finished()) playAnimation("prepared");
  if (isPlaying("unprepareSaw") && anim->finished()) playAnimation("idle");
}

// Between the two edges the side stays as it was: a gun that comes from x = 100 still looks right
// at -50 and turns only beyond -88.
void vCannon::turnAcrossShaft() {
  static constexpr float shaftEdge = 88;
  float x = object->pos().x;
  if (x < -shaftEdge) model->side = -1;
  if (x > shaftEdge) model->side = 1;
}

/// What is heavy sets off late and stops late. Nothing sinks into the deck.
void vCannon::frame() {
  static constexpr float weight = 0.3f, stiffness = 260, damping = 15, farthest = 40;
  if (GameControl_battle::self->state == GameControl_battle::PAUSE) return;
  float dt = world().dt;
  vec2 now = object->pos().xy(), way = now - std::exchange(before_, now).value_or(now);
  // A jump of 40 units or more keeps the old pace, so the difference below is zero and the body
  // gets no kick.
  vec2 pace = way.length() < farthest ? way * (1 / dt) : pace_;  // or it was put elsewhere
  // The body takes up a change of pace the other way: a gun that starts at 100 units a second
  // gives it -30, and +30 when it stops.
  shifting_ = shifting_ + (std::exchange(pace_, pace) - pace) * weight;
  // A damped spring pulls the body back to the gun. The damping of 15 is less than twice the root
  // of 260, about 32, so the body swings past its place before it rests.
  shifting_ = shifting_ - (shift_ * stiffness + shifting_ * damping) * dt;
  shift_ = shift_ + shifting_ * dt;
  // Only the shown height is cut off at 0; `shift_` may go below, so the spring swings on
  // undisturbed.
  body->setLocalPos({shift_.x, std::max(shift_.y, 0.f), body->localPos().z});
}

void vCannon::showState() {
  shock_effect->setActive(model->shocking);
  bool blocked = model->swarmed || model->shocking;
  selected->tint = blocked ? color{1, 0, 0, 1} : color{};
}

/// In the tower's foot nobody sees a gun, though its bars and its glow stand before the hull.
bool vCannon::inSight() const {
  auto isFoot = [](const Ref<TowerCell>& cell) { return cell && cell->row == 0; };
  return !isFoot(model->cell) && !isFoot(model->engagedCell);
}

void vCannon::showBars() {
  ammobar->redraw(model->ammo, model->cannon_global_descriptor->ammo());
  ammobar->redrawSteam(model->energyCharge, model->description->energyMax);
  bool shown = !model->moving && model->cell && inSight();
  // Called on a change only, not in each step. `shown` includes that there is a cell, which both
  // this line and the `col` below rely on.
  if (shown != ammobar->visible) shown ? ammobar->show(*model->cell) : ammobar->hide();

  bool reloading = shown && model->reloading();
  ammobar->reload_arrow->setActive(reloading);
  if (!reloading) return;
  bool hastened = GameControl_battle::self->perm3,
       quick = model->cell->col == 1 && model->reloadingState == 1;
  // The arrow's pace is 1, or 2.5 for a quick reload; with `perm3` these become 2 and 4.
  ammobar->turnReloadArrow(model->side, quick ? (hastened ? 4 : 2.5f) : (hastened ? 2 : 1));
}

void vCannon::showCharge() {
  bool charged = model->megaShotCharged() && inSight();
  // Asked before the glow is switched, so the mark is taken back just once, in the step in which
  // the glow goes out.
  if (chargeEffect->object->active() && !charged) returnTargetToPos();
  chargeEffect->object->setActive(charged);
  chargeEffect->setColor(checkMegaShotAvaiability() ? chargeEffect->color_selected
                                                    : chargeEffect->color_standart);
}

// --- selection --------------------------------------------------------------------------------------

void vCannon::selectObject() { selected->object->setActive(true); }
void vCannon::deselectObject() { selected->object->setActive(false); }

// --- the barrel -------------------------------------------------------------------------------------

float vCannon::barrel() const {
  float angle = cannonRotator->angle();
  // Angles below straight ahead become negative, 350 turns into -10, so they can be compared with
  // `minAng` and subtracted from a target angle.
  return angle > 180 ? angle - 360 : angle;
}

void vCannon::setBarrel(float angle) {
  cannonRotator->setAngle(std::clamp(angle, model->description->minAng, model->description->maxAng));
}

float vCannon::getAngToPoint(float x, float y) const {
  vec3 pivot = cannonRotator->pos();
  // Multiplying by the side mirrors the left half: 100 to the left and 100 up gives 45 degrees,
  // just as 100 to the right and 100 up does.
  return degrees(std::atan2(y - pivot.y, (x - pivot.x) * float(model->side)));
}

bool vCannon::isInReach(float angle, float roomAbove) const {
  return angle >= model->description->minAng && angle <= model->description->maxAng + roomAbove;
}

void vCannon::rotateToPoint(float x, float y, float maxRotationSpeed) {
  rotateToAngle(getAngToPoint(x, y), maxRotationSpeed);
}

void vCannon::rotateToAngle(float angle, float maxRotationSpeed) {
  // Kept as asked for, without the limits, so that `isTargetInAngleReach` can tell when the barrel
  // is unable to follow.
  targetAngle = angle;
  float way = angle - barrel();
  // Judged before this step's turn: it tells how the barrel lay until now, not where it is about
  // to lie.
  fire_angle_verification = std::abs(way) <= model->description->fire_angle;
  // Speeds count per 60th of a second, so 3 allows 6 degrees in a step of a 30th.
  float farthest = maxRotationSpeed * world().dt * 60;
  setBarrel(barrel() + std::clamp(way, -farthest, farthest));
}

void vCannon::rotateOnAngle(float degrees) { setBarrel(barrel() + degrees * float(model->side)); }
void vCannon::rotateToZero() { rotateToAngle(0, trackingSpeed); }

// --- shots ------------------------------------------------------------------------------------------

std::string vCannon::clipOf(const std::string& word) const { return model->description->name + "_" + word; }
bool vCannon::isPlaying(const std::string& word) const { return anim->current() == clipOf(word); }

void vCannon::playAnimation(const std::string& word, int) {
  if (word == "fire") bulletCreated = false;
  anim->play(clipOf(word));
}

GunClip vCannon::progress(const SpriteAnimator& player) {
  // The last picture already counts as the end, so a clip of 8 is finished at index 7, and a clip
  // of one picture at once.
  return player.frameIndex() < player.frameCount() - 1 ? GunClip::Playing : GunClip::Finished;
}

GunClip vCannon::hasReachedBulletTime(int) {
  // Comes before the look at the clip: once the bullet is out, a change of clip is no reason to
  // log.
  if (bulletCreated) return GunClip::Playing;
  if (!isPlaying("fire")) {
    log("Not fire is playing");
    return GunClip::Other;
  }
  // Asks for "at least", so a long step can't lose the bullet: with `bulletFrame` 3, a leap from
  // picture 2 to 5 still releases it.
  if (anim->frameIndex() < bulletFrame) return GunClip::Playing;
  bulletCreated = true;
  return GunClip::Finished;
}

GunClip vCannon::hasClipFinished(const std::string& word, int) const {
  return isPlaying(word) ? progress(*anim) : GunClip::Other;
}

vec3 vCannon::getBulletPos(int) const { return bulletpos->pos(); }

void vCannon::sparkThis() {
  // Only the body's speed is changed, against the side it faces; the spring in `frame` carries the
  // movement out and brings the body back.
  shifting_.x -= recoil * float(model->side);
  if (spark) spark->show();
  if (reflection) reflection->show();
}

void vCannon::checkSparking() {
  if (!reflection->updateReflection()) return;
  reflection->hide();
  if (spark) spark->hide();
}

// --- the super shot's aim ---------------------------------------------------------------------------

bool vCannon::checkMegaShotAvaiability() const {
  auto& rules = *GameControl_battle::self;
  return rules.MegaShotMode && rules.lockedObjectMD == model && !model->moving && model->cell->col != 1 &&
         !model->shocking && !model->swarmed;
}

bool vCannon::isPointsInMegashotRange(float x, float y) const { return isInReach(getAngToPoint(x, y)); }

void vCannon::updateTargetPosition(vec2 touch) {
  baseTargetMS->setActive(true);
  if (arrowMS) arrowMS->setActive(true);
  baseTargetMS->setPos({markPoint(touch), -5});
  // The barrel follows the mark's own place and not the touch, because `markPoint` may have moved
  // it.
  if (model->blockShootingMS) rotateToMark(baseTargetMS->pos());
}

// Goes through the virtual `rotateToPoint`, so a gun with its own way of aiming keeps it here. The
// limits of the barrel still hold.
void vCannon::rotateToMark(vec3 mark) { rotateToPoint(mark.x, mark.y, atOnce); }

void vCannon::returnTargetToPos() {
  if (arrowMS) arrowMS->setActive(false);
  if (!baseTargetMS) return;
  baseTargetMS->setActive(false);
  // Back to its parent's origin, since `getMegaShotTargetPosition` reads the mark even while it is
  // hidden.
  baseTargetMS->setLocalPos({});
}
