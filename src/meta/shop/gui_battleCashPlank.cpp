/*
 * Registers the battle's component for gem packs, whose `initialize` does nothing.
 */
#include "meta/shop/gui_battleCashPlank.hpp"

REGISTER(gui_battleCashPlank)
