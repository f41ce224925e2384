#pragma once
// The map with all its rails and all three characters.
#include "city/zn_GameControl.hpp"
#include "gamedata/Constants.hpp"
#include "worldmap/map.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"

struct TrainTest : MapTest {
  TrainTest() {
    Constants::TRAIN_SPEED = Constants::TRAIN_SPEED_PC;
    openZonesUpTo(13);
    profile().train_station->l = 8;
    profile().elizabeth->st = profile().vor->st = sav_Chr::Ready;
  }

  static gm_TrainPool& pool() { return *map().trainpool; }
  static gm_Train& trainOf(int character) { return *pool().getActiveTrainForCharacter(character); }
  static zn_TrainStation& station() { return *zn_GameControl::self->trainstation; }

  /// Before `enter`: the zone offers 47 coal for 100 gold in this town.
  static void offer(int inZone, int town, float seconds, int text = 0) {
    profile().global_zones[size_t(inZone)]->trmission =
        make<sav_TRM>(inZone, text, 100.f, seconds, 47.f, 0, town, Clock::now());
  }
  static void send(int character, int toZone, double secondsAgo = 0) {
    profile().trainworks.push_back(make<sav_TRWork>(toZone, Clock::now() - secondsAgo, character, 47));
    TrainCharacterControl::getCharById(character)->st = sav_Chr::Travelling;
  }
  static Ptr<sav_TRPlant> fetch(int fromZone, int factory, double secondsAgo = 0) {
    auto trip = make<sav_TRPlant>(fromZone, factory, Clock::now() - secondsAgo);
    profile().addTrainPlantMission(trip);
    return trip;
  }
  /// Only the trains and the clock step, which is much faster than the whole city.
  void runTrains(int frames) {
    while (frames-- > 0) {
      Clock::set(data.curdate += World::frameTime);
      pool().gUpdate();
    }
  }
};
