#pragma once
// A quest in full: who gives it, what it is about, its tasks and its rewards.
#include "engine/ui/widgets.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class gui_questTask;
class quest_Description;

class gui_windQuest : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windQuest, gui_windInterfaceWindow)
  FIELD(Ref<loc_DynamicText>, titleQuest);
  FIELD(Ref<loc_DynamicText>, textDescription);
  FIELD(Ref<loc_DynamicText>, characterDescription);
  FIELD(Ref<Sprite>, characterPicture);
  FIELD(Ref<Label>, goldReward);
  FIELD(Ref<Label>, expReward);
  FIELD(Ref<Button>, button_ok);
  FIELD(Ref<Button>, button_repeat);  ///< plays the opening dialog again
  FIELD(std::vector<Ref<gui_questTask>>, tasks);
  Ptr<quest_Description> quest;

  void loadQuest(const Ptr<quest_Description>&);
  void onClickPlay() { checkAndHide(); }
  void onRepeatDialogClick();
  ACTION(onClickPlay)
  ACTION(onRepeatDialogClick)

  void initializeButtonView() override;
  void handleHotKey(const HotKey&) override;

 private:
  void checkAndHide();
};
