/*
 * Sends three kinds of report to a logging server, each kept in a form of its own. A static Log
 * method fills the form on the kept client and calls the Upload method of its kind, which names
 * the form, path and log texts for upload. That method posts only with an address, a filled form
 * and consent.
 */
#include "services/reports/KestServer.hpp"

#include "engine/platform/device.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "services/settings/serviceSetting.hpp"
#include "shell/Utilities.hpp"
#include "shell/start/Kept.hpp"
#include "shell/start/gui_GDRPAgreeWindow.hpp"

REGISTER(KestServer)

void KestServer::Init() {
  // Once this client has been accepted, further calls do nothing.
  if (!initialized) initialized = keepFirst(self, this);
}

static int daysInGame() {
  // -1 stands for an unknown start. Otherwise only full days count: 200000 seconds are 2 days.
  if (!GeneralStatistics::self || !GameEnter::self) return -1;
  return int(std::floor((GameEnter::self->curdate - GeneralStatistics::self->timeStartedGame) / 86400));
}

/// Since the beginning of 2019.
static double secondsOfReport() { return GameEnter::getCurrentTimeStamp() - 1546300800; }

void KestServer::LogKestmoorGems(const std::string& itemId, const std::string& price) {
  if (!self) return;
  // Replaces the whole form, including an earlier gems report that hasn't arrived.
  self->formGems = {{"uid", itemId}, {"pr", price}, {"ud", Utilities::uniueID}};
  self->UploadGems();
}

void KestServer::LogKestmoorPurchase(const std::string& itemId, float price, const std::string& isoCode) {
  if (!self) return;
  self->formPurchase = {{"i", itemId},
                        {"v", toDecimal(price)},
                        {"iso", isoCode},
                        {"t", std::to_string(daysInGame())},
                        {"ud", Utilities::uniueID}};
  self->UploadPurchase();
}

void KestServer::LogKestmoorSaveCrash(const std::string& tp, bool saving, const std::string& message,
                                      const std::string& datapath, const std::string& stackTrace) {
  if (!self) return;
  // A time stamp of 1546387200 is sent as 86400 seconds, one day.
  self->formSaveCrash = {{"t", toDecimal(secondsOfReport())},
                         {"tp", tp},
                         {"sl", saving ? "1" : "0"},
                         {"mes", message},
                         {"dp", datapath},
                         {"ud", Utilities::uniueID},
                         {"os", Device::system()},
                         {"dn", Device::name()},
                         {"dm", Device::model()},
                         {"st", stackTrace}};
  self->UploadSaveCrash();
}

void KestServer::UploadGems() {
  upload(&KestServer::formGems, "/qv7data/loggem.php", "ERROR LOG Gem: ", "FORM UPLOAD COMPLETE LogGem ");
}
void KestServer::UploadPurchase() {
  upload(&KestServer::formPurchase, "/qv7data/logpur.php", "ERROR LOG PURCHASE: ", "FORM UPLOAD COMPLETE ");
}
void KestServer::UploadSaveCrash() {
  upload(&KestServer::formSaveCrash, "/qv7data/logsave.php",
         "ERROR LOG SaveCrash: ", "FORM UPLOAD COMPLETE SaveCrash ");
}

// Takes a pointer to the member, not the form itself, so that the reply can clear the very field
// that was posted.
void KestServer::upload(Form KestServer::*form, const char* path, const char* failed, const char* complete) {
  std::string server = serviceSetting("logging_server");
  if (server.empty() || !(this->*form) || !gui_GDRPAgreeWindow::consentGiven()) return;
  Http::post(this, server + path, *(this->*form), [=, this](const Http::Reply& reply) {
    // After an error the form stays filled, and StartGems and its siblings can post it again.
    // After a success it is empty, and such a call ends at the check above.
    if (!reply.error.empty()) return log(failed + reply.error);
    log(complete + reply.body);
    (this->*form).reset();
  });
}
