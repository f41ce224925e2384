/*
 * Keeps a strip of detail stacks in step with the player's inventory. onItemsTableUpdateHandler
 * removes, updates and adds items, and these changes only set reposition_items; lateFrame then
 * sorts and lays out the strip once, however many changes there were. Dropped pieces are passed on
 * to the window's current tree. The arrow at the end scrolls the strip for as long as it is
 * pressed.
 */
#include "meta/armory/details/gui_ItemsCover.hpp"

#include "engine/platform/input.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "meta/armory/details/DetailItem.hpp"
#include "meta/armory/research/ResearchTree.hpp"
#include "meta/armory/research/ResearchWindow.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_ItemsCover)
REGISTER(gui_labItemsCover)
REGISTER(gui_carrierItemsCover)
REGISTER(gui_labItemsArrow)

void gui_ItemsCover::initialize() {
  zn_ScreensControl::self->onItemsTableUpdate.addOnce(this, &gui_ItemsCover::onItemsTableUpdateHandler);
  onItemsTableUpdateHandler();
}

void gui_ItemsCover::onItemsTableUpdateHandler() {
  const PlayerInfo& player = *PlayerInfo::self;
  // Goes over a copy, because removeItem erases from items during the loop.
  for (auto& item : std::vector(items))
    if (!player.getInventoryItem(item->itemname)) removeItem(*item);
  for (auto& stack : player.inventory)
    if (auto item = getItemByName(stack->name))
      item->setCount(stack->count);
    else if (stack->count > 0)
      addItem(stack->name, stack->count);
  label_noitems->setActive(items.empty());
  reposition_items = true;
}

void gui_ItemsCover::addItem(const std::string& name, int count) {
  auto detail = GameEnter::self->getItemByName(name);
  if (!detail) return log("there is no detail '" + name + "'");
  auto item = world().spawn(item_template, items_table->object)->get<DetailItem>();
  // Must be set before loadItem, which works out the item's worth through labcover.
  item->labcover = this;
  item->object->get<DragScroll>()->view = items_scroll_view;
  item->loadItem(detail, count);
  items.push_back(item);
}

void gui_ItemsCover::removeItem(DetailItem& item) {
  // Taken off the list before its object is destroyed, so that items never holds a destroyed one.
  std::erase(items, &item);
  world().destroy(item.object);
  reposition_items = true;
}

Ref<DetailItem> gui_ItemsCover::getItemByName(std::string_view name) const {
  for (auto& item : items)
    if (item->itemname == name) return item;
  return nullptr;
}

Ref<Object> gui_ItemsCover::firstItem() {
  // Does a pending sort now; otherwise the front could be an item that is about to move.
  lateFrame();
  return items.empty() ? nullptr : items.front()->object;
}

void gui_ItemsCover::setItemsActive(bool on) {
  for (auto& item : items) item->object->get<BoxCollider>()->setEnabled(on);
}

void gui_ItemsCover::dropItemOnTechPanel(Object* item) {
  // With no tree in the window the drop does nothing.
  if (auto tree = window->tree()) tree->onDragEnd(item);
}

// --- order --------------------------------------------------------------------------------------------

void gui_ItemsCover::sortAllItems() {
  // Highest worth first, then the larger stack, then the lower id, which settles ties: worth 5
  // with 2 pieces comes before worth 5 with 1.
  std::ranges::sort(items, {}, [](auto& item) {
    return std::tuple(-item->worth(), -item->count, item->itemdescription->id);
  });
  for (size_t i = 0; i < items.size(); ++i) {
    std::string place = toText(i + 1);  // the grid goes by names
    // Padded to four digits, 2 becomes 0002 and 10 becomes 0010; as plain text 10 would come
    // before 2. The min keeps the subtraction from wrapping round for longer numbers.
    items[i]->object->name = std::string(4 - std::min<size_t>(place.size(), 4), '0') + place;
    items[i]->updateInfo();
  }
}

void gui_ItemsCover::lateFrame() {
  // The flag is cleared as it is read, so a quiet frame costs nothing.
  if (!std::exchange(reposition_items, false)) return;
  sortAllItems();
  items_table->reposition();
  moveScroll(0);  // the strip may have become shorter
  log("strip of " + window->object->name + " scrolls by " + toText(items_scroll_view->range()));
}

void gui_labItemsArrow::frame() {
  if (wasPressed) itemscover->moveScroll(float(direction));
  // The second test also ends the press when the button is up but its release was not seen in this
  // frame.
  if (Input::up() || !Input::held()) wasPressed = false;
}
