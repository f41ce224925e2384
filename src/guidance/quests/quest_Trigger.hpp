#pragma once
// What starts a quest.
#include "engine/engine.hpp"

class XMLNode;
class quest_Event;

struct quest_ZoneCell {
  int row = 0, col = 0;
};

class quest_Trigger {
 public:
  std::string type;
  std::string name;  ///< of the quest or the story event that it waits for
  int value = 0, zone = 0;
  std::vector<quest_ZoneCell> cells;

  void loadFromXML(const XMLNode&);
  /// Whether it fires; asked only with events of its own type.
  bool updateState(const quest_Event&) const;

 private:
  bool checkQuestFinished() const;
  bool checkEventFinished(const quest_Event&) const;
};
