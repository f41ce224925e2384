#pragma once
// The glow of a gun whose super shot is charged.
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class vMegaShotEffect : public Component {
 public:
  CLASS(vMegaShotEffect, Component)
  FIELD(color, color_standart);
  FIELD(color, color_selected);     ///< while the player may aim it
  FIELD(Ref<Sprite>, sprite);       ///< around the gun
  FIELD(Ref<Sprite>, sprite_base);  ///< on the deck

  void setColor(color c) { sprite->tint = sprite_base->tint = c; }
};
