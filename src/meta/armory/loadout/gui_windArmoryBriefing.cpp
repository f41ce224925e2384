/*
 * Fills two sets of cells, the cannons of the chosen line and the places in the tower, and keeps
 * them in step. A tap on either side ends in mount, which writes the cannon's id to the player's
 * record and marks the list anew; loadTower goes the other way and fills the places from that
 * record. The mission learns of the choice only when the player presses on, as onClickPlay hands
 * the cannons over, checks them and then leaves for the bonuses or the battle. Repair works on the
 * tower that GameEnter holds and redraws through refresh. A tutorial step narrows all this down
 * through the TUTORIAL_BLOCK flags, which the handlers test first.
 */
#include "meta/armory/loadout/gui_windArmoryBriefing.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/player/gui_ArmoryCannonAsset.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/armory/loadout/gui_ArmoryCell.hpp"
#include "meta/armory/loadout/gui_battleBriefingAutoBattle.hpp"
#include "meta/armory/tower/repair.hpp"
#include "meta/briefing/GunDemand.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/money/Price.hpp"

REGISTER(gui_windArmoryBriefing)

void gui_windArmoryBriefing::initialize() {
  // Runs once: a second pass would spawn the list's cells again. The bar's full width is also
  // measured here, before showHealth starts to set shorter ones.
  if (std::exchange(initialized, true)) return;
  gui_windBeforeBattle::initialize();
  self = this;
  tower_bar_max = towerbar->size.x;
  generateTurretCells();
  for (auto& cell : towercells) cell->initialize(this);
  for (auto& tab : tabs) tab->initialize();
  tiptext->initialize(Utilities::isMobile() ? "brar_tip" : "brar_tipPC");
}

void gui_windArmoryBriefing::initializeButtonView() {
  setLookByPlatform({button_next, button_battle, button_back, button_repair});
}

void gui_windArmoryBriefing::show() {
  gui_windBeforeBattle::show();
  loadInfo();
}

void gui_windArmoryBriefing::loadInfo() {
  showHideButtons(true);
  showHealth();
  showLine("all");
  // The autobattle plank and the tip take turns: just one of them is shown, the plank for random
  // missions on mobile and the tip otherwise.
  bool mayBeLeftToNell = Utilities::isMobile() && mission().type == LevelDecriptor::Random;
  plank_autobattle->object->setActive(mayBeLeftToNell);
  tiptext->object->parent()->setActive(!mayBeLeftToNell);
  if (mayBeLeftToNell) plank_autobattle->initialize();
}

/// Research heals and raises Hortense, and makes other guns of those that are listed; crowns mend more of
/// her.
void gui_windArmoryBriefing::refresh() {
  showHealth();
  showLine(line_);
  plank_autobattle->recalculateAutobattleAvailability();
  plank_autobattle->recalculateAutobattleChances();
}

// --- the list and the tower ---------------------------------------------------------------------------

void gui_windArmoryBriefing::generateTurretCells() {
  // One cell is made for each cannon owned, and loadTurrets later reuses these for whichever line
  // is shown. They are laid out three to a row: i = 4 gives column 1 and row 1, so x = 353 and y =
  // -254.
  for (int i = 0; i < int(GameEnter::self->cannons.size()); ++i) {
    auto cell = world().spawn(batarmory_turretcell, scroll_go_turrets->object)->get<gui_ArmoryTurretCell>();
    // The number is padded to two digits: i = 8 gives turretcell09 and i = 9 gives turretcell10.
    cell->object->name = (i < 9 ? "turretcell0" : "turretcell") + toText(i + 1);
    int column = i % 3, row = i / 3;
    cell->object->setLocalPos({float(347 * column + 6), float(-234 * row - 20)});
    cell->number = i;
    cell->drag_scroll_view->view = scroll_go_turrets;
    cell->initialize(this);
    turretcells.push_back(cell);
  }
}

void gui_windArmoryBriefing::selectTab(const std::string& line) {
  if (TUTORIAL_BLOCK_TABS || tabOfLine(tabs, line)->state == gui_turretTab::Disabled) return;
  log("CURTAB " + line);
  SoundManager::playClickTab();
  showLine(line);
  scroll_go_turrets->reset();
}

void gui_windArmoryBriefing::showLine(const std::string& line) {
  // Kept so that refresh can show the same line again.
  line_ = line;
  // The list goes before the tower, because loadTower ends by marking the list's cells and they
  // must hold their new cannons by then.
  loadTurrets(line);
  loadTower();
  activateTab(tabs, line);
}

void gui_windArmoryBriefing::loadTurrets(const std::string& line) {
  enableTabsWithCannons(tabs);
  auto cannons = gui_turretTab::cannonsOf(line);
  for (size_t i = 0; i < turretcells.size(); ++i) {
    // Each cell is emptied first, so those beyond the line's last cannon keep nothing from the
    // line shown before.
    turretcells[i]->unload();
    if (i < cannons.size()) turretcells[i]->load(cannons[i]);
  }
}

void gui_windArmoryBriefing::loadTower() {
  // Each floor has two places: a tower of 3 floors enables cells 0 to 5 and disables the rest.
  size_t places = size_t(GameEnter::self->tower->floors()) * 2;
  for (size_t i = 0; i < towercells.size(); ++i) {
    auto& cell = *towercells[i];
    cell.unload();
    i < places ? cell.enable() : cell.disable();
    // A reference, so that the record itself can be cleared below. An id of 0 stands for an empty
    // place, and the record needs an entry for each tower cell, as at() throws beyond its end.
    int& mounted = PlayerInfo::self->tow1cannons.at(i);
    if (!cell.isEnabled || mounted == 0) continue;
    cell.load(GameEnter::self->getSaveCannonById(mounted));
    // A cell still without a cannon after load means that the id led to none. The record is then
    // cleared and flagged, so that onClickPlay saves it.
    if (cell.cannon) continue;
    mounted = 0;  // it was taken apart since
    tower_disposition_changed = true;
  }
  markMountedCannons();
}

void gui_windArmoryBriefing::markMountedCannons() {
  for (auto& entry : turretcells) {
    auto holdsIt = [&](auto& place) { return place->cannon == entry->cannon; };
    // The test for a cannon comes first, since an empty list cell would otherwise equal an empty
    // place in the tower and be shown as mounted.
    entry->cannon&& std::ranges::any_of(towercells, holdsIt) ? entry->select() : entry->deselect();
  }
}

/// No cannon empties the place.
void gui_windArmoryBriefing::mount(gui_ArmoryTowerCell& place, const Ptr<pi_CannonGlobal>& cannon) {
  place.unload();
  place.load(cannon);
  // The place's position in towercells is also its index in tow1cannons, so the place must be one
  // of those cells and both must keep the same order.
  auto index = size_t(std::find(towercells.begin(), towercells.end(), &place) - towercells.begin());
  PlayerInfo::self->tow1cannons.at(index) = cannon ? cannon->save()->id : 0;
  // Nothing is saved here: the flag makes onClickPlay do it once, however many cannons were moved.
  // The chances depend on what is mounted, so they are worked out again.
  tower_disposition_changed = true;
  markMountedCannons();
  plank_autobattle->recalculateAutobattleChances();
}

void gui_windArmoryBriefing::moveTurret(gui_ArmoryTurretCell& entry) {
  if (TUTORIAL_BLOCK_TURRET || HIDING) return;
  auto free =
      std::ranges::find_if(towercells, [](auto& place) { return place->isEnabled && !place->cannon; });
  // With no enabled place empty, the tap only gives the sound of refusal, and neither the record
  // nor the tutorial hears of it.
  if (free == towercells.end()) return SoundManager::playCantSelect();
  SoundManager::playSelect();
  mount(**free, entry.cannon);
  tellTutorial({.type = "battlearmor_cannon", .count = entry.number}, this);
}

void gui_windArmoryBriefing::removeTurret(gui_ArmoryTurretCell& entry) {
  if (TUTORIAL_BLOCK_TURRET || HIDING) return;
  // The list's cell knows its cannon but not the place, so the place is looked up by the cannon it
  // holds. A cannon that isn't mounted changes nothing.
  auto place = std::ranges::find_if(towercells, [&](auto& cell) { return cell->cannon == entry.cannon; });
  if (place == towercells.end()) return;
  SoundManager::playSelect();
  mount(**place, nullptr);
}

void gui_windArmoryBriefing::removeTurret(gui_ArmoryTowerCell& place) {
  if (!TUTORIAL_BLOCK_TOWER && !HIDING) mount(place, nullptr);
}

// --- repair -------------------------------------------------------------------------------------------

/// On the way to a battle only whole points are charged for.
static int priceOfFullRepair() {
  auto& tower = *GameEnter::self->tower;
  // The loss is cut to whole points before it is multiplied: 37.5 points are charged as 37. A loss
  // of less than one point costs nothing, and showHealth then treats the tower as unhurt.
  return int(tower.healthMax() - tower.curhealth) * Constants::TOWER_LIFE_REPAIR_PRICE;
}

/// Who can't pay for all of it sees what he has: the price of the repair that he would get.
void gui_windArmoryBriefing::showHealth() {
  auto& tower = *GameEnter::self->tower;
  // The share is capped at 1, so health above the maximum can't draw the bar beyond its full
  // width.
  towerbar->setWidth(tower_bar_max * std::min(tower.curhealth / tower.healthMax(), 1.f));
  tower_bar_label->setText(tower.getTowerHealthText());

  twhealth_repair_price = priceOfFullRepair();
  int gold = PlayerInfo::self->money;
  bool isHurt = twhealth_repair_price > 0;
  button_repair->setEnabled(isHurt && gold > 0);
  button_repair_text->setActive(isHurt);
  button_norepair_text->object->setActive(!isHurt);
  button_norepair_text->tint = Constants::COLOR_TWHEALTH_BUTTON_DISABLED;
  // With a full price of 80, a player with 50 gold sees 50. One with no gold sees the whole 80, on
  // a button that is disabled.
  Price::gold(gold > 0 ? std::min(gold, twhealth_repair_price) : twhealth_repair_price)
      .show(*twhealth_repair_price_text, Constants::COLOR_TWHEALTH_PRICE_NORMAL);
}

void gui_windArmoryBriefing::onClickRestoreHealth() {
  // The price is worked out anew instead of taken from the label. If repairTower reports failure,
  // nothing is redrawn, told or saved.
  if (TUTORIAL_BLOCK_REPAIR || !mayAct() || !repairTower(priceOfFullRepair())) return;
  refresh();
  tellTutorial({"battlearmor_repair"}, this);
  Saves::save();
}

// --- leaving ------------------------------------------------------------------------------------------

bool gui_windArmoryBriefing::leadsToBonuses() const {
  // Challenges skip the bonuses on every platform, endless missions only on PC.
  bool goesWithout = mission().type == LevelDecriptor::Challenge ||
                     (mission().type == LevelDecriptor::Endless && Utilities::isPC());
  return Saves::curSaves->isBonusWindowOpened() && !goesWithout;
}

void gui_windArmoryBriefing::showHideButtons(bool offerBonuses) {
  bool next = offerBonuses && leadsToBonuses();
  button_next->object->setActive(next);
  button_battle->object->setActive(!next);
}

void gui_windArmoryBriefing::handOverCannons() const {
  // The mission may still hold the cannons of an earlier press that was refused; without clearing
  // they would be added twice.
  mission().clearCannons();
  for (auto& place : towercells)
    if (place->cannon)
      mission().addCannon(make<gui_ArmoryCannonAsset>(place->row, place->col, place->cannon));
}

/// The text that says why she can't go; none when she can. Each demand takes the first gun that meets it.
const char* gui_windArmoryBriefing::refusal() const {
  constexpr float tooWeak = 20;
  if (GameEnter::self->tower->curhealth <= tooWeak) return "msg_notowerhealth";
  // A copy, so that striking out claimed guns leaves the mission's own list whole. Two demands of
  // the same kind therefore need two guns.
  auto unclaimed = mission().cannons;
  if (unclaimed.empty()) return "msg_noguns_selected";
  for (auto& demand : GunDemand::listedIn(mission().guns_requirements)) {
    auto gun =
        std::ranges::find_if(unclaimed, [&](auto& placed) { return demand.isMetBy(*placed->cannoninfo); });
    if (gun == unclaimed.end()) return "msg_take_gun_requirements";
    unclaimed.erase(gun);
  }
  return nullptr;
}

void gui_windArmoryBriefing::onClickPlay() {
  if (TUTORIAL_BLOCK_NEXT || !mayAct()) return;
  // This must precede refusal, which judges the cannons in the mission and not those in the cells.
  handOverCannons();
  if (auto textid = refusal()) {
    zn_ScreensControl::self->showMessage(textid);
    return;
  }
  tellTutorial({"battlearmor_next"});
  if (tower_disposition_changed) Saves::save();
  leadsToBonuses() ? switchTo(zn_ScreensControl::delArmoryToBonus) : goToBattle();
}

void gui_windArmoryBriefing::onClickBack() {
  if (!TUTORIAL_BLOCK_PREVIOUS && mayAct()) switchTo(zn_ScreensControl::delArmoryToBrief);
}

void gui_windArmoryBriefing::onClickAutobattle() {
  if (!mayAct()) return;
  auto& tower = *GameEnter::self->tower;
  // The chance is a percentage that becomes the health left: 75 gives the mission 0.75, and a
  // tower with a maximum of 120 is set to 90.
  mission().towerHealth = float(plank_autobattle->chance) / 100;
  tower.setHealth(int(tower.healthMax() * float(plank_autobattle->chance) / 100));
  skipBattle();
  zn_ScreensControl::self->finishMissionAutobattle();
}

// --- tutorial -----------------------------------------------------------------------------------------

void gui_windArmoryBriefing::expandTutorialStep(TutorialStep* step) {
  // Everything is closed first, then the one action that the step names is opened. A step of
  // another type leaves all of them closed.
  TUTORIAL_CLOSE = TUTORIAL_BLOCK_TOWER = TUTORIAL_BLOCK_PREVIOUS = TUTORIAL_BLOCK_TABS = true;
  plank_autobattle->TUTORIAL_BLOCK = true;
  TUTORIAL_BLOCK_NEXT = step->type != "battlearmor_next";
  TUTORIAL_BLOCK_REPAIR = step->type != "battlearmor_repair";
  TUTORIAL_BLOCK_TURRET = step->type != "battlearmor_cannon";
  // The list must not scroll away from under the arrow.
  for (auto& cell : turretcells) cell->drag_scroll_view->setEnabled(false);

  Object *repair = button_repair->object,
         *next = (button_next->object->active() ? button_next : button_battle)->object;
  step->answer({{"battlearmor_repair", {repair, repair, repair}},
                {"battlearmor_next", {.arrow = next, .hole = next}}});
  // Cells are singled out only in the cannon step. If every listed cannon is mounted already,
  // there is nothing to point at.
  if (auto free = TUTORIAL_BLOCK_TURRET ? nullptr : leaveOneCannonFree())
    step->pointAt({.arrow = free->backSprite->object,
                   .hole = border_scroll_view,
                   .text = turretcells.front()->guncontainer,
                   .holeScale = 1.1f});
}

/// The first one that isn't mounted yet.
gui_ArmoryTurretCell* gui_windArmoryBriefing::leaveOneCannonFree() {
  gui_ArmoryTurretCell* free = nullptr;
  for (auto& cell : turretcells) {
    if (!free && cell->cannon && !cell->isSelected) free = cell;
    // Until one is found, free is null and differs from every cell, so the cells before it are
    // blocked as well as those after it.
    cell->TUTORIAL_BLOCK = cell != free;
  }
  return free;
}

void gui_windArmoryBriefing::clearFromTutorial() {
  TUTORIAL_CLOSE = TUTORIAL_BLOCK_TOWER = TUTORIAL_BLOCK_PREVIOUS = TUTORIAL_BLOCK_TABS = false;
  TUTORIAL_BLOCK_NEXT = TUTORIAL_BLOCK_REPAIR = TUTORIAL_BLOCK_TURRET = plank_autobattle->TUTORIAL_BLOCK =
      false;
  // Every cell is released, whichever step was shown, since each step stops their scrolling and
  // the cannon step also blocks their taps.
  for (auto& cell : turretcells) {
    cell->TUTORIAL_BLOCK = false;
    cell->drag_scroll_view->setEnabled(true);
  }
}
