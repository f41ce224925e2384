#pragma once
// A cloud that drifts over the battlefield. When it has left the range, another one comes in on the left.
#include "engine/draw/sprite.hpp"

class CloudConverter;

class vBackCloud : public Component {
 public:
  CLASS(vBackCloud, Component)
  FIELD(Ref<Sprite>, sprite);
  UP(Ref<CloudConverter>, cloudconverter);
  STATE(float, speed) = 10;      ///< units a second
  STATE(float, xstart) = -1100;  ///< the range
  STATE(float, xend) = 1100;
  STATE(float, leftside) = 0;  ///< x of the cloud's left edge

  void createNewCloudAndDispose();
  void setColor(color);

  void start() override;
  void frame() override;

 private:
  void takeRange();
  float halfWidth() const;
  bool isReplacement = false;  // its look is given
};
