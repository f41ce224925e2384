/*
 * Picks a tip on enabling and another after ten seconds, redrawing until the number differs from
 * the last one.
 */
#include "shell/loading/LoadingPanelTip.hpp"

#include "shell/Utilities.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(LoadingPanelTip)

void LoadingPanelTip::choose() {
  // Equal numbers make the loop draw at least once.
  oldcurnumber = curnumber;
  while (curnumber == oldcurnumber) curnumber = Utilities::randomInt(1, float(TIP_COUNT));
  label->initialize("loadingtip" + std::to_string(curnumber));
  counter = 0;
}

void LoadingPanelTip::frame() {
  counter += world().dt;
  if (counter >= TIP_LIFE_TIME) choose();
}
