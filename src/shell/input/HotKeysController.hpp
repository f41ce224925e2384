#pragma once
// Watches the keys that act as shortcuts and hands the one that was released to whatever has the player's
// attention.
#include "engine/engine.hpp"
#include "shell/input/HotKey.hpp"

class HotKeysController : public Component {
 public:
  CLASS(HotKeysController, Component)
  /// After everything else, so that a key which something else took doesn't count here.
  static constexpr int stepOrder = 1000;
  STATIC(Ref<HotKeysController>, self);
  /// In the order of detection: of several keys released together only the first one counts.
  static const std::vector<HotKey> hotkeys;

  void handleKeyStart(const HotKey&);
  void handleZone1Keys(const HotKey&);
  void handleGameKeys(const HotKey&);

  void created() override;
  void frame() override;
};
