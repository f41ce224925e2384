#pragma once
// A quest: a trigger starts it, tasks complete it, and the window that announces this pays its rewards.
#include "guidance/quests/quest_TaskDescription.hpp"
#include "guidance/quests/quest_Trigger.hpp"

class gui_windDialog;
class sav_Quest;
struct dialogEvent;

class quest_Description : public Alive, public std::enable_shared_from_this<quest_Description> {
 public:
  enum State { NotStarted, Started, TasksDone };

  float id = 0;      ///< its number in the story
  std::string name;  ///< such as "z1q2": the key of its record and of its texts
  std::string pubname, questText;
  std::string preDialog, postDialog;  ///< empty for none
  std::string character;              ///< who gives it
  std::vector<Ptr<quest_TaskDescription>> tasks;
  int goldReward = 0;
  float expReward = 0;
  quest_Trigger trigger;

  int state = NotStarted;
  Ptr<sav_Quest> saveInfo;  ///< none until it has started

  void loadFromXML(const XMLNode&);
  void loadFromSave(const Ptr<sav_Quest>&);

  bool isChallenge() const;  ///< a drill, beside the story
  bool isTutorialQuest() const;
  bool isPaid() const;
  bool hasEtheriumGoldTask() const { return !getEtheriumGoldTasks().empty(); }
  std::vector<Ptr<quest_TaskDescription>> getEtheriumGoldTasks() const;
  /// The player has opened it from the plank.
  bool wasSeen() const;
  void setWasSeen(bool seen);

  void updateState(const quest_Event&);
  /// Looks at all tasks anew; with all of them done, an active quest waits for its completion.
  void checkQuestTasks();

  // --- its life, in this order. Those with a sender wait for the end of a dialog.
  void startQuest();
  void questStartingCompleted(gui_windDialog* sender, const dialogEvent&);
  void completeQuest();
  void questFinishingCompleted(gui_windDialog* sender, const dialogEvent&);
  void announceCompletion() const;
  void finishQuest();

  void setInactive();
  void printQuest() const;

 private:
  void activate();
  void queueDialog(const std::string& dialog, const char* moment) const;
  void recordStatistics(int details) const;
  void takeGathered() const;
  void report(const char* event, int details) const;
};
