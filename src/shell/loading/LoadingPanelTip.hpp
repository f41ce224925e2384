#pragma once
// A piece of advice on the loading panel.
#include "engine/engine.hpp"

class loc_DynamicText;

class LoadingPanelTip : public Component {
 public:
  CLASS(LoadingPanelTip, Component)
  static constexpr float TIP_LIFE_TIME = 10;  ///< seconds
  static constexpr int TIP_COUNT = 15;        ///< never reached
  FIELD(Ref<loc_DynamicText>, label);
  STATE(int, curnumber) = -1;
  STATE(int, oldcurnumber) = -1;
  STATE(float, counter) = 0;

  void onEnable() override { choose(); }
  void frame() override;

 private:
  void choose();
};
