/*
 * Makes one mine at a time and hands it over to the field. While the factory drives on screen,
 * produce() builds a mine and takes mine_state from Waiting through Opening to Rising; update()
 * then lifts the mine until releaseMine() frees it and returns to Waiting. Until that moment the
 * mine hangs under the factory's view and goes down with it.
 */
#include "battle/enemies/ground/mEnemyMineFactory.hpp"

#include "battle/enemies/ground/mEnemyCamicaze.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wAssault.hpp"
#include "battle/views/enemies/ground/vEnemyPlanksMineFactory.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

REGISTER(mEnemyMineFactory)
static const bool knownMineFactory = EnemyKinds::add<mEnemyMineFactory>({"MineFactory"});

bool mEnemyMineFactory::hasMine() const { return mine && mine->alive(); }

void mEnemyMineFactory::update() {
  mEnemy::update();
  if (!alive() || !prepared) return;
  if (moving && isOnScreen()) produce();
  // Lifting doesn't depend on driving, so a mine that has started still gets out after the factory
  // stops.
  if (!hasMine() || mine_state != Rising) return;
  mine->updateMineLaunching();
  if (mine->view->object->localPos().y >= mine_first_ylocal) releaseMine();
}

void mEnemyMineFactory::produce() {
  if (!hasMine()) createMine();
  // Starts at 0, so the first hatch opens without delay; later ones wait a second after the last
  // release.
  if (mine_counter > 0) mine_counter -= world().dt;
  if (mine_counter <= 0 && mine_state == Waiting) {
    view->playAnimation("Open");
    mine_state = Opening;
  }
  if (mine_state == Opening && view->hasFinished("Open")) {
    mine_state = Rising;
    launchMine();
  }
}

void mEnemyMineFactory::createMine() {
  static constexpr float insideDepth = 17000, climb = 300;
  auto kind = kindNamed("Mina");
  if (!kind) return;
  mine = level->make<mEnemyCamicaze>();
  mine->allow_to_z_sort = false;
  mine->createdFromFactory = true;
  mine->assault = assault;
  mine->createFromDescriptionForCarry(kind, 0, 0, side);
  mine->z = insideDepth;
  vec3 place = viewAs<vEnemyPlanksMineFactory>().mine_creation_point->pos();
  mine->hangUnder(view->object, {view->object->toLocal(place).xy(), 4});
  // A height on the field, not under the factory: with the creation point at 120 the climb ends at
  // 420.
  mine->yTargetForMine = place.y + climb;
  view->playAnimation("Work");
}

void mEnemyMineFactory::launchMine() {
  mine->finished_uplift = false;
  // The kind's horizontal speed serves as climbing speed until updateMineToTop() turns it
  // sideways.
  mine->speed = {0, mine->description->speed.x};
  mine->view->playAnimation("Walk");
}

void mEnemyMineFactory::releaseMine() {
  mine->letGo();
  mine->startMovingFromCarry();
  mine_counter = 1;
  mine_state = Waiting;
  log("Moved");
  view->playAnimation("Close");
  mine->allow_to_z_sort = true;
  // Only a mine that gets out adds power to the assault; one lost in die() doesn't.
  if (mine->assault) mine->assault->addPower(1);
  level->sortZDepthEnemies(true);
  // Without this, produce() would build no further mine and die() would destroy one that is
  // already flying.
  mine = nullptr;
}

void mEnemyMineFactory::stopMoving() {
  mEnemy::stopMoving();
  // In Rising the hatch stays open for the mine, and releaseMine() closes it.
  if (mine_state == Opening) view->playAnimation("Close");
}

void mEnemyMineFactory::die() {
  mEnemy::die();
  if (!hasMine()) return;
  // A mine on its way up explodes with the factory; one still waiting inside is removed without an
  // effect.
  if (mine_state == Rising)
    level->prefabs->showExplosion("explodeAir",
                                  mine->getPositionV3() - vec3{0, 0, Constants::Z_ENEMIES_EFFECT_LOCAL});
  level->destroyObject(mine->view->object);
  mine = nullptr;
}
