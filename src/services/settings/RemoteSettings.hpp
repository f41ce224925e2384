#pragma once
// Values that the game's operators may change without a new build.
#include "engine/engine.hpp"

class RemoteSettings : public Alive {
 public:
  Event<> Updated;  ///< new values have come
  Event<bool, bool, int>
      Completed;  ///< from the server, changed, the server's response: 200 when all went well

  /// Asks for the newest values; the events tell of them.
  virtual void fetch() = 0;

  // --- the last values received, also in an earlier run
  int count() const { return int(values_.size()); }
  std::string get(std::string_view key, const std::string& otherwise) const;
  int get(std::string_view key, int otherwise) const { return number(key, otherwise); }
  float get(std::string_view key, float otherwise) const { return number(key, otherwise); }

 protected:
  Files::Values values_;

 private:
  template <class N>
  N number(std::string_view key, N otherwise) const {
    N value = otherwise;
    return parseNumber(get(key, std::string()), value) ? value : otherwise;
  }
};

/// Where there is no such service: lines of KEY=VALUE in "remote_settings.txt" in the data folder.
class LocalRemoteSettings : public RemoteSettings {
 public:
  LocalRemoteSettings();
  void fetch() override;
};
