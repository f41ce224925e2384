#pragma once
// A number that rises from a hit and fades, or a few words.
#include "engine/draw/label.hpp"

class gui_battleDamageNumber : public Component {
 public:
  CLASS(gui_battleDamageNumber, Component)
  enum Kind { usual, armor, critical, superweapon, laser, weakpoint, burning, add_steam, answer };
  FIELD(Ref<Label>, text);
  FIELD(std::vector<color>, colors);  ///< by kind
  FIELD(std::vector<float>, fonts);

  /// Shows one over a point of the battlefield.
  static void show(Kind, const std::string& words, vec3 world);
  /// The same at a point of the interface itself.
  static void showOnInterface(Kind, const std::string& words, vec3 point);

  Rect room() const;  ///< on the interface, with a gap to its neighbours

  void frame() override;

 private:
  void makeReadable();  ///< stays longer, in the picture, and in place of the last one
  void findRoom();
  void clearRoom();  ///< who is still in its way goes
  bool touches(const gui_battleDamageNumber&) const;
  float life_ = 1;  // seconds left; it fades in the last one
  vec2 size_;       // measured once: each new number asks all the others
};
