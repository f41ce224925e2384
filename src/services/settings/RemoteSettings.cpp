/*
 * Looks values up as text, and re-reads the local file on fetch; the constructor reads it without
 * raising events.
 */
#include "services/settings/RemoteSettings.hpp"

std::string RemoteSettings::get(std::string_view key, const std::string& otherwise) const {
  auto found = values_.find(key);
  return found == values_.end() ? otherwise : found->second;
}

static std::string operatorsFile() { return Files::data() + "/remote_settings.txt"; }

LocalRemoteSettings::LocalRemoteSettings() { values_ = Files::readValues(operatorsFile()); }

void LocalRemoteSettings::fetch() {
  auto now = Files::readValues(operatorsFile());
  bool changed = now != values_;
  // Stored before the events, so that listeners to Updated already read the new values.
  values_ = std::move(now);
  if (changed) Updated();
  // A missing or empty set of values is reported as 404.
  Completed(false, changed, values_.empty() ? 404 : 200);
}
