#pragma once
// The two pictures of a button by platform.
#include "engine/ui/widgets.hpp"

/// On the desktop a button lights up under the pointer; fingers don't hover, so there it does while it is
/// pressed.
void setButtonLook(Button&, const std::string& normal, const std::string& lit);
/// The pictures of a big button by its style: "s2" to "s5", or "special2".
std::string bigButtonPicture(const std::string& style, bool lit);
void setBigButtonLook(Button&, const std::string& style);
/// The same for buttons whose two pictures are authored, as for the desktop.
void setLookByPlatform(std::initializer_list<Button*>);
