#pragma once
// One stack of details on a strip. What is dragged is a copy of it that stands for a single piece.
#include "engine/ui/widgets.hpp"
#include "meta/briefing/rewards/gui_VictoryWindowItemBack.hpp"

class gui_ItemsCover;

class DetailItem : public gui_ItemBack {
 public:
  CLASS(DetailItem, gui_ItemBack)
  FIELD(Ref<Sprite>, itemBack);      ///< takes the colour of the detail's gun line
  FIELD(Ref<Sprite>, frame_sprite);  ///< tells its rarity
  FIELD(Ref<Label>, exp_label);
  STATE(bool, isDragging) = false;
  Ref<gui_ItemsCover> labcover;

  void loadItem(const Ptr<descr_Item>&, int amount) override;
  void setCount(int amount);
  void updateInfo() override;
  /// The experience of one piece for whatever is being researched; 0 when nothing is.
  int worth() const;

  void onTap();
  ACTION(onTap)
  void onDoubleTap();  ///< as good as dragging it to the tree
  ACTION(onDoubleTap)
  void OnMouseDownItem();
  ACTION(OnMouseDownItem)
  void onMouseUpItem();
  ACTION(onMouseUpItem)

  // --- on the copy
  void onDragStart(DetailItem& source);
  void onEndDrag();

 private:
  void loadClone(DetailItem& source);
};

/// On the tower's strip.
class gui_ItemCarrier : public DetailItem {
 public:
  CLASS(gui_ItemCarrier, DetailItem)
};

/// On the laboratory's strip, where a detail of the gun's own line is worth more.
class gui_ItemBattleFinish : public DetailItem {
 public:
  CLASS(gui_ItemBattleFinish, DetailItem)
  FIELD(Ref<Object>, gloweffect);
  void updateInfo() override;
};

class DetailDragAndDrop : public DragItem {
 public:
  CLASS(DetailDragAndDrop, DragItem)
  UP(Ref<DetailItem>, item);

  bool dragAllowed() override;
  void dragStart() override;
  void dragRelease(Object* surface) override;
};
