/*
 * Registers the descriptor type that `zn_ScreensControl::addWindowToQueue` takes.
 */
#include "windows/zn_queueWindDescriptor.hpp"

REGISTER(zn_queueWindDescriptor)
