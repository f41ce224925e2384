#include "battle/views/stage/battleMainCamera.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/stage/Background.hpp"
#include "battle/views/stage/battleGuiCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/views/tower/vTowerGraphics.hpp"
#include "battle/weapons/strikes/victor_gun.hpp"
#include "shell/Utilities.hpp"

REGISTER(battleMainCamera)

Background* battleMainCamera::background() {
  return Main_Battle::self ? Main_Battle::self->background.get() : nullptr;
}

void battleMainCamera::created() {
  self = this;
  home = object->pos();
}

void battleMainCamera::frame() {
  // Fitting puts it home, and Victor's strike waits for its flight back from the gun.
  bool isAway = isMoving() || zooming_cutscene || isAtVictorsGun();
  bool resized = fittedTo != Camera::pixels && !isAway;
  if (!camera_initialized || resized) fitToScreen();
  if (zooming_cutscene) holdCutScene();
  if (scaling_speed != 0) stepZoom();
  if (shaking) stepShake();
  if (single_wave_moving) stepSingleWave();
  if (supershot_moving) stepFlight();
  if (moving_to_top) stepRise();
  placeCamera();
}

void battleMainCamera::placeCamera() {
  placeSky();
  object->setPos({place.xy() + jitter + shiftOfZoom(), place.z});
  // A wide or far view reaches as far as Victor's gun, so all that stands there waits for the flight.
  if (auto gun = victor_gun::self) gun->object->setActive(isAtVictorsGun());
  auto scenery = background();
  if (!scenery) return;
  if (scenery->elsewhere) scenery->elsewhere->setActive(isAtVictorsGun());
  if (scenery->blur_victor_supershot) scenery->blur_victor_supershot->setActive(supershot_moving);
}

// --- fitting the view to the screen -----------------------------------------------------------------

void battleMainCamera::fitToScreen() {
  static constexpr float shiftBorder = 740, zeroPoint = 1200;  // for a view of the native width
  fittedTo = Camera::pixels;
  stopShaking();
  prepareCameraForPlatform();
  cam->layout();
  vec2 view{cam->view().w, cam->view().h};
  current_rectangle = {-view.x / 2, -view.y / 2, view.x, view.y};

  float wider = view.x / cam->native.x;
  single_wave_shift_border = shiftBorder * wider;
  log("Changed signle wave shift border " + toText(single_wave_shift_border));
  wPlatoon::basic_zero_point = wPlatoon::zeroPoint = zeroPoint * wider;
  log("Changed zeropoint " + toText(wPlatoon::zeroPoint));
  log("Shifting camera on " + toText(liftOfView()));

  int side = currentwaveposition();
  place = originalpos = startpos = anchorpos = home + vec3{0, liftOfView()};
  if (auto battle = Main_Battle::self) {
    battle->leftBound = {startpos.x - view.x / 2, startpos.y - view.y / 2};
    battle->rightBound = {-battle->leftBound.x, battle->leftBound.y};
    if (auto scenery = background(); scenery && scenery->cloud_converter) {
      scenery->cloud_converter->xleft = battle->leftBound.x - 300;
      scenery->cloud_converter->xright = battle->rightBound.x + 200;
    }
  }
  camera_initialized = true;
  if (side != 0) moveToSingleWave(side);
}

void battleMainCamera::prepareCameraForPlatform() {
  static constexpr float phoneHeight = 1200, leastWidth = 2048;  // of the view, in units
  vec2 screen = Camera::pixels;
  calculated_scale = screen.y / cam->native.y;
  float scale = calculated_scale * 1.05f;
  if (Utilities::isMobile())
    scale = Utilities::isCellPhone() ? screen.y / phoneHeight : calculated_scale;
  else if (screen.x / scale < leastWidth)
    scale = screen.x / leastWidth;
  std::string preset = Utilities::isMobile() ? "mobile" : "pc";
  cam->setPreset(preset);
  cam->presets.at(0) = preset + " " + toText(scale);
}

/// The view's lower edge stays where it would be at the native height; on low screens a background may raise
/// it.
float battleMainCamera::liftOfView() const {
  float missing = cam->native.y - current_rectangle.h;
  auto scenery = background();
  bool raised = Utilities::isMobile() && missing > 0 && scenery &&
                scenery->back_bottom_camera_bound > -cam->native.y / 2;
  return raised ? scenery->back_bottom_camera_bound + current_rectangle.h / 2 : -missing / 2;
}

// --- zoom -------------------------------------------------------------------------------------------

void battleMainCamera::zoom(float target) {
  if (target == cam->zoom) return;
  scaling_speed = target > cam->zoom ? 1 : -1;
  target_zoom_factor = target;
}

vec2 battleMainCamera::shiftOfZoom() const {
  return vec2{current_rectangle.w, current_rectangle.h} * ((1 / cam->zoom - 1) / 2);
}

void battleMainCamera::startZoomingCutScene() {
  zooming_cutscene = true;
  zoom(0.4f);
  held = 0;
}

void battleMainCamera::holdCutScene() {
  if (scaling_speed == 0) held += world().dt;
  if (held < 3) return;
  zoom(1);
  held = 0;
}

void battleMainCamera::stepZoom() {
  cam->zoom += scaling_speed * world().dt;
  if ((target_zoom_factor - cam->zoom) * scaling_speed > 0) return;
  cam->zoom = target_zoom_factor;
  scaling_speed = 0;
  if (target_zoom_factor == 1) zooming_cutscene = false;
}

// --- shakes -----------------------------------------------------------------------------------------

void battleMainCamera::shake(vec3 startshift, float power, float time) {
  if (supershot_moving) return;
  place = originalpos;  // it cuts a turn short
  shaking = true;
  shaking_amplitude = power;
  shaking_time = time;
  shaking_time80percent = time / 2;
  shaking_fading = power / shaking_time80percent;
  held = 0;
  jitter = {};
  shaking_targetpos = startshift.xy();
  shaking_speed = shaking_targetpos * 20;
  if (shaking_targetpos == vec2{}) return;
  log("SHakingSpeed: " + toText(shaking_speed.x) + ", " + toText(shaking_speed.y));
  log("Magnitude: " + toText(shaking_targetpos.length()));
}

void battleMainCamera::stopShaking() {
  shaking = false;
  shaking_amplitude = shaking_time = shaking_fading = 0;
  jitter = shaking_targetpos = shaking_speed = {};
}

/// One frame at rest, then a jump to the next point, in whole units. The second half of the shake fades.
void battleMainCamera::stepShake() {
  static constexpr float shaking_mult = 1000;  // times the distance
  shaking_time -= world().dt;
  if (shaking_time <= 0) {
    stopShaking();
    return onCameraStopShakes();
  }
  if (shaking_time <= shaking_time80percent)
    shaking_amplitude = std::max(0.f, shaking_amplitude - shaking_fading * world().dt);

  if (shaking_speed == vec2{}) {
    auto chance = [&] { return std::trunc(Utilities::randomNumber(-shaking_amplitude, shaking_amplitude)); };
    float x = chance();
    shaking_targetpos = {x, chance()};
    shaking_speed = (shaking_targetpos - jitter) * shaking_mult;
    return;
  }
  auto approach = [](float& at, float& speed, float target) {
    at += speed * world().dt;
    if ((target - at) * speed > 0) return;
    at = target;
    speed = 0;
  };
  approach(jitter.x, shaking_speed.x, shaking_targetpos.x);
  approach(jitter.y, shaking_speed.y, shaking_targetpos.y);
}

// --- moves ------------------------------------------------------------------------------------------

/// One step along x. True on arrival.
bool battleMainCamera::travel(float speed, float goal) {
  place.x += speed * float(movingdir) * world().dt;
  bool arrived = (goal - place.x) * float(movingdir) <= 0;
  if (arrived) place.x = goal;
  return arrived;
}

/// It is endlessly far: it comes along, and no zoom makes it smaller. In a narrow view it is a little
/// smaller, so that its landmarks are seen whole and still stand out beside the tower.
void battleMainCamera::placeSky() {
  static constexpr float horizon = -414;
  static constexpr float deepest = 370;    // it sinks as the camera rises, until its foot is out of the view
  static constexpr float drawnFor = 2600;  // the width of the view on 16:9
  auto scenery = background();
  if (!scenery || !scenery->sky) return;
  vec3 at = scenery->sky_startpos;
  float size = std::sqrt(std::min(1.f, current_rectangle.w / drawnFor)) / cam->zoom;
  scenery->sky->setScale({size, size});
  float lift = horizon * (1 - size) + std::max(0.f, place.y - startpos.y - deepest);
  scenery->sky->setLocalPos({at.x + place.x - startpos.x + shiftOfZoom().x, at.y + lift, at.z});
}

void battleMainCamera::move_camera_to(vec2 finish) {
  log("Moving camera to or from supershot");
  stopShaking();
  supershot_moving = true;
  movingdir = finish.x >= place.x ? 1 : -1;
  originalpos.x = finishpos = finish.x;
}

void battleMainCamera::stepFlight() {
  static constexpr float supershot_speed = 15000;
  supershot_moving = !travel(supershot_speed, finishpos);
  if (!supershot_moving) onCameraMoved(movingdir);
}

void battleMainCamera::moveToSingleWave(int direction) {
  movingdir = direction;
  turnTo(startpos.x + single_wave_shift_border * float(direction));
}

void battleMainCamera::moveOutOfSingleWave() {
  movingdir = originalpos.x > startpos.x ? -1 : 1;
  turnTo(startpos.x);
}

void battleMainCamera::turnTo(float x) {
  stopShaking();
  single_wave_moving = true;
  setField(x - anchorpos.x);
  originalpos.x = anchorpos.x = x;
}

/// The visible field and the clouds' range go by the new view at once.
void battleMainCamera::setField(float shift) {
  if (auto battle = Main_Battle::self) {
    battle->leftBound.x += shift;
    battle->rightBound.x += shift;
  }
  if (auto scenery = background(); scenery && scenery->cloud_converter) {
    scenery->cloud_converter->xleft += shift;
    scenery->cloud_converter->xright += shift;
  }
}

void battleMainCamera::stepSingleWave() {
  static constexpr float speed = 4000;
  single_wave_moving = !travel(speed, originalpos.x);
  auto interface = Main_Battle::self ? Main_Battle::self->uicontrol : nullptr;
  if (interface && interface->guicamera) {
    auto* camera = interface->guicamera->object;
    camera->setLocalPos({place.x, camera->localPos().y, camera->localPos().z});
  }
  if (single_wave_moving) return;
  current_camera_status = statusOf(currentwaveposition());
  if (interface) interface->updateGuiPosition();
}

void battleMainCamera::stepRise() {
  place.y += 100 * world().dt;
  auto& drones = *Main_Battle::self->towerView->tower_graphics->drones_view;
  if (drones.top_drones_edge->pos().y < top_y_border()) moving_to_top = false;
}

void battleMainCamera::initializeStartGameParameters() {
  stopShaking();
  supershot_moving = moving_to_top = zooming_cutscene = false;
  scaling_speed = 0;
  cam->zoom = 1;
  moveOutOfSingleWave();
  place = originalpos = anchorpos = startpos;
  stepSingleWave();
  placeCamera();
}

// --- where it looks ---------------------------------------------------------------------------------

float battleMainCamera::top_y_border() const { return bottom_y_border() + current_rectangle.h; }
float battleMainCamera::bottom_y_border() const { return place.y + current_rectangle.y; }

int battleMainCamera::currentwaveposition() const {
  return anchorpos.x > startpos.x ? 1 : anchorpos.x < startpos.x ? -1 : 0;
}
