#include "battle/views/stage/gameEffect.hpp"

#include "battle/rules/GameControl_battle.hpp"

REGISTER(gameEffect)
REGISTER(ExplAddWave)

void gameEffect::created() {
  if (!anim) anim = object->get<SpriteAnimator>();
  if (!sprite) sprite = object->get<Sprite>();
  if (!ps) ps = object->get<Particles>();
}

/// Not before: by now the caller has placed the effect, and particles stay where they are thrown.
void gameEffect::start() {
  if (ps) ps->play();
}

void gameEffect::flip() {
  if (!sprite) return;
  vec2 scale = sprite->object->scale();
  sprite->object->setScale({-scale.x, scale.y});
}

void gameEffect::rotate(float degrees) { object->setAngle(degrees); }

void gameEffect::pauseAnimation() {
  paused = true;
  if (animator) animator->setEnabled(false);
}

void gameEffect::resumeAnimation() {
  paused = false;
  if (animator) animator->setEnabled(true);
}

void gameEffect::frame() {
  if (onDelete) return world().destroy(object);
  // A mark with a time of its own announces a shot, and waits as that does.
  auto rules = GameControl_battle::self;
  bool battleWaits = rules && (rules->state == GameControl_battle::PAUSE ||
                               rules->state == GameControl_battle::ACTIVE_PAUSE);
  if (paused || (effect_max_time > 0 && battleWaits)) return;
  counter += world().dt;
  if (isParticles && anim && anim->finished() && sprite) sprite->setEnabled(false);
  if (isOver()) world().destroy(object);
}

bool gameEffect::isOver() const {
  if (isParticles) return counter >= ps->duration;
  if (anim) return anim->finished();
  return effect_max_time > 0 && counter >= effect_max_time;
}

void ExplAddWave::start() { basic_scale = sprite->object->scale(); }

void ExplAddWave::frame() {
  if (!animator->playing()) return;
  auto now = float(animator->frameIndex());
  if (now > alpha_values.back().x) {
    sprite->tint.a = 0;
    return setEnabled(false);
  }
  for (vec2 key : alpha_values)
    if (key.x == now) sprite->tint.a = key.y;
  for (vec2 key : scale_values)
    if (key.x == now) sprite->object->setScale(basic_scale * key.y);
}
