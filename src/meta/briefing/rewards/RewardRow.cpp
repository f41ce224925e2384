/*
 * Spreads the contents of chests over a row of cells. pour queues what a chest holds, and frame
 * works the queues off, either piece by piece, each flying to a cell hidden until it lands, or all
 * that is left at once. From the seventh cell on, each new one also sends the cells' holder
 * further left.
 */
#include "meta/briefing/rewards/RewardRow.hpp"

#include "meta/briefing/rewards/gui_VictoryWindowItemBack.hpp"
#include "meta/briefing/rewards/gui_rewardChest.hpp"
#include "meta/briefing/rewards/gui_victoryItemAnimation.hpp"
#include "meta/briefing/rewards/gui_windRewards.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/interface/zn_UIControl.hpp"

#include "engine/ui/layout.hpp"

REGISTER(RewardRow)

static constexpr float rewardPitch = 197;
static constexpr size_t rewardsInSight = 6;

void RewardRow::created() { shifting_value = scroll_for_items->localPos().x; }

void RewardRow::pour(gui_rewardChest& from, const Chests& contents) {
  // A chest with nothing to show gets an entry, too, so chestOpening holds until the next frame
  // clears it.
  auto& pouring = pouring_.emplace_back(Pouring{&from, {}});
  for (auto& reward : Reward::in(contents))
    if (shows_empty_gold || reward.kind != Reward::Gold || reward.count > 0) pouring.left.push_back(reward);
}

void RewardRow::frame() {
  for (auto& pouring : pouring_)
    pouring.chest->instant_details ? loadChestInstantly(pouring) : loadChest(pouring);
  std::erase_if(pouring_, [](auto& pouring) { return pouring.left.empty(); });
  if (moving_to_shift) shift();
}

void RewardRow::loadChest(Pouring& pouring) {
  if (pouring.flying || pouring.left.empty()) return;
  hideCityTooltips();
  // The cell comes first, as the flight needs a target. Loading shows a cell, so it can be hidden
  // only afterwards.
  auto cell = addItemToEnd(pouring.left.front());
  cell->hide();
  pouring.flying = createItemAnimation(pouring.left.front(), *pouring.chest);
  pouring.flying->startScale(cell);
  pouring.left.pop_front();
}

void RewardRow::loadChestInstantly(Pouring& pouring) {
  for (auto& reward : std::exchange(pouring.left, {})) addItemToEnd(reward);
}

Ref<gui_VictoryWindowItemBack> RewardRow::addItemToEnd(const Reward& reward) {
  auto cell = world().spawn(victory_window_item, scroll_for_items)->get<gui_VictoryWindowItemBack>();
  // The size before push_back gives the place: the third cell lies at 2 * 197 = 394.
  cell->object->setLocalPos({rewardPitch * float(loaded_items.size()), 0});
  cell->object->getBelow<DragScroll>()->view = scroll_for_items->get<ScrollView>();
  cell->panel_for_tooltip = object->getAbove<gui_windRewards>()->panels.back();
  cell->load(reward);
  loaded_items.push_back(cell);
  if (loaded_items.size() > rewardsInSight) shiftScrollRight();
  return cell;
}

Ref<gui_victoryItemAnimation> RewardRow::createItemAnimation(const Reward& reward,
                                                             const gui_rewardChest& from) {
  auto icon = world().spawn(victory_window_itemanimation, animation_panel)->get<gui_victoryItemAnimation>();
  icon->object->setLocalPos(animation_panel->toLocal(from.chestpos->pos()).xy());
  icon->load(reward);
  SoundManager::playVictoryItemCreation();
  return icon;
}

// --- making room --------------------------------------------------------------------------------------

/// However far it has to go, it takes half a second.
void RewardRow::shiftScrollRight() {
  // Counts from the last target, not from where the row is now: two further cells while it rests
  // at 0 give a target of -394 and a speed of -788.
  shifting_value -= rewardPitch;
  shift_speed = (shifting_value - scroll_for_items->localPos().x) * 2;
  moving_to_shift = true;
}

void RewardRow::shift() {
  vec3 at = scroll_for_items->localPos();
  at.x += shift_speed * world().dt;
  // Zero or less means reached or overshot, in either direction: bound for -197 at speed -394, an
  // x of -200 gives 3 * -394, and the row snaps to -197.
  if ((shifting_value - at.x) * shift_speed <= 0) {
    at.x = shifting_value;
    shift_speed = 0;
    moving_to_shift = false;
  }
  scroll_for_items->setLocalPos(at);
}
