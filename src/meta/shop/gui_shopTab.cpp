/*
 * Registers the tab's button, whose behaviour is inline in its class.
 */
#include "meta/shop/gui_shopTab.hpp"

REGISTER(gui_shopTab)
