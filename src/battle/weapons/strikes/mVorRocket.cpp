/*
 * Flies a rocket straight to its mark and blows it up there, striking what stands within the
 * radius. initialize fixes goal and velocity once, so vor_target has to be set before it. update
 * first runs down the delay, then moves the view until explode ends the flight, and dispose
 * removes the mark.
 */
#include "battle/weapons/strikes/mVorRocket.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/weapons/strikes/VorTarget.hpp"
#include "engine/sound/sound.hpp"
#include "gamedata/Constants.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mVorRocket)

void mVorRocket::createPrefab() {
  view = level->prefabs->createView("vor_bullet_view")->get<vBullet>();
  view->model = this;
}

void mVorRocket::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  static constexpr float speed = 1000, depth = -900;
  mBullet::initialize(gun, {pos.x, pos.y, depth}, hitDamage, target, aim);
  vor_target->currocket = this;
  goal = vor_target->object->pos();
  view->rotateTo(Utilities::AngleBetweenPoints(goal, pos));
  velocity = view->direction() * speed;
  sound = view->object->get<AudioSource>();
  // The source's own volume is kept so that later changes of the setting scale from it: 0.8 at a
  // setting of 0.5 plays at 0.4, and doesn't shrink further each frame.
  ownVolume = sound->volume;
  sound->volume = ownVolume * Utilities::soundVol;
  sound->play();
}

void mVorRocket::update() {
  if (onDelete) return;
  sound->volume = ownVolume * Utilities::soundVol;
  if (delay > 0) {
    delay -= world().dt;
    return;
  }
  vec2 at = view->getPosition(), step = velocity * world().dt;
  // The last step would overshoot, so it snaps to the goal instead. If a frame's step is 20 long,
  // a rocket with 20 or less to go lands and explodes.
  if ((goal.xy() - at).length() > step.length()) return view->setPosition(at.x + step.x, at.y + step.y);
  view->setPosition(goal.x, goal.y);
  explode();
}

void mVorRocket::explode() {
  // Makes update return early from now on, so the rocket can't explode twice.
  onDelete = true;
  level->prefabs->showEffect("explodeVorRocket", goal);
  SoundManager::playVorRocketExplosion();
  level->shake(5, 0.5f);
  for (auto& struck : level->getAllInRadius(goal, Constants::SUPERSHOT_VOR_RADIUS))
    struck->getAttacked(*this, {}, Utilities::getClosestColliderPoint(*struck, goal, true));
}

void mVorRocket::pauseEffects() {
  mBullet::pauseEffects();
  sound->pause();
}
void mVorRocket::resumeEffects() {
  mBullet::resumeEffects();
  sound->play();
}

/// Also on a restart, while it still flies: its mark goes with it.
void mVorRocket::dispose() {
  GameControl_battle::self->removeVorTarget(vor_target);
  mBullet::dispose();
}
