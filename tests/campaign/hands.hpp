#pragma once
// What the Keeper sees and how they touch it. Everything here reads the game and moves pointer and keys; what
// can't be done throws and says why.
#include "city/zn_GameControl.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"

namespace keeper {

inline GameEnter& data() { return *GameEnter::self; }
inline SavesProfile& profile() { return *Saves::curSaves; }
inline PlayerInfo& player() { return *profile().player; }
inline float etherium() { return player().resources[0]; }
inline int newestZone() { return profile().getLastOpenedZone(); }
inline bool hasEarned(int achievement) { return profile().getSaveAchievementById(achievement)->finished; }
inline zn_GameControl& town() { return *zn_GameControl::self; }
inline gm_Main& worldMap() { return *gm_Main::self; }
inline zn_ScreensControl& screens() { return *zn_ScreensControl::self; }
std::string topWindow();  ///< empty without one

void play(const std::string& lines);  ///< of the script language
void waitUntil(const std::function<bool()>&, const std::string& what, int frames = 900);
void insist(bool holds, const std::string& otherwise);

/// Scrolls or pans to it first.
void tap(const Object&);
void tapInWindow(const std::string& name);  ///< the topmost
void tapInTown(const Object&);
void tapOnMap(const Object&);
void showMap(bool shown);
void awaitScene(const std::string& name, int frames = 900);
void awaitWindow(const std::string& name);  ///< until it is on top and takes taps

/// Follows tutorials, listens to dialogs, takes what is given and closes the rest, until all is quiet. False
/// when that has led into a battle.
bool settle();

}  // namespace keeper
