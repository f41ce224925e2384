#pragma once
// Everything game code needs of the engine; precompiled.
#include <algorithm>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/log.hpp"
#include "engine/core/world.hpp"
#include "engine/core/xml.hpp"
#include "engine/draw/visual.hpp"
#include "engine/physics/physics.hpp"
#include "engine/platform/clock.hpp"
#include "engine/platform/files.hpp"
#include "engine/platform/prefs.hpp"
#include "engine/scene/library.hpp"
#include "engine/sound/sound.hpp"

using namespace eng;  // the game speaks the engine's words without a prefix
