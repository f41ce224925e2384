/*
 * Ties the tower's values, her research tree and the details into one window. initialize fills the
 * panel, the tree and the items in turn; later calls pass previews, dragged details and finished
 * research on to the panel and the tree. ResearchWindow does the shared part, and several
 * overrides here add to it. A tutorial step limits what can be used until clearFromTutorial lifts
 * the limits.
 */
#include "meta/armory/tower/gui_windCarrier.hpp"

#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/armory/details/gui_ItemsCover.hpp"
#include "meta/armory/tower/gui_carrierInfo.hpp"
#include "meta/armory/tower/gui_carrierTechCover.hpp"
#include "windows/buttons/buttonLook.hpp"

REGISTER(gui_windCarrier)

void gui_windCarrier::initialize() {
  // The flag is set as it is read, so a second call returns before anything is set up again.
  if (std::exchange(initialized, true)) return;
  ResearchWindow::initialize();
  self = this;
  infopanel->setInfo();
  techcover->initialize(*this);
  itemscover->initialize();
  setBlockItems(false, true);
  hideToolTips();
}

void gui_windCarrier::initializeButtonView() { setBigButtonLook(*infopanel->button_repair_button, "s2"); }

void gui_windCarrier::onClickClose() {
  if (!takesKeys()) return;  // a window that stays must keep its details
  itemscover->deactivateItems();
  ResearchWindow::onClickClose();
  tellTutorial({"carrier_close"});
}

// The tech itself isn't needed: the panel and the tree read the tower and the player's techs
// afresh.
void gui_windCarrier::finishWork(const Ptr<descr_Techs>&) {
  infopanel->setInfo();
  techcover->redraw();
}

Ref<ResearchTree> gui_windCarrier::tree() const { return techcover; }
void gui_windCarrier::previewTech(const descr_Techs& tech) { infopanel->setSmallTechInfo(tech); }
// Ends a preview by comparing the tower with herself again.
void gui_windCarrier::revertToGunStats() { infopanel->setInfo(); }

void gui_windCarrier::setDraggingItemInfo(int exp) {
  ResearchWindow::setDraggingItemInfo(exp);
  infopanel->next_exp->setText("+" + toText(exp));
}

void gui_windCarrier::clearDraggingItemInfo() {
  ResearchWindow::clearDraggingItemInfo();
  infopanel->next_exp->setText("");
}

void gui_windCarrier::expandTutorialStep(TutorialStep* step) {
  const std::string& type = step->type;
  bool aboutTech = type == "carrier_tech" || type == "carrier_techok";
  // Only carrier_close leaves this off, and only then does the close button get a hole below.
  TUTORIAL_CLOSE = type != "carrier_close";
  infopanel->TUTORIAL_BLOCK = true;
  setBlockItems(true, type != "carrier_detail");

  if (type == "carrier_detail") {
    techcover->blockNodes(true);
    Object* first = itemscover->firstItem();
    step->pointAt({.arrow = first, .hole = tech_side_widget, .text = first, .hand = first});
  } else if (auto* node = aboutTech ? techcover->singleOut(step->count) : nullptr) {
    step->pointAt({.arrow = node->object, .hole = node->object, .text = btn_close});
  } else {
    step->pointAt(
        {.arrow = btn_close, .hole = TUTORIAL_CLOSE ? nullptr : btn_close.get(), .text = btn_close});
  }
}

void gui_windCarrier::clearFromTutorial() {
  ResearchWindow::clearFromTutorial();
  infopanel->TUTORIAL_BLOCK = false;
}
