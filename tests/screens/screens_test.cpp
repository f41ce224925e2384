// The tours of all screens, proof-read in every language and every shape of the window.
#include <set>

#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleBottomInfoPanel.hpp"
#include "battle/hud/gui_battleEnemyTooltip.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/hud/tutorial/hints/gui_battleChartext.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/trial.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "city/city.hpp"
#include "engine/draw/pages.hpp"
#include "engine/draw/sdl_surface.hpp"
#include "game.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "screens/inspection.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"

namespace {

constexpr size_t roomForLetters = 17'000'000;  // the page of glyphs

std::string joined(const auto& lines) {
  std::string all;
  for (auto& line : lines) all += line + "\n";
  return all;
}

/// While it lives, the tour's own choice of language and size is overruled, and every `look` is inspected.
class ProofReader {
 public:
  std::set<std::string> flaws;

  // The table of commands is shared by all scripts. The members are initialised before this body
  // runs, so usual_ holds the table as it was before the changes. The new commands keep a pointer
  // to this object, which therefore must stay where it is while they are in use.
  ProofReader(const std::string& language, const std::string& size) {
    auto& commands = Script::commands();
    commands["data"] = [](auto&) {};  // the test has its own folder
    commands["language"] = [this, language](auto&) { usual_.at("language")({language}); };
    commands["size"] = [this, size](auto&) { usual_.at("size")({size}); };
    // The usual command runs first, so that the screen is in place when it is inspected. Its first
    // word names the screen in the report.
    commands["look"] = [this](const Script::Words& words) {
      usual_.at("look")(words);
      inspect(words.at(0));
    };
  }
  // Flaws are remembered without the name of the screen, so one that shows up on several screens
  // is reported only for the first.
  void inspect(const std::string& screen) {
    for (auto& flaw : flawsOnScreen())
      if (seen_.insert(flaw).second) flaws.insert(screen + ": " + flaw);
  }
  // Puts the whole table back, which also removes commands that weren't there before.
  ~ProofReader() { Script::commands() = usual_; }

 private:
  std::map<std::string, std::function<void(const Script::Words&)>> usual_ = Script::commands();
  std::set<std::string> seen_;
};

/// All that is said in a battle's lessons, in the bubble where it is said.
void hearTheLessons(Game& game, ProofReader& reader) {
  auto& bubble = *Main_Battle::self->tutorial_control->chartext;
  for (auto& text : LocalizationControl::self->strings) {
    if (!text->id.starts_with("btut_")) continue;
    // One value is handed over for every lesson, so a text with two places to fill would be
    // reported.
    bubble.placeToPosition(Main_Battle::self->uicontrol->object, "nataly", text->id, {}, {"5"});
    game.step(30);
    reader.inspect("lesson");
  }
}

/// As the script's command `language` takes them.
std::vector<std::string> spokenLanguages() {
  // Two letters of the code are enough for the command: "en-US" would become "en".
  std::vector<std::string> names;
  for (auto& language : languages) names.push_back(language.code->substr(0, 2));
  return names;
}

using Setting = std::tuple<std::string, std::string>;
struct Screens : testing::TestWithParam<Setting> {};

// The reader is built after the game and so destroyed before it, which restores the commands
// first. The battle tour comes last because the lessons are read in the battle that it leaves
// behind. Flaws are collected through all of this and compared once, so one run lists them all.
TEST_P(Screens, AreFitToBeSeen) {
  auto& [language, size] = GetParam();
  Game game(Game::All);
  ProofReader reader(language, size);
  for (auto* tour : {"screens", "battle"}) {
    game.play("forget");
    game.play(Files::read(Files::content() + "/../tours/" + tour + ".txt").value());
  }
  hearTheLessons(game, reader);
  game.play("forget");
  EXPECT_TRUE(reader.flaws.empty()) << joined(reader.flaws);
  EXPECT_EQ(game.errors(), "");
}

// Combines each language with each size. The last argument builds names such as "en_1024x768",
// which contain only characters that a test name may have.
INSTANTIATE_TEST_SUITE_P(All, Screens,
                         testing::Combine(testing::ValuesIn(spokenLanguages()),
                                          testing::Values("1024x768", "1280x720", "2520x1080")),
                         [](auto& test) { return std::get<0>(test.param) + "_" + std::get<1>(test.param); });

TEST(BattleCards, HaveRoomForEveryEnemyAndGun) {
  constexpr float narrowestView = 2048;
  BattleGame game(1);
  Trial{}.begin(game);
  auto& ui = *game.battle().uicontrol;
  auto& panel = *ui.bottom_panel;
  for (auto& language : spokenLanguages()) {
    // The language is changed within the running battle, so each card has to be filled anew
    // afterwards.
    game.play("language " + language);
    for (auto& kind : GameEnter::self->enemies) {
      if (!kind->showingInEncyclopedia) continue;
      ui.enemy_tooltip->loadEnemy(kind);
      EXPECT_EQ(joined(flawsOnScreen()), "") << language;
    }
    for (auto& gun : GameEnter::self->cannonDescriptions) {
      panel.gunplank->title->initialize(gun->name);
      // The title and the figures share one line, with 100 units kept free. If the figures take
      // 900, the name must stay below 1048 to fit into 2048.
      float name = panel.gunplank->title->label->textSize().x + 100;
      EXPECT_LT(name + panel.gunplank->figures_width, narrowestView) << language << " " << gun->name;
    }
  }
}

struct Inspection : CityTest {};

// Shows that the inspection really complains, since a tour without findings would also pass if it
// saw nothing. Every round opens the message anew and requires it to be clean first, so the
// complaint can only come from the plant.
TEST_F(Inspection, FindsWhatWasPlanted) {
  enter();
  const std::pair<const char*, const char*> plants[] = {
      {"set message_text/Label.text=msg_nothing", "shows an id"},
      {"set message_text/Label.text=Only ### left", "has an unfilled place"},
      {"set message_text/Label.size=200x60", "units high"},
      {"set message_text/Object.x=400", "sticks out of its frame"},
      {"set message/button_ok/Sprite.sprite=", "has no picture"},
      {"set message/button_ok/Object.x=1300", "is off the screen"},
      {"set message/button_ok/Sprite.sprite=banner_won", "late"}};
  for (auto [plant, complaint] : plants) {
    game.play("show message msg_store_closed\nlook message");
    EXPECT_EQ(joined(flawsOnScreen()), "");
    game.play(plant);
    EXPECT_NE(joined(flawsOnScreen()).find(complaint), std::string::npos) << plant;
    game.play("close");
  }
}

// Adds up the pages that a scene needs and compares them with the budget that remains beside the
// glyphs. Each page is dropped as soon as it is counted, so they don't pile up in memory. With
// four bytes to an entry, a page of 1,000,000 entries takes 4,000,000 bytes.
TEST(Scenes, FitIntoVideoMemory) {
  Game game(Game::All);
  for (auto name : {"mainmenu_pc", "zone1", "game"}) {
    size_t bytes = 0;
    for (size_t index : pages().of(*library().find(name))) {
      bytes += pages().page(index).pixels.size() * sizeof(uint32_t);
      pages().drop(index);
    }
    EXPECT_LT(bytes, SdlSurface::mostBytes - roomForLetters) << name;
  }
}

}  // namespace
