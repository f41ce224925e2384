/*
 * Keeps a cannon, its picture and a lock cover together in a cell, and passes taps to the briefing
 * window. The base class does the loading and unloading; the tower cell adds mirroring, and the
 * list cell adds title, grade, tech icons and the selected state. Cells must be initialized before
 * they are tapped, since that sets the window.
 */
#include "meta/armory/loadout/gui_ArmoryCell.hpp"

#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "meta/armory/loadout/gui_carTurretTechIcon.hpp"
#include "meta/armory/loadout/gui_windArmoryBriefing.hpp"
#include "meta/armory/loadout/gunPicture.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_ArmoryCell)
REGISTER(gui_ArmoryTowerCell)
REGISTER(gui_ArmoryTurretCell)

void gui_ArmoryCell::initialize(gui_windArmoryBriefing* owner) {
  window = owner;
  disable();
}

void gui_ArmoryCell::enable() {
  lockCover->setActive(false);
  isEnabled = true;
}

void gui_ArmoryCell::disable() {
  lockCover->setActive(true);
  isEnabled = false;
}

void gui_ArmoryCell::load(const Ptr<pi_CannonGlobal>& shown) {
  // Null leaves the cell as it was; emptying it takes unload().
  if (!shown) return;
  // The old picture goes first, or loading over a filled cell would stack two.
  world().destroy(turret);
  cannon = shown;
  turret = addGunPicture(*cannon->description, *guncontainer, 8, gun_room);
  enable();
}

// The lock cover is not touched here, so a tower cell that was emptied stays enabled.
void gui_ArmoryCell::unload() {
  world().destroy(turret);
  cannon = nullptr;
}

// --- in the tower -------------------------------------------------------------------------------------

void gui_ArmoryTowerCell::load(const Ptr<pi_CannonGlobal>& shown) {
  gui_ArmoryCell::load(shown);
  guncontainer->setScale({column == 0 ? -1.f : 1.f, 1});
}

void gui_ArmoryTowerCell::onCellClick() {
  if (cannon) window->removeTurret(*this);
}

// --- in the list --------------------------------------------------------------------------------------

void gui_ArmoryTurretCell::showParts() {
  backSprite->set(isEnabled ? "BG_blue_Optimized_A9" : "BG_gray_Optimized_A9");
  guntitle_back->setActive(isEnabled);
  techs_back->setActive(isEnabled);
}

void gui_ArmoryTurretCell::enable() {
  gui_ArmoryCell::enable();
  showParts();
}

void gui_ArmoryTurretCell::disable() {
  gui_ArmoryCell::disable();
  showParts();
}

void gui_ArmoryTurretCell::load(const Ptr<pi_CannonGlobal>& shown) {
  if (!shown) return;
  // The base calls the virtual enable(), which also shows the title and tech backs.
  gui_ArmoryCell::load(shown);
  title->initialize(cannon->description->name);
  grade->initialize("carar_level" + toText(cannon->description->cannon_level()));
  showTechIcons(tech_icons, cannon.get());
}

void gui_ArmoryTurretCell::unload() {
  if (!cannon) return;
  gui_ArmoryCell::unload();
  deselect();
  disable();
}

void gui_ArmoryTurretCell::onCellClick() {
  if (!isEnabled || TUTORIAL_BLOCK) return;
  // isSelected is not flipped here; that happens in select() and deselect().
  isSelected ? window->removeTurret(*this) : window->moveTurret(*this);
}

void gui_ArmoryTurretCell::select() {
  isSelected = true;
  selectedTween->playForward();
}

void gui_ArmoryTurretCell::deselect() {
  isSelected = false;
  selectedTween->playReverse();
}
