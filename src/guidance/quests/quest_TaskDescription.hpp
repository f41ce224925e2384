#pragma once
// One task of a quest. Its kind is the name of the quest event that makes it look again.
#include "engine/engine.hpp"

class XMLNode;
class quest_Description;
class quest_Event;
class sav_QT;

class quest_TaskDescription {
 public:
  enum State { Open, Done };

  std::string type;
  int id = 0;         ///< within its quest: the key of its record and of its text
  std::string name;   ///< a character, building, cannon line, item or "tower"
  std::string value;  ///< the cannon of "addCannon"
  int zone = -1;
  int count = -1;  ///< an amount, a level, a point of the map or a tech, by its kind
  std::string text;

  int state = Open;  ///< can fall back, as when the gold has been spent
  Ref<quest_Description> quest;
  bool doesNeedSave = false;  ///< the profile can't tell how far it is, so it keeps a record
  Ptr<sav_QT> save;

  void loadFromXML(const XMLNode&);
  static bool isKnownKind(std::string_view type);
  std::string textId() const;

  // Both store in `state` whether it is done, and return it.
  bool updateState(const quest_Event&);
  bool initializingCheck();  ///< without an event

  /// Opens its story point, and has the map glide there when it is next shown.
  void openTaskDependants() const;

  // --- tasks that ask for gold or for etherium (resource 0)
  bool gathersGold() const { return type == "gatherGold"; }
  bool gathers() const { return gathersGold() || type == "gatherEtherium"; }
  float held() const;  ///< what the player has of it
  bool isReserved() const { return gathers() && isSettled(); }
  /// Take the amount now, which settles the task for good; false when nothing was taken.
  bool reserveGold();
  bool reserveCoal();
  bool takeAmount() const;
  void reportSpending() const;

 private:
  struct Kind;
  static const Kind* kindNamed(std::string_view type);

  bool checkGatherGold(const quest_Event&);
  bool checkGatherEtherium(const quest_Event&);
  bool checkUpgradeBuilding(const quest_Event&);
  bool checkFinishTechExp(const quest_Event&);
  bool checkFinishTech(const quest_Event&);
  bool checkBattleMission(const quest_Event&);
  bool checkRandomMission(const quest_Event&);
  bool checkLiberateRandomPoint(const quest_Event&);
  bool checkTrainMission(const quest_Event&);
  bool checkAddCannon(const quest_Event&);
  bool checkGetUniqueDetail(const quest_Event&);
  bool checkEnterZone(const quest_Event&);

  bool checkFirstRebuiltGun();
  bool isGathered() const { return isSettled() || held() > float(count); }
  bool isSettled() const;  // its record says that it is done
  bool reserve();
  bool advance(int by);
  bool advanceAndSave(int by);
};
