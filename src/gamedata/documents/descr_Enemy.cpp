/*
 * Fills an enemy kind from its XML element or, through load(), from plain arguments. The numbers
 * come from attributes, while most flags are derived from the name, so renaming an enemy in the
 * document can change how it is classed.
 */
#include "gamedata/documents/descr_Enemy.hpp"

#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/saves/SavesProfile.hpp"

REGISTER(descr_Enemy)

void descr_Enemy::loadFromXML(const XMLNode& xml) {
  name = xml.text("name");
  id = xml.number<int>("id");
  if (id < 0 || id >= SavesProfile::enemyKinds)
    xml.fail("'id' must lie below SavesProfile::enemyKinds, which may be raised");
  // Only a first answer by id: air units lose the flag again below, once "air" is read.
  groundExplosion = id != 0 && id != 8 && id != 9 && id != 10;
  health = xml.number<int>("health");
  speed = {xml.number<float>("speed"), 0};
  attack = xml.number<float>("attack");
  attack_speed = xml.number<float>("attackspeed");
  stopPosition = xml.number<float>("stoppos");
  armor = xml.number("armor", 0);
  special_attack = xml.number("special_attack", 0.f);
  power = xml.number("power", 1.f);
  // An explicit 0 becomes 1, the same as a missing attribute.
  if (power == 0) power = 1;
  wpdamage = xml.number("wpdamage", 0.f);
  creation_shift_x = xml.number("creation_shift_x", 0.f);
  if (xml.has("wp")) wparray = xml.list("wp");
  quest_showing_barrier = xml.text("quest");
  additional_description = xml.text("descr");
  isAir = xml.number<int>("air") != 0;
  if (isAir) groundExplosion = false;

  auto& vul = xml.first("vul");
  // Whole percents become fractions: 25 gives 0.25, and a missing line gives 0.
  auto percent = [&](const char* line) { return vul.number(line, 0.f) / 100; };
  vulMC = percent("mc");
  vulSC = percent("sc");
  vulHC = percent("hc");
  vulPC = percent("pc");
  vulEC = percent("ec");
  vulRC = percent("rc");
  vulFC = percent("fc");

  deriveKindFromName();
}

// Names are compared whole and with case, and one name may set several flags: "Rocket" is both a
// bullet and a camicaze unit, and stays out of z sorting and the encyclopedia. Each flag is
// assigned either way, so running it again after a change of name leaves nothing stale.
void descr_Enemy::deriveKindFromName() {
  auto isOneOf = [&](std::initializer_list<std::string_view> names) {
    return std::find(names.begin(), names.end(), name) != names.end();
  };
  isInfantry = isOneOf({"Unit1", "Unit2", "Unit3", "Parashutist"});
  noShock = isOneOf({"Buggy", "Airplane"});
  allow_to_z_sort = !isOneOf({"Rocket", "Airplane", "EggBullet", "BaggerBullet"});
  invulnerable = name == "Capsule";
  calculate_ongoing_damage = name != "Boss_Egg";
  isBullet = isOneOf({"Rocket", "EggBullet", "BaggerBullet"});
  isTank = isOneOf({"Tank1", "Tank2", "RoundTank1", "RoundTank2", "RoundTank3", "TankBugs"});
  // Not derived from isTank, so a new tank has to be entered in both lists if it is to count here.
  isHeavyShotUnit =
      isOneOf({"Walker_Small", "Walker_Drop", "Walker_Big", "Tank1", "Tank2", "RoundTank1", "RoundTank2",
               "RoundTank3", "Artillery", "Robot_Bagger_Armored", "Boss_Silezia"});
  isCamicazeUnit = isOneOf({"Rocket", "EggBullet", "BaggerBullet", "Mina", "Wheel", "Robot_Mortair"});
  isCar = isOneOf({"Car", "Tanket", "Wheel", "Traktor", "Buggy"});
  isRobot = isOneOf({"Robot_Mortair", "Robot_Legger", "Robo_Zenitka", "Robo2_Shock", "Robot_Bagger",
                     "Robot_Bagger_Armored"});
  isBoss = isOneOf({"Boss_Silezia", "Boss_Airship", "Boss_Bagger", "Boss_Egg"});
  // Relies on isBullet and isBoss, so it has to come after them.
  showingInEncyclopedia = !isBullet && !isBoss && !isOneOf({"Baloon", "Walkplatform", "Scorpion"});
}

// Doesn't derive the flags from the name; they and the other fields not set here keep what they
// held.
void descr_Enemy::load(int kind, int hitPoints, float velocity, std::string kindName, float damage,
                       float interval) {
  id = kind;
  health = hitPoints;
  speed = {velocity, 0};
  name = std::move(kindName);
  attack = damage;
  attack_speed = interval;
  stopPosition = 450;
}
