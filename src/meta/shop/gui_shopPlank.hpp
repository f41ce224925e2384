#pragma once
// What one tab of the shop shows.
#include "engine/engine.hpp"

class descr_shopItem;
class gui_shopCell;
class gui_windMainShop;

class gui_shopPlank : public Component {
 public:
  CLASS(gui_shopPlank, Component)
  FIELD(int, tab) = 0;
  FIELD(const Template*, cell) = nullptr;  ///< none for a plank that has no cells
  FIELD(Ref<Object>, parent_for_cells);
  STATE(std::vector<Ref<gui_shopCell>>, cells);
  STATE(Ptr<descr_shopItem>, current_shop_item);  ///< the one being bought
  Ref<gui_windMainShop> window;                   ///< none in a battle

  /// Makes a cell for each item of its tab.
  virtual void initialize(gui_windMainShop*);
  virtual void Activate() { object->setActive(true); }
  virtual void Deactivate() { object->setActive(false); }
  virtual void onBuyClick(gui_shopCell*, const Ptr<descr_shopItem>&) {}

  bool takesOrders() const;  ///< not while its window comes or goes

 protected:
  /// The given item, else the cell's, else the last one becomes the one being bought.
  void choose(gui_shopCell*, const Ptr<descr_shopItem>&);
};

/// Sells for real money, and so shows itself only when the store has told its prices.
class gui_shopStorePlank : public gui_shopPlank {
 public:
  CLASS(gui_shopStorePlank, gui_shopPlank)
  void Activate() override;
  void onCompleteRequestData();
  void onFailRequestData();

 protected:
  virtual void showPrices(bool /*storeAnswered*/) {}
};
