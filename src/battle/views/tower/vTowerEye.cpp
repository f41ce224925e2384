// The tower's eye: lids, pupil, the laser's ray, and the discharge of Elizabeth's strike.
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/tower/EyeElectroMain.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/views/tower/vTowerGraphics.hpp"
#include "gamedata/Constants.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

static constexpr float farthestGaze = 65;  // the pupil's longest way from the eye's middle

static void show(Particles& particles, bool on) {
  particles.object->setActive(on);
  on ? particles.play() : particles.stop();
}

void vTower::updateEye() {
  switch (eyeStatus) {
    case Opening:
      if (!eyecurtains.at(0)->finished()) break;
      if (eyeType == Laser)
        startRay();
      else
        eyeStatus = Discharge;
      break;
    case Ray: aimRay(); break;
    case Closed:
    case Discharge: handleRandomSmoke();
  }
  eyeElectroMain->vupdate();
  if (setToTutorial) beginTutorial();
}

void vTower::beginTutorial() {
  auto& battle = *Main_Battle::self;
  if (!battle.TUTORIAL_ACTIVE && battle.tutorial_control->onTrigger("tower_taphere")) setToTutorial = false;
}

// --- opening and closing ------------------------------------------------------------------------------

void vTower::prepareEye() {
  hideRay();  // a strike may begin while the laser burns
  eyeStatus = Opening;
  smoke(false);
  for (auto& lid : eyecurtains) lid->play("curtain_open");
  SoundManager::playEyeOpen();
  if (eyeType == ElectroStrike) {
    eyeElectroMain->prepareEffect();
  } else {
    Main_Battle::self->uicontrol->steambar->findActive();  // a strike burns no steam
    eyeOpenEffect->object->setActive(true);
    eyeOpenEffect->play("eye_opened");
  }
}

void vTower::closeEye() {
  if (eyeStatus == Closed) return;
  resetEye();
  for (auto& lid : eyecurtains) lid->play("curtain_close");
  SoundManager::playEyeClose();
}

/// Shut, silent and ready for the next time. A discharge may go on without the eye.
void vTower::resetEye() {
  smoke(false);
  waitForSmoke();
  eyeStatus = Closed;
  eyeType = Laser;
  eyeOpenEffect->object->setActive(false);
  hideRay();
  eye_target->setPos({5000, 5000, 0});
  setGaze({});
  eyePupple->setActive(false);
}

// --- the ray --------------------------------------------------------------------------------------------

void vTower::startRay() {
  eyeStatus = Ray;
  eyePupple->setActive(true);
  smoke(true);
  eyeTarget->play("eyeRed_target");
  eyeRay->play("eye_ray");
  eyeRay->object->setLocalPos({0, 0, Constants::Z_RAY});
  eye_target->setPos({physcaller->pos().x + 600, -200, Constants::Z_BZZ});
  if (std::exchange(toTutorial, false)) setToTutorial = true;
  hideRay();
}

void vTower::aimRay() {
  vec3 from = eyeRay->object->pos(), to = eyeIskr->object->pos();
  eyeRay->object->setAngle(Utilities::AngleBetweenPoints(to, from));
  Utilities::setWidth((to - from).xy().length(), *eyeRay->picture);
}

void vTower::replaceTarget(vec2 point, bool onEnemy) {
  auto& battle = *Main_Battle::self;
  if (battle.TUTORIAL_ACTIVE) battle.tutorial_control->onTutorialEvent({"eye_taphere"});
  shake_counter -= world().dt;
  if (shake_counter <= 0) {
    shake_counter = 0.2f;
    battle.shake(4, 0.2f);
  }
  setGaze(gazeAt(point));
  eye_target->setPos({point, eye_target->pos().z});
  bool burns = eyeStatus == Ray && !model->isInTowerBounds(point);
  if (burns != eyeRay->picture->enabled()) burns ? showRay() : hideRay();
  eyeIskr->object->setActive(onEnemy);
}

void vTower::showRay() {
  eyeRay->picture->setEnabled(true);
  show(*eyeRedLens, true);
  show(*eyeBzz, true);
  audio_ray->volume = Utilities::soundVol;
  if (!audio_ray->isPlaying()) audio_ray->play();
}

void vTower::hideRay() {
  eyeRay->picture->setEnabled(false);
  show(*eyeRedLens, false);
  show(*eyeBzz, false);
  eyeIskr->object->setActive(false);
  audio_ray->stop();
}

// --- the pupil ------------------------------------------------------------------------------------------

/// Where the pupil stands when she looks at a point of the field.
vec2 vTower::gazeAt(vec2 point) const {
  static constexpr float farAway = 800;  // from here on she looks as far aside as she can
  vec2 way = point - physcaller->pos().xy();
  return way * (farthestGaze / std::max(way.length(), farAway));
}

/// The farther it looks aside, the narrower the pupil is seen.
void vTower::setGaze(vec2 gaze) {
  float aside = gaze.length();
  eyePuppleParent->setAngle(degrees(std::atan2(gaze.y, gaze.x)));
  eyePupple->setLocalPos({aside, 0, eyePupple->localPos().z});
  eyePupple->setScale({2 - (aside < 30 ? 0.25f : 1.2f) * aside / farthestGaze, 2});
  vec3 lens = eyeRedLens->object->pos();
  eyeRedLens->object->setPos({eyePupple->pos().xy(), lens.z});
}
