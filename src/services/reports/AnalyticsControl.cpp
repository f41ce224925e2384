/*
 * Passes the game's events on to three services: engine, census and socnet. Reports go through
 * tell, which turns an exception into false, and from there through send, which asks for consent
 * before it touches the service. ReportCustomEvent calls send itself, to log how it went. Spent
 * gems and completed levels are reported to the social network as well as to the engine. frame and
 * onPause keep the social network activated once consent is there.
 */
#include "services/reports/AnalyticsControl.hpp"

#include "services/reports/KestServer.hpp"
#include "shell/start/Kept.hpp"
#include "shell/start/gui_GDRPAgreeWindow.hpp"

REGISTER(AnalyticsControl)

/// May throw.
static bool send(AnalyticsService& service, std::string_view kind, std::string_view name,
                 const ReportParameters& parameters) {
  // Consent is asked for at each event. Without it the service isn't called and the result is
  // false, the same as for an event turned down.
  return gui_GDRPAgreeWindow::consentGiven() && service.send(kind, name, parameters);
}

/// The game goes on whatever happens out there.
static bool tell(AnalyticsService& service, std::string_view kind, std::string_view name,
                 const ReportParameters& parameters = {}) {
  // Only exceptions derived from std::exception stop here, so a service has to throw such types.
  try {
    return send(service, kind, name, parameters);
  } catch (const std::exception&) {
    return false;
  }
}

void AnalyticsControl::created() {
  // A component that keepFirst doesn't accept leaves its dictionaries empty.
  if (!keepFirst(self, this)) return;
  // The values already have the types that the reports store later: int for the strikes, bool for
  // the bonuses, a string for the name.
  level_start_dictionary = {{"Artillery", 0},  {"Lightning", 0},  {"Rockets", 0},         {"Bonus1", false},
                            {"Bonus2", false}, {"Bonus3", false}, {"name", std::string()}};
  tutorial_step_dictionary = {{"stepname", std::string()}};
}

void AnalyticsControl::frame() {
  // Consent may come at any moment, so it is looked for every frame until the first activation.
  if (!active_ && gui_GDRPAgreeWindow::consentGiven()) activateSocnet();
}

void AnalyticsControl::onPause(bool paused) {
  // active_ becomes true only after frame has seen consent, so a return from pause can't activate
  // the network earlier.
  if (!paused && active_) activateSocnet();
}

void AnalyticsControl::activateSocnet() {
  // Set before the attempt: if activate throws, frame doesn't try again every frame, and the next
  // attempt comes with the next return from pause.
  active_ = true;
  try {
    socnet->activate();
  } catch (const std::exception& failure) {
    log(std::string("The social network doesn't answer: ") + failure.what());
  }
}

// --- the engine's analytics ---------------------------------------------------------------------------

bool AnalyticsControl::ReportCustomEvent(std::string_view eventName, const ReportParameters& param) {
  try {
    // send rather than tell, so that the log can tell a refusal from an exception. Missing consent
    // is logged as "Refused".
    bool accepted = send(*engine, "custom", eventName, param);
    if (eventName == "GEMS_SPENT") {
      ReportSocnetGenericEvent(eventName, 1, param);
      // GEMS_SPENT has to carry both "item_id" and "gems": at() throws for a missing key, and the
      // method then returns false whatever the engine answered. An item that isn't a string is
      // logged as an empty one, while the gems may have any type of ReportValue.
      auto* item = std::get_if<std::string>(&param.at("item_id"));
      KestServer::LogKestmoorGems(item ? *item : "", textOf(param.at("gems")));
    }
    log(std::string("Analytics result ") + (accepted ? "Ok" : "Refused"));
    return accepted;
  } catch (const std::exception&) {
    log("Error with analytics");
    return false;
  }
}

bool AnalyticsControl::ReportLevelStart(int id, const std::string& levelname, int Artillery, int Lightning,
                                        int Rockets, bool Bonus1, bool Bonus2, bool Bonus3) {
  // Replaces the whole map, so nothing of the level started before remains in it.
  level_start_dictionary = {{"Artillery", Artillery}, {"Lightning", Lightning}, {"Rockets", Rockets},
                            {"Bonus1", Bonus1},       {"Bonus2", Bonus2},       {"Bonus3", Bonus3},
                            {"name", levelname}};
  return tell(*engine, "level_start", std::to_string(id), level_start_dictionary);
}

bool AnalyticsControl::ReportLevelFail(int id, const std::string& levelname, double seconds) {
  return tell(*engine, "level_fail", std::to_string(id), {{"time", seconds}, {"name", levelname}});
}

bool AnalyticsControl::ReportLevelComplete(int id, const std::string& levelname, double seconds) {
  ReportParameters details = {{"time", seconds}, {"name", levelname}};
  bool accepted = tell(*engine, "level_complete", std::to_string(id), details);
  // Added after the engine's call, because the engine already has the id as the event's name. For
  // level 12 the engine gets "12" with time and name, and the social network gets time, name,
  // levelId=12 and valueToSum=1. Only the engine's answer is returned.
  details["levelId"] = id;
  ReportSocnetGenericEvent("RedLevelCompleted", 1, details);
  return accepted;
}

bool AnalyticsControl::ReportLevelQuit(int id, const std::string& levelname) {
  return tell(*engine, "level_quit", std::to_string(id), {{"name", levelname}});
}

bool AnalyticsControl::ReportTutorialStart(const std::string& tutname) {
  return tell(*engine, "tutorial_start", tutname);
}
bool AnalyticsControl::ReportTutorialComplete(const std::string& tutname) {
  return tell(*engine, "tutorial_complete", tutname);
}

// The three steps left out return true, so to the caller they look like accepted ones.
bool AnalyticsControl::ReportTutorialStep(const std::string& tutname, int stepid,
                                          const std::string& stepname) {
  // These come again and again on the way between city and map.
  if (stepname == "gmap_moving" || stepname == "btn_globalmapback" || stepname == "btn_globalmap")
    return true;
  tutorial_step_dictionary["stepname"] = stepname;
  // Tutorial "intro" with step 3 is sent as "intro:3"; the step's name travels as a parameter.
  return tell(*engine, "tutorial_step", tutname + ":" + std::to_string(stepid), tutorial_step_dictionary);
}

// --- resources, progress and business -----------------------------------------------------------------

void AnalyticsControl::ReportCensusResourceSource(std::string_view currency, float amount,
                                                  const std::string& itemtype, const std::string& item) {
  tell(*census, "source", currency, {{"amount", amount}, {"itemtype", itemtype}, {"item", item}});
}
void AnalyticsControl::ReportCensusResourceSink(std::string_view currency, float amount,
                                                const std::string& itemtype, const std::string& item) {
  // The amount keeps the sign it came with; only the kind, "sink" or "source", tells spending from
  // earning.
  tell(*census, "sink", currency, {{"amount", amount}, {"itemtype", itemtype}, {"item", item}});
}

void AnalyticsControl::ReportCensusTutorialStart(const std::string& tutname) {
  tell(*census, "design", "Tutorial:" + tutname + ":Start");
}
void AnalyticsControl::ReportCensusTutorialEnd(const std::string& tutname) {
  tell(*census, "design", "Tutorial:" + tutname + ":Complete");
}
void AnalyticsControl::ReportCensusTutorialStepStart(const std::string& tutname,
                                                     const std::string& stepname) {
  // Steps have another prefix than whole tutorials: "Tut_intro:build:Start" here,
  // "Tutorial:intro:Start" there.
  tell(*census, "design", "Tut_" + tutname + ":" + stepname + ":Start");
}
void AnalyticsControl::ReportCensusTutorialStepFinish(const std::string& tutname,
                                                      const std::string& stepname) {
  tell(*census, "design", "Tut_" + tutname + ":" + stepname + ":Finish");
}

void AnalyticsControl::ReportCensusProgressionEvent(std::string_view status, const std::string& world,
                                                    const std::string& level, const std::string& phase,
                                                    int points) {
  std::string place = world;
  // World "W1", level "L3" and phase "2" give "W1:L3:2", and without a phase "W1:L3". Without a
  // level the phase is left out too.
  if (!level.empty()) place += ":" + level + (phase.empty() ? "" : ":" + phase);
  tell(*census,
       status == "Complete" ? "complete"
       : status == "Fail"   ? "fail"
                            : "start",
       place, {{"points", points}});
}

void AnalyticsControl::ReportCensusBusinessEventAndroid(
    const std::string& currency, int amount, const std::string& itemId, const std::string& itemType,
    const std::string& cartType, const std::string& receipt, const std::string& signature) {
  tell(*census, "business", itemId,
       {{"currency", currency},
        {"amount", amount},
        {"itemtype", itemType},
        {"cart", cartType},
        {"receipt", receipt},
        {"signature", signature}});
}

// --- the social network's events ----------------------------------------------------------------------

static ReportParameters with(ReportParameters parameters, float numberToSum) {
  // The parameters are a copy, so the caller's map stays as it was. A "valueToSum" already in it
  // is overwritten in the copy.
  parameters["valueToSum"] = numberToSum;
  return parameters;
}

void AnalyticsControl::ReportSocnetGenericEvent(std::string_view eventName, float numberToSum,
                                                const ReportParameters& params) {
  tell(*socnet, "custom", eventName, with(params, numberToSum));
}
void AnalyticsControl::ReportSocnetEventTutorial(float tutorial_index, const ReportParameters& parameters) {
  tell(*socnet, "tutorial_complete", "", with(parameters, tutorial_index));
}
void AnalyticsControl::ReportSocnetEventFinishedLastTutorial() {
  // Two separate events: tell holds back a failure of the first, so the second is still sent.
  ReportSocnetGenericEvent("FinishedLastTutorial", 1);
  tell(*socnet, "content_view", "", with({}, 1));
}
void AnalyticsControl::ReportSocnetPurchase(float amount, const std::string& currency,
                                            const ReportParameters& parameters) {
  // The currency is the event's name, and the amount travels as "valueToSum".
  tell(*socnet, "purchase", currency, with(parameters, amount));
}
