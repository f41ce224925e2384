/*
 * Fills one card of the fork's choice and turns taps on it into a selection, then a start. A tap
 * that passes the checks for gold and big parts first marks the card through labcover, and a
 * second one on the marked card starts the research.
 */
#include "meta/armory/laboratory/gui_labToolTipSplitTech.hpp"

#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/armory/laboratory/BigDetailCounter.hpp"
#include "meta/armory/laboratory/gui_labTechsCover.hpp"
#include "meta/armory/research/research.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_labToolTipSplitTech)

void gui_labToolTipSplitTech::initialize(const Ptr<descr_Techs>& tech) {
  description = tech;
  icon->set(gunSprite(tech->gunline));
  cannon_name->initialize(tech->gunline);
  descr_text->initialize(tech->gunline + "_shortDescr");
  duration->setText(durationOf(*tech));
  gold_value_tween->showGold(tech->price);
  counter->load(tech);
  isActive = true;
}

void gui_labToolTipSplitTech::redraw() {
  gold_value_tween->showGold(description->price);
  counter->redraw(true, false);
}

void gui_labToolTipSplitTech::onTap() {
  if (!isActive || !labcover->split_shown) return;
  // Gold is tested before parts, so when both are short only the price reacts.
  if (!PlayerInfo::self->playerHasEnoughMoney(description->price)) {
    gold_value_tween->showTween();
  } else if (!hasBigDetailsFor(*description)) {
    counter->showTween();
  } else if (labcover->isSplitTechSelected(*this)) {
    startResearching();
  } else {
    labcover->selectSplitTech(*this);
    research_plate->setActive(true);
  }
}

void gui_labToolTipSplitTech::startResearching() {
  // Both cards go dead before the cover is called, so no later tap on either can start a second
  // research.
  isActive = twin->isActive = false;
  labcover->startResearchingSplitTech(*this);
}

void gui_labToolTipSplitTech::onEyeClicked() { labcover->onSplitEyeClicked(counter->item_tech); }

void gui_labToolTipSplitTech::onAddItemClick() { counter->askToBuy({this, *this}); }

void gui_labToolTipSplitTech::YesNoResult(int result) {
  // Any answer but 1, or a purchase that fails, leaves save and display untouched.
  if (result != 1 || !counter->buy()) return;
  Saves::save();
  redraw();
  twin->redraw();  // it may want the same part
}
