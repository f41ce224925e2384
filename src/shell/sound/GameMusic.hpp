#pragma once
// Who starts the looping music: the city's radio, the battle's, and the holder that brings a battle its
// piece.
#include "engine/engine.hpp"

/// Carries the battle's music from the music scene into the battle, whose driver takes it and drops the
/// holder.
class GameMusic : public Component {
 public:
  CLASS(GameMusic, Component)
  STATIC(Ref<GameMusic>, instance);
  FIELD(const Sound*, music) = nullptr;

  void created() override;
  void start() override;
};

/// The city's.
class Radio : public Component {
 public:
  CLASS(Radio, Component)
  STATE(bool, initialized) = false;
  void playMusic();
  void frame() override;
};

/// What is heard in a battle until the first wave is called: the sounds of its landscape.
class RadioGame : public Component {
 public:
  CLASS(RadioGame, Component)
  STATE(bool, initialized) = false;
  void moveWaveTo();
  void dispose() {}  ///< the battle's music has taken over its source
  void frame() override;
};
