/*
 * Writes report values as text and, when Utilities::isDebug is set, appends each event to a file
 * as one line, such as "engine level_quit 12 name=Harbour".
 */
#include "services/reports/AnalyticsService.hpp"

#include <fstream>

#include "shell/Utilities.hpp"

std::string textOf(const ReportValue& value) {
  return std::visit(
      [](auto& known) -> std::string {
        using T = std::decay_t<decltype(known)>;
        // Strings and bools are picked out first, so that a bool reads "true" and not as a number.
        if constexpr (std::is_same_v<T, std::string>)
          return known;
        else if constexpr (std::is_same_v<T, bool>)
          return known ? "true" : "false";
        else
          return toText(known);
      },
      value);
}

bool LocalAnalytics::send(std::string_view kind, std::string_view name, const ReportParameters& parameters) {
  // Otherwise the event counts as accepted though nothing is written.
  if (!Utilities::isDebug) return true;
  std::ofstream file(Files::data() + "/analytics.txt", std::ios::app);
  file << service_ << ' ' << kind << ' ' << name;
  for (auto& [key, value] : parameters) file << ' ' << key << '=' << textOf(value);
  file << '\n';
  return bool(file);
}
