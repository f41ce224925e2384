/*
 * Places, fades and turns the picture of a vehicle after its model. Gradual turning goes in steps
 * with a pause between them, which waitForTurn counts down and turnTo starts anew. A vehicle that
 * has faded out may skip the steps.
 */
#include "worldmap/trains/views/gm_Vehicle.hpp"

#include "engine/core/text.hpp"
#include "gamedata/Constants.hpp"
#include "shell/SpriteToAlpha.hpp"
#include "worldmap/trains/models/gm_TrainObject.hpp"

REGISTER(gm_Vehicle)

void gm_Vehicle::created() {
  boxCollider = object->get<BoxCollider>();
  showAngle(0);
}

void gm_Vehicle::setLocalPosition(vec2 place) { object->setLocalPos({place, vehicleZ}); }

void gm_Vehicle::setSeen(bool seen) {
  seen ? alphatween->show() : alphatween->hide();
  boxCollider->setEnabled(seen);
}

bool gm_Vehicle::isInAlpha() const { return alphatween->invisible(); }

void gm_Vehicle::park() {
  setLocalPosition({0, 10000});
  setSeen(false);
  // Comes before clearRotations, which resets the angle only of an invisible picture.
  alphatween->hideImmediately();
  clearRotations();
}

void gm_Vehicle::clearRotations() {
  rotation_counter = 0;
  if (isInAlpha()) showAngle(0);  // one that still fades keeps its picture
}

bool gm_Vehicle::turnsAtOnce(const gm_TrainObject& model) const {
  if (isInAlpha()) return true;
  return !model.inside_of_city && model.onPath(model.curposition) &&
         model.waypoint(model.curposition).roadpart->bordering_part;
}

void gm_Vehicle::turnTo(const gm_TrainObject& model, bool instant) {
  if (model.sprite_name.empty()) return;
  int target = model.signedAngle();
  if (target != curtrainangle) {
    if (!instant && rotation_counter > 0) return;
    // At most 5 degrees a step, since there is a picture for each 5: from 0 to 20 it shows 5, 10,
    // 15, 20.
    showAngle(instant ? target : std::clamp(target, curtrainangle - 5, curtrainangle + 5));
    // In whole numbers: a fast train turns in every frame.
    int slowness = 10 / Constants::TRAIN_SPEED;
    rotation_counter = Constants::TRAIN_ROTATION_COUNTER_BASIC_VALUE * float(slowness);
  }
  vec2 mirror{float(model.side_x), 1};
  if (sprite->object->scale() != mirror) sprite->object->setScale(mirror);
}

void gm_Vehicle::showAngle(int angle) {
  curtrainangle = angle;
  // 45 becomes "45u", -45 becomes "45d", and 0 has no letter.
  sprite->set(nameprefix + toText(std::abs(angle)) + (angle > 0 ? "u" : angle < 0 ? "d" : ""));
}
