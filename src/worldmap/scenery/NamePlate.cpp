/*
 * Refits the plate's width whenever the label's text differs from the text last fitted.
 */
#include "worldmap/scenery/NamePlate.hpp"

REGISTER(NamePlate)

void NamePlate::lateFrame() {
  if (!label_ || label_->text == fitted_) return;
  fitted_ = label_->text;
  plate->size = {label_->textSize().x + 2 * margin, plate->extent().y};
}
