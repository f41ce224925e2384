/*
 * Draws errands for the zones and settles them when they are over. generateMission() builds an
 * offer from a random kind, a fitting text and a town; finishCurrentMission() stores the pay,
 * frees train, character, town and zone, and tells the tutorial and the quests. A saved work finds
 * its offer only through its zone's `trmission`, so clearing that field cuts the link.
 */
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
  // Ids aren't checked: anything other than 0 and 1 gives `vor`.
  auto& profile = *Saves::curSaves;
  return id == 0 ? profile.victor : id == 1 ? profile.elizabeth : profile.vor;
}

// A name that matches none of the three gives null, by which gm_Train::initialize() tells a
// factory's train from a character's.
Ptr<sav_Chr> TrainCharacterControl::getCharByName(std::string_view name) {
  for (int id : {0, 1, 2})
    if (name == nameOf(id)) return getCharById(id);
  return nullptr;
}

const char* TrainCharacterControl::nameOf(int id) {
  return id == 1 ? "elizabeth" : id == 2 ? "vor" : "victor";
}
const char* TrainCharacterControl::reportNameOf(int id) { return id == 1 ? "eli" : id == 2 ? "vor" : "vic"; }

std::string TrainCharacterControl::getCharacterRealName(std::string_view textid) { return localized(textid); }

/// Each character is best at the kind of their own number, and fair at the next one.
float TrainCharacterControl::getBonusReward(const TrainMission& offer, const sav_Chr& character) {
  if (character.id < 0 || character.id > 2) return 0;
  if (offer.kind() == character.id) return offer.save->r * Constants::TRAIN_MISSION_CHARACTER_BIG_BONUS;
  // The remainder wraps the kinds round: character 2 is best at kind 2 and fair at (2 + 1) % 3 =
  // 0, which is Battle.
  if (offer.kind() == (character.id + 1) % 3)
    return offer.save->r * Constants::TRAIN_MISSION_CHARACTER_SMALL_BONUS;
  return 0;
}

// --- offering ---------------------------------------------------------------------------------------

/// Only kinds at which somebody in the player's company is best.
static TrainMission::Kind drawErrandKind() {
  auto& profile = *Saves::curSaves;
  // The last to join is asked first: `vor` opens all three kinds, `elizabeth` without `vor` opens
  // two, and otherwise only Battle is left.
  int kinds = profile.vor->st != sav_Chr::Absent ? 3 : profile.elizabeth->st != sav_Chr::Absent ? 2 : 1;
  return TrainMission::Kind(Utilities::randomInt(0, float(kinds)));
}

template <class T>
static T drawFitting(std::vector<T> all, auto fits) {
  // The list was passed by value, so erasing from it leaves the caller's own list whole.
  std::erase_if(all, std::not_fn(fits));
  return all.empty() ? nullptr : Utilities::anyOf(all);
}

static float withUpToATenthMore(float value) {
  // Truncation swallows small gains: 100 becomes 100 to 110, but 5 stays 5, since 5.5 is cut back.
  return std::trunc(value + value * Utilities::randomNumber(0, 0.1f));
}

Ptr<TrainMission> TrainCharacterControl::generateMission(int, gm_ZoneButton* zone, int load_in_point) {
  constexpr int coal = 0;  // the one resource that the city lives on
  auto kind = drawErrandKind();
  auto text = drawFitting(GameEnter::self->trainMissionsTexts,
                          [&](auto& errand) { return errand->difficulty == 0 && errand->type == kind; });
  float price = withUpToATenthMore(zone->trmission_gold);
  float reward = withUpToATenthMore(zone->trmission_coalreward);
  float seconds = withUpToATenthMore(zone->trmission_time);
  auto& towns = zone->trainMissionPoints;
  // As a size_t, -1 is larger than any list, so it falls through to the draw among towns that
  // allow the kind. A town chosen by index is taken without that question.
  auto town = size_t(load_in_point) < towns.size()
                  ? towns[size_t(load_in_point)]
                  : drawFitting(towns, [&](auto& place) { return place->allows(kind); });
  if (!text || !town) return nullptr;

  auto offer = make<TrainMission>(make<sav_TRM>(zone->zoneNumber, text->id, price, seconds, reward, coal,
                                                town->id, GameEnter::self->curdate));
  // Only the offer's side of the link is made here; the `trmission` of the town and of the zone
  // are left as they were.
  offer->spot = town;
  return offer;
}

Ptr<TrainMission> TrainCharacterControl::offerOf(const sav_TRWork& work) {
  auto zone = gm_Main::getZoneFromId(work.id);
  return zone ? zone->trmission : nullptr;
}

// --- paying -----------------------------------------------------------------------------------------

static bool isStoreFull(int resource) {
  auto& player = *PlayerInfo::self;
  return resource == 0   ? player.isCoalFull()
         : resource == 1 ? player.isEtheriumFull()
                         : player.isBEtheriumFull();
}

/// Returns what fitted.
static int storeErrandPay(int resource, float amount) {
  auto& player = *PlayerInfo::self;
  if (resource != 0) return int(resource == 1 ? player.addEtherium(amount) : player.addBlackEtherium(amount));
  // The achievement counts the coal that was stored, not the coal that was earned.
  int stored = int(player.addCoal(amount, false));
  Saves::curSaves->updateAchievement(Medal::CoalByTrain, stored);
  return stored;
}

int TrainCharacterControl::finishCurrentMission(Ptr<sav_TRWork> work) {
  log("Triwork " + (work ? toText(work->id) + " " + nameOf(work->ch) : ""));
  auto offer = work ? offerOf(*work) : nullptr;
  // Asked before anything changes, so the work can be tried again later. A store with a little
  // room left passes: the errand is then used up and only what fitted is returned.
  if (!offer || isStoreFull(offer->save->tr)) return notPaid;

  auto character = getCharById(work->ch);
  // Only the bonus is truncated. If the factor were 0.5, a reward of 105 would pay 52 + 105 = 157.
  float amount = std::trunc(getBonusReward(*offer, *character)) + offer->save->r;
  int stored = storeErrandPay(offer->save->tr, amount);
  GeneralStatistics::self->addTrainMissionRewardToStats(nameOf(work->ch), int(amount), work->id,
                                                        offer->save->tr);

  // The train drops its pointers to the work and the offer here; the local ones keep both alive
  // for the steps below.
  if (auto train = gm_Main::self->trainpool->getActiveTrainForCharacter(work->ch)) train->clearFromMission();
  character->st = sav_Chr::Resting;
  character->time = GameEnter::self->curdate + (Utilities::isMobile() ? Constants::TRAIN_CHARACTER_WAIT_MOBILE
                                                                      : Constants::TRAIN_CHARACTER_WAIT_PC);
  offer->clearInfo();
  // From here on offerOf() finds nothing for this work, so the quest event has to read the offer
  // held above.
  gm_Main::getZoneFromId(work->id)->trmission = nullptr;
  tellTutorial({"get_trm_reward"});
  std::erase(Saves::curSaves->trainworks, work);

  quest_Event done("playTrainMission");
  done.zone = offer->save->id;
  done.name = nameOf(work->ch);
  done.result = 1;
  tellQuests(done);
  return stored;
}

void TrainCharacterControl::loadFinishedMissions() {
  auto& profile = *Saves::curSaves;
  // A work is passed over unless its time is the tripFinished mark and its zone still has an
  // offer.
  for (auto& work : profile.trainworks)
    if (auto offer = offerOf(*work); offer && work->time == tripFinished)
      zn_GameControl::self->trainstation->addMissionToFinish(
          offer, profile.current_tutorial == Tutorial::FirstErrand);
}
