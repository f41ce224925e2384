/*
 * Fills one achievement record from its XML element, taking the completing count from the
 * attribute "intmax".
 */
#include "gamedata/documents/descr_Achievement.hpp"

#include "gamedata/documents/XMLParser.hpp"

REGISTER(descr_Achievement)

void descr_Achievement::loadFromXML(const XMLNode& xml) {
  id = xml.number<int>("id");
  int1max = xml.number<int>("intmax");
  name = xml.text("name");
  android = xml.text("android");
  apple = xml.text("apple");
}
