#pragma once
// What stands on an object and acts there.
#include "engine/core/event.hpp"
#include "engine/core/type.hpp"

namespace eng {

class Object;

class Component : public Alive {
 public:
  CLASS(Component)
  /// Lower steps first: animators -1000, tweens -900, pointer -800, cameras -150 and -100, scene drivers -50.
  static constexpr int stepOrder = 0;

  /// The object it stands on; valid as long as the component is.
  Object* object = nullptr;
  const TypeInfo* type = nullptr;

  virtual void created() {}  ///< inside spawn or scene load: fields and references are set, active or not
  virtual void onEnable() {}
  virtual void start() {}  ///< once, at the beginning of the next frame, while active
  virtual void frame() {}
  virtual void lateFrame() {}
  virtual void onDisable() {}
  virtual void switched() {}        ///< `setEnabled` turned it on or off, on an inactive object, too
  virtual void destroyed() {}       ///< references are still valid
  virtual void touched(Object*) {}  ///< a trigger box began to overlap this other object's box

  virtual void onFocus(bool) {}  ///< the application's
  virtual void onPause(bool) {}
  virtual void onQuit() {}

  /// The component's own switch; off it takes no steps, hits or drawing.
  bool enabled() const { return enabled_; }
  void setEnabled(bool on);
  /// Enabled, on an object that is active in the scene.
  bool live() const { return live_; }

 private:
  friend class Object;
  friend class World;
  bool enabled_ = true, live_ = false, started_ = false;
};

/// What widgets and tweens raise: first what the scene file bound (click=onTab(3)), then handlers added in
/// code, each of them once however often it was added.
class Bind {
 public:
  struct Call {
    Ref<Component> target;
    const Action* action;
    Args args;
  };

  template <class T, class C>
  void add(T* target, void (C::*method)()) {
    handlers_.addOnce(target, method);
  }
  /// With arguments, `click.add(this, &Shop::onTab, 3)`, or any function, `click.add(this, [=] { ... })`, for
  /// as long as the owner lives. These run last and as often as they were added; `forget` removes them.
  template <class T, class C, class... Taken, class... Given>
  requires(sizeof...(Given) > 0) void add(T* owner, void (C::*method)(Taken...), Given... given) {
    add(owner, [=] { (owner->*method)(given...); });
  }
  void add(Alive* owner, std::function<void()> run) { closures_.push_back({owner, std::move(run)}); }
  void forget(const Alive* owner);
  template <class T, class C>
  void remove(T* target, void (C::*method)()) {
    handlers_.remove(target, method);
  }
  void bind(Call call) { calls_.push_back(std::move(call)); }
  void operator()() const;
  bool empty() const { return calls_.empty() && handlers_.empty() && closures_.empty(); }

 private:
  struct Closure {
    Ref<Alive> owner;
    std::function<void()> run;
  };
  std::vector<Call> calls_;
  Event<> handlers_;
  std::vector<Closure> closures_;
};

template <>
struct KindOf<Bind> : Kind {
  const char* name() const override { return "action"; }
};

}  // namespace eng
