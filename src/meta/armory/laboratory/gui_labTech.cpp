/*
 * Ties a node to its step and its line, finds its state for the selected gun and decides what a
 * tap does. loadTech makes the ties that findState and onTap rely on. A tap selects the node,
 * shows a message, goes on towards research or is refused with a hint at what is missing.
 */
#include "meta/armory/laboratory/gui_labTech.hpp"

#include "city/zn_Level.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "meta/armory/laboratory/gui_labPatterns.hpp"
#include "meta/armory/laboratory/gui_labTechsCover.hpp"
#include "meta/armory/research/research.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_labBaseTech)
REGISTER(gui_labTech)
REGISTER(gui_labBigTech)
REGISTER(gui_labTechItem)
REGISTER(gui_labTechScale)

void gui_labTech::loadTech(const Ptr<descr_Techs>& shown, gui_labPatternBase* holder) {
  // The holder must know its line already, as tree is copied from it.
  pattern = holder;
  tree = holder->labcover;
  showTech(shown);
}

TechNode::State gui_labTech::findState() const {
  // A node not yet loaded has no gun to ask.
  if (!pattern) return Blocked;
  const pi_CannonGlobal& gun = *pattern->labcover->cannon();
  return gun.isTechResearched(tech->id) ? Researched : tech->checkResearchLock(gun) ? Available : Blocked;
}

void gui_labTech::onTap() {
  const gui_windArmoryCarrier& armory = *pattern->labcover->armory_window();
  if (!armory.mayAct() || !isRedrawable) return;
  if (zn_Level::TUTORIAL_MODE && (armory.TUTORIAL_TECH || TUTORIAL_BLOCK)) return;
  // Researched nodes can be looked at even while other research runs; the rest then give only the
  // message. A blocked node does nothing when no research is running.
  if (state == Researched)
    tree->selectTech(*this);
  else if (Saves::curSaves->isResearching())
    zn_ScreensControl::self->showMessage("msg_noselect_activeresearch");
  else if (state == Available && price_state && hasBigDetailsFor(*tech))
    chooseOrStart("cararmor_tech", "cararmor_techok");
  else if (state == Available)
    refuse();
}

void gui_labTech::refuse() {
  // Points at the first thing missing: the price, or else the parts.
  if (!price_state)
    price_tween->showTween();
  else
    pattern->showItemTween();
  log("CANT SELECT");
  tree->showTechTooltip(*this);
  SoundManager::playCantSelect();
}

void gui_labBigTech::showEverything() {
  gunline_tween->playForward();
  object->setActive(true);
}
