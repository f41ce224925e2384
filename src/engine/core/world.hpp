#pragma once
// All objects, the clock and the frame.
#include <climits>
#include <map>

#include "engine/core/object.hpp"

namespace eng {

class World {
 public:
  // --- the clock. The game steps 60 times a second; dt follows the battle's speed.
  static constexpr float frameTime = 1 / 60.f;
  float timeScale = 1;  ///< 1, 2 or 3; a battle's pause is a state of its rules, never 0
  float dt = frameTime;
  double time = 0;  ///< scaled seconds since the start
  uint64_t frameNo = 0;
  float realDt() const { return dt / timeScale; }

  /// One frame: timers, start hooks, steps, late steps, contacts, scene loads, the end of the destroyed.
  void step();

  // --- objects
  Ref<Object> make(std::string name, Object* parent = nullptr);
  /// A copy of the template; all its created hooks have run when it returns. None for no template.
  Ref<Object> spawn(const Template*, Object* parent = nullptr);
  Ref<Object> spawn(std::string_view templateName, Object* parent = nullptr);
  /// A second object from the template of `original`, with its switches and every FIELD as they stand there
  /// now. References that the template leaves open point where those of the original do.
  Ref<Object> clone(const Object* original);
  /// Takes the whole subtree out at once; its memory goes at the frame's end.
  void destroy(Object*);
  const Template* tmpl(std::string_view name) const;

  /// The first in tree order, inactive and kept objects included.
  Ref<Object> named(std::string_view name) const;
  Ref<Object> tagged(std::string_view tag) const;
  template <class T>
  Ref<T> first() const {
    for (auto& root : roots_)
      if (auto found = root->template getBelow<T>()) return found;
    return nullptr;
  }
  std::vector<Object*> roots() const;

  // --- scenes; loads are carried out at the end of the frame
  enum How { Replace, Background, Add };
  void loadScene(std::string_view name, How how = Replace);
  bool loading() const { return !loads_.empty(); }
  std::string scene;   ///< name of the active scene
  void keep(Object*);  ///< survives scene loads
  /// Asked before a background load is carried out; false lets the old scene run on.
  std::function<bool(std::string_view scene)> ready;

  // --- later; forgotten when the owner is gone
  void after(Alive* owner, float seconds, std::function<void()>);
  void when(Alive* owner, std::function<bool()> condition, std::function<void()>);
  /// Once every step of the present frame is done, but before a scene loads. Between two frames at once.
  void afterSteps(std::function<void()>);

  /// Runs a step of the rules; a failure is logged and ends that step only.
  template <class F>
  bool attempt(std::string_view who, F&& step) {
    try {
      step();
      return true;
    } catch (const std::exception& failure) {
      failed(who, failure);
      return false;
    }
  }

  void tellFocus(bool focused);
  void tellPause(bool paused);
  void tellQuit();

  /// For tests: no objects, no scene, clock at 0.
  void reset();

 private:
  friend class Component;
  friend class Object;
  struct Later {
    Ref<Alive> owner;
    double at;
    std::function<bool()> condition;
    std::function<void()> run;
  };
  struct Load {
    std::string scene;
    How how;
  };
  /// Components that step, by their class's order, then by age.
  struct Steps {
    std::map<int, std::vector<Component*>> byOrder;
    void run(World&, void (Component::*hook)(), const char* name, int from = INT_MIN, int to = INT_MAX);
    void forgetDead();
  };

  void runLater();
  void endSteps();
  void startNewcomers();
  void carryOutLoads();
  void freeDead();

  std::vector<std::unique_ptr<Object>>& siblings(const Object&);
  std::unique_ptr<Object> take(Object&);
  void move(Object&, Object* parent);
  void refreshActivity(Object&);
  void setLive(Component*, bool live);
  bool call(Component*, void (Component::*hook)(), const char* name);
  void failed(std::string_view who, const std::exception&);
  template <class Visit>
  void eachComponent(Visit&&);

  std::vector<std::unique_ptr<Object>> roots_, dead_;
  std::vector<Ref<Component>> newcomers_;
  Steps steps_, lateSteps_;
  std::vector<Later> later_;
  bool stepping_ = false;
  std::vector<std::function<void()>> afterSteps_;
  std::vector<Load> loads_;
  std::vector<Ref<Object>> kept_;
};

World& world();

}  // namespace eng
