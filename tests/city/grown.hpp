#pragma once
// A profile somewhere in the story, with a town, guns and stores to match.
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/saves/Saves.hpp"

/// Before the city is entered. All quests before this one are finished; it must begin a zone, such as "z6q1".
inline void growUpTo(const std::string& quest) {
  SavesProfile& profile = *Saves::curSaves;
  auto story = XMLParser().Parse(TextAsset{"data/quests"});
  for (auto* xml : story.first("quests").all("quest")) {
    if (xml->text("title") == quest) break;
    profile.quest.emplace_back(make<sav_Quest>())->nm = xml->text("title");
  }
  int zone = std::stoi(quest.substr(1));
  for (int id = 0; id < zone; ++id) profile.global_zones[size_t(id)]->state = 1;
  profile.event1 = zone > 5 ? 2 : 0;
  profile.event2 = profile.event3 = zone > 8 ? 2 : 0;
  if (zone > 2) profile.elizabeth->st = sav_Chr::Ready;
  if (zone > 4) profile.vor->st = sav_Chr::Ready;
  for (auto& building : {profile.industrial_center, profile.storage, profile.train_station,
                         profile.middleGold, profile.highGold, profile.railGold, profile.minorlab_mc,
                         profile.minorlab_hc, profile.minorlab_ec, profile.minorlab_sc, profile.minorlab_rc})
    building->l = 2 + zone / 5;
  profile.train_station->l = 2 + zone / 2;

  PlayerInfo& player = *profile.player;
  player.level = 3 + zone;
  player.exp = GameEnter::self->getLevelExp(true);
  player.expNextLevel = GameEnter::self->getLevelExp(false);
  player.money = 3000 * zone;
  player.cashFree = 600;
  player.resources[0] = float(400 * zone);
  player.tow1cannons = {1, 2};
  for (auto name : {"Metall_8", "Metall_4", "MC_gold", "HC_part", "Metall_13"})
    player.inventory.push_back(make<sav_Item>(name, 6));
  for (auto name : {"detM1", "detH1", "detM2"}) player.big_details.push_back(make<sav_Item>(name, 2));
}
