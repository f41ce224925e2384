#pragma once
// Port Tallow on the map: a tap on it leads back into the city.
#include "shell/input/MouseInteractive.hpp"

class gm_UserBase : public MouseInteractiveColls {
 public:
  CLASS(gm_UserBase, MouseInteractiveColls)
  void onClickBase(MouseInteractive*);
  void created() override { onClick.add(this, &gm_UserBase::onClickBase); }
};
