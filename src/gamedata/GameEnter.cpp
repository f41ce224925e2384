/*
 * Fills the lists of game data from their documents and answers look-ups in them. The start has
 * two stages: initEnter sets the clock, loads the saves and takes what the first scene carries,
 * and initializeXmlData follows only if the city is loaded. In that second stage the descriptions
 * come first, then the player's info, then the cannons that join the two, and last the tech
 * bonuses. All of it hangs on the one object behind `self`, whose update renews the clock and
 * drives the saves.
 */
#include "gamedata/GameEnter.hpp"

#include "gamedata/Constants.hpp"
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
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/start/VeryFirstScene.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"

REGISTER(GameEnter)

using upstairs::cityDocument;
using upstairs::Document;

// --- start-up ---------------------------------------------------------------------------------------

void GameEnter::initialize(bool getStringsFromFirstScene) {
  if (initialized) return;
  // `self` only points to what this holds. It is set before initEnter, so whatever that calls can
  // already reach the object, and `initialized` goes up last: if initEnter throws, the next call
  // starts over with a new object.
  static std::unique_ptr<GameEnter> instance;  // lives as long as the program
  instance = std::make_unique<GameEnter>();
  self = instance.get();
  self->initEnter(getStringsFromFirstScene);
  initialized = true;
}

void GameEnter::initEnter(bool getStringsFromFirstScene) {
  random_precalculator.generate();
  // The clock is set before anything is loaded, so there is a valid time before the first update.
  curdate = startcurrentsession = getCurrentTimeStamp();
  if (!Saves::loaded) Saves::load();

  // May be null even when the first scene is asked for. Then the texts start from an empty asset,
  // and shop and offers are left to the city's documents below.
  auto first = getStringsFromFirstScene ? VeryFirstScene::self : nullptr;
  if (first) prepareAchievements(first->achievements);
  localization_control = make<LocalizationControl>(first ? first->strings : TextAsset());
  if (first) {
    prepareShopItems(first->shopitems);
    prepareActions(first->actionsasset);
  }
  if (upstairs::isCityLoaded()) {
    initializeXmlData();
    // The city's shop and offers only stand in: lists already filled from the first scene are
    // kept.
    if (shopDescriptions.empty()) prepareShopItems(cityDocument(Document::Shop));
    if (actions.empty()) prepareActions(cityDocument(Document::Offers));
  }
}

// The order matters. createGlobalCannons needs both the cannon descriptions and the player's saved
// cannons, and reCalculateTechBonuses needs those cannons, the tower and the techs. The flag goes
// up at the very end, so a load broken off by an exception can be repeated.
void GameEnter::initializeXmlData() {
  if (initialized_xmldata) return;
  prepareEnemyDescriptions();
  prepareZones();
  prepareItems();
  prepareCannons();
  prepareMissionsTexts();
  traincontrol = make<TrainCharacterControl>();
  tower = make<pi_TowerGlobal>();
  prepareTechs();
  prepareBuildings();
  Utilities::loadBuildings();
  Saves::curSaves->loadPlayerInfo();
  questcontrol = make<QuestControl>();
  questcontrol->prepareQuests();
  questcontrol->prepareDialogs();
  questcontrol->checkAfterLoadingQuests();
  createGlobalCannons();
  reCalculateTechBonuses();
  if (LocalizationControl::self)
    LocalizationControl::self->setNewLanguage(LocalizationControl::LANGUAGE_FROM_PREFS);
  initialized_xmldata = true;
}

// Only lowers flags: the lists, cannons and tower stay until the next load replaces them.
// `initialized` isn't touched, so initialize still returns at once, and the new load has to come
// through initializeXmlData.
void GameEnter::deInitialize() {
  initialized_xmldata = FIRST_UPDATE_ACHIEVED = QuestControl::isQuestZ1Q2Finished = false;
}

// --- documents --------------------------------------------------------------------------------------

template <class Record>
static void read(std::vector<Ptr<Record>>& records, const TextAsset& document, std::string_view path) {
  // Emptied before the attempt, so a document that can't be parsed leaves an empty list and not
  // the records of an earlier load.
  records.clear();
  world().attempt("data", [&] { records = readRecords<Record>(XMLParser().Parse(document), path); });
}

void GameEnter::prepareEnemyDescriptions() {
  read(enemies, cityDocument(Document::Enemies), "enemies>0>enemy");
}
void GameEnter::prepareZones() { read(zones, cityDocument(Document::Zones), "zones>0>zone"); }
// Items and plants share one document, which is parsed once for each list.
void GameEnter::prepareItems() {
  read(items, cityDocument(Document::Items), "info>0>items>0>item");
  read(plant_descriptions, cityDocument(Document::Items), "info>0>plants>0>plant");
}
void GameEnter::prepareCannons() {
  read(cannonDescriptions, cityDocument(Document::Cannons), "cannons>0>cannon");
}
void GameEnter::prepareMissionsTexts() {
  read(trainMissionsTexts, cityDocument(Document::Errands), "missions>0>item");
}
void GameEnter::prepareTechs() {
  read(techs, cityDocument(Document::TechsAndBuildings), "info>0>labtechs>0>tech");
  // A second pass, so that each tech is initialized when the whole list is already in place.
  for (auto& tech : techs) tech->initialize();
}
void GameEnter::prepareBuildings() {
  read(buildings, cityDocument(Document::TechsAndBuildings), "info>0>builds>0>room");
}
// A document without a name stands for none, and the city's own is read instead.
void GameEnter::prepareAchievements(const TextAsset& document) {
  read(achievements, document.name.empty() ? cityDocument(Document::Achievements) : document,
       "achievements>0>ach");
  // Too many records are only reported: they stay in the list, and look-ups still find them.
  if (int(achievements.size()) > Medal::amount)
    logError("achievements.xml: medal " + toText(Medal::End) +
             " has no name in gamedata/Medal.hpp, so it can't be earned");
}
void GameEnter::prepareShopItems(const TextAsset& document) {
  read(shopDescriptions, document, "shopitems>0>item");
}
void GameEnter::prepareActions(const TextAsset& document) { read(actions, document, "actions>0>action"); }

// --- the player's cannons and tower -----------------------------------------------------------------

void GameEnter::createGlobalCannons() {
  cannons.clear();
  for (auto& saved : PlayerInfo::self->cannons)
    if (auto model = getCannonDescriptionFromId(saved->cannonID))
      cannons.push_back(make<pi_CannonGlobal>(saved, model));
    else
      logError("the player's cannon " + std::to_string(saved->id) + " is of an unknown model");
}

// Applies the researched techs that aren't yet among the added ones. With 3 and 7 researched and 3
// added, only 7 is looked up, and it takes effect only if its type fits: 1 for a cannon, 3 for the
// tower. An unknown id is logged and passed over. The list of added ids is only read here, not
// extended.
void GameEnter::reCalculateTechBonuses() {
  auto apply = [&](const std::vector<int>& researched, const std::vector<int>& added, int type,
                   pi_CannonGlobal* cannon) {
    for (int id : researched) {
      if (std::find(added.begin(), added.end(), id) != added.end()) continue;
      auto tech = getTechById(id);
      if (!tech)
        theLog().writeOnce("the player has researched tech " + std::to_string(id) + ", which is unknown");
      if (tech && tech->type == type) tech->applyEffect(cannon);
    }
  };
  for (auto& cannon : cannons) apply(cannon->getTechs(), cannon->added_bonuses, 1, cannon.get());
  // Tower techs belong to no cannon, hence the null.
  apply(PlayerInfo::self->towerTechs, tower->addedBonuses, 3, nullptr);
}

// --- the clock --------------------------------------------------------------------------------------

void GameEnter::update() {
  curdate = getCurrentTimeStamp();
  // The number of whole days in the time stamp: 172900 seconds give day 2.
  curdate_day = std::floor(curdate / 86400);
  if (Saves::curSaves) Saves::curSaves->update();
  // Keeps the flag up until the counter has gathered one second of frames. The counter isn't set
  // back here, so if it still stands at 1 when the flag is raised again, the flag falls at the
  // next update.
  if (auto texts = localization_control; texts && texts->localization_updated) {
    texts->loccounter += world().dt;
    if (texts->loccounter >= 1) texts->localization_updated = false;
  }
}

// The table begins with level 2, hence the 2 taken off. At level 1 the present level gives 0 and
// the next one 100, the first entry. At level 19 the present one gives 50000, the last entry, and
// the next one -1, which means there is none.
float GameEnter::getLevelExp(bool curlevel) const {
  int index = PlayerInfo::self->level + (curlevel ? 0 : 1) - 2;
  if (index < 0) return 0;
  return size_t(index) < Constants::levelsExp.size() ? Constants::levelsExp[size_t(index)] : -1;
}

bool GameEnter::isGameFinished() const { return Saves::curSaves && Saves::curSaves->game_finished; }

// --- look-ups ---------------------------------------------------------------------------------------

template <class T, class Fits>
static Ptr<T> firstThat(const std::vector<Ptr<T>>& list, Fits&& fits) {
  auto found = std::find_if(list.begin(), list.end(), fits);
  return found == list.end() ? nullptr : *found;
}

Ptr<descr_Cannon> GameEnter::getCannonDescriptionFromId(int id) const {
  return findBy(cannonDescriptions, &descr_Cannon::id, id);
}
Ptr<descr_Cannon> GameEnter::getCannonDescriptionFromName(std::string_view name) const {
  return findBy(cannonDescriptions, &descr_Cannon::name, name);
}
Ptr<descr_Enemy> GameEnter::getEnemyFromName(std::string_view nm) const {
  return findBy(enemies, &descr_Enemy::name, nm);
}
Ptr<descr_Enemy> GameEnter::getEnemyFromId(int nm) const { return findBy(enemies, &descr_Enemy::id, nm); }
Ptr<descr_Item> GameEnter::getItemByName(std::string_view name) const {
  return findBy(items, &descr_Item::name, name);
}
Ptr<descr_Building> GameEnter::getBuildingDescriptionByName(std::string_view name) const {
  return findBy(buildings, &descr_Building::name, name);
}
Ptr<descr_Plant> GameEnter::getPlantDescriptionByName(std::string_view name) const {
  return findBy(plant_descriptions, &descr_Plant::name, name);
}
Ptr<descr_Plant> GameEnter::getPlantDescriptionByDetailName(std::string_view name) const {
  return findBy(plant_descriptions, &descr_Plant::det_name, name);
}
Ptr<descr_MissionText> GameEnter::getMissionTextById(int id) const {
  return findBy(trainMissionsTexts, &descr_MissionText::id, id);
}
Ptr<descr_shopItem> GameEnter::getShopItemByCode(int id) const {
  return findBy(shopDescriptions, &descr_shopItem::id, id);
}
Ptr<descr_shopItem> GameEnter::getShopItemByName(std::string_view nm) const {
  return findBy(shopDescriptions, &descr_shopItem::name, nm);
}
// Compares only the product id the item has at present; getShopItemHavingId leaves the question to
// the item's hasProductId.
Ptr<descr_shopItem> GameEnter::getShopItemByShopId(std::string_view shopid) const {
  return firstThat(shopDescriptions, [&](auto& item) { return item->current_shop_product_id() == shopid; });
}
Ptr<descr_shopItem> GameEnter::getShopItemHavingId(std::string_view shopid) const {
  return firstThat(shopDescriptions, [&](auto& item) { return item->hasProductId(shopid); });
}
// Works on a copy of the list, so the shop's own list stays whole. The order is kept, and the
// records are the same ones.
std::vector<Ptr<descr_shopItem>> GameEnter::getListOfShopItemsByTab(int tab) const {
  auto found = shopDescriptions;
  std::erase_if(found, [&](auto& item) { return item->tab != tab; });
  return found;
}
Ptr<descr_Action> GameEnter::getActionByName(std::string_view nm) const {
  return findBy(actions, &descr_Action::name, nm);
}
Ptr<descr_Action> GameEnter::getActionByShopId(std::string_view shopid) const {
  return firstThat(actions, [&](auto& action) {
    auto item = action->shopitem();
    // An offer without a shop item is passed over.
    return item && item->current_shop_product_id() == shopid;
  });
}
Ptr<descr_Achievement> GameEnter::getAchievementByStoreId(std::string_view id) const {
  return firstThat(achievements, [&](auto& achievement) { return achievement->current_store_id() == id; });
}
// The id is the place in the document, counted from 1, and the record's own fields aren't
// consulted: 1 gives the first record, while 0 or a number past the end gives null. Reordering the
// document therefore changes what an id means.
Ptr<descr_Achievement> GameEnter::getAchievementById(int id) const {
  return id >= 1 && id <= int(achievements.size()) ? achievements[size_t(id - 1)] : nullptr;
}
// Goes by the id of the saved cannon, not by its model's `cannonID`.
Ptr<pi_CannonGlobal> GameEnter::getSaveCannonById(int id) const {
  return firstThat(cannons, [&](auto& cannon) { return cannon->save()->id == id; });
}
Ptr<sav_Bonus> GameEnter::getBonusByCode(int id) const {
  for (auto& bonus : PlayerInfo::self->bonuses)
    if (bonus->id == id) return bonus;
  return nullptr;
}

Ref<zn_Building> GameEnter::getBuildingByBuildingId(int buildingid) const {
  return upstairs::buildingById(buildingid);
}

// --- techs ------------------------------------------------------------------------------------------

Ptr<descr_Techs> GameEnter::getTechById(int id) const {
  // A short cut for a tech that stands at the index equal to its id; otherwise the list is
  // searched. A negative id turns into a huge size_t, fails the bound and goes to the search too.
  if (size_t(id) < techs.size() && techs[size_t(id)]->id == id) return techs[size_t(id)];
  return findBy(techs, &descr_Techs::id, id);
}

// The start of a line is passed over even if its detail name matches.
Ptr<descr_Techs> GameEnter::getTechByDetailName(std::string_view detname) const {
  return firstThat(techs, [&](auto& tech) { return tech->detail_name == detname && !tech->is_start_line(); });
}

// Gathers the first two characters of each gunline, without tower techs, in the order they first
// appear. Once filled, the list is kept, even when the techs are read again.
const std::vector<std::string>& GameEnter::getTechLines() {
  if (!lines_of_techs.empty()) return lines_of_techs;
  for (auto& tech : techs) {
    std::string line = tech->gunline.substr(0, 2);
    bool known = std::find(lines_of_techs.begin(), lines_of_techs.end(), line) != lines_of_techs.end();
    if (!tech->is_tower_tech() && !known) lines_of_techs.push_back(line);
  }
  return lines_of_techs;
}

std::vector<Ptr<descr_Techs>> GameEnter::getTechListByLine(std::string_view line) const {
  auto list = techs;
  std::erase_if(list, [&](auto& tech) {
    // The text may stand anywhere in the gunline, not just at its beginning.
    return tech->is_tower_tech() || tech->gunline.find(line) == std::string::npos;
  });
  auto first = std::find_if(list.begin(), list.end(), [](auto& tech) { return tech->is_start_line(); });
  // Moves the start of the line to the front and keeps the order of the others: A, B, start, C
  // becomes start, A, B, C.
  if (first != list.end()) std::rotate(list.begin(), first, first + 1);
  return list;
}

// Follows the chain in one pass over `techs`, so a tech is found only if it stands after its
// predecessor there. `basetech` must not be null, and its own twin isn't added. From base 5, tech
// 6 with twin 7 gives 5, 6, 7; tech 8 that names 7 as its predecessor still joins, through
// afterTwin.
std::vector<Ptr<descr_Techs>> GameEnter::getTechListByBaseTech(const Ptr<descr_Techs>& basetech) const {
  std::vector<Ptr<descr_Techs>> chain = {basetech};
  auto current = basetech;
  for (auto& tech : techs) {
    if (tech->is_tower_tech()) continue;
    bool afterTwin = !current->is_big_tech() && current->has_tween() && tech->tbeforide == current->twin;
    if (tech->tbeforide != current->id && !afterTwin) continue;
    chain.push_back(tech);
    if (auto twin = getTechById(tech->twin)) chain.push_back(twin);
    // Only the tech becomes current, not its twin. A twin that names the same predecessor no
    // longer matches when its turn comes, and so isn't added twice.
    current = tech;
  }
  return chain;
}
