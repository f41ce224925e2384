#pragma once
// Sprite clips and animation state machines as they are authored.
//
//   clip mc0_fire 30 mc0_fire_0..7          pictures per second, then pictures; "loop" repeats
//
//   machine tank blend=0.08                 seconds of a transition
//     Idle 1.2 loop                         state and length; then= the state that follows by itself
//       turret y 0 1.5 0                    part, property, keys: value@time, or evenly spread
//     PreDeath 0.25 on=Death clip=Death     trigger and clip bear the state's name unless they are given
// Properties: x y z angle scale scalex scaley add to the authored pose (scales multiply); alpha; on (0 or 1);
// sprite takes picture names. Parts swing through their keys. In a state marked "straight" they go evenly
// from key to key, as feet must that stand on the ground.
#include <string>
#include <vector>

#include "engine/scene/source.hpp"

namespace eng {

struct Clip {
  float fps = 30;
  bool loop = false;
  std::vector<std::string> frames;

  static Clip parse(const Block&);
};

struct MachineSource {
  struct Track {
    enum Property { X, Y, Z, Angle, ScaleX, ScaleY, Alpha, On, Picture };
    std::string part;
    Property property;
    std::vector<std::pair<float, float>>
        keys;  // time, value; for pictures the value is an index into `names`
    std::vector<std::string> names;
  };
  struct State {
    std::string name, clip, trigger, then;
    float length = 1, speed = 1;
    bool loop = false, straight = false;
    std::vector<Track> tracks;
  };
  float blend = 0.1f;
  std::vector<State> states;

  static MachineSource parse(const Block&, Problems&);
};

}  // namespace eng
