/*
 * Runs a robot whose gun is a machine of its own and whose circle fades in and out. "Fire" and
 * "IdleZenitka" go to the gun, other states to the body, and questions about "Fire" are put to the
 * gun as well. The circle starts once the robot is on screen and is hidden at its death. Aiming
 * turns the rotator a limited step per call.
 */
#include "battle/views/enemies/ground/vEnemyRoboZenitka.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/views/enemies/parts/vMinorPlank.hpp"

REGISTER(vZenitkaRadius)
REGISTER(vEnemyRoboZenitka)

// --- the circle -------------------------------------------------------------------------------------

void vZenitkaRadius::created() { show(0); }

void vZenitkaRadius::show(float alpha) {
  left_radius->tint.a = alpha;
  right_radius->tint.a = alpha;
}

void vZenitkaRadius::hide() {
  // Also stops update(), so the fading does not go on unseen.
  isHidden = true;
  object->setActive(false);
}

void vZenitkaRadius::update() {
  static constexpr float faintest = 30 / 255.f, pace = 0.17f;
  if (!isStarted || isHidden) return;
  // Between 30/255 and 1 one way takes about 5.2 seconds: 0.882 / 0.17.
  float alpha = left_radius->tint.a + world().dt * pace * direction_;
  if (alpha >= 1) direction_ = -1;
  if (direction_ < 0 && alpha <= faintest) direction_ = 1;
  // Cut to 1, so that the way down starts from full strength.
  show(std::min(alpha, 1.f));
}

// --- the robot --------------------------------------------------------------------------------------

void vEnemyRoboZenitka::initialize(mEnemy* enemy) {
  need(zenitka && rotator && zenitka_radius, "'zenitka', 'rotator' or 'zenitka_radius'");
  vEnemyPlanks::initialize(enemy);
  zenitka->initialize(this);
  need(zenitka->hasStates({"Fire"}), "gun with 'Fire'");
}

void vEnemyRoboZenitka::update() {
  vEnemyPlanks::update();
  zenitka->update();
  if (!zenitka_radius->isStarted && model->isOnScreen()) zenitka_radius->startFadingAnimation();
  zenitka_radius->update();
}

void vEnemyRoboZenitka::playAnimation(const std::string& state) {
  if (state == "Fire" || state == "IdleZenitka") {
    // "IdleZenitka" is the gun's "Idle"; it also puts out the flash.
    zenitka->playAnimation(state == "Fire" ? "Fire" : "Idle");
    showShotEffect(state == "Fire");
  } else {
    vEnemyPlanks::playAnimation(state);
  }
}

void vEnemyRoboZenitka::onState(const std::string& state) {
  vEnemyPlanks::onState(state);
  if (state == "Death") zenitka_radius->hide();
}

EnemyClip vEnemyRoboZenitka::hasClipFinished(const std::string& state) const {
  return state == "Fire" ? zenitka->hasClipFinished(state) : vEnemyPlanks::hasClipFinished(state);
}
// Timed on the gun, since the body's machine does not play "Fire".
bool vEnemyRoboZenitka::hasReachedTime(const std::string& state, float seconds) const {
  return state == "Fire" ? zenitka->hasReachedTime(state, seconds)
                         : vEnemyPlanks::hasReachedTime(state, seconds);
}

// --- aim --------------------------------------------------------------------------------------------

float vEnemyRoboZenitka::getAngToPoint(vec2 point) const {
  static constexpr float rest = 88.4f;  // from the x axis
  vec2 way = point - rotator->pos().xy();
  // A point straight above gives 90 - 88.4 = 1.6, or -1.6 on the right side.
  float angle = degrees(std::atan2(way.y, way.x)) - rest;
  return model->side == "right" ? -angle : angle;
}

void vEnemyRoboZenitka::rotateToPoint(vec2 point, float maxRotationSpeed) {
  targetAngle = getAngToPoint(point);
  // Brings 350 to -10, so that differences and limits work around zero.
  float now = rotator->angle() > 180 ? rotator->angle() - 360 : rotator->angle();
  float missing = targetAngle - now, most = maxRotationSpeed * world().dt * 60;
  // Measured before the turn and against the unlimited target, so an aim well beyond the limits
  // does not count as reached.
  fire_angle_verification = std::abs(missing) <= 3;
  // The inner clamp limits the step, 3 degrees for a speed of 3 at dt of 1/60; the outer one keeps
  // the barrel in its range.
  rotator->setAngle(std::clamp(now + std::clamp(missing, -most, most), minimum_angle, maximum_angle));
}

// One step towards a point overhead, so it has to be called repeatedly until the barrel is up.
void vEnemyRoboZenitka::rotateToZero() { rotateToPoint(rotator->pos().xy() + vec2{0, 1000}, 3); }
