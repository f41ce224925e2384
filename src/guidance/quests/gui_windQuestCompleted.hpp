/*
 * Declares the window that shows a completed quest and has it paid on removal. The button and
 * onClickClose() take the same way out, through hide().
 */
#pragma once
// Announces a completed quest. The rewards are paid when it has closed.
#include "engine/ui/widgets.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class quest_Description;

class gui_windQuestCompleted : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windQuestCompleted, gui_windInterfaceWindow)
  FIELD(Ref<loc_DynamicText>, title);
  FIELD(Ref<Label>, goldReward);
  FIELD(Ref<Label>, expReward);
  FIELD(Ref<Button>, button_ok);
  UP(Ref<Panel>, panel);
  // Set by loadQuest() and needed until deleteFromArray(), which finishes it.
  Ptr<quest_Description> quest;

  void loadQuest(const Ptr<quest_Description>&);
  void onClickPlay() { onClickClose(); }
  ACTION(onClickPlay)

  void playWindowShowSound() override;
  void initializeButtonView() override;
  void onClickClose() override;
  void hide() override;
  void deleteFromArray() override;
};
