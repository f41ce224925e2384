#pragma once
// Animation state machine with one layer, "Base". It moves the parts below its object.
#include "engine/anim/clip.hpp"
#include "engine/draw/sprite.hpp"

namespace eng {

/// Names of states and triggers as numbers.
int hashName(std::string_view name);

class Machine : public Component {
 public:
  CLASS(Machine, Component)
  FIELD(std::string, states);  // the machine's name in the scene files
  FIELD(float, speed) = 1;
  static constexpr int stepOrder = -1000;

  struct Info {
    int hash = 0;      ///< of the state's name
    int path = 0;      ///< of "Base." and its name
    float length = 0;  ///< seconds, without the machine's own speed
    std::string clip;  ///< name of its clip
  };

  /// Asks for a state by its trigger; of several requests the last one wins.
  void trigger(int hash) { wanted_ = hash; }
  void trigger(std::string_view name) { trigger(hashName(name)); }
  /// Into the state at once, at this share of its length.
  void play(std::string_view state, float share = 0);
  bool has(int stateHash) const;
  bool has(std::string_view state) const { return has(hashName(state)); }

  /// Who asks once is waited for: a transition then never ends unseen, however long the frame.
  bool inTransition() const;
  Info current() const { return info(now_); }
  Info next() const { return info(next_); }
  float time() const { return float(time_); }  ///< seconds in the current state

  void created() override;
  void frame() override;

 private:
  using State = MachineSource::State;
  using Track = MachineSource::Track;
  struct Part {
    std::string name;
    Ref<Object> object;
    Ref<Sprite> sprite;
    vec3 restPos;
    vec2 restScale;
    float restAngle = 0, restAlpha = 1;
    bool restOn = true;
    // What the present states add up to.
    vec3 move;
    vec2 scale{1, 1};
    float angle = 0, alpha = 1;
    std::optional<bool> on;
    const std::string* picture = nullptr;
    bool switched = false;  // by some state; others leave the object's own switch alone
  };
  static Info info(const State*);
  const State* byTrigger(int hash) const;
  void begin(const State*);
  void pose();
  void addPose(const State&, double passed, float weight);
  void showPose();

  const MachineSource* source_ = nullptr;
  const State *now_ = nullptr, *next_ = nullptr;
  double time_ = 0, nextTime_ = 0;  // in `now_` and `next_`; a loop may run for days
  float blended_ = 0;
  int wanted_ = 0;
  std::vector<Part> parts_;
  mutable bool seen_ = false, watched_ = false;
};

}  // namespace eng
