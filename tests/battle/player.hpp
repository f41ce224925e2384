#pragma once
// A player's stand-in: plays battles with the pointer, by a few simple rules. The same seed gives the same
// battle.
#include <random>

#include "battle/rules/LevelDecriptor.hpp"
#include "game.hpp"
#include "gamedata/documents.hpp"

class Main_Battle;
class mCannon;

/// A gun of the player: its model, its cell, and what has been researched for it.
struct Gun {
  std::string model;
  int row, col;
  std::vector<int> techs = {};  ///< counted from the start of its line
};

/// The battle scene with the game's own data and a new player.
class BattleGame : public Game {
 public:
  explicit BattleGame(uint32_t seed);
  ~BattleGame();

  // --- missions as the map hands them over
  Ptr<LevelDecriptor> mission(int zone, int point) const;  ///< story, drill or endless mode
  Ptr<LevelDecriptor> raid(int zone) const;                ///< generated

  /// Returns once the guns stand. Without a mission it is the battle that the scene plays by itself.
  void start(Ptr<LevelDecriptor>, const std::vector<Gun>& = {});

  Main_Battle& battle() const;
  bool isOver() const;

  std::string scene = "game";  ///< or a landscape, which leads into it
  bool learned = false;        ///< super shots and the eye's ray are open

  // --- the pointer in the battle's world
  void dragTo(vec2 from, vec2 to);
  void tapAt(vec2 at);

 private:
  LoadedGame loaded_;
};

class StandIn {
 public:
  explicit StandIn(BattleGame& game, uint32_t seed = 1) : game_(game), whim_(seed) {}
  /// Until the battle is over; false when it is not within that time.
  bool play(float seconds);

  bool idle = false;  ///< calls the waves and does nothing else
  bool wild = false;  ///< taps, drags and presses keys anywhere
  int moves = 0, superShots = 0;

 private:
  void act();
  void actWildly();
  bool brushOffBugs();
  bool fireSuperShot();
  bool moveGun();

  BattleGame& game_;
  std::mt19937 whim_;
};
