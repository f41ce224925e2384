/*
 * Fills one character's cell from their save record and plays its two tweens. The window
 * initializes the cell first, which finds `save`; loadTrainMission then needs that record to work
 * out the bonus. Whether someone travels is asked of the missions in work, not of the record's own
 * state.
 */
#include "worldmap/trains/select/gui_characterCell.hpp"

#include "engine/core/text.hpp"
#include "gamedata/saves/Saves.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"

REGISTER(gui_characterCell)

void gui_characterCell::initialize() {
  save = TrainCharacterControl::getCharByName(name);
  // A name without a record falls back to vor's, so `save` can be used below without a check.
  if (!save) save = Saves::curSaves->vor;
  nametext->initialize(name);
  char_description->initialize(name + "_descr");

  bool absent = save->st == sav_Chr::Absent, resting = save->st == sav_Chr::Resting;
  bool busy = resting || isTravelling();
  cursprite->tint.a = absent || busy ? 0.5f : 1;
  main_container->setActive(!absent);
  char_sleep->setActive(busy);
  char_sleep_icon->set(resting ? "Sleep" : "Travel");
  selectingtween->setProgress(0);
  cantselecttween->setProgress(0);
}

bool gui_characterCell::isTravelling() const { return Saves::curSaves->isTrMissionInWorkByChar(save->id); }

void gui_characterCell::loadTrainMission(const TrainMission& offer) {
  icon_mainreward->set(offer.mainRewardSpriteName);
  icon_bonus->set(offer.mainRewardSpriteName);
  label_mainreward->setText(toText(int(offer.save->r)));
  label_bonus->setText(toText(int(TrainCharacterControl::getBonusReward(offer, *save))));
}

void gui_characterCell::showCantSelect() {
  // The handler is added for one run and takes itself off at the far end; left on, it would start
  // the reverse again when that finishes.
  cantselecttween->finished.add(this, &gui_characterCell::oncantselect);
  cantselecttween->playForward();
}

void gui_characterCell::oncantselect() {
  cantselecttween->finished.remove(this, &gui_characterCell::oncantselect);
  cantselecttween->playReverse();
}
