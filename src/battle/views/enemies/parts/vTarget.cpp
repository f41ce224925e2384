#include "battle/views/enemies/parts/vTarget.hpp"

REGISTER(vTarget)

bool vTarget::hasRestriction(uint32_t type) const {
  return std::find(guns_restrictions.begin(), guns_restrictions.end(), type) != guns_restrictions.end();
}
