#pragma once
// What comes of battles that the stand-in plays again and again.
#include "battle/trial.hpp"

/// Averages; of crowds and empty times the largest.
struct Figures {
  double won = 0, health = 0, minutes = 0, waves = 0, covered = 0, empty = 0;
  size_t crowd = 0;
  int longestEmpty = 0;
};

Figures measure(const std::vector<Trial>& battles, uint32_t tries);
