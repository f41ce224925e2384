#pragma once
// A window in which details are dragged from a strip onto a research tree.
#include "engine/engine.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

namespace eng {
class Sprite;
}
class ResearchTree;
class descr_Techs;
class gui_ItemsCover;

class ResearchWindow : public gui_windInterfaceWindow {
 public:
  CLASS(ResearchWindow, gui_windInterfaceWindow)
  FIELD(Ref<gui_ItemsCover>, itemscover);
  FIELD(Ref<Object>, upgrade_border);  ///< lights the tree while it would take the dragged detail
  // --- for tutorials
  FIELD(Ref<Object>, btn_close);
  FIELD(Ref<Object>, tech_side_widget);      ///< tree and strip together
  FIELD(Ref<Sprite>, tutorial_block_items);  ///< an unseen sheet over the strip
  FIELD(float, block_all) = 0;               ///< its width
  FIELD(float, block_narrow) = 0;            ///< the same when it leaves the first detail free
  STATE(bool, isMouseDown) = false;          ///< on a detail
  STATE(bool, isDragginItemNow) = false;

  virtual Ref<ResearchTree> tree() const = 0;  ///< none while there is nothing to research
  virtual void previewTech(const descr_Techs&) = 0;
  virtual void revertToGunStats() = 0;
  virtual void setDraggingItemInfo(int exp);
  virtual void clearDraggingItemInfo();

  void deselect();
  virtual void leaveTree() { hideToolTips(); }  ///< for a tap on a value or a detail
  void onFreeSpaceClick() { deselect(); }
  ACTION(onFreeSpaceClick)
  void hideToolTips();
  Ref<Panel> tooltipPanel() const;
  void showToolTip(vec3 at, const std::string& textid);

  void setBlockItems(bool block, bool all);
  void clearFromTutorial() override;
  void handleHotKey(const HotKey&) override;
};
