#pragma once
// A factory on the map, and the plank above it that shows what it makes.
#include "engine/anim/tween.hpp"
#include "shell/input/MouseInteractive.hpp"

class LevelManager;
class descr_Item;
class descr_Plant;
class gm_Factory;
class gm_roadNode;
class loc_StaticText;
class sav_GMFactory;

class gm_FactoryAdditionalInfo : public MouseInteractiveColls {
 public:
  CLASS(gm_FactoryAdditionalInfo, MouseInteractiveColls)
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<Sprite>, ring);  ///< its colour tells the factory's state
  FIELD(Ref<TweenAlpha>, tween);
  FIELD(Ref<TweenScale>, scaletween);
  FIELD(color, color_normal);
  FIELD(color, color_occupied) = {1, 0, 0, 1};
  FIELD(color, color_production) = {0, 1, 1, 1};
  STATE(Ref<gm_Factory>, factory);
  STATE(bool, scaling_effect) = false;  ///< it bounces
  STATE(int, scale_bounce_count) = 0;

  void initialize(gm_Factory*);
  void show() { setShown(true); }
  void hide() { setShown(false); }
  bool shown() const { return object->alpha() == tween->to; }
  bool hidden() const { return object->alpha() == tween->from; }
  bool isShownOrShowing() const { return wanted_; }
  bool isHiddenOrHiding() const { return !wanted_; }
  void showScaleEffect();  ///< grows and shrinks three times
  void setLocalPosition(vec3 place) { object->setLocalPos(place); }

  void frame() override;

 private:
  void setShown(bool);
  void onScaleTween();
  void onTap(MouseInteractive*);
  bool wanted_ = false;
};

class gm_Factory : public MouseInteractiveColls {
 public:
  CLASS(gm_Factory, MouseInteractiveColls)
  FIELD(Ref<Sprite>, sprite);
  FIELD(std::string, sprite_free);
  FIELD(std::string, sprite_occupied);
  FIELD(Ref<loc_StaticText>, owner_label);
  FIELD(Ref<Object>, owner_title);
  FIELD(Ref<Sprite>, selecting_effect);       ///< shown while it is pressed
  FIELD(Ref<Sprite>, selecting_effect_luch);  ///< the light in it
  FIELD(int, resource_type) = 0;              ///< whose icon its price shows

  // --- by the map's builder
  STATE(int, id) = 0;  ///< within its zone
  STATE(int, zone) = 0;
  STATE(int, random_point_id) = 0;  ///< the raid point that guards it
  STATE(std::string, plant_name);
  STATE(Ref<gm_FactoryAdditionalInfo>, additional_info_plank);
  STATE(Ref<gm_roadNode>, curnode);

  STATE(bool, TUTORIAL_BLOCK) = false;
  STATE(Ref<LevelManager>, factory_mission);  ///< none when it has no guard
  STATE(Ptr<descr_Plant>, description);
  STATE(Ptr<descr_Item>, item);        ///< what it makes
  STATE(Ptr<descr_Item>, baseItem);    ///< what that takes; may be none
  STATE(double, time_for_work) = 100;  ///< seconds between two claims
  STATE(Ptr<sav_GMFactory>, save);     ///< none while its zone is closed

  void initialize(int zoneNumber);
  void initilizeFromSave(const Ptr<sav_GMFactory>&);
  bool isConquered() const;
  double secondsAtWork() const;  ///< since the last claim
  bool isWorking() const { return secondsAtWork() < time_for_work; }
  void showAdditionalScaleEffect();
  void deselect(bool noAnimation);

  void onTapMission(MouseInteractive* = nullptr);
  void frame() override;

 private:
  void onDownFactory(MouseInteractive*);
  void onUpFactory(MouseInteractive*) { deselect(false); }
  void fadeHighlight();
  void followInfoToggle();

  bool initialized = false, deselect_animation = false;
  vec2 base_select_scale;
  color select_color, select_luch_color;
};
