#pragma once
// Plays the game without hands. One line, one action; a line that fails ends the run and says why. The game
// adds commands of its own in shell/debug/commands.cpp.
//
// The run
//   data DIR                    where saves and settings go; "new" is an empty folder that is gone afterwards
//   scene NAME                  loads a scene; "VeryFirstScene" starts the game
//   restart [TIME]              ends the game as closing its window would, lets the time pass, and starts it
//                               again on the same data: in a new process, or within a test as nearly as can
//                               be
//   focus on|off, minimise on|off
// Time. The wall clock goes with the frames.
//   wait N                      N frames
//   wait-until CONDITION [N]    at most N frames, 1800 unless said
//   wait-for NAME [N]           likewise, until it has come to rest and can be tapped
//   clock TIME                  moves the wall clock, back when negative: 90, 15m, -2h, 1d
//   date SECONDS                sets it, counted from 1970
//   speed N
// Hands. A PLACE is a NAME, or X,Y in pixels from the lower left corner. What is named is scrolled or panned
// into view first, and must not be covered.
//   tap PLACE                   tap? NAME does nothing when it is not there to be tapped
//   press PLACE, move PLACE, release
//   drag PLACE PLACE [FRAMES]
//   reveal NAME                 only brings it into view
//   pinch FACTOR [FRAMES]       two fingers part (above 1) or close in, around the middle of the picture
//   wheel N
//   key NAME                    a letter, digit, or escape tab space return backspace
// Values. A CONDITION is PATH=VALUE, or with != < >.
//   print PATH, expect CONDITION, set PATH=VALUE
//   call OBJECT/Class.action [VALUE...]
//   shot FILE.png               the present picture
// Going on
//   if CONDITION COMMAND...     a path that leads nowhere counts as false
//   repeat N COMMAND...
//   include FILE                named from the folder of this script
//
// A NAME is an object's, or goes down from one: "yesno/btn_ok"; steps between may be left out. A step may be
// "cell_*" (what begins so), "+Class" (what has this component) or, as the first, "@top" (the topmost
// window). Of several that fit, the one that the player would mean counts: active before inactive, in the
// picture before parked, the deeper panel first. "cell[2]" is the third of the active ones in the tree's
// order, "cell[-1]" the last. A word with blanks stands in "quotes".
//
// A PATH is a component's field, "Tower/vTower.health", or a static, "PlayerInfo.self.money". In a list a
// step is an index, "count", or a search: "inventory.name:Flywheel.count". An object itself has active, x, y,
// angle, alpha, name, tappable and count (of the active ones that fit): "btn_ok/Object.active". "scene",
// "errors", "clock" and "quit" (the game has ended itself) stand alone.
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/core/ref.hpp"

namespace eng {

class Object;

class Script {
 public:
  using Words = std::vector<std::string>;

  /// Runs the text; throws "file:line: command: what is wrong" at the first failure.
  static void run(const std::string& file, const std::string& text);
  static void runLine(const std::string& line);

  /// Further commands, such as those that know the game's own classes. They throw to fail.
  static std::map<std::string, std::function<void(const Words&)>>& commands();
  /// What steps such as "@top" stand for.
  static std::map<std::string, std::string>& aliases();

  /// The value that a path leads to, as text; throws when it leads nowhere.
  static std::string valueOf(const std::string& path);
  static Ref<Object> objectNamed(const std::string& name);  ///< throws when there is none

  /// Set by the program: replaces it by a new one that plays this script. Without it `restart` stays in the
  /// process, and has the game's command "forget" clear what outlives the world.
  static inline std::function<void(const std::string& script)> startAnew;
};

}  // namespace eng
