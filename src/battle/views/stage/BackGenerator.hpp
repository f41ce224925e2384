#pragma once
// Lays out a row of pictures on either side of the tower, never the same way twice.
#include <array>

#include "engine/engine.hpp"

class BackGenerator : public Component {
 public:
  CLASS(BackGenerator, Component)
  static constexpr size_t pieces = 10;  ///< a side
  using Line = std::array<int, pieces>;

  FIELD(float, ypos) = 0;
  FIELD(const Template*, part_prefab) = nullptr;  ///< carries a sprite
  FIELD(float, parts_distance_min) = 0;           ///< between two pieces
  FIELD(float, parts_distance_max) = 0;
  FIELD(int, leftsprite_variety) = 3;  ///< pictures left1, left2 ..; at least 3
  FIELD(int, rightsprite_variety) = 3;
  FIELD(bool, additive) = false;  ///< the second set: left1_1, left2_1 ..
  FIELD(Ref<Object>, parent_transform);
  STATE(bool, generated) = false;
  Line leftsprites{}, rightsprites{};  ///< numbers of the pictures

  void generateBack();
  /// Three different pictures, then any, but none a third time in a row.
  static Line generateLine(int variety);

  void start() override;

 private:
  void layOut(const std::string& side, const Line&, int direction);
};
