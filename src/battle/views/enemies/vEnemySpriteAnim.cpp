/*
 * Plays one sprite clip per state and reads the progress straight from the animator, without a
 * stored request. The clip's name is built from the model's description, so nothing here can be
 * asked before the model is known. Each step sets the clip's speed anew and, once `toAlpha` is
 * set, fades the picture until isAnimInAlpha holds.
 */
#include "battle/views/enemies/vEnemySpriteAnim.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/SpriteToAlpha.hpp"

REGISTER(vEnemySpriteAnim)

void vEnemySpriteAnim::initialize(mEnemy* enemy) {
  vEnemy::initialize(enemy);
  need(anim && anim_sprite, "sprite animator");
  auto states = neededStates();
  if (doesAttackWithPreparation()) states.push_back("IdleFire");
  // Checked here and not in created(), because clipOf needs the model's description.
  for (auto& state : states) need(library().clip(clipOf(state)), "clip '" + clipOf(state) + "'");
}

std::string vEnemySpriteAnim::clipOf(const std::string& state) const {
  return "enemy" + model->description->name + state;
}

void vEnemySpriteAnim::playAnimation(const std::string& state) {
  if (state == "Death") {
    if (model->description->groundExplosion) groundExplosion();
    onDeath();
  }
  if (separateShotEffect) showShotEffect(state == "Fire");
  anim->play(clipOf(state));
}

// --- the step ---------------------------------------------------------------------------------------

void vEnemySpriteAnim::update() {
  vEnemy::update();
  followSpeed(*anim);
  if (toAlpha) fade(*anim_sprite);
}

void vEnemySpriteAnim::followSpeed(SpriteAnimator& animator) const {
  // Reckoned from the library's fps and not the animator's, so slowing doesn't add up: a clip of
  // 20 fps at a multiplier of 0.5 stays at 10.
  if (auto* clip = library().clip(animator.current())) animator.fps = clip->fps * model->speed_multiplier;
}

void vEnemySpriteAnim::fade(Sprite& picture) {
  if (shadow_alpha) shadow_alpha->hide();
  // Cleared on each step of the fade, so a dead enemy doesn't go on burning or being shocked.
  model->burning = model->shocking = false;
  // Full opacity is gone after one second. The last step may go below 0, which is why
  // isAnimInAlpha tests for <= 0.
  picture.tint.a -= world().dt;
}

// --- answers ----------------------------------------------------------------------------------------

EnemyClip vEnemySpriteAnim::progressOf(const SpriteAnimator& animator, const std::string& clip) {
  if (animator.current() != clip) return EnemyClip::Other;
  // A clip is finished as soon as its last frame shows: with 8 frames, at index 7.
  return animator.frameIndex() < animator.frameCount() - 1 ? EnemyClip::Playing : EnemyClip::Finished;
}

// Such enemies never wait for an idle state.
EnemyClip vEnemySpriteAnim::hasClipFinished(const std::string& state) const {
  return state == "Idle" ? EnemyClip::Finished : progressOf(*anim, clipOf(state));
}

bool vEnemySpriteAnim::doesAttackWithPreparation() const { return library().clip(clipOf("PrepareFire")); }
bool vEnemySpriteAnim::isAnimInAlpha() const { return anim_sprite->tint.a <= 0; }
Rect vEnemySpriteAnim::getBounds() const { return boundsBelow(anim_sprite->object); }
