#include "windows/interface/tooltips/gui_ToolTipSpeedUp.hpp"

#include "city/zn_Level.hpp"
#include "guidance/tutorial/TutorialControl.hpp"

// PENDING hud
bool gui_ToolTipSpeedUp::isBeingTaught() {
  auto tutorial =
      zn_Level::TUTORIAL_MODE && TutorialControl::self ? TutorialControl::self->current_tutorial : nullptr;
  return tutorial && tutorial->isSpeedUpConfirmTutorial();
}
