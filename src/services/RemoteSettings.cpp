/*
 * Looks settings up in a map that is filled from a text file, at construction and again at each
 * fetch.
 */
#include "services/RemoteSettings.hpp"

std::string RemoteSettings::get(std::string_view key, const std::string& otherwise) const {
  auto found = values_.find(key);
  return found == values_.end() ? otherwise : found->second;
}

static std::string file() { return Files::data() + "/remote_settings.txt"; }

LocalRemoteSettings::LocalRemoteSettings() { values_ = Files::readValues(file()); }

void LocalRemoteSettings::fetch() {
  auto now = Files::readValues(file());
  bool changed = now != values_;
  values_ = std::move(now);
  // The new values are already in place, so code run by this call can read them.
  if (changed) Updated();
  Completed(false, changed, values_.empty() ? 404 : 200);
}
