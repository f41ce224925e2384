#pragma once
// The city, with the ways to a mission's windows.
#include "battle/rules/LevelDecriptor.hpp"
#include "city/city.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "worldmap/gm_Main.hpp"

struct MissionTest : CityTest {
  using Level = LevelDecriptor;

  static GeneralStatistics& statistics() { return *GeneralStatistics::self; }
  pi_TowerGlobal& tower() { return *data.tower; }
  static gm_ZoneButton& zone(int number) { return *gm_Main::getZoneFromId(number); }
  static Level& briefed() { return *screens().activeLevel; }
  template <class W>
  static W& top() {
    return *screens().getTopWindow()->object->get<W>();
  }
  std::string text(const std::string& label) { return value(label + "/Label.text"); }
  bool shows(const std::string& name) { return value(name + "/Object.count") != "0"; }

  /// Taps, and waits for one window to go and the next one to come.
  void tap(const std::string& name) { game.play("tap " + name + "\nwait 40"); }
  void key(const std::string& name) { game.play("key " + name + "\nwait 40"); }
  /// Closes whatever the story puts up by itself.
  void hearThemOut() {
    game.step(40);
    for (int patience = 200; patience > 0 && screens().hasWindowsOnScreen(); --patience)
      topWindow() == "dialogWindow" ? tap("@top/skip") : key("escape");
    ASSERT_EQ(topWindow(), "");
  }
  void enterQuietly() {
    enter();
    hearThemOut();
  }

  /// Gives the player one more gun; its id is the number of guns owned.
  void giveGun(const char* model) { player().addCannon(data.getCannonDescriptionFromName(model)); }
  /// Without a gun it is one of the tower's.
  void finishResearch(int tech, int gun = -1) {
    profile().techwork = make<sav_TWork>(tech, 0., gun);
    game.step(2);
  }
  static Ptr<Level> storyMission(int number, int point) {
    return zone(number).getStoryPointFromId(point)->getLevelDescriptor();
  }
  /// The one that waits there, or a new one.
  static Ptr<Level> raid(int number, int id = 0) {
    auto point = zone(number).getRandomPointFromId(id);
    if (!point->isReadyForRandomMission()) {
      zone(number).withdrawRaid(id);
      point->loadRandomMission(zone(number).generateAndLoadRandomMissionToPoint(id));
    }
    return point->getLevelDescriptor();
  }
  void brief(Ptr<Level> mission, zn_ScreensControl::Switch window = &zn_ScreensControl::showBriefingAgain) {
    screens().activeLevel = std::move(mission);
    (screens().*window)();
    game.step(30);
  }
};
