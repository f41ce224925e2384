// The view of the electro guns: the light at the muzzle stays until the bolt has released the gun.
#include "battle/views/vCannon.hpp"
#include "battle/views/vTurret.hpp"
#include "battle/weapons/mCannon.hpp"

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
