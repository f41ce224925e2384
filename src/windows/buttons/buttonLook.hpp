#pragma once
// The two pictures of a button by platform.
#include "engine/ui/widgets.hpp"

/// On the desktop a button lights up under the pointer; fingers don't hover, so there it does while it is
/// pressed.
void setButtonLook(Button&, const std::string& normal, const std::string& lit);
/// A big button by the names' beginnings, such as "main_btn_big_s3_" and "main_btn_big_s3_on_".
void setBigButtonLook(Button&, const std::string& normal, const std::string& lit);
/// The same for buttons whose two pictures are authored, as for the desktop.
void setLookByPlatform(std::initializer_list<Button*>);
