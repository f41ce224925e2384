/*
 * Turns elapsed time into an index into the current clip and hands that picture to the sprite.
 */
#include "engine/anim/sprite_animator.hpp"

#include "engine/core/log.hpp"
#include "engine/core/world.hpp"
#include "engine/scene/library.hpp"

namespace eng {

REGISTER(SpriteAnimator)

void SpriteAnimator::created() {
  if (auto_play && !clip.empty()) play(clip);
}

void SpriteAnimator::play(const std::string& name) {
  name_ = name;
  now_ = library().clip(name);
  if (!now_) theLog().writeOnce("there is no clip '" + name + "'");
  fps = now_ ? now_->fps : 0;
  passed_ = 0;
  index_ = 0;
  playing_ = now_ != nullptr;
  show();
}

void SpriteAnimator::frame() {
  if (!playing_ || !now_) return;
  // Counted in pictures rather than seconds, so a change of fps in mid-clip alters the pace
  // without a jump.
  passed_ += double(world().dt * fps);
  int count = frameCount(), at = int(passed_ + 1e-4);  // 60 steps of 1/60 s are a whole second
  // Reaches count when a clip that doesn't repeat runs out; finished() relies on that, and show()
  // clamps it.
  index_ = now_->loop ? at % count : std::min(at, count);
  if (!now_->loop && at >= count) playing_ = false;
  show();
}

void SpriteAnimator::show() {
  if (now_ && picture) picture->sprite = now_->frames[size_t(std::min(index_, frameCount() - 1))];
}

}  // namespace eng
