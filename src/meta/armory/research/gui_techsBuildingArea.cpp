/*
 * Shows which building holds a research tree back and opens its upgrade on a click. initialize
 * keeps the type, and one table row gives both the name shown then and the id that onClick looks
 * up later. The enum's value is the index into that table, so rows and enumerators must keep the
 * same order.
 */
#include "meta/armory/research/gui_techsBuildingArea.hpp"

#include "city/buildings/zn_Building.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "shell/Utilities.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_techsBuildingArea)

namespace {
struct TechBuilding {
  const char* name;
  int id;
};
/// By type.
constexpr TechBuilding techBuildings[] = {{"IndustrialCenter", 100}, {"minorlab_mc", 0}, {"minorlab_hc", 1},
                                          {"minorlab_ec", 3},        {"minorlab_sc", 2}, {"minorlab_rc", 4},
                                          {"IndustrialCenter", 100}};
}  // namespace

TECHNOLOGY_BUILDING_TYPE getTechnologyTypeByBuildingId(int buildingid) {
  // Starts at 1 because the tower's row shares id 100 with the last one: 100 gives INDUSTRIAL and
  // 3 gives EC.
  for (size_t type = 1; type < std::size(techBuildings); ++type)
    if (techBuildings[type].id == buildingid) return TECHNOLOGY_BUILDING_TYPE(type);
  // An id that no row holds counts as MC.
  return TECHNOLOGY_BUILDING_TYPE::MC;
}

void gui_techsBuildingArea::initialize(TECHNOLOGY_BUILDING_TYPE type, int level, float x) {
  curtype = type;
  const char* name = techBuildings[size_t(type)].name;
  building_name->initialize(name);
  building_picture->set(Utilities::getBuildingIconSpriteFromBuilding(name));
  level_of_building->say("wcarLevel", {toText(level)});
  setXPosition(x);
  object->setActive(true);
}

void gui_techsBuildingArea::onClick() {
  auto window = object->getAbove<gui_windInterfaceWindow>();
  if (!window->mayAct() || window->TUTORIAL_CLOSE) return;
  auto building = GameEnter::self->getBuildingByBuildingId(techBuildings[size_t(curtype)].id);
  // Without a next update from the present level the click does nothing.
  if (building->description->getNextUpdate(building->level))
    zn_ScreensControl::self->showUpgradeBuilding(building, false);
}
