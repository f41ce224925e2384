#include "battle/views/vBoxColliderLinkEnemy.hpp"

REGISTER(vBoxColliderLinkEnemy)
