// The files of the player's progress: written, lost, damaged, migrated.
#include <gmock/gmock-matchers.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>

#include "gamedata/profile.hpp"

namespace {

struct SavesTest : ProfileTest {};

// Measures and prints, without a limit that could fail.
TEST_F(SavesTest, Speed) {
  auto& p = profile();
  // The profile is filled first, since a new game would be too small to tell much: each zone gets
  // four random missions with twelve entries each, and quests, cannons and items follow.
  for (auto& zone : p.global_zones) {
    zone->state = 1;
    for (int i = 0; i < 4; ++i) {
      zone->story.push_back(make<sav_Mission>(i, 1, true));
      zone->train.push_back(make<sav_GTRM>(i, true));
      zone->rm_fin.push_back(i);
      auto mission = make<sav_MisRandom>(i);
      for (int w = 0; w < 12; ++w) mission->w.push_back(make<sav_GW>("i103|i101|i103|i103|", "i103|m103|"));
      zone->rmissions.push_back(mission);
    }
  }
  for (int i = 0; i < 72; ++i) {
    auto q = make<sav_Quest>();
    q->nm = "z1q" + std::to_string(i);
    for (int t = 0; t < 3; ++t) q->task.push_back(make<sav_QT>(t, 5, uint8_t(1)));
    p.quest.push_back(q);
  }
  for (int i = 0; i < 40; ++i) player().cannons.push_back(make<pi_Cannon>(i, i + 3, std::vector<int>(16, i)));
  for (int i = 0; i < 80; ++i) player().inventory.push_back(make<sav_Item>("Metall_" + std::to_string(i), i));
  std::vector<double> times, text;
  for (int i = 0; i < 200; ++i) {
    // From a to b is a whole save with its file, from b to c only the making of the text.
    auto a = std::chrono::steady_clock::now();
    Saves::save();
    auto b = std::chrono::steady_clock::now();
    saveXml(p);
    auto c = std::chrono::steady_clock::now();
    times.push_back(std::chrono::duration<double, std::milli>(b - a).count());
    text.push_back(std::chrono::duration<double, std::milli>(c - b).count());
  }
  // Sorted, so that positions can be read as ranks: of 200 runs, index 100 is about the median, 20
  // a fast one and 195 one of the five slowest.
  std::sort(times.begin(), times.end());
  std::sort(text.begin(), text.end());
  std::printf("save %f %f %f, xml %f, size %zu\n", times[20], times[100], times[195], text[100], saveXml(p).size());
}

}  // namespace
