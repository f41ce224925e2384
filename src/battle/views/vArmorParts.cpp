/*
 * Switches off every armour part in one go; the list stays.
 */
#include "battle/views/vArmorParts.hpp"

REGISTER(vArmorParts)

void vArmorParts::hide() {
  for (auto& part : parts) part->setActive(false);
}
