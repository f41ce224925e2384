/*
 * Links the strip of details with the research tree beside it: while a detail is dragged, the tree
 * is lit and shows the gain, and both are put back afterwards. Tooltips share one panel, and
 * tutorials can cover the strip.
 */
#include "meta/armory/research/ResearchWindow.hpp"

#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/armory/details/gui_ItemsCover.hpp"
#include "meta/armory/research/ResearchTree.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(ResearchWindow)

void ResearchWindow::setDraggingItemInfo(int exp) {
  // The dragging calls need a tree, unlike deselect and clearFromTutorial, which also run without
  // one.
  tree()->deselect();
  upgrade_border->setActive(!tree()->isFull());
  tree()->fillAdditionalBar(exp);
}

void ResearchWindow::clearDraggingItemInfo() {
  upgrade_border->setActive(false);
  tree()->hideAdditionalBar();
}

void ResearchWindow::deselect() {
  if (tree()) tree()->deselect();
}

void ResearchWindow::hideToolTips() { hideCityTooltips(); }

// The last of the window's panels serves as the tooltip, so the list must not be empty.
Ref<Panel> ResearchWindow::tooltipPanel() const { return panels.back(); }

void ResearchWindow::showToolTip(vec3 at, const std::string& textid) {
  leaveTree();
  zn_UIControl::self->showToolTip(at, tooltipPanel(), textid);
}

void ResearchWindow::setBlockItems(bool block, bool all) {
  // Its parent marks the right end, which stays.
  float width = all ? block_all : block_narrow;
  tutorial_block_items->size.x = width;
  tutorial_block_items->object->setLocalPos({-width / 2, 0});
  tutorial_block_items->object->setActive(block);
  if (block) itemscover->items_scroll_view->reset();
}

void ResearchWindow::clearFromTutorial() {
  gui_windInterfaceWindow::clearFromTutorial();
  hideTutorialHand();
  setBlockItems(false, true);
  if (tree()) tree()->blockNodes(false);
}

void ResearchWindow::handleHotKey(const HotKey& key) {
  // Keys are ignored while a detail is pressed or dragged, so that none can act on the window in
  // mid-drag.
  if (!isMouseDown && !isDragginItemNow) gui_windInterfaceWindow::handleHotKey(key);
}
