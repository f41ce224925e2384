#pragma once
// Reports to the analytics services.
#include <variant>

#include "engine/engine.hpp"

using ReportParameters = std::map<std::string, std::variant<bool, int, float, double, std::string>>;

class AnalyticsControl : public Component {
 public:
  CLASS(AnalyticsControl, Component)
  STATIC(Ref<AnalyticsControl>, self);

  bool ReportCustomEvent(std::string_view, const ReportParameters&) { return false; }
  void ReportCensusResourceSource(std::string_view, float, std::string_view, std::string_view) {}
};
