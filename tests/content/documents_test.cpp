// What the rules of the game rely on in its documents: nothing here is checked again at run time.
#include "gamedata/documents.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wAssault.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/rules/waves/wWave.hpp"
#include "content/check.hpp"
#include "engine/draw/picture.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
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
#include "gamedata/player/gui_ArmoryCannonAsset.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "shell/Utilities.hpp"

namespace {

// Holds the game's XML documents against what the rules take for granted, so that a slip in the
// content shows here and not in play. each() walks the loaded records beside the elements they
// were read from, which lets rule() name the file and line. rule() and expectNames() report and go
// on, so one run can show many faults. ContentMissions adds a battle with its rules, for the tests
// that read waves. Ids and names written out here are those that the game's code asks for, so the
// two must change together.
const Names commonLines = {"mc", "hc", "ec", "sc", "rc"};
// Each entry of levelsExp leads one level up from level 1, so 3 entries would make 4 the highest
// level.
constexpr int highestPlayerLevel = int(Constants::levelsExp.size()) + 1;

std::string list(const Names& names) {
  std::string text;
  for (auto& name : names) text += " " + name;
  return text;
}

struct ContentData : testing::Test {
  // The order matters, since members are made from top to bottom: data refers into loaded.
  Game game;
  LoadedGame loaded;
  GameEnter& data = loaded.data;

  void SetUp() override {
    // Skips the body of the test, since records read with errors would bring complaints that
    // merely follow from those errors.
    if (theLog().errors()) GTEST_SKIP() << "a document is refused, see Content.DocumentsAreAccepted";
  }

  /// Names that the code itself uses.
  static void expectNames(const char* what, const Names& present, const Names& wanted) {
    // set_difference needs both ranges sorted alike, which Names provides. Names that are present
    // but not wanted are let through.
    Names missing;
    std::set_difference(wanted.begin(), wanted.end(), present.begin(), present.end(),
                        std::inserter(missing, missing.end()), std::less<>());
    EXPECT_TRUE(missing.empty()) << "the game asks for these " << what << ":" << list(missing);
  }
  float capacity(int level) const { return data.getBuildingDescriptionByName("Storage")->getValue1(level); }
  int topLevel(const char* building) const {
    // A building begins at level 1 and its first upgrade leads to 2, so 3 upgrades mean a top
    // level of 4.
    return int(data.getBuildingDescriptionByName(building)->upgrades.size()) + 1;
  }
};

// --- enemies and cannons ----------------------------------------------------------------------------

TEST_F(ContentData, Enemies) {
  std::set<int> ids;
  each("data/enemies", "enemies>0>enemy", data.enemies, [&](descr_Enemy& enemy, const XMLNode& xml) {
    rule(ids.insert(enemy.id).second, xml, "the id must be its own");
    rule(enemy.attack_speed > 0 && enemy.health > 0, xml, "attackspeed and health must be above 0");
    // Shells, and units kept out of the encyclopedia, may lack a kind; for the others
    // getUnitTypeFromName must give 0 or more.
    rule(enemy.isBullet || Utilities::getUnitTypeFromName(enemy.name) >= 0 || !enemy.showingInEncyclopedia,
         xml, "'" + enemy.name + "' is of no kind that the game knows");
    rule(pictures().find("up_" + enemy.name), xml, "its card needs the picture 'up_" + enemy.name + "'");
    // Of the lines that aren't common, just pc may stand in wp.
    for (auto& line : enemy.wparray)
      rule(commonLines.contains(line) || line == "pc", xml, "wp: there is no line '" + line + "'");
    rule(enemy.wparray.empty() || enemy.wpdamage > 0, xml, "weak points need wpdamage");
    if (enemy.isBullet) rule(enemy.speed.x > 0, xml, "a shell needs speed");
    if (enemy.name == "Rocket")
      rule(enemy.special_attack > 0, xml, "special_attack is its turn rate and must be above 0");
  });
  expectNames("enemies", namesOf("data/enemies", "enemies>0>enemy", data.enemies),
              {"Unit1",        "Unit2",        "Unit3",         "Parashutist",
               "Capsule",      "Car",          "Tanket",        "Wheel",
               "Traktor",      "Buggy",        "Tank1",         "Tank2",
               "RoundTank1",   "RoundTank2",   "RoundTank3",    "MineFactory",
               "Mina",         "Aerostat",     "Hopter",        "Heavy_Hopter",
               "Carryhopter",  "AeroDropper",  "Airplane",      "Rocket",
               "EggBullet",    "BaggerBullet", "Robot_Mortair", "Robot_Legger",
               "Robo_Zenitka", "Robo2_Shock",  "Robot_Bagger",  "Robot_Bagger_Armored",
               "Bug",          "TankBugs",     "Walker_Small",  "Walker_Drop",
               "Walker_Big",   "Artillery",    "Boss_Silezia",  "Boss_Airship",
               "Boss_Bagger",  "Boss_Egg"});
}

TEST_F(ContentData, Cannons) {
  // The place in this list is the step within the line: the third gun of mc, at step 2, must be
  // mc21. at() throws if a common line has more than six guns.
  static const std::vector<std::string> commonModels = {"0", "1", "21", "31", "22", "32"};
  int position = 0;
  each("data/cannons", "cannons>0>cannon", data.cannonDescriptions,
       [&](descr_Cannon& gun, const XMLNode& xml) {
         // With the id bound to the position, a gun put in between would give those after it new
         // ids.
         rule(gun.id == position++, xml, "the id must be the position in the document");
         rule(gun.name.starts_with(gun.cannonline), xml,
              "the name must begin with its line '" + gun.cannonline + "'");
         size_t step = size_t(gun.id - gun.base_id_of_cannon_line);
         if (commonLines.contains(gun.cannonline))
           rule(gun.name == gun.cannonline + commonModels.at(step), xml,
                "this model is named " + gun.cannonline + commonModels.at(step));
         rule(gun.attackMinXML <= gun.attackMaxXML, xml, "attackMin is above attackMax");
         rule(gun.attack_speed > 0 && gun.ammoXML > 0 && gun.energyMax > 0, xml,
              "attack_speed, ammo and energyMax must be above 0");
       });
  // position has grown by one with each gun, so by now it is their number.
  EXPECT_GE(position, 46) << "saves know the guns by id, so none may go";
  expectNames("cannons", namesOf("data/cannons", "cannons>0>cannon", data.cannonDescriptions),
              {"pc0", "fc0", "lc0", "wc0"});
}

// --- items ------------------------------------------------------------------------------------------

TEST_F(ContentData, ItemsLetEveryDrawEnd) {
  std::map<std::pair<int, std::string>, int> parts;  // by type and line
  std::map<int, int> scrap;                          // by rarity
  std::set<int> ids;
  each("data/items", "info>0>items>0>item", data.items, [&](descr_Item& item, const XMLNode& xml) {
    rule(item.points > 0, xml, "point must be above 0, or draws of it never end");
    rule(ids.insert(item.id).second, xml, "the id is taken");
    rule(item.rclass >= 1 && item.rclass <= 4, xml, "rclass goes from 1 to 4");
    for (int zone : item.zones)
      rule(zone >= 0 && zone < int(data.zones.size()), xml, "there is no zone " + std::to_string(zone));
    if (item.type == 2) ++scrap[item.rclass];
    ++parts[{item.type, item.cannon}];
  });
  for (int rarity = 1; rarity <= 4; ++rarity)
    EXPECT_GE(scrap[rarity], 2) << "data/items.xml: scrap (type 2) of rclass " << rarity
                                << " needs two items, the last is never drawn";
  // The second pair of parentheses in the check keeps the comma of {type, line} from being read as
  // one between the macro's arguments.
  for (auto& line : commonLines)
    for (int type : {1, 3})
      EXPECT_GT((parts[{type, line}]), 0)
          << "data/items.xml: an item of type " << type << " for " << line << " is missing";

  auto names = namesOf("data/items", "info>0>items>0>item", data.items);
  expectNames("items", names,
              {"detM1", "Metall_8", "Metall_82", "Metall_83", "MC_gold", "HC_gold", "EC_gold", "SC_gold"});
  // A gift is either an item or one of these four, which are not looked for among the items.
  Names gifts = names;
  gifts.insert({"Gold", "Etherium", "Fuel", "Cash"});
  expectNames("gifts", gifts, {Constants::gifts_names.begin(), Constants::gifts_names.end()});
  expectNames("gifts", gifts, {Constants::wheel_gift_names.begin(), Constants::wheel_gift_names.end()});

  // Called for its check alone: two plants of one name are reported, and the set is dropped.
  namesOf("data/items", "info>0>plants>0>plant", data.plant_descriptions);
  each("data/items", "info>0>plants>0>plant", data.plant_descriptions,
       [&](descr_Plant& plant, const XMLNode& xml) {
         rule(names.contains(plant.det_name), xml, "it makes '" + plant.det_name + "', which is no item");
         // A plant may do without a part to start from; if it names one, that must be an item.
         rule(plant.base_det_name.empty() || names.contains(plant.base_det_name), xml,
              "it needs '" + plant.base_det_name + "', which is no item");
       });
}

// --- research and buildings -------------------------------------------------------------------------

/// All bonuses of a cannon or tower as text.
template <class Target>
std::string bonuses(Target& target) {
  // Prints the fields one after another, so that comparing two texts shows whether an effect has
  // changed any. Fields with 'dded' in their name are passed over, whether the word begins with a
  // capital or not; an effect that shows in them alone counts as none.
  std::string all;
  for (auto* field : TypeInfo::of(keyOf<Target>())->allFields())
    if (std::string_view(field->name).find("dded") == std::string_view::npos)
      all += field->kind->print(field->inside(&target)) + " ";
  return all;
}

TEST_F(ContentData, Techs) {
  auto& techs = data.techs;
  // Gives null for an id outside the list, so that callers can report it instead of reading past
  // the end.
  auto techAt = [&](int id) { return id >= 0 && id < int(techs.size()) ? techs[size_t(id)] : nullptr; };
  int position = 0;
  each("data/techsnbuilds", "info>0>labtechs>0>tech", techs, [&](descr_Techs& tech, const XMLNode& xml) {
    rule(tech.id == position++, xml, "the id must be the position in the document");
    rule(tech.type == 0 || tech.type == 1 || tech.type == 3, xml, "type is 0, 1 or 3");
    // Twins must point at each other: if tech 4 names 5, then 5 must name 4.
    if (tech.has_tween())
      rule(tech.twintech && tech.twintech->twin == tech.id, xml, "its twin must name it as twin, too");
    if (!tech.is_start_line()) {
      auto prior = techAt(tech.tbeforide);
      rule(prior && prior->is_tower_tech() == tech.is_tower_tech(), xml, "tbefore names no tech of its kind");
      // A tower tech may ask for the same exp as the one before, a gun's tech must ask for more:
      // 50 after 50 passes for the tower and fails for a gun.
      if (prior)
        rule(tech.is_tower_tech() ? prior->min_exp <= tech.min_exp : prior->min_exp < tech.min_exp, xml,
             "exp must rise from step to step");
    }
    if (tech.is_tower_tech()) {
      rule(tech.min_lab_level <= topLevel("IndustrialCenter"), xml,
           "the industrial centre never reaches 'build'");
      pi_TowerGlobal& tower = *data.tower;
      // The shared tower is changed in place, so the effects pile up; each is therefore compared
      // with the state right before it, not with an untouched tower.
      for (size_t i = 0; i < tech.effects.size(); ++i) {
        auto before = bonuses(tower);
        tech.addSingleEffect(int(i), nullptr);
        rule(before != bonuses(tower), xml, "the effect '" + tech.effects[i] + "' changes nothing");
      }
      return;
    }

    // The first two letters are the line, and its first model ends in 0: a tech for mc21 is tried
    // out on mc0.
    std::string line = tech.gunline.substr(0, 2);
    auto model = data.getCannonDescriptionFromName(line + "0");
    rule(bool(model), xml, "gun must begin with a line of cannons");
    if (tech.is_big_tech()) {
      rule(bool(data.getCannonDescriptionFromName(tech.gunline)), xml,
           "there is no cannon '" + tech.gunline + "'");
      rule(tech.is_start_line() || data.getItemByName(tech.detail_name), xml,
           "there is no item '" + tech.detail_name + "'");
    }
    // rule() doesn't stop the visit, so a tech without a model is kept out of the loop here.
    for (size_t i = 0; model && i < tech.effects.size(); ++i) {
      // A new gun for each effect, so that it is judged without the bonuses of the others.
      pi_CannonGlobal gun(make<pi_Cannon>(model->id, 1, std::vector<int>()), model);
      auto before = bonuses(gun);
      tech.addSingleEffect(int(i), &gun);
      rule(before != bonuses(gun), xml, "the effect '" + tech.effects[i] + "' changes nothing on its gun");
    }
  });

  // A line is one chain. Small steps are choices of two; where a gun's way parts, both ways look alike.
  auto stepsFrom = [&](const Ptr<descr_Techs>& first) {
    // A step of type 1 at 50 exp and one of type 0 at 80 read '1@50 0@80 ', so equal texts mean
    // the same steps in the same order.
    std::string steps;
    for (auto& tech : data.getTechListByBaseTech(first))
      steps += std::to_string(tech->type) + "@" + toText(tech->min_exp) + " ";
    return steps;
  };
  // A second pass over the techs, for the rules that look along a whole line.
  each("data/techsnbuilds", "info>0>labtechs>0>tech", techs, [&](descr_Techs& tech, const XMLNode& xml) {
    if (tech.type == 1) rule(tech.has_tween(), xml, "a small step needs a twin");
    if (tech.is_big_tech() && tech.twintech)
      rule(stepsFrom(techAt(tech.id)) == stepsFrom(techAt(tech.twin)), xml,
           "the way on must have the same kinds of steps and the same exp as that of its twin");
    if (!tech.hasEffect("Steam")) return;
    auto guns = data.getTechListByBaseTech(techAt(tech.id));
    // The step before this one is checked along with those of the line from here on, since its gun
    // gets the effect as well.
    guns.push_back(techAt(tech.tbeforide));
    for (auto& gun : guns) {
      auto model = gun->is_big_tech() ? data.getCannonDescriptionFromName(gun->gunline) : nullptr;
      // With an energyMax of 10, a Steam of 0.25 gives 10 / 1.25 = 8 shots and passes, while 0.2
      // gives 8.33 and fails. Steps without a gun model count as 0 and pass.
      float shots = model ? model->energyMax / (1 + tech.getEffValue("Steam")) : 0;
      rule(std::abs(shots - std::round(shots)) < 0.001f, xml,
           gun->gunline + " would have its super shot after " + toText(shots) + " shots");
    }
  });

  // Where the code finds lines and single techs.
  const std::pair<const char*, int> starts[] = {{"mc", 0},  {"hc", 18},  {"ec", 36},  {"sc", 54}, {"pc", 84},
                                                {"rc", 96}, {"fc", 114}, {"lc", 126}, {"wc", 138}};
  // Since an id is a position, one more tech in the line of mc, which has 0 to 17, would push the
  // lines after it off these numbers.
  for (auto& [line, id] : starts) {
    auto first = techAt(id);
    EXPECT_TRUE(first && first->is_start_line() && first->gunline == line + std::string("0"))
        << "the techs of " << line << " must begin with id " << id;
  }
  // These ids lie between the starts of sc at 54 and pc at 84, so a longer sc line would shift
  // them, too.
  for (int id : {72, 77, 83})
    EXPECT_TRUE(techAt(id) && techAt(id)->is_tower_tech()) << "tech " << id << " must be one of the tower";
}

TEST_F(ContentData, Buildings) {
  auto names = namesOf("data/techsnbuilds", "info>0>builds>0>room", data.buildings);
  expectNames("buildings", names,
              {"armory", "Storage", "IndustrialCenter", "FuelFactory", "MiddleQuartal", "UpperQuartal",
               "TrainQuartal", "TrainStation", "minorlab_mc", "minorlab_hc", "minorlab_ec", "minorlab_sc",
               "minorlab_rc", "mansion", "hightown", "road", "decor_city_low", "decor_city_low_2",
               "decor_city_low_3"});
  each("data/techsnbuilds", "info>0>builds>0>room", data.buildings,
       [&](descr_Building& building, const XMLNode& xml) {
         for (size_t i = 0; i < building.upgrades.size(); ++i) {
           auto& upgrade = *building.upgrades[i];
           // The element of the same upgrade, so that a complaint points at its own line and not
           // at the room's.
           const XMLNode& level = *xml.first("ups").all("level")[i];
           rule(upgrade.id == int(i) + 2, level,
                "the id must be the level it leads to: " + std::to_string(i + 2));
           // Decorations have their ids checked, but not their prices or demands.
           if (building.isDecor) continue;
           rule(upgrade.user_level <= highestPlayerLevel, level, "no player reaches cplevel");
           // While the centre itself is raised it still has the level before: its upgrade to 3,
           // where i is 1, can ask for 2 at most. For other buildings the centre may have reached
           // its top first.
           int centre = building.name == "IndustrialCenter" ? int(i) + 1 : topLevel("IndustrialCenter");
           rule(upgrade.industrial_zone_level <= centre, level,
                "the industrial centre never has cblevel by then");
           auto& storage = *data.getBuildingDescriptionByName("Storage");
           // The same holds for the storage, which must hold the price of its own upgrade in the
           // room it has so far.
           int storageLevel = building.name == "Storage" ? int(i) + 1 : topLevel("Storage");
           rule(upgrade.price_coal <= storage.getValue2(storageLevel) &&
                    upgrade.price_etherium <= storage.getValue3(storageLevel) &&
                    upgrade.price_blacketherium <= storage.getValue4(storageLevel),
                level, "the storage never holds its price by then");
         }
       });
  // These stand at level 2 in a new game.
  for (auto* name : {"TrainQuartal", "minorlab_mc"})
    EXPECT_GE(topLevel(name), 2) << name << " needs an upgrade";
  EXPECT_FALSE(data.getBuildingDescriptionByName("mansion")->isUpgradable)
      << "the mansion has no record of its own";

  // A new game's stores must fit.
  auto& storage = *data.getBuildingDescriptionByName("Storage");
  // A PlayerInfo made by default has what a new game begins with, and the stores' first values are
  // measured against it.
  PlayerInfo fresh;
  EXPECT_GE(storage.value1, float(fresh.money));
  EXPECT_GE(storage.value2, fresh.resources[0]);
  EXPECT_GE(storage.value3, fresh.resources[1]);
  EXPECT_GE(storage.value4, fresh.resources[2]);
  EXPECT_GE(storage.value5, 2);
  EXPECT_GE(data.getBuildingDescriptionByName("FuelFactory")->value1, fresh.energy);
  // Level 1 is left out: a quarter may stand there without a period.
  for (auto* quarter : {"MiddleQuartal", "UpperQuartal", "TrainQuartal"})
    for (int level = 2; level <= topLevel(quarter); ++level)
      EXPECT_GT(data.getBuildingDescriptionByName(quarter)->getValue2(level), 0)
          << quarter << " needs a period (v2) at level " << level;
}

// --- zones and their levels -------------------------------------------------------------------------

struct ContentMissions : ContentData {
  // rules is given the address of battle, so battle is declared first.
  Main_Battle battle;
  GameControl_battle rules{&battle};
  Names ideas, classes, templates, people = {"abby", "lord",     "nataly",      "elizabeth", "victor",
                                             "vor",  "darklord", "darkgeneral", "darklady"};

  ContentMissions() {
    // No battle scene is loaded here, so the statics and the lists of enemies and cannons are
    // filled by hand before a test reads a wave.
    Main_Battle::self = &battle;
    GameControl_battle::self = &rules;
    battle.enemyDescriptions = data.enemies;
    battle.cannonDescriptions = data.cannonDescriptions;
    for (auto* idea : *document("data/ideas").GetNodeList("ideas>0>idea")) ideas.insert(idea->text("name"));
    for (auto* one : *document("data/templates").GetNodeList("templates>0>template")) {
      // Templates are kept in two ways: by name, as the game asks for some of them, and by class,
      // as the ideas draw them.
      templates.insert(one->text("name"));
      classes.insert(one->text("class"));
    }
  }

  static std::vector<Ptr<wPlatoon>> platoonsOf(const XMLNode& wave) {
    std::vector<Ptr<wPlatoon>> all;
    // Both sides go into one list, for checks that don't care where a platoon comes from.
    auto read = wWave::createFromXML(wave);
    for (auto& assault : read->assaults)
      all.insert(all.end(), assault->platoons.begin(), assault->platoons.end());
    return all;
  }

  void checkLevel(const descr_StoryMission& mission, const XMLNode& xml) {
    std::string name = "data/levels/" + mission.levelname;
    // Ends the check here, since what follows would have nothing to read. rule() returns void, so
    // its call can stand after return.
    if (!Files::exists(Files::content() + "/" + name + ".xml"))
      return rule(false, xml, "there is no level document '" + mission.levelname + "'");
    auto* level = document(name).GetNode("level>0");
    if (!level) return rule(false, document(name), "holds no <level>");
    rule(!level->all("wave").empty(), *level, "needs a wave");
    for (const XMLNode* wave : level->all("wave")) {
      // Emptied before each wave, so that the errors counted below are this wave's own.
      theLog().clear();
      auto read = wWave::createFromXML(*wave);
      rule(theLog().errors() == 0, *wave, Game::errors());
      std::set<std::string> sides;
      for (auto& assault : read->assaults) {
        // insert() is reached for a valid side alone and fails for the second assault from it, so
        // two assaults a wave are the most that pass.
        rule((assault->side == "left" || assault->side == "right") && sides.insert(assault->side).second,
             *wave, "has one assault a side, left or right");
        for (auto& platoon : assault->platoons)
          if (Names{"Boss_Airship", "Boss_Bagger", "Boss_Egg"}.contains(platoon->unit->name))
            rule(assault->side == "right", *wave, platoon->unit->name + " can only come from the right");
      }
      // A wave can be read without an error and still hold nobody.
      rule(read->wavepower > 0, *wave, "nobody comes");
    }
    if (mission.type == 2) checkChallenge(level->first("challengeinfo"));
  }

  void checkChallenge(const XMLNode& xml) {
    LevelChallengeInfo info;
    info.loadFromXml(xml, true);
    rule(info.floors >= 1 && info.floors <= 5, xml, "floors go from 1 to 5");
    std::set<std::pair<int, int>> cells;
    for (auto& gun : info.cannons) {
      // With 3 floors the rows are 2, 3 and 4. Guns stand in columns 0 and 2; column 1 between
      // them is the shaft, so it is refused.
      rule(gun->row >= 2 && gun->row <= info.floors + 1 && (gun->col == 0 || gun->col == 2), xml,
           "a cannon stands outside the tower's cells");
      rule(cells.insert({gun->row, gun->col}).second, xml, "two cannons stand in one cell");
    }
  }
};

/// The briefing and the armory serve demands one by one, so one of them could take the gun that another
/// needs.
void checkGunDemands(const descr_StoryMission& mission, const XMLNode& xml) {
  if (mission.guns_requirements.empty()) return;
  Names lines;
  for (auto& gun : split(mission.guns_requirements, ',')) {
    // The length is tested first, so that gun[2] is read from texts of three letters alone. 'mc2'
    // passes, 'mc5' and 'pc1' don't.
    rule(gun.size() == 3 && commonLines.contains(gun.substr(0, 2)) && gun[2] >= '1' && gun[2] <= '4', xml,
         "gunsreq '" + gun + "' is no common line with a grade");
    // 'mc2,mc3' fails here, since both begin with mc.
    rule(lines.insert(gun.substr(0, 2)).second, xml, "gunsreq asks for two guns of one line");
  }
  rule(lines.size() <= 3, xml, "the briefing shows three demands at most");
}

/// Gems are always taken as the shop lists them, whatever the bonus window shows.
TEST_F(ContentData, ZonesPriceOnlyTheBonusesThatCostGold) {
  each("data/zones", "zones>0>zone", data.zones, [&](descr_Zone& zone, const XMLNode& xml) {
    // The place of a price in the list is the code of its shop item, so bonus has to move on even
    // where the price is 0, which is allowed for any item.
    for (int bonus = 0; int price : zone.bonuses_prices) {
      auto item = data.getShopItemByCode(bonus++);
      rule(price == 0 || (price > 0 && item->pricetype == 0), xml, "bonusprices can't price " + item->name);
    }
  });
}

TEST_F(ContentMissions, Zones) {
  EXPECT_EQ(data.zones.size(), 15u);
  int number = 0;
  Names levels;
  each("data/zones", "zones>0>zone", data.zones, [&](descr_Zone& zone, const XMLNode& xml) {
    // number is raised here, so further down it is the zone's id plus 1.
    rule(zone.zoneNumber == number++, xml, "the id must be the position in the document");
    rule(zone.levelprice <= highestPlayerLevel, xml, "no player reaches levelprice");
    // Measured against a storage at its top level, since the player can build that far before
    // paying.
    rule(float(zone.moneyprice) <= capacity(topLevel("Storage")), xml, "no storage holds moneyprice");
    rule(zone.maxRMpoints >= zone.minRMpoints && zone.minWavepoints > 0, xml,
         "the points of raids don't fit");
    for (auto& line : zone.gun_details)
      rule(commonLines.contains(line), xml, "details: no parts drop for '" + line + "'");
    // Raids take every idea whose name occurs in the text; the endless mode needs it to be a name.
    bool named = std::any_of(ideas.begin(), ideas.end(),
                             [&](auto& idea) { return zone.generator_ideas.find(idea) != idea.npos; });
    // number is one ahead, so 15 is the zone with the id 14. Its text need only contain the name
    // of an idea; the text of the other zones must be exactly one name.
    rule(number == 15 ? named : ideas.contains(zone.generator_ideas), xml,
         "there is no idea '" + zone.generator_ideas + "'");
    for (auto& factory : zone.factories)
      rule(data.getPlantDescriptionByName(factory.plant)->work_time < zone.timeBetweenGenerations, xml,
           factory.plant + " would be raided before it takes a second order");
    rule(zone.trmission_time > 0 && zone.trexpiring_time > zone.trmission_time, xml,
         "an errand must be offered longer than it takes");

    // The raw elements go along by index, so that a complaint names the line of the mission and
    // not that of the zone.
    auto& missions = xml.first("storymissions").all("mission");
    for (size_t i = 0; i < zone.storymissions.size(); ++i) {
      auto& mission = *zone.storymissions[i];
      rule(mission.levelId == int(i), *missions[i], "the id must be the position in the zone");
      rule(people.contains(mission.character), *missions[i], "nobody is called '" + mission.character + "'");
      rule(mission.mission_environment >= 1 && mission.mission_environment <= 9, *missions[i],
           "there is no scene fon" + std::to_string(mission.mission_environment));
      // Random rewards have no lists to check. In the fixed ones gold and coal are words of their
      // own, beside the names of items.
      if (!mission.hasRandomReward)
        for (auto& chest : {mission.nonRandomChest1, mission.nonRandomChest2, mission.nonRandomChest3})
          for (auto& item : split(chest, ','))
            rule(item == "gold" || item == "coal" || data.getItemByName(item), *missions[i],
                 "a chest holds '" + item + "', which is no item");
      checkGunDemands(mission, *missions[i]);
      if (mission.type == 3) continue;  // the endless mode makes its own waves
      // Gathered with the ending, to be compared with the file names below.
      levels.insert(mission.levelname + ".xml");
      checkLevel(mission, *missions[i]);
    }
  });
  EXPECT_GE(data.zones.at(2)->storymissions.size(), 4u)
      << "older profiles are given a fourth mission in zone 2";
  // The other way round: a level document that no mission names is reported as well.
  for (auto& file : Files::list(Files::content() + "/data/levels", ".xml"))
    EXPECT_TRUE(levels.contains(file)) << "no mission plays data/levels/" << file;
}

TEST_F(ContentMissions, LevelsLeaveTheTutorialItsTime) {
  // The battle tutorial speaks so many seconds after a wave has begun, and somebody must still be there.
  struct Moment {
    const char* level;
    size_t wave;
    float seconds;
  };
  constexpr float walk = 6;  // seconds the last ones need to come into view
  for (auto& [level, number, seconds] :
       {Moment{"z0level0", 2, 5}, Moment{"z0level1", 3, 15}, Moment{"z1level0", 5, 20},
        Moment{"z1level1", 6, 15}, Moment{"z2chl3", 1, 15}, Moment{"z3level0", 7, 15},
        Moment{"z4level1", 5, 11}}) {
    auto& waves = document(std::string("data/levels/") + level).first("level").all("wave");
    // The table counts waves from 1; the ASSERT keeps number - 1 inside the list.
    ASSERT_GE(waves.size(), number) << "data/levels/" << level << ".xml needs as many waves";
    float last = 0;
    for (auto& platoon : platoonsOf(*waves[number - 1])) last = std::max(last, platoon->predelay);
    // For z1level0 somebody must still be there 20 seconds into the fifth wave, so its last
    // platoon has to set off at 14 or later: 14 + 6 = 20.
    rule(last + walk >= seconds, *waves[number - 1], "it may be over before the tutorial speaks");
  }
}

TEST_F(ContentMissions, BossesWaitWhereTheMapSaysSo) {
  // Pairs of a zone's id and a position in its story; at() throws if there is no such place.
  for (auto& [zone, level] : {std::pair{5, 1}, {9, 3}, {12, 3}, {14, 15}}) {
    auto& mission = *data.zones.at(size_t(zone))->storymissions.at(size_t(level));
    bool boss = false;
    // One boss in any of the waves is enough.
    for (auto* wave : document("data/levels/" + mission.levelname).first("level").all("wave"))
      for (auto& platoon : platoonsOf(*wave)) boss |= platoon->unit->isBoss;
    EXPECT_TRUE(boss) << "data/levels/" << mission.levelname << ".xml needs a boss";
  }
}

TEST_F(ContentMissions, TheViewTurnsToABossOnlyWhenNobodyElseIsLeft) {
  constexpr float untilTheyAreGone = 600;  // no shot reaches whoever stands beside the view
  for (auto& file : Files::list(Files::content() + "/data/levels", ".xml")) {
    auto& waves = document("data/levels/" + file.substr(0, file.size() - 4)).first("level").all("wave");
    // Begins at 1, as a wave is compared with the one before it. If a wave has movecamera, the
    // assaults of the earlier one need a lifetime of 600 or more.
    for (size_t i = 1; i < waves.size(); ++i)
      for (auto* assault : waves[i - 1]->all("assault"))
        rule(!waves[i]->has("movecamera") || assault->number<float>("lifetime") >= untilTheyAreGone, *assault,
             "the boss may come before its last one is gone");
  }
}

TEST_F(ContentMissions, GeneratorTemplatesAndIdeas) {
  for (auto* one : *document("data/templates").GetNodeList("templates>0>template")) {
    rule(one->number<float>("points") > 0 && one->number("delay", 0.f) >= 0, *one, "points must be above 0");
    for (auto* unit : one->first("units").all("unit")) {
      // The lookup is tested before its name is used, so an unknown unit is reported instead of
      // being read through null.
      auto enemy = data.getEnemyFromName(unit->text("name"));
      rule(enemy && Utilities::getUnitTypeFromName(enemy->name) >= 0, *unit,
           "there is no enemy '" + unit->text("name") + "' to fight");
      rule(unit->number<int>("count") > 0, *unit, "count must be above 0");
    }
  }
  expectNames("templates", templates, {"i101", "i102", "i103", "m103"});
  Names drawn;
  for (auto* idea : *document("data/ideas").GetNodeList("ideas>0>idea")) {
    float sum = 0;
    for (auto* type : idea->first("types").all("type")) {
      sum += type->number<float>("bp");
      rule(classes.contains(type->text("name")), *type,
           "no template is of the class '" + type->text("name") + "'");
      rule(type->number<float>("points") > 0, *type, "points must be above 0");
      drawn.insert(type->text("name"));
    }
    // Shares such as 3.3, 3.3 and 3.4 may miss 10 by a trace when added as floats, hence the
    // tolerance.
    rule(std::abs(sum - 10) < 1e-3f, *idea, "bp must add up to 10");
  }
  // Unknown classes were reported above, so what can still differ here are classes that no idea
  // draws.
  EXPECT_EQ(drawn, classes) << "some templates never come";
}

// --- shop, achievements, errands --------------------------------------------------------------------

TEST_F(ContentData, ShopAndOffers) {
  std::set<int> ids;
  each("data/shopitems", "shopitems>0>item", data.shopDescriptions,
       [&](descr_shopItem& item, const XMLNode& xml) {
         rule(ids.insert(item.id).second, xml, "the id is taken");
         rule(item.pricetype >= 0 && item.pricetype <= 2, xml, "pt is 0, 1 or 2");
         if (item.tab == 4) rule(item.isCannon, xml, "it is sold as a gun, but its id is no gun's");
         if (item.isCannon)
           rule(bool(data.getCannonDescriptionFromName(item.cannonname)), xml,
                "there is no cannon '" + item.cannonname + "'");
         // Price type 2 is real money, which is taken by product id; the other types need none.
         if (item.isCash || item.isAction)
           rule(item.pricetype != 2 || !item.Android1_Code.empty(), xml,
                "it is sold for money and needs a product id (android1)");
       });
  // 13, 33 and 34 may be absent; the others from 0 to 37 must be there.
  for (int id = 0; id <= 37; ++id) {
    bool free = id == 13 || id == 33 || id == 34;
    EXPECT_TRUE(free || ids.contains(id)) << "data/shopitems.xml: the game asks for id " << id;
  }
  auto names = namesOf("data/shopitems", "shopitems>0>item", data.shopDescriptions);
  expectNames("shop items", names,
              {"cash1", "cash4", "cash5", "cash6", "gold1", "etherium1", "shop_fuel1", "storage_add",
               "second_spin", "restart_level"});

  expectNames(
      "offers", namesOf("data/actions", "actions>0>action", data.actions),
      {"starterpack", "gunspack", "ultrapack", "detailaction", "goldaction", "etheraction", "gemsaction"});
  each("data/actions", "actions>0>action", data.actions, [&](descr_Action& offer, const XMLNode& xml) {
    // An offer may do without a shop item, but a name that is given must exist.
    rule(offer.shopitem_name.empty() || names.contains(offer.shopitem_name), xml,
         "there is no shop item '" + offer.shopitem_name + "'");
    rule(!offer.is_action_for_cash() || offer.shopitem(), xml, "it is sold for money and needs a shop item");
    // A bought box is opened by its name, looked for among shop items, offers and items.
    rule(!names.contains(offer.name) && !data.getItemByName(offer.name), xml,
         "a shop item or item has the same name");
  });
}

TEST_F(ContentData, AchievementsAndErrands) {
  using enum Medal::Id;
  // the others are reached at once
  const std::set<int> counted = {HundredsSentHome, ThousandsSentHome, CoalByTrain, BySuperShot,  WeakPoints,
                                 Shocked,          Burning,           BySawCrit,   TanksByMC,    FlyersBySC,
                                 CarsByEC,         SoldiersByHC,      RobotsByRC,  TenByOneBlade};
  // Raised before it is compared, so achievements count from 1 and id ends as their number.
  int id = 0;
  each("data/achievements", "achievements>0>ach", data.achievements,
       [&](descr_Achievement& achievement, const XMLNode& xml) {
         rule(achievement.id == ++id, xml, "the id must be the position in the document, from 1");
         // Two truths are compared, so it fails both ways: for a counted achievement without a
         // goal and for an uncounted one that has a goal.
         rule((achievement.int1max > 0) == counted.contains(achievement.id), xml,
              counted.contains(id) ? "it is counted: intmax must be above 0"
                                   : "it is not counted: intmax must be 0");
       });
  EXPECT_EQ(id, Medal::amount) << "each has its name in gamedata/Medal.hpp";

  std::set<int> easy;
  std::set<int> texts;
  each("data/missions", "missions>0>item", data.trainMissionsTexts,
       [&](descr_MissionText& errand, const XMLNode& xml) {
         rule(texts.insert(errand.id).second, xml, "the id is taken");
         if (errand.difficulty == 0) easy.insert(errand.type);
       });
  // Errands of other difficulties are free to come and go, but types 0, 1 and 2 each need one of
  // difficulty 0.
  for (int type : {0, 1, 2})
    EXPECT_TRUE(easy.contains(type)) << "data/missions.xml: an errand of type " << type
                                     << " with diff 0 is missing";
}

}  // namespace
