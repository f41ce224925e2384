/*
 * Registers the two view base classes, whose methods stand in the header.
 */
#include "battle/views/View.hpp"

REGISTER(View)
REGISTER(vClickedObject)
