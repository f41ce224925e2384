/*
 * Chooses one of two text ids by platform when the component starts.
 */
#include "battle/hud/gui_tapText.hpp"

#include "shell/Utilities.hpp"

REGISTER(gui_tapText)

void gui_tapText::start() { initialize(Utilities::isMobile() ? tap : click); }
