// The tractor: fires from both horns.
#include "battle/views/enemies/vEnemyPlanks.hpp"

class vEnemyPlanksTracktor : public vEnemyPlanks {
 public:
  CLASS(vEnemyPlanksTracktor, vEnemyPlanks)
  FIELD(Ref<SpriteAnimator>, shoteffect2);

  void initialize(mEnemy* enemy) override {
    need(shoteffect2, "'shoteffect2'");
    vEnemyPlanks::initialize(enemy);
    // Both flashes play the clip of this name, so both animators need it.
    shoteffect_animation_name = "flyfire";
  }

 protected:
  // The second flash goes on and off with the first, so the horns fire together.
  void showShotEffect(bool on) override {
    vEnemyPlanks::showShotEffect(on);
    shoteffect2->object->setActive(on);
    if (on) shoteffect2->play(shoteffect_animation_name);
  }
};

REGISTER(vEnemyPlanksTracktor)
