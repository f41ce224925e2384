#pragma once
// One cannon model, as the cannons document describes it. Its id decides its line.
#include <array>

#include "engine/engine.hpp"

class XMLNode;

class descr_Cannon {
 public:
  CLASS(descr_Cannon)
  STATE(int, id) = 0;
  STATE(std::string, name);
  STATE(int, attackMinXML) = 0;
  STATE(int, attackMaxXML) = 0;
  STATE(float, locatorRange) = 0;
  STATE(float, attack_speed) = 0;    ///< seconds between shots
  STATE(uint32_t, attack_type) = 0;  ///< one bit for each line
  STATE(std::string, cannonline);
  STATE(float, fire_angle) = 3;  ///< degrees the barrel may be off its target when it fires
  STATE(float, ammoXML) = 0;
  STATE(float, energyMax) = 0;  ///< steam for a super shot
  STATE(std::string, publicname);
  STATE(int, price) = 0;
  STATE(int, priceEth) = 0;
  STATE(int, priceBEth) = 0;
  STATE(int, pricetype) = 0;
  STATE(int, attackMegaShot) = 0;
  STATE(float, reload_time) = 0;
  STATE(float, ammoBonus) = 0;
  STATE(bool, canMegaShot) = false;
  STATE(float, minAng) = 0;  ///< degrees
  STATE(float, maxAng) = 0;
  STATE(int, base_id_of_cannon_line) = 0;
  STATE(float, dps) = 0;
  STATE(std::vector<float>, dps_by_type);  ///< against infantry, cars, tanks, air, robots, prototypes

  void loadFromXML(const XMLNode&);
  /// What share of its damage each of the six enemy types takes from this line.
  std::array<float, 6> getDamagePercentByTypeFromCannonLine() const;

  bool isMC() const { return cannonline == "mc"; }
  bool isSC() const { return attack_type == 2; }
  bool isEC() const { return attack_type == 4; }
  bool isHC() const { return attack_type == 8; }
  bool isPC() const { return cannonline == "pc"; }
  bool isFC() const { return cannonline == "fc"; }
  bool isRC() const { return cannonline == "rc"; }
  bool isLC() const { return cannonline == "lc"; }
  bool isWC() const { return cannonline == "wc"; }
  bool isRare() const { return isPC() || isFC() || isWC() || isLC(); }

  int cannon_level() const;  ///< grade within its line, 1 to 4

  // What single models are better at than the rest of their line.
  float basic_shock_add() const;
  int basic_rockets_ms() const;  ///< rockets of the super shot
  int basic_chains() const;
  float basic_hc_splradius() const;
};
