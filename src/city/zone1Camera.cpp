#include "city/zone1Camera.hpp"

#include "engine/platform/input.hpp"

REGISTER(zone1Camera)

void zone1Camera::frame() { CURRENT_SCREENTOWORLD = actual_camera->toWorld(Input::pointer()); }
