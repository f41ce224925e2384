/*
 * Reads one article of the shop and sorts it into a kind by its id alone. loadFromXML calls
 * deriveKindFromId last, because that step needs the id, name and value and replaces the price of
 * fuel.
 */
#include "gamedata/documents/descr_shopItem.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "shell/Utilities.hpp"

REGISTER(descr_shopItem)

void descr_shopItem::loadFromXML(const XMLNode& xml) {
  id = xml.number<int>("id");
  name = description = xml.text("name");
  float_price = xml.number<float>("price");
  // The fraction is cut off, so 4.99 becomes 4; float_price keeps the full number.
  int_price = int(float_price);
  tab = xml.number<int>("tab");
  pricetype = xml.number<int>("pt");
  money_icon = pricetype == 1 ? Constants::CACH_ICON : Constants::GOLD_ICON;
  icon = xml.text("icon", money_icon);
  value = xml.number("value", 1);
  position_shift = {xml.number("px", 0.f), xml.number("py", 0.f)};
  // Presence counts, not the value: an explicit px of 0 sets the flag too.
  use_position_shifts = xml.has("px") || xml.has("py");
  icon_width = xml.number("wx", 0);
  icon_height = xml.number("wy", 0);
  use_scale_changes = xml.has("wx") || xml.has("wy");
  atlasname = xml.text("atlas", "atlas1");
  keep_aspect = xml.number("keepratio", 0) > 0;
  Android1_Code = xml.text("android1");
  Apple_Code = xml.text("appleid");
  secret_product_id = xml.text("discount_id");
  extragain = xml.number("egain", 0);
  deriveKindFromId();
}

void descr_shopItem::deriveKindFromId() {
  auto within = [this](int first, int last) { return id >= first && id <= last; };
  // The ranges don't overlap, so at most one flag is set; ids such as 33 and 34 set none.
  isBonus = within(0, 6);
  isCash = within(7, 13);
  isGold = within(14, 16);
  isEtherium = within(17, 19);
  isBox = within(20, 25);
  isCannon = within(26, 29);
  isFuel = within(30, 32);
  isAction = within(35, 37);

  // One entry for each box id from 20 to 25: id 22 gives "hc". A wider box range needs more
  // entries here.
  static constexpr const char* boxLines[] = {"", "mc", "hc", "ec", "sc", "rc"};
  if (isBox) cannonline = boxLines[id - 20];
  if (isCannon && name.size() > 5) cannonname = name.substr(5);
  // Fuel costs what waiting that long would.
  if (isFuel && value > 0)
    int_price = Utilities::calculateSpeedingPrice(double(value) * Constants::FUEL_ADD_TIME);
}
