// Machine guns with something more to move: a base that spins along, or a second barrel.
#include "battle/enemies/mEnemy.hpp"
#include "battle/views/enemies/parts/vTurret.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/guns/mCannon.hpp"

/// Its base spins while it has a target, and always to the end of a full turn.
class vCannonMC2 : public vCannon {
 public:
  CLASS(vCannonMC2, vCannon)
  FIELD(Ref<SpriteAnimator>, baseanimator);
  STATE(bool, one_cycle) = false;  ///< it stands at the end of a turn

  void playAnimation(const std::string& word, int rail) override;
  void update() override;
};
REGISTER(vCannonMC2)

void vCannonMC2::playAnimation(const std::string& word, int) {
  vCannon::playAnimation(word);
  if (word != "fire" || baseanimator->playing()) return;
  baseanimator->play(clipOf("baseFire"));
  one_cycle = false;
}

void vCannonMC2::update() {
  vCannon::update();
  if (!baseanimator->playing()) return;
  one_cycle = progress(*baseanimator) == GunClip::Finished;
  if (one_cycle && (!model->lockedEnemy || !model->lockedEnemy->alive())) baseanimator->stop();
}

/// Its two barrels take turns: "fire" is the first one's clip, "fire2" the second one's.
class vCannonMC3 : public vCannon {
 public:
  CLASS(vCannonMC3, vCannon)
  FIELD(Ref<Object>, secondBulletPos);  ///< muzzle of the barrel that fires first
  FIELD(Ref<vTurretSpark>, spark2);
  STATE(int, stepFire) = 1;  ///< whose turn it is; changes when its bullet leaves

  void playAnimation(const std::string& word, int rail) override;
  GunClip hasReachedBulletTime(int rail) override;
  GunClip hasClipFinished(const std::string& word, int rail) const override;
  vec3 getBulletPos(int rail) const override;
  void sparkThis() override;

 protected:
  void checkSparking() override;

 private:
  std::string barrelClip() const { return stepFire == 1 ? "fire" : "fire2"; }
};
REGISTER(vCannonMC3)

void vCannonMC3::playAnimation(const std::string& word, int) {
  if (word == "fire") bulletCreated = false;
  vCannon::playAnimation(word == "fire" ? barrelClip() : word);
}

/// No bullet when a long frame skips its picture.
GunClip vCannonMC3::hasReachedBulletTime(int) {
  if (bulletCreated) return GunClip::Playing;
  if (!isPlaying(barrelClip())) {
    log("Not fire is playing");
    return GunClip::Other;
  }
  if (anim->frameIndex() != bulletFrame) return GunClip::Playing;
  bulletCreated = true;
  stepFire = 3 - stepFire;
  return GunClip::Finished;
}

/// Either barrel's: after a skipped bullet it is still the same one's turn.
GunClip vCannonMC3::hasClipFinished(const std::string& word, int rail) const {
  if (word == "fire" && isPlaying("fire2")) return progress(*anim);
  return vCannon::hasClipFinished(word, rail);
}

// The model asks for these two when the turn has already passed on.
vec3 vCannonMC3::getBulletPos(int) const { return (stepFire == 1 ? bulletpos : secondBulletPos)->pos(); }

void vCannonMC3::sparkThis() {
  if (reflection) reflection->show();
  if (auto& flash = stepFire == 1 ? spark : spark2) flash->show();
}

void vCannonMC3::checkSparking() {
  vCannon::checkSparking();
  if (!reflection->visible() && spark2) spark2->hide();
}
