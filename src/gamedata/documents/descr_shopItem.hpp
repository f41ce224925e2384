#pragma once
// One thing that the shop sells. Its id decides its kind.
#include "engine/engine.hpp"

class XMLNode;
class descr_Action;

class descr_shopItem {
 public:
  CLASS(descr_shopItem)
  STATE(int, id) = 0;
  STATE(std::string, name);
  STATE(std::string, description);
  STATE(int, pricetype) = 0;  ///< 0 gold, 1 gems, 2 real money
  STATE(int, tab) = 0;
  STATE(std::string, money_icon);
  STATE(std::string, icon);
  STATE(int, int_price) = 0;
  STATE(int, value) = 1;  ///< the amount it grants; for a box the worth of its details
  STATE(int, extragain) = 0;
  STATE(vec2, position_shift);
  STATE(int, icon_width) = 0;
  STATE(int, icon_height) = 0;
  STATE(std::string, atlasname);
  STATE(bool, isBonus) = false;
  STATE(bool, isGold) = false;
  STATE(bool, isEtherium) = false;
  STATE(bool, isCash) = false;
  STATE(bool, isBox) = false;
  STATE(bool, isCannon) = false;
  STATE(bool, isFuel) = false;
  STATE(bool, isAction) = false;
  STATE(bool, use_position_shifts) = false;
  STATE(bool, use_scale_changes) = false;
  STATE(bool, keep_aspect) = false;
  STATE(std::string, cannonname);
  STATE(std::string, cannonline);  ///< the line that a box is for; may be empty
  STATE(std::string, Android1_Code);
  STATE(std::string, Apple_Code);
  STATE(std::string, secret_product_id);  ///< the store's product when it is discounted
  STATE(Ptr<descr_Action>, action);
  STATE(float, float_price) = 0;

  void loadFromXML(const XMLNode&);
  int price() const { return int_price; }
  void setPrice(int price) { int_price = price; }
  const std::string& current_shop_product_id() const { return Android1_Code; }
  const std::string& native_shop_product_id() const { return Android1_Code; }
  bool hasProductId(std::string_view id) const { return id == Android1_Code || id == secret_product_id; }

 private:
  void deriveKindFromId();
};
