#pragma once
// A cannon's picture in a window.
#include "engine/engine.hpp"

class descr_Cannon;

/// In the middle of its parent, as large as fits the room. None for a model without one.
Ref<Object> addGunPicture(const descr_Cannon&, Object& parent, int depth, vec2 room);
