#pragma once
// One thing on a plank of the shop: its name, its picture, what it gives and a button with its price.
#include "engine/draw/label.hpp"
#include "engine/ui/widgets.hpp"

class descr_shopItem;
class gui_shopPlank;
class loc_DynamicText;

class gui_shopCell : public Component {
 public:
  CLASS(gui_shopCell, Component)
  FIELD(Ref<loc_DynamicText>, itemname);
  FIELD(Ref<Label>, amount);
  FIELD(Ref<Label>, price);
  FIELD(Ref<Label>, old_price_text);
  FIELD(Ref<Label>, discounttext);
  FIELD(Ref<loc_DynamicText>, benefit_string);
  FIELD(Ref<Object>, benefit_container);
  FIELD(Ref<Button>, buy_button);
  FIELD(Ref<Object>, discount_parent);
  FIELD(Ref<Sprite>, money_icon);
  FIELD(Ref<Sprite>, icon);
  // These may be missing.
  FIELD(Ref<Sprite>, back_sprite);
  FIELD(Ref<Object>, price_icon_etherium);  ///< beside the amount; in a gem pack's cell it shows a gem
  FIELD(Ref<Object>, price_icon_gold);
  FIELD(Ref<Object>, price_icon_fuel);
  FIELD(Ref<Object>, icon_box);
  FIELD(Ref<Sprite>, icon_box_head);
  FIELD(Ref<Sprite>, bg1);
  FIELD(Ref<Sprite>, bg2);
  // The backgrounds' colours.
  FIELD(color, color_cannon_pc);
  FIELD(color, color_cannon_fc);
  FIELD(color, color_cannon_lc);
  FIELD(color, color_cannon_wc);
  FIELD(color, color_mc);
  FIELD(color, color_hc);
  FIELD(color, color_ec);
  FIELD(color, color_sc);
  FIELD(color, color_rc);
  FIELD(color, color_metall);
  FIELD(color, color_etherium);
  FIELD(color, color_coin);
  FIELD(color, color_fuel);
  STATE(Ptr<descr_shopItem>, shopitem);
  STATE(bool, inSale) = false;  ///< it sells the pack's cheaper product
  Ref<gui_shopPlank> plank;

  void initialize(gui_shopPlank*);
  void loadItem(const Ptr<descr_shopItem>&);
  /// Takes a gem pack's price from the store.
  void InitData(bool onlyNormal);
  void disableShopCell();
  double getSalesDateForItem() const;
  void hide() { object->setActive(false); }
  void onBuyButtonClick();
  ACTION(onBuyButtonClick)
  void frame() override;

 private:
  void showAmount();
  void showFillUp();
  void showIcon();
  color backColor() const;
  bool showSale();
  void showStorePrice(const std::string& text, bool sale);
};

/// What a fuel item gives and costs at this moment: one with a value below 0 fills the bunker.
struct FuelDeal {
  explicit FuelDeal(const descr_shopItem&);
  int amount, gems;
};
