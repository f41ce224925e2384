#pragma once
// The cell that shows one reward.
#include "meta/briefing/rewards/Reward.hpp"

namespace eng {
class Label;
class Sprite;
}  // namespace eng

class gui_ItemBack : public Component {
 public:
  CLASS(gui_ItemBack, Component)
  FIELD(Ref<Sprite>, itemIcon);
  FIELD(Ref<Label>, countlabel);  ///< may be missing
  STATE(Ptr<descr_Item>, itemdescription);
  STATE(std::string, itemname);
  STATE(int, count) = 0;
  STATE(bool, filled) = false;

  virtual void loadItem(const Ptr<descr_Item>&, int /*amount*/) {}
  virtual void updateInfo() {}
  void show() { object->setActive(true); }
  void hide();
};

class gui_VictoryWindowItemBack : public gui_ItemBack {
 public:
  CLASS(gui_VictoryWindowItemBack, gui_ItemBack)
  FIELD(Ref<Sprite>, itemBack);      ///< takes the colour of a detail's cannon line
  FIELD(Ref<Sprite>, frame_sprite);  ///< tells the rarity
  FIELD(Ref<Object>, gloweffect);    ///< with the golden frame; may be missing
  FIELD(Ref<Object>, gun_container);
  STATE(Ref<Panel>, panel_for_tooltip);
  STATE(Reward::Kind, type) = Reward::Gold;
  STATE(std::string, cannon_name);

  void load(const Reward&);
  void loadGold(int amount);
  void loadResource(int amount, int resource);
  void loadGems(int amount);
  void loadFuel(int amount);
  void loadItem(const Ptr<descr_Item>&, int amount) override;
  void loadCannon(const std::string& model);
  void OnItemClicked();
  ACTION(OnItemClicked)

  /// None for a detail that belongs to no line.
  static std::optional<color> lineColor(const descr_Item&);

 private:
  void fill(Reward::Kind, std::string name, std::string icon, int amount);
  void showFrame(int rarity);
};
