/*
 * On initialize(), takes the panel's present place as shown and one 200 units to its left as
 * hidden.
 */
#include "guidance/quests/gui_questsPanel.hpp"

REGISTER(gui_questsPanel)

void gui_questsPanel::initialize() {
  shown = object->localPos();
  hidden = shown - vec3{200, 0, 0};
}
