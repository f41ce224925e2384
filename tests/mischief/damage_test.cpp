// A damaged profile may be set aside or mended, with a line in the log; but the city must open and live.
#include "campaign/keeper.hpp"
#include "city/city.hpp"
#include "gamedata/spoil.hpp"

struct DamagedProfile : CityTest, testing::WithParamInterface<bool> {
  static inline std::string sound;  ///< of a story that has been played for some days

  static void SetUpTestSuite() {
    Game game(Game::All);
    keeper::Keeper keeper(game, keeper::Rules::Touch, keeper::Battles::Decided);
    for (int day = 0; day < 3; ++day) keeper.playDay();
    sound = saveXml(profile());
  }
};
INSTANTIATE_TEST_SUITE_P(Rules, DamagedProfile, testing::Bool(),
                         [](auto& touch) { return touch.param ? "Touch" : "Desktop"; });

/// The Gunroom draws every place, so this once took all memory; chance alone seldom meets it.
static std::string withPlacesWithoutEnd(std::string profile) {
  const std::string tag = "<free_warehouse_cells>";
  size_t from = profile.find(tag) + tag.size();
  return profile.replace(from, profile.find('<', from) - from, "2147483647");
}

TEST_P(DamagedProfile, StillOpensTheCity) {
  if (GetParam()) playByTouchRules();
  storyGoesOn = true;
  const std::string file = Files::data() + (GetParam() ? "/Saves/save.xml" : "/Saves/save1.xml");
  for (int round = 0; round < 60 && !HasFailure(); ++round) {
    Files::write(file, round ? spoilValues(sound) : withPlacesWithoutEnd(sound));
    restart();
    game.play("key escape\nwait 20\nkey tab\nwait 20");
    size_t errors = game.errors().size();
    game.step(30);
    EXPECT_TRUE(zn_Level::self->started) << round;
    EXPECT_EQ(game.errors().substr(errors), "") << "it fails in every frame, in round " << round;
    theLog().clear();
  }
}
