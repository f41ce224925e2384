#include "worldmap/trains/TrainCharacterControl.hpp"

#include "city/zn_GameControl.hpp"
#include "engine/core/text.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_MissionText.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/tutorial/TutorialControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"

// --- the characters ---------------------------------------------------------------------------------

Ptr<sav_Chr> TrainCharacterControl::getCharById(int id) {
  auto& profile = *Saves::curSaves;
  return id == 0 ? profile.victor : id == 1 ? profile.elizabeth : profile.vor;
}

Ptr<sav_Chr> TrainCharacterControl::getCharByName(std::string_view name) {
  for (int id : {0, 1, 2})
    if (name == nameOf(id)) return getCharById(id);
  return nullptr;
}

const char* TrainCharacterControl::nameOf(int id) {
  return id == 1 ? "elizabeth" : id == 2 ? "vor" : "victor";
}
const char* TrainCharacterControl::reportNameOf(int id) { return id == 1 ? "eli" : id == 2 ? "vor" : "vic"; }

std::string TrainCharacterControl::getCharacterRealName(std::string_view textid) {
  return GameEnter::self->localization_control->getTextById(textid);
}

/// Each character is best at the kind of their own number, and fair at the next one.
float TrainCharacterControl::getBonusReward(const TrainMission& offer, const sav_Chr& character) {
  if (character.id < 0 || character.id > 2) return 0;
  if (offer.kind() == character.id) return offer.save->r * Constants::TRAIN_MISSION_CHARACTER_BIG_BONUS;
  if (offer.kind() == (character.id + 1) % 3)
    return offer.save->r * Constants::TRAIN_MISSION_CHARACTER_SMALL_BONUS;
  return 0;
}

// --- offering ---------------------------------------------------------------------------------------

/// Only kinds at which somebody in the player's company is best.
[[maybe_unused]] static TrainMission::Kind drawErrandKind() {
  auto& profile = *Saves::curSaves;
  int kinds = profile.vor->st != sav_Chr::Absent ? 3 : profile.elizabeth->st != sav_Chr::Absent ? 2 : 1;
  return TrainMission::Kind(Utilities::randomInt(0, float(kinds)));
}

template <class T>
static T drawFitting(std::vector<T> all, auto fits) {
  std::erase_if(all, std::not_fn(fits));
  return all.empty() ? nullptr : all[size_t(Utilities::randomInt(0, float(all.size())))];
}

[[maybe_unused]] static float withUpToATenthMore(float value) {
  return std::trunc(value + value * Utilities::randomNumber(0, 0.1f));
}

Ptr<TrainMission> TrainCharacterControl::generateMission([[maybe_unused]] int,
                                                         [[maybe_unused]] gm_ZoneButton* zone,
                                                         [[maybe_unused]] int load_in_point) {
  return nullptr;
}  // PENDING trains

Ptr<TrainMission> TrainCharacterControl::offerOf([[maybe_unused]] const sav_TRWork& work) {
  return nullptr;
}  // PENDING trains

// --- paying -----------------------------------------------------------------------------------------

[[maybe_unused]] static bool isStoreFull(int resource) {
  auto& player = *PlayerInfo::self;
  return resource == 0   ? player.isCoalFull()
         : resource == 1 ? player.isEtheriumFull()
                         : player.isBEtheriumFull();
}

/// Returns what fitted.
[[maybe_unused]] static int storeErrandPay(int resource, float amount) {
  auto& player = *PlayerInfo::self;
  if (resource != 0) return int(resource == 1 ? player.addEtherium(amount) : player.addBlackEtherium(amount));
  int stored = int(player.addCoal(amount, false));
  Saves::curSaves->updateAchievement(17, stored);
  return stored;
}

int TrainCharacterControl::finishCurrentMission([[maybe_unused]] Ptr<sav_TRWork> work) {
  return notPaid;
}  // PENDING trains

void TrainCharacterControl::loadFinishedMissions() {}  // PENDING trains
