/*
 * Dresses the congratulation for what was gained: amount, glow and picture by the item's kind, or
 * a separate icon for storage.
 */
#include "meta/shop/gui_windCongratForBuy.hpp"

#include "gamedata/documents/descr_shopItem.hpp"
#include "meta/shop/scaleToWidth.hpp"

REGISTER(gui_windCongratForBuy)

void gui_windCongratForBuy::loadInfo(const descr_shopItem& item, int gained) {
  auto showAs = [this](color light, const std::string& picture) {
    glow->tint = light;
    icon->set(picture);
  };
  bool isStorage = item.name == "storage_add";
  amount->setText("+" + toText(gained));
  if (item.isFuel) showAs(color_fuel, sprite_fuel);
  if (item.isCash) showAs(color_cash, sprite_cash);
  // The tests aren't exclusive; the last that fits wins. Storage borrows gold's glow.
  if (item.isGold || isStorage) showAs(color_gold, sprite_gold);
  if (item.isEtherium) showAs(color_etherium, sprite_etherium);
  // Must follow the choice of picture.
  scaleToWidth(*icon, 180);
  icon->object->setActive(!isStorage);
  storage_icon->setActive(isStorage);
}
