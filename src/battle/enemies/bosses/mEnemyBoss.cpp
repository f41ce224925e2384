/*
 * Gives the bosses their shared endings: the death of all others, blasts at target points and the
 * exit from the assault. The derived boss decides when each happens. A boss counts as dead only
 * when its health is gone and its view has also reached its fade.
 */
#include "battle/enemies/bosses/mEnemyBoss.hpp"

#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wAssault.hpp"
#include "battle/views/bosses/vBoss.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mEnemyBoss)

bool mEnemyBoss::isDead() const { return health <= 0 && view->isAnimInAlpha(); }

void mEnemyBoss::explodeArmor() { viewAs<vBoss>().explodeArmor(); }

void mEnemyBoss::killEverybody() {
  killed_everybody = true;
  auto others = level->enemies;  // some let others out as they die
  for (auto& other : others) {
    // Leaves out the boss itself and those already dead, so nobody dies twice.
    if (other == this || !other->alive()) continue;
    other->die();
    if (other->description->groundExplosion) other->view->groundExplosion();
  }
}

void mEnemyBoss::explodeSomewhere() {
  auto point = Utilities::anyOf(view->target_points);
  level->prefabs->showEffect("explodeWP", point->position())->anim->play("explodeWP");
  SoundManager::playBigExplosion("weakpoint");
}

void mEnemyBoss::leaveAssault() {
  // A boss may be without an assault.
  if (assault) assault->removeEnemyFromList(this);
}
