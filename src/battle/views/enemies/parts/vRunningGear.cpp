#include "battle/views/enemies/parts/vRunningGear.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/views/enemies/vEnemy.hpp"

REGISTER(vRunningGear)

void vRunningGear::frame() {
  static constexpr float halfLink = 4.75f;
  float now = enemy->object->pos().x;
  float moved = now - std::exchange(before_, now).value_or(now);
  if (moved == 0 || !enemy->model || !enemy->model->prepared) return;
  float ahead = enemy->object->scale().x < 0 ? -moved : moved;
  for (auto& wheel : wheels) {
    float radius = wheel->localPos().y;
    wheel->setAngle(wheel->angle() - degrees(ahead / radius));
  }
  way_ += ahead;
  char link = int(std::floor(way_ / halfLink)) % 2 ? '1' : '0';
  for (auto& track : tracks) track->sprite.back() = link;
}
