/*
 * Plays an authored state machine on an object and the parts below it. Each frame advances the
 * running state, and during a transition the next one too, then starts a transition on a wanted
 * trigger or at the end of a state that names a follower. The pose is rebuilt from nothing each
 * time: the tracks of one or two states are added up by weight and laid over the rest pose taken
 * in created(). Only showPose touches the objects.
 */
#include "engine/anim/machine.hpp"

#include "engine/core/world.hpp"
#include "engine/scene/library.hpp"

namespace eng {

REGISTER(Machine)

int hashName(std::string_view name) {
  // FNV-1a in 32 bits. The arithmetic is unsigned, so overflow wraps, and the cast to uint8_t
  // gives the same hash whether char is signed or not. The result may be negative as an int.
  uint32_t hash = 2166136261u;
  for (char c : name) hash = (hash ^ uint8_t(c)) * 16777619u;
  return int(hash);
}

void Machine::created() {
  source_ = library().machine(states);
  if (!source_) throw std::runtime_error("there is no machine '" + states + "'");
  now_ = &source_->states[0];
  for (auto& state : source_->states)
    for (auto& track : state.tracks) {
      // Each part is entered once, however many states and tracks move it. Its rest pose is taken
      // here, before the machine has moved it, and every later pose builds on it. The part "." is
      // the machine's own object.
      auto part = std::find_if(parts_.begin(), parts_.end(), [&](auto& p) { return p.name == track.part; });
      if (part == parts_.end()) {
        Ref<Object> o = track.part == "." ? Ref<Object>(object) : object->below(track.part);
        if (!o)
          throw std::runtime_error("machine '" + states + "' moves '" + track.part + "', which is not there");
        parts_.push_back({track.part,
                          o,
                          o->get<Sprite>(),
                          o->localPos(),
                          o->scale(),
                          o->angle(),
                          o->alpha(),
                          o->active(),
                          {},
                          {1, 1},
                          0,
                          1,
                          {},
                          nullptr});
        part = parts_.end() - 1;
      }
      // Holds for all states: one with no such track must put the part back to its authored
      // switch.
      if (track.property == Track::On) part->switched = true;
    }
}

Machine::Info Machine::info(const State* s) {
  // The length is given in played time: 1.2 at speed 1.5 lasts 0.8 seconds.
  return s ? Info{hashName(s->name), hashName("Base." + s->name), s->length / s->speed, s->clip} : Info{};
}

bool Machine::has(int hash) const {
  return source_ && std::any_of(source_->states.begin(), source_->states.end(),
                                [&](auto& s) { return hashName(s.name) == hash; });
}

const Machine::State* Machine::byTrigger(int hash) const {
  // When several states share a trigger, the first one written wins.
  for (auto& state : source_->states)
    if (hashName(state.trigger) == hash) return &state;
  return nullptr;
}

bool Machine::inTransition() const {
  // Asking has an effect: from now on frame() won't finish a transition until a caller has seen
  // it, so even one shorter than a frame isn't missed.
  watched_ = true;
  if (next_) seen_ = true;
  return next_ != nullptr;
}

void Machine::play(std::string_view name, float share) {
  if (!source_) return;
  for (auto& state : source_->states) {
    if (state.name != name) continue;
    now_ = &state;
    // A running transition is dropped, and the pose is set at once instead of in the next frame.
    next_ = nullptr;
    time_ = share * state.length;
  }
  pose();
}

void Machine::begin(const State* state) {
  // A null state is allowed and simply leaves the machine where it is.
  next_ = state;
  nextTime_ = blended_ = 0;
  seen_ = false;
}

void Machine::frame() {
  if (!source_) return;
  float dt = world().dt * speed;
  // The old state keeps running while it fades out, so its movement doesn't freeze.
  time_ += dt * now_->speed;
  if (next_) {
    nextTime_ += dt * next_->speed;
    blended_ += dt;
    if (blended_ >= source_->blend && (seen_ || !watched_)) {
      now_ = std::exchange(next_, nullptr);
      // The new state goes on from the time it reached while blending, so it doesn't start over.
      time_ = nextTime_;
    }
  }
  // A trigger that comes during a transition waits until that is finished. The exchange uses it
  // up, even when no state answers to it.
  if (!next_ && wanted_) {
    if (auto* state = byTrigger(std::exchange(wanted_, 0))) begin(state);
  } else if (!next_ && !now_->loop && !now_->then.empty() && time_ >= now_->length) {
    begin(byTrigger(hashName(now_->then)));
  }
  pose();
}

void Machine::pose() {
  for (auto& part : parts_) {
    part.move = {};
    part.scale = {1, 1};
    part.angle = 0;
    part.alpha = 1;
    part.on.reset();
    part.picture = nullptr;
  }
  // With a blend of 0.1, after 0.04 seconds the next state weighs 0.4. The limit of 1 matters when
  // a transition is held open until it is seen.
  float weight = next_ ? std::min(1.f, source_->blend > 0 ? blended_ / source_->blend : 1.f) : 0;
  addPose(*now_, time_, 1 - weight);
  // Added last, so its pictures and switches replace those of the old state from the start; they
  // aren't blended.
  if (next_) addPose(*next_, nextTime_, weight);
  showPose();
}

/// How fast the track passes a key: it slows down into its turning points, and rests before its first and
/// after its last one.
static float speedAt(const MachineSource::State& state, const MachineSource::Track& track, size_t key) {
  auto& keys = track.keys;
  size_t last = keys.size() - 1;
  auto rise = [&](size_t i) {
    // The lower limit keeps two keys at the same time from dividing by zero.
    return (keys[i + 1].second - keys[i].second) / std::max(keys[i + 1].first - keys[i].first, 0.001f);
  };
  bool startsAtOnce = keys[0].first == 0, lastsToTheEnd = keys[last].first == state.length;
  // A loop that ends on the value it began with takes the speeds across the seam, so it runs on
  // without a halt.
  bool closes = state.loop && startsAtOnce && lastsToTheEnd && keys[0].second == keys[last].second;
  float before = key > 0 ? rise(key - 1) : closes ? rise(last - 1) : startsAtOnce ? rise(0) : 0;
  float after = key < last ? rise(key) : closes ? rise(0) : lastsToTheEnd ? rise(last - 1) : 0;
  // The harmonic mean leans to the slower side: slopes 2 and 6 give 2 / (1/2 + 1/6) = 3. Slopes of
  // opposite sign, or one of 0, mean a turning point or a rest, and give 0.
  return before * after > 0 ? 2 / (1 / before + 1 / after) : 0;
}

/// The track's value at this time.
static float valueAt(const MachineSource::State& state, const MachineSource::Track& track, float time) {
  auto& keys = track.keys;
  if (time <= keys.front().first) return keys.front().second;
  for (size_t i = 1; i < keys.size(); ++i)
    if (time < keys[i].first) {
      auto [t0, a] = keys[i - 1];
      auto [t1, b] = keys[i];
      // The earlier checks ensure t0 <= time < t1, so the divisor is above 0.
      float k = (time - t0) / (t1 - t0);
      if (state.straight) return a + (b - a) * k;
      float from = speedAt(state, track, i - 1) * (t1 - t0), to = speedAt(state, track, i) * (t1 - t0);
      // A cubic curve that leaves a and reaches b at the given speeds. With both at 0, a quarter
      // of the way from 0 to 8 gives 8 * 0.0625 * 2.5 = 1.25, against 2 on a straight line.
      return a + (b - a) * k * k * (3 - 2 * k) + k * (1 - k) * (from * (1 - k) - to * k);
    }
  return keys.back().second;
}
/// The last key at or before this time: for what can't be blended.
static size_t stepAt(const MachineSource::Track& track, float time) {
  size_t i = 0;
  while (i + 1 < track.keys.size() && track.keys[i + 1].first <= time) ++i;
  return i;
}

void Machine::addPose(const State& state, double passed, float weight) {
  double length = state.length;
  // In a state of length 1.2, a passed time of 3 becomes 0.6 when it loops and stays at 1.2 when
  // it doesn't.
  float time = float(state.loop ? std::fmod(passed, length) : std::min(passed, length));
  for (auto& track : state.tracks) {
    // The search can't fail, since created() entered a part for each track of every state.
    Part& part = *std::find_if(parts_.begin(), parts_.end(), [&](auto& p) { return p.name == track.part; });
    float value = valueAt(state, track, time);
    switch (track.property) {
      case Track::X: part.move.x += value * weight; break;
      case Track::Y: part.move.y += value * weight; break;
      case Track::Z: part.move.z += value * weight; break;
      case Track::Angle: part.angle += value * weight; break;
      // Scales and alpha are added as their distance from 1: a value of 1.2 at weight 0.5 adds
      // 0.1. A state without such a track therefore pulls towards the rest pose.
      case Track::ScaleX: part.scale.x += (value - 1) * weight; break;
      case Track::ScaleY: part.scale.y += (value - 1) * weight; break;
      case Track::Alpha: part.alpha += (value - 1) * weight; break;
      case Track::On: part.on = track.keys[stepAt(track, time)].second != 0; break;
      case Track::Picture: part.picture = &track.names[stepAt(track, time)]; break;
    }
  }
}

void Machine::showPose() {
  for (auto& part : parts_) {
    if (!part.object) continue;
    vec3 pos = part.restPos + part.move;
    vec2 scale{part.restScale.x * part.scale.x, part.restScale.y * part.scale.y};
    float angle = part.restAngle + part.angle, alpha = part.restAlpha * part.alpha;
    // Each setter is called only on a real change, so a part at rest costs no updates.
    if (part.object->localPos() != pos) part.object->setLocalPos(pos);
    if (part.object->scale() != scale) part.object->setScale(scale);
    // The sum may leave the range of a stored angle, so it is wrapped before the comparison.
    if (part.object->angle() != wrapAngle(angle)) part.object->setAngle(angle);
    if (part.object->alpha() != alpha) part.object->setAlpha(alpha);
    // Without a picture track the sprite keeps its last picture, while a switch goes back to its
    // rest value below.
    if (part.picture && part.sprite) part.sprite->sprite = *part.picture;
    if (part.switched) part.object->setActive(part.on.value_or(part.restOn));
  }
}

}  // namespace eng
