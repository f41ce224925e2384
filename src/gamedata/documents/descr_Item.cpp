/*
 * Fills a detail from XML and works out the experience it gives a cannon. getExp() asks
 * isSpecialForCan(), which matches the detail's line code against the cannon's id range, and
 * multiplies the points on a match.
 */
#include "gamedata/documents/descr_Item.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/player/pi_Cannon.hpp"

REGISTER(descr_Item)

void descr_Item::loadFromXML(const XMLNode& xml) {
  name = xml.text("name");
  id = xml.number<int>("id");
  rclass = xml.number<int>("rclass");
  type = xml.number<int>("type");
  description = type == 2 ? "Metall" : name;
  points = xml.number<int>("point");
  chance = xml.number<float>("chn");
  sprite = xml.text("spr");
  zones = xml.numbers<int>("zone");
  cannon = xml.text("cannon");
  price_cash = xml.number("cash", 0);
}

bool descr_Item::isDropInZone(int zone) const {
  return std::find(zones.begin(), zones.end(), zone) != zones.end();
}

bool descr_Item::isSpecialForCan(const pi_Cannon& target) const {
  struct Line {
    const char* code;
    int first, last;
  };
  // Lines without a row here, such as "pc", match no cannon, so their details give plain points.
  static constexpr Line lines[] = {
      {"mc", 0, 5}, {"sc", 6, 11}, {"ec", 12, 17}, {"hc", 18, 23}, {"rc", 28, 33}};
  // Scrap, type 2, leaves here and so never earns the multiplier.
  if (type != 1 && type != 3) return false;
  for (auto& line : lines)
    if (cannon == line.code) return target.cannonID >= line.first && target.cannonID <= line.last;
  return false;
}

int descr_Item::getExp(const pi_Cannon& target) const {
  return isSpecialForCan(target) ? points * Constants::ITEM_FOR_CANNONS_EXP_MULTIPLIER : points;
}
