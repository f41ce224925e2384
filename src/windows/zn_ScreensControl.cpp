/*
 * Registers the component; its methods are defined in the header.
 */
#include "windows/zn_ScreensControl.hpp"

REGISTER(zn_ScreensControl)
