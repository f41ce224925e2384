#pragma once
// What a gun's line and the tower's tree have in common: nodes over a scale of experience, which grows by the
// details that are dropped here.
#include "engine/engine.hpp"
#include "meta/armory/research/ExperienceScale.hpp"
#include "meta/armory/research/gui_techsBuildingArea.hpp"

class ResearchWindow;
class TechNode;
class descr_Item;

class ResearchTree : public Component {
 public:
  CLASS(ResearchTree, Component)
  FIELD(std::vector<Ref<gui_labTechSeparator>>, scale_separators);
  FIELD(Ref<Sprite>, exp_bar);
  FIELD(Ref<Sprite>, exp_bar_add);                ///< what the dragged detail would add
  FIELD(Ref<gui_labTechSeparator>, exp_pointer);  ///< rides on the bar's end
  FIELD(std::vector<Ref<gui_techsVerticalLine>>, vertical_lines);
  FIELD(Ref<gui_techsBuildingArea>, building_area);
  STATE(int, exp_bar_max) = 0;
  STATE(int, maximum_exp) = 0;  ///< beyond this it takes no more details
  STATE(Ref<TechNode>, selected);
  Ref<ResearchWindow> window;

  // --- whose research it is
  virtual int saveId() const = 0;
  virtual int experience() const = 0;
  virtual int worthOf(const descr_Item&) const = 0;
  virtual std::vector<TechNode*> nodes() const = 0;
  bool isFull() const { return experience() >= maximum_exp; }

  void redraw();
  void fillBar();
  void fillAdditionalBar(int ex);
  void hideAdditionalBar() { exp_bar_add->object->setActive(false); }

  void selectTech(TechNode&);
  void showValues();  ///< the owner's, or what the chosen tech would make of them
  virtual void deselect();
  virtual void showTechTooltip(const TechNode&);
  virtual void startLabWork(TechNode&) = 0;
  /// A detail has been dropped here: one piece of it becomes experience.
  void onDragEnd(Object* dragged);

  /// For a tutorial: only this tech takes taps, and the player is given what gold it lacks.
  TechNode* singleOut(int techid);
  void blockNodes(bool blocked);

  void frame() override;

 protected:
  virtual int buildingLevel() const = 0;
  virtual void applyBuildingLocks() = 0;
  virtual void redrawSteps() = 0;
  virtual Ref<Panel> techTooltipPanel() const;
  virtual void gainExperience(int) = 0;
  virtual const char* detailEvent() const = 0;

  /// Steps are given from left to right; `endScale` puts away the marks that are left over.
  void addToScale(float threshold, float centre);
  void addVerticalLine(float x);
  void endScale();
  float scaleEnd() const { return scaleEnd_; }

 private:
  /// What the nodes' looks depend on, and can change while the player only watches.
  struct Circumstances {
    int gold = 0, level = 0;
    bool researching = false;
    bool operator==(const Circumstances&) const = default;
  };
  Circumstances circumstances() const;
  float showBar(Sprite&, int exp) const;
  bool consume(const descr_Item&);

  ExperienceScale scale_;
  std::vector<float> thresholds_;
  float scaleEnd_ = 0;
  size_t linesPlaced_ = 0;
  Circumstances drawn_;
};
