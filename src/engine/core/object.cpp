/*
 * Searches the object tree and turns each object's position, scale, angle, tilt and opacity into a
 * cached world transform. Setters only mark the cache stale, down through the children, and
 * world() recomputes it on the next read. Tree moves, activity changes and component hooks go
 * through eng::world().
 */
#include "engine/core/object.hpp"

#include "engine/core/world.hpp"

namespace eng {

std::vector<Object*> Object::children() const {
  std::vector<Object*> list;
  for (auto& child : children_) list.push_back(child.get());
  return list;
}

Ref<Object> Object::child(std::string_view path) const {
  auto slash = path.find('/');
  // For "arm/hand" the first child named "arm" decides: if it has no "hand", a second "arm" isn't
  // tried.
  for (auto& child : children_)
    if (child->name == path.substr(0, slash))
      return slash == path.npos ? Ref<Object>(child.get()) : child->child(path.substr(slash + 1));
  return nullptr;
}

Ref<Object> Object::below(std::string_view wanted) const {
  for (auto& child : children_) {
    if (child->name == wanted) return child.get();
    if (auto found = child->below(wanted)) return found;
  }
  return nullptr;
}

bool Object::isWithin(const Object* top) const {
  const Object* o = this;
  while (o && o != top) o = o->parent_;
  return o != nullptr;
}

void Object::setParent(Object* parent, bool keepPlace) {
  // Read before the move, while the old parent still counts. Only the position can be kept; scale
  // and angle then act under the new parent.
  vec3 place = pos();
  eng::world().move(*this, parent);
  stale_ = false;
  touch();
  if (keepPlace) setPos(place);
}

vec3 Object::pos() const {
  auto& m = world();
  return {m.tx, m.ty, m.tz};
}
void Object::setPos(vec3 p) { setLocalPos(parent_ ? parent_->toLocal(p) : p); }
void Object::setLocalPos(vec3 p) {
  pos_ = p;
  touch();
}
void Object::setScale(vec2 s) {
  scale_ = s;
  touch();
}
void Object::setAngle(float degrees) {
  angle_ = degrees;
  touch();
}
void Object::setTilt(float aboutX, float aboutY) {
  tiltX_ = aboutX;
  tiltY_ = aboutY;
  touch();
}
void Object::setAlpha(float alpha) {
  alpha_ = alpha;
  touch();
}

void Object::touch() {
  if (stale_) return;
  stale_ = true;
  for (auto& child : children_) child->touch();
}

const Affine& Object::world() const {
  if (!stale_) return world_;
  float cosine = 1, sine = 0;
  if (angle_ != 0) {
    cosine = std::cos(radians(angle_));
    sine = std::sin(radians(angle_));
  }
  float sx = tiltY_ != 0 ? scale_.x * std::cos(radians(tiltY_)) : scale_.x;
  float sy = tiltX_ != 0 ? scale_.y * std::cos(radians(tiltX_)) : scale_.y;
  // Scale (2, 1) at 90 degrees gives about a=0, b=2, c=-1, d=0, so local (1, 0) lands 2 above
  // pos_.
  Affine local{cosine * sx, sine * sx, -sine * sy, cosine * sy, pos_.x, pos_.y, pos_.z, alpha_};
  // This also freshens the parent; were it left stale, its touch() would return early and not
  // reach this object.
  world_ = parent_ ? parent_->world() * local : local;
  stale_ = false;
  return world_;
}

void Object::setActive(bool on) {
  if (on == active_) return;
  active_ = on;
  eng::world().refreshActivity(*this);
}

Component* Object::add(const TypeInfo& type) {
  Component* c = components_.emplace_back(type.make()).get();
  c->object = this;
  c->type = &type;
  eng::world().call(c, &Component::created, "created");
  // The created hook may have ended the component or switched it off, so its state is read only
  // now.
  if (c->isAlive() && activeInScene_ && c->enabled_) eng::world().setLive(c, true);
  return c;
}

}  // namespace eng
