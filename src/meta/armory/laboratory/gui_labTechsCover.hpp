#pragma once
// The research line of one family of guns: a chain of steps from left to right. Where it forks, a question
// mark stands before a hidden branch, whose steps are loaded with the techs of whichever way is taken.
#include "meta/armory/research/ResearchTree.hpp"

class descr_Techs;
class gui_TechUpgradeCover;
class gui_labPatternBase;
class gui_labToolTipSplitTech;
class gui_windArmoryCarrier;
class pi_CannonGlobal;

class gui_labTechsCover : public ResearchTree {
 public:
  CLASS(gui_labTechsCover, ResearchTree)
  using Techs = std::vector<Ptr<descr_Techs>>;
  using Pattern = Ref<gui_labPatternBase>;
  FIELD(const Template*, lab_pattern_max_start) = nullptr;
  FIELD(const Template*, lab_pattern_max_single) = nullptr;
  FIELD(const Template*, lab_pattern_min_double) = nullptr;
  FIELD(const Template*, lab_pattern_question) = nullptr;
  FIELD(Ref<Sprite>, surface);  ///< lies behind it all and takes taps, swipes and drops
  FIELD(Ref<Sprite>, exp_bar_back);
  FIELD(Ref<Object>, gunline_after_question);  ///< holds the branch
  FIELD(Ref<TweenAlpha>, after_question_line_tween);
  FIELD(Ref<TweenScale>, tooltipsplit);
  FIELD(std::vector<Ref<gui_labToolTipSplitTech>>, tooltipsplit_techs);

  STATE(std::string, techline);
  STATE(Ref<gui_TechUpgradeCover>, labcover);
  STATE(std::vector<Pattern>, patterns);
  STATE(Ptr<descr_Techs>, tech_split_upper);
  STATE(Ptr<descr_Techs>, tech_split_bottom);
  STATE(Pattern, question_pattern);
  STATE(Pattern, pattern_after_question);
  STATE(Ref<gui_labToolTipSplitTech>, selected_split);
  STATE(bool, split_shown) = false;

  void generate(const std::string& line, gui_TechUpgradeCover&);  ///< once
  void initialize();                                              ///< for the selected gun
  const Ptr<pi_CannonGlobal>& cannon() const;
  Ref<gui_windArmoryCarrier> armory_window() const;
  /// The middle of the first step that is still to be taken, or of what stands in its way.
  float frontier() const;

  int saveId() const override;
  int experience() const override;
  int worthOf(const descr_Item&) const override;
  std::vector<TechNode*> nodes() const override;
  void deselect() override;
  void onFreeSpaceClick() { deselect(); }
  ACTION(onFreeSpaceClick)
  void showTechTooltip(const TechNode&) override;
  void startLabWork(TechNode&) override;

  // --- the fork
  void showSplitToolTip();
  void hideSplitToolTip();
  void onEndToolTipTween();
  ACTION(onEndToolTipTween)
  void selectSplitTech(gui_labToolTipSplitTech&);
  void deselectSplitTech();
  bool isSplitTechSelected(const gui_labToolTipSplitTech& entry) const { return selected_split == &entry; }
  void startResearchingSplitTech(const gui_labToolTipSplitTech&);

  /// Leaves for the map, to the factory that makes this big part.
  void onSplitEyeClicked(const Ptr<descr_Item>&);

  static void printTechList(const Techs&);

 protected:
  int buildingLevel() const override;
  void applyBuildingLocks() override;
  void redrawSteps() override;
  Ref<Panel> techTooltipPanel() const override;  ///< in a lesson it lies over the dark
  void gainExperience(int) override;
  const char* detailEvent() const override { return "cararmor_detail"; }

 private:
  void makeChain(const Techs&, float x, Object& parent, Pattern before);
  Pattern addPattern(const Template*, const std::string& name, const Techs& step, float x, Object& parent);
  void makeFork();
  void layOutScale();
  void resolveSplit();
  void reloadAfterQuestionLine(const Techs&);
  std::vector<Pattern> branch() const;
  int buildingId() const;

  bool branchTaken_ = false;
};
