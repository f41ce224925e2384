/*
 * Fills the current save profile as if the story had been played up to a given quest. The quests
 * come first, then the map, the town and the player, all three scaled by the zone number taken
 * from the quest's name. List entries are appended, so a second run on the same profile adds them
 * again.
 */
#include "shell/debug/growUpTo.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/saves/Saves.hpp"

// The order of the document decides what counts as before. An unknown name throws only at the end,
// when all its quests have already been added.
static void finishQuestsBefore(SavesProfile& profile, const std::string& quest) {
  auto story = XMLParser().Parse(TextAsset{"data/quests"});
  for (auto* xml : story.first("quests").all("quest")) {
    if (xml->text("title") == quest) return;
    profile.quest.emplace_back(make<sav_Quest>())->nm = xml->text("title");
  }
  throw std::runtime_error("there is no quest '" + quest + "'");
}

static void winZone(sav_GlZone& zone, const XMLNode& xml) {
  zone.state = 1;
  for (auto* mission : xml.first("storymissions").all("mission")) {
    bool endless = std::stoi(mission->text("type")) == LevelDecriptor::Endless;
    zone.story.push_back(make<sav_Mission>(
        std::stoi(mission->text("id")), endless ? LevelDecriptor::NotFinished : LevelDecriptor::Won, true));
  }
}

static void growTheMap(SavesProfile& profile, int zone) {
  auto document = XMLParser().Parse(TextAsset{"data/zones"});
  auto zones = document.first("zones").all("zone");
  // For zone 6 the ids 0 to 5 are won and 6 stays as it was; at() throws if the profile or the
  // document has too few zones.
  for (size_t id = 0; id < size_t(zone); ++id) winZone(*profile.global_zones.at(id), *zones.at(id));
  profile.event1 = zone > 5 ? 2 : 0;
  profile.event2 = profile.event3 = zone > 8 ? 2 : 0;
  if (zone > 2) profile.elizabeth->st = sav_Chr::Ready;
  if (zone > 4) profile.vor->st = sav_Chr::Ready;
}

static void growTheTown(SavesProfile& profile, int zone) {
  // Whole-number division: zone 6 sets l to 2 + 6 / 5 = 3 here, and to 2 + 6 / 2 = 5 for the
  // station below.
  for (auto& building : {profile.industrial_center, profile.storage, profile.middleGold, profile.highGold,
                         profile.railGold, profile.minorlab_mc, profile.minorlab_hc, profile.minorlab_ec,
                         profile.minorlab_sc, profile.minorlab_rc})
    building->l = 2 + zone / 5;
  profile.train_station->l = 2 + zone / 2;
}

static void growThePlayer(PlayerInfo& player, int zone) {
  player.level = 3 + zone;
  player.exp = (GameEnter::self->getLevelExp(true) + GameEnter::self->getLevelExp(false)) / 2;
  player.expNextLevel = GameEnter::self->getLevelExp(false);
  player.money = 2000 * zone;
  player.cashFree = 600;
  player.resources[0] = float(170 * zone);
  player.tow1cannons = {1, 2};
  for (auto name : {"Metall_8", "Metall_4", "MC_gold", "HC_part", "Metall_13"})
    player.inventory.push_back(make<sav_Item>(name, 6));
  for (auto name : {"detM1", "detH1", "detM2"}) player.big_details.push_back(make<sav_Item>(name, 2));
}

void growUpTo(const std::string& quest) {
  SavesProfile& profile = *Saves::curSaves;
  finishQuestsBefore(profile, quest);
  // From "z6q1" stoi gets "6q1" and stops at the q, which leaves 6.
  int zone = std::stoi(quest.substr(1));
  growTheMap(profile, zone);
  growTheTown(profile, zone);
  growThePlayer(*profile.player, zone);
}
