// What the descriptors make of their elements.
#include <gmock/gmock-matchers.h>

#include "battle/rules/Main_Battle.hpp"
#include "city/zn_GameControl.hpp"
#include "game.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Achievement.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_MissionText.hpp"
#include "gamedata/documents/descr_Plant.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/player/gui_ArmoryCannonAsset.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/store/IAPManager.hpp"
#include "shell/Utilities.hpp"

using testing::Each;
using testing::ElementsAre;
using testing::FloatEq;

namespace {

/// The record of the only element of a document, <d ...>.
template <class Record>
Ptr<Record> read(const std::string& attributes, const std::string& children = "") {
  // The path goes to the first "all" and takes the "d" elements in it. at(0) throws when there is
  // no record, so a test doesn't go on with a null one.
  return readRecords<Record>(XMLParser().Parse("<all><d " + attributes + ">" + children + "</d></all>"),
                             "all>0>d")
      .at(0);
}

// --- enemies and cannons ----------------------------------------------------------------------------

Ptr<descr_Enemy> enemy(const std::string& attributes, const std::string& vul = "<vul />") {
  // Fills in the numbers that the tests don't look at. "air" is left to the caller, because a test
  // below needs an enemy without it.
  return read<descr_Enemy>(
      "health=\"5\" speed=\"1.5\" attack=\"1\" attackspeed=\"2\" stoppos=\"400\" " + attributes, vul);
}

TEST(Enemy, TakesDefaultsAndPercentages) {
  auto plain = enemy("id=\"1\" name=\"Car\" air=\"0\" power=\"0\"");
  // A power of 0 is raised to 1, while the 7 of the tank below is taken as it is.
  EXPECT_EQ(plain->power, 1);
  EXPECT_TRUE(plain->wparray.empty());
  EXPECT_EQ(plain->speed, (vec2{1.5f, 0}));
  EXPECT_TRUE(plain->groundExplosion && plain->isCar && plain->showingInEncyclopedia);

  auto hard = enemy("id=\"2\" name=\"Tank1\" air=\"0\" power=\"7\" wp=\"mc,pc\"", "<vul mc=\"150\" />");
  EXPECT_EQ(hard->power, 7);
  EXPECT_THAT(hard->wparray, ElementsAre("mc", "pc"));
  // Vulnerabilities are written in percent and kept as factors, 150 as 1.5. A line that isn't
  // named in the element stays at 0.
  EXPECT_FLOAT_EQ(hard->vulMC, 1.5f);
  EXPECT_EQ(hard->vulHC, 0);

  // Being on the ground isn't enough: this one has air 0 like the car, and yet no explosion on the
  // ground. With air 2 there is none either.
  EXPECT_FALSE(enemy("id=\"8\" name=\"Unit2\" air=\"0\"")->groundExplosion);
  EXPECT_FALSE(enemy("id=\"5\" name=\"Hopter\" air=\"2\"")->groundExplosion);
  // The "vul" element has to be there even if it is empty, and so does the "air" attribute;
  // without one of them the record is refused instead of getting a default.
  EXPECT_THROW(enemy("id=\"5\" name=\"Hopter\" air=\"1\"", ""), DataError);
  EXPECT_THROW(enemy("id=\"5\" name=\"Hopter\""), DataError);
}

TEST(Enemy, KnowsItsKindByName) {
  auto boss = enemy("id=\"44\" name=\"Boss_Egg\" air=\"0\""),
       rocket = enemy("id=\"38\" name=\"Rocket\" air=\"1\"");
  EXPECT_TRUE(boss->isBoss && !boss->showingInEncyclopedia && !boss->calculate_ongoing_damage);
  EXPECT_TRUE(rocket->isBullet && rocket->isCamicazeUnit && !rocket->allow_to_z_sort &&
              !rocket->showingInEncyclopedia);
  // The name is compared with its capitals, so a boss written in small letters is an ordinary
  // enemy.
  EXPECT_FALSE(enemy("id=\"44\" name=\"boss_egg\" air=\"0\"")->isBoss);
}

// Damage 3 to 4 and an attack speed of 0.5 are what the expected values further down are reckoned
// from; changing them here changes those too.
Ptr<descr_Cannon> cannon(int id, const std::string& damage = "attackMin=\"3\" attackMax=\"4\"") {
  return read<descr_Cannon>(
      "id=\"" + std::to_string(id) + "\" name=\"gun" + std::to_string(id) + "\" " + damage +
      " locatorRange=\"800\" attack_speed=\"0.5\" ammo=\"30\" energyMax=\"100\" price=\"10\" price1=\"0\""
      " price2=\"0\" pt=\"0\" attackMegaShot=\"50\" reload=\"6\"");
}

TEST(Cannon, BelongsToALineByItsId) {
  // One row for each id tried. "base" is the first id of the line, and "bit" a power of two of its
  // own for each line, so that several lines fit into one number.
  struct Case {
    int id;
    const char* line;
    uint32_t bit;
    int base, grade;
    float limit;
    bool rare;
  };
  // The grade isn't simply the distance from the base: id 5 is 5 above its base and has grade 4,
  // id 9 is 3 above and has 3, but 37, also 3 above, has 4. The ids 46 and -1 lie outside the run
  // of "pc" and still count as its grade 4.
  static const Case cases[] = {
      {0, "mc", 1, 0, 1, 85, false},      {5, "mc", 1, 0, 4, 85, false},   {9, "sc", 2, 6, 3, 85, false},
      {13, "ec", 4, 12, 2, 85, false},    {23, "hc", 8, 18, 4, 85, false}, {26, "pc", 16, 24, 3, 85, true},
      {30, "rc", 32, 28, 3, 1078, false}, {37, "fc", 64, 34, 4, 85, true}, {38, "lc", 128, 38, 1, 85, true},
      {45, "wc", 256, 42, 4, 1078, true}, {46, "pc", 16, 24, 4, 85, true}, {-1, "pc", 16, 24, 4, 85, true}};
  for (auto& c : cases) {
    auto gun = cannon(c.id);
    EXPECT_EQ(gun->cannonline, c.line) << c.id;
    EXPECT_EQ(gun->attack_type, c.bit) << c.id;
    EXPECT_EQ(gun->base_id_of_cannon_line, c.base) << c.id;
    EXPECT_EQ(gun->cannon_level(), c.grade) << c.id;
    EXPECT_EQ(gun->maxAng, c.limit) << c.id;
    EXPECT_EQ(gun->minAng, -c.limit) << c.id;
    EXPECT_EQ(gun->isRare(), c.rare) << c.id;
  }
}

TEST(Cannon, DamagePerSecondCountsWholePointsAndTheTarget) {
  // The mean is cut to a whole number before it is divided by the attack speed: 3 / 0.5 = 6. With
  // 3.5 it would be 7.
  EXPECT_FLOAT_EQ(cannon(0)->dps, 6);  // (3 + 4) / 2 is 3
  // One entry for each kind of target. Model 34 harms the fourth kind alone, and model 18
  // everything but that one, with its 6 raised by 1.3 to 7.8 or by 1.5 to 9.
  EXPECT_THAT(cannon(34)->dps_by_type, ElementsAre(0, 0, 0, FloatEq(6), 0, 0));
  EXPECT_THAT(cannon(18)->dps_by_type,
              ElementsAre(FloatEq(6), FloatEq(7.8f), FloatEq(9), 0, FloatEq(6), FloatEq(7.8f)));
}

// --- buildings --------------------------------------------------------------------------------------

const std::string threeLevels = R"(<ups>
  <level id="2" sx="1" sy="1" cplevel="3" cblevel="" price1="10" price2="0" price3="0" time="60" v1="20" />
  <level id="3" sx="1" sy="1" cplevel="4" cblevel="2" price1="10" price2="0" price3="0" time="60" v1="30" />
  <level id="4" sx="1" sy="1" cplevel="5" cblevel="2" price1="10" price2="0" price3="0" time="60" v1="40" />
</ups>)";

TEST(Building, GivesUpgradesAndValuesByLevel) {
  auto b = read<descr_Building>("name=\"Storage\" sx=\"1\" sy=\"1\" upgd=\"1\" v1=\"10\"", threeLevels);
  // Level 1 is the building itself, and the list begins with level 2. So the next step from level
  // n is at index n - 1, and from the top level, 4, there is none.
  EXPECT_EQ(b->getNextUpdate(1), b->upgrades[0]);
  EXPECT_EQ(b->getNextUpdate(3), b->upgrades[2]);
  EXPECT_FALSE(b->getNextUpdate(4));
  // The first step has an empty "cblevel", which reads as 0 and is not an error.
  EXPECT_EQ(b->upgrades[0]->industrial_zone_level, 0);
  std::vector<float> values;
  for (int level = 1; level <= 6; ++level) values.push_back(b->getValue1(level));
  EXPECT_THAT(values, ElementsAre(10, 20, 30, 40, 40, 40));  // beyond the top the highest there is

  b->unlockBuildingImmediately();
  // Unlocking lowers the level asked of the player, here from 5 to 1, but the price stays to be
  // paid.
  EXPECT_EQ(b->upgrades[2]->user_level, 1);
  EXPECT_EQ(b->upgrades[2]->price_coal, 10);
}

TEST(Building, GrowsByKindAndPlatform) {
  // Each call reads the record anew, and the platform is looked at during that. The same
  // attributes can therefore give another answer after the switch below.
  auto grows = [](const std::string& attributes) {
    return read<descr_Building>("sx=\"1\" sy=\"1\" v1=\"1\" " + attributes, "<ups></ups>")->isUpgradable;
  };
  EXPECT_TRUE(grows("name=\"Storage\" upgd=\"1\""));
  EXPECT_FALSE(grows("name=\"Storage\""));
  // A road grows without "upgd", and the armory doesn't in spite of it: for these the name decides
  // and not the attribute.
  EXPECT_TRUE(grows("name=\"road\" decor=\"0\""));
  EXPECT_FALSE(grows("name=\"armory\" upgd=\"1\""));
  EXPECT_TRUE(grows("name=\"FuelFactory\" upgd=\"1\""));
  Utilities::currentGlobalPlatform = CurrentGlobalPlatform::PC;
  EXPECT_FALSE(grows("name=\"FuelFactory\" upgd=\"1\""));
  // The platform is shared by the whole program, so the value for the other tests is put back
  // here.
  Utilities::currentGlobalPlatform = CurrentGlobalPlatform::MOBILE;
}

// --- zones, items and texts -------------------------------------------------------------------------

const std::string missionNumbers =
    "target=\"0\" target_value=\"300\" fon=\"1\" gold=\"1\" coal=\"1\" eth=\"0\" beth=\"0\" exp=\"5\" ";

TEST(Zone, ReadsItsMissions) {
  auto chests = [](int n) {
    std::string text = "<chests>";
    for (int i = 0; i < n; ++i) text += "<chest value=\"gold" + std::to_string(i) + "\" />";
    return text + "</chests>";
  };
  auto zone = read<descr_Zone>(
      "id=\"3\" levelprice=\"1\" moneyprice=\"0\" randomtime=\"900\" minRMPoints=\"1\" maxRMPoints=\"2\" "
      "minWavepoints=\"1\""
      " gold_chance=\"5\" min_train=\"1\" details=\"mc,hc\" detailexp=\"10\" alloccupied=\"true\" "
      "factoryoccupied=\"1\"",
      "<trainmission gold=\"50\" time=\"600\" generate_time=\"800\" /><storymissions><mission id=\"0\" "
      "type=\"0\" " +
          missionNumbers + "/><mission id=\"1\" type=\"2\" random_reward=\"0\" char=\"abby\" " +
          missionNumbers + ">" + chests(3) + "</mission></storymissions>");
  // A flag is set by "1" and not by the word "true", as the two attributes of this zone show side
  // by side.
  EXPECT_FALSE(zone->allMissionsCaptured);
  EXPECT_TRUE(zone->allFactoriesCaptured);
  EXPECT_THAT(zone->gun_details, ElementsAre("mc", "hc"));
  ASSERT_EQ(zone->storymissions.size(), 2u);
  // The first mission names neither a reward nor a character, so it gets a random reward and
  // "lord". The second turns the random one off and therefore brings its three chests along.
  EXPECT_TRUE(zone->storymissions[0]->hasRandomReward);
  EXPECT_EQ(zone->storymissions[0]->character, "lord");
  EXPECT_EQ(zone->storymissions[1]->nonRandomChest3, "gold2");
  // Without a random reward all three chests are needed. Two are refused while reading, not later
  // when the third would be handed out.
  EXPECT_THROW(
      read<descr_StoryMission>("id=\"0\" type=\"0\" random_reward=\"0\" " + missionNumbers, chests(2)),
      DataError);
}

TEST(Item, IsWorthMoreToItsOwnLine) {
  auto item = [](const std::string& attributes) {
    return read<descr_Item>("id=\"1\" name=\"part\" rclass=\"1\" point=\"7\" chn=\"1\" zone=\"0,12\" " +
                            attributes);
  };
  // The first number is the model: 30 belongs to the line "rc" and 24 to "pc". That line is what
  // the item's "cannon" is compared with.
  pi_Cannon rocketGun(30, 1, {}), shotgun(24, 2, {});
  auto part = item("type=\"3\" cannon=\"rc\"");
  // Three times the 7 points, because the item is of type 3 and made for this very line. If the
  // line or the type differs, as in the checks below, it stays at 7.
  EXPECT_EQ(part->getExp(rocketGun), 21);
  EXPECT_EQ(part->getExp(shotgun), 7);
  EXPECT_EQ(part->getExp("tower"), 7);
  EXPECT_EQ(item("type=\"2\" cannon=\"rc\"")->getExp(rocketGun), 7);
  EXPECT_EQ(item("type=\"2\"")->description, "Metall");
  // The zones are compared as whole entries of the list "0,12". A search for the text "1" would
  // find it within 12.
  EXPECT_TRUE(part->isDropInZone(12) && !part->isDropInZone(1));
}

TEST(Records, FallBackToTheirDefaults) {
  auto plant = read<descr_Plant>("name=\"mill\" detail_name=\"detM1\" price=\"5\"");
  EXPECT_EQ(plant->work_time, 10);
  EXPECT_EQ(plant->base_details_amount, 1);
  auto text = read<descr_MissionText>("id=\"1\" type=\"5\" diff=\"7\"");
  // Both texts are picked by number, 5 for the type and 7 for the difficulty.
  EXPECT_EQ(text->getTypeText() + ", " + text->getDifficultyText(), "Spy mission, Expert");
  // Not each record gets by on defaults: an achievement with just an id and a name is refused.
  EXPECT_THROW(read<descr_Achievement>("id=\"1\" name=\"x\""), DataError);
}

// --- shop -------------------------------------------------------------------------------------------

Ptr<descr_shopItem> sold(int id, const std::string& attributes) {
  return read<descr_shopItem>("id=\"" + std::to_string(id) + "\" tab=\"1\" " + attributes);
}

TEST(ShopItem, IsOfAKindByItsId) {
  EXPECT_TRUE(sold(6, "price=\"1\" pt=\"0\"")->isBonus);
  EXPECT_TRUE(sold(35, "price=\"1\" pt=\"0\"")->isAction);
  // An id that belongs to none of the kinds. The price is kept twice, cut to 2 for price() and
  // whole in float_price.
  auto none = sold(33, "price=\"2.99\" pt=\"1\" wy=\"5\"");
  EXPECT_FALSE(none->isFuel || none->isAction || none->isCannon);
  EXPECT_EQ(none->price(), 2);
  EXPECT_FLOAT_EQ(none->float_price, 2.99f);
  EXPECT_EQ(none->icon, Constants::CACH_ICON);
  // "wy" alone turns the scaling on but not the shifting; the two are separate switches.
  EXPECT_TRUE(none->use_scale_changes && !none->use_position_shifts);
  // The gun's name is what follows "shop_" in the item's name. The item below has no name, and its
  // line comes from the id.
  EXPECT_EQ(sold(26, "name=\"shop_pc0\" price=\"1\" pt=\"1\"")->cannonname, "pc0");
  EXPECT_EQ(sold(23, "price=\"1\" pt=\"1\"")->cannonline, "ec");
  // With a value above 0 the price is worked out and the authored 9 is passed over; with 0 the 9
  // counts.
  EXPECT_EQ(sold(31, "price=\"9\" pt=\"1\" value=\"10\"")->price(), Utilities::calculateSpeedingPrice(2100));
  EXPECT_EQ(sold(31, "price=\"9\" pt=\"1\" value=\"0\"")->price(), 9);
}

/// Game data without documents; each test puts in what it needs.
struct GameData : testing::Test {
  // Declared before the data, so the fresh world is there before GameEnter is made and goes after
  // it.
  Game game;
  GameEnter data;
  GameData() { GameEnter::self = &data; }
};

struct Shop : GameData {};

// A store that knows a single product and returns null for other names.
struct Store : IAPManager {
  StoreProduct product{"prisms", "2,99 EUR", "EUR", 2.99};
  const StoreProduct* getProductData(std::string_view name) const override {
    return name == product.id ? &product : nullptr;
  }
};

TEST_F(Shop, OffersTakeTheirPriceFromTheStore) {
  // The way to the price has several steps: the offer names the shop item "cash4", that one names
  // the product "prisms", and the store knows what it costs.
  data.shopDescriptions = {sold(10, "name=\"cash4\" price=\"4\" pt=\"2\" android1=\"prisms\"")};
  auto offer =
      read<descr_Action>("name=\"gemsaction\" price=\"2\" pt=\"2\" duration=\"60\" shopitem=\"cash4\"");
  EXPECT_EQ(offer->getLocalizedPrice(), "");
  // Without a store there is no text for the price, and the threshold falls back to 1000. With one
  // it is six tenths of the product's price: 2.99 * 0.6.
  EXPECT_EQ(offer->getUltrapackIncomeThreshold(), 1000);
  Store store;
  IAPManager::instance = &store;
  EXPECT_EQ(offer->getLocalizedPrice(), "2,99 EUR");
  EXPECT_FLOAT_EQ(offer->getUltrapackIncomeThreshold(), 2.99f * 0.6f);
  // This offer has another "pt" and no shop item, so it shows its own price although a store is
  // there.
  EXPECT_EQ(read<descr_Action>("price=\"12.5\" pt=\"1\" duration=\"60\"")->getLocalizedPrice(), "12.5");
}

TEST_F(Shop, PacksHoldTheirChests) {
  auto scrap =
      read<descr_Item>("id=\"1\" name=\"gear\" type=\"2\" rclass=\"4\" point=\"7\" chn=\"1\" zone=\"0\"");
  // The one item there is, so that the chests which hold items have something to take from.
  data.items = {scrap};
  // Writes the chests as one line: type, amount, name of the gun and a star for each item inside.
  // "0:9 " is 9 gold, "0:0pc0 " a gun and "2:0* " a chest with one item.
  auto chestsOf = [](const std::string& name) {
    std::string text;
    for (auto& chest :
         read<descr_Action>(
             "name=\"" + name +
             "\" price=\"2\" pt=\"2\" duration=\"60\" gold=\"9\" etherium=\"8\" gems=\"7\" fuel=\"6\"")
             ->openActionBox())
      text += std::to_string(chest->type) + ":" + std::to_string(chest->amount) + chest->cannonname +
              std::string(chest->items.size(), '*') + " ";
    return text;
  };
  // The offer's name decides which of its amounts are used. All four are given each time, but the
  // starter pack leaves out the fuel, and the pack of guns takes none of them.
  EXPECT_EQ(chestsOf("starterpack"), "0:9 1:8 3:7 ");
  EXPECT_EQ(chestsOf("gunspack"), "0:0pc0 0:0fc0 0:0lc0 0:0wc0 2:0* ");
  EXPECT_EQ(chestsOf("ultrapack"), "0:9 1:8 3:7 4:6 2:0* ");
  EXPECT_EQ(chestsOf("detailaction"), "2:0* ");
  EXPECT_EQ(chestsOf("goldaction"), "");
}

// --- research ---------------------------------------------------------------------------------------

Ptr<descr_Techs> tech(int id, const std::string& attributes, int type = 1, int before = -1) {
  // Type 1 is the usual small step, 0 a new gun and 3 a step for the tower. A "before" of -1 means
  // that nothing has to come first.
  return read<descr_Techs>("id=\"" + std::to_string(id) + "\" type=\"" + std::to_string(type) +
                           "\" tbefore=\"" + std::to_string(before) +
                           "\" exp=\"10\" price=\"1\" build=\"2\" " + attributes);
}

TEST(Tech, KnowsItsWorkshopAndPower) {
  // The workshop follows from the gun's line, with or without a number behind it. The "building"
  // attribute counts for "pc", but without a gun it is passed over and the result is 0.
  EXPECT_EQ(tech(1, "gun=\"hc21\" effect=\"Ammo\" value=\"1\"")->buildingid, 1);
  EXPECT_EQ(tech(1, "gun=\"sc\" effect=\"Ammo\" value=\"1\"")->buildingid, 2);
  EXPECT_EQ(tech(1, "gun=\"pc\" building=\"100\" effect=\"Ammo\" value=\"1\"")->buildingid, 100);
  EXPECT_EQ(tech(1, "building=\"100\" effect=\"Ammo\" value=\"1\"")->buildingid, 0);
  EXPECT_EQ(tech(1, "effect=\"Ammo\" value=\"1\"")->power, 1);
  auto big = tech(1, "gun=\"mc1\"", 0);
  // A step of type 0 has a power of 10 where the small one above has 1, and it needs no effect.
  // The name of its part is made from the gun's, "mc1" to "detM1".
  EXPECT_EQ(big->power, 10);
  EXPECT_EQ(big->detail_name, "detM1");
  EXPECT_FALSE(big->hasEffect("Ammo"));
  // Effects and values belong together by their place in the list, so two effects with one value
  // are refused.
  EXPECT_THROW(tech(1, "effect=\"Ammo,Crit\" value=\"1\""), DataError);
}

TEST(Tech, EffectsReachTheLinesTheyConcern) {
  struct Case {
    int model;
    const char *effect, *value;
    // A pointer to the member to look at, so one loop can check a different bonus in each row.
    float pi_CannonGlobal::*bonus;
    float expected;
  };
  using Gun = pi_CannonGlobal;
  // Values in percent become fractions, 5 to 0.05, while the counts of "Chain" and the 20 of
  // "SSDamage" are taken as they are. Rows that expect 0 show an effect that leaves this gun or
  // this member alone, or a name that is unknown.
  static const Case cases[] = {{0, "Crit", "5", &Gun::SCCritBonus, 0.05f},
                               {0, "Chain", "1", &Gun::ECChainsBonus, 1},
                               {0, "Shock", "5", &Gun::ECShockBonus, 0},
                               {12, "Shock", "5", &Gun::ECShockBonus, 0.05f},
                               {42, "Shock", "5", &Gun::WCShockBonus, 0.05f},
                               {18, "SplDamage", "20", &Gun::HCSplashDamageBonus, 0.2f},
                               {38, "SplDamage", "20", &Gun::LCSplashDamageBonus, 0.2f},
                               {38, "SplDamage", "20", &Gun::HCSplashDamageBonus, 0},
                               {6, "SSDamage", "20", &Gun::SCSSDamageBonus, 20},
                               {12, "SSFire", "20", &Gun::SSFireBonus, 0},
                               {18, "SSFire", "20", &Gun::SSFireBonus, 0.2f},
                               {0, "Unheard", "20", &Gun::ammoBonus, 0}};
  for (auto& c : cases) {
    Gun gun(make<pi_Cannon>(c.model, 1, std::vector<int>()), cannon(c.model));
    tech(4, "effect=\"" + std::string(c.effect) + "\" value=\"" + c.value + "\"")->applyEffect(&gun);
    EXPECT_FLOAT_EQ(gun.*c.bonus, c.expected) << c.effect << " on model " << c.model;
    // The step is noted on the gun even if it changed nothing, as with "Unheard", so it counts as
    // taken.
    EXPECT_THAT(gun.added_bonuses, ElementsAre(4));
  }

  Gun gun(make<pi_Cannon>(), cannon(0));
  tech(4, "effect=\"Damage,Speed\" value=\"2.7,-0.1\"")->applyEffect(&gun);
  // Damage is added in whole points, 2.7 as 2, to both ends of the range. Speed keeps its
  // fraction.
  EXPECT_EQ(gun.attackMinBonus, 2);
  EXPECT_EQ(gun.attackMaxBonus, 2);
  EXPECT_FLOAT_EQ(gun.attack_speed_bonus, -0.1f);
}

// A city, a gun and a tower that just meet the demands made by tech(): level 2 for "build" and 10
// points for "exp". A test can then take away one thing at a time and see the lock close.
struct Research : GameData {
  zn_GameControl city;
  zn_Building laboratory;
  zn_IndustrialZone centre;
  // Model 0 with the id 1, and step 0 already taken, which is what both twins wait for.
  pi_Cannon gun{0, 1, {0}};

  Research() {
    Saves::curSaves = make<SavesProfile>();
    Saves::curSaves->player = make<PlayerInfo>();
    data.tower = make<pi_TowerGlobal>();
    zn_GameControl::self = &city;
    city.minorlabs = {&laboratory};
    city.industrial_plant = &centre;
    laboratory.level = centre.level = 2;
    gun.exp = 10;
    // Two twins behind the first step, and one step behind them.
    data.techs = {tech(0, "gun=\"mc0\"", 0),
                  tech(1, "gun=\"mc\" twin=\"2\" effect=\"Ammo\" value=\"1\"", 1, 0),
                  tech(2, "gun=\"mc\" twin=\"1\" effect=\"Ammo\" value=\"1\"", 1, 0),
                  tech(3, "gun=\"mc1\"", 0, 1), tech(4, "effect=\"twFloor,twHealth\" value=\"1.9,50\"", 3)};
    // Done in a second round, when the list is complete, because the steps refer to each other by
    // id, also to later ones: 1 names 2 as its twin.
    for (auto& t : data.techs) t->initialize();
  }
  ~Research() override { Saves::curSaves = nullptr; }
  // Uses the id as an index, so the steps have to stand in the list in the order of their ids,
  // without gaps.
  bool open(int id) { return data.techs[size_t(id)]->checkResearchLock(gun); }
};

TEST_F(Research, NeedsWorkshopExperienceAndThePriorStepOrItsTwin) {
  EXPECT_TRUE(open(1) && open(2));
  EXPECT_FALSE(open(3));
  // Step 3 names 1 as the one before it, but 2 is the twin of 1 and opens the way just as well.
  gun.upgrades.push_back(2);
  EXPECT_TRUE(open(3));
  EXPECT_FALSE(open(1));  // its twin is taken
  // One point less than the 10 asked for. The limit itself is enough, as the check before has
  // shown.
  gun.exp = 9;
  EXPECT_FALSE(open(3));
  gun.exp = 10;
  laboratory.level = 1;
  EXPECT_FALSE(open(3));
  // The workshop can be asked about by itself, so it can be told apart from missing experience.
  EXPECT_FALSE(data.techs[3]->checkBuildingLock());
}

TEST_F(Research, TowerStepsNeedTheIndustrialCentre) {
  auto& floor = *data.techs[4];
  EXPECT_FALSE(floor.checkTowerResearchLock());
  // Steps of the tower look at the tower's own experience and at the industrial centre; the gun
  // and the laboratory play no part in them.
  data.tower->current_tower_exp = 10;
  EXPECT_TRUE(floor.checkTowerResearchLock() && floor.checkBuildingLock());
  centre.level = 1;
  EXPECT_FALSE(floor.checkTowerResearchLock() || floor.checkBuildingLock());

  // No gun is needed here, since the step is of type 3 and writes to the tower in the game data.
  // The floors are cut to whole ones, 1.9 to 1, and the step's id is noted there.
  floor.applyEffect(nullptr);
  EXPECT_EQ(data.tower->floorBonus, 1);
  EXPECT_EQ(data.tower->health_bonus, 50);
  EXPECT_THAT(data.tower->addedBonuses, ElementsAre(4));
  theLog().clear();
  // A step for guns, but called without one. It has to report this in the log and go on without
  // touching the missing gun.
  data.techs[1]->addSingleEffect(0, nullptr);
  EXPECT_TRUE(theLog().has("type should be 3 for tower techs"));
}

// --- challenges -------------------------------------------------------------------------------------

struct Challenge : testing::Test {
  Game game;
  Main_Battle battle;
  Challenge() {
    Main_Battle::self = &battle;
    // Guns of a challenge are looked up here by name, so just "gun0" and "gun7" can be found.
    battle.cannonDescriptions = {cannon(0), cannon(7)};
  }
  // With "forbattle" the guns are read too; without it they are left out and the rest is read as
  // before.
  LevelChallengeInfo load(const std::string& attributes, const std::string& children, bool forbattle) {
    LevelChallengeInfo info;
    auto root = XMLParser().Parse("<challengeinfo " + attributes + ">" + children + "</challengeinfo>");
    info.loadFromXml(*root.GetNode("challengeinfo>0"), forbattle);
    return info;
  }
};

TEST_F(Challenge, SetsTheTowerUp) {
  auto plain = load("", "", false);
  EXPECT_EQ(plain.life, 365);
  EXPECT_EQ(plain.floors, 0);
  EXPECT_EQ(plain.victor, -1);

  const std::string guns =
      "<cannon name=\"gun7\" row=\"2\" col=\"0\" /><cannon name=\"gun0\" row=\"3\" col=\"2\" />";
  EXPECT_TRUE(load("perm1=\"1\" perm2=\"2\"", guns, false).cannons.empty());
  auto info = load("perm1=\"1\" perm2=\"2\" life=\"200\" laser=\"3\"", guns, true);
  // As with the zones, "1" alone sets a flag, and the "2" does not.
  EXPECT_TRUE(info.perm1 && !info.perm2);
  ASSERT_EQ(info.cannons.size(), 2u);
  // The id of the saved gun is its place in the list, 1 for the second, while the model comes from
  // the description: the first one is gun 7.
  EXPECT_EQ(info.cannons[1]->cannoninfo->save()->id, 1);
  EXPECT_EQ(info.cannons[1]->row, 3);
  EXPECT_EQ(info.cannons[0]->cannoninfo->description->id, 7);
  // A gun that isn't among the descriptions stops the loading; it isn't quietly left out.
  EXPECT_THROW(load("", "<cannon name=\"gun9\" row=\"2\" col=\"0\" />", true), DataError);
}

}  // namespace
