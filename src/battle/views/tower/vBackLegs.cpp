#include "battle/views/tower/vBackLegs.hpp"

REGISTER(vBackLegs)

void vBackLegs::start() {
  for (auto* picture : object->all<Visual>()) picture->tint = {0, 0, 0, 1};
}
