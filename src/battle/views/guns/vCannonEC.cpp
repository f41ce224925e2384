// The view of the electro guns: the light at the muzzle stays until the bolt has released the gun.
#include "battle/views/enemies/parts/vTurret.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/guns/mCannon.hpp"

class vCannonEC : public vCannon {
 public:
  CLASS(vCannonEC, vCannon)
  FIELD(Ref<SpriteAnimator>, baseanimator);  ///< runs while the gun fires; not every model has one

  void playAnimation(const std::string& word, int rail) override {
    vCannon::playAnimation(word, rail);
    if (!baseanimator) return;
    if (word == "idle") baseanimator->stop();
    if (word == "fire" && !baseanimator->playing()) baseanimator->play(clipOf("baseFire"));
  }

 protected:
  void checkSparking() override {
    if (!model->blockShootingAnim()) reflection->hide();
  }
};
REGISTER(vCannonEC)
