/*
 * Runs one shot as a small state machine: a wait of 0.3 seconds, then a second of firing with a
 * shake 0.18 seconds in. stopAnimation returns to rest and raises onGunShot.
 */
#include "battle/weapons/strikes/victor_gun.hpp"

#include "battle/rules/Main_Battle.hpp"

REGISTER(victor_gun)

void victor_gun::startAnimation() {
  state = Waiting;
  counter = 0;
}

void victor_gun::frame() {
  static constexpr float before = 0.3f, shakeAt = 0.18f, length = 1;
  if (state == Resting) return;
  counter += world().dt;
  if (state == Waiting && counter >= before) {
    state = Firing;
    // Starts over so that shakeAt and length count from the shot.
    counter = 0;
    shaked = false;
    gun->trigger("Fire");
    ashot->setActive(true);
    smoke->play();
  }
  if (state != Firing) return;
  if (!shaked && counter >= shakeAt) {
    shaked = true;
    Main_Battle::self->shake({400, 0, 0}, 40, 0.7f);
  }
  if (counter >= length) stopAnimation();
}

void victor_gun::stopAnimation() {
  log("Victor's gun has fired");
  state = Resting;
  gun->trigger("Idle");
  ashot->setActive(false);
  onGunShot();
}
