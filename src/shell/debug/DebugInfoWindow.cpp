/*
 * Registers the window component, whose methods all stand in its header.
 */
#include "shell/debug/DebugInfoWindow.hpp"

REGISTER(DebugInfoWindow)
