#include "campaign/keeper.hpp"

#include "campaign/hands.hpp"
#include "campaign/research.hpp"
#include "campaign/town.hpp"
#include "campaign/trains.hpp"
#include "engine/platform/application.hpp"
#include "game.hpp"
#include "worldmap/missions/LevelManager.hpp"

namespace keeper {

static constexpr double minute = 60, hour = 3600;
static constexpr double sittings[] = {7.9 * hour, 12.9 * hour, 19.9 * hour};

/// On the desktop raids gather and quarters pay only while the game runs, so its player stays longer.
struct Habits {
  double playADay, patience;
};
static Habits habitsUnder(Rules rules) {
  return rules == Rules::Touch ? Habits{50 * minute, 1 * minute} : Habits{90 * minute, 10 * minute};
}

Keeper::Keeper(Game& game, Rules rules, Battles::Way way, uint32_t seed)
    : rules_(rules), battles_(game, way), firstMidnight_(std::ceil(Clock::now() / (24 * hour)) * 24 * hour) {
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

/// A deed may be crossed by something that pops up; then it is tried again.
bool Keeper::tryNextDeed(bool mayFight) {
  while (!settle()) battles_.fight();
  try {
    bool done = meetTrains() || collectGold() || spinTheWheel() || greetMaud() || handIn() || openZone() ||
                research() || buildGun() || orderPart() || build() || sendErrand() ||
                (mayFight && battles_.setOut());
    mishapsInARow_ = 0;
    return done;
  } catch (const std::exception& mishap) {
    if (++mishapsInARow_ == 3) throw;
    mishaps_.emplace_back(mishap.what());
    play("wait 900");  // a train that took the tap has passed by then
    return true;
  }
}

void Keeper::sit(double seconds) {
  double end = Clock::now() + seconds;
  for (double idle = 0;;) {
    bool hasTime = Clock::now() < end;
    if (tryNextDeed(hasTime)) {
      idle = 0;
    } else if (hasTime && idle < habitsUnder(rules_).patience) {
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
  double played = 0;
  battles_.sleepOnIt();
  for (double start : sittings) {
    double begins = firstMidnight_ + days_ * 24 * hour + start;
    play("restart " + toText(int(begins - Clock::now())));
    comeIn();
    sit((habitsUnder(rules_).playADay - played) / left--);
    played += Clock::now() - begins;
  }
  Day day = Day::now(++days_, battles_.won - won, battles_.lost - lost, int(played / minute));
  day.mishaps = std::exchange(mishaps_, {});
  return day;
}

}  // namespace keeper
