/*
 * Fills a train mission's text from XML and puts its type and difficulty into English words.
 */
#include "gamedata/documents/descr_MissionText.hpp"

#include "gamedata/documents/XMLParser.hpp"

REGISTER(descr_MissionText)

void descr_MissionText::loadFromXML(const XMLNode& xml) {
  name = xml.text("name");
  id = xml.number<int>("id");
  description = xml.text("descr");
  type = xml.number<int>("type");
  difficulty = xml.number<int>("diff");
}

std::string descr_MissionText::getTypeText() const {
  // Types other than 0 and 1, negative ones included, read as spy missions.
  return type == 0 ? "Military mission" : type == 1 ? "Diplomatic mission" : "Spy mission";
}

std::string descr_MissionText::getDifficultyText() const {
  return difficulty == 0 ? "Newbie" : difficulty == 1 ? "Pro" : "Expert";
}
