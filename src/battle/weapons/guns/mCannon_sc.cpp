// The saw gun. Its blade has to be brought out before it can be thrown, and goes back in when the gun moves
// or reloads.
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/bullets/mBullet_sc.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "shell/sound/SoundManager.hpp"

// The view's current clip holds the state of the blade: "prepareSaw" brings it out, "prepared"
// means that a shot may go, and "unprepareSaw" takes it back in. update steers between these clips
// before the base class takes its own step. The normal shot and the super shot both go through
// shoot, and the end of a fire clip starts "prepareSaw" again for the next throw.
class mCannon_sc : public mCannon {
 public:
  CLASS(mCannon_sc, mCannon)
  void update() override;
  void megaShot(vec2) override;

 protected:
  void shoot() override;
  Ref<mBullet> makeBullet() override { return level->make<mBullet_sc>(); }
  bool isLoadedForShot() const override { return view->isPlaying("prepared"); }
  void stepMegaShot() override;
  void afterMegaShotBullet() override;
  void onFireClipEnd() override { view->playAnimation("prepareSaw"); }
  void playAnimationIdle() override;
  void playAnimationReloading() override { putAway(); }
  void playCannonMovingAnimation() override { putAway(); }

 private:
  void putAway();
};
REGISTER(mCannon_sc)
static const bool knownSc = GunKinds::add<mCannon_sc>({6, 7, 8, 9, 10, 11});

void mCannon_sc::update() {
  if (!shocking && !swarmed && cell) {
    // Leaving "prepared" also makes isLoadedForShot false, so a gun that no longer stands ready
    // can't throw while its blade goes in.
    if (isLoadedForShot() && !standsReady()) view->playAnimation("unprepareSaw");
    if (view->isPlaying("idle") && standsReady() && !reloading()) view->playAnimation("prepareSaw");
  }
  mCannon::update();
}

void mCannon_sc::shoot() {
  playFire();
  SoundManager::playSawgun(description->name, inMegashot);
}

// --- the super shot: one great blade, as soon as it is out ---------------------------------------------

void mCannon_sc::megaShot(vec2) {
  if (!level->TUTORIAL_ACTIVE) beginMegaShot();
}

void mCannon_sc::stepMegaShot() {
  // Three cases: a running shot only has its clip advanced, a blade that is out gets thrown, and
  // otherwise nothing happens until a later call finds "prepared".
  if (blockShootingAnim())
    stepFireClip();
  else if (isLoadedForShot())
    shoot();
}

void mCannon_sc::afterMegaShotBullet() {
  inMegashot = false;
  log("MEGASHOT STRIKE SAWGUN " + description->name);
}

// --- clips ------------------------------------------------------------------------------------------

void mCannon_sc::putAway() {
  // A blade that is out has to go in through its own clip, and one already on its way in is left
  // to finish. Everything else drops to idle, which also cuts short a blade that is just coming
  // out.
  if (isLoadedForShot())
    view->playAnimation("unprepareSaw");
  else if (!view->isPlaying("unprepareSaw"))
    view->playAnimation("idle");
}

void mCannon_sc::playAnimationIdle() {
  // Idle must not replace a moving blade: cutting off "prepareSaw" would keep the gun from
  // reaching "prepared".
  bool bladeMoves = view->isPlaying("prepareSaw") || view->isPlaying("unprepareSaw");
  if (!isLoadedForShot() && !bladeMoves) view->playAnimation("idle");
}
