#pragma once
#include "shell/debug/growUpTo.hpp"
