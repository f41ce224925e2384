#pragma once
// One step of research: a big tech turns a cannon into another model, a cannon tech improves one cannon, a
// tower tech improves the tower.
#include "engine/engine.hpp"

class XMLNode;
class descr_Item;
class pi_Cannon;
class pi_CannonGlobal;

class descr_Techs : public Alive {
 public:
  CLASS(descr_Techs)
  STATE(int, type) = 0;  ///< 0 big tech, 1 cannon tech, 3 tower tech
  STATE(int, id) = 0;    ///< also its position in the list of techs
  STATE(std::string,
        gunline);  ///< a cannon model of its line; of a big tech the model that the cannon becomes
  STATE(int, price) = 0;
  STATE(double, time) = 0;  ///< seconds
  STATE(std::string, icon);
  STATE(Ref<descr_Techs>, tech_before);
  STATE(std::vector<std::string>, effects);
  STATE(std::vector<float>, effvalues);  ///< one for each effect
  STATE(Ptr<descr_Item>, item);
  STATE(int, count) = 0;
  STATE(std::string, name);
  STATE(std::string, description);
  STATE(int, tbeforide) = -1;
  STATE(int, buildingid) = 0;  ///< position among the minor laboratories; 100 is the industrial centre
  STATE(int, min_lab_level) = 0;
  STATE(int, twin) = -1;  ///< the other choice of the same step: a cannon takes only one of them
  STATE(Ref<descr_Techs>, twintech);
  STATE(float, min_exp) = 0;
  STATE(bool, wasResearched) = false;
  STATE(std::string, detail_name);  ///< the item that the research uses up
  STATE(int, detail_count) = 1;
  STATE(float, power) = 0;

  void loadFromXML(const XMLNode&);
  /// Finds prior tech and twin; all techs must have been read.
  void initialize();

  Ref<descr_Techs> getTwin() const { return twintech; }
  Ref<descr_Techs> getPriorTech() const { return tech_before; }
  bool is_tower_tech() const { return type == 3; }
  bool is_big_tech() const { return type == 0; }
  bool is_start_line() const { return tbeforide == -1; }
  bool has_tween() const { return twin != -1; }

  bool hasEffect(std::string_view effect) const;
  float getEffValue(std::string_view effect) const;
  /// Adds all effects to the cannon, or to the tower when there is none, and notes the tech there as added.
  void applyEffect(pi_CannonGlobal*) const;
  void addSingleEffect(int position, pi_CannonGlobal*) const;

  // Whether the step may be researched now.
  bool checkBuildingLock() const;
  bool checkTowerResearchLock() const;
  bool checkResearchLock(const pi_CannonGlobal&, bool debug = false) const;
  bool checkResearchLock(const pi_Cannon&, bool debug = false) const;
};
