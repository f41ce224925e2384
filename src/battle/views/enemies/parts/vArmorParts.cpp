/*
 * Switches off all listed armour pieces, leaving the list itself unchanged.
 */
#include "battle/views/enemies/parts/vArmorParts.hpp"

REGISTER(vArmorParts)

void vArmorParts::hide() {
  for (auto& part : parts) part->setActive(false);
}
