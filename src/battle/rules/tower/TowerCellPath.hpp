#pragma once
// The way of a gun through the tower: into the shaft, up or down, and out again.
#include "engine/engine.hpp"

class TowerCell;

class TowerCellPath {
 public:
  CLASS(TowerCellPath)
  STATE(std::vector<vec2>, cells);  ///< x is the row, y the column; from the start cell to the goal
  STATE(vec2, startcell);
  STATE(vec2, finishcell);
  STATE(bool, pathReDrawFlag) = false;  ///< its arrows are on screen

  /// Both ends included; empty when one is missing.
  static std::vector<vec2> calculateMicroPath(const TowerCell* from, const TowerCell* to);
  /// Nothing happens when both cells are those of the last call.
  void calculatePath(const TowerCell* from, const TowerCell* to);
  Ptr<TowerCellPath> Clone() const { return make<TowerCellPath>(*this); }

  // At most one way is shown at a time, whoever draws it.
  void printPath();
  void deleteArrows();

  std::string getLogPathString() const;
  void logPath() const { log(getLogPathString()); }
};
