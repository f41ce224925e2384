#pragma once
// A player's stand-in: plays battles with the pointer, by a few simple rules. The same seed gives the same
// battle.
#include <random>

#include "battle/rules/LevelDecriptor.hpp"
#include "game.hpp"
#include "gamedata/documents.hpp"

class Main_Battle;
class mCannon;
class mEnemy;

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
  static std::vector<Ref<mEnemy>> enemiesInSight();  ///< without what they fire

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

/// How somebody plays, besides calling the first wave and obeying the lessons.
struct Manner {
  bool fights = true;                     ///< brushes off bugs and fires super shots
  bool calls = true;                      ///< the next wave onto an empty field
  bool moves = true;                      ///< guns to the side that needs them
  int pause = 1;                          ///< seconds from one super shot to the next
  std::vector<std::string> strikes = {};  ///< for the last waves: "victor", "elizabeth", "vor"
  bool operator==(const Manner&) const = default;
};

/// As good as a person who pays attention and no better: one deed a second, no reloading in the shaft, no
/// lamp ray, unless a lesson asks for it.
class StandIn {
 public:
  static inline const Manner Attentive{}, Idle{.fights = false, .calls = false, .moves = false};
  explicit StandIn(Game& game, Manner manner = Attentive, uint32_t seed = 1)
      : game_(game), manner_(std::move(manner)), whim_(seed) {}
  /// Until the battle is over; false when it is not within that time.
  bool play(float seconds);

 private:
  static constexpr int glance = 30;  // frames between two looks at the field

  void act();
  bool fight();
  bool brushOffBugs();
  bool sendStrike();
  bool fireSuperShot();
  bool moveGun();

  Game& game_;
  Manner manner_;
  std::mt19937 whim_;
  bool busy_ = false;  // its last look led to a deed
  int rest_ = 0;       // looks until its next super shot
};
