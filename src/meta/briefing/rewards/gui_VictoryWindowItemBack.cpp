/*
 * Turns a reward into a picture: icon, amount, frame and tint. load picks the loader for the kind,
 * and each loader goes through fill, which sets what all kinds share and makes the cell visible.
 * Details and cannons then add their frame. The type kept by fill decides later which tooltip a
 * click brings up.
 */
#include "meta/briefing/rewards/gui_VictoryWindowItemBack.hpp"

#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "meta/armory/loadout/gunPicture.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(gui_ItemBack)
REGISTER(gui_VictoryWindowItemBack)

static constexpr int goldenFrame = 5;  // beyond the four rarities

void gui_ItemBack::hide() {
  filled = false;
  object->setActive(false);
}

void gui_VictoryWindowItemBack::load(const Reward& reward) {
  switch (reward.kind) {
    case Reward::Gold: return loadGold(reward.count);
    case Reward::Resource: return loadResource(reward.count, reward.resource);
    case Reward::Detail: return loadItem(reward.item, reward.count);
    case Reward::Gems: return loadGems(reward.count);
    case Reward::Fuel: return loadFuel(reward.count);
    case Reward::Cannon: return loadCannon(reward.cannon);
  }
}

// Switches the frame off, so showFrame has to come after it. It also ends by showing the cell;
// whoever wants it hidden must hide it after loading.
void gui_VictoryWindowItemBack::fill(Reward::Kind kind, std::string name, std::string icon, int amount) {
  type = kind;
  itemname = std::move(name);
  count = amount;
  itemIcon->set(std::move(icon));
  if (countlabel) countlabel->setText(kind == Reward::Cannon ? "" : std::to_string(count));
  frame_sprite->object->setActive(false);
  filled = true;
  show();
}

void gui_VictoryWindowItemBack::showFrame(int rarity) {
  frame_sprite->object->setActive(true);
  frame_sprite->set("det_l" + std::to_string(rarity));
  // Frames 1 to 4 switch the glow off, 5 switches it on.
  if (gloweffect) gloweffect->setActive(rarity == goldenFrame);
}

void gui_VictoryWindowItemBack::loadGold(int amount) { fill(Reward::Gold, "gold", "icon_coins_big", amount); }
void gui_VictoryWindowItemBack::loadGems(int amount) {
  fill(Reward::Gems, "gems", Constants::CACH_ICON, amount);
}
void gui_VictoryWindowItemBack::loadFuel(int amount) {
  fill(Reward::Fuel, "fuel", Constants::FUEL_ICON, amount);
}

void gui_VictoryWindowItemBack::loadResource(int amount, int resource) {
  // The resource is an index into the sprite names. A negative one becomes a huge size_t, which
  // at() rejects like any other index beyond the end.
  fill(Reward::Resource, "coal", Constants::RESOURCES_SPRITENAMES.at(size_t(resource)), amount);
}

// The item must not be null. Only types 2 and 3 show their rarity, clamped so that it can't run
// into the golden frame: an rclass of 7 gives "det_l4", one of 0 gives "det_l1". Other types get
// "det_l5".
void gui_VictoryWindowItemBack::loadItem(const Ptr<descr_Item>& item, int amount) {
  itemdescription = item;
  fill(Reward::Detail, item->name, item->sprite, amount);
  if (auto tint = lineColor(*item)) itemBack->tint = *tint;
  bool hasRarity = item->type == 2 || item->type == 3;
  showFrame(hasRarity ? std::clamp(item->rclass, 1, 4) : goldenFrame);
}

void gui_VictoryWindowItemBack::loadCannon(const std::string& model) {
  cannon_name = model;
  fill(Reward::Cannon, model, "", 1);
  showFrame(goldenFrame);
  // For a model without a description the cell keeps its golden frame but gets no gun picture.
  if (auto cannon = GameEnter::self->getCannonDescriptionFromName(model))
    addGunPicture(*cannon, *gun_container, 11, {148, 148});
}

std::optional<color> gui_VictoryWindowItemBack::lineColor(const descr_Item& item) {
  static constexpr std::pair<std::string_view, color> colors[] = {{"mc", Constants::COLOR_ITEMBACK_MC},
                                                                  {"hc", Constants::COLOR_ITEMBACK_HC},
                                                                  {"ec", Constants::COLOR_ITEMBACK_EC},
                                                                  {"sc", Constants::COLOR_ITEMBACK_SC},
                                                                  {"rc", Constants::COLOR_ITEMBACK_RC}};
  // Only types 1 and 3 are matched by cannon: type 1 with "hc" gets the HC colour, type 2 with
  // "hc" gets none and leaves the tint of itemBack alone.
  for (auto& [line, tint] : colors)
    if ((item.type == 1 || item.type == 3) && item.cannon == line) return tint;
  return {};
}

void gui_VictoryWindowItemBack::OnItemClicked() {
  // An open tooltip goes on every click, even where no new one follows, as for gems, fuel and
  // cannons.
  hideCityTooltips();
  if (!panel_for_tooltip) return;
  auto tell = [&](const std::string& textid) {
    zn_UIControl::self->showToolTip(frame_sprite->object->pos(), panel_for_tooltip, textid);
  };
  if (type == Reward::Gold) tell("stMoney");
  if (type == Reward::Resource) tell("resEtherium");
  if (type == Reward::Detail) tell(itemdescription->description);
}
