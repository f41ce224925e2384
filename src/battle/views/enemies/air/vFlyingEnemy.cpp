// A small thing that floats: one clip, "Walk", is all it has. A shot is its flash.
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/vEnemySpriteAnim.hpp"

class vFlyingEnemy : public vEnemySpriteAnim {
 public:
  CLASS(vFlyingEnemy, vEnemySpriteAnim)

  void update() override {
    // After death the base update is skipped.
    if (model->alive()) vEnemySpriteAnim::update();
  }

  void playAnimation(const std::string& state) override {
    // Without a flash effect, "Fire" falls through to the "Walk" clip like other states.
    if (state == "Fire" && shotEffect) return showShotEffect(true);
    if (state == "Death") {
      onDeath();
      model->level->prefabs->showExplosion("explodeAir", object->pos() - vec3{0, 0, 1});
      // Hidden by its tint only: the "Walk" clip below is still played, and
      // hasClipFinished("Death") reports on that clip.
      anim_sprite->tint.a = 0;
    }
    anim->play(clipOf("Walk"));
  }

  EnemyClip hasClipFinished(const std::string& state) const override {
    // Has to make the same choice as playAnimation, or the progress of the wrong animator would be
    // reported.
    if (state == "Fire" && shotEffect) return progressOf(*shotEffect, shoteffect_animation_name);
    return progressOf(*anim, clipOf("Walk"));
  }

 protected:
  std::vector<std::string> neededStates() const override { return {"Walk"}; }
};

REGISTER(vFlyingEnemy)
