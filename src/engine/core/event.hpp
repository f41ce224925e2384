#pragma once
// Multicast events. A handler is known by its object and method, so a fresh mention removes an old one.
#include <algorithm>
#include <cstring>
#include <vector>

#include "engine/core/ref.hpp"

namespace eng {

template <class... Args>
class Event {
 public:
  template <class T, class C>
  requires std::derived_from<T, C> && std::derived_from<T, Alive>
  void add(T* target, void (C::*method)(Args...)) { handlers_.push_back(Handler::of(target, method)); }

  /// Like `add`, but a handler that is there already is not added again.
  template <class T, class C>
  requires std::derived_from<T, C> && std::derived_from<T, Alive>
  void addOnce(T* target, void (C::*method)(Args...)) {
    auto handler = Handler::of(target, method);
    if (find(handler) == handlers_.end()) handlers_.push_back(handler);
  }

  template <class T, class C>
  requires std::derived_from<T, C> && std::derived_from<T, Alive>
  void remove(T* target, void (C::*method)(Args...)) {
    auto found = find(Handler::of(target, method));
    if (found != handlers_.end()) handlers_.erase(found);
  }

  /// Calls the handlers as they stood at this moment, in the order of adding. Handlers may add, remove and
  /// destroy freely; those whose object is gone by then are skipped.
  void operator()(Args... args) const {
    auto now = handlers_;
    for (auto& handler : now)
      if (handler.target) handler.call(handler, args...);
  }

  bool empty() const { return handlers_.empty(); }
  size_t size() const { return handlers_.size(); }
  void clear() { handlers_.clear(); }

 private:
  struct Handler {
    Ref<Alive> target;
    void* object;                         // the target as its own class
    char method[2 * sizeof(void*)] = {};  // a pointer to member, kept as bytes to compare unlike classes
    void (*call)(const Handler&, Args...);

    template <class T, class C>
    static Handler of(T* target, void (C::*method)(Args...)) {
      static_assert(sizeof(method) == sizeof(Handler::method));
      Handler h{target, static_cast<C*>(target), {}, [](const Handler& self, Args... args) {
                  void (C::*m)(Args...);
                  std::memcpy(&m, self.method, sizeof(m));
                  (static_cast<C*>(self.object)->*m)(args...);
                }};
      std::memcpy(h.method, &method, sizeof(method));
      return h;
    }
    /// A new object may stand where a dead one did, and is not the same.
    bool operator==(const Handler& o) const {
      return target == o.target && object == o.object && !std::memcmp(method, o.method, sizeof(method));
    }
  };

  auto find(const Handler& wanted) { return std::find(handlers_.begin(), handlers_.end(), wanted); }

  std::vector<Handler> handlers_;
};

}  // namespace eng
