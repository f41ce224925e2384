/*
 * Shows the tower's values, previews a tech on them and offers the repair. setInfo and
 * setSmallTechInfo both go through compareWith, which writes the values of the tower it is given
 * and colours them by their difference from the player's own. setInfo hands it the player's tower
 * itself, so the differences are zero and the colours neutral, which also ends a preview. The
 * repair button is refreshed through setInfo alone, so that must run after gold or health has
 * changed.
 */
#include "meta/armory/tower/gui_carrierInfo.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/armory/research/ResearchTree.hpp"
#include "meta/armory/research/ResearchWindow.hpp"
#include "meta/armory/tower/repair.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_carrierInfo)

static pi_TowerGlobal& playersTower() { return *GameEnter::self->tower; }

void gui_carrierInfo::setInfo() {
  const pi_TowerGlobal& tower = playersTower();
  compareWith(tower);
  exp_label->say("wcarExp", {generalNumber(tower.current_tower_exp)});
  twhealth_label->setText(tower.getTowerHealthText());
  // Clamped so that health below zero or above the maximum can't push the fill out of 0 to 1.
  twhealth_bar->fill = std::clamp(tower.curhealth / tower.healthMax(), 0.f, 1.f);
  showRepair();
}

void gui_carrierInfo::compareWith(const pi_TowerGlobal& other) {
  const pi_TowerGlobal& own = playersTower();
  floors->showChange(toText(other.floors()), float(other.floors() - own.floors()));
  health->showChange(generalNumber(other.healthMax()), other.healthMax() - own.healthMax());
  // The text gives the whole range, the colour follows its lower end.
  laser_damage->showChange(
      generalNumber(other.laser_min_damage()) + "-" + generalNumber(other.laser_max_damage()),
      other.laser_min_damage() - own.laser_min_damage());
  laser_barrels->showChange(toText(other.laser_barrels()),
                            float(other.laser_barrels() - own.laser_barrels()));
}

void gui_carrierInfo::setSmallTechInfo(const descr_Techs& tech) {
  // A copy takes the bonus, so a preview leaves the player's tower as it is.
  pi_TowerGlobal improved = playersTower();
  // One effect is previewed, the first found in this order. A tech with none of these three is
  // read as lasSteam.
  if (tech.hasEffect("twFloor"))
    improved.floorBonus += int(tech.getEffValue("twFloor"));
  else if (tech.hasEffect("twHealth"))
    improved.health_bonus += tech.getEffValue("twHealth");
  else if (tech.hasEffect("lasDamage"))
    improved.laser_damage_bonus += int(tech.getEffValue("lasDamage"));
  else
    improved.laser_barrels_bonus += int(tech.getEffValue("lasSteam"));
  compareWith(improved);
}

void gui_carrierInfo::onTap(Object* target, const std::string& key) {
  static const std::map<std::string, std::string> hints = {{"twFloors", "wcarttFloors"},
                                                           {"twHealth", "wcarttArmor"},
                                                           {"lasDamage", "wcarttStDamage"},
                                                           {"lasSteam", "wcarttSteam"}};
  auto hint = hints.find(key);
  window->showToolTip(target->pos() + vec3{150, 0}, hint == hints.end() ? "" : hint->second);
}

// --- repair -------------------------------------------------------------------------------------------

void gui_carrierInfo::showRepair() {
  int price = playersTower().calculateRepairPrice(), gold = PlayerInfo::self->money;
  // A single gold piece is enough, since a repair may be partial.
  button_repair_button->setEnabled(price > 0 && gold > 0);
  button_repair_text->setActive(price > 0);
  button_repair_text_norepair->object->setActive(price <= 0);
  button_repair_text_norepair->tint = Constants::COLOR_TWHEALTH_BUTTON_DISABLED;
  // The label tells what a click would take: with a price of 500 and 200 gold it shows 200. With
  // no gold it shows the full 500 in red.
  if (gold > 0)
    twhealth_repair_price_text->show(toText(std::min(price, gold)), Constants::COLOR_TWHEALTH_PRICE_NORMAL);
  else
    twhealth_repair_price_text->show(toText(price), Constants::COLOR_RED_PRICE);
}

void gui_carrierInfo::onRepairClick() {
  if (TUTORIAL_BLOCK || !window->mayAct()) return;
  // Passes the full price, not the capped one on the label: repairTower compares it with the gold
  // to tell a full repair from a partial one.
  if (repairTower(playersTower().calculateRepairPrice())) window->tree()->showValues();
}
