#pragma once
// The city interface and its top bar.
#include "engine/engine.hpp"

class descr_Cannon;

/// A counter of the top bar.
class gui_topResurcesPlank : public Component {
 public:
  CLASS(gui_topResurcesPlank, Component)
  STATE(bool, block) = false;  ///< it keeps showing the old amount
};

class gui_TopPlank : public Component {
 public:
  CLASS(gui_TopPlank, Component)
  FIELD(Ref<gui_topResurcesPlank>, goldplank);
  FIELD(std::vector<Ref<gui_topResurcesPlank>>, res_planks);
};

class zn_UIControl : public Component {
 public:
  CLASS(zn_UIControl, Component)
  FIELD(Ref<gui_TopPlank>, topplank);
  STATE(bool, update_actions) = false;  ///< the offer buttons are to be rebuilt

  void hideTooltips() {}
  void addTrainstationGunBubble(float, float, float, Object*, const Ptr<descr_Cannon>&) {}
};
