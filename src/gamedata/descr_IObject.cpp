/*
 * Reads an item demand from its element; a missing count throws.
 */
#include "gamedata/descr_IObject.hpp"

#include "gamedata/XMLParser.hpp"

REGISTER(descr_ItemsDemands)
REGISTER(descr_IObject)

void descr_ItemsDemands::loadFromXML(const XMLNode& xml) {
  name = xml.text("name");
  count = xml.number<int>("count");
}
