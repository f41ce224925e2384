#pragma once
// A thing in the scene: a place in the tree, a transform, and the components that stand on it.
#include "engine/core/component.hpp"

namespace eng {

class Object final : public Alive {
 public:
  std::string name, tag;
  int layer = 0;
  /// The template this object was spawned from; none for its parts and for objects made in code.
  const Template* from = nullptr;

  explicit Object(std::string objectName) : name(std::move(objectName)) {}

  // --- the tree
  Object* parent() const { return parent_; }
  /// The children as they stand now; destroying them while walking this list is safe.
  std::vector<Object*> children() const;
  /// The child of this name, or deeper down by a path "arm/hand".
  Ref<Object> child(std::string_view path) const;
  /// The first object of this name anywhere below.
  Ref<Object> below(std::string_view name) const;
  bool isWithin(const Object* top) const;  ///< it is `top` or lies below it
  void setParent(Object* parent, bool keepPlace = false);

  // --- the transform; world values are exact right after any change
  vec3 pos() const;
  void setPos(vec3 world);
  vec3 localPos() const { return pos_; }
  void setLocalPos(vec3 p);
  vec2 scale() const { return scale_; }
  void setScale(vec2 s);  ///< a negative x mirrors
  float angle() const { return wrapAngle(angle_); }
  void setAngle(float degrees);
  void setTilt(float aboutX, float aboutY);  ///< rolls and turns seen from the front: foreshortening only
  float alpha() const { return alpha_; }
  void setAlpha(float alpha);  ///< also fades everything below
  vec3 toWorld(vec3 local) const { return world().apply(local); }
  vec3 toLocal(vec3 world) const { return this->world().invert(world); }
  const Affine& world() const;

  // --- activity
  bool active() const { return active_; }                ///< its own switch
  bool activeInScene() const { return activeInScene_; }  ///< its own and all those above
  void setActive(bool on);

  // --- components
  /// The first component of class T or a class derived from it; T may also be an interface.
  template <class T>
  Ref<T> get() const;
  template <class T>
  Ref<T> getAbove() const;
  template <class T>
  Ref<T> getBelow() const;
  /// Every T on this object and below, in tree order.
  template <class T>
  std::vector<T*> all() const;
  template <class T>
  Ref<T> add() {
    return static_cast<T*>(add(*TypeInfo::of(keyOf<T>())));
  }
  Component* add(const TypeInfo&);
  const std::vector<std::unique_ptr<Component>>& components() const { return components_; }

 private:
  friend class World;
  void touch();  // the transform changed
  template <class T>
  static T* as(Component* c);

  Object* parent_ = nullptr;
  std::vector<std::unique_ptr<Object>> children_;
  std::vector<std::unique_ptr<Component>> components_;
  vec3 pos_;
  vec2 scale_{1, 1};
  float angle_ = 0, tiltX_ = 0, tiltY_ = 0, alpha_ = 1;
  bool active_ = true, activeInScene_ = false, dying_ = false;
  bool unborn_ = false;        // some created hooks of its template are still to run
  mutable bool stale_ = true;  // when set, everything below is stale too
  mutable Affine world_;
};

template <class T>
T* Object::as(Component* c) {
  if constexpr (std::is_base_of_v<Component, T>)
    return c->type->is(keyOf<T>()) ? static_cast<T*>(c) : nullptr;
  else
    return dynamic_cast<T*>(c);
}

template <class T>
Ref<T> Object::get() const {
  for (auto& c : components_)
    if (T* found = as<T>(c.get())) return Ref<T>(found, *c);
  return nullptr;
}
template <class T>
Ref<T> Object::getAbove() const {
  for (auto o = this; o; o = o->parent_)
    if (auto found = o->get<T>()) return found;
  return nullptr;
}
template <class T>
Ref<T> Object::getBelow() const {
  if (auto found = get<T>()) return found;
  for (auto& child : children_)
    if (auto found = child->template getBelow<T>()) return found;
  return nullptr;
}
template <class T>
std::vector<T*> Object::all() const {
  std::vector<T*> found;
  auto walk = [&](auto& self, const Object& o) -> void {
    for (auto& c : o.components_)
      if (T* t = as<T>(c.get())) found.push_back(t);
    for (auto& child : o.children_) self(self, *child);
  };
  walk(walk, *this);
  return found;
}

}  // namespace eng
