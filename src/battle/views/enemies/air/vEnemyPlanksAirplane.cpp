/*
 * Shows the plane's spin, roll and end. The model's inShtopor flag starts the smoke in update()
 * and makes burst() choose the explosion on the ground instead of the one in the air.
 */
#include "battle/views/enemies/air/vEnemyPlanksAirplane.hpp"

#include "battle/enemies/air/mEnemyAirplane.hpp"

REGISTER(vEnemyPlanksAirplane)

static bool spins(const mEnemy& model) { return dynamic_cast<const mEnemyAirplane&>(model).inShtopor; }

void vEnemyPlanksAirplane::initialize(mEnemy* enemy) {
  need(ps_smoke && rolling, "'ps_smoke' or 'rolling'");
  vFlyingEnemyPlanksBalloons::initialize(enemy);
}

void vEnemyPlanksAirplane::update() {
  vEnemy::update();  // NOLINT(bugprone-parent-virtual-call): it smokes by a rule of its own
  if (!model->fighting) showShotEffect(false);
  if (spins(*model) && !ps_smoke->playing()) ps_smoke->play();
}

void vEnemyPlanksAirplane::flipHorizontal() {
  vFlyingEnemyPlanksBalloons::flipHorizontal();
  roll(0);
  showShotEffect(false);
}

float vEnemyPlanksAirplane::getTargetAngleForRotation(vec2 target) const {
  vec2 way = target - object->pos().xy();
  float angle = degrees(std::atan2(way.y, way.x));
  // On the right side, straight ahead is 180, which becomes 0. A raw -170 becomes -350 and is
  // wrapped below to 10, so the plane takes the short way round.
  if (model->side == "right") angle -= 180;
  return angle < -180 ? angle + 360 : angle;
}

void vEnemyPlanksAirplane::burst() {
  bool onGround = spins(*model);
  showExplosion(onGround ? "explodeGround" : "explodeAir", object->pos() + vec3{0, onGround ? ybot : 0, 0});
}
