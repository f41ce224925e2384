#include "engine/platform/script.hpp"

#include <cstdio>
#include <filesystem>

#include "engine/core/log.hpp"
#include "engine/core/world.hpp"
#include "engine/draw/camera.hpp"
#include "engine/draw/screen.hpp"
#include "engine/platform/application.hpp"
#include "engine/platform/files.hpp"
#include "engine/platform/input.hpp"
#include "engine/ui/widgets.hpp"

namespace eng {

namespace {

[[noreturn]] void fail(const std::string& why) { throw std::runtime_error(why); }

template <class N>
N number(const std::string& text) {
  N value{};
  if (!parseNumber(text, value)) fail("'" + text + "' is no number");
  return value;
}

/// The object of this name, or by a path from a named one: "window/body/btn_ok".
Ref<Object> objectNamed(const std::string& path) {
  auto slash = path.find('/');
  auto o = world().named(path.substr(0, slash));
  for (auto& step : slash == path.npos ? Script::Words{} : split(path.substr(slash + 1), '/'))
    if (o) o = o->child(step) ? o->child(step) : o->below(step);
  if (!o) fail("there is no object '" + path + "'");
  return o;
}

// --- values -----------------------------------------------------------------------------------------

std::string objectValue(const Object& o, const std::string& field) {
  if (field == "active") return o.activeInScene() ? "true" : "false";
  if (field == "x") return toText(o.pos().x);
  if (field == "y") return toText(o.pos().y);
  if (field == "angle") return toText(o.angle());
  if (field == "alpha") return toText(o.world().alpha);
  fail("an object has no '" + field + "'");
}

std::string follow(Place place, const Script::Words& steps, size_t from) {
  for (size_t i = from; i < steps.size(); ++i) {
    Place next = place.kind->inside(place.at, steps[i]);
    if (!next) fail("there is no '" + steps[i] + "' in " + place.kind->print(place.at));
    place = next;
  }
  return place.kind->print(place.at);
}

std::string componentValue(const std::string& path, size_t slash) {
  auto o = objectNamed(path.substr(0, slash));
  auto steps = split(path.substr(slash + 1), '.');
  if (steps.size() < 2) fail("a field is missing");
  if (steps[0] == "Object") return objectValue(*o, steps[1]);
  for (auto& c : o->components())
    for (auto type = c->type; type; type = type->base())
      if (type->name == steps[0]) {
        auto* field = c->type->field(steps[1]);
        if (!field) fail(steps[0] + " has no field '" + steps[1] + "'");
        return follow({field->of(c.get()), field->kind}, steps, 2);
      }
  fail("'" + o->name + "' has no " + steps[0]);
}

std::string staticValue(const std::string& path) {
  auto steps = split(path, '.');
  auto* type = TypeInfo::named(steps[0]);
  if (!type) fail("there is no class '" + steps[0] + "'");
  for (auto& [name, place] : type->statics)
    if (steps.size() > 1 && steps[1] == name) return follow(place, steps, 2);
  fail(steps[0] + " has no static '" + (steps.size() > 1 ? steps[1] : "") + "'");
}

struct Condition {
  std::string path, value;
  char compare;

  explicit Condition(const std::string& text) {
    auto at = text.find_first_of("=<>");
    if (at == text.npos) fail("PATH=VALUE is wanted");
    path = text.substr(0, at);
    compare = text[at];
    value = text.substr(at + 1);
  }
  bool holds(std::string& found) const {
    found = Script::valueOf(path);
    if (compare == '=') return found == value;
    return compare == '<' ? number<double>(found) < number<double>(value)
                          : number<double>(found) > number<double>(value);
  }
};

// --- the pointer ------------------------------------------------------------------------------------

/// Where to tap an object: the middle of its box, and it must lie on top.
vec2 placeOf(const std::string& name, bool onTop) {
  auto o = objectNamed(name);
  if (!o->activeInScene()) fail("'" + name + "' is not active");
  auto camera = Camera::of(o->layer);
  if (!camera) fail("no camera shows '" + name + "'");
  vec3 middle = o->pos();
  if (auto box = o->get<BoxCollider>()) {
    Rect b = box->bounds();
    middle = {b.x + b.w / 2, b.y + b.h / 2};
  }
  vec2 at = camera->toScreen(middle);
  if (!Rect{0, 0, Camera::pixels.x, Camera::pixels.y}.contains(at))
    fail("'" + name + "' is outside the picture");
  if (onTop && camera->widgets && o->get<Button>()) {
    Input::movePointer(at);
    Application::frame();
    if (auto top = Widgets::under(); top != o)
      fail("'" + name + "' is covered by '" + (top ? top->name : "nothing") + "'");
  }
  return at;
}

vec2 placeOf(const Script::Words& words, bool onTop) {
  if (words.size() >= 2) return {number<float>(words[0]), number<float>(words[1])};
  if (words.empty()) fail("a place is missing");
  auto comma = words[0].find(',');
  if (comma != std::string::npos)
    return {number<float>(words[0].substr(0, comma)), number<float>(words[0].substr(comma + 1))};
  return placeOf(words[0], onTop);
}

void press(vec2 at, bool down) {
  Input::movePointer(at);
  Input::pressButton(down);
  Application::frame();
}

void drag(const Script::Words& words) {
  if (words.size() < 2) fail("two places are wanted");
  vec2 from = placeOf(Script::Words{words[0]}, true), to = placeOf(Script::Words{words[1]}, false);
  int frames = words.size() > 2 ? number<int>(words[2]) : 20;
  press(from, true);
  for (int i = 1; i <= frames; ++i) {
    Input::movePointer(from + (to - from) * (float(i) / float(frames)));
    Application::frame();
  }
  press(to, false);
}

int keyNamed(const std::string& name) {
  static const std::map<std::string, int> names{{"escape", KeyEscape},
                                                {"tab", KeyTab},
                                                {"space", KeySpace},
                                                {"return", KeyReturn},
                                                {"backspace", KeyBackspace}};
  auto found = names.find(name);
  if (found != names.end()) return found->second;
  if (name.size() != 1) fail("unknown key '" + name + "'");
  return name[0];
}

void waitUntil(const Script::Words& words) {
  if (words.empty()) fail("PATH=VALUE is wanted");
  Condition condition(words[0]);
  int most = words.size() > 1 ? number<int>(words[1]) : 1800;
  std::string found;
  for (int i = 0; i < most; ++i) {
    try {
      if (condition.holds(found)) return;
    } catch (const std::exception& notYet) {
      found = notYet.what();
    }
    Application::frame();
  }
  fail("after " + std::to_string(most) + " frames it is: " + found);
}

void expect(const Script::Words& words) {
  if (words.empty()) fail("PATH=VALUE is wanted");
  std::string found, wanted = words[0];
  for (size_t i = 1; i < words.size(); ++i) wanted += " " + words[i];
  if (!Condition(wanted).holds(found)) fail("it is " + found);
}

void useData(const std::string& folder) {
  if (folder != "new") return Files::setData(folder);
  struct Temporary {
    std::string path = (std::filesystem::temp_directory_path() / "lanthorn-XXXXXX").string();
    Temporary() {
      if (!mkdtemp(path.data())) fail("no temporary folder can be made");
    }
    ~Temporary() {
      std::error_code ignored;
      std::filesystem::remove_all(path, ignored);
    }
  };
  static std::vector<std::unique_ptr<Temporary>> folders;
  folders.push_back(std::make_unique<Temporary>());
  Files::setData(folders.back()->path);
}

std::map<std::string, std::function<void(const Script::Words&)>> builtIn() {
  auto word = [](const Script::Words& w) -> const std::string& {
    if (w.empty()) fail("a word is missing");
    return w[0];
  };
  return {
      {"data", [=](auto& w) { useData(word(w)); }},
      {"scene",
       [=](auto& w) {
         world().loadScene(word(w));
         Application::frame();
       }},
      {"wait",
       [=](auto& w) {
         for (int n = number<int>(word(w)); n > 0; --n) Application::frame();
       }},
      {"wait-until", waitUntil},
      {"tap",
       [](auto& w) {
         vec2 at = placeOf(w, true);
         press(at, true);
         press(at, false);
       }},
      {"press", [](auto& w) { press(placeOf(w, true), true); }},
      {"move",
       [](auto& w) {
         Input::movePointer(placeOf(w, false));
         Application::frame();
       }},
      {"release",
       [](auto&) {
         Input::pressButton(false);
         Application::frame();
       }},
      {"drag", drag},
      {"key",
       [=](auto& w) {
         int key = keyNamed(word(w));
         Input::pressKey(key, true);
         Application::frame();
         Input::pressKey(key, false);
         Application::frame();
       }},
      {"wheel",
       [=](auto& w) {
         Input::turnWheel(number<float>(word(w)));
         Application::frame();
       }},
      {"speed", [=](auto& w) { world().timeScale = number<float>(word(w)); }},
      {"print", [=](auto& w) { std::printf("%s=%s\n", word(w).c_str(), Script::valueOf(word(w)).c_str()); }},
      {"expect", expect},
      {"shot",
       [=](auto& w) {
         if (!saveScreenshot(word(w))) fail("it can't be written");
       }},
  };
}

}  // namespace

std::map<std::string, std::function<void(const Script::Words&)>>& Script::commands() {
  static auto all = builtIn();
  return all;
}

std::string Script::valueOf(const std::string& path) {
  if (path == "scene") return world().scene;
  if (path == "errors") return std::to_string(theLog().errors());
  auto slash = path.rfind('/');
  return slash == path.npos ? staticValue(path) : componentValue(path, slash);
}

void Script::runLine(const std::string& line) {
  Words words;
  for (auto& word : split(line, ' '))
    if (!word.empty()) words.push_back(word);
  if (words.empty() || words[0][0] == '#') return;
  auto command = commands().find(words[0]);
  if (command == commands().end()) fail("there is no such command");
  command->second({words.begin() + 1, words.end()});
}

void Script::run(const std::string& file, const std::string& text) {
  int number = 0;
  for (auto& line : split(text, '\n')) {
    ++number;
    try {
      runLine(std::string(trim(line)));
    } catch (const std::exception& failure) {
      fail(file + ":" + std::to_string(number) + ": " + std::string(trim(line)) + ": " + failure.what());
    }
  }
}

}  // namespace eng
