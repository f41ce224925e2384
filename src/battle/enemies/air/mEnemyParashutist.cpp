/*
 * Lets a paratrooper sink straight down to a random line, where a soldier on foot takes his place.
 * `update` lowers him until `startLanding` brings in that soldier; what remains is a canopy that
 * can't be hurt, which plays "Landing" and then fades.
 */
#include "battle/enemies/air/mEnemyParashutist.hpp"

#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"

REGISTER(mEnemyParashutist)
static const bool knownParashutist = EnemyKinds::add<mEnemyParashutist>({"Parashutist"});

void mEnemyParashutist::createFromDescription(Ptr<descr_Enemy> kind, float, float,
                                              const std::string& fromSide) {
  static constexpr float belt = 31;  // above a soldier's feet
  takeDescription(std::move(kind), fromSide);
  speed = {0, -description->speed.x};
  yTarget = Utilities::randomNumber(wPlatoon::borderBottom + belt, wPlatoon::borderTop + belt);
  makeView();
  joinBattle();
  startMoving();
}

bool mEnemyParashutist::isAboveView() const {
  static constexpr float belowTop = 268;
  // With the camera at 0 and leftBound.y at -768, whoever is higher than 768 - 268 = 500 counts as
  // above the view.
  return getPosition().y > level->cameramain->object->pos().y - level->leftBound.y - belowTop;
}

void mEnemyParashutist::update() {
  if (!stepView() || stepDeath()) return;
  if (block_vulnerability) stepFade();
  if (moving) {
    vec2 next = getPosition() + speed * world().dt;
    // The limit keeps a long frame from carrying him below his line.
    placeEnemy(next.x, std::max(next.y, yTarget));
    if (next.y <= yTarget) startLanding();
  }
  if (islanding && view->hasFinished("Landing")) {
    islanding = false;
    view->toAlpha = true;
  }
}

void mEnemyParashutist::startLanding() {
  moving = false;
  // From here on hits are ignored, as the soldier brought in below is an enemy of his own.
  islanding = block_vulnerability = true;
  view->deactivateCollider();
  view->playAnimation("Landing");
  bringIn("Unit1", {getPosition().x, yTarget}, true);
}
