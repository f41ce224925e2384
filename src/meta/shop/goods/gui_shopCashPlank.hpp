#pragma once
// Gem packs for real money. A plank only starts the purchase; IAPManager hands the gems over.
#include "engine/anim/tween.hpp"
#include "meta/shop/gui_shopPlank.hpp"

class gui_shopCashPlank : public gui_shopStorePlank {
 public:
  CLASS(gui_shopCashPlank, gui_shopStorePlank)
  void onBuyClick(gui_shopCell*, const Ptr<descr_shopItem>&) override;

 protected:
  void showPrices(bool storeAnswered) override;
};

/// In a battle, where there is no message window.
class gui_battleCashPlank : public gui_shopCashPlank {
 public:
  CLASS(gui_battleCashPlank, gui_shopCashPlank)
  FIELD(Ref<Tween>, refusal);  ///< the store's answer when it takes no money; it fades

  void initialize(gui_windMainShop* none = nullptr) override;
  void onBuyClick(gui_shopCell*, const Ptr<descr_shopItem>&) override;
};
