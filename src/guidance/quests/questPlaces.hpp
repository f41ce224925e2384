#pragma once
// Where on the global map a task is done.
#include "engine/engine.hpp"

class LevelManager;
class gm_Train;
class quest_TaskDescription;

/// The story point of a "playBattleMission" task; none without a map.
Ref<LevelManager> storyPointOf(const quest_TaskDescription&);
/// Of the friend whose errands the task asks for, while they are away.
Ref<gm_Train> trainOfFriend(const quest_TaskDescription&);
struct PlaceOnMap {
  Ref<Object> object;    ///< a marker, a factory, a padlock or a traveller
  bool isReady = false;  ///< a tap on it is what the task asks for; else a raid or an errand is awaited there
};
/// No object for tasks of the city, and while no errand is there for it.
PlaceOnMap placeOnMap(const quest_TaskDescription&);
/// The map glides there when it is next shown.
void aimMapAt(const Object&);
