// Reading the game's documents: the reader beside pugixml on all of them, and what a start of the game takes.
#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <pugixml.hpp>

#include "gamedata/documents.hpp"
#include "gamedata/documents/XMLParser.hpp"

namespace {

std::vector<std::string> documents() {
  std::vector<std::string> texts;
  for (auto* folder : {"data", "texts"})
    for (auto& file : Files::list(Files::content() + "/" + folder, ".xml"))
      texts.push_back(Files::read(Files::content() + "/" + folder + "/" + file).value());
  return texts;
}

double secondsFor(auto&& work) {
  auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

/// Both read all documents in turn, so that the ratio doesn't depend on what else the machine does.
void ReadAllDocuments(benchmark::State& state) {
  auto texts = documents();
  double own = 0, pugi = 0;
  int64_t bytes = 0;
  for (auto _ : state) {
    double took = secondsFor([&] {
      for (auto& text : texts) benchmark::DoNotOptimize(XMLParser().Parse(text));
    });
    state.SetIterationTime(took);
    own += took;
    pugi += secondsFor([&] {
      for (auto& text : texts) {
        pugi::xml_document document;
        benchmark::DoNotOptimize(document.load_buffer(text.data(), text.size()));
      }
    });
    for (auto& text : texts) bytes += int64_t(text.size());
  }
  state.SetBytesProcessed(bytes);
  state.counters["times_pugixml"] = own / pugi;
}
BENCHMARK(ReadAllDocuments)->UseManualTime()->Unit(benchmark::kMillisecond);

/// Texts, records, a profile and everything bound to it.
void LoadGameData(benchmark::State& state) {
  theLog().quiet = true;
  auto folder = std::filesystem::temp_directory_path() / "lanthorn-bench";
  Files::setData(folder);
  for (auto _ : state) LoadedGame();
  std::filesystem::remove_all(folder);
}
BENCHMARK(LoadGameData)->Unit(benchmark::kMillisecond);

}  // namespace
