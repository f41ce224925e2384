/*
 * Reads a building kind and its chain of upgrades from XML, and answers what the building is worth
 * at a level. Level 1 uses the building's own values and later levels those of the upgrade that
 * led there, so the order of the "level" elements is the order of levels. The decor flag is read
 * before the upgrades because it decides how much each of them reads.
 */
#include "gamedata/documents/descr_Building.hpp"

#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/upstairs.hpp"
#include "shell/Utilities.hpp"

REGISTER(descr_BuildingUpgrade)
REGISTER(descr_Building)

void descr_BuildingUpgrade::loadFromXML(const XMLNode& xml) {
  id = xml.number<int>("id");
  sx = xml.number<float>("sx");
  sy = xml.number<float>("sy");
  // Decor keeps the defaults for levels, prices, time and values.
  if (isDecor) return;
  auto level = [&](const char* attribute) {
    // An attribute that is present but empty counts as 0; a missing one still goes to the plain
    // read.
    return xml.has(attribute) && xml.text(attribute).empty() ? 0 : xml.number<int>(attribute);
  };
  user_level = level("cplevel");
  industrial_zone_level = level("cblevel");
  price_coal = xml.number<float>("price1");
  price_etherium = xml.number<float>("price2");
  price_blacketherium = xml.number<float>("price3");
  time = xml.number<float>("time");
  value1 = xml.number("v1", 0.f);
  value2 = xml.number("v2", 0.f);
  value3 = xml.number("v3", 0.f);
  value4 = xml.number("v4", 0.f);
  value5 = xml.number("v5", 0.f);
}

bool descr_BuildingUpgrade::isAvailable() const {
  return upstairs::industrialCentreHas(industrial_zone_level) && PlayerInfo::self->level >= user_level;
}

void descr_Building::loadFromXML(const XMLNode& xml) {
  name = xml.text("name");
  sx = xml.number<float>("sx");
  sy = xml.number<float>("sy");
  isDecor = xml.has("decor");
  bool mayGrow = xml.number("upgd", 0) != 0;
  if (!isDecor) {
    description = xml.text("descr");
    value1 = xml.number<float>("v1");
    value2 = xml.number("v2", 0.f);
    value3 = xml.number("v3", 0.f);
    value4 = xml.number("v4", 0.f);
    value5 = xml.number("v5", 0.f);
    user_level = xml.number("cplevel", -1);
  }

  isUpgradable = (isDecor || mayGrow) && name != "armory" && !(name == "FuelFactory" && Utilities::isPC());
  if (!isUpgradable) return;
  for (const XMLNode* level : xml.first("ups").all("level"))
    upgrades.emplace_back(make<descr_BuildingUpgrade>(isDecor))->loadFromXML(*level);
}

Ptr<descr_BuildingUpgrade> descr_Building::getNextUpdate(int level) const {
  // Level 1 gives index 0. Level 0 wraps to a huge size_t, fails the bound check and gives null.
  size_t next = size_t(level - 1);
  return next < upgrades.size() ? upgrades[next] : nullptr;
}

float descr_Building::valueAt(int level, float first, float descr_BuildingUpgrade::*ofUpgrade) const {
  // With three upgrades, level 1 gives 0 and so the building's own value, level 3 gives 2 and so
  // upgrades[1], and level 9 is capped at 3, upgrades[2].
  int reached = std::min(level - 1, int(upgrades.size()));  // upgrades done
  return reached < 1 ? first : *upgrades[size_t(reached - 1)].*ofUpgrade;
}

void descr_Building::unlockBuildingImmediately() {
  user_level = 1;
  for (auto& upgrade : upgrades) {
    upgrade->user_level = 1;
    upgrade->industrial_zone_level = 1;
    upgrade->price_coal = 10;
    upgrade->price_etherium = 0;
    upgrade->price_blacketherium = 0;
  }
}
