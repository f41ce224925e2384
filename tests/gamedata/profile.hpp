/*
 * Sets up a small game before each test and lets the test move it through time. The constructor
 * first installs the data and its descriptions, then loads the saves through restart(), and only
 * after that makes the tower and the cannons. A test then changes the state through player() and
 * profile(), appends techs and items, and calls later() to let the data react to the new time.
 */
#pragma once
// A new game over a few descriptors with round numbers; tests add what else they need.
#include "game.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"

struct ProfileTest : testing::Test {
  Game game;
  GameEnter data;

  ProfileTest() {
    GameEnter::self = &data;
    // Both stamps come from one clock reading, so the session starts with length zero.
    data.curdate = data.startcurrentsession = Clock::now();
    // Gold, coal, etherium, black etherium and cannons; fuel.
    data.buildings = {building("Storage", {10000, 1000, 100, 10, 3}), building("FuelFactory", {50})};
    Utilities::loadBuildings();
    data.cannonDescriptions = {cannon(0, "mc0", "mc"), cannon(1, "mc1", "mc"), cannon(24, "pc0", "pc")};
    restart();
    data.tower = make<pi_TowerGlobal>();
    data.createGlobalCannons();
  }

  /// Loads anew, as the next run of the program would.
  void restart() {
    Saves::deInitialize();
    Saves::load();
  }
  // Asks the global at each call, so the answer follows a restart().
  PlayerInfo& player() { return *PlayerInfo::self; }
  SavesProfile& profile() { return *Saves::curSaves; }
  static std::string file(const std::string& name) { return Files::data() + "/Saves/" + name; }

  /// The clock moves on and the city takes a frame.
  void later(double seconds) {
    Clock::set(Clock::now() + seconds);
    data.update();
  }

  static Ptr<descr_Building> building(const std::string& name, std::vector<float> values) {
    auto made = make<descr_Building>();
    made->name = name;
    // Values left out become zero: {50} gives value1 50 and value2 to value5 0.
    values.resize(5);
    made->value1 = values[0];
    made->value2 = values[1];
    made->value3 = values[2];
    made->value4 = values[3];
    made->value5 = values[4];
    return made;
  }
  static Ptr<descr_Cannon> cannon(int id, const std::string& name, const std::string& line) {
    auto made = make<descr_Cannon>();
    made->id = id;
    made->name = name;
    made->cannonline = line;
    made->price = 100;
    made->attackMinXML = 10;
    made->attackMaxXML = 12;
    return made;
  }
  Ptr<descr_Techs> addTech(int type, const std::string& gun = "", double time = 60) {
    auto made = data.techs.emplace_back(make<descr_Techs>());
    // The id equals the index, 0 for the first tech, so tests can name a tech by its position.
    made->id = int(data.techs.size()) - 1;
    made->type = type;
    made->gunline = gun;
    made->time = time;
    return made;
  }
  Ptr<descr_Item> addItem(const std::string& name, int type, int rclass, int points,
                          const std::string& line = "") {
    auto made = data.items.emplace_back(make<descr_Item>());
    made->name = name;
    made->type = type;
    made->rclass = rclass;
    made->points = points;
    made->cannon = line;
    return made;
  }
};
