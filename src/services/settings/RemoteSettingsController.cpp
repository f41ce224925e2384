/*
 * Copies remote settings into Constants at the start and whenever new ones arrive. start
 * subscribes to the service, uses values left from an earlier run at once or waits for Completed,
 * and then fetches; regaining focus fetches again. parseSettings works out the start of the sales
 * first, because their ends are counted from it, and then fills the thresholds and delays. Each
 * lookup falls back on the value that Constants holds at that time.
 */
#include "services/settings/RemoteSettingsController.hpp"

#include <chrono>

#include "gamedata/Constants.hpp"
#include "shell/start/Kept.hpp"

REGISTER(RemoteSettingsController)

void RemoteSettingsController::created() { keepFirst(self, this); }

void RemoteSettingsController::start() {
  // A service set before start is kept.
  if (!service) service = std::make_unique<LocalRemoteSettings>();
  // Has to come before fetch, since LocalRemoteSettings raises its events inside that call.
  service->Updated.add(this, &RemoteSettingsController::RemoteSettings_Updated);
  // Gives starttime a value from the built-in date, which stays in force if the remote date turns
  // out wrong.
  calculateStartDate(Constants::SALES_startdate);
  if (service->count() > 0) {
    log("Initializing calculations ");
    parseSettings();
  } else {
    // Needed only when there is nothing to parse yet; otherwise Updated alone brings the news.
    service->Completed.add(this, &RemoteSettingsController::HandleRemoteSettings);
  }
  service->fetch();
}

void RemoteSettingsController::onFocus(bool focused) {
  // Focus may come before start has created the service.
  if (focused && service) service->fetch();
}

void RemoteSettingsController::RemoteSettings_Updated() {
  log("OnUpdatedCalculations");
  parseSettings();
}

void RemoteSettingsController::HandleRemoteSettings(bool wasUpdatedFromServer, bool settingsChanged,
                                                    int serverResponse) {
  // Any other response is only logged, and the settings stay as they are.
  if (serverResponse == 200) {
    log("OnCompletedCalculations");
    parseSettings();
  }
  auto word = [](bool yes) { return yes ? "True" : "False"; };
  log(std::string("OnCompletedReceived WasUpdatedFromServer (") + word(wasUpdatedFromServer) +
      "), SettingsChanged (" + word(settingsChanged) + "), ServerResponse (" +
      std::to_string(serverResponse) + ") ");
}

// --- sales --------------------------------------------------------------------------------------------

void RemoteSettingsController::calculateStartDate(const std::string& startdate) {
  using namespace std::chrono;
  int y = 0;
  unsigned m = 0, d = 0;
  // The first eight characters have to be digits, and what follows them is ignored. "2018-12-15"
  // fails at its first dash; with digits only, the search returns npos, which also passes.
  bool digits = startdate.size() >= 8 && startdate.find_first_not_of("0123456789") >= 8;
  if (digits) {
    parseNumber(startdate.substr(0, 4), y);
    parseNumber(startdate.substr(4, 2), m);
    parseNumber(startdate.substr(6, 2), d);
  }
  year_month_day date{year(y), month(m), day(d)};
  // ok() refuses days that don't exist, such as 20190229. The throw comes before starttime is
  // assigned, so the old value survives.
  if (!digits || !date.ok()) throw std::runtime_error("'" + startdate + "' is no date like 20181215");
  // Midnight UTC in seconds since 1970: 20181215 gives 1544832000.
  starttime = double(duration_cast<seconds>(sys_days(date).time_since_epoch()).count());
}

static double endOfSale(const char* pack, double start, float seconds) {
  double end = start + double(seconds);
  constexpr double farthestDate = 253402300799;  // the end of the year 9999
  // The limits serve the logged text only, as a double out of range can't be converted to time_t;
  // the end returned is not limited. From 1544832000, 259200 seconds lead to 1545091200, logged as
  // "2018-12-18 00:00:00".
  time_t moment = time_t(end > 0 ? std::min(end, farthestDate) : 0);
  tm date{};
  char text[40];
  strftime(text, sizeof(text), "%F %T", gmtime_r(&moment, &date));
  log(std::string("TimeOfSale for ") + pack + ": " + text);
  return end;
}
void RemoteSettingsController::calculateSales6Settings(float cash6saletime) {
  Constants::SALES_Cash6time = endOfSale("cash6", starttime, cash6saletime);
}
void RemoteSettingsController::calculateSales5Settings(float cash5saletime) {
  Constants::SALES_Cash5time = endOfSale("cash5", starttime, cash5saletime);
}
void RemoteSettingsController::calculateSales4Settings(float cash4saletime) {
  Constants::SALES_Cash4time = endOfSale("cash4", starttime, cash4saletime);
}

void RemoteSettingsController::parseSettings() {
  using C = Constants;
  auto date = service->get("MinDateSale", C::SALES_startdate);
  // The lengths are stored before the date is checked. A wrong MinDateSale therefore still lets
  // them change, while the ends of the sales and the tables below keep their values.
  C::REMOTE_Cash6sale = service->get("cash6saletime", C::REMOTE_Cash6sale);
  C::REMOTE_Cash5sale = service->get("cash5saletime", C::REMOTE_Cash5sale);
  C::REMOTE_Cash4sale = service->get("cash4saletime", C::REMOTE_Cash4sale);
  try {
    calculateStartDate(date);
  } catch (const std::exception& failure) {  // everything after the date waits for a right one
    return logError(std::string("remote settings: MinDateSale: ") + failure.what());
  }
  calculateSales6Settings(C::REMOTE_Cash6sale);
  calculateSales5Settings(C::REMOTE_Cash5sale);
  calculateSales4Settings(C::REMOTE_Cash4sale);

  // Each table pairs a key with the variable it fills, one table per type, so a new setting needs
  // only a line here.
  static constexpr std::pair<const char*, int*> counts[] = {
      {"GUNPACK_QUEST_THRESHOLD", &C::GUNPACK_QUEST_THRESHOLD},
      {"GEMSACTION_MAX_COUNT", &C::GEMSACTION_MAX_COUNT},
      {"ULTRAPACK_GOODS_TO_BUY_TO_OPEN", &C::ULTRAPACK_GOODS_TO_BUY_TO_OPEN},
      {"ACTION_THRESHOLD_GOLD", &C::ACTION_THRESHOLD_GOLD},
      {"ACTION_THRESHOLD_ETHERIUM", &C::ACTION_THRESHOLD_ETHERIUM},
      {"ACTION_THRESHOLD_DETAILS", &C::ACTION_THRESHOLD_DETAILS},
      {"ACTION_GED_QUEST_THRESHOLD", &C::ACTION_GED_QUEST_THRESHOLD},
      {"ACTION_GOLD_QUEST_THRESHOLD", &C::ACTION_GOLD_QUEST_THRESHOLD},
      {"ACTION_ETHERIUM_QUEST_THRESHOLD", &C::ACTION_ETHERIUM_QUEST_THRESHOLD},
      {"ACTION_DETAILS_QUEST_THRESHOLD", &C::ACTION_DETAILS_QUEST_THRESHOLD}};
  static constexpr std::pair<const char*, float*> amounts[] = {
      {"GEMSACTION_RANDOM_DELAY", &C::GEMSACTION_RANDOM_DELAY},
      {"ULTRAPACK_INCOME_THRESHOLD", &C::ULTRAPACK_INCOME_THRESHOLD},
      {"ACTION_GED_RANDOM_ADDITION", &C::ACTION_GED_RANDOM_ADDITION}};
  static constexpr std::pair<const char*, double*> delays[] = {
      {"GEMSACTION_START_DELAY", &C::GEMSACTION_START_DELAY},
      {"GEMSACTION_BASIC_DELAY", &C::GEMSACTION_BASIC_DELAY},
      {"ULTRAPACK_START_DELAY", &C::ULTRAPACK_START_DELAY},
      {"ULTRAPACK_DELAY", &C::ULTRAPACK_DELAY},
      {"ACTIONG_GOLD_DELAY", &C::ACTIONG_GOLD_DELAY},
      {"ACTIONG_ETHERIUM_DELAY", &C::ACTIONG_ETHERIUM_DELAY},
      {"ACTIONG_DETAILS_DELAY", &C::ACTIONG_DETAILS_DELAY}};
  // A key that is missing or isn't a number leaves its variable alone. A key that disappears later
  // thus keeps its last value for this run.
  for (auto& [key, value] : counts) *value = service->get(key, *value);
  for (auto& [key, value] : amounts) *value = service->get(key, *value);
  // The service has no getter for double, so delays pass through float, which is exact for whole
  // numbers up to 16777216.
  for (auto& [key, value] : delays) *value = double(service->get(key, float(*value)));
}
