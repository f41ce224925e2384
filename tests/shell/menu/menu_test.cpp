// The desktop's menu: slots, options, credits.
#include "engine/draw/label.hpp"
#include "engine/platform/application.hpp"
#include "engine/platform/display.hpp"
#include "shell/menu/MainMenuController.hpp"
#include "shell/menu/MainMenuOptions.hpp"
#include "shell/menu/MainMenuStartGameWindow.hpp"
#include "shell/menu/gui_Authors.hpp"
#include "shell/shell.hpp"
#include "shell/text/loc_Text.hpp"

namespace {

// The menu is worked as a player would work it: a test writes slots or settings, opens the menu
// scene, plays taps with waits for the fades, and then reads planks, settings or files. What a
// test stores has to be there before open, since the menu shows what it finds. Saves, Display,
// Prefs and Utilities hold static state that these tests share, so a test that changes the display
// puts it back at its end.
struct MenuTest : ShellTest {
  /// A slot as a played game leaves it.
  static void store(int slot, int level, int version = SavesProfile::currentVersion) {
    // The old profile is dropped before the slot number changes, so load and save both work on the
    // new slot. The slot stored last stays the current one.
    Saves::deInitialize();
    Saves::saveSlot = slot;
    Saves::load();
    // State 1 in the first zone makes the slot count as played; with 0 its plank offers a new
    // game.
    Saves::curSaves->global_zones[0]->state = 1;
    Saves::curSaves->player->level = level;
    Saves::curSaves->saveVersion = version;
    Saves::save();
  }
  void open() {
    game.w.spawn("shellservices");
    game.play("scene mainmenu_pc\nwait 2");
  }
  std::string caption(int slot) {
    return in<MainMenuProfilePlank>("slot" + std::to_string(slot))->top_text->curtextid;
  }
  static std::string file(int slot) { return Saves::getSavePath(slot, "save"); }
};

TEST_F(MenuTest, SlotsTellWhatTheyHold) {
  store(2, 12);
  store(3, 5, 3);
  // Slot 1 is stored last so that curSaves is still its profile when the state is changed below.
  store(1, 1);
  Saves::curSaves->global_zones[0]->state = 0;  // made by the start of the program, never played
  Saves::save();
  open();
  game.play("tap play\nwait 2\ntap slot2/card\nwait 30");  // too early: the list still fades in
  EXPECT_EQ(game.w.scene, "mainmenu_pc");
  EXPECT_EQ(caption(1), "stMMEmptySave");
  EXPECT_EQ(caption(2), "stMMLoadSave");
  EXPECT_EQ(in<MainMenuProfilePlank>("slot2")->level_text->text, "12");
  EXPECT_EQ(caption(3), "stMMOutdated");
  EXPECT_EQ(in<MainMenuProfilePlank>("slot3")->top_text->label->tint, (color{1, 0, 0, 1}));
  EXPECT_EQ(caption(4), "stMMEmptySave");
  // The planks are already on screen, so this shows that open texts change with the language.
  texts->setNewLanguage("hu_HU");
  game.step(2);
  EXPECT_EQ(in<MainMenuProfilePlank>("slot4")->top_text->label->text, "Új játék");
}

TEST_F(MenuTest, DeletingAsksFirst) {
  store(2, 12);
  open();
  // The answer "no" takes the question back, so the tap on "yes" that follows at once must not
  // delete anything.
  game.play(
      "tap play\nwait 30\ntap slot2/deleteSaveObject\nwait 30\ntap question/no\ntap question/yes\nwait 30");
  EXPECT_TRUE(Files::exists(file(2)));
  game.play("tap slot2/deleteSaveObject\nwait 30\ntap question/yes\nwait 30");
  EXPECT_FALSE(Files::exists(file(2)));
  EXPECT_EQ(caption(2), "stMMEmptySave");
  // An emptied slot has nothing to delete, so its button goes as well.
  EXPECT_EQ(value("slot2/deleteSaveObject/Object.active"), "false");
}

TEST_F(MenuTest, OutdatedSlotIsBegunAnew) {
  store(3, 30, 3);
  open();
  // A tap on an outdated card deletes the old save and starts a new game in the same slot, which
  // is why level 30 becomes 1 below.
  game.play("tap play\nwait 30\ntap slot3/card\nwait-until scene=zone1 90");
  EXPECT_EQ(Saves::saveSlot, 3);
  EXPECT_EQ(PlayerInfo::self->level, 1);
  EXPECT_EQ(Saves::curSaves->saveVersion, SavesProfile::currentVersion);
  EXPECT_FALSE(MainMenuController::self);
}

TEST_F(MenuTest, NothingElseCanBeChosenWhileTheGameLoads) {
  store(3, 30, 3);
  open();
  game.play("tap play\nwait 30");
  // From here on slot 2 is being loaded. The handlers are called directly, and each has to refuse
  // by itself: slot 3 would lose its file, slot 4 would replace the chosen slot, and the options
  // would open over the loading.
  MainMenuController::self->loadGame(2);
  in<MainMenuProfilePlank>("slot3")->onProfileClick();
  EXPECT_TRUE(Files::exists(file(3)));
  MainMenuController::self->loadGame(4);
  MainMenuController::self->onOptionsClick();
  EXPECT_EQ(Saves::saveSlot, 2);
  EXPECT_EQ(value("options/Object.active"), "false");
}

// Opens the options with a window of 1280x720. The size is set and the settings are loaded before
// the menu opens, because the panel takes its present values from them. The destructor resets the
// display, which is static and would carry a changed size into later tests.
struct OptionsTest : MenuTest {
  OptionsTest() {
    Camera::pixels = {1280, 720};
    Display::set(0, 0, false);
    Saves::loadSettings();
    open();
    game.play("tap settings\nwait 30");
  }
  ~OptionsTest() override { Display::set(0, 0, false); }
  MainMenuOptions& options() { return *in<MainMenuOptions>("options"); }
  bool applies() { return options().button_apply->enabled(); }
};

TEST_F(OptionsTest, ListsWideModesAndMarksThePresentOne) {
  std::string rows;
  for (auto& row : options().popup_resolutions->variants)
    rows += row->object->name + (row->isActiveVariant ? "* " : " ");
  // The widest comes first, all three are 16 to 9, and the star stands at the size set by the
  // fixture.
  EXPECT_EQ(rows, "1920x1080 1600x900 1280x720* ");
}

TEST_F(OptionsTest, SizeWaitsForTheAnswer) {
  game.play("tap resolutions_go/field\nwait 20\ntap 1600x900\nwait 20");
  // Apply depends on a difference from the present size, not on the list having been used, so
  // choosing 1280x720 again turns it off.
  EXPECT_TRUE(applies());
  game.play("tap resolutions_go/field\nwait 20\ntap 1280x720\nwait 20");
  EXPECT_FALSE(applies());  // that is what it was

  // Full screen drops the size that was chosen but not applied, so nothing is left to apply once
  // it is switched off again.
  game.play("tap resolutions_go/field\nwait 20\ntap 1920x1080\nwait 20\ntap fullscreen");
  EXPECT_FALSE(options().resolution_changed);  // full screen has no size of its own
  EXPECT_EQ(options().popup_resolutions->current->curtext, "1280x720");
  game.play("tap fullscreen\nwait 2");
  EXPECT_FALSE(applies());

  // Leaving with a size not yet applied asks first; "no" closes the panel and puts the list back.
  game.play(
      "tap resolutions_go/field\nwait 20\ntap 1600x900\nwait 20\ntap options/back\nwait 30\ntap "
      "question/no\nwait 40");
  EXPECT_EQ(value("options/Object.active"), "false");
  EXPECT_EQ(options().popup_resolutions->current->curtext, "1280x720");
  // A confirmed size is stored, and the program begins again from VeryFirstScene.
  game.play(
      "tap settings\nwait 30\ntap resolutions_go/field\nwait 20\ntap 1600x900\nwait 20\ntap "
      "button_apply\nwait 30\ntap question/yes\n"
      "wait-until scene=VeryFirstScene 60");
  EXPECT_EQ(Saves::settings->resolution_width, 1600);
  EXPECT_EQ(Saves::settings->resolution_height, 900);
}

TEST_F(OptionsTest, ARefusedSizeIsForgotten) {
  game.play(
      "tap resolutions_go/field\nwait 20\ntap 1600x900\nwait 20\ntap options/back\nwait 30\ntap "
      "question/no\nwait 40");
  // Applying full screen alone must store the old width of 1280; a refused 1600 that was still
  // remembered would slip in here.
  game.play("tap settings\nwait 30\ntap fullscreen\ntap button_apply\nwait 30\ntap question/yes");
  EXPECT_EQ(Saves::settings->resolution_width, 1280);
  EXPECT_TRUE(Saves::settings->fullscreen);
}

TEST_F(MenuTest, FullScreenShowsTheSizeThatTheWindowGetsBack) {
  Saves::loadSettings();
  // While full screen is on, Display holds the screen's 1920x1080, and the window's own size is
  // found in the settings alone.
  Saves::settings->resolution_width = 1600;
  Saves::settings->resolution_height = 900;
  Display::set(1920, 1080, true);
  open();
  EXPECT_EQ(in<MainMenuOptions>("options")->popup_resolutions->current->curtext, "1600x900");
  Display::set(0, 0, false);
}

TEST_F(MenuTest, OnlyLinksWithAnAddressAreShown) {
  // One address is given, so the club's link is shown while the other two stay hidden.
  Files::write(Files::data() + "/services.txt", "club_url=https://lanthorn.example/club\n");
  open();
  game.play("expect gazette/Object.active=false\nexpect stMMFeedback/Object.active=false\ntap club");
  EXPECT_EQ(Application::lastLink, "https://lanthorn.example/club");
}

TEST_F(OptionsTest, LanguageLockAndVolumesCountAtOnce) {
  // Apply is never tapped here. The tap on the sound bar hits its middle, hence 0.5 and the
  // caption 50; the music knob, pulled to the value label, ends at 1 and 100.
  game.play(
      "tap language/field\nwait 20\ntap ru_RU\nwait 20\ntap fps\ntap options/sound/bar\ndrag music/bar/knob "
      "music/value\nwait 2");
  EXPECT_EQ(Prefs::getInt("Language"), 1);
  EXPECT_EQ(Saves::settings->language, 1);
  EXPECT_EQ(options().popup_languages->current->curtext, "Русский");
  EXPECT_EQ(Saves::settings->fpslock, 0);
  EXPECT_FLOAT_EQ(Prefs::getFloat("SoundVol"), 0.5f);
  EXPECT_EQ(value("options/sound/value/Label.text"), "50");
  EXPECT_FLOAT_EQ(Utilities::musicVol, 1);
  EXPECT_EQ(value("options/music/value/Label.text"), "100");
}

TEST_F(OptionsTest, AVolumeFollowsThePointerWithTheKnobUntilThePanelFades) {
  // The knob is first dragged away, so that 0.5 comes from the press on the bar's middle. Moving
  // on with the button held changes nothing, because the knob was not grabbed.
  game.play(
      "drag options/sound/bar/knob 1,1\npress options/sound/bar\nmove options/sound/value\nwait "
      "1\nrelease\nwait 1");
  EXPECT_FLOAT_EQ(Utilities::soundVol, 0.5f) << "the bar only hears the press";
  // Grabbed by the knob, the volume follows to 1. The panel is then closed with the button still
  // held, and the move to 0,0 must not pull the volume down.
  game.play(
      "press options/sound/bar/knob\nmove options/sound/value\nwait 1\ncall "
      "options/MainMenuOptions.onBackClick\nwait 3\nmove 0,0\nwait 40\nrelease\nwait 1");
  EXPECT_FLOAT_EQ(Utilities::soundVol, 1);
}

TEST_F(OptionsTest, AListsFieldOpensAndClosesIt) {
  for (std::string list : {"language", "resolutions_go"}) {
    game.play("tap " + list + "/field\nwait 20\nexpect " + list + "/popup/MainMenuOptionsPopup.shown=true");
    // The list counts as closed at once; the wait lets it fade before the next one is tried.
    game.play("tap " + list + "/field\nexpect " + list + "/popup/MainMenuOptionsPopup.shown=false\nwait 20");
  }
}

TEST_F(MenuTest, CreditsRunThroughOrEndWithEscape) {
  open();
  auto credits = in<gui_Authors>("credits");
  game.play("tap authors\nwait 60");
  float before = credits->panel_titres->localPos().y;
  game.seconds(1);
  EXPECT_NEAR(credits->panel_titres->localPos().y - before, 100, 1);
  // At the 100 a second measured above, 1000 would take ten seconds; a held pointer makes the
  // credits run faster.
  game.play("press 200 200\nwait 59\nrelease\nwait 1");
  EXPECT_GT(credits->panel_titres->localPos().y - before, 1000);
  game.play("key escape\nwait 60");
  // Closed credits lie far to the side, so their position tells whether they are open.
  EXPECT_EQ(value("credits/Object.x"), "-40000");
  game.play("tap authors\nwait 2");
  EXPECT_LT(credits->panel_titres->localPos().y, -850);  // from below the screen again
  // Nothing is pressed this time: the credits reach their end and close by themselves.
  game.seconds(60);
  EXPECT_EQ(value("credits/Object.x"), "-40000");
  EXPECT_EQ(game.w.scene, "mainmenu_pc");
}

}  // namespace
