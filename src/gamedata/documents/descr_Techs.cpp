/*
 * Loads techs, links them to each other, applies their effects and decides whether one may be
 * researched. Loading leaves only ids; initialize() turns them into links, so it must run when the
 * techs it refers to can be found, and before the lock checks, which follow those links. Effects
 * are names that two tables map to functions adding to the bonuses of a gun or of the tower. Big
 * techs carry a detail's name and count in place of effects.
 */
#include "gamedata/documents/descr_Techs.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"

REGISTER(descr_Techs)

namespace {

template <class T>
bool holds(const std::vector<T>& list, const auto& wanted) {
  return std::find(list.begin(), list.end(), wanted) != list.end();
}

/// The workshop that works on a line, when the tech names none: the first line code found in its gun's name.
int laboratoryOf(const std::string& gun) {
  static constexpr std::pair<const char*, int> laboratories[] = {
      {"mc", 0}, {"hc", 1}, {"ec", 3}, {"sc", 2}, {"rc", 4}};
  for (auto& [line, laboratory] : laboratories)
    if (gun.find(line) != gun.npos) return laboratory;
  // A name with none of these codes shares the workshop of "mc".
  return 0;
}

// --- what effects do. One that doesn't concern a cannon's line adds nothing.

template <class Target>
using Effects = std::map<std::string_view, void (*)(Target&, float)>;
using Gun = pi_CannonGlobal;
using Tower = pi_TowerGlobal;

// Turns whole percents into a fraction: 15 becomes 0.15. Effects that don't use it add the number
// as it stands.
constexpr float percent = 0.01f;

// Keyed by the names in the "effect" attribute. The lambdas capture nothing, which lets them
// convert to plain function pointers. Where lines share an effect, such as "Shock", the gun's line
// picks the bonus field.
const Effects<Gun> gunEffects = {
    {"Ammo", [](Gun& gun, float value) { gun.ammoBonus += value; }},
    {"maxDamage", [](Gun& gun, float value) { gun.attackMaxBonus += int(value); }},
    {"minDamage", [](Gun& gun, float value) { gun.attackMinBonus += int(value); }},
    {"Damage",
     [](Gun& gun, float value) {
       gun.attackMaxBonus += int(value);
       gun.attackMinBonus += int(value);
     }},
    {"Speed", [](Gun& gun, float value) { gun.attack_speed_bonus += value; }},
    {"Steam", [](Gun& gun, float value) { gun.steamBonus += value; }},
    {"Distance", [](Gun& gun, float value) { gun.locator_range_bonus += value; }},
    {"Reload", [](Gun& gun, float value) { gun.reload_time_bonus += value; }},
    {"SSTime", [](Gun& gun, float value) { gun.MCSSTimeBonus += value; }},
    {"SSFire",
     [](Gun& gun, float value) {
       if (gun.isMachinegun() || gun.isHeavygun()) gun.SSFireBonus += value * percent;
     }},
    {"ArmDamage", [](Gun& gun, float value) { gun.HCArmorDamageBonus += value * percent; }},
    {"SplDamage",
     [](Gun& gun, float value) {
       if (gun.isHeavygun()) gun.HCSplashDamageBonus += value * percent;
       if (gun.isPlasmaGun()) gun.LCSplashDamageBonus += value * percent;
       if (gun.isMeteoGun()) gun.WCSplashDamageBonus += value * percent;
     }},
    {"SplRadius", [](Gun& gun, float value) { gun.HCSPlashRadiusBonus += value; }},
    {"SSRadius", [](Gun& gun, float value) { gun.HCSSRadiusBonus += value; }},
    {"Shock",
     [](Gun& gun, float value) {
       if (gun.isElectrogun()) gun.ECShockBonus += value * percent;
       if (gun.isMeteoGun()) gun.WCShockBonus += value * percent;
     }},
    {"Chain", [](Gun& gun, float value) { gun.ECChainsBonus += value; }},
    {"Crit", [](Gun& gun, float value) { gun.SCCritBonus += value * percent; }},
    {"SSDamage",
     [](Gun& gun, float value) {
       if (gun.isSawgun()) gun.SCSSDamageBonus += value;
       if (gun.isPlasmaGun()) gun.LCSSDamageBonus += value;
     }},
};

const Effects<Tower> towerEffects = {
    {"twFloor", [](Tower& tower, float value) { tower.floorBonus += int(value); }},
    {"twHealth", [](Tower& tower, float value) { tower.health_bonus += value; }},
    {"lasSteam", [](Tower& tower, float value) { tower.laser_barrels_bonus += int(value); }},
    {"lasDamage", [](Tower& tower, float value) { tower.laser_damage_bonus += int(value); }},
};

template <class Target>
void add(const Effects<Target>& effects, const std::string& name, float value, Target& target) {
  // A name that the table lacks is skipped and changes nothing.
  if (auto effect = effects.find(name); effect != effects.end()) effect->second(target, value);
}

}  // namespace

void descr_Techs::loadFromXML(const XMLNode& xml) {
  type = xml.number<int>("type");
  id = xml.number<int>("id");
  tbeforide = xml.number<int>("tbefore");
  name = description = xml.text("name");
  twin = xml.number("twin", -1);
  min_exp = float(xml.number<int>("exp"));
  price = xml.number<int>("price");
  time = xml.number("time", 0.);
  gunline = xml.text("gun");
  min_lab_level = xml.number<int>("build");
  if (is_big_tech()) {
    detail_name = xml.text("detail", "detM1");
    detail_count = xml.number("detcount", 1);
  } else {
    icon = xml.text("icon");
    effects = xml.list("effect");
    effvalues = xml.numbers<float>("value");
    // Names and values belong together by position, so both lists must be equally long.
    if (effects.size() != effvalues.size()) xml.fail("'effect' and 'value' differ in length");
  }
  power = xml.number("power", is_big_tech() ? 10.f : 1.f);
  // An explicit "building" wins over the guess from the gun's name. Without "gun" the id stays as
  // it was; tower techs don't need it, as they ask the industrial centre.
  if (xml.has("gun")) buildingid = xml.number("building", laboratoryOf(gunline));
}

void descr_Techs::initialize() {
  if (!is_start_line()) tech_before = GameEnter::self->getTechById(tbeforide).get();
  if (has_tween()) twintech = GameEnter::self->getTechById(twin).get();
  // A snapshot of the current save, false without one; research done later doesn't change it by
  // itself.
  wasResearched = Saves::curSaves && holds(Saves::curSaves->techs, id);
}

bool descr_Techs::hasEffect(std::string_view effect) const {
  return !is_big_tech() && holds(effects, effect);
}

float descr_Techs::getEffValue(std::string_view effect) const {
  auto found = std::find(effects.begin(), effects.end(), effect);
  // Gives 0 for an effect it lacks. If a name is listed twice the first value counts here, while
  // applyEffect() adds both.
  return found == effects.end() ? 0 : effvalues[size_t(found - effects.begin())];
}

// A null gun means the tower. Bonuses add up, so a second call for the same target counts them
// twice.
void descr_Techs::applyEffect(pi_CannonGlobal* gun) const {
  for (int i = 0; i < int(effects.size()); ++i) addSingleEffect(i, gun);
  (gun ? gun->added_bonuses : GameEnter::self->tower->addedBonuses).push_back(id);
}

void descr_Techs::addSingleEffect(int position, pi_CannonGlobal* gun) const {
  auto& effect = effects.at(size_t(position));
  float value = effvalues.at(size_t(position));
  if (gun)
    add(gunEffects, effect, value, *gun);
  else if (is_tower_tech())
    add(towerEffects, effect, value, *GameEnter::self->tower);
  else
    logError("Error in type of tech type should be 3 for tower techs");
}

// --- whether it may be researched now ---------------------------------------------------------------

bool descr_Techs::checkBuildingLock() const {
  // Tower techs need a level of the industrial centre, the others one of their own building.
  if (is_tower_tech()) return upstairs::industrialCentreHas(min_lab_level);
  return upstairs::buildingHas(buildingid, min_lab_level);
}

// Unlike the check for guns it takes no account of twins. With a tech before it, a save must be
// loaded, as curSaves is then read without a test.
bool descr_Techs::checkTowerResearchLock() const {
  return upstairs::industrialCentreHas(min_lab_level) &&
         GameEnter::self->tower->current_tower_exp >= min_exp &&
         (!tech_before || holds(Saves::curSaves->player->towerTechs, tech_before->id));
}

bool descr_Techs::checkResearchLock(const pi_CannonGlobal& gun, bool debug) const {
  return checkResearchLock(*gun.save(), debug);
}

bool descr_Techs::checkResearchLock(const pi_Cannon& gun, bool debug) const {
  // A null tech counts as not done, so a missing twin needs no test of its own.
  auto isDone = [&](const Ref<descr_Techs>& tech) { return tech && holds(gun.upgrades, tech->id); };
  // Logged after a test is passed, so "Not Minorlab" in the log means that the building was high
  // enough.
  auto passed = [&](const char* check) {
    if (debug) log(check);
  };

  if (!upstairs::buildingHas(buildingid, min_lab_level)) return false;
  passed("Not Minorlab");
  if (float(gun.exp) < min_exp) return false;
  passed("NotExp");
  // Either of two twins opens the way: if 7 and 8 are twins, a tech that follows 7 is open once 8
  // is done. This reads the twin link of the tech before, so initialize() must have run for that
  // one too.
  if (tech_before && !isDone(tech_before) && !isDone(tech_before->twintech)) return false;
  passed("Not techbefore");
  // Twins exclude each other: once one is done, the other stays locked for this gun. Whether the
  // tech itself is already done isn't tested here.
  return !isDone(twintech);
}
