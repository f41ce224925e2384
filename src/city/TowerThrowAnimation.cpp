/*
 * Runs the film and asks for the mission once. show arms both the tap and the timer, and whichever
 * comes first passes through finish.
 */
#include "city/TowerThrowAnimation.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "shell/start/Kept.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(TowerThrowAnimation)
REGISTER(TowerFallingSound)

void TowerThrowAnimation::show() {
  object->setPos({});
  object->setActive(true);
  counter = 0;
  back_collider->object->setActive(true);
  back_collider->onClick.addOnce(this, &TowerThrowAnimation::finishAnimationAndLoadGame);
  // An environment without a texture leaves the picture as it is; a negative one fails too,
  // because the cast makes it huge.
  if (auto mission = LevelManager::activeLevel;
      mission && size_t(mission->mission_environment) < textures.size())
    renderCached->set(textures[size_t(mission->mission_environment)]);
  inAnimation = true;
}

void TowerThrowAnimation::frame() {
  if (!inAnimation) return;
  counter += world().dt;
  if (counter >= animation_time) finishAnimationAndLoadGameWithFade();
}

void TowerThrowAnimation::finish(bool fade) {
  // Clearing the flag while testing it turns away the later of tap and timer.
  if (!std::exchange(inAnimation, false)) return;
  zn_ScreensControl::self->loadMission(fade);
}

void TowerFallingSound::created() { keepFirst(self, this); }
