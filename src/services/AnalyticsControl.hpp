/*
 * Offers the game one place to report to, with methods that take their arguments and do nothing.
 * Those with a result return false, and the others have empty bodies. Callers reach the component
 * through the static self.
 */
#pragma once
// Reports to the analytics services.
#include <variant>

#include "engine/engine.hpp"

using ReportParameters = std::map<std::string, std::variant<bool, int, float, double, std::string>>;

class AnalyticsControl : public Component {
 public:
  CLASS(AnalyticsControl, Component)
  STATIC(Ref<AnalyticsControl>, self);

  // None of these methods is virtual, so a call through self runs the bodies here even on an
  // object of a derived class.
  bool ReportCustomEvent(std::string_view, const ReportParameters&) { return false; }
  /// With the charges of the three strikes and the three permanent bonuses.
  bool ReportLevelStart(int, std::string_view, int, int, int, bool, bool, bool) { return false; }
  bool ReportLevelFail(int, std::string_view, double /*seconds*/) { return false; }
  bool ReportLevelComplete(int, std::string_view, double /*seconds*/) { return false; }
  bool ReportLevelQuit(int, std::string_view) { return false; }
  void ReportCensusProgressionEvent(std::string_view, std::string_view, std::string_view, std::string_view, int) {}
  void ReportCensusResourceSink(std::string_view, float, std::string_view, std::string_view) {}
  void ReportCensusResourceSource(std::string_view, float, std::string_view, std::string_view) {}
};
