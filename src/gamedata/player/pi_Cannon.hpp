#pragma once
// A cannon of the player: its saved record, and the cannon that battles and windows read.
#include "engine/engine.hpp"

class descr_Cannon;
class descr_Item;
class descr_Techs;
class rewardChestDescriptor;

/// The saved cannon.
class pi_Cannon {
 public:
  CLASS(pi_Cannon)
  FIELD(bool, isDamaged) = false;
  FIELD(int, cannonID) = 0;           ///< its model
  FIELD(int, id) = 0;                 ///< unique among the player's cannons, never 0
  FIELD(std::vector<int>, upgrades);  ///< researched techs, in their order
  FIELD(int, exp) = 0;

  pi_Cannon() = default;
  pi_Cannon(int model, int unique, std::vector<int> techs)
      : cannonID(model), id(unique), upgrades(std::move(techs)) {}
};

/// The saved cannon joined with its model and the effects of its techs.
class pi_CannonGlobal {
 public:
  CLASS(pi_CannonGlobal)
  STATE(Ptr<descr_Cannon>, description);
  STATE(std::vector<int>, added_bonuses);  ///< techs whose effects are in the fields below
  STATE(int, attackMinBonus) = 0;
  STATE(int, attackMaxBonus) = 0;
  STATE(float, ammoBonus) = 0;
  STATE(float, steamBonus) = 0;
  STATE(float, attack_speed_bonus) = 0;
  STATE(float, locator_range_bonus) = 0;
  STATE(float, reload_time_bonus) = 0;
  // By line: machine, heavy, electro and saw guns, plasma ("lc") and meteo guns.
  STATE(float, MCSSTimeBonus) = 0;
  STATE(float, SSFireBonus) = 0;
  STATE(float, HCArmorDamageBonus) = 0;
  STATE(float, HCSplashDamageBonus) = 0;
  STATE(float, HCSPlashRadiusBonus) = 0;
  STATE(float, HCSSRadiusBonus) = 0;
  STATE(float, ECShockBonus) = 0;
  STATE(float, ECChainsBonus) = 0;
  STATE(float, SCCritBonus) = 0;
  STATE(float, SCSSDamageBonus) = 0;
  STATE(float, LCSplashDamageBonus) = 0;
  STATE(float, LCSSDamageBonus) = 0;
  STATE(float, WCShockBonus) = 0;
  STATE(float, WCSplashDamageBonus) = 0;

  pi_CannonGlobal(Ptr<pi_Cannon> saved, Ptr<descr_Cannon> model);

  const Ptr<pi_Cannon>& save() const { return _save; }
  int experience() const { return _save->exp; }
  void setExperience(int exp) { _save->exp = exp; }

  const std::string& cannonline() const;
  int attack() const;  ///< a new draw of the damage
  int attackMinFull() const;
  int attackMaxFull() const;
  int attackMin() const;
  int attackMax() const;
  int megaShotDamage() const;
  float ammo() const;
  float attack_speed_full() const;
  float attack_speed() const;
  float locator_range_full() const;
  float locator_range() const;
  float steamfull() const;  ///< steam that a super shot needs
  float steam_add() const { return steamBonus + 1; }
  float energyMax() const;
  float reload_time() const;
  int numberOfChains() const;
  float hc_splash_radius() const;
  float lc_splash_radius() const;
  float shock_chance() const;
  int ms_rocket_count() const;

  bool isMachinegun() const { return isModel(0, 5); }
  bool isSawgun() const { return isModel(6, 11); }
  bool isElectrogun() const { return isModel(12, 17); }
  bool isHeavygun() const { return isModel(18, 23); }
  bool isPlasmaGun() const;
  bool isRocketGun() const;
  bool isMeteoGun() const;
  bool isZenitkaGun() const;

  bool isTechResearched(int tech) const;
  std::vector<int>& getTechs() const { return _save->upgrades; }
  float getCannonPower() const;
  /// Becomes the model that the tech names. Its techs stay.
  void setNewBigTech(const descr_Techs&);

  /// What taking it apart yields: a chest of coal and one of scrap.
  std::vector<Ptr<rewardChestDescriptor>> getDisassemblingResult() const;
  /// Scrap worth half its experience.
  std::vector<Ptr<descr_Item>> generateItemsForDisassembling() const;

 private:
  bool isModel(int first, int last) const;

  Ptr<pi_Cannon> _save;
};

/// The armory's order: higher grades first, then more experience.
class pi_CannonComparable {
 public:
  Ptr<pi_CannonGlobal> cannon;

  explicit pi_CannonComparable(Ptr<pi_CannonGlobal> pc) : cannon(std::move(pc)) {}
  int CompareTo(const pi_CannonComparable&) const;
  bool operator<(const pi_CannonComparable& other) const { return CompareTo(other) < 0; }
};
