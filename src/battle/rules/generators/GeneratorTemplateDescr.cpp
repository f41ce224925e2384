/*
 * Reads templates and their units from XML. The `class` text becomes `type`, by which an idea's
 * classes find their templates.
 */
#include "battle/rules/generators/GeneratorTemplateDescr.hpp"

#include "gamedata/documents/XMLParser.hpp"

REGISTER(GeneratorTemplateUnit)
REGISTER(GeneratorTemplateDescr)

void GeneratorTemplateUnit::loadFromXML(const XMLNode& xml) {
  name = xml.text("name");
  count = xml.number<int>("count");
  // Both delays are optional and fall back to 0.
  delay = xml.number("delay", 0.f);
  predelay = xml.number("predelay", 0.f);
}

void GeneratorTemplateDescr::loadFromXML(const XMLNode& xml) {
  name = xml.text("name");
  type = xml.text("class");
  if (name.empty()) logError("Block for " + xml.where() + " dtype " + type);
  points = xml.number<float>("points");
  delay = xml.number<float>("delay");
  minimumZone = xml.number<int>("zone");
  for (const XMLNode* unit : xml.first("units").all("unit"))
    units.emplace_back(make<GeneratorTemplateUnit>())->loadFromXML(*unit);
}

// Adds up enemies, not entries: units with counts of 3 and 2 make 5.
int GeneratorTemplateDescr::getUnitsCount() const {
  int count = 0;
  for (auto& unit : units) count += unit->count;
  return count;
}
