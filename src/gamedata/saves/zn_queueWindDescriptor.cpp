/*
 * Registers the queue entry class, whose constructors are in its header.
 */
#include "gamedata/saves/zn_queueWindDescriptor.hpp"

REGISTER(zn_queueWindDescriptor)
