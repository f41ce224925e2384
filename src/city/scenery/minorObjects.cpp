/*
 * Animates small objects of the scene, each from its own start and frame methods. The mission
 * button goes from hidden through growing to ready, and a tap counts only in the last state.
 */
#include "city/scenery/minorObjects.hpp"

#include "city/zn_GameControl.hpp"
#include "shell/Utilities.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(zone_base_ray_rndstart)
REGISTER(zn_MissionButton)
REGISTER(zn_ZondInHand)
REGISTER(crCloudView)

void zone_base_ray_rndstart::start() {
  thisAnimator->play("level_baselight_ani", Utilities::randomNumber(0, 1));
}

void zn_MissionButton::start() {
  MouseInteractiveColls::start();
  onClick.add(this, &zn_MissionButton::onTap);
}

void zn_MissionButton::showAnim() {
  // A button begins as `Ready`, so it has to be hidden before it can grow.
  if (showstate != Hidden) return;
  showstate = Growing;
  anim->play("towerGrow");
}

void zn_MissionButton::hide() {
  showstate = Hidden;
  anim->play("towerIdleNulled");
}

void zn_MissionButton::frame() {
  MouseInteractiveColls::frame();
  if (showstate != Growing || anim->frameIndex() < anim->frameCount() - 1) return;
  showstate = Ready;
  anim->play("towerIdle");
}

void zn_MissionButton::onTap(MouseInteractive*) {
  if (showstate == Ready) zn_ScreensControl::self->showBriefieng(nullptr);
}

void zn_ZondInHand::initialize(int p) {
  kind = p;
  object->get<Sprite>()->set(p == 2 ? "zond_geo" : "zond_clouds");
}

void crCloudView::start() { speed = Utilities::randomNumber(10, 30); }

void crCloudView::frame() {
  if (zn_GameControl::self->gamestate != driftingState) return;
  vec3 at = object->localPos();
  // Past `xend` the cloud jumps back to `xstart`. By default that is a way of 2200 units, or 110
  // seconds at a speed of 20.
  at.x = at.x > xend ? xstart : at.x + speed * world().dt;
  object->setLocalPos(at);
}
