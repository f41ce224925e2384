#pragma once
// All quests and dialogs.
#include "guidance/quests/quest_Description.hpp"
#include "guidance/quests/quest_Event.hpp"

class dialog_Descrition;

class QuestControl : public Alive {
 public:
  CLASS(QuestControl)
  STATIC(Ref<QuestControl>, self);
  std::vector<Ptr<quest_Description>> quests, activequests, finishedQuests;
  std::vector<Ptr<dialog_Descrition>> dialogs;

  QuestControl() { self = this; }
  void prepareQuests() {}
  void prepareDialogs() {}
  void checkAfterLoadingQuests() {}
  void updateQuests(const quest_Event&) {}
  bool isQuestFinished(std::string_view name) const { return holds(finishedQuests, name); }
  int getCurrentActiveQuestId() const { return -1; }  ///< for reports; -1 when there is none
  bool isQuestActive(std::string_view name) const { return holds(activequests, name); }

 private:
  static bool holds(const std::vector<Ptr<quest_Description>>& list, std::string_view name) {
    return std::any_of(list.begin(), list.end(), [&](auto& quest) { return quest->name == name; });
  }
};

/// Hands an event to the quests, if there are any.
inline void tellQuests(const quest_Event& event) {
  if (QuestControl::self) QuestControl::self->updateQuests(event);
}
