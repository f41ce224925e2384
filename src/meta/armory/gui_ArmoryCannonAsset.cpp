/*
 * Only registers the component with the engine; no method is defined here.
 */
#include "meta/armory/gui_ArmoryCannonAsset.hpp"

REGISTER(gui_ArmoryCannonAsset)
