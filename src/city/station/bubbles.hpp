#pragma once
// What rises and fades where something was collected. The interface makes them, queues them and lets them go.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class descr_Cannon;
class descr_Item;

class gui_TrainStationBubble : public Component {
 public:
  CLASS(gui_TrainStationBubble, Component)
  FIELD(float, speedy) = 50;  ///< units a second
  UP(Ref<Tween>, tweenalpha);
  STATE(bool, running) = false;

  /// `pos` is a point of the world as the camera of `baseobj` sees it.
  void setStartPosition(vec3 pos, const Object* baseobj);
  void deactivate() { object->setActive(false); }
  void runAnimation();
  void rescale();
  void onFinishAlpha() { Dispose(); }
  ACTION(onFinishAlpha)
  void Dispose() { world().destroy(object); }

  void frame() override;

 private:
  /// Back to its start, wherever the town has taken that.
  void relocate();
  vec2 basic_scale{1, 1};
  vec3 start_localpos;  // in the town
  vec3 last_backmap_maincamera_position;
};

/// Template "trainstation_details_bubble".
class gui_TrainStationDetailsBubble : public gui_TrainStationBubble {
 public:
  CLASS(gui_TrainStationDetailsBubble, gui_TrainStationBubble)
  FIELD(Ref<Sprite>, icon);
  void initialize(const Ptr<descr_Item>&);
};

/// Template "trainstation_etherium_numbers".
class gui_TrainStationEtheriumNumbers : public gui_TrainStationBubble {
 public:
  CLASS(gui_TrainStationEtheriumNumbers, gui_TrainStationBubble)
  FIELD(Ref<Label>, etherium_text);
  FIELD(color, color_etherium);
  FIELD(color, color_gold);
  void initialize(int etherium, bool isEtherium);
};

/// Template "trainstation_gun_bubble".
class gui_TrainStationGunIcon : public gui_TrainStationBubble {
 public:
  CLASS(gui_TrainStationGunIcon, gui_TrainStationBubble)
  FIELD(Ref<Object>, container);
  FIELD(float, max_turret_width) = 140;
  STATE(Ref<Sprite>, current_turret);
  void initialize(const Ptr<descr_Cannon>&);
};
