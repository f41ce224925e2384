#pragma once
// A cloud that rushes past Hortense while she falls or rises.
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class loadingBackCloud : public Component {
 public:
  CLASS(loadingBackCloud, Component)
  UP(Ref<Sprite>, picture);
  FIELD(float, speed) = 20;   ///< units a second; drawn anew when the cloud starts
  FIELD(float, yend) = 1200;  ///< it has passed when it is wholly beyond this height
  FIELD(float, ystart) = -1800;
  FIELD(int, speed_mult) = 1;  ///< 1 rises, -1 falls
  STATE(float, xstart) = 0;
  STATE(bool, onDelete) = false;  ///< it has passed and waits for its successor
  STATE(color, thiscolor);

  void setColor(color);
  /// Another cloud, about to come into view.
  void initializeNewCloud(float xpos, color clr);

  void start() override;
  void frame() override;

 private:
  float halfHeight() const;
};
