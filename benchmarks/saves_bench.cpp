// Saving happens in the middle of a frame: a grown profile with its statistics should take well under 5 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "gamedata/GameEnter.hpp"
#include "gamedata/grown_profile.hpp"
#include "gamedata/saves/Saves.hpp"

namespace {

void SaveGrownProfile(benchmark::State& state) {
  theLog().quiet = true;
  auto folder = std::filesystem::temp_directory_path() / "lanthorn-bench";
  Files::setData(folder);
  GameEnter data;
  GameEnter::self = &data;
  Saves::load();
  growOld(*Saves::curSaves);
  for (auto _ : state) Saves::save();
  state.counters["bytes"] = double(saveXml(*Saves::curSaves).size());
  std::filesystem::remove_all(folder);
}
BENCHMARK(SaveGrownProfile)->Unit(benchmark::kMillisecond);

}  // namespace
