#pragma once
// The short film of Hortense being thrown towards a battle. Its end, or a tap, loads the mission.
#include "shell/input/MouseInteractive.hpp"

class TowerThrowAnimation : public Component {
 public:
  CLASS(TowerThrowAnimation, Component)
  FIELD(float, animation_time) = 13;  ///< seconds
  FIELD(Ref<MouseInteractiveColls>, back_collider);
  FIELD(std::vector<std::string>, textures);  ///< the land she flies to, by the mission's environment
  FIELD(Ref<Sprite>, renderCached);
  STATE(float, counter) = 0;
  STATE(bool, inAnimation) = false;  ///< it runs and hasn't asked for the mission yet

  void show();
  void hide() {}  ///< it ends with the scene
  void finishAnimationAndLoadGame(MouseInteractive*) { finish(true); }
  void finishAnimationAndLoadGameWithFade() { finish(false); }  ///< the film has faded by itself

  void frame() override;

 private:
  void finish(bool fade);
};

/// A source of sound that outlives the city. No scene uses it today.
class TowerFallingSound : public Component {
 public:
  CLASS(TowerFallingSound, Component)
  STATIC(Ref<TowerFallingSound>, self);
  FIELD(Ref<AudioSource>, source);

  void startPlayingSound() {}
  void created() override;
};
