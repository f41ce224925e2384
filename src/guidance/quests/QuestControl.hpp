#pragma once
// All quests and dialogs. Quests wander through the lists below; events only ready them, and the city's frame
// starts and completes them one at a time.
#include "guidance/quests/quest_Description.hpp"
#include "guidance/quests/quest_Event.hpp"

class dialog_Descrition;

class QuestControl : public Alive {
 public:
  CLASS(QuestControl)
  using Quests = std::vector<Ptr<quest_Description>>;
  STATIC(Ref<QuestControl>, self);
  STATIC(bool, isQuestZ1Q2Finished) = false;  ///< from then on the player may be asked for a rating

  // A quest is in exactly one of these places.
  Quests quests;  ///< not started, in the document's order
  Quests questStartQueue;
  Ptr<quest_Description> current_invoking_quest_starting;  ///< its opening dialog plays
  Quests activequests;
  Quests completeQuestQueue;
  Quests current_invoking_quest_finishing;  ///< completed and not yet paid
  Quests finishedQuests;

  std::vector<Ptr<dialog_Descrition>> dialogs;
  STATE(bool, inStartingQuest) = false;  ///< a quest's dialog is pending, and all other quests wait for it
  STATE(bool, isTrainStationUnlockingFinished) = false;

  QuestControl() { self = this; }

  // --- loading, in this order
  void prepareQuests();
  void prepareDialogs();
  void checkAfterLoadingQuests();

  void updateQuests(const quest_Event&);
  /// Once per frame of the city: at most one start, and then at most one completion.
  void update();
  void checkActiveQuests();
  void setAllQuestsToInactive();
  /// Takes a quest from wherever it is to the end of a list; with none, it is the quest being started.
  void move(quest_Description&, Quests* to);

  Ptr<quest_Description> getQuestByName(std::string_view name) const;
  Ptr<dialog_Descrition> getDialogByName(std::string_view name) const;
  bool isQuestInactive(std::string_view name) const;
  bool isQuestStarting(std::string_view name) const;
  bool isQuestActive(std::string_view name) const;
  bool isQuestFinishing(std::string_view name) const;
  bool isQuestFinished(std::string_view name) const;
  bool isAllChallengeFinished() const;
  bool awaitsDialog() const;            ///< a quest with a dialog is being started or finished
  int getCurrentActiveQuestId() const;  ///< of the story, for reports; -1 when there is none

 private:
  void revealMetEnemies() const;
  void callLostWindowsAgain();
};

/// Hands an event to the quests, if there are any.
inline void tellQuests(const quest_Event& event) {
  if (QuestControl::self) QuestControl::self->updateQuests(event);
}
