/*
 * Places the two bars by width and offset, and scales them for the fuel factory.
 */
#include "meta/buildings/planks/CapacityBar.hpp"

#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"

REGISTER(CapacityBar)

void CapacityBar::addAtEnd(float width, float overlap, float y) {
  second_bar->setWidth(width);
  second_bar->object->setLocalPos({bar->object->localPos().x + bar->size.x - overlap, y});
}

std::optional<int> CapacityBar::showFuel(float overlap, float y) {
  constexpr float fullBar = 150, fullIncrease = 100;
  float held = PlayerInfo::self->energyMax();
  fill(held / fullBar);
  auto next = Utilities::fuel_factory_description->getNextUpdate(Saves::curSaves->fuelfactory->l);
  if (held >= fullBar || !next) {
    addNothing();
    return std::nullopt;
  }
  // Held fuel is measured against 150 and the increase against 100: with 90 held and 100 next, the
  // bars take 0.6 and 0.1 of bar_max.
  addAtEnd(widthOf((next->value1 - held) / fullIncrease), overlap, y);
  return int(next->value1 - held);
}
