// The view of the meteo guns: they never turn, and a discharge grows from their mouth.
#include "battle/views/guns/vCannon.hpp"
#include "engine/anim/tween.hpp"

class vCannonWC : public vCannon {
 public:
  CLASS(vCannonWC, vCannon)
  FIELD(Ref<TweenScale>, wc_spark);
  FIELD(Ref<TweenAlpha>, wc_spark_alpha);
  FIELD(int, spark_frame_number) = 0;  ///< picture of the fire clip from which on it plays

  void update() override {
    vCannon::update();
    body->setScale({1, 1});  // it looks the same way on either side
    if (!isPlaying("fire") || anim->frameIndex() < spark_frame_number || wc_spark->enabled()) return;
    wc_spark->restart();
    wc_spark_alpha->restart();
  }

 protected:
  void rotateToAngle(float, float) override {}
};
REGISTER(vCannonWC)
