#pragma once
// The base of all windows with chests and a row of rewards. Their button opens what is still closed; the
// window goes by itself once everything lies in the row.
#include "meta/briefing/rewards/Reward.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

namespace eng {
class Button;
}
class RewardRow;
class gui_rewardChest;

class gui_windRewards : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windRewards, gui_windInterfaceWindow)
  FIELD(std::vector<Ref<gui_rewardChest>>, chests);
  FIELD(Ref<RewardRow>, row);
  FIELD(Ref<Button>, button_ok);
  STATE(bool, TUTORIAL_OK_BLOCK) = false;
  STATE(bool, finished) = false;  ///< the player has seen enough

  void finishMission();  ///< the button
  ACTION(finishMission)
  void loadChestReward(gui_rewardChest& from, const Chests& contents);

  void initializeButtonView() override;
  void playWindowShowSound() override;
  void onClickClose() override;
  void onEmptySpaceClick() override;
  void hide() override;
  void expandTutorialStep(TutorialStep*) override;
  void clearFromTutorial() override;
  void frame() override;

 protected:
  /// Once, when the button is accepted. Tells the tutorial.
  virtual void onFinished();
};
