/*
 * Registers VorTarget, whose few members live in its header.
 */
#include "battle/weapons/strikes/VorTarget.hpp"

REGISTER(VorTarget)
