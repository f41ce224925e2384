/*
 * Fills a factory from XML; work time, cooldown and base item count may be left out and then
 * become 10, 0 and 1.
 */
#include "gamedata/documents/descr_Plant.hpp"

#include "gamedata/documents/XMLParser.hpp"

REGISTER(descr_Plant)

void descr_Plant::loadFromXML(const XMLNode& xml) {
  name = xml.text("name");
  det_name = xml.text("detail_name");
  etherium_price = xml.number<float>("price");
  base_det_name = xml.text("base_detail");
  work_time = xml.number("work_time", 10.);
  cooldown_time = xml.number("cooldown", 0.);
  base_details_amount = xml.number("base_detail_count", 1);
}
