/*
 * Registers the component vEnemy, the holder of an enemy's hit boxes.
 */
#include "battle/views/vEnemy.hpp"

REGISTER(vEnemy)
