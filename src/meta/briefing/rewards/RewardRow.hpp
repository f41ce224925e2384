#pragma once
// The row into which open chests pour their contents, each one piece after the other. Six cells are seen;
// the row moves on by one for every further cell.
#include <deque>

#include "meta/briefing/rewards/Reward.hpp"

class gui_VictoryWindowItemBack;
class gui_rewardChest;
class gui_victoryItemAnimation;

class RewardRow : public Component {
 public:
  CLASS(RewardRow, Component)
  FIELD(const Template*, victory_window_item) = nullptr;
  FIELD(const Template*, victory_window_itemanimation) = nullptr;
  FIELD(Ref<Object>, scroll_for_items);  ///< holds the cells, the first one at its own place
  FIELD(Ref<Object>, animation_panel);   ///< holds what flies
  FIELD(bool, shows_empty_gold) = true;  ///< off, no gold at all gets no cell
  STATE(std::vector<Ref<gui_VictoryWindowItemBack>>, loaded_items);
  STATE(float, shifting_value) = 0;  ///< the x that the cells' holder is bound for
  STATE(float, shift_speed) = 0;
  STATE(bool, moving_to_shift) = false;

  void pour(gui_rewardChest& from, const Chests& contents);
  bool chestOpening() const { return !pouring_.empty(); }

  void created() override;
  void frame() override;

 private:
  struct Pouring {
    Ref<gui_rewardChest> chest;
    std::deque<Reward> left;
    Ref<gui_victoryItemAnimation> flying = nullptr;  ///< the next piece waits until it has landed
  };
  void loadChest(Pouring&);
  void loadChestInstantly(Pouring&);
  Ref<gui_VictoryWindowItemBack> addItemToEnd(const Reward&);
  Ref<gui_victoryItemAnimation> createItemAnimation(const Reward&, const gui_rewardChest& from);
  void shiftScrollRight();
  void shift();

  std::vector<Pouring> pouring_;
};
