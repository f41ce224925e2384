#pragma once
// A chest in a window of rewards. It takes a second to open, then hands its contents to the window.
#include "meta/briefing/rewards/Reward.hpp"

namespace eng {
class Machine;
class Sprite;
}  // namespace eng
class LevelDecriptor;
class gui_windRewards;

class gui_rewardChest : public Component {
 public:
  CLASS(gui_rewardChest, Component)
  UP(Ref<gui_windRewards>, window);
  FIELD(int, number_of_chest) = 0;
  FIELD(Ref<Sprite>, frame_sprite);  ///< what a tutorial points at
  FIELD(Ref<Machine>, animator);     ///< opens on the trigger "Open"
  FIELD(Ref<Object>, box_all);       ///< the closed box
  FIELD(Ref<Object>, chestpos);      ///< where the contents come out
  STATE(Ptr<rewardChestDescriptor>, description);
  STATE(bool, TUTORIAL_BLOCK) = false;
  STATE(bool, startedAnimation) = false;
  STATE(bool, details_flew) = false;     ///< this opening has released the contents
  STATE(bool, isOpened) = false;         ///< the window has them
  STATE(bool, instant_details) = false;  ///< what is left comes at once, without flying
  STATE(float, timer) = 0;               ///< seconds since the opening began

  void loadChest(Ptr<rewardChestDescriptor>);
  void show() { object->setActive(true); }
  void hide() { object->setActive(false); }
  bool isClosed() const { return object->active() && !isOpened && !startedAnimation; }
  bool isDone() const { return isOpened || !object->active(); }

  virtual void openChest(bool instant);
  ACTION(openChest)
  virtual void addChestToQueue();  ///< releases the contents
  void frame() override;

  /// The top bar's counters wait for the chest that holds what they have gained.
  static void unfreezeCounters();

 protected:
  void showClosed();
  void release(const Chests& contents, bool tellsTutorial);
};

/// One chest that stands for several.
class gui_rewardChestBundle : public gui_rewardChest {
 public:
  CLASS(gui_rewardChestBundle, gui_rewardChest)
  STATE(Chests, description_chests);

  void loadChests(Chests);
  void addChestToQueue() override;
};

class gui_rewardChestStoryMission : public gui_rewardChestBundle {
 public:
  CLASS(gui_rewardChestStoryMission, gui_rewardChestBundle)
  void loadLevelInfo(const LevelDecriptor&);
  void addChestToQueue() override;
};
