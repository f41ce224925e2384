// The tour of all screens, proof-read in every language and every shape of the window.
#include <set>

#include "game.hpp"
#include "screens/inspection.hpp"

namespace {

/// While it lives, the tour's own choice of language and size is overruled, and every `look` is inspected.
class ProofReader {
 public:
  std::set<std::string> flaws;

  ProofReader(const std::string& language, const std::string& size) {
    auto& commands = Script::commands();
    commands["data"] = [](auto&) {};  // the test has its own folder
    commands["language"] = [this, language](auto&) { usual_.at("language")({language}); };
    commands["size"] = [this, size](auto&) { usual_.at("size")({size}); };
    commands["look"] = [this](const Script::Words& words) {
      usual_.at("look")(words);
      for (auto& flaw : flawsOnScreen())
        if (seen_.insert(flaw).second) flaws.insert(words.at(0) + ": " + flaw);
    };
  }
  ~ProofReader() { Script::commands() = usual_; }

 private:
  std::map<std::string, std::function<void(const Script::Words&)>> usual_ = Script::commands();
  std::set<std::string> seen_;
};

using Setting = std::tuple<std::string, std::string>;
struct Screens : testing::TestWithParam<Setting> {};

TEST_P(Screens, AreFitToBeSeen) {
  auto& [language, size] = GetParam();
  Game game(Game::All);
  ProofReader reader(language, size);
  game.play("forget");
  game.play(Files::read(Files::content() + "/../tours/screens.txt").value());
  game.play("forget");
  std::string all;
  for (auto& flaw : reader.flaws) all += flaw + "\n";
  EXPECT_TRUE(all.empty()) << all;
  EXPECT_EQ(game.errors(), "");
}

INSTANTIATE_TEST_SUITE_P(All, Screens,
                         testing::Combine(testing::Values("en", "ru", "fr", "de", "es", "hu"),
                                          testing::Values("1024x768", "1280x720", "2520x1080")),
                         [](auto& test) { return std::get<0>(test.param) + "_" + std::get<1>(test.param); });

}  // namespace
