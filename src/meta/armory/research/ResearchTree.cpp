/*
 * Draws a row of tech nodes over a bar of experience, and handles the choice of a node and the
 * details dropped on the tree. Derived classes supply the nodes, the experience and the building's
 * level; they lay out the scale with addToScale and addVerticalLine and close it with endScale.
 * After that, redraw refreshes steps and bar, and frame calls it whenever gold, level or running
 * research has changed. The chosen node is kept in selected, and its effect is previewed through
 * the window.
 */
#include "meta/armory/research/ResearchTree.hpp"

#include "engine/draw/camera.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "meta/armory/details/DetailItem.hpp"
#include "meta/armory/research/ResearchWindow.hpp"
#include "meta/armory/research/TechNode.hpp"
#include "meta/armory/research/research.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(ResearchTree)

// --- drawing ------------------------------------------------------------------------------------------

ResearchTree::Circumstances ResearchTree::circumstances() const {
  return {PlayerInfo::self->money, buildingLevel(), Saves::curSaves->isResearching()};
}

void ResearchTree::redraw() {
  // Noted on every redraw, so that the next frame compares with what is really on the screen.
  drawn_ = circumstances();
  redrawSteps();
  fillBar();
}

void ResearchTree::frame() {
  Circumstances now = circumstances();
  if (now == drawn_) return;
  // The locks hang on the building's level alone, so a change of gold doesn't touch them. They are
  // applied before the redraw that shows the steps.
  if (now.level != drawn_.level) applyBuildingLocks();
  redraw();
  // Judged after the redraw: a chosen tech that the player can no longer pay for loses its
  // selection and its tooltip.
  bool mayStay = selected && selected->price_state;
  mayStay ? showValues() : deselect();
}

// --- the scale ----------------------------------------------------------------------------------------

void ResearchTree::addToScale(float threshold, float centre) {
  // The count of thresholds is also the index of the next free separator. Once the separators are
  // used up, further steps are left out of the scale too, so marks and bar stay in agreement.
  if (thresholds_.size() == scale_separators.size()) return;
  auto& separator = scale_separators[thresholds_.size()];
  separator->label->setText(generalNumber(threshold));
  separator->setXPosition(centre);
  thresholds_.push_back(threshold);
  scale_.add(threshold, centre);
  scaleEnd_ = centre;
}

void ResearchTree::addVerticalLine(float x) {
  if (linesPlaced_ < vertical_lines.size()) vertical_lines[linesPlaced_++]->setXPosition(x);
}

void ResearchTree::endScale() {
  for (size_t i = thresholds_.size(); i < scale_separators.size(); ++i) scale_separators[i]->deactivate();
  for (size_t i = linesPlaced_; i < vertical_lines.size(); ++i) vertical_lines[i]->deactivate();
}

float ResearchTree::showBar(Sprite& bar, int exp) const {
  // Experience beyond the last step adds no width, and the cap holds the bar within its frame. An
  // empty bar is hidden instead of drawn with no width.
  float width = float(std::min(scale_.widthAt(exp), exp_bar_max));
  bar.size.x = width;
  bar.object->setActive(width > 0);
  return width;
}

void ResearchTree::fillBar() {
  int exp = experience();
  exp_pointer->setXPosition(showBar(*exp_bar, exp));
  exp_pointer->label->setText(toText(exp));
  for (size_t i = 0; i < thresholds_.size(); ++i)
    scale_separators[i]->label->tint =
        float(exp) >= thresholds_[i] ? Constants::COLOR_EXP_BLUE : Constants::COLOR_ROPES_ORANGE;
}

// This bar shows the total and not the gain alone: with 120 experience and a detail worth 30 it
// reaches to 150.
void ResearchTree::fillAdditionalBar(int ex) { showBar(*exp_bar_add, experience() + ex); }

// --- choosing -----------------------------------------------------------------------------------------

void ResearchTree::selectTech(TechNode& node) {
  // Clears the former node's plate, tooltip and preview before the new ones appear.
  deselect();
  selected = &node;
  showTechTooltip(node);
  showValues();
}

void ResearchTree::showValues() {
  // The values go back to the owner's own first, so that previews don't pile up. Only an available
  // tech is previewed.
  window->revertToGunStats();
  if (selected && selected->state == TechNode::Available) window->previewTech(*selected->tech);
}

void ResearchTree::deselect() {
  window->hideToolTips();
  window->revertToGunStats();
  if (selected) selected->deselect();
  selected = nullptr;
}

void ResearchTree::showTechTooltip(const TechNode& node) {
  window->hideToolTips();
  // Where the screen ends too soon it goes to the left, or it would be pushed over the node.
  constexpr float tooltipWidth = 680;
  float half = node.back->extent().x / 2;
  const Rect& view = Camera::of(object->layer)->view();
  // With the node at 500, half = 40 and the view ending at 1200, the tooltip would reach 1220. It
  // is then placed at -720 from the node, so that it ends at the node's left edge.
  bool fits = node.object->pos().x + half + tooltipWidth < view.x + view.w;
  zn_UIControl::self->showTechToolTip(node.object->toWorld({fits ? half : -half - tooltipWidth, 0}),
                                      techTooltipPanel(), titleOf(*node.tech), node.tech->name + "_descr");
}

Ref<Panel> ResearchTree::techTooltipPanel() const { return window->tooltipPanel(); }

// --- details ------------------------------------------------------------------------------------------

bool ResearchTree::consume(const descr_Item& detail) {
  // Fullness is tested first, so a full tree never costs the player a detail.
  if (isFull() || !PlayerInfo::self->removeItemFromInventory(detail.name, 1)) return false;
  // The gain stops at the maximum: at 95 of 100, a detail worth 10 gives 5, though the whole piece
  // is used up.
  gainExperience(std::min(worthOf(detail), maximum_exp - experience()));
  return true;
}

void ResearchTree::onDragEnd(Object* dragged) {
  window->upgrade_border->setActive(false);
  auto item = dragged->get<DetailItem>();
  // Only a detail in the middle of a drag counts, and clearing its flag keeps the same drag from
  // being handled twice.
  if (!item || !item->isDragging) return;
  item->isDragging = false;
  if (consume(*item->itemdescription)) {
    SoundManager::playAddDetail();
    zn_ScreensControl::self->callEventDelegateItemsTableUpdated();
  } else {
    SoundManager::playShowPopUp();
  }
  showValues();
  redraw();
  tellTutorial({detailEvent()}, window);
  Saves::save();
}

// --- tutorials ----------------------------------------------------------------------------------------

void ResearchTree::blockNodes(bool blocked) {
  for (auto* node : nodes()) node->TUTORIAL_BLOCK = blocked;
}

TechNode* ResearchTree::singleOut(int techid) {
  TechNode* wanted = nullptr;
  for (auto* node : nodes()) {
    node->TUTORIAL_BLOCK = node->tech->id != techid;
    if (!node->TUTORIAL_BLOCK) wanted = node;
  }
  // Gold is raised to exactly the price, say from 120 to 300, and the redraw brings the nodes up
  // to date before the caller uses them. An unknown id blocks every node and returns null.
  if (wanted && PlayerInfo::self->money < wanted->tech->price) {
    PlayerInfo::self->money = wanted->tech->price;
    redraw();
  }
  return wanted;
}
