#pragma once
// Somebody who plays the whole story, from an empty data folder to the credits: morning, noon and evening, by
// pointer and keys, with what they have earned and without spending a prism.
#include "campaign/battles.hpp"
#include "campaign/diary.hpp"

namespace keeper {

class Keeper {
 public:
  /// Starts the game on whatever its data folder holds.
  Keeper(Game&, Rules, Battles::Way, uint32_t seed = 1);
  ~Keeper();

  /// Throws when the game refuses the same thing again and again, or logs an error.
  Day playDay();
  /// From wherever somebody else has led the game: to the end of a battle, or through a new start.
  void comeHome();
  static bool isInTown();
  static bool hasSeenTheCredits();

 private:
  void comeIn();
  void sit(double seconds);
  bool tryNextDeed(bool mayFight);

  Rules rules_;
  Battles battles_;
  int days_ = 0, news_ = 0, mishapsInARow_ = 0;
  std::vector<std::string> mishaps_;  // of this day
};

}  // namespace keeper
