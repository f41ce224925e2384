#pragma once
// A point on an enemy that guns aim at.
#include "engine/engine.hpp"

class vEnemy;

class vTarget : public Component {
 public:
  CLASS(vTarget, Component)
  FIELD(std::vector<uint32_t>, guns_restrictions);  ///< attack types that may not aim at it
  FIELD(bool, isAirTarget) = false;
  UP(Ref<vEnemy>, enemy);

  vec3 position() const { return object->pos(); }
  static std::vector<vec3> positionsOf(const std::vector<Ref<vTarget>>&);
  float modul_x() const { return std::abs(position().x); }  ///< distance from the tower's axis
  bool hasRestriction(uint32_t attack_type) const;
};
