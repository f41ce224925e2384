/*
 * Registers Constants from one source file; its values stand in the header.
 */
#include "gamedata/Constants.hpp"

REGISTER(Constants)
