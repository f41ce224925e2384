#pragma once
// Lets the operators tune offers and the sales of gem packs: remote values go into the tuning table.
#include "services/settings/RemoteSettings.hpp"

class RemoteSettingsController : public Component {
 public:
  CLASS(RemoteSettingsController, Component)
  STATIC(Ref<RemoteSettingsController>, self);
  STATE(double, starttime) = 0;  ///< of the sales

  std::unique_ptr<RemoteSettings> service;

  /// Midnight of a day written "yyyyMMdd"; throws when it is none.
  void calculateStartDate(const std::string& startdate);
  void parseSettings();
  void calculateSales6Settings(float cash6saletime);
  void calculateSales5Settings(float cash5saletime);
  void calculateSales4Settings(float cash4saletime);
  void RemoteSettings_Updated();
  void HandleRemoteSettings(bool wasUpdatedFromServer, bool settingsChanged, int serverResponse);

  void created() override;
  void start() override;
  void onFocus(bool focused) override;
};
