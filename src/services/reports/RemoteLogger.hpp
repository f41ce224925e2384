#pragma once
// Copies the game's log to a server, up to ten lines at a time. Works only with an address and the player's
// consent.
#include <deque>

#include "engine/engine.hpp"

class RemoteLogger : public Component {
 public:
  CLASS(RemoteLogger, Component)
  std::string url;              ///< may hold a key: never shown or logged
  STATE(bool, sema) = false;    ///< a request is under way
  std::deque<std::string> log;  ///< lines that wait, the oldest first

  void HandleLog(const std::string& logString, bool error);
  void SendLog();
  static std::string UrlEncode(std::string_view instring);

  void created() override { world().keep(object); }
  void onEnable() override;
  void frame() override;
  void onDisable() override;

 private:
  static inline Ref<RemoteLogger> listening_;  // the last one enabled; each line is sent once
};
