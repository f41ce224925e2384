/*
 * Fills a scene's list of clips from authored names and finds clips in it by name.
 */
#include "shell/sound/SoundsLibrary.hpp"

REGISTER(SoundsLibrary)

void eng::KindOf<Clips>::author(void* field, std::string_view names) const {
  std::vector<const Sound*> more;
  kindOf<std::vector<const Sound*>>().author(&more, names);
  auto& clips = *static_cast<Clips*>(field);
  // Clips starts with two places, so end() - 2 is valid: authored A and B give A, B, ambience,
  // battleMusic.
  clips.insert(clips.end() - 2, more.begin(), more.end());
}

const Sound* SoundsLibrary::getSoundByName(std::string_view n) const {
  // Places not yet filled are null, so the pointer is tested before its name is read.
  auto found = std::ranges::find_if(sounds, [&](auto* sound) { return sound && sound->name == n; });
  if (found != sounds.end()) return *found;
  logError("sound not found " + std::string(n));
  return nullptr;
}
