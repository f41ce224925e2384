#pragma once
// Where on the global map a task is done.
#include "engine/engine.hpp"

class LevelManager;
class quest_TaskDescription;

/// The story point of a "playBattleMission" task; none without a map.
Ref<LevelManager> storyPointOf(const quest_TaskDescription&);
/// Its point, town or padlock. None for tasks of the city, and while no raid or errand is there for it.
Ref<Object> placeOnMap(const quest_TaskDescription&);
/// The map glides there when it is next shown.
void aimMapAt(const Object&);
