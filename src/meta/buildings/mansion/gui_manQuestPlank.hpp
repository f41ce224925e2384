#pragma once
// The quests so far, the open ones first. A tap on one folds out its tasks.
#include "engine/ui/widgets.hpp"
#include "meta/buildings/mansion/gui_windMansion.hpp"
#include "shell/text/loc_Text.hpp"

class gui_manQuestPlank;
class quest_Description;

class gui_manQuestTask : public Component {
 public:
  CLASS(gui_manQuestTask, Component)
  FIELD(Ref<Object>, ok_sign);
  FIELD(Ref<loc_DynamicText>, task_name);
};

class gui_manActiveQuestContainer : public Component {
 public:
  CLASS(gui_manActiveQuestContainer, Component)
  FIELD(Ref<Label>, questnumber);
  FIELD(Ref<Object>, questicon);
  FIELD(Ref<Object>, questicon_challenge);
  FIELD(Ref<loc_DynamicText>, questname);
  FIELD(Ref<Object>, icon_finished);
  FIELD(Ref<Button>, button_open);
  FIELD(Ref<Sprite>, tasks_back);
  FIELD(Ref<TweenScale>, tasks_back_tween);
  FIELD(std::vector<Ref<gui_manQuestTask>>, tasks);
  STATE(bool, opened) = false;
  STATE(bool, isActive) = false;
  Ptr<quest_Description> quest;

  void initialize(gui_manQuestPlank*, Ptr<quest_Description>, bool active);
  float unfolded() const { return tasks_back->size.y * tasks_back_tween->object->scale().y; }
  void onQuestClick();
  void onOpenClick();
  ACTION(onQuestClick)
  ACTION(onOpenClick)

 private:
  void loadTasks(color);
  Ref<gui_manQuestPlank> questplank;
};

class gui_manQuestPlank : public MansionPage {
 public:
  CLASS(gui_manQuestPlank, MansionPage)
  FIELD(Ref<ScrollView>, active_quests_scroll_view);  ///< the planks' parent
  FIELD(color, activequestname);
  FIELD(color, finishedquestname);
  FIELD(color, activequestnumber);
  FIELD(color, finishedquestnumber);
  STATE(std::vector<Ref<gui_manActiveQuestContainer>>, active_quests);  ///< the finished ones after them

  void updateAndResetAnchors();  ///< each plank under the one before it
  void frame() override;

 private:
  void initialize() override;
  void addPlank(const Ptr<quest_Description>&, bool active);
  float unfolded_ = 0;  // all task areas together, when the planks were last placed
};
