/*
 * Shows or hides all of the listed titles in one call.
 */
#include "worldmap/scenery/gm_AdditionalGraphicController.hpp"

REGISTER(gm_AdditionalGraphicController)

void gm_AdditionalGraphicController::setTitlesForUnbindedCities(bool shown) {
  for (auto& title : title_back_unbinded) title->setActive(shown);
}
