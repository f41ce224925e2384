/*
 * Runs the frame and owns the object tree, whose top objects sit in roots_. A component that
 * becomes live waits in newcomers_, gets its start hook in the next frame and joins the step lists
 * there. Destroying takes a subtree out of the tree at once but parks its memory in dead_, because
 * the step lists hold raw pointers; freeDead clears both at the end of the frame. Hooks run
 * through call or attempt, which log a std::exception and go on. Scene loads are queued and
 * carried out after the steps, so no step sees the tree replaced under it.
 */
#include "engine/core/world.hpp"

#include "engine/core/log.hpp"
#include "engine/physics/physics.hpp"
#include "engine/platform/application.hpp"
#include "engine/platform/input.hpp"
#include "engine/scene/library.hpp"
#include "engine/ui/widgets.hpp"

namespace eng {

World& world() {
  // Made on first use and never deleted, so no object or component is torn down at program exit,
  // when other statics may already be gone.
  static auto& all = *new World;
  return all;
}

/// Presses reach the widgets before any rule of the game asks for them, and after animators and tweens.
static constexpr int widgetOrder = -800;

// --- the frame --------------------------------------------------------------------------------------

void World::step() {
  ++frameNo;
  // At timeScale 2 a frame still counts as one step, but dt is 1/30 and the clock moves on by
  // twice as much.
  dt = frameTime * timeScale;
  time += double(dt);
  // From here until endSteps, afterSteps queues its work instead of running it at once.
  stepping_ = true;
  Input::nextFrame();
  runLater();
  startNewcomers();
  // The upper bound is exclusive: orders below -800 run before the widgets, -800 itself and all
  // above it in the second pass.
  steps_.run(*this, &Component::frame, "frame", INT_MIN, widgetOrder);
  Widgets::step();
  steps_.run(*this, &Component::frame, "frame", widgetOrder);
  lateSteps_.run(*this, &Component::lateFrame, "lateFrame");
  Physics::contacts();
  endSteps();
  carryOutLoads();
  freeDead();
}

void World::runLater() {
  // Moved out first, because a callback may call after or when and so push to later_ during the
  // loop. Such entries are first looked at in the next frame.
  auto due = std::move(later_);
  later_.clear();
  for (auto& later : due) {
    if (!later.owner) continue;
    // The clock is a sum of rounded frame times and may fall a hair short of the due time; the
    // tolerance keeps such a timer from firing a frame late.
    bool now = later.condition ? later.condition() : time >= later.at - 1e-6;
    if (!now)
      later_.push_back(std::move(later));
    else
      attempt("later", later.run);
  }
}

void World::startNewcomers() {
  auto newcomers = std::move(newcomers_);
  newcomers_.clear();
  for (auto& c : newcomers) {
    // One that was disabled before its turn is dropped, and setLive queues it again when it is
    // next enabled. One that was switched off and on again stands here twice, and started_ skips
    // the second entry.
    if (!c || !c->live_ || c->started_) continue;
    c->started_ = true;
    // Listed before its start hook runs; the steps follow in the same frame, so its first step
    // comes right after all the start hooks.
    if (c->type->steps) steps_.byOrder[c->type->stepOrder].push_back(c);
    if (c->type->lateSteps) lateSteps_.byOrder[c->type->stepOrder].push_back(c);
    call(c, &Component::start, "start");
  }
}

// Runs the orders from `from` up to but not including `to`, lowest first. Components disabled or
// destroyed earlier in the same frame are still listed and are passed over here.
void World::Steps::run(World& world, void (Component::*hook)(), const char* name, int from, int to) {
  // Nothing is added to these lists before the next frame, and the dead keep their memory until this one
  // ends.
  for (auto at = byOrder.lower_bound(from); at != byOrder.end() && at->first < to; ++at)
    for (auto* c : at->second)
      if (c->live_ && c->isAlive()) world.call(c, hook, name);
}

void World::Steps::forgetDead() {
  for (auto& [order, components] : byOrder) std::erase_if(components, [](auto* c) { return !c->isAlive(); });
}

// Counted on the scaled clock: 2 seconds last 120 frames at timeScale 1 and 60 frames at timeScale
// 2.
void World::after(Alive* owner, float seconds, std::function<void()> run) {
  later_.push_back({owner, time + double(seconds), nullptr, std::move(run)});
}
void World::when(Alive* owner, std::function<bool()> condition, std::function<void()> run) {
  later_.push_back({owner, 0, std::move(condition), std::move(run)});
}

void World::afterSteps(std::function<void()> run) {
  stepping_ ? afterSteps_.push_back(std::move(run)) : run();
}

void World::endSteps() {
  // Cleared first, so that work which one of these callbacks hands to afterSteps runs at once
  // instead of waiting for the next frame.
  stepping_ = false;
  for (auto& run : std::exchange(afterSteps_, {})) attempt("after the steps", run);
}

// Returns false when the hook threw. Only a std::exception is caught; anything else thrown leaves
// the frame.
bool World::call(Component* c, void (Component::*hook)(), const char* name) {
  try {
    (c->*hook)();
    return true;
  } catch (const std::exception& failure) {
    failed(std::string(c->type->name) + "." + name + " on '" + c->object->name + "'", failure);
    return false;
  }
}

void World::failed(std::string_view who, const std::exception& failure) {
  theLog().writeOnce(std::string(who) + ": " + failure.what());
}

// --- objects ----------------------------------------------------------------------------------------

std::vector<std::unique_ptr<Object>>& World::siblings(const Object& o) {
  // Chosen by parent_, which must therefore agree with the list that really owns the object.
  return o.parent_ ? o.parent_->children_ : roots_;
}

// Ownership passes to the caller: letting the result go deletes the object with its subtree. The
// object must stand in the list that its parent_ names, and parent_ itself is left as it was.
std::unique_ptr<Object> World::take(Object& o) {
  auto& list = siblings(o);
  auto at = std::find_if(list.begin(), list.end(), [&](auto& each) { return each.get() == &o; });
  auto taken = std::move(*at);
  list.erase(at);
  return taken;
}

void World::move(Object& o, Object* parent) {
  if (!o.isAlive()) return;
  // The order matters: take searches the old parent's list, and siblings finds the new one only
  // once parent_ has changed.
  auto taken = take(o);
  o.parent_ = parent;
  siblings(o).push_back(std::move(taken));
  refreshActivity(o);
}

Ref<Object> World::make(std::string name, Object* parent) {
  auto made = std::make_unique<Object>(std::move(name));
  Object* o = made.get();
  o->parent_ = parent;
  o->layer = parent ? parent->layer : 0;
  siblings(*o).push_back(std::move(made));
  refreshActivity(*o);
  return o;
}

Ref<Object> World::spawn(std::string_view templateName, Object* parent) {
  const Template* t = tmpl(templateName);
  if (!t) theLog().writeOnce("there is no template '" + std::string(templateName) + "'");
  return spawn(t, parent);
}

// Builds in passes: all objects with their components and values, then the references between
// them, then the created hooks, and activity last. A created hook thus finds the whole copy in
// place, and onEnable comes after it.
Ref<Object> World::spawn(const Template* t, Object* parent) {
  if (!t || t->parts.empty()) return nullptr;
  std::vector<Object*> made;
  made.reserve(t->parts.size());
  for (auto& part : t->parts) {
    auto owned = std::make_unique<Object>(part.name);
    Object* o = owned.get();
    // Parents must stand before their children in the template, since made holds only the parts
    // built so far. Parents of -1, 0 and 1 give a chain of three under `parent`.
    o->parent_ = part.parent < 0 ? parent : made[size_t(part.parent)];
    siblings(*o).push_back(std::move(owned));
    // Only parts at the top remember the template. clone needs it and throws for an object without
    // one.
    o->from = part.parent < 0 ? t : nullptr;
    o->tag = part.tag;
    o->layer = part.layer ? *part.layer : o->parent_ ? o->parent_->layer : 0;
    o->pos_ = part.pos;
    o->scale_ = part.scale;
    o->angle_ = part.angle;
    o->active_ = part.active;
    // While this is set, refreshActivity passes the object by, so a created hook can't enable part
    // of an unfinished copy.
    o->unborn_ = true;
    made.push_back(o);
    for (auto& authored : part.components) {
      Component* c = o->components_.emplace_back(authored.type->make()).get();
      c->object = o;
      c->type = authored.type;
      authored.copyValues(*c);
    }
  }
  t->wire(made);
  // File order, so that a scene's driver, which stands first, is ready before all others.
  for (auto* o : made)
    for (size_t i = 0; i < o->components_.size() && o->isAlive(); ++i)
      call(o->components_[i].get(), &Component::created, "created");
  // From here on refreshActivity acts. A parent's call already reaches its children, and their own
  // calls then find nothing left to change.
  for (auto* o : made) o->unborn_ = false;
  // Each of them: a created hook may have taken its object out of the tree.
  for (auto* o : made)
    if (o->isAlive()) refreshActivity(*o);
  return made[0];
}

Ref<Object> World::clone(const Object* original) {
  if (!original) return nullptr;
  if (!original->from) throw std::runtime_error("'" + original->name + "' was not spawned from a template");
  // The created hooks run in here, and onEnable too if the copy is active at once, all with the
  // template's values. Those of the original are copied over only afterwards.
  Ref<Object> copy = spawn(original->from, original->parent_);
  auto copyValues = [](auto& self, const Object& from, Object& to) -> void {
    to.name = from.name;
    to.pos_ = from.pos_;
    to.scale_ = from.scale_;
    to.angle_ = from.angle_;
    to.alpha_ = from.alpha_;
    to.touch();
    to.layer = from.layer;
    for (size_t i = 0; i < std::min(from.components_.size(), to.components_.size()); ++i) {
      Component *model = from.components_[i].get(), *made = to.components_[i].get();
      // Components are paired by position. Once the types differ the pairs no longer match, so the
      // remaining ones keep what spawn gave them.
      if (model->type != made->type) break;
      made->setEnabled(model->enabled());
      for (auto* field : model->type->allFields())
        if (field->role != Field::State) field->kind->copy(field->of(made), field->of(model));
    }
    for (size_t i = 0; i < std::min(from.children_.size(), to.children_.size()); ++i)
      self(self, *from.children_[i], *to.children_[i]);
    // Comes last, so a part that is switched on only here already has its copied values.
    to.setActive(from.active_);
  };
  if (copy) copyValues(copyValues, *original, *copy);
  return copy;
}

void World::destroy(Object* o) {
  if (!o || !o->isAlive() || o->dying_) return;
  std::vector<Object*> all;
  auto collect = [&](auto& self, Object& each) -> void {
    // Marked through the whole subtree before any hook runs: a hook that destroys one of these
    // objects again returns at once, and refreshActivity leaves them alone.
    each.dying_ = true;
    all.push_back(&each);
    for (auto& child : each.children_) self(self, *child);
  };
  collect(collect, *o);
  // Goes by index and reads the size anew, since a hook may add components and make the vector
  // move.
  auto eachOf = [&](auto&& visit) {
    for (auto* each : all)
      for (size_t i = 0; i < each->components_.size(); ++i) visit(each->components_[i].get());
  };
  // Three full rounds: every onDisable comes before the first destroyed, and no component ends its
  // life before all those hooks have run, so they can still reach each other.
  eachOf([&](Component* c) {
    if (c->live_) setLive(c, false);
  });
  eachOf([&](Component* c) { call(c, &Component::destroyed, "destroyed"); });
  eachOf([](Component* c) { c->endLife(); });
  auto taken = take(*o);
  for (auto* each : all) {
    each->activeInScene_ = false;
    each->endLife();
  }
  // A component may destroy its own object from a running hook, so the memory has to outlast that
  // call.
  dead_.push_back(std::move(taken));
}

void World::freeDead() {
  if (dead_.empty()) return;
  // Must come before the memory goes, since forgetDead asks the components themselves whether they
  // are alive.
  steps_.forgetDead();
  lateSteps_.forgetDead();
  dead_.clear();
}

void World::refreshActivity(Object& o) {
  bool now = o.active_ && (!o.parent_ || o.parent_->activeInScene_);
  // If nothing changes here, nothing changes below either, so the children need no visit.
  if (now == o.activeInScene_ || o.dying_ || o.unborn_) return;
  // Set before the hooks. If one of them switches the object back, the nested call deals with the
  // subtree, and the checks against `now` end this pass.
  o.activeInScene_ = now;
  // Hooks may add components, and add or take away children.
  for (size_t i = 0; i < o.components_.size() && o.activeInScene_ == now; ++i)
    if (auto* c = o.components_[i].get(); c->enabled_) setLive(c, now);
  for (auto* child : o.children())
    if (o.activeInScene_ == now) refreshActivity(*child);
}

void World::setLive(Component* c, bool live) {
  if (c->live_ == live) return;
  c->live_ = live;
  // Only components that never started are queued; one that is enabled again is still in its step
  // list.
  if (live && !c->started_) newcomers_.push_back(c);
  call(c, live ? &Component::onEnable : &Component::onDisable, live ? "onEnable" : "onDisable");
}

std::vector<Object*> World::roots() const {
  std::vector<Object*> list;
  for (auto& root : roots_) list.push_back(root.get());
  return list;
}

const Template* World::tmpl(std::string_view name) const { return library().find(name); }

Ref<Object> World::named(std::string_view name) const {
  for (auto& root : roots_) {
    if (root->name == name) return root.get();
    if (auto found = root->below(name)) return found;
  }
  return nullptr;
}

Ref<Object> World::tagged(std::string_view tag) const {
  auto search = [&](auto& self, const std::vector<std::unique_ptr<Object>>& list) -> Object* {
    for (auto& o : list) {
      if (o->tag == tag) return o.get();
      if (auto* found = self(self, o->children_)) return found;
    }
    return nullptr;
  };
  return search(search, roots_);
}

// --- scenes -----------------------------------------------------------------------------------------

void World::loadScene(std::string_view name, How how) { loads_.push_back({std::string(name), how}); }

void World::keep(Object* o) {
  if (!o) return;
  // A load spares kept objects only among the roots, so a nested one must first move to the top.
  if (o->parent_) o->setParent(nullptr, true);
  if (std::find(kept_.begin(), kept_.end(), o) == kept_.end()) kept_.push_back(o);
}

void World::carryOutLoads() {
  if (loads_.empty()) return;
  std::vector<Load> now;
  // A background load that is not ready goes back into loads_, so loading stays true and it is
  // asked again next frame. With no `ready` set, Background acts like Replace.
  for (auto& load : std::exchange(loads_, {}))
    (load.how == Background && ready && !ready(load.scene) ? loads_ : now).push_back(load);
  for (auto& load : now) {
    const Template* t = tmpl(load.scene);
    // Checked before anything is destroyed, so an unknown name leaves the present scene standing.
    if (!t) {
      logError("there is no scene '" + load.scene + "'");
      continue;
    }
    if (load.how != Add) {
      std::erase_if(kept_, [](auto& o) { return !o; });
      for (auto* o : roots())
        if (std::find(kept_.begin(), kept_.end(), o) == kept_.end()) destroy(o);
      // Set before the spawn, so the new scene's created hooks already read its name. Add leaves
      // the name alone.
      scene = load.scene;
    }
    spawn(t);
  }
}

void World::reset() {
  // Objects go first, because their last hooks may still queue timers or loads, which are cleared
  // below.
  for (auto* o : roots()) destroy(o);
  freeDead();
  steps_ = lateSteps_ = {};
  newcomers_.clear();
  later_.clear();
  loads_.clear();
  kept_.clear();
  scene.clear();
  Application::begin();
  Input::reset();
  Widgets::reset();
  ready = nullptr;
  timeScale = 1;
  dt = frameTime;
  time = 0;
  frameNo = 0;
}

// --- the application's events -----------------------------------------------------------------------

template <class Visit>
void World::eachComponent(Visit&& visit) {
  // Gathered first as Refs, since a visit may change the tree. A component destroyed by an earlier
  // visit is then skipped.
  std::vector<Ref<Component>> all;
  for (auto& root : roots_)
    for (auto* c : root->all<Component>())
      if (c->live_) all.push_back(c);
  for (auto& c : all)
    if (c) attempt(c->type->name, [&] { visit(*c); });
}
void World::tellFocus(bool focused) {
  // A key released while another window has the focus is not reported here and would otherwise
  // seem held.
  if (!focused) Input::forgetKeys();
  eachComponent([=](Component& c) { c.onFocus(focused); });
}
void World::tellPause(bool paused) {
  eachComponent([=](Component& c) { c.onPause(paused); });
}
void World::tellQuit() {
  eachComponent([](Component& c) { c.onQuit(); });
}

}  // namespace eng
