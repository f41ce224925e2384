/*
 * Sets up and refreshes the tower's research tree over nodes that the scene provides. initialize
 * keeps the window, gives each node its tech, builds the scale, hides what the building holds back
 * and then draws. A node finds its state from the player's towerTechs and its tech's own lock, and
 * that state decides its ropes and what a tap does. A start goes through startLabWork, which
 * reports and redraws only if beginResearch has accepted it.
 */
#include "meta/armory/tower/gui_carrierTechCover.hpp"

#include "city/buildings/zn_Building.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/armory/research/ResearchWindow.hpp"
#include "meta/armory/research/research.hpp"

REGISTER(gui_carrierTech)
REGISTER(gui_carrierTechCover)

static constexpr int firstTowerTech = 72;  // opens the whole tree
static constexpr size_t towerColumns = 6;

// --- a node -------------------------------------------------------------------------------------------

void gui_carrierTech::initialize(ResearchTree& cover) {
  tree = &cover;
  showTech(GameEnter::self->getTechById(techid));
  resetLook();
}

TechNode::State gui_carrierTech::findState() const {
  auto isDone = [](int id) { return std::ranges::count(PlayerInfo::self->towerTechs, id) > 0; };
  // Until tech 72 is done, the other nodes are Blocked whatever their own locks say; 72 itself is
  // judged by its lock alone.
  if (techid != firstTowerTech && !isDone(firstTowerTech)) return Blocked;
  return isDone(techid) ? Researched : tech->checkTowerResearchLock() ? Available : Blocked;
}

void gui_carrierTech::colorRopes() {
  color tint = state == Researched  ? Constants::COLOR_ROPES_GREEN
               : state == Available ? Constants::COLOR_ROPES_ORANGE
                                    : Constants::COLOR_ROPES_GRAY;
  colorBeforeRopes(tint);
  // The ropes leaving the previous node take this node's colour, except when this one is Available
  // while that one is still Blocked.
  if (techBefore && (state != Available || techBefore->state != Blocked)) techBefore->colorAfterRopes(tint);
  // Nodes later in techs can paint over this grey through the line above, so the order of the list
  // decides the final colour.
  if (state != Researched) colorAfterRopes(Constants::COLOR_ROPES_GRAY);
}

void gui_carrierTech::onTap() {
  if (TUTORIAL_BLOCK || !tree->window->mayAct()) return;
  if (state == Researched) return tree->selectTech(*this);
  // An Available node ignores the tap while any research runs; a Researched one can still be
  // selected then.
  if (state == Available && price_state && !Saves::curSaves->isResearching())
    chooseOrStart("carrier_tech", "carrier_techok");
}

// --- the tree -----------------------------------------------------------------------------------------

int gui_carrierTechCover::saveId() const { return towerSaveId; }
// The fraction is cut off: 99.9 counts as 99.
int gui_carrierTechCover::experience() const { return int(GameEnter::self->tower->current_tower_exp); }
int gui_carrierTechCover::worthOf(const descr_Item& detail) const { return detail.getExp("tower"); }
void gui_carrierTechCover::gainExperience(int add) { GameEnter::self->tower->addTowerExp(float(add)); }

int gui_carrierTechCover::buildingLevel() const {
  auto centre = GameEnter::self->getBuildingByBuildingId(100);
  // A missing building counts as level 0.
  return centre ? centre->level : 0;
}

void gui_carrierTechCover::initialize(ResearchWindow& host) {
  window = &host;
  exp_bar_max = int(exp_bar->size.x);
  initializeTechs();
  // Needs the techs that initializeTechs has given to the nodes.
  applyBuildingLocks();
  hideAdditionalBar();
  redraw();
}

void gui_carrierTechCover::initializeTechs() {
  for (auto& node : techs) node->initialize(*this);
  for (size_t i = 0; i < towerColumns; ++i) {
    // The tree must hold at least six nodes; with fewer, at() throws here.
    const gui_carrierTech& node = *techs.at(i);
    addToScale(node.tech->min_exp, node.getCenter());
    // A line stands halfway between neighbours that need different levels: centres at 100 and 180
    // put it at 140.
    if (i > 0 && node.tech->min_lab_level != techs[i - 1]->tech->min_lab_level)
      addVerticalLine((techs[i - 1]->getCenter() + node.getCenter()) / 2);
  }
  endScale();
  maximum_exp = int(techs[towerColumns - 1]->tech->min_exp);
}

void gui_carrierTechCover::applyBuildingLocks() {
  // Hidden first, because an earlier call may have shown it and the loop below turns it on only if
  // a column is still held back.
  building_area->deactivate();
  for (auto& node : techs) node->object->setActive(node->tech->checkBuildingLock());
  // The first hidden column from the second on gets the area, with the level it needs, and the
  // search ends there.
  for (size_t i = 1; i < towerColumns; ++i)
    if (!techs[i]->object->active())
      return building_area->initialize(TECHNOLOGY_BUILDING_TYPE::TOWER, techs[i]->tech->min_lab_level,
                                       techs[i]->getCenter() + 44);
}

void gui_carrierTechCover::redrawSteps() {
  for (auto& node : techs) node->reDraw();
  // A second pass, because colorRopes also reads the previous node's state, which must be up to
  // date by then.
  for (auto& node : techs) node->colorRopes();
  log("tower experience " + toText(experience()));
}

void gui_carrierTechCover::startLabWork(TechNode& node) {
  if (!beginResearch(*node.tech, towerSaveId)) return;
  reportResearch("tower_upgrade", *node.tech);
  redraw();
}
