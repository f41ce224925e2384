/*
 * Splits script text into numbered lines and plays them one by one, each as a command looked up by
 * its first word. Script::run() keeps the lines still to come in one shared queue, and commands
 * work on it: include puts lines in front, restart writes down the rest for a new process. The
 * commands behind if and repeat go through the same carryOut() as whole lines do. A failure passes
 * through run(), which adds file, line number and text.
 */
#include "engine/platform/script.hpp"

#include <deque>
#include <filesystem>
#include <list>

#include "engine/core/log.hpp"
#include "engine/core/world.hpp"
#include "engine/draw/screen.hpp"
#include "engine/platform/application.hpp"
#include "engine/platform/clock.hpp"
#include "engine/platform/files.hpp"
#include "engine/platform/script_parts.hpp"

namespace eng::scripting {

void playFrame() {
  if (Application::hasQuit()) fail("the game has quit");
  Application::frame();
}

namespace {

// --- lines ------------------------------------------------------------------------------------------

struct ScriptLine {
  std::string file;
  int number;
  std::string text;
};
using Lines = std::deque<ScriptLine>;

/// What is still to be played of the running script.
Lines& linesAhead() {
  static Lines lines;
  return lines;
}
// The file of the line being played; run() sets it before each line, and include resolves names
// against its folder.
std::string& presentFile() {
  static std::string file;
  return file;
}

Words wordsOf(std::string_view line) {
  Words words;
  while (!(line = trim(line)).empty()) {
    // A quote counts only at the start of a word: `tap "big door" 3` gives tap, big door and 3.
    // Without a closing quote the word runs to the end of the line.
    bool quoted = line[0] == '"';
    if (quoted) line.remove_prefix(1);
    size_t end = std::min(line.find(quoted ? '"' : ' '), line.size());
    words.emplace_back(line.substr(0, end));
    line.remove_prefix(std::min(end + 1, line.size()));
  }
  return words;
}

/// A remark `#line NUMBER "FILE"` says where the next line once stood.
Lines linesOf(std::string file, const std::string& text) {
  Lines lines;
  int next = 1;
  for (auto& line : split(text, '\n')) {
    Words words = wordsOf(line);
    if (words.size() == 3 && words[0] == "#line" && parseNumber(words[1], next))
      file = words[2];
    else
      lines.push_back({file, next++, std::string(trim(line))});
  }
  return lines;
}

/// The last line of each command that says how the game is started; a restart begins with them.
std::map<std::string, std::string>& startLines() {
  static std::map<std::string, std::string> lines;
  return lines;
}

void carryOut(const Words& words) {
  auto command = Script::commands().find(word(words));
  if (command == Script::commands().end()) fail("there is no such command");
  command->second({words.begin() + 1, words.end()});
  // Noted only once the command has succeeded, and with its first argument alone.
  for (auto* lasting : {"platform", "debug", "seed", "size"})
    if (words[0] == lasting) startLines()[lasting] = words[0] + " " + word(words, 1);
}

void includeFile(const Words& words) {
  std::string file = (std::filesystem::path(presentFile()).parent_path() / word(words)).string();
  auto text = Files::read(file);
  if (!text) fail(file + " can't be read");
  Lines lines = linesOf(file, *text);
  // In front of the queue, so the included lines play before the rest of the including script.
  // Under repeat all copies are inserted before the first of them plays.
  linesAhead().insert(linesAhead().begin(), lines.begin(), lines.end());
}

// --- the data folder --------------------------------------------------------------------------------

struct TemporaryFolder {
  std::string path;
  ~TemporaryFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
  }
};
// A list, because its elements stay where they are: a growing vector would copy them and destroy
// the old ones, and the destructor deletes the folder.
std::list<TemporaryFolder>& temporaryFolders() {
  static std::list<TemporaryFolder> folders;
  return folders;
}

/// "data DIR temporary" is how a restart hands a new folder on.
void useData(const Words& words) {
  std::string folder = word(words);
  std::string stem = (std::filesystem::temp_directory_path() / "lanthorn-").string();
  bool fresh = folder == "new";
  // Only a folder that begins with our own stem is taken as temporary, since such a folder is
  // deleted at the end.
  bool temporary = fresh || (words.size() > 1 && words[1] == "temporary" && folder.starts_with(stem));
  if (fresh) {
    folder = stem + "XXXXXX";
    // mkdtemp() writes the final name over the Xs in place.
    if (!mkdtemp(folder.data())) fail("no temporary folder can be made");
  }
  if (temporary) temporaryFolders().emplace_back().path = folder;
  Files::flushing = !temporary;
  Files::setData(folder);
}

// --- time, and the game's end -----------------------------------------------------------------------

double secondsIn(const std::string& time) {
  static const std::map<char, double> units{{'s', 1}, {'m', 60}, {'h', 3600}, {'d', 86400}};
  // "-2h" is -2 * 3600 = -7200 seconds; "90" ends in no unit and is taken as seconds. The test for
  // empty text comes first because back() needs a character.
  auto unit = time.empty() ? units.end() : units.find(time.back());
  return unit == units.end() ? number<double>(time)
                             : number<double>(time.substr(0, time.size() - 1)) * unit->second;
}

bool isOn(const Words& words) {
  if (word(words) != "on" && words[0] != "off") fail("it is on or off");
  return words[0] == "on";
}

/// The script for the next process: how this one was started, then all that is left to play.
std::string restOfTheScript() {
  std::string script;
  // The temporary folders are named first, so that the next process takes over deleting them. The
  // last data line decides which folder is used, hence one more when the present folder isn't the
  // last temporary one.
  for (auto& folder : temporaryFolders()) script += "data \"" + folder.path + "\" temporary\n";
  if (temporaryFolders().empty() || temporaryFolders().back().path != Files::data())
    script += "data \"" + Files::data() + "\"\n";
  for (auto& [command, line] : startLines()) script += line + "\n";
  script += "date " + toText(Clock::now()) + "\nerrors-before " + toText(theLog().errors()) +
            "\nscene VeryFirstScene\n";
  // The line that asked for the restart has already left the queue, so it isn't played again. Each
  // line carries its old place along for error messages.
  for (auto& line : linesAhead())
    script += "#line " + toText(line.number) + " \"" + line.file + "\"\n" + line.text + "\n";
  return script;
}

void restart(const Words& words) {
  // Read before anything ends, so that a malformed time fails while the game is still running.
  double closedFor = words.empty() ? 0 : secondsIn(words[0]);
  Application::finish();
  double then = Clock::now() + closedFor;
  world().reset();
  // Must come before restOfTheScript(), which writes the clock's time into the new script; the
  // time closed is thereby included.
  Clock::set(then);
  if (Script::startAnew) Script::startAnew(restOfTheScript());
  // Reached only when no new process has taken over. The command "forget" has to be registered by
  // then, or carryOut() fails.
  carryOut({"forget"});
  carryOut({"scene", "VeryFirstScene"});
}

Commands runCommands() {
  return {
      {"data", useData},
      {"scene",
       [](auto& w) {
         world().loadScene(word(w));
         playFrame();
       }},
      {"restart", restart},
      {"errors-before",
       [](auto& w) {
         // Brings the new process's error count up to that of the old one.
         for (int n = number<int>(word(w)); n > 0; --n) logError("an error before the restart");
       }},
      {"focus", [](auto& w) { world().tellFocus(isOn(w)); }},
      {"minimise",
       [](auto& w) {
         world().tellFocus(!isOn(w));
         world().tellPause(isOn(w));
       }},
      {"wait",
       [](auto& w) {
         for (int n = number<int>(word(w)); n > 0; --n) playFrame();
       }},
      {"clock", [](auto& w) { Clock::shift(secondsIn(word(w))); }},
      {"date", [](auto& w) { Clock::set(number<double>(word(w))); }},
      {"speed", [](auto& w) { world().timeScale = number<float>(word(w)); }},
      {"shot",
       [](auto& w) {
         if (!saveScreenshot(word(w))) fail("it can't be written");
       }},
      {"if",
       [](const Words& w) {
         // The rest of the line is a command in its own right, so these nest: `if a=1 repeat 3
         // wait 2` plays six frames when a is 1.
         if (Condition(word(w)).holdsAlready()) carryOut({w.begin() + 1, w.end()});
       }},
      {"repeat",
       [](const Words& w) {
         for (int n = number<int>(word(w)); n > 0; --n) carryOut({w.begin() + 1, w.end()});
       }},
      {"include", includeFile},
  };
}

}  // namespace
}  // namespace eng::scripting

namespace eng {

std::map<std::string, std::function<void(const Script::Words&)>>& Script::commands() {
  // Built at the first call. merge() keeps what is already there, so of two commands with one name
  // the earlier list's wins; entries added later go into this same map.
  static auto all = [] {
    auto known = scripting::runCommands();
    known.merge(scripting::handCommands());
    known.merge(scripting::valueCommands());
    return known;
  }();
  return all;
}

void Script::runLine(const std::string& line) {
  Words words = scripting::wordsOf(line);
  // A # counts only at the start of the line; further on it is an ordinary word.
  if (!words.empty() && !words[0].starts_with('#')) scripting::carryOut(words);
}

void Script::run(const std::string& file, const std::string& text) {
  auto& ahead = scripting::linesAhead();
  auto outer = std::exchange(ahead, scripting::linesOf(file, text));  // a command may run a script of its own
  while (!ahead.empty()) {
    auto line = std::move(ahead.front());
    // Taken off before it runs, since the command may insert lines at the front or write down what
    // remains.
    ahead.pop_front();
    scripting::presentFile() = line.file;
    try {
      runLine(line.text);
    } catch (const std::exception& failure) {
      // The outer script's lines are put back before the failure goes on. If that script's command
      // passes it up, its own place is set in front of this one.
      ahead = std::move(outer);
      scripting::fail(line.file + ":" + toText(line.number) + ": " + line.text + ": " + failure.what());
    }
  }
  ahead = std::move(outer);
}

}  // namespace eng
