#pragma once
// What a proof-reader would mark on the present screen.
#include <string>
#include <vector>

/// One line for each flaw of the topmost window and the tooltips; without a window, of all that is shown.
std::vector<std::string> flawsOnScreen();
