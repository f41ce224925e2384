/*
 * Only registers the component; its class declares data and no behaviour.
 */
#include "shell/VeryFirstScene.hpp"

REGISTER(VeryFirstScene)
