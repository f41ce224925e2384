#include "city/zn_Level.hpp"

REGISTER(zn_Level)
