/*
 * Answers questions about one player's saved state and makes the small changes that quests,
 * trains, achievements, shop boxes and offers bring. What is open to the player is not stored but
 * worked out from the quests at each call. Look-ups by id or name give null when nothing fits,
 * except the one for buildings, which falls back to the industrial centre. Times are taken from
 * GameEnter::self, which must exist by then. Of the methods that change the state, only
 * updateAchievement calls Saves::save itself; after the others the caller has to see to it.
 */
#include "gamedata/saves/SavesProfile.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Achievement.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"
#include "services/games/AchievementsControl.hpp"
#include "shell/Utilities.hpp"

REGISTER(SavesProfile)

void SavesProfile::updateTimestamp() { lastsavedate = GameEnter::self->curdate; }
void SavesProfile::loadPlayerInfo() { PlayerInfo::self = player.get(); }

// --- quests and what they open ----------------------------------------------------------------------

Ptr<sav_Quest> SavesProfile::getSavedQuest(std::string_view name) const {
  return findBy(quest, &sav_Quest::nm, name);
}
// Doesn't look for a record of the same name, so a caller that may come twice should ask
// getSavedQuest first.
Ptr<sav_Quest> SavesProfile::saveQuest(const quest_Description& q) {
  return quest.emplace_back(make<sav_Quest>(q));
}

using upstairs::isQuestFinished;

// Some quests open two things at once: z1q1 the laser and the bonus window, z0q3 the raids and
// isGunMSOpened. Changing a name here affects one of them only.
bool SavesProfile::isLaserOpened() const { return isQuestFinished("z1q1"); }
bool SavesProfile::isCityOpened() const { return isQuestFinished("z0q1"); }
bool SavesProfile::areRaidsOpened() const { return isQuestFinished("z0q3"); }
bool SavesProfile::areErrandsOpened() const { return isQuestFinished("z1q2"); }
bool SavesProfile::areFactoriesOpened() const { return isQuestFinished("z2q1"); }
bool SavesProfile::isMapInfoOpened() const { return isQuestFinished("z2q2"); }
bool SavesProfile::isBonusWindowOpened() const { return isQuestFinished("z1q1"); }
bool SavesProfile::isVictorSSOpened() const { return isQuestFinished("z1q3"); }
bool SavesProfile::isElizabethSSOpened() const { return isQuestFinished("z3q1"); }
bool SavesProfile::isVorSSOpened() const { return isQuestFinished("z4q3"); }
bool SavesProfile::isGunMSOpened() const { return isQuestFinished("z0q3"); }

bool SavesProfile::isBonusUnlocked(int bonuscode) const {
  // The position is the bonus code, so the order must not change: code 3 needs z2q1, while -1 and
  // 6 are out of range and give false.
  constexpr std::string_view openedBy[] = {"z3q1", "z4q1", "z4q5", "z2q1", "z3q2", "z4q4"};
  if (bonuscode < 0 || bonuscode >= int(std::size(openedBy))) return false;
  auto quest = openedBy[bonuscode];
  // Unlike the tests above, this one is already true while the quest is still running.
  return upstairs::isQuestActive(quest) || isQuestFinished(quest);
}

// --- the city ---------------------------------------------------------------------------------------

Ptr<sav_Building> SavesProfile::getBuildingSaveByName(std::string_view name) const {
  // Maps names to members rather than to records, so one table serves every profile. Case matters:
  // "armory" is found, while "Armory" would give the industrial centre.
  static const std::map<std::string_view, Ptr<sav_Building> SavesProfile::*> records = {
      {"Storage", &SavesProfile::storage},
      {"FuelFactory", &SavesProfile::fuelfactory},
      {"UpperQuartal", &SavesProfile::highGold},
      {"MiddleQuartal", &SavesProfile::middleGold},
      {"TrainQuartal", &SavesProfile::railGold},
      {"armory", &SavesProfile::armory},
      {"TrainStation", &SavesProfile::train_station},
      {"minorlab_ec", &SavesProfile::minorlab_ec},
      {"minorlab_mc", &SavesProfile::minorlab_mc},
      {"minorlab_hc", &SavesProfile::minorlab_hc},
      {"minorlab_sc", &SavesProfile::minorlab_sc},
      {"minorlab_rc", &SavesProfile::minorlab_rc},
  };
  auto found = records.find(name);
  return found == records.end() ? industrial_center : this->*found->second;
}

// --- the global map and its trains ------------------------------------------------------------------

Ptr<sav_GlZone> SavesProfile::getGlobalZone(int id) const {
  // Compares ids instead of using the id as an index, so an unknown id gives null. All the entries
  // of the array must be set, since each is dereferenced.
  for (auto& each : global_zones)
    if (each->id == id) return each;
  return nullptr;
}

int SavesProfile::getLastOpenedZone() const {
  // Gives the highest id in state 1, whatever lies between: with zones 2 and 5 in that state it is
  // 5. With none it is 0.
  int last = 0;
  for (auto& each : global_zones)
    if (each->state == 1) last = std::max(last, each->id);
  return last;
}

void SavesProfile::saveFactory(Ptr<sav_GMFactory> sav) { factories.push_back(std::move(sav)); }

Ptr<sav_GMFactory> SavesProfile::getFactoryByParams(int zoneid, int id) const {
  // The id alone doesn't settle it; the zone has to match too.
  for (auto& factory : factories)
    if (factory->idz == zoneid && factory->id == id) return factory;
  return nullptr;
}

bool SavesProfile::addTrainPlantMission(const Ptr<sav_TRPlant>& mis) {
  // Takes the lowest number not in use: with trips 0, 1 and 3 the new one becomes 2. A number
  // comes back into use once its trip has left the list, and whatever uid the trip had before is
  // overwritten.
  int free = 0;
  while (findBy(plant_trains, &sav_TRPlant::uid, free)) ++free;
  mis->uid = free;
  plant_trains.push_back(mis);
  return true;
}

Ptr<sav_TRPlant> SavesProfile::getPlantTripUnderWay() const {
  // Trips that have come home can still be in the list, marked by tripFinished in place of a time,
  // so a list that isn't empty doesn't mean a train is out.
  auto found = std::ranges::find_if(plant_trains, [](auto& trip) { return trip->time != tripFinished; });
  return found == plant_trains.end() ? nullptr : *found;
}

Ptr<sav_TRWork> SavesProfile::getTrMissionByChar(int charctr) const {
  return findBy(trainworks, &sav_TRWork::ch, charctr);
}
Ptr<sav_TRWork> SavesProfile::getTrMissionById(int zoneid) const {
  return findBy(trainworks, &sav_TRWork::id, zoneid);
}

// --- achievements -----------------------------------------------------------------------------------

Ptr<sav_Ach> SavesProfile::getSaveAchievementById(int id) const {
  // Ids start at 1 and the vector at 0: with ten records, id 1 gives the first, id 10 the last,
  // and 0 or 11 null.
  return id >= 1 && id <= int(achievements.size()) ? achievements[size_t(id - 1)] : nullptr;
}

bool SavesProfile::updateAchievement(int id, int parint) {
  auto progress = getSaveAchievementById(id);
  auto achievement = GameEnter::self->getAchievementById(id);
  // A finished achievement gives false here, so callers may repeat the call without a second
  // unlock.
  if (!progress || progress->finished || !achievement) return false;
  // With a goal of 50 and 45 counted, adding 3 gives 48 and false; adding 5 more gives 53, which
  // is cut to 50, and the achievement is finished. A goal of 0 skips the counting.
  if (int goal = achievement->int1max; goal != 0) {
    progress->int1 += parint;
    if (progress->int1 < goal) return false;
    progress->int1 = goal;
  }
  progress->finished = true;
  // The service may be absent; the achievement is finished in the profile all the same.
  if (AchievementsControl::self) AchievementsControl::self->UnlockAchievement(id, -100, true);
  Saves::save();  // what was shown as earned stays so, also when the game is closed in the midst of a battle
  return true;
}

// --- shop boxes and offers --------------------------------------------------------------------------

int SavesProfile::addShopBox(std::string nm, int amount) {
  // One more than the highest id: boxes 1 and 4 are followed by 5, and an empty list starts at 1.
  // Gaps are not filled, but the highest id is given out again after its box was removed.
  int last = 0;
  for (auto& box : shop_boxes) last = std::max(last, box->id);
  shop_boxes.push_back(make<sav_ShopBox>(last + 1, std::move(nm), amount));
  return last + 1;
}
Ptr<sav_ShopBox> SavesProfile::getShopBoxById(int id) const {
  return findBy(shop_boxes, &sav_ShopBox::id, id);
}
bool SavesProfile::removeShopBoxById(int id) { return removeBy(shop_boxes, &sav_ShopBox::id, id); }

Ptr<sav_Action> SavesProfile::addAction(const descr_Action& descr) {
  if (getActionSaveByName(descr.name)) return nullptr;
  return actions.emplace_back(make<sav_Action>(descr.name, GameEnter::self->curdate, descr.duration));
}
Ptr<sav_Action> SavesProfile::getActionSaveByName(std::string_view name) const {
  return findBy(actions, &sav_Action::name, name);
}
// Only takes the record out. It notes no times for the next offer and doesn't call offersChanged,
// as the overload by name does.
bool SavesProfile::removeAction(Ptr<sav_Action> sv) { return std::erase(actions, sv) > 0; }

bool SavesProfile::removeAction(std::string_view name) {
  double now = GameEnter::self->curdate;
  auto delay = [](double atLeast, float addition) {
    return atLeast + double(Utilities::randomNumber(0, addition));
  };
  // Each sale owns two neighbouring entries: sale 1 keeps its end at index 2 and the delay at
  // index 3. The random part is drawn once and stored, so the wait stays the same however often it
  // is checked.
  auto endSale = [&](size_t sale, double atLeast) {
    last_ged_action[sale * 2] = now;
    last_ged_action[sale * 2 + 1] = delay(atLeast, Constants::ACTION_GED_RANDOM_ADDITION);
  };
  if (name == "goldaction") endSale(0, Constants::ACTIONG_GOLD_DELAY);
  if (name == "etheraction") endSale(1, Constants::ACTIONG_ETHERIUM_DELAY);
  if (name == "detailaction") endSale(2, Constants::ACTIONG_DETAILS_DELAY);
  if (name == "ultrapack") last_ultrapack_time = now;
  if (name == "gemsaction") {
    last_gems_time = now;
    ++action_gems_count;
    next_gems_time = delay(Constants::GEMSACTION_BASIC_DELAY, Constants::GEMSACTION_RANDOM_DELAY);
  }
  if (name == "starterpack") {
    hadStarterPack = true;
    last_starterpack_time = now;
  }
  // The times above are noted even if no such offer is in the list. Names without a case of their
  // own are simply removed.
  if (!removeBy(actions, &sav_Action::name, name)) return false;
  upstairs::offersChanged();
  return true;
}
