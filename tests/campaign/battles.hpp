#pragma once
// The Keeper at war: which battle comes next, with which guns, and how it ends.
#include <map>
#include <string>

class Game;
class LevelManager;

namespace keeper {

bool openZone();

class Battles {
 public:
  enum Way {
    Fought,   ///< by the battle's stand-in
    Decided,  ///< by the guns' worth on paper: quick, and the one place where the Keeper writes to the game
  };
  Battles(Game& game, Way way) : game_(game), way_(way) {}

  /// From the map into the most pressing battle that there is fuel for; false without one.
  bool setOut();
  /// From the loading panel to the city.
  void fight();
  /// What was lost is worth another try.
  void sleepOnIt() { lostWith_.clear(); }

  int won = 0, lost = 0;

 private:
  LevelManager* choose() const;
  bool dares(const LevelManager&) const;
  static void decide();
  void fightItOut();

  Game& game_;
  Way way_;
  std::map<std::string, float> lostWith_;  // firepower, by marker
  std::string marker_;                     // of the battle under way
};

}  // namespace keeper
