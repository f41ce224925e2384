#pragma once
// What is seen of the player's bullets, and where their hits come in.
#include "battle/views/Clips.hpp"
#include "engine/anim/sprite_animator.hpp"
#include "engine/draw/effects.hpp"
#include "engine/physics/physics.hpp"

class mBullet;
class vTarget;

/// The model places it, turns it and destroys it. Its box, a trigger, tells the model whom it touches. All
/// art points to the right; shots to the left are mirrored.
class vBullet : public Component {
 public:
  CLASS(vBullet, Component)
  UP(Ref<BoxCollider>, bcollider);  ///< bolts, rockets, heavy shells and meteors have none
  UP(Ref<Sprite>, sprite);
  UP(Ref<SpriteAnimator>, animsprite);
  FIELD(std::vector<Ref<Object>>, deactivate_on_trail);  ///< flames and the like, gone with the shell
  FIELD(bool, stop) = false;                             ///< it can't be moved
  STATE(Ref<mBullet>, model);
  STATE(Ref<vTarget>, target);

  void deactivateCollisions();
  void hideShell();  ///< only its trail stays

  void rotateAsGun();  ///< lies as the gun's barrel does
  void rotateTo(float degrees);
  void rotateOnAngle(float degrees);
  void setPosition(float x, float y) { setPosition(x, y, object->pos().z); }
  void setPosition(float x, float y, float z);
  vec2 getPosition() const { return object->pos().xy(); }
  /// Where it points, of length 1.
  vec2 direction() const;

  void playAnimation(const std::string& clip);
  GunClip hasClipFinished(const std::string& clip) const;
  void pauseEffects();  ///< its smoke
  void resumeEffects();

  void touched(Object*) override;
};
