/*
 * Fills a cannon model from XML and derives the rest from its id: a table row for each line gives
 * the code, the attack bit, the aim limits and the damage shares. Damage per second comes from the
 * average hit and the firing interval, and is then weighed for each enemy type. Grades and the
 * bonuses of single models also hang on the id, so renumbering models means changing the table and
 * the switches together.
 */
#include "gamedata/documents/descr_Cannon.hpp"

#include "gamedata/documents/XMLParser.hpp"

REGISTER(descr_Cannon)

namespace {

struct Line {
  int first, last;  // ids of its models
  const char* code;
  uint32_t attackType;
  float aimLimit;  // degrees; far beyond a full turn where the barrel may point anywhere
  // In the order of dps_by_type, so the 0 in fourth place for "hc" means no damage to air.
  std::array<float, 6> damageShare;
};

constexpr std::array<float, 6> commonShare = {1, 0.8f, 1, 1.3f, 1.4f, 1.2f};
constexpr Line lines[] = {
    {0, 5, "mc", 1, 85, {1, 0.9f, 0.4f, 1, 0.8f, 0.6f}},
    {6, 11, "sc", 2, 85, {1, 1, 1, 1, 1.2f, 1.3f}},
    {12, 17, "ec", 4, 85, commonShare},
    {18, 23, "hc", 8, 85, {1, 1.3f, 1.5f, 0, 1, 1.3f}},
    {24, 27, "pc", 16, 85, {1, 1.3f, 0.6f, 1, 1, 0.7f}},
    {28, 33, "rc", 32, 1078, {1, 1.2f, 0.7f, 1.5f, 1, 0.7f}},
    {34, 37, "fc", 64, 85, {0, 0, 0, 1, 0, 0}},
    {38, 41, "lc", 128, 85, {1, 1, 1, 0, 1, 1}},
    {42, 45, "wc", 256, 1078, commonShare},
};

const Line& lineOf(int id) {
  for (auto& line : lines)
    if (id >= line.first && id <= line.last) return line;
  return lines[4];  // an id beyond all lines counts as "pc"
}

}  // namespace

void descr_Cannon::loadFromXML(const XMLNode& xml) {
  id = xml.number<int>("id");
  attackMinXML = xml.number<int>("attackMin");
  attackMaxXML = xml.number<int>("attackMax");
  name = xml.text("name");
  price = xml.number<int>("price");
  priceEth = xml.number<int>("price1");
  priceBEth = xml.number<int>("price2");
  pricetype = xml.number<int>("pt");
  publicname = xml.text("pubname");
  locatorRange = xml.number<float>("locatorRange");
  attack_speed = xml.number<float>("attack_speed");
  ammoXML = xml.number<float>("ammo");
  energyMax = xml.number<float>("energyMax");
  attackMegaShot = xml.number<int>("attackMegaShot");
  reload_time = xml.number<float>("reload");

  // Integer division drops the half: 10 and 15 average to 12, which at 0.5 seconds between shots
  // makes 24 per second.
  int averageDamage = (attackMinXML + attackMaxXML) / 2;
  dps = 1 / attack_speed * float(averageDamage);

  auto& line = lineOf(id);
  cannonline = line.code;
  attack_type = line.attackType;
  base_id_of_cannon_line = line.first;
  minAng = -line.aimLimit;
  maxAng = line.aimLimit;

  // Cleared so that a second load doesn't leave twelve entries. The shares are looked up by
  // cannonline, which must be set by now.
  dps_by_type.clear();
  for (float share : getDamagePercentByTypeFromCannonLine()) dps_by_type.push_back(share * dps);
}

std::array<float, 6> descr_Cannon::getDamagePercentByTypeFromCannonLine() const {
  for (auto& line : lines)
    if (cannonline == line.code) return line.damageShare;
  return commonShare;
}

int descr_Cannon::cannon_level() const {
  // Lines of six models are graded 1, 2, 3, 3, 4, 4 and the rare lines of four 1, 2, 3, 4. So step
  // 3 is grade 3 for id 9 of "sc" but grade 4 for id 27 of "pc".
  int step = id - base_id_of_cannon_line;
  if (step == 0) return 1;
  if (step == 1) return 2;
  return step >= 2 && step < (isRare() ? 3 : 4) ? 3 : 4;
}

float descr_Cannon::basic_shock_add() const {
  switch (id) {
    case 15: return 0.03f;
    case 17: return 0.06f;
    case 43: return 0.1f;
    case 44: return 0.2f;
    case 45: return 0.3f;
    default: return 0;
  }
}

int descr_Cannon::basic_rockets_ms() const {
  switch (id) {
    case 28: return 4;
    case 29: return 5;
    case 31: return 6;
    case 33: return 7;
    default: return 0;
  }
}

int descr_Cannon::basic_chains() const { return id == 14 ? 2 : id == 16 ? 3 : 1; }

float descr_Cannon::basic_hc_splradius() const {
  // Within "hc" this leaves the wider radius to ids 21 and 23.
  return id == 18 || id == 19 || id == 20 || id == 22 ? 90 : 130;
}
