// What a script reads and sets.
#include <cstdio>

#include "engine/core/log.hpp"
#include "engine/core/world.hpp"
#include "engine/platform/application.hpp"
#include "engine/platform/clock.hpp"
#include "engine/platform/script_parts.hpp"

namespace eng::scripting {

namespace {

std::string truth(bool value) { return value ? "true" : "false"; }

/// "window/btn_ok/Label.text" is the name "window/btn_ok" and the steps Label, text. A static has no name.
struct Path {
  std::string name;
  Words steps;

  // The name may hold slashes itself, as the cut is at the last one. Without a slash, npos + 1
  // wraps round to 0, so the whole text becomes steps and the name stays empty.
  explicit Path(const std::string& text) {
    auto slash = text.rfind('/');
    if (slash != text.npos) name = text.substr(0, slash);
    steps = split(text.substr(slash + 1), '.');
    if (steps.size() < 2) fail("a field is missing");
  }
  // Object is no component class here: its values are read and set by hand, and a name must stand
  // before it.
  bool ofObject() const { return !name.empty() && steps[0] == "Object"; }
};

std::string objectValue(const std::string& name, const std::string& field) {
  auto all = objectsNamed(name);
  // These two answer for all objects of that name, so they also work when there are none: the
  // count is then 0 and tappable is false. The values further down come from one object.
  if (field == "count") return toText(std::ranges::count_if(all, &Object::activeInScene));
  if (field == "tappable")
    return truth(std::ranges::any_of(all, [](auto* o) { return hindrance(*o).empty(); }));
  const Object& o = *Script::objectNamed(name);
  if (field == "active") return truth(o.activeInScene());
  if (field == "x") return toText(o.pos().x);
  if (field == "y") return toText(o.pos().y);
  if (field == "angle") return toText(o.angle());
  if (field == "alpha") return toText(o.world().alpha);
  if (field == "name") return o.name;
  fail("an object has no '" + field + "'");
}

void setObjectValue(Object& o, const std::string& field, const std::string& value) {
  // Setting one coordinate writes the whole place, so the other two are taken from here.
  vec3 at = o.pos();
  if (field == "active") return o.setActive(value == "true");
  if (field == "x") return o.setPos({number<float>(value), at.y, at.z});
  if (field == "y") return o.setPos({at.x, number<float>(value), at.z});
  if (field == "angle") return o.setAngle(number<float>(value));
  if (field == "alpha") return o.setAlpha(number<float>(value));
  fail("an object's '" + field + "' can't be set");
}

/// The first item of the list whose field has the value: "name:Flywheel".
Place itemWith(Place list, const std::string& search) {
  // Lists are read through their kind alone: the length is the inner place "count", the items are
  // "0", "1" and so on. For "name:Flywheel" the printed "name" of an item is compared with
  // "Flywheel". Without a count the loop doesn't run, and follow reports the empty Place.
  auto colon = search.find(':');
  Place count = list.kind->inside(list.at, "count");
  for (int i = 0, n = count ? number<int>(count.kind->print(count.at)) : 0; i < n; ++i) {
    Place item = list.kind->inside(list.at, toText(i));
    Place field = item ? item.kind->inside(item.at, search.substr(0, colon)) : Place{};
    if (field && field.kind->print(field.at) == search.substr(colon + 1)) return item;
  }
  return {};
}

Component& componentOf(const Path& path) {
  // An object of the right name without this component is passed over for the next one. An unknown
  // class leaves `type` null, matches nothing and ends in the same message.
  auto* type = TypeInfo::named(path.steps[0]);
  for (auto* o : objectsNamed(path.name))
    for (auto& c : o->components())
      if (type && c->type->is(type->key)) return *c;
  fail("'" + Script::objectNamed(path.name)->name + "' has no " + path.steps[0]);
}

// Uses up the first two steps. The Place refers to the live field or static, so writing through it
// changes the running game.
Place beginningOf(const Path& path) {
  auto& steps = path.steps;
  if (!path.name.empty()) {
    Component& c = componentOf(path);
    auto* field = c.type->field(steps[1]);
    if (!field) fail(steps[0] + " has no field '" + steps[1] + "'");
    return {field->of(&c), field->kind};
  }
  auto* type = TypeInfo::named(steps[0]);
  if (!type) fail("there is no class '" + steps[0] + "'");
  for (auto& [name, place] : type->statics)
    if (steps[1] == name) return place;
  fail(steps[0] + " has no static '" + steps[1] + "'");
}

Place follow(const Path& path) {
  Place place = beginningOf(path);
  // Starts at 2 because beginningOf took the class and the field; "window/btn_ok/Label.text" is
  // finished by then. A step with a colon searches a list, the others name something inside the
  // place.
  for (size_t i = 2; i < path.steps.size(); ++i) {
    auto& step = path.steps[i];
    Place next = step.find(':') == step.npos ? place.kind->inside(place.at, step) : itemWith(place, step);
    if (!next) fail("there is no '" + step + "' in " + place.kind->print(place.at));
    place = next;
  }
  return place;
}

/// The value may have blanks.
Condition conditionOf(const Words& words) {
  // "Label.text=Play now" arrives as two words and is joined again with one blank.
  std::string text = word(words);
  for (size_t i = 1; i < words.size(); ++i) text += " " + words[i];
  return Condition(text);
}

void expect(const Words& words) {
  if (Condition wanted = conditionOf(words); !wanted.holds()) fail("it is " + wanted.found);
}

void setValue(const Words& words) {
  // Borrows the condition's parser to cut path from value, hence the check that the sign is "=".
  Condition wanted = conditionOf(words);
  if (wanted.compare != "=") fail("PATH=VALUE is wanted");
  Path path(wanted.path);
  if (path.ofObject()) return setObjectValue(*Script::objectNamed(path.name), path.steps[1], wanted.value);
  Place place = follow(path);
  place.kind->author(place.at, wanted.value);
}

void callAction(const Words& words) {
  Path path(word(words));
  Component& c = componentOf(path);
  auto* action = c.type->action(path.steps[1]);
  if (!action) fail(path.steps[0] + " has no action '" + path.steps[1] + "'");
  Args args;
  for (size_t i = 1; i < words.size(); ++i) args.push_back({words[i], nullptr});
  action->check(args);
  for (size_t i = 0; i < args.size(); ++i) {
    // Arguments that want no class stay plain text.
    if (!action->wanted[i]) continue;
    auto o = Script::objectNamed(args[i].text);
    // The object itself is the target to begin with, which suits an action that wants an Object; a
    // component of the wanted class takes its place.
    args[i].target = o;
    for (auto& each : o->components())
      if (each->type->is(action->wanted[i])) args[i].target = each.get();
  }
  action->call(&c, args);
}

void waitUntil(const Words& words) {
  Condition wanted(word(words));
  int most = numberOr(words, 1, 1800);
  // Looks before it plays, so a condition that holds at once costs no frame. With a limit of 2 it
  // looks three times and plays two frames before it fails.
  for (int i = 0; !wanted.holdsAlready(); ++i) {
    if (i == most) fail("after " + toText(most) + " frames it is: " + wanted.found);
    playFrame();
  }
}

}  // namespace

Condition::Condition(const std::string& text) {
  // The first sign divides, so the value may contain more of them: "errors!=0" gives "errors",
  // "!=" and "0", while "Label.text=a=b" has the value "a=b".
  auto at = text.find_first_of("=<>!");
  if (at == text.npos) fail("PATH=VALUE is wanted");
  path = text.substr(0, at);
  compare = text.substr(at, text[at] == '!' ? 2 : 1);
  value = text.substr(at + compare.size());
}

bool Condition::holds() {
  // Kept before comparing, so that expect and waitUntil can tell what was there.
  found = Script::valueOf(path);
  if (compare == "<") return number<double>(found) < number<double>(value);
  if (compare == ">") return number<double>(found) > number<double>(value);
  // "=" and "!=" compare texts, so "1" and "1.0" differ, whereas "<" and ">" compare numbers. The
  // second comparison turns the result round for "!=".
  return (found == value) == (compare == "=");
}

// While waiting, a path may lead nowhere yet because its object is still to come. The reason is
// kept in `found` for the message when time runs out.
bool Condition::holdsAlready() {
  try {
    return holds();
  } catch (const std::exception& notYet) {
    found = notYet.what();
    return false;
  }
}

Commands valueCommands() {
  return {
      {"print", [](auto& w) { std::printf("%s=%s\n", word(w).c_str(), Script::valueOf(word(w)).c_str()); }},
      {"expect", expect},
      {"set", setValue},
      {"call", callAction},
      {"wait-until", waitUntil}};
}

}  // namespace eng::scripting

std::string eng::Script::valueOf(const std::string& text) {
  using namespace scripting;
  // These words have no dot, so they must be answered before Path, which would fail on them.
  if (text == "scene") return world().scene;
  if (text == "errors") return toText(theLog().errors());
  if (text == "clock") return toText(int64_t(Clock::now()));
  if (text == "quit") return truth(Application::hasQuit());
  Path path(text);
  if (path.ofObject()) return objectValue(path.name, path.steps[1]);
  Place place = follow(path);
  return place.kind->print(place.at);
}
