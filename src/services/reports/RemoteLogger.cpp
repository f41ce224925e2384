/*
 * Queues log lines as they are written and sends them as the query of a GET request. onEnable
 * subscribes only when there is an address, HandleLog queues only with consent, and frame starts a
 * request whenever lines wait. sema allows one request at a time.
 */
#include "services/reports/RemoteLogger.hpp"

#include "engine/draw/font.hpp"
#include "engine/platform/http.hpp"
#include "services/settings/serviceSetting.hpp"
#include "shell/start/gui_GDRPAgreeWindow.hpp"

REGISTER(RemoteLogger)

static constexpr size_t linesAtOnce = 10;

void RemoteLogger::onEnable() {
  url = serviceSetting("log_sink");
  if (url.empty()) return;
  // The component enabled before stops listening, or both would queue the same line.
  if (listening_) theLog().onLine.remove(listening_.get(), &RemoteLogger::HandleLog);
  listening_ = this;
  theLog().onLine.add(this, &RemoteLogger::HandleLog);
}

void RemoteLogger::onDisable() { theLog().onLine.remove(this, &RemoteLogger::HandleLog); }

void RemoteLogger::HandleLog(const std::string& logString, bool) {
  if (gui_GDRPAgreeWindow::consentGiven()) log.push_back(logString);
}

void RemoteLogger::frame() {
  if (!log.empty()) SendLog();
}

void RemoteLogger::SendLog() {
  // Sets the flag and tests its old value in one step. Any reply clears it, even one with an
  // error; until then new lines wait in the queue.
  if (std::exchange(sema, true)) return;
  std::string address = url;
  for (size_t i = 0; i < linesAtOnce && !log.empty(); ++i) {
    // Two lines become "?p0=...&p1=...".
    address += (i ? "&p" : "?p") + std::to_string(i) + "=" + UrlEncode(log.front());
    log.pop_front();
  }
  Http::get(this, address, [this](const Http::Reply&) { sema = false; });
}

/// The sink reads UTF-16 units in hexadecimal, not the usual encoding of UTF-8.
std::string RemoteLogger::UrlEncode(std::string_view instring) {
  static constexpr char digits[] = "0123456789abcdef";
  std::string result;
  auto add = [&](unsigned unit) {
    bool plain = (unit >= '0' && unit <= '9') || (unit >= 'A' && unit <= 'Z') || (unit >= 'a' && unit <= 'z');
    if (plain || unit == ' ') {
      result += plain ? char(unit) : '+';
      return;
    }
    result += '%';
    // Writes at least two digits and more only as needed: 0x0a becomes "%0a", 0x44f "%44f".
    for (int shift = unit > 0xfff ? 12 : unit > 0xff ? 8 : 4; shift >= 0; shift -= 4)
      result += digits[unit >> shift & 15];
  };
  for (char32_t letter : lettersOf(instring)) {
    if (letter < 0x10000) {
      add(letter);
    } else {
      // Letters beyond 16 bits become a surrogate pair: U+1F600 leaves 0xf600, which gives d83d
      // and de00.
      add(0xd800 + ((letter - 0x10000) >> 10));
      add(0xdc00 + ((letter - 0x10000) & 0x3ff));
    }
  }
  return result;
}
