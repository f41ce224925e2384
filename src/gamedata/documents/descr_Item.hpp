#pragma once
// A detail that drops from chests and feeds research.
#include "engine/engine.hpp"

class XMLNode;
class pi_Cannon;

class descr_Item {
 public:
  CLASS(descr_Item)
  STATE(int, id) = 0;
  STATE(std::string, name);
  STATE(int, type) = 0;  ///< 1 golden detail of a cannon line, 2 scrap, 3 ordinary detail of a cannon line
  STATE(std::string, description);
  STATE(std::vector<int>, zones);
  STATE(float, chance) = 0;
  STATE(int, rclass) = 0;  ///< rarity, 1 common to 4 rarest
  STATE(std::string, sprite);
  STATE(std::string, cannon);  ///< code of its line
  STATE(int, price_cash) = 0;
  STATE(int, points) = 0;  ///< experience it gives

  void loadFromXML(const XMLNode&);
  bool isDropInZone(int zone) const;
  bool isSpecialForCan(const pi_Cannon&) const;
  int getExp(std::string_view) const { return points; }  ///< for the tower and any other named target
  int getExp(const pi_Cannon&) const;
};
