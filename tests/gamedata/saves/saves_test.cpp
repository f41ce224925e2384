// The files of the player's progress: written, killed, lost, damaged, of older versions.
#include <gmock/gmock-matchers.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>

#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/full_disk.hpp"
#include "gamedata/grown_profile.hpp"
#include "gamedata/profile.hpp"
#include "gamedata/saves/OneSave.hpp"
#include "services/reports/KestServer.hpp"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// Notes the kinds of the reports in place of sending them.
struct Reports : KestServer {
  std::vector<std::string> kinds;
  // The second field of the form carries the kind, such as "Deserialize"; nothing goes over the
  // network.
  void UploadSaveCrash() override { kinds.push_back(formSaveCrash->at(1).second); }
};

struct SavesTest : ProfileTest {
  Reports logging;
  // The base has already loaded a game by now, so the list starts with what the test itself does.
  SavesTest() { KestServer::self = &logging; }
  // The platform is global, so the slot test would otherwise hand its desktop setting to the tests
  // after it.
  ~SavesTest() override { Utilities::currentGlobalPlatform = CurrentGlobalPlatform::MOBILE; }

  // Takes the list and leaves it empty, so each call shows only the reports since the last one.
  std::vector<std::string> reports() { return std::exchange(logging.kinds, {}); }
  // A file that can't be read gives "nothing", which keeps it apart from an empty file.
  static std::string stored(const std::string& name) { return Files::read(file(name)).value_or("nothing"); }
};

TEST_F(SavesTest, TheFirstStartMakesANewGameWithoutAWord) {
  std::filesystem::remove_all(Files::data() + "/Saves");
  // Set to 0 beforehand, so the 100 found later must come from this start.
  Prefs::setInt("KestNotF", 0);
  restart();
  EXPECT_THAT(reports(), ElementsAre());
  EXPECT_EQ(Prefs::getInt("KestNotF"), 100);
  EXPECT_TRUE(profile().active);
  EXPECT_EQ(player().money, 5000);
  EXPECT_EQ(Saves::statistics->initialGold, 5000);
  EXPECT_THAT(stored("save.xml"), HasSubstr("<SavesProfile>\n  <saveVersion>21</saveVersion>\n"));
  EXPECT_THAT(stored("save.xml"), testing::Not(HasSubstr("<carrier")));
  EXPECT_THAT(stored("statistics.xml"), HasSubstr("<GeneralStatistics>"));
}

TEST_F(SavesTest, WhatCannotBeReadIsReportedAndKept) {
  struct Case {
    const char *name, *profile;
    std::vector<std::string> reports;
  } cases[] = {
      {"damaged", "<SavesProfile><player><money>7</", {"Deserialize", "InTry"}},
      {"no number",
       "<SavesProfile><player><money>many</money></player></SavesProfile>",
       {"Deserialize", "InTry"}},
      {"without player", "<SavesProfile />", {"Deserialize", "InTry"}},
      {"empty", "", {"Deserialize", "InTry"}},
  };
  // Counts the copies set aside. Each case must get the next number, from .damaged1 to .damaged4,
  // and leave the earlier copies alone.
  int kept = 0;
  for (auto& each : cases) {
    SCOPED_TRACE(each.name);
    // 77 differs from the 5000 of a new game, so the amount after the restart tells which of the
    // two was loaded.
    player().money = 77;
    Saves::save();
    // The statistics are readable, but they belong to the damaged profile and are set aside
    // together with it.
    std::string statistics = stored("statistics.xml");
    Files::write(file("save.xml"), each.profile);
    restart();
    EXPECT_EQ(reports(), each.reports);
    EXPECT_EQ(player().money, 5000);
    std::string number = std::to_string(++kept);
    EXPECT_EQ(stored("save.xml.damaged" + number), each.profile);
    EXPECT_EQ(stored("statistics.xml.damaged" + number), statistics);
  }
  // A missing profile beside existing statistics is reported too, but as "CheckFile" in place of
  // "Deserialize".
  Files::remove(file("save.xml"));
  restart();
  EXPECT_THAT(reports(), ElementsAre("CheckFile", "InTry"));
}

TEST_F(SavesTest, ADiskThatFailsNeverStopsTheGame) {
  // With the folder gone the save fails. That may cost one report, but the state in memory has to
  // stay.
  std::filesystem::remove_all(Files::data() + "/Saves");
  player().money = 123;
  Saves::save();
  EXPECT_THAT(reports(), ElementsAre("Except"));
  EXPECT_EQ(player().money, 123);

  std::filesystem::create_directories(file("save.xml"));  // there, but no file
  restart();
  EXPECT_THAT(reports(), ElementsAre("Excep"));
  EXPECT_EQ(player().money, 5000);
}

/// Rights don't bind the administrator: as long as this lives, the test is somebody else and owns the data.
struct OrdinaryUser {
  // The user without rights of its own on common Unix systems.
  static constexpr uid_t nobody = 65534;
  // For an ordinary user the test can run at once; for root this turns true only when the whole
  // change has worked.
  bool wasRoot = geteuid() == 0, is = !wasRoot;
  OrdinaryUser() {
    if (!wasRoot) return;
    // The files are handed over before the user changes, because afterwards the process may no
    // longer give them away.
    bool owns = chown(Files::data().c_str(), nobody, nobody) == 0;
    for (auto& entry : std::filesystem::recursive_directory_iterator(Files::data()))
      owns = owns && chown(entry.path().c_str(), nobody, nobody) == 0;
    is = owns && seteuid(nobody) == 0;
  }
  // Only the effective user was changed, so the process may return to root. Later tests need that
  // to clean up and to write.
  ~OrdinaryUser() { EXPECT_TRUE(!wasRoot || seteuid(0) == 0); }
};

TEST_F(SavesTest, WhatCouldNotBeOpenedIsNeverWrittenOver) {
  OrdinaryUser user;
  if (!user.is) GTEST_SKIP() << "there is no other user";
  struct Case {
    const char *name, *file;
    mode_t fileRights, folderRights;
  } cases[] = {{"a closed folder", "save.xml", 0644, 0},
               {"a closed file in a folder that takes no change", "save.xml", 0, 0555},
               {"closed statistics", "statistics.xml", 0, 0755}};
  for (auto& each : cases) {
    SCOPED_TRACE(each.name);
    std::filesystem::remove_all(file(""));
    restart();
    player().money = 9999;
    Saves::statistics->initialGold = 9999;
    Saves::save();
    // The file comes first, since a closed folder would no longer let chmod reach it.
    chmod(file(each.file).c_str(), each.fileRights);
    chmod(file("").c_str(), each.folderRights);
    restart();
    // The folder opens again before the next save. This is the dangerous moment: the new game
    // could now replace the old progress, and must move it aside first.
    chmod(file("").c_str(), 0755);
    Saves::save();
    std::string kept = each.file + std::string(".damaged1");
    chmod(file(kept).c_str(), 0644);
    // The 9999 is in the profile as money and in the statistics as initialGold, so one check
    // serves both files.
    EXPECT_THAT(stored(kept), HasSubstr(">9999<"));
    EXPECT_NE(stored(each.file), "nothing");
  }
}

TEST_F(SavesTest, AFullDiskLeavesTheOldFile) {
  std::string before = stored("save.xml");
  player().money = 123;
  {
    // Lives only as long as the save, so that the checks below work on a normal disk again.
    FullDisk disk;
    Saves::save();
  }
  EXPECT_THAT(reports(), ElementsAre("Serialize"));
  EXPECT_EQ(stored("save.xml"), before);
  // The failed attempt must not leave its half-written file behind.
  EXPECT_EQ(stored("save.xml.new"), "nothing");
}

TEST_F(SavesTest, AGameBegunOutsideItsFolderGoesOn) {
  std::filesystem::remove_all(file(""));
  // A plain file takes the name of the folder, so the folder can't be created and the save has to
  // land elsewhere. Once the name is free again, the next load must still find that progress.
  Files::write(Files::data() + "/Saves", "no folder");
  restart();
  player().money = 123;
  Saves::save();
  Files::remove(Files::data() + "/Saves");
  restart();
  EXPECT_EQ(player().money, 123);
}

TEST_F(SavesTest, ASecondCopyFindsTheDataTaken) {
  ASSERT_TRUE(Files::claimData());
  pid_t second = fork();
  // The child reports its claim as the exit code, 0 for refused. _exit ends it without running the
  // parent's test cleanup a second time.
  if (second == 0) _exit(Files::claimData());
  // Starts at -1, so a failed waitpid can't pass for a refusal.
  int status = -1;
  waitpid(second, &status, 0);
  EXPECT_EQ(status, 0);
}

TEST_F(SavesTest, WhatMattersIsSavedAtOnce) {
  descr_shopItem bonus;
  bonus.isBonus = true;
  data.tower->laser_barrels_bonus = 1;
  addTech(1, "mc0");
  auto& p = player();
  p.addBonus(6, 1);
  // The deeds run in this order on one game, and the sale takes the last cannon in the list, after
  // the purchase has run.
  std::pair<const char*, std::function<void()>> deeds[] = {
      {"buying a gun", [&] { p.buyCannon(data.cannonDescriptions[1]); }},
      {"selling it", [&] { p.sellCannon(data.cannons.back()); }},
      {"burning fuel", [&] { p.removeEnergy(1); }},
      {"shopping", [&] { p.buyShopItem(bonus); }},
      {"raising steam", [&] { p.refillSteamBarrel(); }},
      {"ending a research", [&] {
         profile().techwork = make<sav_TWork>(0, data.curdate, 2);
         later(60);
       }}};
  for (auto& [name, deed] : deeds) {
    std::string before = saveXml(profile());
    deed();
    // Without this check a deed that did nothing would pass, as the file would still match.
    EXPECT_NE(saveXml(profile()), before) << name;
    EXPECT_EQ(stored("save.xml"), saveXml(profile())) << name;
  }
}

TEST_F(SavesTest, ADealIsOnDiskWholeOrNotAtAll) {
  Saves::save();
  // removeEnergy asks for a save while the deal is half done, with the fuel gone and the money not
  // yet paid. The file must not change at that point, or a crash would keep only the first half.
  auto trade = [&] {
    std::string before = stored("save.xml");
    player().removeEnergy(1);  // saves
    ++player().money;
    EXPECT_EQ(stored("save.xml"), before);
  };
  // The trade runs inside a frame, and by the end of the step the file holds both halves.
  game.w.after(&data, 0, trade);
  game.step();
  EXPECT_EQ(stored("save.xml"), saveXml(profile())) << "within a frame";
  {
    // Holds the writing back beyond the end of a frame. The second trade runs under a nested
    // OneSave, and once the outer one has ended the file must contain both trades.
    OneSave deal;
    game.w.after(&data, 0, trade);
    game.step();
    {
      OneSave inner;
      trade();
    }
  }
  EXPECT_EQ(stored("save.xml"), saveXml(profile())) << "over several";
}

TEST_F(SavesTest, StatisticsAreLostAlone) {
  player().money = 123;
  Saves::save();
  Files::write(file("statistics.xml"), "<Gen");
  restart();
  EXPECT_EQ(player().money, 123);
  // New statistics begin with the gold the player has now, not with the 5000 of a new game.
  EXPECT_EQ(Saves::statistics->initialGold, 123);
  EXPECT_EQ(stored("statistics.xml.damaged1"), "<Gen");
  EXPECT_THAT(stored("statistics.xml"), HasSubstr("<initialGold>123</initialGold>"));
}

/// Kills a process that does nothing but save, again and again.
TEST_F(SavesTest, AKilledGameHasItsLastStateOrTheOneBefore) {
  growOld(profile());
  int state = 0;
  // Stops after 150 rounds or three seconds, whichever comes first, so a slow disk doesn't hold up
  // the tests.
  auto end = std::chrono::steady_clock::now() + std::chrono::seconds(3);
  for (int round = 0; round < 150 && std::chrono::steady_clock::now() < end; ++round) {
    // Through this pipe the child names each state after its save has returned.
    int saved[2];
    ASSERT_EQ(pipe(saved), 0);
    pid_t child = fork();
    if (child == 0) {
      for (;;) {
        player().money = ++state;
        Saves::save();
        if (::write(saved[1], &state, sizeof(state)) < 0) _exit(1);
      }
    }
    // The parent must close its own writing end, or the reading below would never see the end of
    // the pipe and would hang.
    close(saved[1]);
    // Waits for the first finished save, so there is a known state before the kill.
    ASSERT_EQ(::read(saved[0], &state, sizeof(state)), ssize_t(sizeof(state)));
    // The pause grows by 37 microseconds a round and wraps at 4000, so the kills strike at
    // different points of a save.
    usleep(useconds_t(round * 37 % 4000));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    // Reads what the child still managed to say; the last number is the newest save known to be
    // complete.
    for (int later; ::read(saved[0], &later, sizeof(later)) == ssize_t(sizeof(later));) state = later;
    close(saved[0]);
    restart();
    // One more is allowed, because the kill can fall between a finished save and its message.
    ASSERT_THAT(player().money, testing::AnyOf(state, state + 1)) << "round " << round;
    ASSERT_THAT(reports(), ElementsAre());
    // The next child counts on from what was really on disk.
    state = player().money;
  }
  EXPECT_FALSE(Files::exists(file("statistics.xml.damaged1")));
}

// --- older profiles ---------------------------------------------------------------------------------

TEST_F(SavesTest, AnOldProfileIsBroughtUpToDateAndCompleted) {
  auto quest = [](const char* name, int state) {
    return "<sav_Quest><nm>" + std::string(name) + "</nm><st>" + std::to_string(state) + "</st></sav_Quest>";
  };
  // A profile of version 4 with gaps: it starts with a byte order mark, has an element nobody
  // knows, one resource, one cannon and three zones.
  Files::write(
      file("save.xml"),
      "\xef\xbb\xbf<?xml version=\"1.0\"?><SavesProfile "
      "xmlns:xsi=\"http://www.w3.org/2001/XMLSchema-instance\">"
      "<saveVersion>4</saveVersion><unheardOf>5</unheardOf>"
      "<player><money>1234</money><resources><float>1.5</float></resources><cannons><pi_Cannon><cannonID>1"
      "</cannonID><id>7</id><upgrades><int>0</int><int>3</int></upgrades></pi_Cannon></cannons></player>"
      "<storage><n>Storage</n><t>5</t><s>1</s><l>3</l></storage>"
      "<global_zones><sav_GlZone><id>0</id><state>1</state></sav_GlZone><sav_GlZone><id>1</id></sav_GlZone>"
      "<sav_GlZone><id>2</id><state>1</state><story><sav_Mission><id>0</id></sav_Mission></story></"
      "sav_GlZone>"
      "</global_zones><quest>" +
          quest("z5q4", 2) + quest("z6q1", 1) + quest("z8q3", 2) + quest("z8q4", 1) +
          "</quest><achievements><sav_Ach><id>1</id><finished>true</finished></sav_Ach></achievements>"
          "</SavesProfile>");
  restart();
  auto& p = profile();
  EXPECT_EQ(p.saveVersion, 21);
  EXPECT_EQ(player().money, 1234);
  // The stored 1.5 stays, and the missing entries are filled in behind it.
  EXPECT_THAT(player().resources, ElementsAre(1.5f, 50, 5));
  EXPECT_THAT(player().cannons.at(0)->upgrades, ElementsAre(0, 3));
  EXPECT_EQ(p.storage->l, 3);
  EXPECT_EQ(std::tuple(p.event1, p.event2, p.event3), std::tuple(2, 2, 0));
  // The zone had one story mission in the file and gains a second.
  EXPECT_EQ(p.global_zones[2]->story.size(), 2u);
  EXPECT_EQ(p.current_tutorial, 0);  // absent, not "none"

  // What it lacked is that of a new game.
  EXPECT_EQ(p.railGold->l, 2);
  EXPECT_EQ(p.global_zones[14]->id, 14);
  EXPECT_EQ(p.achievements.size(), size_t(Medal::amount));
  // The file said finished, but profiles older than version 6 lose their achievements.
  EXPECT_FALSE(p.achievements[0]->finished);
  EXPECT_EQ(p.victor->st, sav_Chr::Ready);
  EXPECT_EQ(player().bonuses[6]->id, 6);
  EXPECT_EQ(PlayerInfo::self, p.player.get());
  EXPECT_THAT(stored("save.xml"), HasSubstr("<saveVersion>21</saveVersion>"));
}

TEST_F(SavesTest, EachVersionTakesItsOwnRoad) {
  auto& p = profile();
  // Sets all the flags, runs the update and returns which of them are left. The younger the
  // version, the fewer are reset: 5 loses all four, 6 keeps the achievement, 9 also game_finished,
  // and 20 loses only DontShowRateUs.
  auto from = [&](int version) {
    p.clear();
    p.saveVersion = version;
    p.achievements[2]->finished = p.game_finished = p.GDRP_SHOWN = p.DontShowRateUs = true;
    p.global_zones[2]->state = 0;
    p.updateSaves();
    return std::tuple(p.saveVersion, bool(p.achievements[2]->finished), p.game_finished, p.GDRP_SHOWN,
                      p.DontShowRateUs);
  };
  EXPECT_EQ(from(5), std::tuple(21, false, false, false, false));
  EXPECT_EQ(from(6), std::tuple(21, true, false, false, false));
  EXPECT_EQ(from(9), std::tuple(21, true, true, false, false));
  // With state 0 the zone gets no story, unlike the version 4 profile above, where its state is 1.
  EXPECT_THAT(p.global_zones[2]->story, ElementsAre());
  EXPECT_EQ(from(20), std::tuple(21, true, true, true, false));
  // Version 3 lies below the range that is updated, 21 is current and 22 is newer; they keep even
  // their number. The loop ends on 22, which is what the save below writes.
  for (int untouched : {3, 21, 22}) EXPECT_EQ(from(untouched), std::tuple(untouched, true, true, true, true));
  player().money = 77;
  Saves::save();
  restart();  // what a newer game left is played as it is
  EXPECT_EQ(std::pair(profile().saveVersion, player().money), std::pair(22, 77));
}

// --- the desktop's slots and settings ---------------------------------------------------------------

TEST_F(SavesTest, EachSlotOfTheDesktopHasItsOwnFiles) {
  Utilities::currentGlobalPlatform = CurrentGlobalPlatform::PC;
  Saves::saveSlot = 2;
  restart();
  player().money = 222;
  Saves::save();
  Saves::saveSlot = 1;
  // Slot 1 has no game yet, so its start time must be the moment of loading, not that of the slot
  // played before.
  Clock::set(Clock::now() + 3600);  // an hour in the menu is not played
  restart();
  EXPECT_EQ(player().money, 5000);
  EXPECT_EQ(Saves::statistics->timeStartedGame, Clock::now());

  auto shown = Saves::getSavesFromSlot(2);
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->player->money, 222);
  // Looking into another slot must not make its player the current one.
  EXPECT_EQ(PlayerInfo::self, profile().player.get());
  // An empty slot gives null; clearing one a second time still counts as success.
  EXPECT_FALSE(Saves::getSavesFromSlot(3));
  EXPECT_TRUE(Saves::clearSaveSlot(2));
  EXPECT_TRUE(Saves::clearSaveSlot(2));
  EXPECT_FALSE(Files::exists(file("save2.xml")) || Files::exists(file("statistics2.xml")));
}

TEST_F(SavesTest, SettingsBeginWithTheWindowAndLastOnTheDesktop) {
  Prefs::setInt("Screenmanager Resolution Width", 1600);
  EXPECT_EQ(Saves::loadSettings(), Saves::SettingsCreated);
  EXPECT_EQ(Saves::settings->resolution_width, 1600);
  EXPECT_EQ(Saves::settings->pause_autobattle, 1);
  Saves::settings->language = 8;
  Saves::saveSettings();
  // A later window width changes only default_width, to 1280; the chosen 1600 comes from the file.
  Prefs::setInt("Screenmanager Resolution Width", 1280);
  EXPECT_EQ(Saves::loadSettings(), Saves::SettingsRead);
  EXPECT_EQ(std::tuple(Saves::settings->resolution_width, Saves::settings->default_width,
                       Saves::settings->language),
            std::tuple(1600, 1280, 8));

  Utilities::currentPlatform = CurrentPlatform::ANDROID;
  EXPECT_EQ(Saves::loadSettings(), Saves::NoSettings);
  // The destructor doesn't restore this platform or the settings, so the test does it here.
  Utilities::currentPlatform = CurrentPlatform::STANDALONE_AND_EDITOR;
  Saves::settings = nullptr;
}

TEST_F(SavesTest, PreferencesOutliveTheRun) {
  Prefs::setFloat("SoundVol", 0.35f);
  // The key contains spaces and an equals sign and has to come back whole.
  Prefs::setInt("a = b", -3);
  Prefs::flush();
  std::string here = Files::data();
  // Changing the folder drops the values in memory, so after the return they can only come from
  // the flushed file.
  Files::setData("/nowhere");
  EXPECT_FALSE(Prefs::has("SoundVol"));
  Files::setData(here);
  EXPECT_EQ(Prefs::getFloat("SoundVol"), 0.35f);
  EXPECT_EQ(Prefs::getInt("a = b"), -3);
  EXPECT_EQ(Prefs::getInt("nothing", 4), 4);
}

}  // namespace
