/*
 * Registers the class that ties a cannon to its cell.
 */
#include "gamedata/player/gui_ArmoryCannonAsset.hpp"

REGISTER(gui_ArmoryCannonAsset)
