#pragma once
// An outside service that hears what players do. The game reports to three of them.
#include <variant>

#include "engine/engine.hpp"

using ReportValue = std::variant<bool, int, float, double, std::string>;
using ReportParameters = std::map<std::string, ReportValue>;

std::string textOf(const ReportValue&);

class AnalyticsService {
 public:
  virtual ~AnalyticsService() = default;
  /// The game is in front again. A service that isn't up yet starts first.
  virtual void activate() {}
  /// `kind` is "custom" for events that only the game knows, else one of the service's own. False when the
  /// event is turned down.
  virtual bool send(std::string_view kind, std::string_view name, const ReportParameters&) = 0;
};

/// Where there is no such service: developers find the events in "analytics.txt" in the data folder.
class LocalAnalytics : public AnalyticsService {
 public:
  explicit LocalAnalytics(std::string service) : service_(std::move(service)) {}
  void activate() override { send("activate", "", {}); }
  bool send(std::string_view kind, std::string_view name, const ReportParameters&) override;

 private:
  std::string service_;
};
