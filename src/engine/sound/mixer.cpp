#include "engine/sound/mixer.hpp"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <future>
#include <map>
#include <optional>
#include <vector>

#include "engine/core/log.hpp"
#include "engine/platform/files.hpp"
#include "engine/sound/limiter.hpp"
#include "engine/sound/sound.hpp"

namespace eng {

namespace {

/// SDL cuts off a sum that doesn't fit. So the voices are added up low, and the limiter raises the sum.
constexpr float voiceLevel = 0.45f, masterGain = 3;
constexpr float pieceGain =
    1.6f;  // music is rendered as loud as its peaks allow, and still too soft beside guns

bool isPiece(const Sound& sound) { return sound.seconds > 20; }

/// The same samples, played so much faster.
Mix_Chunk* retuned(const Mix_Chunk& chunk, double speed) {
  auto* from = reinterpret_cast<const int16_t*>(chunk.abuf);
  size_t frames = chunk.alen / 4, wanted = frames ? size_t(double(frames - 1) / speed) : 0;
  auto* to = static_cast<int16_t*>(SDL_malloc(wanted * 4 + 4));
  for (size_t i = 0; i < wanted * 2; ++i) {
    size_t frame = i / 2;
    double at = double(frame) * speed;
    size_t left = size_t(at) * 2 + i % 2;
    to[i] = int16_t(from[left] + (from[left + 2] - from[left]) * (at - std::floor(at)));
  }
  auto* made = Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(to), Uint32(wanted * 4));
  made->allocated = 1;  // freed with its samples
  return made;
}

/// A sound's samples, decoded on a thread of their own. A short one is kept in three tunings that take turns:
/// the very same shot ten times in ten seconds sounds like a fault.
class Samples {
 public:
  Samples(std::string file, bool varies)
      : takes_(std::async(std::launch::async, [file, varies] {
          std::vector takes = {Mix_LoadWAV(file.c_str())};
          for (double speed : {0.96, 1.04})
            if (varies && takes[0]) takes.push_back(retuned(*takes[0], speed));
          return takes;
        })) {}
  ~Samples() {
    for (auto* take : takes_.get()) Mix_FreeChunk(take);
  }
  Samples(const Samples&) = delete;
  Samples& operator=(const Samples&) = delete;

  bool ready() const { return takes_.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
  Mix_Chunk* next() { return takes_.get()[turn_++ % takes_.get().size()]; }

 private:
  std::shared_future<std::vector<Mix_Chunk*>> takes_;
  size_t turn_ = 0;
};

class Mixer {
 public:
  static constexpr int channels = 64;
  std::array<bool, channels> taken{};  // by a voice

  Mixer() { Mix_SetPostMix(&Mixer::finish, &limiter_); }
  ~Mixer() { Mix_SetPostMix(nullptr, nullptr); }
  Mixer(const Mixer&) = delete;
  Mixer& operator=(const Mixer&) = delete;

  /// A channel that no voice holds and where nothing fades out any more; -1 when all are busy.
  int freeChannel() const {
    for (int i = 0; i < channels; ++i)
      if (!taken[size_t(i)] && !Mix_Playing(i)) return i;
    return -1;
  }

  /// Effects stay decoded; of the long pieces, at 10 MB a minute, only the last three do.
  Samples& samples(const Sound& sound) {
    if (isPiece(sound)) {
      std::erase(pieces_, &sound);
      pieces_.push_back(&sound);
      if (pieces_.size() > 3) {
        samples_.erase(pieces_.front());
        pieces_.erase(pieces_.begin());
      }
    }
    bool varies = sound.seconds < 1.6f;
    return samples_.try_emplace(&sound, Files::baked() + "/sounds/" + sound.name + ".ogg", varies)
        .first->second;
  }

 private:
  /// On the device's thread.
  static void finish(void* limiter, Uint8* stream, int bytes) {
    static_cast<Limiter*>(limiter)->process(
        {reinterpret_cast<int16_t*>(stream), size_t(bytes) / sizeof(int16_t)});
  }

  Limiter limiter_{masterGain};
  std::map<const Sound*, Samples> samples_;
  std::vector<const Sound*> pieces_;  // the latest last
};

std::optional<Mixer> mixer;  // while the device is open

}  // namespace

SoundDevice::SoundDevice() {
  bool open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_Init(MIX_INIT_OGG) &&
              Mix_OpenAudioDevice(44100, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
  if (open) {
    Mix_AllocateChannels(Mixer::channels);
    mixer.emplace();
  } else {
    log(std::string("playing without sound: ") + Mix_GetError());
  }
}

SoundDevice::~SoundDevice() {
  mixer.reset();
  Mix_CloseAudio();
  Mix_Quit();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

Voice::~Voice() {
  if (!mixer || channel_ < 0) return;
  mixer->taken[size_t(channel_)] = false;
  // A short fade, as a hard cut clicks. Paused and muted channels can't fade.
  if (paused_ || !Mix_FadeOutChannel(channel_, 30)) Mix_HaltChannel(channel_);
}

void Voice::play(float volume, bool loop) {
  if (!mixer) return;
  float share = std::clamp(volume, 0.f, 1.f) * voiceLevel * (isPiece(sound_) ? pieceGain : 1);
  int level = int(std::ceil(share * MIX_MAX_VOLUME));  // what is soft must not fall silent
  if (!started_) start(level, loop);
  if (channel_ < 0) return;
  Mix_Volume(channel_, level);
  if (std::exchange(paused_, false)) Mix_Resume(channel_);
}

void Voice::start(int level, bool loop) {
  auto& samples = mixer->samples(sound_);
  if (!samples.ready()) return;
  started_ = true;
  auto* chunk = samples.next();
  if (!chunk) return logError("can't play " + sound_.name);
  channel_ = mixer->freeChannel();
  if (channel_ < 0) return;  // lost among 64 others
  mixer->taken[size_t(channel_)] = true;
  Mix_Volume(channel_, level);
  Mix_PlayChannel(channel_, chunk, loop ? -1 : 0);
}

void Voice::pause() {
  if (!mixer || channel_ < 0) return;
  paused_ = true;
  Mix_Pause(channel_);
}

}  // namespace eng
