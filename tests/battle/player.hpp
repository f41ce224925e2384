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

/// The game as the stand-in sees it, however the battle was reached.
class Battlefield : public Game {
 public:
  Battlefield() : Game(All) {}

  static Main_Battle& battle();
  static bool isOver();

  // --- the pointer in the battle's world
  static void dragTo(vec2 from, vec2 to);
  static void tapAt(vec2 at);
  static void pointer(const std::string& deed, vec2 at);  ///< "press" or "move"
};

/// The battle scene with the game's own data and a new player.
class BattleGame : public Battlefield {
 public:
  explicit BattleGame(uint32_t seed);
  ~BattleGame();

  // --- missions as the map hands them over
  Ptr<LevelDecriptor> mission(int zone, int point) const;  ///< story, drill or endless mode
  Ptr<LevelDecriptor> raid(int zone) const;                ///< generated

  /// Before the start: the story has opened super shots, the eye's ray and the three strikes.
  void openStrikes(int charges);

  /// Returns once the guns stand. Without a mission it is the battle that the scene plays by itself.
  void start(Ptr<LevelDecriptor>, const std::vector<Gun>& = {});

  void skipToLastWave();  ///< before the first one is called; returns once its icon waits

  std::string scene = "game";  ///< or a landscape, which leads into it
  bool learned = false;        ///< super shots and the eye's ray are open

 private:
  LoadedGame loaded_;
};

/// As good as a person who pays attention and no better: one deed a second, no reloading in the shaft, no
/// lamp ray, no strikes, unless a lesson asks for them.
class StandIn {
 public:
  enum Manner {
    Attentive,  ///< calls waves onto an empty field, brushes off bugs, fires super shots, moves guns
    Idle,       ///< calls the first wave and does nothing else
  };
  explicit StandIn(Game& game, Manner manner = Attentive, uint32_t seed = 1)
      : game_(game), manner_(manner), whim_(seed) {}
  /// Until the battle is over; false when it is not within that time.
  bool play(float seconds);

 private:
  static constexpr int glance = 30;  // frames between two looks at the field

  void act();
  bool brushOffBugs();
  bool fireSuperShot();
  bool moveGun();

  Game& game_;
  Manner manner_;
  std::mt19937 whim_;
  bool busy_ = false;  // its last look led to a deed
};
