#pragma once
// Safe references. A Ref reads as none from the moment its target has been destroyed.
#include <concepts>
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <typeinfo>
#include <vector>

namespace eng {

/// Thrown when `->` is used on a reference to nothing. It ends the running hook, never the game.
struct NoneUsed : std::runtime_error {
  explicit NoneUsed(const std::type_info& wanted);
};

/// Base of everything that a Ref may point to.
class Alive {
 public:
  Alive();
  Alive(const Alive&) : Alive() {}
  Alive& operator=(const Alive&) { return *this; }
  virtual ~Alive() { endLife(); }

  bool isAlive() const { return generations()[slot_] == generation_; }

 protected:
  /// From now on every reference to this object reads as none; its memory may go later.
  void endLife();

 private:
  template <class T>
  friend class Ref;
  // Each living thing holds a slot; ending its life moves the slot to its next generation.
  static std::vector<uint32_t>& generations();
  uint32_t slot_, generation_;
};

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <class D>
  requires std::convertible_to<D*, T*> Ref(D* target) : target_(target) {
    if (!target) return;
    const Alive& life = *target;
    slot_ = life.slot_;
    generation_ = life.generation_;
  }
  template <class D>
  requires(!std::same_as<D, T> && std::convertible_to<D*, T*>) Ref(const Ref<D>& other) : Ref(other.get()) {}

  /// For wiring by class description: `target` is the T inside the object whose life is `life`.
  Ref(T* target, const Alive& life) : target_(target), slot_(life.slot_), generation_(life.generation_) {}

  T* get() const { return target_ && Alive::generations()[slot_] == generation_ ? target_ : nullptr; }
  operator T*() const { return get(); }
  T* operator->() const {
    if (T* target = get()) return target;
    throw NoneUsed(typeid(T));
  }
  T& operator*() const { return *operator->(); }

 private:
  T* target_ = nullptr;
  uint32_t slot_ = 0, generation_ = 0;
};

/// A shared record, such as a saved building: its address is stable while lists around it change.
template <class T>
class Ptr : public std::shared_ptr<T> {
 public:
  using std::shared_ptr<T>::shared_ptr;
  Ptr(std::shared_ptr<T> record) : std::shared_ptr<T>(std::move(record)) {}
  T* operator->() const {
    if (T* record = this->get()) return record;
    throw NoneUsed(typeid(T));
  }
  T& operator*() const { return *operator->(); }
};

template <class T, class... Args>
Ptr<T> make(Args&&... args) {
  return Ptr<T>(std::make_shared<T>(std::forward<Args>(args)...));
}

}  // namespace eng
