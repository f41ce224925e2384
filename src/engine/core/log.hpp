#pragma once
// The game's log: standard error, the listeners, and for tests a record of what was written.
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/event.hpp"

namespace eng {

class Log {
 public:
  struct Entry {
    std::string text;
    bool error;
  };

  void write(std::string_view text, bool error);
  /// Errors that come every frame are written once.
  void writeOnce(std::string_view text);

  /// Called with every line; what a listener logs itself does not come back to it.
  Event<const std::string&, bool> onLine;
  bool quiet = false;    ///< keep all lines from standard error
  bool verbose = false;  ///< ordinary lines go there too, not only errors

  const std::vector<Entry>& recent() const { return recent_; }
  int errors() const { return errors_; }  ///< all since `clear`, however long ago
  bool has(std::string_view part) const;
  void clear();

 private:
  std::vector<Entry> recent_;  // the last few thousand
  std::vector<std::string> once_;
  int errors_ = 0;
  bool telling_ = false;
};

Log& theLog();

inline void log(std::string_view text) { theLog().write(text, false); }
inline void logError(std::string_view text) { theLog().write(text, true); }

}  // namespace eng
