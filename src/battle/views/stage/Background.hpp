#pragma once
// The landscape of a battle. Its scene is also the road into the battle: it loads music and battle, and
// survives.
#include "engine/engine.hpp"

/// The band of drifting clouds; they are its children.
class CloudConverter : public Component {
 public:
  CLASS(CloudConverter, Component)
  FIELD(float, top) = 929;
  FIELD(float, bottom) = -457;
  FIELD(float, xleft) = -1100;  ///< the camera sets and shifts these two
  FIELD(float, xright) = 1300;
  FIELD(std::vector<color>, colors);  ///< from below

  color getColor(float ypos) const;
};

/// Dust, snow or ash: all pictures of this object and below are light, and take the colour of the landscape's
/// ground.
class GroundDust : public Component {
 public:
  CLASS(GroundDust, Component)
  void start() override;
};

class Background : public Component {
 public:
  CLASS(Background, Component)
  FIELD(Ref<Object>, towershadow);
  FIELD(Ref<Object>, frontsegment);           ///< ground in front of the tower
  FIELD(Ref<Object>, blur_victor_supershot);  ///< while the camera flies
  FIELD(Ref<Object>, elsewhere);              ///< the valley of Victor's gun, while the camera is out there
  FIELD(Ref<Object>, sky);                    ///< dragged along by the camera
  FIELD(Ref<Object>, perm2_sprites);          ///< with the second permanent bonus
  FIELD(Ref<Object>, awake);                  ///< the Great Boiler, once the story is told
  FIELD(Ref<CloudConverter>, cloud_converter);
  FIELD(bool, scene_crossroad) = true;  ///< it leads on into the battle
  FIELD(const Sound*, ambient_sound) = nullptr;
  FIELD(color, dust);                             ///< what flies up from its ground
  FIELD(float, back_bottom_camera_bound) = -178;  ///< lowest edge of the view on low touch screens
  FIELD(float, battlefield_bot) = -100000;  ///< the band of ground units; equal values keep the usual one
  FIELD(float, battlefiled_top) = -100000;
  STATE(vec3, sky_startpos);
  STATE(bool, delete_on_next_frame) = false;

  void showPerm2Sprites();
  void wakeBoiler();
  /// The tower stands on its ground, or has not come yet.
  void showTowerGround(bool shadow, bool front);

  void start() override;
  void frame() override;

 private:
  void loadMusic();
  void loadBattle();
};
