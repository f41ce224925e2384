#pragma once
// An enemy shown by sprite clips named "enemy" + its name + the state: infantry, rockets and shells.
#include "battle/views/enemies/vEnemy.hpp"

class vEnemySpriteAnim : public vEnemy {
 public:
  CLASS(vEnemySpriteAnim, vEnemy)
  FIELD(Ref<SpriteAnimator>, anim);
  FIELD(Ref<Sprite>, anim_sprite);  ///< fades after its death

  void initialize(mEnemy*) override;
  void update() override;
  void playAnimation(const std::string& state) override;
  EnemyClip hasClipFinished(const std::string& state) const override;
  bool doesAttackWithPreparation() const override;
  bool isAnimInAlpha() const override;
  Rect getBounds() const override;

 protected:
  /// States it must have clips for, so that nobody waits for one for ever.
  virtual std::vector<std::string> neededStates() const { return {"Idle", "Walk", "Fire", "Death"}; }
  virtual std::string clipOf(const std::string& state) const;
  /// How far the animator is with this clip.
  static EnemyClip progressOf(const SpriteAnimator&, const std::string& clip);
  void followSpeed(SpriteAnimator&) const;  ///< slowed enemies move slowly, too
  void fade(Sprite&);
};
