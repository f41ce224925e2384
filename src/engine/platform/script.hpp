#pragma once
// Plays the game without hands. One line, one action; a line that fails ends the run and says why.
//
//   seed N                      the game's random source
//   data DIR                    where saves and settings go; "new" is an empty folder that is gone afterwards
//   scene NAME                  loads a scene, as a start of the game would
//   wait N                      N frames
//   wait-until PATH=VALUE [N]   at most N frames, 1800 unless said
//   tap X Y | tap NAME          in pixels from the lower left corner, or at a scene object's place
//   press .. , move .. , release    the parts of a tap
//   drag A B [FRAMES]           between objects or points "X,Y"
//   key NAME                    a letter, digit, or escape tab space return backspace
//   wheel N, speed N
//   print PATH, expect PATH=VALUE      also < and >
//   shot FILE.png               the present picture
//
// A path is an object's component field, "Tower/vTower.health", or a static, "PlayerInfo.self.money"; an
// object itself has active, x, y, angle and alpha: "btn_ok/Object.active". "scene" and "errors" stand alone.
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace eng {

class Script {
 public:
  using Words = std::vector<std::string>;

  /// Runs the text; throws "file:line: command: what is wrong" at the first failure.
  static void run(const std::string& file, const std::string& text);
  static void runLine(const std::string& line);

  /// Further commands, such as those that know the game's own classes. They throw to fail.
  static std::map<std::string, std::function<void(const Words&)>>& commands();

  /// The value that a path leads to, as text; throws when it leads nowhere.
  static std::string valueOf(const std::string& path);
};

}  // namespace eng
