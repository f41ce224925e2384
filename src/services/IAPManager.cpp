/*
 * Registers the store component with the engine; its code is in the header.
 */
#include "services/IAPManager.hpp"

REGISTER(IAPManager)
