#pragma once
// The strip of the player's details under a research tree, the most valuable first.
#include "engine/engine.hpp"
#include "engine/ui/layout.hpp"

class DetailItem;
class ResearchWindow;

class gui_ItemsCover : public Component {
 public:
  CLASS(gui_ItemsCover, Component)
  UP(Ref<ResearchWindow>, window);
  FIELD(const Template*, item_template) = nullptr;
  FIELD(Ref<Grid>, items_table);
  FIELD(Ref<ScrollView>, items_scroll_view);
  FIELD(Ref<Object>, label_noitems);
  STATE(std::vector<Ref<DetailItem>>, items);
  STATE(bool, reposition_items) = false;  ///< they are to be put in order at the end of the frame

  void initialize();  ///< from now on it follows the inventory
  void onItemsTableUpdateHandler();
  void updateItemsForCannon() { reposition_items = true; }
  void removeItem(DetailItem&);
  Ref<DetailItem> getItemByName(std::string_view name) const;
  Ref<Object> firstItem();  ///< none on an empty strip

  void activateItems() { setItemsActive(true); }
  void deactivateItems() { setItemsActive(false); }
  void moveScroll(float dx) { items_scroll_view->move({dx, 0}); }
  void dropItemOnTechPanel(Object* item);

  void lateFrame() override;

 private:
  void addItem(const std::string& name, int count);
  void sortAllItems();
  void setItemsActive(bool);
};

// The two strips differ only in their items and in the tree that their window has.
class gui_labItemsCover : public gui_ItemsCover {
 public:
  CLASS(gui_labItemsCover, gui_ItemsCover)
};
class gui_carrierItemsCover : public gui_ItemsCover {
 public:
  CLASS(gui_carrierItemsCover, gui_ItemsCover)
};

/// Moves the strip for as long as it is held.
class gui_labItemsArrow : public Component {
 public:
  CLASS(gui_labItemsArrow, Component)
  FIELD(int, direction) = 0;  ///< units a frame
  UP(Ref<gui_ItemsCover>, itemscover);
  STATE(bool, wasPressed) = false;

  void onPress() { wasPressed = true; }
  ACTION(onPress)
  void frame() override;
};
