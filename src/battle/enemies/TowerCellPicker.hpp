#pragma once
// How enemies choose the guns they fire at.
#include "engine/engine.hpp"

class TowerCell;
class gameEffect;
class mCannon;

/// One kind's way of choosing; each kind that fires at guns holds one of these as a constant.
struct TowerCellPicker {
  /// States of a gun that a way of choosing may ask for.
  using State = bool (*)(const mCannon&);
  static bool any(const mCannon&) { return true; }
  static bool free(const mCannon&);  ///< neither shocked nor swarmed
  static bool unshocked(const mCannon&);
  static bool shocked(const mCannon&);
  static bool shockedOnly(const mCannon&);  ///< and not swarmed

  State first = free;
  bool prefersLines = true;        ///< among those: machine guns, then electro guns, then the others
  State otherwise = nullptr;       ///< taken when there is none of the first
  bool skipsSwarmTargets = false;  ///< leaves out cells that a bug swarm is flying to
  int picks = 1;
  // Without a gun to fire at: a point of the tower's body between two floors.
  int topfloor = 3, minfloor = 1;
  // The mark on a chosen cell.
  const char* mark = "shock";
  float markSeconds = 4;

  struct Choice {
    Ref<TowerCell> cell = {};  ///< none: the point counts
    vec3 point = {};
    Ref<gameEffect> marker = {};  ///< its `onDelete` removes it
  };
  /// Among the outer cells of the enemy's side, "left" or "right"; never the same cell twice.
  std::vector<Choice> pick(std::string_view side) const;

 private:
  int groupOf(const mCannon&) const;  ///< the lowest is chosen first; -1 leaves it out
};
