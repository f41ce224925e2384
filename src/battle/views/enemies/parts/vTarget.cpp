/*
 * Gathers the places of target points, in their order, and looks attack types up in a list of
 * barred ones; an empty list bars none.
 */
#include "battle/views/enemies/parts/vTarget.hpp"

REGISTER(vTarget)

std::vector<vec3> vTarget::positionsOf(const std::vector<Ref<vTarget>>& points) {
  std::vector<vec3> places;
  places.reserve(points.size());
  for (auto& point : points) places.push_back(point->position());
  return places;
}

bool vTarget::hasRestriction(uint32_t type) const {
  return std::find(guns_restrictions.begin(), guns_restrictions.end(), type) != guns_restrictions.end();
}
