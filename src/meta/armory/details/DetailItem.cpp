/*
 * Shows a stack of details and carries single pieces of it to the research tree. A drag starts
 * with dragStart, where the copy takes one piece from the stack, and ends with dragRelease, which
 * offers the copy to the tree and then has the strip read the inventory again. A double tap offers
 * the stack's own object without a copy. All of them reach the window through labcover, so it must
 * be set before anything asks for worth.
 */
#include "meta/armory/details/DetailItem.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "meta/armory/details/gui_ItemsCover.hpp"
#include "meta/armory/research/ResearchTree.hpp"
#include "meta/armory/research/ResearchWindow.hpp"

REGISTER(DetailItem)
REGISTER(gui_ItemCarrier)
REGISTER(gui_ItemBattleFinish)
REGISTER(DetailDragAndDrop)

// --- looks --------------------------------------------------------------------------------------------

void DetailItem::loadItem(const Ptr<descr_Item>& detail, int amount) {
  itemdescription = detail;
  itemname = detail->name;
  itemIcon->set(detail->sprite);
  if (auto tint = gui_VictoryWindowItemBack::lineColor(*detail)) itemBack->tint = *tint;
  bool golden = detail->type <= 1;
  // Types 0 and 1 get det_l5 whatever their class. For others the class is held within 1 to 4, so
  // 7 gives det_l4 and 0 gives det_l1.
  frame_sprite->set("det_l" + toText(golden ? 5 : std::clamp(detail->rclass, 1, 4)));
  setCount(amount);
}

void DetailItem::setCount(int amount) {
  count = amount;
  // updateInfo is virtual, so a new count also refreshes what a derived item adds.
  updateInfo();
}

int DetailItem::worth() const {
  auto tree = labcover->window->tree();
  return tree ? tree->worthOf(*itemdescription) : 0;
}

void DetailItem::updateInfo() {
  countlabel->setText("x" + toText(count));
  exp_label->setText(toText(worth()));
}

void gui_ItemBattleFinish::updateInfo() {
  DetailItem::updateInfo();
  // Worth more than its plain points means a bonus: 15 against 10 glows green. With no tree worth
  // is 0, so a detail with 10 points stays blue.
  bool special = worth() > itemdescription->points;
  exp_label->tint = special ? Constants::COLOR_EXP_GREEN : Constants::COLOR_EXP_BLUE;
  gloweffect->setActive(special);
}

// --- taps ---------------------------------------------------------------------------------------------

void DetailItem::OnMouseDownItem() { labcover->window->isMouseDown = true; }
void DetailItem::onMouseUpItem() { labcover->window->isMouseDown = false; }

void DetailItem::onTap() {
  if (isDragging || !labcover->window->mayAct()) return;
  Rect frame = frame_sprite->box();
  labcover->window->showToolTip(frame_sprite->object->toWorld({frame.x + frame.w, 0}),
                                itemdescription->description);
}

void DetailItem::onDoubleTap() {
  if (!labcover->window->mayAct()) return;
  labcover->window->leaveTree();
  isDragging = true;
  labcover->dropItemOnTechPanel(object);
}

// --- dragging -----------------------------------------------------------------------------------------

void DetailItem::loadClone(DetailItem& source) {
  // Comes before loadItem, which gets to worth by way of setCount and updateInfo and needs
  // labcover there.
  labcover = source.labcover;
  loadItem(source.itemdescription, 1);
  object->name = "clone of " + source.object->name;
  // A stack of 3 shows 2 during the drag, and a single piece leaves the strip altogether, so
  // source must not be used after this. The inventory itself isn't changed here.
  if (source.count == 1)
    labcover->removeItem(source);
  else
    source.setCount(source.count - 1);
}

void DetailItem::onDragStart(DetailItem& source) {
  loadClone(source);
  isDragging = labcover->window->isDragginItemNow = true;
  // Only after loadClone does the copy have the detail and the strip that worth reads.
  labcover->window->setDraggingItemInfo(worth());
}

void DetailItem::onEndDrag() {
  ResearchWindow& window = *labcover->window;
  isDragging = window.isDragginItemNow = window.isMouseDown = false;
  labcover->onItemsTableUpdateHandler();  // a piece that was not taken is on the strip again
  window.clearDraggingItemInfo();
}

bool DetailDragAndDrop::dragAllowed() { return item->labcover->window->mayAct(); }

void DetailDragAndDrop::dragStart() { item->onDragStart(*draggedFrom->object->get<DetailItem>()); }

void DetailDragAndDrop::dragRelease(Object* surface) {
  // The tree gets the piece before onEndDrag, which refreshes the strip from the inventory.
  // Released anywhere else, the piece is not offered at all.
  if (surface && surface->getAbove<ResearchTree>()) item->labcover->dropItemOnTechPanel(object);
  item->onEndDrag();
}
