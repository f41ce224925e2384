#pragma once
// What locomotive, wagons and ship look like: a picture in one of 37 directions that turns, fades, and can be
// tapped while it is seen.
#include "shell/input/MouseInteractive.hpp"

class SpriteToAlpha;
class gm_TrainObject;

class gm_Vehicle : public MouseInteractiveColls {
 public:
  CLASS(gm_Vehicle, MouseInteractiveColls)
  FIELD(std::string, nameprefix);  ///< of its pictures; "0", "5u" ... "90d" follow
  FIELD(Ref<Sprite>, sprite);      ///< on an object of its own, which is mirrored
  UP(Ref<SpriteToAlpha>, alphatween);

  virtual void setLocalPosition(vec2 place);
  virtual void setSeen(bool seen);  ///< fades
  bool isInAlpha() const;           ///< it has faded away
  /// Out of sight, with its turning forgotten.
  void park();
  void clearRotations();

  void created() override;

 protected:
  static constexpr float vehicleZ = -5;

  /// Shows the model's picture at once, or the next one on the way to it.
  void turnTo(const gm_TrainObject& model, bool instant);
  /// Where nobody sees it turn, or a new road begins, it takes its picture at once.
  bool turnsAtOnce(const gm_TrainObject& model) const;
  void waitForTurn() { rotation_counter -= world().dt; }

 private:
  void showAngle(int angle);

  float rotation_counter = 0;  // seconds until it may turn again
  int curtrainangle = 0;       // as shown; negative heading down
};
