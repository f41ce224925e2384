#pragma once
// A bubble over a building. It belongs to the interface, so it keeps its size, but follows its parent in the
// town.
#include "engine/anim/tween.hpp"
#include "shell/input/MouseInteractive.hpp"

class zn_Building;

class gui_BuildingIcon : public MouseInteractiveColls {
 public:
  CLASS(gui_BuildingIcon, MouseInteractiveColls)
  FIELD(Ref<Sprite>, iconsprite);
  FIELD(Ref<Sprite>, iconback);
  FIELD(Ref<Tween>, unable_tween);  ///< optional
  STATE(Ref<zn_Building>, building);
  STATE(vec3, start_localpos);  ///< as authored, in the parent's space

  void initialize(zn_Building*);
  /// Onto the spot of the screen where this point of its parent is seen.
  void relocate(vec3 pos);
  void rescale();

  bool shown() const { return object->active(); }
  void show(bool on = true) { object->setActive(on); }
  void hide() { show(false); }
  void showUnableToCollectTween();

  void onEnable() override;
  void frame() override;

 private:
  vec2 basic_scale;
};

/// Of what the interface shows over the town.
float iconScaleOverTown();
