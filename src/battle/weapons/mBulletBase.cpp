/*
 * Registers mBulletBase and holds no other code.
 */
#include "battle/weapons/mBulletBase.hpp"

REGISTER(mBulletBase)
