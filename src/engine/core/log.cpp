/*
 * Records the written lines, prints them to standard error as the switches allow and passes them
 * to the listeners.
 */
#include "engine/core/log.hpp"

#include <algorithm>
#include <cstdio>

namespace eng {

static constexpr size_t kept = 4000;

Log& theLog() {
  static auto& all = *new Log;
  return all;
}

void Log::write(std::string_view text, bool error) {
  // At 8000 entries the oldest 4000 go in one sweep, so most writes shift nothing.
  if (recent_.size() >= 2 * kept) recent_.erase(recent_.begin(), recent_.end() - kept);
  recent_.push_back({std::string(text), error});
  if (error) ++errors_;
  if (!quiet && (error || verbose))
    std::fprintf(stderr, "%s%.*s\n", error ? "error: " : "", int(text.size()), text.data());
  // A line logged by a listener is recorded and printed but stops here, or it could recurse
  // without end.
  if (telling_) return;
  telling_ = true;
  onLine(std::string(text), error);
  telling_ = false;
}

void Log::writeOnce(std::string_view text) {
  if (std::find(once_.begin(), once_.end(), text) != once_.end()) return;
  once_.emplace_back(text);
  write(text, true);
}

bool Log::has(std::string_view part) const {
  return std::any_of(recent_.begin(), recent_.end(),
                     [&](auto& e) { return e.text.find(part) != std::string::npos; });
}

void Log::clear() {
  recent_.clear();
  once_.clear();
  errors_ = 0;
}

}  // namespace eng
