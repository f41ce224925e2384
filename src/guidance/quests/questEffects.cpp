/*
 * Changes the profile, the save and the map when a quest starts or finishes, mostly by comparing
 * the quest's name with fixed ones. activate() calls applyStartEffects() once the quest has its
 * record, and finishQuest() calls applyFinishEffects() after the rewards are paid. Both callers
 * save afterwards, so what is changed here is stored together with the quest's new state. Loading
 * a quest from its record does not come through here, so no effect is repeated by it.
 */
#include "guidance/quests/questEffects.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/scenery/gm_AdditionalGraphicController.hpp"

// --- at the start -------------------------------------------------------------------------------------

/// So that the tutorial's next purchase can be paid.
static void topUpEtherium(float least) {
  float& held = PlayerInfo::self->resources[0];
  // Raises the stock but never lowers it: with a least of 350, 80 becomes 350 and 400 stays 400.
  held = std::max(held, least);
}

static void raidEveryPointOf(int zoneId) {
  auto zone = gm_Main::getZoneFromId(zoneId);
  for (int id = 0; zone && id < zone->random_points_count(); ++id) {
    auto point = zone->getRandomPointFromId(id);
    // Points that already have a raid, or are about to get one, are left as they are.
    if (!point->isReadyForRandomMission() && !point->isTargetedForRandomMission())
      zone->captureRandomPointById(id);
  }
}

void applyStartEffects(const quest_Description& quest) {
  auto& name = quest.name;
  // Stands before the return below because z2q2 gets its etherium with or without an opening
  // dialog.
  if (name == "z2q2") topUpEtherium(350);
  if (quest.preDialog.empty()) return;  // the others come with the end of a dialog
  if (name == "z0q2") topUpEtherium(150);
  if (name == "z0q4") topUpEtherium(300);
  if (name == "z1q1") PlayerInfo::self->laserCur = int(Constants::TOWER_BARREL_IN_POINTS);
  if (name == "z1q2") topUpEtherium(100);
  if (name == "z5q2") raidEveryPointOf(5);
  if (name == "z13q1") raidEveryPointOf(13);
}

// --- at the end ---------------------------------------------------------------------------------------

static void startQuestOffer(const char* name) {
  // A name without an action adds no offer, but the offers are still announced as changed.
  if (auto offer = GameEnter::self->getActionByName(name)) Saves::curSaves->addAction(*offer);
  upstairs::offersChanged();
}

// The flag is a reference into the save, so setting it here keeps the offer from starting again
// after later quests.
static void startOfferOnce(const char* name, bool& had) {
  if (!had) startQuestOffer(name);
  had = true;
}

/// A sale of what the player was short of at each of the last three quests.
static void offerWhatWasShort(const quest_Description& quest) {
  // The threshold itself is excluded: offers begin with the first quest whose id is above it.
  if (quest.isChallenge() || quest.id <= float(Constants::ACTION_GED_QUEST_THRESHOLD)) return;
  auto& statistics = *GeneralStatistics::self;
  // recordStatistics() has already stored this quest's figures under the same whole number.
  int number = int(quest.id);
  const struct {
    const char* offer;
    bool wasShort;
    int afterQuest;
  } sales[] = {
      {"goldaction", statistics.checkGoldForLastThreeQuests(number), Constants::ACTION_GOLD_QUEST_THRESHOLD},
      {"etheraction", statistics.checkCoalForLastThreeQuests(number),
       Constants::ACTION_ETHERIUM_QUEST_THRESHOLD},
      {"detailaction", statistics.checkDetailsForLastThreeQuests(number),
       Constants::ACTION_DETAILS_QUEST_THRESHOLD}};
  auto& last = Saves::curSaves->last_ged_action;
  for (size_t k = 0; k < std::size(sales); ++k) {
    // Sale k owns the pair last[2k], last[2k+1]: a moment and the wait after it. For k = 1, a
    // moment of 1000 and a wait of 600 block the offer at 1500 and allow it from 1600 on. The
    // order of the sales must therefore match the pairs in the save.
    bool rested = last[2 * k + 1] <= GameEnter::self->curdate - last[2 * k];
    if (sales[k].wasShort && rested && quest.id > float(sales[k].afterQuest)) startQuestOffer(sales[k].offer);
  }
}

static void moveStoryOn(const std::string& name) {
  constexpr int due = 1;  // the map plays the event when it is next shown
  auto& saves = *Saves::curSaves;
  if (name == "z1q1") {
    saves.victor->st = sav_Chr::Ready;
    // loadFromSave() sets this flag too when it meets a finished z1q1.
    QuestControl::self->isTrainStationUnlockingFinished = true;
  }
  if (name == "z1q2") QuestControl::isQuestZ1Q2Finished = true;
  if (name == "z2q2") saves.elizabeth->st = sav_Chr::Ready;
  if (name == "z4q3") saves.vor->st = sav_Chr::Ready;
  if (name == "z5q4") saves.event1 = due;
  if (name == "z8q3") saves.event2 = due;
  if (name == "z8q4") saves.event3 = due;
}

static void giveQuestItem(const char* name) {
  PlayerInfo::self->addInventoryItem(*GameEnter::self->getItemByName(name));
  upstairs::itemsChanged();
}

static void giveQuestGifts(const std::string& name) {
  constexpr int firstTowerTech = 72;
  // A quest may be listed twice: z4q3 gives bonuses 5 and 2, so the loop below must run through to
  // the end.
  static constexpr std::pair<std::string_view, int> bonuses[] = {{"z3q1", 4}, {"z1q3", 3}, {"z4q3", 5},
                                                                 {"z2q2", 0}, {"z3q2", 1}, {"z4q3", 2}};
  auto& player = *PlayerInfo::self;
  // Who already has this tower tech goes without the item.
  if (name == "z1q2" && !std::ranges::count(player.towerTechs, firstTowerTech)) giveQuestItem("Metall_8");
  if (name == "z2q1_5") giveQuestItem("MC_gold");
  for (auto [quest, bonus] : bonuses)
    if (quest == name) player.addBonus(bonus, 1);
}

static void changeTheMap(const std::string& name) {
  if (name == "z13q4") gm_Main::self->enterZone(gm_ZoneButton::theRim);
  if (name == "z14q7") gm_Main::self->additional_graphics_controller->wakeBoiler();
  if (name == "z0q3") {
    gm_Main::getZoneFromId(0)->captureAllRMPoints();
    Saves::curSaves->lrg = GameEnter::self->curdate;
    Saves::curSaves->dlrg = 0;
  }
}

void applyFinishEffects(const quest_Description& quest) {
  auto& saves = *Saves::curSaves;
  offerWhatWasShort(quest);
  moveStoryOn(quest.name);
  giveQuestGifts(quest.name);
  if (quest.name == "z1q3") startOfferOnce("starterpack", saves.hadStarterPack);
  // Holds for each quest from the threshold on, so a player who is already past it gets the offer
  // with the next quest that finishes.
  if (quest.id >= float(Constants::GUNPACK_QUEST_THRESHOLD)) startOfferOnce("gunspack", saves.had_guns_pack);
  changeTheMap(quest.name);
  if (quest.name == "z14q7") saves.updateAchievement(Medal::StoryTold, 0);
  // Asked after every quest. finishQuest() has moved this one to finishedQuests before the
  // question is put.
  if (QuestControl::self->isAllChallengeFinished()) saves.updateAchievement(Medal::DrillsWon, 0);
}
