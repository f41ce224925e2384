#pragma once
// Draws the world as its cameras see it.
#include "engine/draw/canvas.hpp"

namespace eng {

struct DrawCount {
  size_t visuals = 0;
};

/// Everything visible, camera by camera: panel depth, then widget depth, then z from far to near, then age.
DrawCount drawWorld(Surface&);

/// The world as a PNG file of the present window size; needs no display. False when it can't be written.
bool saveScreenshot(const std::string& file);

}  // namespace eng
