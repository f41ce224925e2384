/*
 * Stands in for a games service with a text file and the game's own windows. Its callbacks run
 * before the call returns, so callers must have their state ready beforehand. Scores are one
 * comma-separated line for each leaderboard, read, changed and written back as a whole, while
 * unlocked achievements aren't stored here.
 */
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Achievement.hpp"
#include "services/games/GamesService.hpp"
#include "services/games/gui_windGames.hpp"

static std::string file() { return Files::data() + "/games.txt"; }

static std::string stored(const std::string& name) {
  auto values = Files::readValues(file());
  auto found = values.find(name);
  return found == values.end() ? "" : found->second;
}
static void store(const std::string& name, std::string value) {
  // The whole file is read first so that the entries under other names survive the writing.
  auto values = Files::readValues(file());
  values[name] = std::move(value);
  Files::writeValues(file(), values);
}

void LocalGames::signIn(bool, std::function<void(const SignIn&)> done) {
  done({"the player of this computer", "", 0});
}

/// None counts as unlocked: what one game has earned on this computer, the next has still to earn.
void LocalGames::loadAchievements(bool, std::function<void(const Achievements&)> done) {
  Achievements answer;
  for (auto& ours : GameEnter::self->achievements)
    answer.list.push_back({ours->current_store_id(), ours->name, false});
  done(answer);
}

std::vector<int> LocalGames::scores(const std::string& leaderboard) {
  std::vector<int> found;
  for (auto& text : split(stored("scores " + leaderboard), ','))
    if (int score = 0; parseNumber(text, score)) found.push_back(score);
  return found;
}

void LocalGames::submitScore(const std::string& leaderboard, int score) {
  auto best = scores(leaderboard);
  // The list runs from high to low, and a new score goes behind its equals: 70 put into 90, 70, 50
  // lands between 70 and 50.
  best.insert(std::upper_bound(best.begin(), best.end(), score, std::greater()), score);
  // An eleventh score pushes out the lowest, which may be the one just added.
  if (best.size() > placesKept) best.resize(placesKept);
  std::string text;
  for (int each : best) text += (text.empty() ? "" : ",") + std::to_string(each);
  store("scores " + leaderboard, text);
}

std::optional<GamesService::Failure> LocalGames::showAchievements(std::function<void()> closed) {
  if (!gui_windGames::open("medalswindow", std::move(closed)))
    return Failure{1, "there is no place for it here"};
  return {};
}

std::optional<GamesService::Failure> LocalGames::showLeaderboards() {
  if (!gui_windGames::open("scoreswindow", {})) return Failure{1, "there is no place for it here"};
  return {};
}
