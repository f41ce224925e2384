/*
 * Lives through the days of a player: three sittings a day, each a fresh start of the game
 * followed by one deed after another. playDay() sets the clock and shares out the playing time,
 * sit() repeats tryNextDeed() until nothing is left to do, and battles go to battles_. World,
 * platform and active level are global, so the destructor puts them back for whoever plays next.
 */
#include "campaign/keeper.hpp"

#include "campaign/hands.hpp"
#include "campaign/research.hpp"
#include "campaign/town.hpp"
#include "campaign/trains.hpp"
#include "city/zn_Level.hpp"
#include "engine/platform/application.hpp"
#include "game.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "worldmap/missions/LevelManager.hpp"

namespace keeper {

static constexpr double minute = 60, hour = 3600;
// Seconds after midnight: 7.9 hours is 7:54 in the morning.
static constexpr double sittings[] = {7.9 * hour, 12.9 * hour, 19.9 * hour};

static constexpr double playADay = 50 * minute, patience = 5 * minute;

Keeper::Keeper(Game& game, Rules rules, Battles::Way way, uint32_t seed)
    : rules_(rules), battles_(game, way) {
  Saves::settings = nullptr;
  Prefs::setInt("Language", 0);
  play(std::string("platform ") + (rules == Rules::Touch ? "mobile" : "pc") + "\nseed " + toText(seed));
}

Keeper::~Keeper() {
  world().reset();
  LevelManager::activeLevel = nullptr;
  play("forget\nplatform pc");
  Application::begin();
}

bool Keeper::isInTown() {
  return zn_Level::self && !zn_Level::self->started_loading_level && !LoadingPanel::self->object->active();
}

// May be asked before there is a town, hence the check for one before the profile is read.
bool Keeper::hasSeenTheCredits() { return zn_GameControl::self && profile().game_finished; }

void Keeper::comeIn() {
  LevelManager::activeLevel = nullptr;
  play("wait-until scene=firstScene");
  if (!profile().GDRP_SHOWN) play("wait-for ok\ntap ok");
  if (rules_ == Rules::Desktop)
    play("wait-until scene=mainmenu_pc\nwait-for play\ntap play\nwait-for slot1/card\ntap slot1/card");
  awaitScene("zone1");
  play("wait 30");
}

void Keeper::comeHome() {
  if (zn_Level::self && zn_Level::self->started_loading_level) return battles_.fight();
  play("restart");
  comeIn();
}

/// A deed may be crossed by something that pops up, or by a few slow trains before a factory; then it is
/// tried again.
bool Keeper::tryNextDeed(bool mayFight) {
  constexpr int tries = 6;
  while (!settle()) battles_.fight();
  try {
    // The first deed that succeeds ends the chain, and the next call settles the game and starts
    // from the top again. What comes first is therefore preferred, and a battle is the last
    // resort.
    bool done = meetTrains() || collectGold() || spinTheWheel() || greetMaud() || handIn() || openZone() ||
                research() || buildGun() || orderPart() || build() || sendErrand() ||
                (mayFight && battles_.setOut());
    mishapsInARow_ = 0;
    return done;
  } catch (const std::exception& mishap) {
    // Waits grow from 900 frames to 4500 over five mishaps in a row; the sixth is thrown. Errors
    // from settle() or a fight before the try block are not retried.
    if (++mishapsInARow_ == tries)
      throw std::runtime_error(std::string(mishap.what()) + "; the story waits for " +
                               whatTheStoryWaitsFor());
    mishaps_.emplace_back(mishap.what());
    play("wait " + toText(900 * mishapsInARow_));
    return true;
  }
}

// Once the time is up, deeds other than battles still go on until none is left. Before that, five
// idle minutes in a row end the sitting.
void Keeper::sit(double seconds) {
  double end = Clock::now() + seconds;
  for (double idle = 0;;) {
    bool hasTime = Clock::now() < end;
    if (tryNextDeed(hasTime)) {
      idle = 0;
    } else if (hasTime && idle < patience) {
      play("clock 1m\nwait 3");
      idle += minute;
    } else {
      return;
    }
    insist(theLog().errors() == 0, Game::errors());
  }
}

Day Keeper::playDay() {
  int won = battles_.won, lost = battles_.lost, left = int(std::size(sittings));
  // Rounds up to the next midnight: from 20:30 today, the first sitting is tomorrow's.
  double played = 0, midnight = std::ceil(Clock::now() / (24 * hour)) * 24 * hour;
  battles_.sleepOnIt();
  for (double start : sittings) {
    double begins = midnight + start;
    play("restart " + toText(int(begins - Clock::now())));
    comeIn();
    // Unused time passes on: if the first of three sittings takes 10 of the 50 minutes, the second
    // gets 40 / 2 = 20.
    sit((playADay - played) / left--);
    played += Clock::now() - begins;
  }
  Day day = Day::now(++days_, battles_.won - won, battles_.lost - lost, int(played / minute));
  // Turns the total into the day's share and remembers the total: 14 after 11 leaves 3.
  day.news -= std::exchange(news_, day.news);
  day.mishaps = std::exchange(mishaps_, {});
  return day;
}

}  // namespace keeper
