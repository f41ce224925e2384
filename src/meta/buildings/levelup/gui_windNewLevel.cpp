/*
 * Fills the window for a new player level with the gifts and a row of plates for what the level
 * unlocks. avaiable_builds gathers new buildings and upgrades, and loadLevelInfo spawns a plate
 * for each.
 */
#include "meta/buildings/levelup/gui_windNewLevel.hpp"

#include "engine/core/text.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/saves/sav_records.hpp"
#include "meta/buildings/levels.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(gui_nLevelBuildPlate)
REGISTER(gui_windNewLevel)

void gui_nLevelBuildPlate::loadInfo(const nLevel_buildplate_info& info) {
  const std::string& name = info.building->name;
  buildnametxt->initialize(name);
  sprite->set(Utilities::getBuildingIconSpriteFromBuilding(name));
  // Without an upgrade the building itself is new, and no level is written.
  if (!info.upgrade) return;
  leveltxt->say("levelGenParam", {toText(levelAsShown(name, info.upgrade->id))});
}

std::vector<nLevel_buildplate_info> gui_windNewLevel::avaiable_builds(int level) {
  std::vector<nLevel_buildplate_info> builds;
  for (auto& building : GameEnter::self->buildings) {
    auto upgrade = findBy(building->upgrades, &descr_BuildingUpgrade::user_level, level);
    // A building that unlocks at this level is listed as new, even if one of its upgrades has the
    // same level.
    if (building->user_level == level)
      builds.push_back({building, nullptr});
    else if (building->isUpgradable && upgrade)
      builds.push_back({building, upgrade});
  }
  return builds;
}

void gui_windNewLevel::loadLevelInfo(int level) {
  // Level 2 takes the first gift, and levels beyond the table take the last. The money table is
  // read with the same index, so it must not be shorter than the cash table.
  size_t gift = size_t(std::clamp(level - 2, 0, int(Constants::levelsCashGift.size()) - 1));
  newLevelLabel->setText(toText(level));
  cashamount->setText(toText(Constants::levelsCashGift[gift]));
  goldamount->setText(toText(Constants::levelsMoneyGift[gift]));

  constexpr float step = 258, inView = 6;
  for (auto& build : avaiable_builds(level)) {
    auto plate = world().spawn("newLevel_BuildInfo", scroll_view_for_plates)->get<gui_nLevelBuildPlate>();
    plate->object->setLocalPos({step * float(build_plates.size()) - 694, 161});
    plate->dragscroll->view = scroll_view;
    plate->loadInfo(build);
    build_plates.push_back(plate);
  }
  // Fewer than six plates are centred: four leave two places free, so the holder moves right by 2
  // * 258 / 2 = 258. The move adds to the present position, so a second call would shift it again.
  float toMiddle = std::max(inView - float(build_plates.size()), 0.f) * step / 2;
  scroll_view_for_plates->setLocalPos(scroll_view_for_plates->localPos() + vec3{toMiddle, 0});
  with_plates->setActive(!build_plates.empty());
  without_plates->setActive(build_plates.empty());
}

void gui_windNewLevel::initializeButtonView() { setBigButtonLook(*button_ok, "s3"); }
void gui_windNewLevel::playWindowShowSound() { SoundManager::playNewLevel(); }
void gui_windNewLevel::onEmptySpaceClick() { hideCityTooltips(); }
