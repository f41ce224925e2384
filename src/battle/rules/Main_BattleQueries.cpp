// Where enemies are, and what the battle's documents know of a name.
#include "battle/enemies/mBulletEnemy.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/generators/GeneratorTemplateDescr.hpp"
#include "battle/rules/generators/InfiniteGenerator.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/weapons/bullets/mBullet.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/sav_records.hpp"
#include "shell/Utilities.hpp"

// The enemy goes to the end of the list, whatever its place in depth; sortZDepthEnemies() puts it
// in order. A boss also takes over the life bar.
void Main_Battle::registrateEnemy(mEnemy* enemy) {
  enemies.push_back(enemy);
  if (enemy->description->isBoss) uicontrol->setBossLifeBar(enemy);
}

/// The enemies that guns and blasts may find, and that fulfil `wanted`.
template <class Wanted>
static Main_Battle::Enemies findEnemies(const Main_Battle& battle, Wanted&& wanted) {
  // `wanted` is tested last, so it sees only enemies that are alive, prepared and on screen. The
  // result keeps the order of `enemies` and is a list of its own, so callers may go through it
  // while the battle's list changes.
  Main_Battle::Enemies found;
  for (auto& enemy : battle.enemies)
    if (enemy->alive() && enemy->prepared && !enemy->invulnerable() && enemy->isOnScreen() && wanted(*enemy))
      found.push_back(enemy);
  return found;
}

// Flat on purpose: z holds the drawing depth, which would distort a distance on the field.
static float distance(vec2 a, vec2 b) { return Utilities::DistBetweenPoints(a.x, a.y, b.x, b.y); }

Main_Battle::Enemies Main_Battle::getAllInRadius(vec3 point, float radius, bool ignore_air,
                                                 bool only_air) const {
  return findEnemies(*this, [&](const mEnemy& enemy) {
    // The two flags aren't opposites: only_air asks isReachedByFlak(), ignore_air the
    // description's isAir. With both set, only enemies that flak reaches and that aren't marked as
    // air remain.
    if (only_air && !enemy.isReachedByFlak()) return false;
    if (ignore_air && enemy.description->isAir) return false;
    return enemy.isIntersectWithCircle(point.xy(), radius);
  });
}

Main_Battle::Enemies Main_Battle::getAllInRadiusApproximate(vec3 point, float radius) const {
  // The edge counts: with a radius of 50, an aim point exactly 50 away is found. The size of the
  // enemy plays no part, unlike in getAllInRadius().
  return findEnemies(
      *this, [&](const mEnemy& enemy) { return distance(enemy.getTargetPosition(), point.xy()) <= radius; });
}

Main_Battle::Enemies Main_Battle::getAllEnemiesFromSide(std::string_view side) const {
  return findEnemies(*this, [&](const mEnemy& enemy) {
    float x = enemy.getPosition().x;
    // Any side other than "left" is taken as the right one. Enemies above the view are left out of
    // both.
    return (side == "left" ? x <= 0 : x >= 0) && !enemy.isAboveView();
  });
}

Ref<mEnemy> Main_Battle::getNearestInRadius(vec3 point, bool isAir, float radius, const Enemies& notInclude,
                                            const std::vector<std::string>& typeFilter) const {
  auto holds = [](auto& list, auto& item) { return std::find(list.begin(), list.end(), item) != list.end(); };
  Ref<mEnemy> nearest;
  // The radius shrinks to the best distance so far: with 200 and enemies at 150, 180 and 90, the
  // first is taken, the second skipped and the third wins. At equal distance the earlier one in
  // the list stays. Names in typeFilter are excluded, not required.
  for (auto& enemy : findEnemies(*this, [&](const mEnemy& one) { return one.description->isAir == isAir; })) {
    float away = distance(enemy->getPosition(), point.xy());
    if (away >= radius || holds(notInclude, enemy) || holds(typeFilter, enemy->description->name)) continue;
    radius = away;
    nearest = enemy;
  }
  return nearest;
}

Ref<mEnemy> Main_Battle::getNearestInRadius(const mEnemy& start, float radius,
                                            const Enemies& notInclude) const {
  // The start lies at distance 0 from itself, so put it in notInclude as long as it can be found,
  // or it will be its own nearest.
  return getNearestInRadius(start.getPosition(), start.description->isAir, radius, notInclude);
}

bool Main_Battle::hasAliveEnemies() const {
  log("HasAliveEnemies ");
  // Wider than findEnemies(): those still unprepared, invulnerable or outside the field count as
  // well, so a wave isn't taken for beaten while some of it is yet to appear.
  return std::any_of(enemies.begin(), enemies.end(), [](auto& enemy) { return !enemy->isDead(); });
}

void Main_Battle::sortZDepthEnemies(bool rearangeEnemies) {
  // Stable, so enemies that compare equal keep their order and don't swap depths from one sort to
  // the next.
  std::stable_sort(enemies.begin(), enemies.end(), [](auto& a, auto& b) { return a->CompareTo(*b) < 0; });
  float z = Constants::Z_ENEMIES_FURTHEST;
  for (auto& enemy : enemies) {
    if (enemy->prepared && enemy->allow_to_z_sort && enemy->description->allow_to_z_sort) {
      enemy->z = z;
      if (rearangeEnemies) enemy->reArrangeEnemy();
    }
    // Also lowered for enemies that keep their own z, so each place in the list has a fixed depth:
    // the third gets Z_ENEMIES_FURTHEST - 60, whoever comes before it.
    z -= 30;
  }
  // Has to follow the loop above, as bullets copy the new depth of the enemy they belong to. Their
  // x and y stay, and a bullet without a view or a living enemy keeps its depth.
  for (auto& any : bullets) {
    auto* bullet = dynamic_cast<mBullet*>(any.get());
    if (!bullet || !bullet->allow_z_sorting || !bullet->view || !bullet->enemy || !bullet->enemy->alive())
      continue;
    vec2 at = bullet->view->getPosition();
    bullet->view->setPosition(at.x, at.y, bullet->enemy->getPositionV3().z);
  }
}

bool Main_Battle::isCellWasTargetedByRoy(const TowerCell* cell) const {
  return std::any_of(bullets.begin(), bullets.end(), [&](auto& any) {
    auto* bullet = dynamic_cast<const mBulletEnemy*>(any.get());
    return bullet && bullet->isSwarm() && bullet->cell_target.get() == cell;
  });
}

int Main_Battle::maximum_floors() const {
  // A challenge with 4 floors gives 5 rows. One with 0 sets no limit of its own, so the player's
  // tower decides, and without game data the model's row count less one.
  if (levelchallenge && levelchallenge->floors) return levelchallenge->floors + 1;
  if (GameEnter::self && GameEnter::self->tower) return GameEnter::self->tower->floors() + 1;
  return mTower::rows - 1;
}

void Main_Battle::shake(float power, float time) { cameramain->shake(power, time); }

void Main_Battle::shake(vec3 preshift, float power, float time) {
  log("SuperShake with preshift");
  cameramain->shake(preshift, power, time);
}

void Main_Battle::pauseResumeEnemyAnimations(bool pause) {
  for (auto& enemy : enemies) {
    // An enemy may have no view, and then there is nothing to pause.
    if (!enemy->view) continue;
    if (pause)
      enemy->view->pauseAnimation();
    else
      enemy->view->resumeAnimation();
  }
}

void Main_Battle::pauseResumeBulletEffects(bool pause) {
  for (auto& bullet : bullets) {
    if (pause)
      bullet->pauseEffects();
    else
      bullet->resumeEffects();
  }
}

// --- the documents. A mission's guns come from the game's data, others from the battle's own.

const std::vector<Ptr<descr_Cannon>>& Main_Battle::cannonModels() const {
  // Both conditions matter: a battle started by itself has no leveldesc and uses its own list.
  // Look-ups by name and by id both go through here, so they can't disagree about the source.
  return leveldesc && GameEnter::self ? GameEnter::self->cannonDescriptions : cannonDescriptions;
}

Ptr<descr_Enemy> Main_Battle::getEnemyDescriptionFromName(std::string_view name) const {
  return findBy(enemyDescriptions, &descr_Enemy::name, name);
}
Ptr<descr_Cannon> Main_Battle::getCannonDescriptionFromName(std::string_view name) const {
  return findBy(cannonModels(), &descr_Cannon::name, name);
}
Ptr<descr_Cannon> Main_Battle::getCannonDescriptionFromId(int id) const {
  return findBy(cannonModels(), &descr_Cannon::id, id);
}
Ptr<GeneratorTemplateDescr> Main_Battle::getTemplateFromName(std::string_view name) const {
  return findBy(templateDescriptions, &GeneratorTemplateDescr::name, name);
}
Ptr<GeneratorIdea> Main_Battle::getIdeaFromName(std::string_view name) const {
  return findBy(ideasDescriptions, &GeneratorIdea::name, name);
}
