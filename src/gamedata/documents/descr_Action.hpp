#pragma once
// A timed offer or pack: what it grants, what it costs, how long it lasts.
#include "engine/engine.hpp"

class XMLNode;
class descr_shopItem;
class rewardChestDescriptor;

class descr_Action {
 public:
  CLASS(descr_Action)
  STATE(std::string, name);
  STATE(int, gold) = 0;
  STATE(int, etherium) = 0;  ///< an amount of coal
  STATE(int, details_exp) = 0;
  STATE(int, gems) = 0;
  STATE(int, fuel) = 0;
  STATE(double, duration) = 0;  ///< seconds
  STATE(float, price) = 0;
  STATE(int, pricetype) = 0;  ///< 0 gold, 1 gems, 2 real money
  STATE(std::string, localized_price);
  STATE(std::string, shopitem_name);
  STATE(int, save_value) = 0;
  STATE(std::string, discount);

  void loadFromXML(const XMLNode&);
  bool is_action_for_cash() const { return pricetype == 2; }
  /// The shop item that sells it, looked up on first use; none when it names none.
  Ptr<descr_shopItem> shopitem();
  void setShopitem(Ptr<descr_shopItem> item) { _shopitem = std::move(item); }
  /// The price as text; empty until the store has told it.
  std::string getLocalizedPrice();
  float getUltrapackIncomeThreshold() const;
  /// Gives what it holds at once; false when it comes in a box that is to be opened.
  bool payOut() const;
  /// The chests that a bought pack holds.
  std::vector<Ptr<rewardChestDescriptor>> openActionBox() const;

 private:
  Ptr<descr_shopItem> _shopitem;
};
