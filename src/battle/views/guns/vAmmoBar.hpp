#pragma once
// The bars over a gun, its rounds and its steam, and the arrow that turns while it reloads.
#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class TowerCell;

class vAmmoBar : public Component {
 public:
  CLASS(vAmmoBar, Component)
  FIELD(Ref<Sprite>, sprite_bar);
  FIELD(Ref<Sprite>, sprite_steam_bar);
  FIELD(Ref<TweenAlpha>, alpha_controller_bar);  ///< fades both in and out
  FIELD(Ref<TweenAlpha>, alpha_steam_bar);       ///< fades the steam alone
  FIELD(Ref<Object>, reload_arrow);
  STATE(bool, visible) = false;
  STATE(bool, steam_visible) = false;

  void created() override { alpha_controller_bar->setProgress(0); }  // unseen until its gun stands
  void redraw(float current, float maximum);
  void redrawSteam(float current, float maximum);
  void show(const TowerCell&);  ///< where the bars stand for a gun in this cell
  void hide();
  /// Once a step while the gun reloads, clockwise for one that faces right.
  void turnReloadArrow(int side, float speedmult);
};
