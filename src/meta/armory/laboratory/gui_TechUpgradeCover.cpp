/*
 * Makes a research line for each family and shows the one that fits the selected gun. prepareVars
 * has to run before initialize, which picks from the lines made there. The lines read the gun back
 * from this cover, and their requests to begin research end in startLabWork.
 */
#include "meta/armory/laboratory/gui_TechUpgradeCover.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "meta/armory/laboratory/gui_labTechsCover.hpp"
#include "meta/armory/research/TechNode.hpp"
#include "meta/armory/research/research.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_TechUpgradeCover)
REGISTER(gui_windLaboratory)

void gui_TechUpgradeCover::prepareVars() {
  for (auto& code : GameEnter::self->getTechLines()) {
    auto line = world().spawn(lab_techlist, scroll_view->object)->get<gui_labTechsCover>();
    line->object->name = code + "_researches";
    line->object->setActive(false);
    line->generate(code, *this);
    techlines.push_back(line);
  }
}

void gui_TechUpgradeCover::initialize(const Ptr<pi_CannonGlobal>& selected) {
  wind->deselect();
  // Set before the line is initialized, because the line asks for its gun through this field.
  cannon = selected;
  // The first line stands in when no family matches.
  curTechs = techlines.at(0);
  for (auto& line : techlines)
    if (line->techline == cannon->cannonline()) curTechs = line;
  curTechs->initialize();
  for (auto& line : techlines) line->object->setActive(line == curTechs);
  curTechs->redraw();
  // Comes last, as frontier depends on the fork having been resolved.
  scrollToFrontier();
}

void gui_TechUpgradeCover::Redraw() {
  if (curTechs) curTechs->redraw();
}

void gui_TechUpgradeCover::scrollToFrontier() {
  // A frontier at 900 in a panel 600 wide scrolls to 600.
  if (curTechs) scroll_view->scrollTo(curTechs->frontier() - techpanel->clip_size.x / 2);
}

void gui_TechUpgradeCover::startLabWork(TechNode& node) {
  if (!beginResearch(*node.tech, cannon->save()->id)) return;
  reportResearch("turret_upgrade", *node.tech, {{"name", cannon->description->name}});
  curTechs->redraw();
}
