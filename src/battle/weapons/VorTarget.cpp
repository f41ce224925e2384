/*
 * Registers the type VorTarget and holds no other code.
 */
#include "battle/weapons/VorTarget.hpp"

REGISTER(VorTarget)
