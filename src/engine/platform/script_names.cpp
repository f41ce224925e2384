// Which object a script means.
#include "engine/core/world.hpp"
#include "engine/draw/camera.hpp"
#include "engine/draw/visual.hpp"
#include "engine/physics/physics.hpp"
#include "engine/platform/script_parts.hpp"

namespace eng::scripting {

namespace {

using Objects = std::vector<Object*>;

bool fits(const Object& o, std::string_view step) {
  // "*" alone fits every name. This test comes before the one for '+', so "+Tow*" means names that
  // begin with "+Tow".
  if (step.ends_with('*')) return o.name.starts_with(step.substr(0, step.size() - 1));
  if (!step.starts_with('+')) return o.name == step;
  auto* type = TypeInfo::named(step.substr(1));
  return type && std::ranges::any_of(o.components(), [&](auto& c) { return c->type->is(type->key); });
}

void collect(const Objects& among, std::string_view step, Objects& found) {
  for (auto* o : among) {
    // Parents come before their children, which gives the tree's order. The search for duplicates
    // is needed because one starting object may lie within another.
    if (fits(*o, step) && std::ranges::find(found, o) == found.end()) found.push_back(o);
    collect(o->children(), step, found);
  }
}

Objects pick(Objects all, int index) {
  std::erase_if(all, [](auto* o) { return !o->activeInScene(); });
  // Inactive ones are already gone: of three active, -1 becomes 2, the last, while -4 becomes -1
  // and gives nothing.
  if (index < 0) index += int(all.size());
  return index >= 0 && index < int(all.size()) ? Objects{all[size_t(index)]} : Objects{};
}

/// What fits the step below these objects; below none is anywhere.
Objects stepDown(const Objects* from, const std::string& step) {
  // An alias ignores the steps before it and stands for the likeliest object of its own name. It
  // must not lead back to itself, or the lookup never ends.
  if (auto alias = Script::aliases().find(step); alias != Script::aliases().end()) {
    Objects meant = objectsNamed(alias->second);
    meant.resize(std::min<size_t>(meant.size(), 1));
    return meant;
  }
  auto bracket = step.ends_with(']') ? step.rfind('[') : step.npos;
  std::string name = step.substr(0, bracket);
  Objects found;
  // Null means the first step, which searches the whole world; an empty list means an earlier step
  // found nothing, and then nothing is found here either.
  if (!from) collect(world().roots(), name, found);
  for (auto* above : from ? *from : Objects{}) {
    // A child of that name hides those farther down.
    Objects children = above->children();
    if (!above->child(name)) {
      collect(children, name, found);
      continue;
    }
    for (auto* child : children)
      if (child->name == name && std::ranges::find(found, child) == found.end()) found.push_back(child);
  }
  if (bracket == step.npos) return found;
  // For "cell[-1]" the bracket is at 4 and the size 8, so two characters from 5 on are read: "-1".
  return pick(found, number<int>(step.substr(bracket + 1, step.size() - bracket - 2)));
}

auto likelihood(const Object* o) {
  bool seen = o->activeInScene() && o->world().alpha > 0 && inPicture(*o);
  Panel* panel = seen ? Panel::of(o) : nullptr;
  // Compared from left to right: active, then seen, then the panel's depth, so depth counts only
  // among objects in the picture.
  return std::tuple(o->activeInScene(), seen, panel ? panel->depth : 0);
}

}  // namespace

std::vector<Object*> objectsNamed(const std::string& name) {
  std::optional<Objects> found;
  for (auto& step : split(name, '/')) found = stepDown(found ? &*found : nullptr, step);
  // Sorted after the last step, so that indices count in the tree's order; the stable sort keeps
  // that order among equals.
  std::ranges::stable_sort(*found, std::greater(), likelihood);
  return *found;
}

std::optional<vec2> onScreen(const Object& o) {
  auto camera = Camera::of(o.layer);
  if (!camera) return {};
  auto box = o.get<BoxCollider>();
  // The middle of the box where there is one, otherwise the object's position. The point may lie
  // outside the picture.
  return camera->toScreen(box ? vec3(box->bounds().middle()) : o.pos());
}

bool inPicture(const Object& o) {
  auto at = onScreen(o);
  // Only this one point is tested, not the object's whole extent.
  return at && Rect{0, 0, Camera::pixels.x, Camera::pixels.y}.contains(*at);
}

}  // namespace eng::scripting

namespace eng {

Ref<Object> Script::objectNamed(const std::string& name) {
  auto found = scripting::objectsNamed(name);
  if (found.empty()) scripting::fail("there is no object '" + name + "'");
  return found[0];
}

std::map<std::string, std::string>& Script::aliases() {
  static std::map<std::string, std::string> all;
  return all;
}

}  // namespace eng
