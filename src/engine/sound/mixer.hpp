#pragma once
// The sound device. Until it is opened, and on a computer that has none, every voice is silent.

namespace eng {

struct Sound;

/// Holds the device open. When there is none, this is logged and the game goes on in silence.
class SoundDevice {
 public:
  SoundDevice();
  ~SoundDevice();
  SoundDevice(const SoundDevice&) = delete;
  SoundDevice& operator=(const SoundDevice&) = delete;
};

/// One sound on the device; it falls silent when this object goes.
class Voice {
 public:
  explicit Voice(const Sound& sound) : sound_(sound) {}
  ~Voice();
  Voice(const Voice&) = delete;
  Voice& operator=(const Voice&) = delete;

  /// Sounds from now on, or as soon as the samples are decoded. The volume is cut to 0..1.
  void play(float volume, bool loop);
  void pause();

 private:
  void start(int level, bool loop);

  const Sound& sound_;
  int channel_ = -1;
  bool started_ = false, paused_ = false;
};

}  // namespace eng
