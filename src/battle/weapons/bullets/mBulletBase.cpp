/*
 * Registers the root class of the bullets; it needs nothing more.
 */
#include "battle/weapons/bullets/mBulletBase.hpp"

REGISTER(mBulletBase)
