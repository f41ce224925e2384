#pragma once
// All that the game data tell the rooms above them, and ask of them. Each verb bears it when its room is not
// there, as in the menu or in a battle.
#include "engine/engine.hpp"

class descr_Building;
class descr_Cannon;
class descr_Techs;
class pi_CannonGlobal;
class zn_Building;

namespace upstairs {

// --- documents
bool isCityLoaded();
enum class Document {
  Enemies,
  Zones,
  Items,
  Cannons,
  Errands,
  TechsAndBuildings,
  Achievements,
  Quests,
  Dialogs,
  Shop,
  Offers
};
const TextAsset& cityDocument(Document);
Ptr<descr_Cannon> battleCannonNamed(const std::string& name);  ///< a battle reads the cannons for itself

// --- quests and tutorial
void tellQuests(const char* event, std::string name = "", int result = 0);
bool isQuestFinished(std::string_view name);
bool isQuestActive(std::string_view name);
void tellTutorial(const char* event, std::string value, int count = 0);

// --- windows
void announceLevel(int level);
void itemsChanged();
void offersChanged();
/// The top bar keeps showing the old amount until the window that shows the chest releases it.
void freezeGoldCounter();
void freezeCoalCounter();
void fuelWorkFinished();
void researchFinished(const Ptr<descr_Techs>&, const Ptr<pi_CannonGlobal>&);
void gunPlacesChanged();
void refreshWindows();  ///< some work has ended, and its record is gone
void showGunArriving(const Ptr<descr_Cannon>&);

// --- the city's buildings
bool hasBuildings();
Ref<zn_Building> buildingById(int buildingid);
bool buildingHas(int buildingid, int level);
bool industrialCentreHas(int level);
Ptr<descr_Building> describeBuilding(std::string_view name);
void showBuildingYard(std::string_view name);
void buildingFinished(std::string_view name, int level);
bool isCityFullyUpgraded();

// --- the map
/// How many seconds the errand takes that a zone offers; nothing without an offer or a map.
std::optional<double> errandTime(int zone);
void errandReturned(int zone);

}  // namespace upstairs
