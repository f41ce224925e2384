/*
 * Holds what the player owns and changes it: gold, gems, fuel, resources, bonuses, cannons and
 * items. Capacities are looked up from building levels in the current save, so that save and the
 * building descriptions must be loaded before anything is capped. Spending methods check the
 * amount before they take it, except removeCash, which leaves that to its caller, and
 * removeEnergy, which stops at zero. An owned cannon stands in two lists, the saved one here and
 * the live one in GameEnter, and ownCannon and sellCannon change both together.
 */
#include "gamedata/player/PlayerInfo.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"

REGISTER(PlayerInfo)

static constexpr int steamBarrel = 6;  // its bonus id

PlayerInfo::PlayerInfo() {
  self = this;
  // A bonus's position in the array is its id, which the lookups below rely on.
  for (size_t i = 0; i < bonuses.size(); ++i) bonuses[i] = make<sav_Bonus>(int(i), 0, 0);
  // Takes off a tenth, cut to a whole number: a basic health of 1005 would give 1005 - 100 = 905.
  towerHealth = Constants::TOWER_BASIC_HEALTH - float(int(Constants::TOWER_BASIC_HEALTH * 0.1f));
}

// --- capacities -------------------------------------------------------------------------------------

static int storageLevel() { return Saves::curSaves->storage->l; }
float PlayerInfo::energyMax() const {
  return Utilities::fuel_factory_description->getValue1(Saves::curSaves->fuelfactory->l);
}
int PlayerInfo::moneyMax() const { return int(Utilities::storage_description->getValue1(storageLevel())); }
float PlayerInfo::coalMax() const { return Utilities::storage_description->getValue2(storageLevel()); }
float PlayerInfo::ethMax() const { return Utilities::storage_description->getValue3(storageLevel()); }
float PlayerInfo::blackEthMax() const { return Utilities::storage_description->getValue4(storageLevel()); }
int PlayerInfo::warehousecells() const {
  // The extra cells come on top of those of the storage level, so they outlast an upgrade.
  return free_warehouse_cells + int(Utilities::storage_description->getValue5(storageLevel()));
}

// --- gold, gems and fuel ----------------------------------------------------------------------------

void PlayerInfo::addMoney(int amount, bool ignore_max) {
  money += amount;
  if (!ignore_max) money = std::min(money, moneyMax());
  GeneralStatistics::self->currentGold = money;
  upstairs::tellQuests("gatherGold");
}

bool PlayerInfo::removeGold(int amount, bool doQuestEvent) {
  // All or nothing: a refusal changes no gold and tells no quest.
  if (money < amount) return false;
  money -= amount;
  if (doQuestEvent) upstairs::tellQuests("gatherGold");
  GeneralStatistics::self->currentGold = money;
  return true;
}

void PlayerInfo::removeCash(int amount) {
  // Free gems go first: with 30 free and 50 on the card, removing 40 leaves 0 and 40. The total
  // isn't checked here, so the caller must compare it with cashTotal() beforehand, as buyShopItem
  // does.
  int free = std::min(cashFree, amount);
  cashFree -= free;
  cashCard -= amount - free;
}

void PlayerInfo::addEnergy(int enplus, bool ignore_max) {
  energy += float(enplus);
  if (!ignore_max) energy = std::min(energy, energyMax());
}

void PlayerInfo::removeEnergy(int enminus) {
  bool wasFull = energy >= energyMax();
  energy = std::max(energy - float(enminus), 0.f);
  // The time is noted only when fuel drops from full. A removal below that leaves the earlier time
  // alone, as it would otherwise start the count again.
  if (wasFull && energy < energyMax()) Saves::curSaves->lastFuelHarvesting = GameEnter::self->curdate;
  Saves::curSaves->updateTimestamp();
  Saves::save();
}

// --- resources --------------------------------------------------------------------------------------

float PlayerInfo::addResource(int type, float amount, float capacity) {
  // The result is the part that fitted: with 90 held and a capacity of 100, adding 25 leaves 100
  // and returns 10.
  float& held = resources[size_t(type)];
  float before = held;
  held += amount;
  if (held <= capacity) return amount;
  held = capacity;
  return capacity - before;
}

float PlayerInfo::addCoal(float amount, bool ignore_max) {
  // An infinite capacity is never exceeded, so with ignore_max the whole amount is kept and
  // returned.
  float fitted = addResource(0, amount, ignore_max ? std::numeric_limits<float>::infinity() : coalMax());
  upstairs::tellQuests("gatherEtherium");
  return fitted;
}
float PlayerInfo::addEtherium(float amount) { return addResource(1, amount, ethMax()); }
float PlayerInfo::addBlackEtherium(float amount) { return addResource(2, amount, blackEthMax()); }

bool PlayerInfo::removeResource(float amount, int restype, bool doQuestEvent) {
  // at() throws for a type outside the array. If too little is held, nothing is taken.
  float& held = resources.at(size_t(restype));
  if (held < amount) return false;
  held -= amount;
  if (restype == 0 && doQuestEvent) upstairs::tellQuests("gatherEtherium");
  return true;
}

// --- levels -----------------------------------------------------------------------------------------

void PlayerInfo::addExp(float gained) {
  exp += gained;
  // Level 1 looks at entry 0, level 2 at entry 1; level 0 counts as 1. Past the last entry there
  // are no more levels. exp isn't reset, so the thresholds are totals.
  size_t threshold = size_t(std::max(level, 1) - 1);
  if (threshold < Constants::levelsExp.size() && exp >= Constants::levelsExp[threshold]) newLevel();
}

void PlayerInfo::newLevel() {
  ++level;
  // Fills the fuel up, but keeps a surplus above the maximum.
  energy = std::max(energy, energyMax());
  // The level has already been raised, so reaching level 2 gives index 0. The gift tables and
  // nlevelTime share this index, and each needs an entry for every level that can be reached.
  size_t reached = size_t(std::max(level - 2, 0));
  int gold = Constants::levelsMoneyGift[reached], gems = Constants::levelsCashGift[reached];
  addMoney(gold, false);
  addFreeCash(gems);
  if (auto analytics = AnalyticsControl::self) {
    std::string item = "plevel" + std::to_string(level);
    analytics->ReportCensusResourceSource("Gold", float(gold), "Reward", item);
    analytics->ReportCensusResourceSource("Gems", float(gems), "Reward", item);
  }
  upstairs::announceLevel(level);
  auto& statistics = *GeneralStatistics::self;
  statistics.level = level;
  statistics.nlevelTime[reached] = GameEnter::self->curdate - statistics.timeStartedGame;
}

// --- battle bonuses ---------------------------------------------------------------------------------

void PlayerInfo::addBonus(int id, int count) { bonuses.at(size_t(id))->p += count; }

void PlayerInfo::removeBonus(int id, int count) {
  sav_Bonus& bonus = *bonuses.at(size_t(id));
  if (bonus.count() < count) return;
  // f is used up before p: with f 2 and p 3, removing 4 leaves 0 and 1.
  int free = std::min(bonus.f, count);
  bonus.f -= free;
  bonus.p -= count - free;
}

bool PlayerInfo::refillSteamBarrel() {
  constexpr int barrel = Constants::TOWER_BARREL_IN_POINTS;
  // Without a bonus, or with all the tower's barrels full, nothing is used up.
  if (bonuses[steamBarrel]->count() <= 0 || laserCur >= GameEnter::self->tower->laser_barrels() * barrel)
    return false;
  int before = laserCur;
  // Whole division rounds down, so this fills the barrel in use, or a whole new one if none is
  // partly full. If a barrel held 100 points, 250 would become 300, and so would 200.
  laserCur = (laserCur / barrel + 1) * barrel;
  if (AnalyticsControl::self)
    AnalyticsControl::self->ReportCensusResourceSource("SteamLaser", float(laserCur - before), "Shop",
                                                       "bonuswindow");
  removeBonus(steamBarrel, 1);
  Saves::save();
  return true;
}

// --- cannons ----------------------------------------------------------------------------------------

/// The tech that a new cannon of the line brings along.
static std::vector<int> firstTech(const descr_Cannon& model, const std::map<std::string, int>& ofLines) {
  auto found = ofLines.find(model.cannonline);
  // A line that isn't in the map starts without any tech.
  return found == ofLines.end() ? std::vector<int>{} : std::vector{found->second};
}

int PlayerInfo::nextCannonId() const {
  // Starting at 1 makes 2 the lowest id given here; 0 must stay unused because it marks an empty
  // place in tow1cannons. Ids 1, 2 and 5 give 6, so gaps aren't filled.
  int largest = 1;
  for (auto& cannon : cannons) largest = std::max(largest, cannon->id);
  return largest + 1;
}

void PlayerInfo::ownCannon(const Ptr<descr_Cannon>& model, std::vector<int> techs) {
  // The live cannon is made around the same saved record, by which sellCannon later finds it.
  auto saved = cannons.emplace_back(make<pi_Cannon>(model->id, nextCannonId(), std::move(techs)));
  GameEnter::self->cannons.push_back(make<pi_CannonGlobal>(saved, model));
}

void PlayerInfo::addcanons() {
  // Two cannons of model 0 with ids 1 and 2 and tech 0. Only the saved list is filled here.
  for (int id : {1, 2}) cannons.push_back(make<pi_Cannon>(0, id, std::vector{0}));
}

void PlayerInfo::addCannon(const Ptr<descr_Cannon>& can) {
  // Takes no payment and doesn't look for a free cell, so the caller must make room first, as
  // GiftManager does.
  ownCannon(can, firstTech(*can, {{"pc", 84}, {"fc", 114}, {"lc", 126}, {"wc", 138}}));
}

int PlayerInfo::buyCannon(const Ptr<descr_Cannon>& can) {
  // The order must match that of resources: coal, etherium, black etherium. All three are compared
  // before any is taken, so a refusal costs nothing.
  float prices[] = {float(can->price), float(can->priceEth), float(can->priceBEth)};
  for (size_t i = 0; i < 3; ++i)
    if (resources[i] < prices[i]) return TooExpensive;
  if (int(cannons.size()) >= warehousecells()) return NoPlace;
  ownCannon(can, firstTech(*can, {{"mc", 0}, {"sc", 54}, {"ec", 36}, {"hc", 18}, {"pc", 84}, {"rc", 96}}));
  // Can't fail, since each price was checked above.
  for (int i = 0; i < 3; ++i) removeResource(prices[i], i, true);
  GeneralStatistics::self->buyCannonToStats(*can);
  Saves::save();
  return Bought;
}

// Passed by value, so c stays valid even when its entry in the live list is erased.
bool PlayerInfo::sellCannon(Ptr<pi_CannonGlobal> c) {
  // The search goes by the saved record; a cannon that isn't owned changes nothing.
  auto owned = std::find(cannons.begin(), cannons.end(), c->save());
  if (owned == cannons.end()) return false;
  cannons.erase(owned);
  // The next cannon may get the same id: it must not find the old one's research or place in the tower.
  int id = c->save()->id;
  if (auto& research = Saves::curSaves->techwork; research && research->cid == id) research = nullptr;
  std::replace(tow1cannons.begin(), tow1cannons.end(), id, 0);

  if (AnalyticsControl::self) {
    auto& techs = c->getTechs();
    ReportParameters report = {{"name", c->description->name}, {"upgrade", "unknown"}, {"pl_level", level}};
    if (!techs.empty()) report["upgrade"] = techs.back();
    AnalyticsControl::self->ReportCustomEvent("turret_dismantle", report);
  }
  std::erase(GameEnter::self->cannons, c);
  Saves::save();
  return true;
}

// --- items ------------------------------------------------------------------------------------------

using Stacks = std::vector<Ptr<sav_Item>>;

/// True when there was a stack that the piece could go on.
static bool addPiece(Stacks& stacks, const std::string& name) {
  auto stack = findBy(stacks, &sav_Item::name, name);
  if (!stack) return stacks.push_back(make<sav_Item>(name, 1)), false;
  ++stack->count;
  return true;
}

// Takes either the full count or nothing.
static bool takePieces(Stacks& stacks, std::string_view name, int count) {
  auto stack = findBy(stacks, &sav_Item::name, name);
  if (!stack || stack->count < count) return false;
  stack->count -= count;
  // An emptied stack is removed, so a later lookup finds no item instead of one with count 0.
  if (stack->count <= 0) std::erase(stacks, stack);
  return true;
}

void PlayerInfo::addInventoryItem(const descr_Item& item) {
  if (addPiece(inventory, item.name)) upstairs::itemsChanged();
}
Ptr<sav_Item> PlayerInfo::getInventoryItem(std::string_view name) const {
  return findBy(inventory, &sav_Item::name, name);
}
bool PlayerInfo::removeItemFromInventory(std::string_view name, int count) {
  return takePieces(inventory, name, count);
}

int PlayerInfo::calculateInventoryWeight() const {
  int weight = 0;
  for (auto& stack : inventory)
    if (auto item = stack->count > 0 ? GameEnter::self->getItemByName(stack->name) : nullptr)
      weight += item->points;
  return weight;
}

void PlayerInfo::addBigDetail(const descr_Item& item) {
  addPiece(big_details, item.name);
  ++GeneralStatistics::self->unique_details_produced;
}
Ptr<sav_Item> PlayerInfo::getBigDetail(std::string_view name) const {
  return findBy(big_details, &sav_Item::name, name);
}
bool PlayerInfo::removeBigDetail(std::string_view name, int count) {
  if (!takePieces(big_details, name, count)) return false;
  // Counted only after the pieces have really been taken.
  GeneralStatistics::self->unique_details_spent += count;
  return true;
}

// --- shop -------------------------------------------------------------------------------------------

int PlayerInfo::buyShopItem(const descr_shopItem& item, int curprice) {
  if (item.pricetype == 0) {
    // A curprice of -1 stands for the item's own price; another value replaces it, though only for
    // goods sold for gold.
    if (!removeGold(curprice == -1 ? item.price() : curprice, true)) return CantPay;
  } else if (item.pricetype == 1) {
    // removeCash doesn't check the sum, so this must come first.
    if (cashTotal() < item.price()) return CantPay;
    removeCash(item.price());
  } else {
    // Leaves before anything is granted or saved.
    return NotForSale;
  }
  // Reached only once the price is paid. Amounts bought ignore the storage limit, so a full
  // storage doesn't swallow what was paid for.
  if (item.isBonus)
    addBonus(item.id, 1);
  else if (item.isGold)
    addMoney(item.value, true);
  else if (item.isEtherium)
    addCoal(float(item.value), true);
  Saves::save();
  return Granted;
}
