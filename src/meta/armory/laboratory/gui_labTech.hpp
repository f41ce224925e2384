#pragma once
// The nodes of a gun's research line.
#include "meta/armory/research/TechNode.hpp"

class gui_labPatternBase;

class gui_labBaseTech : public TechNode {
 public:
  CLASS(gui_labBaseTech, TechNode)
  STATE(Ref<gui_labPatternBase>, pattern);
  STATE(bool, isRedrawable) = true;  ///< not while it waits behind an open fork

  virtual void loadTech(const Ptr<descr_Techs>&, gui_labPatternBase*) {}
  virtual void initialize() {}
};

class gui_labTech : public gui_labBaseTech {
 public:
  CLASS(gui_labTech, gui_labBaseTech)
  void loadTech(const Ptr<descr_Techs>&, gui_labPatternBase*) override;
  void initialize() override { resetLook(); }
  void onTap() override;

 protected:
  State findState() const override;

 private:
  void refuse();
};

/// A node that can fade in what follows it. No scene uses it today.
class gui_labBigTech : public gui_labTech {
 public:
  CLASS(gui_labBigTech, gui_labTech)
  FIELD(Ref<TweenAlpha>, gunline_tween);
  void showEverything();
};

// No scene uses these two today.
class gui_labTechItem : public gui_labBaseTech {
 public:
  CLASS(gui_labTechItem, gui_labBaseTech)
};

class gui_labTechScale : public Component {
 public:
  CLASS(gui_labTechScale, Component)
  FIELD(float, scale) = 0;
  FIELD(float, scale_threshold) = 0;
};
