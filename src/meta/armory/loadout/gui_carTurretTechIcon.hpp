#pragma once
// The small sign of a researched tech on a cannon's cell.
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class pi_CannonGlobal;

class gui_carTurretTechIcon : public Component {
 public:
  CLASS(gui_carTurretTechIcon, Component)
  UP(Ref<Sprite>, picture);

  void show() { object->setActive(true); }
  void hide() { object->setActive(false); }
  void loadSprite(std::string name) { picture->set(std::move(name)); }
};

/// The cannon's small techs in the order of research, while the icons last. Without a cannon all are hidden.
void showTechIcons(const std::vector<Ref<gui_carTurretTechIcon>>&, const pi_CannonGlobal*);
