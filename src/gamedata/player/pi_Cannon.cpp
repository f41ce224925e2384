/*
 * Joins a saved cannon with its model: base values come from the model, additions from the bonus
 * fields, experience and techs from the saved record. The getters work out their result at each
 * call, so a new model or bonus shows at once. The full values count what has been put in the
 * bonus fields, not the list of researched techs itself. A cannon can also be turned into rewards
 * or ranked against another.
 */
#include "gamedata/player/pi_Cannon.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "shell/Utilities.hpp"

REGISTER(pi_Cannon)
REGISTER(pi_CannonGlobal)

pi_CannonGlobal::pi_CannonGlobal(Ptr<pi_Cannon> saved, Ptr<descr_Cannon> model)
    : description(std::move(model)), _save(std::move(saved)) {}

const std::string& pi_CannonGlobal::cannonline() const { return description->cannonline; }
int pi_CannonGlobal::attack() const {
  // The upper bound is exclusive, hence the 1 added: with full values of 10 and 12, the draw is
  // from 10, 11 and 12.
  return Utilities::randomInt(float(attackMinFull()), float(attackMaxFull()) + 1);
}
int pi_CannonGlobal::attackMinFull() const { return attackMin() + attackMinBonus; }
int pi_CannonGlobal::attackMaxFull() const { return attackMax() + attackMaxBonus; }
int pi_CannonGlobal::attackMin() const { return description->attackMinXML; }
int pi_CannonGlobal::attackMax() const { return description->attackMaxXML; }
int pi_CannonGlobal::megaShotDamage() const {
  // Cannons of other lines take no bonus here, and a fraction of the bonus is dropped.
  float bonus = isSawgun() ? SCSSDamageBonus : isPlasmaGun() ? LCSSDamageBonus : 0;
  return description->attackMegaShot + int(bonus);
}
float pi_CannonGlobal::ammo() const { return description->ammoXML + ammoBonus; }
float pi_CannonGlobal::attack_speed_full() const { return attack_speed() + attack_speed_bonus; }
float pi_CannonGlobal::attack_speed() const { return description->attack_speed; }
float pi_CannonGlobal::locator_range_full() const { return locator_range() + locator_range_bonus; }
float pi_CannonGlobal::locator_range() const { return description->locatorRange; }
// The bonus divides instead of being subtracted: at 0.25, a model that needs 100 needs 80.
float pi_CannonGlobal::steamfull() const { return energyMax() / (steamBonus + 1); }
float pi_CannonGlobal::energyMax() const { return description->energyMax; }
float pi_CannonGlobal::reload_time() const { return description->reload_time + reload_time_bonus; }
int pi_CannonGlobal::numberOfChains() const { return description->basic_chains() + int(ECChainsBonus); }
float pi_CannonGlobal::hc_splash_radius() const {
  return description->basic_hc_splradius() + HCSPlashRadiusBonus;
}
float pi_CannonGlobal::lc_splash_radius() const { return Constants::LC_SPLASH_RADIUS; }
float pi_CannonGlobal::shock_chance() const {
  if (isElectrogun()) return Constants::EC_SHOCK + description->basic_shock_add() + ECShockBonus;
  if (isMeteoGun()) return Constants::WC_SHOCK + description->basic_shock_add() + WCShockBonus;
  return 0;
}
int pi_CannonGlobal::ms_rocket_count() const { return description->basic_rockets_ms(); }

bool pi_CannonGlobal::isModel(int first, int last) const {
  return description->id >= first && description->id <= last;
}
bool pi_CannonGlobal::isPlasmaGun() const { return description->isLC(); }
bool pi_CannonGlobal::isRocketGun() const { return description->isRC(); }
bool pi_CannonGlobal::isMeteoGun() const { return description->isWC(); }
bool pi_CannonGlobal::isZenitkaGun() const { return description->isFC(); }

bool pi_CannonGlobal::isTechResearched(int tech) const {
  return std::find(_save->upgrades.begin(), _save->upgrades.end(), tech) != _save->upgrades.end();
}

float pi_CannonGlobal::getCannonPower() const {
  float power = 0;
  // Ids for which no tech is found add nothing.
  for (int id : _save->upgrades)
    if (auto tech = GameEnter::self->getTechById(id)) power += tech->power;
  return power;
}

void pi_CannonGlobal::setNewBigTech(const descr_Techs& tech) {
  auto model = GameEnter::self->getCannonDescriptionFromName(tech.gunline);
  if (!model) return logError("tech " + std::to_string(tech.id) + " names no cannon: '" + tech.gunline + "'");
  // Both have to change together: the record keeps the model's id for the save, while the getters
  // read the description. Bonus fields and experience keep their values.
  _save->cannonID = model->id;
  description = model;
}

std::vector<Ptr<rewardChestDescriptor>> pi_CannonGlobal::getDisassemblingResult() const {
  // The price is that of the line's first model, so a cannon raised to a later model yields no
  // more coal. The base id has to name a model.
  auto firstOfLine = GameEnter::self->getCannonDescriptionFromId(description->base_id_of_cannon_line);
  auto coal = make<rewardChestDescriptor>(rewardChestDescriptor::Coal, firstOfLine->price / 2);
  auto scrap = make<rewardChestDescriptor>(rewardChestDescriptor::Items, 0);
  scrap->items = generateItemsForDisassembling();
  return {coal, scrap};
}

std::vector<Ptr<descr_Item>> pi_CannonGlobal::generateItemsForDisassembling() const {
  std::vector<Ptr<descr_Item>> drawn;
  int budget = experience() / 2;
  log("TotalExp of details " + std::to_string(budget));
  RarityTable rarity;
  int rclass = 1;
  for (float left = float(budget); left > 0;) {
    // A draw beyond all chances repeats the class drawn before, or class 1 at the start.
    rclass = rarity.draw(rclass);
    auto affordable = scrapOfClass(rclass);
    // Dropping what costs too much keeps the total within the budget, unlike in addScrap, whose
    // last piece may exceed it. With 101 experience the budget is 50; once 8 is left, a piece of
    // 10 is out.
    std::erase_if(affordable, [&](auto& item) { return float(item->points) > left; });
    // A class with nothing affordable ends the draw, and the table shifts just for pieces that
    // were added.
    if (!addDrawn(drawn, pickScrap(affordable), left)) break;
    rarity.rebalance(rclass);
  }
  return drawn;
}

int pi_CannonComparable::CompareTo(const pi_CannonComparable& m) const {
  int grade = cannon->description->cannon_level(), otherGrade = m.cannon->description->cannon_level();
  // A result of -1 puts this cannon first. Experience decides just between equal grades: grade 3
  // with none comes before grade 2 with 500.
  if (grade != otherGrade) return grade > otherGrade ? -1 : 1;
  int exp = cannon->experience(), otherExp = m.cannon->experience();
  return exp > otherExp ? -1 : exp < otherExp ? 1 : 0;
}
