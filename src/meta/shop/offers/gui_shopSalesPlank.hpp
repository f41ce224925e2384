/*
 * Declares the shop plank that holds the running offers and the component that stands for one of
 * them. The plank keeps its cards in a list, and a card has a reference back to the plank, whose
 * methods take the card that is to be bought or removed. The plank also handles a yes/no question,
 * so a purchase can span two separate calls with state kept between them.
 */
#pragma once
// The offers that run at present, a card for each.
#include "engine/draw/label.hpp"
#include "engine/ui/widgets.hpp"
#include "meta/shop/gui_shopPlank.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class Countdown;
class descr_Action;
class gui_shopSalesPlank;
class loc_DynamicText;
class sav_Action;

class gui_shopAction : public Component {
 public:
  CLASS(gui_shopAction, Component)
  FIELD(Ref<loc_DynamicText>, title_text);
  FIELD(Ref<Label>, description_text);
  FIELD(Ref<Countdown>, timer);
  FIELD(Ref<Button>, buy_btn);
  FIELD(Ref<loc_DynamicText>, button_buy_price);
  FIELD(Ref<Object>, gem_icon);  ///< beside a price in gems
  Ptr<sav_Action> save;
  Ptr<descr_Action> action;
  Ref<gui_shopSalesPlank> plank;

  void initialize(const Ptr<sav_Action>&);
  void setPriceText();
  void setPriceTextFailed();
  // The coordinates are relative to the parent object, so a card moves along with whatever holds
  // it.
  void setPosition(float x, float y) { object->setLocalPos({x, y}); }
  void onActionBuyClicked();
  ACTION(onActionBuyClicked)
  void frame() override;

 private:
  std::string describe() const;
};

class gui_shopSalesPlank : public gui_shopStorePlank, public qv7_YesNoHandler {
 public:
  CLASS(gui_shopSalesPlank, gui_shopStorePlank)
  FIELD(const Template*, sales_starterpack) = nullptr;
  FIELD(const Template*, sales_gold) = nullptr;
  FIELD(const Template*, sales_etherium) = nullptr;
  FIELD(const Template*, sales_details) = nullptr;
  FIELD(const Template*, sales_gems) = nullptr;
  FIELD(const Template*, sales_ultrapack) = nullptr;
  FIELD(const Template*, sales_gunpack) = nullptr;
  FIELD(Ref<Object>, scroll_view_to_actions);
  FIELD(Ref<Object>, no_offers);
  STATE(std::vector<Ref<gui_shopAction>>, actions);
  STATE(Ptr<descr_Action>, currentShopItem);  ///< the one being bought

  void initialize(gui_windMainShop*) override;
  void onBuyActionClick(gui_shopAction*);
  // Only a number arrives here, not the offer it is about, so currentShopItem has to carry the
  // offer from the question to the answer.
  void YesNoResult(int result) override;
  void deleteAction(gui_shopAction*);

 protected:
  void showPrices(bool storeAnswered) override;

 private:
  const Template* cardFor(std::string_view offer) const;
};
