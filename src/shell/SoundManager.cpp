/*
 * Registers SoundManager with the engine; its methods are defined in the header.
 */
#include "shell/SoundManager.hpp"

REGISTER(SoundManager)
