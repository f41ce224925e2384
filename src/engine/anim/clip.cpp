/*
 * Turns the authored text blocks of sprite clips and animation machines into plain data. A clip is
 * read as one run of words: the speed, then pictures and ranges of pictures. A machine is read
 * line by line, where the indent tells a state from a track, and a track joins the state above it.
 * A bad state or track line is reported and skipped, while a fault in a clip or in the machine's
 * first line throws.
 */
#include "engine/anim/clip.hpp"

#include <map>

#include "engine/core/text.hpp"

namespace eng {

static float number(std::string_view text) {
  float value = 0;
  if (!parseNumber(text, value)) throw std::runtime_error("'" + std::string(text) + "' is no number");
  return value;
}

/// "walk_1..6" stands for walk_1 to walk_6; "walk_6..1" runs back.
static void addFrames(std::vector<std::string>& frames, const std::string& word) {
  auto dots = word.find("..");
  if (dots == std::string::npos) {
    frames.push_back(word);
    return;
  }
  // Finds where the number before the dots begins: "mc0_fire_0..7" splits into "mc0_fire_", 0 and
  // 7. The digit in "mc0" stays in the prefix, because the search runs backwards from the dots.
  // The numbers are written anew without leading zeros.
  auto digits = word.find_last_not_of("0123456789", dots - 1) + 1;
  int from = int(number(word.substr(digits, dots - digits))), to = int(number(word.substr(dots + 2)));
  // The end is tested after the push, so both ends are included and "a_3..3" gives one picture.
  for (int i = from;; i += from < to ? 1 : -1) {
    frames.push_back(word.substr(0, digits) + std::to_string(i));
    if (i == to) break;
  }
}

Clip Clip::parse(const Block& block) {
  Clip clip;
  std::vector<std::string> words;
  // Line breaks don't matter in a clip; the words of all lines form one list.
  for (auto& line : block.lines)
    for (auto& word : line.words) words.push_back(word.text);
  for (size_t i = 0; i < words.size(); ++i)
    if (i == 0)
      clip.fps = number(words[i]);
    else if (words[i] == "loop")
      clip.loop = true;
    else
      addFrames(clip.frames, words[i]);
  if (clip.frames.empty()) throw std::runtime_error("it has no pictures");
  return clip;
}

static MachineSource::State parseState(const Block::Line& line) {
  MachineSource::State state;
  // The name serves for all three until on= or clip= replaces one. "PreDeath 0.25 on=Death
  // clip=Death" keeps its name but answers to the trigger Death.
  state.name = state.clip = state.trigger = line.words[0].text;
  for (size_t i = 1; i < line.words.size(); ++i) {
    const std::string& word = line.words[i].text;
    auto equals = word.find('=');
    // Without an equals sign the key is the whole word. A word that matches nothing falls to the
    // last branch as the length, so a misspelled option fails there as no number.
    std::string key = word.substr(0, equals), value = equals == word.npos ? "" : word.substr(equals + 1);
    if (word == "loop")
      state.loop = true;
    else if (word == "straight")
      state.straight = true;
    else if (key == "on")
      state.trigger = value;
    else if (key == "clip")
      state.clip = value;
    else if (key == "then")
      state.then = value;
    else if (key == "speed")
      state.speed = number(value);
    else
      state.length = number(word);
  }
  // Machine divides by the speed and takes the remainder by the length, so neither may be 0.
  if (state.length <= 0 || state.speed <= 0) throw std::runtime_error("length and speed must be above 0");
  return state;
}

/// One or two tracks: "scale" sets both axes.
static void parseTracks(const Block::Line& line, MachineSource::State& state) {
  using Track = MachineSource::Track;
  static const std::map<std::string, std::vector<Track::Property>> properties{
      {"x", {Track::X}},
      {"y", {Track::Y}},
      {"z", {Track::Z}},
      {"angle", {Track::Angle}},
      {"scalex", {Track::ScaleX}},
      {"scaley", {Track::ScaleY}},
      {"scale", {Track::ScaleX, Track::ScaleY}},
      {"alpha", {Track::Alpha}},
      {"on", {Track::On}},
      {"sprite", {Track::Picture}}};
  if (line.words.size() < 3) throw std::runtime_error("a track needs a part, a property and keys");
  auto found = properties.find(line.words[1].text);
  if (found == properties.end()) throw std::runtime_error("unknown property '" + line.words[1].text + "'");

  Track track{line.words[0].text, found->second[0], {}, {}};
  size_t count = line.words.size() - 2;
  // Pictures and switches jump from key to key, so the last one also needs time to show.
  bool steps = track.property == Track::Picture || track.property == Track::On;
  for (size_t i = 0; i < count; ++i) {
    const std::string& word = line.words[i + 2].text;
    auto at = word.find('@');
    // Evenly spread: curves end with the state, pictures and switches hold their share of it.
    float share = count == 1 ? 0 : float(i) / float(steps ? count : count - 1);
    // In a state of length 1.2, the keys "0 1.5 0" fall at 0, 0.6 and 1.2, while three pictures
    // start at 0, 0.4 and 0.8. A time after @ replaces only that key's own share. Keys aren't
    // sorted here, and playback expects them in rising order of time.
    float time = at == word.npos ? state.length * share : number(word.substr(at + 1));
    if (track.property == Track::Picture) {
      // The value is the index that the name is about to get in names.
      track.keys.push_back({time, float(track.names.size())});
      track.names.push_back(word.substr(0, at));
    } else {
      track.keys.push_back({time, number(word.substr(0, at))});
    }
  }
  // For "scale" the same keys are stored twice, once for each axis.
  for (auto property : found->second) {
    track.property = property;
    state.tracks.push_back(track);
  }
}

MachineSource MachineSource::parse(const Block& block, Problems& problems) {
  MachineSource machine;
  for (auto& word : block.lines[0].words)
    if (word.text.starts_with("blend="))
      machine.blend = number(word.text.substr(6));
    else
      throw std::runtime_error("unexpected '" + word.text + "'");
  // The try stands inside the loop, so one faulty line is noted with its origin and the rest are
  // still read.
  for (size_t i = 1; i < block.lines.size(); ++i) try {
      auto& line = block.lines[i];
      if (line.indent <= 2)
        machine.states.push_back(parseState(line));
      else if (machine.states.empty())
        throw std::runtime_error("a track stands before any state");
      else
        parseTracks(line, machine.states.back());
    } catch (const std::exception& failure) {
      problems.add(block.lines[i].origin, failure.what());
    }
  // Machine starts in states[0] and relies on there being one.
  if (machine.states.empty()) throw std::runtime_error("it has no states");
  return machine;
}

}  // namespace eng
