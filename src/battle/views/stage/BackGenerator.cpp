/*
 * Picks picture numbers by chance for both sides, then spawns a sprite for each, working outward
 * from the middle. `start` does so only if `generateBack` hasn't run yet.
 */
#include "battle/views/stage/BackGenerator.hpp"

#include <numeric>

#include "engine/draw/sprite.hpp"
#include "shell/Utilities.hpp"

REGISTER(BackGenerator)

void BackGenerator::start() {
  if (!generated) generateBack();
}

void BackGenerator::generateBack() {
  generated = true;
  leftsprites = generateLine(leftsprite_variety);
  rightsprites = generateLine(rightsprite_variety);
  layOut("left", leftsprites, -1);
  layOut("right", rightsprites, 1);
}

BackGenerator::Line BackGenerator::generateLine(int variety) {
  Line line;
  // The first three pieces each use up a number, so with fewer than 3 the list would run empty.
  std::vector<int> all(size_t(std::max(variety, 3)));
  std::iota(all.begin(), all.end(), 1);
  auto candidates = all;
  for (size_t i = 0; i < line.size(); ++i) {
    if (i >= 3) {
      candidates = all;
      // After 2, 2 the number 2 is left out; after 1, 2 all may come.
      if (line[i - 1] == line[i - 2]) std::erase(candidates, line[i - 1]);
    }
    line[i] = Utilities::anyOf(candidates);
    std::erase(candidates, line[i]);
  }
  return line;
}

/// Away from the tower; each piece stands by its edge next to it.
void BackGenerator::layOut(const std::string& side, const Line& line, int direction) {
  float x = 0;
  for (size_t i = 0; i < line.size(); ++i) {
    auto piece = world().spawn(part_prefab, parent_transform ? parent_transform.get() : object);
    auto sprite = piece->get<Sprite>();
    if (!sprite) return world().destroy(piece);
    sprite->set(side + std::to_string(line[i]) + (additive ? "_1" : ""));
    piece->name = side + std::to_string(i);
    // With gaps of 10 and pictures 50 wide, the right side's pieces stand at 10, 70 and 130, the
    // left side's at -10, -70 and -130.
    x += float(direction) * Utilities::randomNumber(parts_distance_min, parts_distance_max);
    piece->setLocalPos({x, ypos, float(direction < 0 ? -11 : -10) + float(i)});
    x += float(direction) * sprite->extent().x;
  }
}
