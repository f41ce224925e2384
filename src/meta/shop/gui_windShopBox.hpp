#pragma once
// A box being opened. What it holds has been paid already.
#include "meta/briefing/rewards/gui_rewardChest.hpp"
#include "meta/briefing/rewards/gui_windRewards.hpp"

/// One box for all the chests that it holds.
class gui_ShopBoxChest : public gui_rewardChestBundle {
 public:
  CLASS(gui_ShopBoxChest, gui_rewardChestBundle)
};

class gui_windShopBox : public gui_windRewards {
 public:
  CLASS(gui_windShopBox, gui_windRewards)
  FIELD(Ref<gui_ShopBoxChest>, chest);
  FIELD(Ref<Sprite>, box_head);
  STATE(std::string, box_type);  ///< the box's name; set before `initialize`

  void initialize() override;
  void loadResult(Chests contents) { chest->loadChests(std::move(contents)); }
};
