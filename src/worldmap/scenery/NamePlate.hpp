#pragma once
// A plate that is as wide as the name on it, in whatever language.
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"

class NamePlate : public Component {
 public:
  CLASS(NamePlate, Component)
  UP(Ref<Sprite>, plate);
  FIELD(float, margin) = 30;  ///< to either side of the text

  void start() override { label_ = object->getBelow<Label>(); }
  void lateFrame() override;

 private:
  Ref<Label> label_;
  std::string fitted_;
};
