#pragma once
// The camera on the battlefield: shakes, turns to one side, flies, zooms, and rises as the tower leaves.
#include "engine/draw/camera.hpp"

class Background;

/// Its place adds up from where it stands, the shake, and the zoom, which keeps the view's left and lower
/// edge.
class battleMainCamera : public Component {
 public:
  CLASS(battleMainCamera, Component)
  enum BATTLE_CAMERA_POSITION_STATUS : int { CENTER, SINGLE_WAVE_RIGHT, SINGLE_WAVE_LEFT };
  static constexpr int stepOrder = -100;
  /// Of a view to that side: -1 left, 0 centre, 1 right.
  static constexpr BATTLE_CAMERA_POSITION_STATUS statusOf(int side) {
    return side == 0 ? CENTER : side > 0 ? SINGLE_WAVE_RIGHT : SINGLE_WAVE_LEFT;
  }

  STATIC(Ref<battleMainCamera>, self);
  STATIC(float, single_wave_shift_border) = 740;  ///< how far it turns to a side

  FIELD(Ref<Camera>, cam);             ///< on the same object; has the presets "mobile" and "pc"
  Rect current_rectangle;              ///< the view without zoom, from the camera's place
  STATE(float, calculated_scale) = 1;  ///< pixels of the screen's height to those the game was drawn for
  STATE(vec3, originalpos);            ///< where it rests, or will when its move has ended
  STATE(vec3, startpos);               ///< the centre
  STATE(vec3, anchorpos);              ///< rest of the present side; windows are placed here
  STATE(BATTLE_CAMERA_POSITION_STATUS, current_camera_status) = CENTER;  ///< changes when a move has ended
  STATE(bool, camera_initialized) = false;
  STATE(bool, shaking) = false;
  STATE(bool, single_wave_moving) = false;
  STATE(bool, supershot_moving) = false;
  STATE(bool, moving_to_top) = false;  ///< rises until it sees the tower's balloons
  STATE(bool, zooming_cutscene) = false;

  Event<int> onCameraMoved;  ///< a flight has ended; 1 went right, -1 left
  Event<> onCameraStopShakes;

  void shake(float power, float time) { shake({}, power, time); }
  void shake(vec3 startshift, float power, float time);  ///< first jerks to this side
  void stopShaking();
  void move_camera_to(vec2 finish);
  void moveToSingleWave(int direction);  ///< -1 left, 1 right; the visible field moves at once
  void moveOutOfSingleWave();
  void zoom(float target);
  void startZoomingCutScene();           ///< out, some seconds of a view over the whole field, and back
  void initializeStartGameParameters();  ///< for a restart: back to the centre

  float top_y_border() const;  ///< upper edge of the view
  float bottom_y_border() const;
  int currentwaveposition() const;  ///< -1 left, 0 centre, 1 right
  bool isAtRest() const { return place == originalpos; }
  bool isMoving() const { return single_wave_moving || supershot_moving || moving_to_top; }
  bool isAtVictorsGun() const { return supershot_moving || originalpos.x != anchorpos.x; }  ///< or on its way

  void created() override;
  void frame() override;

 private:
  // --- fitting the view to the screen
  void fitToScreen();
  void prepareCameraForPlatform();
  float liftOfView() const;
  void setField(float shift);

  // --- the parts of a frame
  void holdCutScene();
  void stepZoom();
  void stepShake();
  void stepSingleWave();
  void stepFlight();
  void stepRise();

  void turnTo(float x);
  bool travel(float speed, float goal);
  vec2 shiftOfZoom() const;
  void placeSky();
  void placeCamera();
  static Background* background();

  vec3 home;          // as authored
  vec2 fittedTo;      // size of the screen in pixels
  vec3 place;         // without shake and zoom
  int movingdir = 1;  // of the present move
  float finishpos = 0;

  vec2 jitter, shaking_targetpos, shaking_speed;        // from `place`; the speed in units a second
  float shaking_amplitude = 0, shaking_time = 0;        // what is left of them
  float shaking_time80percent = 0, shaking_fading = 0;  // from this time left on it fades by so much a second

  float scaling_speed = 0;  // -1, 0 or 1: change of the zoom factor a second
  float target_zoom_factor = 1;
  float held = 0;  // seconds of the cut scene's far view
};
