// The machine gun: always at the nearest enemy, many small bullets. Its super shot sweeps and sets on fire.
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/bullets/mBullet_mc.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/sound/SoundManager.hpp"

class mCannon_mc : public mCannon {
 public:
  CLASS(mCannon_mc, mCannon)
  STATE(float, megashotcounter) = 0;             ///< seconds the super shot has run
  STATE(float, angleStep) = 0;                   ///< where its sweep stands, in degrees from the aim
  STATE(int, angleDirection) = 1;                ///< and where it goes
  STATE(float, single_target_shot_counter) = 0;  ///< bullets at the present aim point

  void megaShot(vec2) override;

 protected:
  void stepMegaShot() override;
  void shoot() override;
  Ref<mBullet> makeBullet() override;
  vec3 bulletStart() const override;
  float shotInterval() const override;
  void afterShot() override;
  void afterMegaShotBullet() override {}
  void addEnergy() override;
  bool takesNearest() const override { return true; }
  void chooseEnemyTargetPoint() override;
};
REGISTER(mCannon_mc)
static const bool knownMc = GunKinds::add<mCannon_mc>({0, 1, 2, 3, 4, 5});

void mCannon_mc::shoot() {
  playFire();
  SoundManager::playMachinegun(description->name, inMegashot);
}

Ref<mBullet> mCannon_mc::makeBullet() {
  auto bullet = level->make<mBullet_mc>();
  if (inMegashot)
    bullet->firechance = Constants::MC_MEGASHOT_FIRECHANCE + cannon_global_descriptor->SSFireBonus;
  return bullet;
}

vec3 mCannon_mc::bulletStart() const {
  if (!inMegashot) return view->getBulletPos();
  vec3 barrel = view->anim->object->pos();
  return {barrel.x, barrel.y, Constants::Z_ENEMIES};
}

float mCannon_mc::shotInterval() const {
  return inMegashot ? description->attack_speed / 3 : hastened(cannon_global_descriptor->attack_speed_full());
}

/// It keeps its aim point for a run of bullets.
void mCannon_mc::afterShot() {
  bool twin = description->id == 3 || description->id == 5;
  int run =
      twin ? Constants::MC_SINGLE_TARGTET_BULLETS_COUNT_2 : Constants::MC_SINGLE_TARGTET_BULLETS_COUNT_1;
  if (++single_target_shot_counter >= float(run)) chooseEnemyTargetPoint();
}

void mCannon_mc::chooseEnemyTargetPoint() {
  mCannon::chooseEnemyTargetPoint();
  single_target_shot_counter = 0;
}

/// None before the player has learned of super shots.
void mCannon_mc::addEnergy() {
  if (!Saves::curSaves || Saves::curSaves->battle_tutorials[btut_Control::cannonss]) mCannon::addEnergy();
}

// --- the super shot: a burst that sweeps to both sides of the aim, a degree a bullet -------------------

static constexpr int sweep = 5;

void mCannon_mc::megaShot(vec2) {
  if (!beginMegaShot(level->tutorial_control->isCannonSSActive())) return;
  view->rotateOnAngle(-sweep);
  angleStep = -sweep;
  angleDirection = 1;
  megashotcounter = 0;
}

void mCannon_mc::stepMegaShot() {
  if (!GameControl_battle::inGame()) return;
  attackSpeedcounter -= world().dt;
  if (standsReady() && !blockShootingAnim() && attackSpeedcounter <= 0) {
    shoot();
    view->rotateOnAngle(float(angleDirection));
    angleStep += float(angleDirection);
    if (std::abs(angleStep) >= sweep) angleDirection = angleStep > 0 ? -1 : 1;
  }
  if (blockShootingAnim()) stepFireClip();
  megashotcounter += world().dt;
  if (megashotcounter < Constants::MC_MEGASHOT_DURATION + cannon_global_descriptor->MCSSTimeBonus) return;
  inMegashot = false;
  setBlockShootingAnim(false);
  view->playAnimation("idle");
}
