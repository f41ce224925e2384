/*
 * Fires a shell from a boss's barrel at the tower. `launch` builds it and fixes its direction, aim
 * and fuse before it joins the battle; `update` then flies it straight on until it has passed its
 * aim or the fuse has run out, and `attackTower` bursts it. Its view has no clips, so every
 * question about them is answered as finished.
 */
#include "battle/enemies/bosses/mEggGunBullet.hpp"

#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/vEnemySpriteAnim.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/sound/SoundManager.hpp"

/// It has no states to wait for.
class vEnemyEggGunBullet : public vEnemySpriteAnim {
 public:
  CLASS(vEnemyEggGunBullet, vEnemySpriteAnim)
  void playAnimation(const std::string& state) override {
    // Other states are ignored, since there is nothing to play for them.
    if (state == "Death") explode();
  }
  void explode() const { model->level->prefabs->showExplosion("explodeAir", object->pos() - vec3{0, 0, 1}); }
  EnemyClip hasClipFinished(const std::string&) const override { return EnemyClip::Finished; }
  bool isAnimInAlpha() const override { return true; }
  float getYForSorting() const override { return -1536000; }  // before all others

 protected:
  std::vector<std::string> neededStates() const override { return {}; }
};

REGISTER(vEnemyEggGunBullet)
REGISTER(mEggGunBullet)
static const bool knownMEggGunBullet = EnemyKinds::add<mEggGunBullet>({"EggBullet", "BaggerBullet"});

void mEggGunBullet::launch(const mEnemy& from, const std::string& name, const Object& muzzle) {
  static constexpr float usualPace = 800, depth = -550;
  auto& battle = *from.level;
  auto kind = from.kindNamed(name);
  // Without such a kind no shot is fired.
  if (!kind) return;
  auto shell = battle.make<mEggGunBullet>();
  shell->assault = from.assault;
  shell->takeDescription(kind, from.side);
  shell->makeView();
  shell->turnToSide();

  vec3 at = muzzle.pos();
  vec2 ahead = muzzle.toWorld({1, 0}).xy() - at.xy();
  // Only the direction comes from the muzzle; its scale drops out with the division by the length.
  shell->speed = ahead * (kind->speed.x / ahead.length());
  shell->z = depth;
  shell->placeEnemy3(at.x, at.y, Constants::Z_ENEMIES_BULLETS);
  shell->target_position = battle.tower->getBodyRandomPosition(5, 1);
  // Reckoned along x and at `usualPace`, not at the shell's own speed: an aim 1600 away gives 2
  // seconds. A shell that is slower or flies steeply may thus burst before it gets there.
  shell->time_to_explode = std::abs(shell->target_position.x - at.x) / usualPace;
  shell->joinBattle();
  shell->moving = true;
}

void mEggGunBullet::update() {
  if (!stepView()) return;
  // It goes one step after its health is spent, whether it was shot down or has burst.
  if (health <= 0) {
    onDelete = true;
    return;
  }
  counter += world().dt;
  vec2 next = nextPosition();
  placeEnemy3(next.x, next.y, getPositionV3().z);
  float ahead = speed.x < 0 ? -1.f : 1.f;
  // Passing the aim in x is enough, at whatever height.
  bool arrived = (next.x - target_position.x) * ahead >= 0;
  if (arrived || counter > time_to_explode) attackTower();
}

void mEggGunBullet::attackTower() {
  viewAs<vEnemyEggGunBullet>().explode();
  level->tower->getAttacked(*this, 0);
  health = 0;
  SoundManager::playEnemyDie(*this);
}
