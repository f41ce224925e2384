/*
 * Takes a gun apart: the window first shows what it would yield, and on consent has it sold and
 * plays the animation. loadResult must come first, as it sets the gun and hands its chests to the
 * chest object, whose list is later paid out. onOkClick lets the armory window sell, pay and save
 * before openChest starts the animation, so that closing halfway can't undo the sale. From then on
 * closing goes through finishMission instead of a plain hide.
 */
#include "meta/armory/gunroom/gui_windDisassemblingTurret.hpp"

#include "engine/draw/effects.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/player/Rewards.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "meta/armory/research/research.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"

REGISTER(gui_DisassemblingTurretChest)
REGISTER(gui_windDisassemblingTurret)

// --- the gun on the bench -----------------------------------------------------------------------------

void gui_DisassemblingTurretChest::prepareCannon(const pi_CannonGlobal& gun) {
  for (auto& picture : {cannon_main, cannon_color}) picture->set(gunSprite(gun.description->name));
  showRest(1);
  hideYellowCannon();
}

void gui_DisassemblingTurretChest::hideYellowCannon() { cannon_color->object->setActive(false); }

void gui_DisassemblingTurretChest::showRest(float share) {
  cannon_main->fill = share;
  // The coloured picture reaches 2% past the main one, a strip at the cut, where the particles sit
  // too. With half left of a height of 200 they are at 100.
  cannon_color->fill = std::min(share + 0.02f, 1.f);
  particles->object->setLocalPos({0, share * cannon_main->extent().y});
}

void gui_DisassemblingTurretChest::openChest(bool instant) {
  if (TUTORIAL_BLOCK) return;
  // Stored ahead of the check, so that a later call can still change it when the chest is no
  // longer closed.
  instant_details = instant;
  if (!isClosed()) return;
  cannon_color->object->setActive(true);
  particles->play();
  for (auto& gear : gears) gear->playForward();
  timer = 0;
  startedAnimation = true;
  SoundManager::playBreakCannon();
}

void gui_DisassemblingTurretChest::frame() {
  if (!startedAnimation) return;
  timer += world().dt;
  if (timer < animation_time) return showRest(1 - timer / animation_time);
  particles->stop();
  cannon_main->object->setActive(false);
  hideYellowCannon();
  for (auto& gear : gears) gear->setEnabled(false);
  addChestToQueue();
  startedAnimation = false;
  details_flew = true;
}

// --- the window ---------------------------------------------------------------------------------------

void gui_windDisassemblingTurret::initializeButtonView() {
  gui_windRewards::initializeButtonView();
  for (auto* button : question->all<Button>()) setLookByPlatform({button});
}

void gui_windDisassemblingTurret::loadResult(const Ptr<pi_CannonGlobal>& gun) {
  cannon = gun;
  Chests yield = gun->getDisassemblingResult();
  int craft = 0;
  // Entry 0 holds the coal, entry 1 the details; points of 5, 5 and 10 add up to 20. Both amounts
  // are read before the move below gives the chests away.
  for (auto& scrap : yield.at(1)->items) craft += scrap->points;
  coal_amount->setText(toText(yield[0]->amount));
  details->setActive(craft > 0);
  craft_amount->setText(toText(craft));
  guntitle->initialize(gun->description->name);
  chest->prepareCannon(*gun);
  chest->loadChests(std::move(yield));
}

void gui_windDisassemblingTurret::onOkClick() {
  if (!mayAct()) return;
  markActed();
  // False means that the gun is no longer the player's; nothing was paid, so the window just
  // closes.
  if (!gui_windArmoryCarrier::self->updateSoldCannon(cannon, chest->description_chests)) return hide();
  isCannonDisassembled = true;
  chest->openChest(false);
  question->setActive(false);
  outcome->setActive(true);
}

void gui_windDisassemblingTurret::onOkCloseClick() {
  SoundManager::playClick_1();
  finishMission();
}

void gui_windDisassemblingTurret::onClickClose() {
  if (TUTORIAL_CLOSE) return;
  SoundManager::playClick_1();
  isCannonDisassembled ? finishMission() : hide();
}

void gui_windDisassemblingTurret::hide() {
  chest->hideYellowCannon();
  gui_windRewards::hide();
}
