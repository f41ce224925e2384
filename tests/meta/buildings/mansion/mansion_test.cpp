// The Keeper's House, tab by tab.
#include "city/city.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "meta/buildings/mansion/gui_manQuestPlank.hpp"
#include "worldmap/gm_Main.hpp"

// Tabs go by number: 0 is the log book, 1 the parts, 2 the quests, 3 the medals and 4 the enemies.
// Half a second lets the chosen one come in before it is read.
struct Mansion : CityTest {
  void open(int tab) {
    screens().showMansion(tab);
    game.seconds(0.5f);
  }
  std::string text(const std::string& label) { return value("@top/" + label + "/Label.text"); }
  std::string count(const std::string& name) { return value(name + "/Object.count"); }
};

TEST_F(Mansion, TheLogBookAddsUpTheQuartersThatStand) {
  // Stored level 2 is the first at which a quarter stands, so this one earns while the untouched
  // upper one reads "Not here yet".
  profile().middleGold->l = 2;
  player().level = 19;
  player().exp = 99999;
  enter();
  open(0);
  EXPECT_EQ(text("qhighgold"), "Not here yet");
  EXPECT_TRUE(text("qmiddlegold").starts_with("120 crowns"));
  EXPECT_EQ(text("exp_label"), "99999");
  EXPECT_EQ(text("charinfo_victor/current_status"), "Not here yet");
  EXPECT_EQ(count("trainmaxleveltitle"), "0");
}

TEST_F(Mansion, APartLeadsToItsFactoryOnceFactoriesAreKnown) {
  enter();
  open(1);
  game.play("tap lineM/part1/gotoButton\nwait 30");
  // Before the quest z2q1 is finished, the tap leaves the mansion where it is.
  EXPECT_EQ(topWindow(), "mansion");

  finishQuests({"z2q1"});
  // Saved before the restart, so that the finished quest is there when the game is read again.
  Saves::save();
  restart();
  open(1);
  game.play("tap lineM/part1/gotoButton\nwait 30");
  EXPECT_EQ(topWindow(), "");
  EXPECT_TRUE(gm_Main::self->onScreen);
}

TEST_F(Mansion, AQuestFoldsOutAndPushesTheOthersDown) {
  finishQuests({"z0q1", "z0q2", "z0q3", "z0q4"});
  enter();
  open(2);
  auto& planks = game.find<gui_manQuestPlank>("quest_plank")->active_quests;
  ASSERT_GE(planks.size(), 4u);
  // Counting from the end keeps the test free of how many planks come before z0q4.
  auto latest = planks[planks.size() - 4], next = planks[planks.size() - 3];
  EXPECT_EQ(latest->questname->curtextid, "z0q4_title");
  float before = next->object->pos().y;
  latest->onQuestClick();
  game.seconds(0.5f);
  // Downwards is towards smaller y, so the fold pushes the next plank down by 80 * 2 + 55 = 215.
  EXPECT_FLOAT_EQ(before - next->object->pos().y, 80 * 2 + 55);
}

TEST_F(Mansion, MedalsSlideAWholePage) {
  profile().achievements[15]->finished = true;
  enter();
  open(3);
  // The second tap comes three steps after the first, while the page may still slide; the medals
  // must nevertheless rest at a full page's place. Index 15 is "achievement 16", as the names
  // count from 1.
  game.play("tap swap2\nwait 3\ntap swap2\nwait 30");
  EXPECT_FLOAT_EQ(game.w.named("achievement 16")->pos().x, -580);
  EXPECT_EQ(game.w.named("achievement 16")->below("description")->get<loc_DynamicText>()->curtextid,
            "ach_Earned16");
}

TEST_F(Mansion, OnlyEnemiesThatWereMetAreListed) {
  enter();
  // Marked after entering but before the tab opens, so the list has to be made from what is known
  // at opening.
  for (auto name : {"Tank1", "Boss_Airship", "Rocket"})
    profile().enemies_shown[size_t(data.getEnemyFromName(name)->id)] = true;
  open(4);
  // Three are marked as met but one plank stands here; the boss is found under "bigones" instead.
  EXPECT_EQ(count("man_EncyclopediaEnemySinglePlank"), "1");
  EXPECT_EQ(count("man_nobody"), "0");
  EXPECT_NE(text("rows/Defense").find("Chatterers: [b][FF0000FF]-25%[-][/b] damage\n"), std::string::npos);
  EXPECT_NE(text("rows/Vulnerabilities").find("Thumpers: [b][00FF02FF]+40%"), std::string::npos);
  game.play("tap bigones");
  EXPECT_EQ(count("known"), "1");
  EXPECT_EQ(count("boss2/known"), "1");
}
