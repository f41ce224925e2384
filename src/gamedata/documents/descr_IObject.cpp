/*
 * Registers two city types and reads an item demand's name and count.
 */
#include "gamedata/documents/descr_IObject.hpp"

#include "gamedata/documents/XMLParser.hpp"

REGISTER(descr_ItemsDemands)
REGISTER(descr_IObject)

void descr_ItemsDemands::loadFromXML(const XMLNode& xml) {
  name = xml.text("name");
  count = xml.number<int>("count");
}
