#pragma once
// One task in the quest window. Its button puts gold or etherium aside, or leads to where the task is done.
#include "engine/ui/widgets.hpp"
#include "shell/text/loc_Text.hpp"

class gui_windQuest;
class quest_TaskDescription;

class gui_questTask : public Component {
 public:
  CLASS(gui_questTask, Component)
  FIELD(Ref<Object>, taskFinishedMarker);
  FIELD(Ref<loc_DynamicText>, taskText);
  FIELD(Ref<Button>, button_help);
  FIELD(Ref<loc_DynamicText>, button_help_text);
  FIELD(color, yellow) = {1, 0.67f, 0, 1};  ///< the text of a task that is done
  FIELD(color, white) = {1, 1, 1, 1};
  Ptr<quest_TaskDescription> task;

  void initialize(gui_windQuest*);
  void loadTaskDescription(const Ptr<quest_TaskDescription>&);
  void onHelpClick();
  ACTION(onHelpClick)
  void frame() override;

 private:
  void showText();
  std::string progress() const;
  void reserve();
  bool leadToTask() const;
  Ref<gui_windQuest> window;
};
