#include "battle/views/enemies/vEnemyPlanksBursting.hpp"

#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

REGISTER(vEnemyPlanksBursting)
REGISTER(vEnemyPlanksWheel)
REGISTER(vFlyingEnemyPlanks)
REGISTER(vFlyingEnemyPlanksBalloons)

void vEnemyPlanksBursting::update() {
  if (model->alive()) vEnemyPlanks::update();
}

void vEnemyPlanksBursting::playAnimation(const std::string& state) {
  if (state != "Death") return vEnemyPlanks::playAnimation(state);
  if (std::exchange(burst_, true)) return;
  onDeath();
  burst();
  if (model->description->isAir) fallFromTheSky();
  main_animation->setActive(false);
}

/// Its pictures, burnt, come down behind the explosion, to the nearest line of the field.
void vEnemyPlanksBursting::fallFromTheSky() const {
  static constexpr vec3 behind = {0, 0, 15 - Constants::Z_ENEMIES_EFFECT_LOCAL};
  auto wreck = model->level->prefabs->createEffect("skywreck");
  wreck->setPos({object->pos().x, wPlatoon::borderBottom, object->pos().z});
  wreck->setScale(object->scale());
  for (auto* picture : main_animation->all<Sprite>()) {
    Object* part = picture->object;
    bool isSeen = part->activeInScene() && picture->enabled();
    bool isFire = picture->additive || part->get<SpriteAnimator>();
    bool isGunner = part == part->getAbove<vEnemy>()->strelok;  // of its load
    if (!isSeen || isFire || isGunner || part->getAbove<vWeakPoint>()) continue;
    auto piece = world().spawn("wreckpiece", wreck);
    piece->get<Sprite>()->set(picture->sprite);
    piece->setPos(part->pos() + behind);
    float angle = 0;
    vec2 scale = {1, 1};
    for (; part != object; part = part->parent()) {
      angle = part->angle() + (part->scale().x < 0 ? -angle : angle);
      scale = {scale.x * part->scale().x, scale.y * part->scale().y};
    }
    piece->setAngle(angle);
    piece->setScale(scale);
  }
  wreck->setActive(true);
}

EnemyClip vEnemyPlanksBursting::hasClipFinished(const std::string& state) const {
  return burst_ && state == "Death" ? EnemyClip::Finished : vEnemyPlanks::hasClipFinished(state);
}

void vEnemyPlanksBursting::showExplosion(const std::string& name, vec3 at) const {
  model->level->prefabs->showExplosion(name, at - vec3{0, 0, Constants::Z_ENEMIES_EFFECT_LOCAL});
}

// --- balloons ---------------------------------------------------------------------------------------

std::vector<std::string> vFlyingEnemyPlanksBalloons::neededStates() const {
  need(shotEffect, "'shotEffect'");
  return {};
}

void vFlyingEnemyPlanksBalloons::playAnimation(const std::string& state) {
  if (state == "Death") return vFlyingEnemyPlanks::playAnimation(state);
  showShotEffect(state == "Fire");
}

EnemyClip vFlyingEnemyPlanksBalloons::hasClipFinished(const std::string& state) const {
  if (state != "Fire") return EnemyClip::Finished;
  if (!shotEffect->object->active()) return EnemyClip::Other;
  return shotEffect->finished() ? EnemyClip::Finished : EnemyClip::Playing;
}
