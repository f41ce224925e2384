/*
 * Reads what starts a quest and decides whether it fires: one kind asks QuestControl about a
 * finished quest, another compares the event's name, and two kinds fire as soon as they are asked.
 */
#include "guidance/quests/quest_Trigger.hpp"

#include "gamedata/documents/XMLParser.hpp"
#include "guidance/quests/QuestControl.hpp"

void quest_Trigger::loadFromXML(const XMLNode& xml) {
  type = xml.text("type");
  name = xml.text("name");
  value = xml.number("value", 0);
  zone = xml.number("zone", 0);
  // For other kinds `cells` stays empty.
  if (type != "clearClouds" && type != "geoScan") return;
  for (auto* cell : xml.all("cell")) cells.push_back({cell->number<int>("row"), cell->number<int>("col")});
}

bool quest_Trigger::updateState(const quest_Event& event) const {
  if (type == "questFinished") return checkQuestFinished();
  if (type == "eventFinished") return checkEventFinished(event);
  return type == "zeroTrigger" || type == "clearClouds";
}

bool quest_Trigger::checkQuestFinished() const { return QuestControl::self->isQuestFinished(name); }
bool quest_Trigger::checkEventFinished(const quest_Event& event) const { return event.name == name; }
