// From the briefing into a battle, and from its end to the chests.
#include "windows/manager/zn_ScreensControl.hpp"

using Window = zn_ScreensControl::Window;

// PENDING briefing
void zn_ScreensControl::showBriefieng(LevelManager*) {}
void zn_ScreensControl::showArmoryBriefieng() {}
void zn_ScreensControl::showBonuses() {}
void zn_ScreensControl::showTowerThrowAnimation() {}
void zn_ScreensControl::loadMission(bool) {}
void zn_ScreensControl::loadActualMission() {}
Window zn_ScreensControl::finishMission(bool, const Ptr<LevelDecriptor>&) { return nullptr; }
void zn_ScreensControl::finishMissionFast() {}
void zn_ScreensControl::finishMissionAutobattle() {}
void zn_ScreensControl::finishMissionInfinite() {}
