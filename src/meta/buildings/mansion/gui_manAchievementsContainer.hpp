#pragma once
// The medals, bright when they are earned, on two pages that slide.
#include "meta/buildings/mansion/gui_windMansion.hpp"
#include "shell/text/loc_Text.hpp"

class gui_manAchievementPlank : public Component {
 public:
  CLASS(gui_manAchievementPlank, Component)
  FIELD(Ref<loc_DynamicText>, title);
  FIELD(Ref<loc_DynamicText>, description);
  FIELD(Ref<Sprite>, icon);

  void initialize(int id);
};

class gui_manAchievementsContainer : public MansionPage {
 public:
  CLASS(gui_manAchievementsContainer, MansionPage)
  FIELD(Ref<Object>, content_wrapper);  ///< slides
  FIELD(Ref<Object>, ach_scroll_go);    ///< holds the first page
  FIELD(Ref<Object>, second_page);
  FIELD(Ref<Button>, swap1);
  FIELD(Ref<Button>, swap2);
  STATE(int, curpage) = 1;
  STATE(bool, inMovingMode) = false;

  void onSwapButtonClick(std::string button);
  ACTION(onSwapButtonClick)
  void frame() override;

 private:
  void initialize() override;
};
