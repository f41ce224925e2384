#include "battle/views/enemies/parts/vRunningGear.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/views/enemies/vEnemy.hpp"

REGISTER(vRunningGear)

void vRunningGear::frame() {
  float now = enemy->object->pos().x;
  float moved = now - std::exchange(before_, now).value_or(now);
  if (!enemy->model || !enemy->model->prepared) return;
  float ahead = enemy->object->scale().x < 0 ? -moved : moved;
  if (body && machine->enabled()) lean(ahead);
  if (moved != 0) turn(ahead);
}

/// The body nods when the machine brakes, squats when it sets off, and rocks a little after either.
void vRunningGear::lean(float ahead) {
  static constexpr float weight = 1.6f, most = 90, stiffness = 150, damping = 9;
  float dt = world().dt, pace = ahead / dt;
  leaning_ = std::clamp(leaning_ + (pace - std::exchange(pace_, pace)) * weight, -most, most);
  leaning_ -= (lean_ * stiffness + leaning_ * damping) * dt;
  lean_ += leaning_ * dt;
  body->setAngle(body->angle() + lean_);  // on top of the pose that the machine gives it in every frame
}

void vRunningGear::turn(float ahead) {
  static constexpr float halfLink = 4.75f;
  for (auto& wheel : wheels) {
    float radius = wheel->localPos().y;
    wheel->setAngle(wheel->angle() - degrees(ahead / radius));
  }
  way_ += ahead;
  char link = int(std::floor(way_ / halfLink)) % 2 ? '1' : '0';
  for (auto& track : tracks) track->sprite.back() = link;
}
