// The rocket guns. They differ in their rails, in how these take turns, and in the size of the super shot.
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/bullets/mBullet_rc.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

// Fires rockets from one to three rails, each with its own fire clip. `shoot` starts the clip of
// `current_gun` and moves on to the next rail; `stepFireClip` watches the busy rails, calls
// `launch` at a rail's bullet time and frees it at the clip's end. `Rack` holds what the kinds
// differ in, apart from the rocket that `makeRocket` supplies. In a super shot `stepMegaShot`
// keeps calling `shoot` until `rockets_launched` reaches `superRockets`.
struct Rack {
  size_t rails = 2;
  bool salvo = false;  ///< all rails fire before the gun pauses
  int superRockets = 1;
  float scatter = 0;  ///< of these around the mark
};

class mCannon_rc : public mCannon {
 public:
  CLASS(mCannon_rc, mCannon)
  STATE(int, current_gun) = 0;       ///< the rail that fires next, 0 being the upper one
  STATE(int, rockets_launched) = 0;  ///< of the present super shot

  explicit mCannon_rc(Rack kind = Rack()) : rack(kind), busy(kind.rails) {}

  void megaShot(vec2) override;
  bool blockShootingAnim() const override { return std::find(busy.begin(), busy.end(), true) != busy.end(); }
  // Sets all rails at once, while `shoot` and `stepFireClip` mark them one by one.
  void setBlockShootingAnim(bool on) override { busy.assign(rack.rails, on); }

 protected:
  bool isGameFor(const mEnemy&) const override;
  void updatingFuncShoot() override;
  void shoot() override;
  void stepFireClip() override;
  void stepMegaShot() override;
  virtual Ref<mBullet_rc> makeRocket() { return level->make<mBullet_rc>(); }

 private:
  void launch(int rail);
  Rack rack;
  std::vector<bool> busy;  // rails whose fire clip plays
};
REGISTER(mCannon_rc)
static const bool knownRc = GunKinds::add<mCannon_rc>({28, 29});

class mCannon_rc21 : public mCannon_rc {
 public:
  CLASS(mCannon_rc21, mCannon_rc)
  explicit mCannon_rc21(Rack kind = {2, true, 6, Constants::CANNON_ROCKETRC2_MSTARGETRADIUS})
      : mCannon_rc(kind) {}

 protected:
  Ref<mBullet_rc> makeRocket() override { return level->make<mBullet_rc2>(); }
};
REGISTER(mCannon_rc21)
static const bool known21 = GunKinds::add<mCannon_rc21>({30});

class mCannon_rc22 : public mCannon_rc21 {
 public:
  CLASS(mCannon_rc22, mCannon_rc21)
  mCannon_rc22() : mCannon_rc21({3, true, 9, Constants::CANNON_ROCKETRC2_MSTARGETRADIUS}) {}
};
REGISTER(mCannon_rc22)
static const bool known22 = GunKinds::add<mCannon_rc22>({32});

// With its one rail the pause is set in `launch`, not in `shoot`.
class mCannon_rc3 : public mCannon_rc {
 public:
  CLASS(mCannon_rc3, mCannon_rc)
  mCannon_rc3() : mCannon_rc({1, false, 1, 0}) {}

 protected:
  Ref<mBullet_rc> makeRocket() override { return level->make<mBullet_rc3>(); }
};
REGISTER(mCannon_rc3)
static const bool known3 = GunKinds::add<mCannon_rc3>({31, 33});

bool mCannon_rc::isGameFor(const mEnemy& enemy) const {
  auto& kind = enemy.description->name;
  return kind != "Rocket" && kind != "BaggerBullet";
}

/// The pause after a rocket stands still while the gun is empty.
void mCannon_rc::updatingFuncShoot() {
  // An empty gun neither drops its target nor seeks one.
  if (ammo > 0) mCannon::updatingFuncShoot();
}

void mCannon_rc::shoot() {
  view->playAnimation("fire", current_gun);
  busy[size_t(current_gun)] = true;
  current_gun = (current_gun + 1) % int(rack.rails);
  // Three rails in salvo go 0, 1, 2 and pause when the count is back at 0; two without salvo pause
  // after each rocket. A single rail gets no pause here.
  bool pauses = rack.salvo ? current_gun == 0 : rack.rails > 1;
  if (!inMegashot && pauses) attackSpeedcounter = shotInterval();
}

void mCannon_rc::stepFireClip() {
  for (int rail = 0; rail < int(rack.rails); ++rail) {
    if (!busy[size_t(rail)]) continue;
    if (view->hasReachedBulletTime(rail) == GunClip::Finished) launch(rail);
    if (view->hasClipFinished("fire", rail) != GunClip::Finished) continue;
    busy[size_t(rail)] = false;
    if (inMegashot || ammo > 0) continue;
    // This frees the other rails too, so the next magazine can begin at the upper one.
    startReloading();
    current_gun = 0;
  }
}

/// Also without a target: it will find one.
void mCannon_rc::launch(int rail) {
  SoundManager::playRocketgun(description->name, inMegashot);
  auto rocket = makeRocket();
  rocket->isMegaShot = inMegashot;
  int damage = inMegashot ? description->attackMegaShot : cannon_global_descriptor->attack();
  if (inMegashot) {
    // With a scatter of 0 the rocket goes to the mark itself; otherwise each axis varies by
    // itself.
    auto around = [&](float x) { return Utilities::randomNumber(x - rack.scatter, x + rack.scatter); };
    rocket->noEnemyPos = {around(msAnimTargetPos.x), around(msAnimTargetPos.y)};
    ++rockets_launched;
  } else {
    if (rack.rails == 1) attackSpeedcounter = shotInterval();  // like any gun with one muzzle
    --ammo;
    addEnergy();
  }
  rocket->initialize(this, view->getBulletPos(rail), float(damage), lockedEnemy, enemy_target_point);
  // The next rocket gets a fresh point; without a live target this does nothing.
  if (!inMegashot) chooseEnemyTargetPoint();
  view->sparkThis();
}

void mCannon_rc::megaShot(vec2) {
  // No rocket yet: the first waits in `stepMegaShot` until the gun stands ready.
  if (beginMegaShot()) rockets_launched = 0;
}

void mCannon_rc::stepMegaShot() {
  if (!GameControl_battle::inGame()) return;
  // Waits until no rail is busy, so super rockets leave one at a time, even from a gun that
  // otherwise fires salvos.
  if (!blockShootingAnim() && standsReady()) shoot();
  stepFireClip();
  // Counted at launch, so the super shot ends as the last rocket leaves, and what remains of its
  // clip is cut off.
  if (rockets_launched < rack.superRockets) return;
  inMegashot = false;
  view->playAnimation("idle");
  setBlockShootingAnim(false);
  current_gun = 0;
  attackSpeedcounter = shotInterval();
}
