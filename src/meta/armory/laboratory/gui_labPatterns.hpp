#pragma once
// The steps of a gun's research line: a big tech, a pair of small ones, or the fork. Each holds its nodes and
// the ropes to its neighbours.
#include "engine/engine.hpp"
#include "meta/armory/research/gui_labWidgets.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class BigDetailCounter;
class descr_Techs;
class gui_labPatternQuestion;
class gui_labTech;
class gui_labTechsCover;

class gui_labPatternBase : public Component {
 public:
  CLASS(gui_labPatternBase, Component)
  using Techs = std::vector<Ptr<descr_Techs>>;
  FIELD(Ref<Object>, right_edge);  ///< where the next one begins
  FIELD(Ropes, ropesbefore);
  FIELD(Ropes, ropesafter);
  FIELD(bool, is_start_tech) = false;
  STATE(Ref<gui_labTechsCover>, labcover);
  STATE(Ref<gui_labPatternBase>, pattern_before);  ///< behind the fork: the step before the fork
  STATE(bool, is_last_pattern) = false;

  virtual void loadTech(const Techs&) {}
  virtual void initialize();  ///< for another gun
  virtual void redraw();
  virtual void showItemTween() {}
  virtual bool isRedrawable() const;
  virtual void setRedrawable(bool);
  void setLastPattern();
  void show() { object->setActive(true); }
  void hide() { object->setActive(false); }

  virtual std::vector<gui_labTech*> getTechs() const { return {}; }
  /// The tech that speaks for the step; none in a pattern without one.
  virtual Ptr<descr_Techs> leadingTech() const;
  virtual bool checkBuildingLock() const;  ///< true when the building is high enough
  int min_building_level() const;
  float min_exp() const;
  virtual bool isResearched() const;
  virtual bool isAvaiable() const { return false; }
  virtual bool isBlocked() const { return false; }

  // In the units of the line.
  float getRightEdge() const;
  float getTechCenterPosition() const;

  /// Steps are coloured from left to right: each has the last word on the ropes that lead to it.
  void colorRopes();
  virtual void colorBeforeRopes(color);
  virtual void colorAfterRopes(color);
};

/// One small tech by itself. No scene uses it today.
class gui_labPatternMinSingle : public gui_labPatternBase {
 public:
  CLASS(gui_labPatternMinSingle, gui_labPatternBase)
};

/// A big tech, or the gun with which the line starts.
class gui_labPatternMaxSingle : public gui_labPatternBase, public qv7_YesNoHandler {
 public:
  CLASS(gui_labPatternMaxSingle, gui_labPatternBase)
  FIELD(Ref<gui_labTech>, tech);
  FIELD(Ref<BigDetailCounter>, counter);  ///< none at the start

  void loadTech(const Techs&) override;
  void redraw() override;
  void showItemTween() override;
  std::vector<gui_labTech*> getTechs() const override;
  bool isAvaiable() const override;
  bool isBlocked() const override;

  void onEyeButtonClick();
  ACTION(onEyeButtonClick)
  void onAddItemClick();
  ACTION(onAddItemClick)
  void YesNoResult(int result) override;

 private:
  bool hasDetails() const;
};

/// Two small techs, of which a gun takes one.
class gui_labPatternMinDouble : public gui_labPatternBase {
 public:
  CLASS(gui_labPatternMinDouble, gui_labPatternBase)
  FIELD(Ref<gui_labTech>, upper_tech);
  FIELD(Ref<gui_labTech>, bottom_tech);

  void loadTech(const Techs&) override;
  std::vector<gui_labTech*> getTechs() const override;
  bool isAvaiable() const override;
  bool isBlocked() const override;
  void colorBeforeRopes(color) override;
  void colorAfterRopes(color) override;

 private:
  gui_labTech* researchedNode() const;
};

class gui_labQuestionButton : public Component {
 public:
  CLASS(gui_labQuestionButton, Component)
  UP(Ref<gui_labPatternQuestion>, pattern);
  FIELD(Ref<Sprite>, back);
  FIELD(Ref<Sprite>, locksprite);
  FIELD(Ref<Object>, halo);
  FIELD(color, redlock) = {1, 0.32f, 0.32f, 1};
  FIELD(color, greenback) = {0, 0.9f, 0, 1};
  STATE(Ptr<descr_Techs>, related_tech);  ///< the upper one of the fork
  STATE(int, state) = 0;                  ///< 1 when the choice can be made
  STATE(bool, isRedrawable) = true;

  float explevel() const;
  void redraw();
  void onTap();
  ACTION(onTap)
};

/// Stands for the fork until the player has chosen.
class gui_labPatternQuestion : public gui_labPatternBase {
 public:
  CLASS(gui_labPatternQuestion, gui_labPatternBase)
  FIELD(Ref<gui_labQuestionButton>, qbutton);

  void loadTech(const Techs& techs) override { qbutton->related_tech = techs[0]; }
  void redraw() override { qbutton->redraw(); }
  bool isRedrawable() const override { return qbutton->isRedrawable; }
  void setRedrawable(bool on) override { qbutton->isRedrawable = on; }
  Ptr<descr_Techs> leadingTech() const override { return qbutton->related_tech; }
  bool checkBuildingLock() const override;
  bool isAvaiable() const override { return qbutton->state == 1; }
  bool isBlocked() const override { return qbutton->state == 0; }
  void colorAfterRopes(color) override {}
};
