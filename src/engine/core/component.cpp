/*
 * Switches components on and off, and runs what a Bind has gathered.
 */
#include "engine/core/component.hpp"

#include "engine/core/world.hpp"

namespace eng {

REGISTER(Component)

void Component::setEnabled(bool on) {
  if (on == enabled_) return;
  enabled_ = on;
  switched();
  if (object && object->activeInScene()) world().setLive(this, on);
}

void Bind::operator()() const {
  // All three lists are copied before the first call, since a handler may add to this Bind, forget
  // from it or destroy it.
  auto calls = calls_;
  auto handlers = handlers_;
  auto closures = closures_;
  for (auto& call : calls)
    if (call.target) call.action->call(call.target, call.args);
  handlers();
  for (auto& closure : closures)
    if (closure.owner) closure.run();
}

void Bind::forget(const Alive* owner) {
  std::erase_if(closures_, [&](auto& closure) { return closure.owner.get() == owner; });
}

}  // namespace eng
