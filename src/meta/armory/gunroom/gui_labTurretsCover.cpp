/*
 * Builds the grid of gun places and fills it with the guns of one line, then free places and
 * perhaps the offer of more room. UpdateCellsCount makes the cells, locked; loadTurrets opens
 * those it needs; unloadCells locks them again. While turrets_loaded is set, initializeCannonsLine
 * does nothing, so a change of line goes through the window's initializeGunLine, which unloads
 * first. A tap on a gun also goes to the window, which keeps the selection.
 */
#include "meta/armory/gunroom/gui_labTurretsCover.hpp"

#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "meta/armory/loadout/gui_carTurretTechIcon.hpp"
#include "meta/armory/research/research.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_carrArmoryGunCell)
REGISTER(gui_labTurretsCover)

// --- a place ------------------------------------------------------------------------------------------

void gui_carrArmoryGunCell::become(Look look) {
  // After this call a cell has a gun only in the Gun look; selectThis, getCellByCannonId and the
  // first selection rely on that.
  if (look != Gun) cannon = nullptr;
  avaiable = look != Locked;
  shopmode = look == Free || look == MoreSpace;
  add_cell_mode = look == MoreSpace;
  backSprite->set(look == Gun ? "BG_blue_Optimized_A9"
                  : shopmode  ? "BG_green_Optimized_A9"
                              : "BG_gray_Optimized_A9");
  lockObject->setActive(look == Locked);
  guncontainer->setActive(look == Gun);
  addCover->setActive(look == Free);
  add_space_object->setActive(look == MoreSpace);
  object->setAlpha(look == Locked ? 0.45f : 1.f);
}

void gui_carrArmoryGunCell::showSelected(bool on) {
  borderSprite->set(on ? "frame_cell_on" : "frame_cell");
  spotlight->setActive(on);
}

void gui_carrArmoryGunCell::load(const Ptr<pi_CannonGlobal>& gun) {
  cannon = gun;
  become(Gun);
  turret->set(gunSprite(gun->description->name));
  guntitle->initialize(gun->description->name);
  showTechIcons(tech_icons, gun.get());
}

void gui_carrArmoryGunCell::selectThis() {
  gui_windArmoryCarrier& window = *cover->window;
  bool tutorial = zn_Level::TUTORIAL_MODE;
  // Outside the tutorial its locks count for nothing, whatever they were left at.
  if (!avaiable || !window.mayAct() || (tutorial && (TUTORIAL_BLOCK || window.TUTORIAL_GUNCELLS))) return;
  if (cannon) {
    window.executeSelectCannonAction(*this);
  } else if (!add_cell_mode) {
    SoundManager::playClick_1();
    zn_ScreensControl::self->showGunShop();
    tellTutorial({"carrarmor_buy"});
  } else if (!tutorial) {
    SoundManager::playClick_1();
    zn_ScreensControl::self->showUpgradeBuilding(zn_GameControl::self->storage);
  }
}

// --- the grid -----------------------------------------------------------------------------------------

void gui_labTurretsCover::initialize() {
  UpdateCellsCount();
  for (auto& tab : tabs) tab->initialize();
}

void gui_labTurretsCover::UpdateCellsCount() {
  // The window's selected cell may be among these, which is why UpdateTurretsCover clears the
  // selection before it calls here.
  for (auto& cell : guncells) world().destroy(cell->object);
  guncells.clear();

  const descr_Building& storage = *Utilities::storage_description;
  need_for_additional_cell = !storage.getNextUpdate(Saves::curSaves->storage->l);
  // The value is asked for level upgrades.size() + 1, not for the present one, so the grid can
  // also hold places that are still locked.
  int places =
      PlayerInfo::self->free_warehouse_cells + int(storage.getValue5(int(storage.upgrades.size()) + 1));
  // Gifts take no notice of the room there is.
  places = std::max(places, int(PlayerInfo::self->cannons.size()));
  for (int i = 0; i < places + need_for_additional_cell; ++i) {
    auto cell = world().spawn(lab_guncontainer, cells_scroll->object)->get<gui_carrArmoryGunCell>();
    cell->object->name = (i < 9 ? "guncell0" : "guncell") + toText(i + 1);
    int column = i % 3, row = i / 3;
    // Three to a row: the fifth cell, i = 4, has column 1 and row 1 and stands at 410, -260.
    cell->object->setLocalPos({float(418 * column - 8), float(4 - 264 * row)});
    cell->object->get<DragScroll>()->view = cells_scroll;
    cell->cover = this;
    cell->disable();
    guncells.push_back(cell);
  }
}

void gui_labTurretsCover::loadTurrets(std::string_view line) {
  for (auto& tab : tabs)
    if (tab->cannonline != "all" && tab->cannonline != "rare") tab->disable();
  enableTabsWithCannons(tabs);

  auto guns = gui_turretTab::cannonsOf(line);
  int owned = int(PlayerInfo::self->cannons.size()), places = PlayerInfo::self->warehousecells();
  // Free places are counted against all guns, not just this line's, and gifts may push them below
  // zero, hence the max. With 2 guns in the line, 5 owned, 8 places and an offer, 2 + 3 + 1 = 6
  // cells are used: two guns, three free, the offer last. Cells past these are not touched, so
  // they must be locked beforehand.
  size_t shown = guns.size() + size_t(std::max(places - owned, 0)) + need_for_additional_cell;
  // Until the city is opened only the guns show; the remaining cells stay locked.
  bool canBuild = Saves::curSaves->isCityOpened();
  for (size_t i = 0; i < std::min(shown, guncells.size()); ++i)
    if (i < guns.size())
      guncells[i]->load(guns[i]);
    else if (canBuild && need_for_additional_cell && i + 1 == shown)
      guncells[i]->setAddCellMode();
    else if (canBuild)
      guncells[i]->setShopMode();
  log("Count of guns " + toText(owned) + " opened cells " + toText(places));
  log("turrets " + toText(guns.size()) + " curtabcells " + toText(shown));
}

void gui_labTurretsCover::initializeCannonsLine(std::string_view line) {
  if (std::exchange(turrets_loaded, true)) return;
  log("reload line");
  loadTurrets(line);
  activateTab(tabs, line);
  // Guns fill the cells from the first on, so a first cell without one means that the line is
  // empty and nothing gets selected.
  if (!guncells[0]->cannon) return;
  auto taught = zn_Level::TUTORIAL_MODE ? getCellByCannonId(1) : nullptr;
  if (taught) log("Executing selecting cannon 1");
  window->executeSelectCannonAction(taught ? *taught : *guncells[0]);
}

void gui_labTurretsCover::selectTab(const std::string& line) {
  auto tab = tabOfLine(tabs, line);
  if ((zn_Level::TUTORIAL_MODE && window->TUTORIAL_TABS) || tab->state == gui_turretTab::Disabled) return;
  SoundManager::playClickTab();
  log("hc tab is " + toText(int(tabOfLine(tabs, "hc")->state)));
  window->initializeGunLine(line);
}

// Finds only guns of the line now loaded; null for the others.
Ref<gui_carrArmoryGunCell> gui_labTurretsCover::getCellByCannonId(int id) const {
  for (auto& cell : guncells)
    if (cell->cannon && cell->cannon->save()->id == id) return cell;
  return nullptr;
}

void gui_labTurretsCover::unloadCells() {
  turrets_loaded = false;
  for (auto& cell : guncells) cell->disable();
}
