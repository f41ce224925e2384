/*
 * Finds sounds by name in a list read once, and runs the clock of the sources that play them.
 * Starting a clip or a one-shot only sets up state; frame then advances positions and drops what
 * has ended, and lateFrame hands the volumes to the voices, which is where a sound first starts.
 * What plays thus depends on elapsed time and not on the device.
 */
#include "engine/sound/sound.hpp"

#include <map>
#include <sstream>

#include "engine/core/log.hpp"
#include "engine/core/world.hpp"
#include "engine/platform/files.hpp"

namespace eng {

REGISTER(AudioSource)

// --- sounds by name

using Sounds = std::map<std::string, Sound, std::less<>>;

/// The renderer's list: a line a sound, beginning with its name and length.
static Sounds readList() {
  Sounds sounds;
  std::string path = Files::baked() + "/sounds/clips.txt";
  auto list = Files::read(path);
  if (!list) logError("there are no sounds: " + path + " is missing");
  std::istringstream lines(list.value_or(""));
  for (std::string line; std::getline(lines, line);) {
    auto words = split(line, ' ');
    float seconds = 0;
    // A line whose length can't be read is skipped; a repeated name takes the later line.
    if (words.size() > 1 && parseNumber(words[1], seconds)) sounds[words[0]] = {words[0], seconds};
  }
  return sounds;
}

const Sound* Sound::named(std::string_view name) {
  // Never freed, so the pointers handed out stay good to the end; map nodes keep their address.
  static const Sounds& sounds = *new Sounds(readList());
  auto found = sounds.find(name);
  return found == sounds.end() ? nullptr : &found->second;
}

void KindOf<const Sound*>::author(void* field, std::string_view text) const {
  const Sound* sound = Sound::named(text);
  if (!sound && !text.empty() && text != "none")
    throw std::runtime_error("there is no sound '" + std::string(text) + "'");
  *static_cast<const Sound**>(field) = sound;
}

std::string KindOf<const Sound*>::print(const void* field) const {
  auto* sound = *static_cast<const Sound* const*>(field);
  return sound ? sound->name : "none";
}

// --- the source

void AudioSource::play() {
  // A paused clip is left as it is: isPlaying turns true and lateFrame resumes its voice.
  // Otherwise the old voice goes first, so a clip that is already playing restarts.
  if (!std::exchange(paused_, false) || !own_) {
    own_.reset();
    if (clip) own_.emplace(clip, 1.f);
  }
}

void AudioSource::stop() {
  own_.reset();
  paused_ = false;
}

void AudioSource::pause() {
  if (!own_ || std::exchange(paused_, true)) return;
  own_->voice.pause();
}

void AudioSource::playOneShot(const Sound* sound, float scale) {
  if (sound) oneShots_.emplace_back(sound, scale);
}

std::vector<float> AudioSource::levels() const {
  std::vector<float> levels;
  if (isPlaying()) levels.push_back(volume);
  for (auto& shot : oneShots_) levels.push_back(volume * shot.scale);
  return levels;
}

void AudioSource::frame() {
  float passed = world().realDt();
  oneShots_.remove_if([&](Playing& shot) { return shot.advance(passed); });
  if (!isPlaying() || !own_->advance(passed)) return;
  // The overshoot is kept: 2.1 s into a loop of 2 s goes on at 0.1.
  if (loop)
    own_->position -= own_->sound->seconds;
  else
    own_.reset();
}

/// After all steps of the frame, so that what they set together also sounds together.
void AudioSource::lateFrame() {
  if (isPlaying()) own_->voice.play(volume, loop);
  for (auto& shot : oneShots_) shot.voice.play(volume * shot.scale, false);
}

void AudioSource::onDisable() {
  stop();
  oneShots_.clear();
}

}  // namespace eng
