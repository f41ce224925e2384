// How hard the missions are. Prints a table; run it after changing levels, guns or enemies:
//   lanthorn_tests --gtest_also_run_disabled_tests --gtest_filter='*MissionsInFigures'
#include <cstdio>

#include "battle/player.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/mTower.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/descr_Zone.hpp"
#include "gamedata/pi_TowerGlobal.hpp"

/// The guns and the tower with which a player comes to a zone.
static std::vector<Gun> arrive(int zone) {
  auto& tower = *GameEnter::self->tower;
  tower.floorBonus = zone < 3 ? 0 : zone < 6 ? 1 : zone < 9 ? 2 : 3;
  tower.health_bonus = zone < 2 ? 0 : zone < 5 ? 40 : zone < 8 ? 100 : 200;
  tower.restoreHealth(pi_TowerGlobal::fullRepair);
  static constexpr int owned[] = {3, 4, 4, 5, 6, 6, 7, 8, 8, 9, 10, 10, 10, 10, 10};
  static constexpr const char* grades[4][10] = {
      {"mc0", "mc0", "ec0", "mc0", "hc0", "mc0", "pc0", "sc0", "rc0", "mc0"},
      {"mc1", "mc1", "ec1", "mc1", "hc1", "mc1", "pc1", "sc1", "rc1", "mc1"},
      {"mc21", "mc21", "ec21", "mc21", "hc21", "mc21", "pc2", "sc21", "rc21", "mc21"},
      {"mc22", "mc22", "ec22", "mc22", "hc22", "mc22", "pc3", "sc22", "rc22", "mc22"}};
  int grade = std::min(zone / 3, 3);
  std::vector<int> techs = {2, 5, 8, 11};  // one of each pair
  techs.resize(size_t(zone < 12 ? grade : 4));
  std::vector<Gun> guns;
  for (int i = 0; i < owned[zone]; ++i) guns.push_back({grades[grade][i], 2 + i / 2, i % 2 * 2, techs});
  return guns;
}

TEST(Balance, DISABLED_MissionsInFigures) {
  constexpr uint32_t battles = 5;
  std::printf("mission     attentive: won, health, minutes   idle: won\n");
  for (int zone = 0; zone < 15; ++zone)
    for (int point = 0, points = 1; point < points; ++point) {
      uint32_t won = 0, idleWon = 0;
      float health = 0;
      double seconds = 0;
      std::string name;
      for (uint32_t i = 0; i < 2 * battles; ++i) {
        BattleGame game(i / 2);
        points = int(GameEnter::self->zones[size_t(zone)]->storymissions.size());
        auto mission = game.mission(zone, point);
        if (mission->type == LevelDecriptor::Endless) break;
        name = mission->ordinal_name;
        game.learned = zone > 0;
        game.start(mission, arrive(zone));
        StandIn player(game);
        player.idle = i % 2;
        player.play(1800);
        auto& tower = *game.battle().tower;
        (player.idle ? idleWon : won) += tower.health > 0;
        if (player.idle) continue;
        health += std::max(0.f, tower.health) / tower.maxHealth / battles;
        seconds += game.battle().mission_time / battles;
      }
      if (!name.empty())
        std::printf("%-12s %17u/%u %6.0f%% %8.1f %11u/%u\n", name.c_str(), won, battles, 100 * health,
                    seconds / 60, idleWon, battles);
    }
}
