/*
 * Registers the logging client with the engine; its code is in the header.
 */
#include "services/KestServer.hpp"

REGISTER(KestServer)
