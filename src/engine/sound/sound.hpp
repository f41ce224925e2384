#pragma once
// Sounds, and the sources in the scene that play them.
//
//   FIELD(Ref<AudioSource>, audio_ray);       // authored as: audio_ray +AudioSource loop_eye_ray loop=true
//   audio_ray->play();
//   audio_ray->playOneShot(Sound::named("ricochet"), 0.25f);
#include <list>

#include "engine/core/component.hpp"
#include "engine/sound/mixer.hpp"

namespace eng {

/// A rendered sound or piece of music, known by its asset name.
struct Sound {
  std::string name;
  float seconds = 0;

  /// None when there is no sound of this name.
  static const Sound* named(std::string_view name);
};

/// Authored by name; "none" is an empty place.
template <>
struct KindOf<const Sound*> : PlainKind<const Sound*> {
  const char* name() const override { return "sound"; }
  void author(void* field, std::string_view text) const override;
  std::string print(const void* field) const override;
};

/// Plays a clip of its own and, over it, any number of one-shots. They end by their length on the game's
/// clock, so a run without a sound device goes the same way. A source that is switched off falls silent.
class AudioSource : public Component {
 public:
  CLASS(AudioSource, Component)
  FIELD(const Sound*, clip) = nullptr;
  FIELD(float, volume) = 1;  ///< scales all that the source plays, also what sounds already
  FIELD(bool, loop) = false;
  static constexpr int stepOrder = -1000;

  void play();  ///< from the beginning; a paused clip goes on where it stood
  void stop();
  void pause();
  bool isPlaying() const { return own_ && !paused_; }
  /// The product of scale and volume may exceed 1; only the mixer cuts it.
  void playOneShot(const Sound*, float scale = 1);
  /// How loud everything that plays now is: first the clip, then the one-shots, the oldest first.
  std::vector<float> levels() const;

  void frame() override;
  void lateFrame() override;
  void onDisable() override;

 private:
  struct Playing {
    const Sound* sound;
    float scale;
    Voice voice;
    float position = 0;  // seconds

    Playing(const Sound* what, float loudness) : sound(what), scale(loudness), voice(*what) {}
    /// True once the sound is over.
    bool advance(float by) { return (position += by) >= sound->seconds; }
  };
  std::optional<Playing> own_;
  std::list<Playing> oneShots_;
  bool paused_ = false;
};

}  // namespace eng
