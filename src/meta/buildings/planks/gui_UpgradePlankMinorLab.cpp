/*
 * Picks the big techs that a workshop's next level opens and shows each as a gun with its price
 * and name. The plank filters the techs and chooses a wrapper by their number, then the cells in
 * that wrapper load one tech each.
 */
#include "meta/buildings/planks/gui_UpgradePlankMinorLab.hpp"

#include "city/buildings/zn_Building.hpp"
#include "city/zn_Level.hpp"
#include "city/zn_Templates.hpp"
#include "engine/core/text.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "shell/text/LocalizationControl.hpp"

REGISTER(gui_UpgradeMinorlabBigTech)
REGISTER(gui_UpgradeMinorlabSmallTech)
REGISTER(gui_UpgradePlankMinorLab)

static const char* familyTextOf(const descr_Cannon& gun) {
  if (gun.isMC()) return "carar_machinegun";
  if (gun.isHC()) return "carar_heavygun";
  if (gun.isEC()) return "carar_electrogun";
  if (gun.isSC()) return "carar_sawgun";
  return gun.isPC() ? "carar_shotgun" : "";
}

void gui_UpgradeMinorlabBigTech::loadTech(const descr_Techs& tech) {
  auto gun = GameEnter::self->getCannonDescriptionFromName(tech.gunline);
  // A cell is switched back on here too, so one hidden for an unknown gun returns when a later
  // tech has one.
  object->setActive(bool(gun));
  if (!gun) return logError("there is no gun '" + tech.gunline + "'");
  price_text->setText(toText(tech.price));
  // Pictures from an earlier load are removed first, or they would pile up in the container.
  for (auto* old : icon_container->children()) world().destroy(old);
  if (auto picture = zn_Level::self->templates->createCarrTurret(gun->id, icon_container)) {
    picture->setLocalPos({});
    picture->setScale({0.7f, 0.7f});
    picture->getBelow<Sprite>()->depth = 8;
  }
  turretname->setText(localized(familyTextOf(*gun)) + " " +
                      localized("carar_level" + toText(gun->cannon_level())));
}

void gui_UpgradeMinorlabSmallTech::loadTech(const descr_Techs& tech) {
  icon->set(tech.icon);
  price_text->setText(toText(tech.price));
}

static int labNumberOf(std::string_view name) {
  // The position is the number compared with a tech's buildingid, so the order matters:
  // "minorlab_sc" gives 2.
  constexpr std::array labs = {"minorlab_mc", "minorlab_hc", "minorlab_sc", "minorlab_ec", "minorlab_rc"};
  auto found = std::ranges::find(labs, name);
  return found == labs.end() ? 0 : int(found - labs.begin());
}

void gui_UpgradePlankMinorLab::loadInfoAndShow(const zn_Building& lab, const descr_BuildingUpgrade* next) {
  int number = labNumberOf(lab.description->name);
  // This is a copy, so the erasing below leaves the list in GameEnter whole.
  auto techs = GameEnter::self->techs;
  std::erase_if(techs, [&](auto& tech) {
    // The level must match exactly: techs that an earlier level opened are dropped as well as
    // those of later ones.
    return !tech->is_big_tech() || tech->buildingid != number || float(tech->min_lab_level) != next->value1;
  });
  if (techs.empty()) return;

  // Three or more techs all take the triple wrapper.
  auto wrapper = techs.size() == 1 ? single_wrapper : techs.size() == 2 ? double_wrapper : triple_wrapper;
  for (auto& each : {single_wrapper, double_wrapper, triple_wrapper}) each->setActive(each == wrapper);
  auto cells = wrapper->all<gui_UpgradeMinorlabBigTech>();
  // The smaller count bounds the loop: four techs in three cells show the first three.
  for (size_t i = 0; i < std::min(cells.size(), techs.size()); ++i) cells[i]->loadTech(*techs[i]);
}
