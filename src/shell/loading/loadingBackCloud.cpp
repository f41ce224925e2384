/*
 * Moves a cloud along y at a random speed until its trailing edge passes yend, or -yend on the way
 * down. It then stops and raises onDelete; LoadingPanel replaces it, handing xstart and thiscolor
 * to the successor.
 */
#include "shell/loading/loadingBackCloud.hpp"

#include "shell/Utilities.hpp"

REGISTER(loadingBackCloud)

float loadingBackCloud::halfHeight() const { return picture->extent().y * std::abs(object->scale().y) / 2; }

void loadingBackCloud::setColor(color clr) { thiscolor = picture->tint = clr; }

void loadingBackCloud::initializeNewCloud(float xpos, color clr) {
  picture->set("carrcloud_" + std::to_string(Utilities::randomInt(1, 4)));
  if (Utilities::randBool()) object->setScale({-5, 5});
  // Needs the picture and scale set above for the height. With a half height of 200, a rising
  // cloud begins at -2000 and a falling one at 2000, both with the leading edge 1800 from the
  // middle.
  object->setLocalPos({xpos, (ystart - halfHeight()) * float(speed_mult), 17});
  setColor(clr);
}

void loadingBackCloud::start() {
  xstart = object->localPos().x;
  onDelete = false;
  speed = Utilities::randomNumber(5000, 5500) * (speed_mult < 1 ? -1.f : 1.f);
  thiscolor = picture->tint;
}

void loadingBackCloud::frame() {
  if (onDelete) return;
  vec3 at = object->localPos();
  at.y += speed * world().dt;
  object->setLocalPos(at);
  onDelete = speed_mult == 1 ? at.y - halfHeight() >= yend : at.y + halfHeight() <= -yend;
}
