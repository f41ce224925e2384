#pragma once
// A number that rises from a hit and fades.
#include "engine/draw/label.hpp"

class gui_battleDamageNumber : public Component {
 public:
  CLASS(gui_battleDamageNumber, Component)
  enum Kind { usual, armor, critical, superweapon, laser, weakpoint, burning, add_steam };
  FIELD(Ref<Label>, text);
  FIELD(std::vector<color>, colors);  ///< by kind
  FIELD(std::vector<float>, fonts);

  /// Shows one over a point of the battlefield.
  static void show(Kind, const std::string& amount, vec3 world);
  /// The same at a point of the interface itself.
  static void showOnInterface(Kind, const std::string& amount, vec3 point);

  void frame() override;
};
