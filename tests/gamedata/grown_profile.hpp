/*
 * Fills a given profile with bulk: missions and waves in each zone, then quests, then cannons and
 * items of the player. It only appends, so a second call would double everything and repeat the
 * cannon ids.
 */
#pragma once
// A profile as it looks after weeks of play.
#include "gamedata/saves/SavesProfile.hpp"

inline void growOld(SavesProfile& profile) {
  for (auto& zone : profile.global_zones) {
    zone->state = 1;
    for (int i = 0; i < 5; ++i) {
      zone->story.push_back(make<sav_Mission>(i, 1, true));
      zone->train.push_back(make<sav_GTRM>(i, true));
      zone->rm_fin.push_back(i);
      auto mission = zone->addNewRandomMission(make<sav_MisRandom>(i));
      for (int wave = 0; wave < 12; ++wave)
        mission->w.push_back(make<sav_GW>("i103|i101|i103|i103|t201|t202|", "i103|m103|"));
    }
  }
  for (int i = 0; i < 72; ++i) {
    auto quest = profile.quest.emplace_back(make<sav_Quest>());
    quest->nm = "z1q" + std::to_string(i);
    for (int task = 0; task < 3; ++task) quest->task.push_back(make<sav_QT>(task, 5, uint8_t(1)));
  }
  PlayerInfo& player = *profile.player;
  for (int i = 0; i < 60; ++i) {
    // The model number wraps after 45, so i = 46 takes 0 again, while ids run on from 3 and leave
    // 1 and 2 free.
    player.cannons.push_back(make<pi_Cannon>(i % 46, i + 3, std::vector<int>(16, i)));
    player.inventory.push_back(make<sav_Item>("Metall_" + std::to_string(i), i));
    player.big_details.push_back(make<sav_Item>("detM" + std::to_string(i), 1));
  }
}
