/*
 * Registers DebugInfoWindow with the engine and adds no behaviour of its own.
 */
#include "shell/DebugInfoWindow.hpp"

REGISTER(DebugInfoWindow)
