#pragma once
// The player: level, stores, gems, bonuses, cannons and items, with the rules that every change of them
// follows.
#include "gamedata/player/pi_Cannon.hpp"
#include "gamedata/saves/sav_records.hpp"

class descr_Item;
class descr_shopItem;

class PlayerInfo : public Alive {
 public:
  CLASS(PlayerInfo)
  using Bonuses = std::array<Ptr<sav_Bonus>, 7>;
  STATIC(Ref<PlayerInfo>, self);  ///< that of the current profile

  FIELD(float, energy) = 50;  ///< fuel
  FIELD(int, level) = 1;
  FIELD(float, exp) = 1;  ///< since the start of the game
  FIELD(float, expNextLevel) = 100;
  FIELD(int, money) = 5000;  ///< gold
  /// Coal, which the player knows as etherium; then two keepsakes that nothing uses, "etherium" among them.
  FIELD(Floats<3>, resources) = {300, 50, 5};
  FIELD(int, cashFree) = 20;  ///< gems given
  FIELD(int, cashCard) = 0;   ///< gems bought
  FIELD(Bonuses, bonuses);    ///< by bonus id
  FIELD(Flags<3>, permament_selected) = {true, true, true};
  FIELD(int, laserMax) = 200;
  FIELD(int, laserCur) = 0;  ///< steam the tower carries from battle to battle
  FIELD(float, towerHealth) = 0;
  FIELD(std::vector<int>, towerTechs);  ///< in the order of research
  FIELD(float, curTowerExp) = 0;
  FIELD(std::vector<Ptr<pi_Cannon>>, cannons);
  FIELD(Ints<10>, tow1cannons) = {};     ///< unique id of the cannon in each cell of the tower, or 0
  FIELD(int, free_warehouse_cells) = 0;  ///< cannon places beyond those of the storage
  FIELD(std::vector<Ptr<sav_Item>>, big_details);
  FIELD(std::vector<Ptr<sav_Item>>, inventory);

  /// A new player, who becomes the current one.
  PlayerInfo();

  // --- capacities by the levels of the city's buildings
  float energyMax() const;
  int moneyMax() const;
  float coalMax() const;
  float ethMax() const;
  float blackEthMax() const;
  int warehousecells() const;
  int cashTotal() const { return cashFree + cashCard; }
  bool isCoalFull() const { return resources[0] >= coalMax(); }
  bool isEtheriumFull() const { return resources[1] >= ethMax(); }
  bool isBEtheriumFull() const { return resources[2] >= blackEthMax(); }

  // --- gold, gems and fuel. Gold beyond the capacity is cut unless told otherwise, fuel likewise.
  void addMoney(int amount, bool ignore_max);
  bool removeGold(int amount, bool doQuestEvent);
  bool playerHasEnoughMoney(int price) const { return money >= price; }
  void addFreeCash(int amount) { cashFree += amount; }
  void addPaidCash(int amount) { cashCard += amount; }
  void removeCash(int amount);  ///< free gems first; callers have compared `cashTotal`
  void addEnergy(int enplus, bool ignore_max);
  void removeEnergy(int enminus);

  // --- resources; adding returns what fitted
  float addCoal(float amount, bool ignore_max);
  float addEtherium(float amount);
  float addBlackEtherium(float amount);
  bool removeResource(float amount, int restype, bool doQuestEvent);

  void addExp(float gained);

  // --- battle bonuses
  void addBonus(int id, int count);
  void removeBonus(int id, int count);  ///< free ones first; nothing when too few are held
  /// Spends a steam barrel to fill the tower's steam up to the next full barrel.
  bool refillSteamBarrel();

  // --- cannons
  void addcanons();                          ///< those of a new game
  void addCannon(const Ptr<descr_Cannon>&);  ///< a gift
  enum Purchase { TooExpensive, NoPlace, Bought };
  int buyCannon(const Ptr<descr_Cannon>&);
  bool sellCannon(Ptr<pi_CannonGlobal>);

  // --- items
  void addInventoryItem(const descr_Item&);
  Ptr<sav_Item> getInventoryItem(std::string_view name) const;
  bool removeItemFromInventory(std::string_view name, int count);
  int calculateInventoryWeight() const;  ///< each kind of item counts once
  void addBigDetail(const descr_Item&);
  Ptr<sav_Item> getBigDetail(std::string_view name) const;
  bool removeBigDetail(std::string_view name, int count);

  enum ShopPurchase { CantPay, Granted, NotForSale };
  /// Pays in gold (`curprice`, or the item's price for -1) or gems, and grants bonuses, gold and coal. Other
  /// things are the shop's to hand over.
  int buyShopItem(const descr_shopItem&, int curprice = -1);

 private:
  void newLevel();
  float addResource(int type, float amount, float capacity);
  void ownCannon(const Ptr<descr_Cannon>&, std::vector<int> techs);
  int nextCannonId() const;
};
