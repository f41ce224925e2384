// Fades, the loading panel, and the scenes that lead to menu and city.
#include <gmock/gmock-matchers.h>

#include "battle/rules/LevelDecriptor.hpp"
#include "engine/draw/sprite.hpp"
#include "shell/loading/FadeInOutScreen.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "shell/loading/LoadingPanelTip.hpp"
#include "shell/shell.hpp"
#include "worldmap/missions/LevelManager.hpp"

namespace {

// These tests follow a change of scene behind its cover: the fade calls its listeners when the
// screen is covered and when it is clear, the loading panel picks a picture and stays until it is
// released, and the first scene waits for consent. Traveller is the fades' listener and writes its
// calls into one string, so that both their order and their number can be compared. Tests that use
// the fade or the panel reach them through static self pointers, which are there after
// addServices.
struct Traveller : Alive {
  std::string heard;
  void covered() {
    FadeInOutScreen::covered(this, &Traveller::covered);
    heard += "covered ";
  }
  void clear() {
    // Without this removal the handler would stay on the event and be called again by the next
    // fade.
    FadeInOutScreen::self->onFadeOut.remove(this, &Traveller::clear);
    heard += "clear ";
  }
};

struct LoadingTest : ShellTest {
  LoadingTest()
      : ShellTest("scene fon77\n  a\nscene plainscene\n  a\nscene zonetest\n  a\nscene middle\n  a\n") {}
  void addServices() {
    game.w.spawn("shellservices");
    game.step(2);
  }
  LoadingPanel& panel() { return *LoadingPanel::self; }
  // Joins a word for each active picture, so a comparison fails when two are shown at once as well
  // as when none is.
  std::string shown() {
    return std::string(panel().loading_2_bg->active() ? "plain " : "") +
           (panel().loading_towerfall->active() ? "falls " : "") +
           (panel().loading_towerup->active() ? "rises " : "");
  }
};

TEST_F(LoadingTest, FadeRunsItsContinuationOnceWhenTheScreenIsCovered) {
  Traveller traveller;
  EXPECT_FALSE(
      FadeInOutScreen::showFadeInOutWithAction(0.6f, &traveller, &Traveller::covered));  // there is none yet
  addServices();
  EXPECT_TRUE(FadeInOutScreen::showFadeInOutWithActionInAndOut(0.6f, &traveller, &Traveller::covered,
                                                               &Traveller::clear));
  // The time given covers both halves of the fade. With 0.6 the cover comes at about 0.3, between
  // the checks at 0.25 and 0.35, and the screen is clear at about 0.6, before the check at 0.75.
  game.seconds(0.25f);
  EXPECT_EQ(traveller.heard, "");
  game.seconds(0.1f);
  EXPECT_EQ(traveller.heard, "covered ");
  game.seconds(0.4f);
  EXPECT_EQ(traveller.heard, "covered clear ");
  // A fade without listeners of its own shows that the earlier ones are gone.
  FadeInOutScreen::showFadeInOut(0.2f);
  game.seconds(0.5f);
  EXPECT_EQ(traveller.heard, "covered clear ");
}

TEST_F(LoadingTest, FadeDuringAFadeBeginsFromClearAndBothContinueAtTheNextCover) {
  addServices();
  Traveller first, second;
  FadeInOutScreen::showFadeInOutWithAction(1, &first, &Traveller::covered);
  game.seconds(0.4f);
  // The first fade would cover at 0.5, but the second begins from clear at 0.4 and covers 0.5
  // later. So nothing is heard after another 0.4, and both listeners are called by 0.6.
  FadeInOutScreen::showFadeInOutWithAction(1, &second, &Traveller::covered);
  EXPECT_EQ(FadeInOutScreen::self->bg->alpha(), 0);
  game.seconds(0.4f);
  EXPECT_EQ(first.heard + second.heard, "");
  game.seconds(0.2f);
  EXPECT_EQ(first.heard + second.heard, "covered covered ");
}

TEST_F(LoadingTest, PictureFitsTheJourney) {
  addServices();
  LevelManager::activeLevel = make<LevelDecriptor>();
  LevelManager::activeLevel->mission_environment = 5;
  struct {
    const char *level, *from, *picture;
  } journeys[] = {{"fon77", "", "falls "},          {"game", "", "falls "},
                  {"GameToMainMenu", "", "rises "}, {"zone1", "GameToMainMenu", "rises "},
                  {"zone1", "", "plain "},          {"mainmenu_pc", "", "plain "}};
  // One panel serves all journeys without a reset, so each one also has to put away the picture of
  // the journey before. The two trips to zone1 differ just in where they come from.
  for (auto& journey : journeys) {
    panel().loadLevel(journey.level, journey.from);
    EXPECT_EQ(shown(), journey.picture) << journey.level;
  }
  // The environment's number ends the sprite's name, 5 giving bg_5, for both towers.
  EXPECT_EQ(panel().tower_fall_background->sprite, "bg_5");
  EXPECT_EQ(panel().tower_up_background->sprite, "bg_5");
  // The level is static and would otherwise outlast this test.
  LevelManager::activeLevel = nullptr;
}

TEST_F(LoadingTest, PanelStaysUntilTheSceneLetsItGo) {
  addServices();
  panel().loadLevel("plainscene");
  game.seconds(0.7f);
  EXPECT_EQ(game.w.scene, "plainscene");
  EXPECT_FALSE(panel().object->active());

  panel().loadLevel("zonetest");  // a city goes on loading its data
  game.seconds(3);
  EXPECT_TRUE(panel().object->active());
  // This flag is the release for a scene that holds the panel; the three seconds before show that
  // time alone doesn't end it.
  panel().panelRemoving = true;
  game.seconds(0.7f);
  EXPECT_FALSE(panel().object->active());

  panel().loadLevel("fon77");  // a background loads the battle itself
  game.seconds(1);
  EXPECT_TRUE(panel().object->active());
  EXPECT_FALSE(panel().ddd);
  // The hold from fon77 must not pass to the next journey: on the way to a plain scene the panel
  // goes by itself again.
  game.w.loadScene("plainscene");
  panel().loadLevel("middle");
  game.seconds(0.7f);
  EXPECT_FALSE(panel().object->active());
}

TEST_F(LoadingTest, PassingCloudsAreReplacedOneForOne) {
  addServices();
  panel().loadLevel("fon77");
  auto count = panel().clouds.size();
  // A copy of the references, which turn empty once their clouds are destroyed. It tells replaced
  // clouds from ones that merely stayed, which the count alone could not.
  auto first = panel().clouds;
  for (int i = 0; i < 120; ++i) {
    game.step();
    ASSERT_EQ(panel().clouds.size(), count);
    for (auto& cloud : panel().clouds) ASSERT_TRUE(cloud);
  }
  for (auto& cloud : first) EXPECT_FALSE(cloud);
}

TEST_F(LoadingTest, TipsChangeAndNeverRepeatAtOnce) {
  addServices();
  panel().loadLevel("zonetest");
  auto tip = panel().loading_2_bg->getBelow<LoadingPanelTip>();
  // A free choice among 14 tips would repeat the last one about four times in 60 changes, so this
  // many rounds would show it.
  for (int i = 0; i < 60; ++i) {
    int before = tip->curnumber;
    EXPECT_THAT(before, testing::AllOf(testing::Ge(1), testing::Le(14)));
    game.seconds(10.1f);
    EXPECT_NE(tip->curnumber, before);
  }
}

TEST_F(LoadingTest, ServicesKeepTheirFirstInstance) {
  addServices();
  auto panelBefore = LoadingPanel::self;
  auto fadeBefore = FadeInOutScreen::self;
  game.play("scene plainscene\nwait 2");
  addServices();  // their home scene comes again
  EXPECT_EQ(LoadingPanel::self, panelBefore);
  EXPECT_EQ(FadeInOutScreen::self, fadeBefore);
  int panels = 0, cameras = 0;
  // The self pointers can't reveal a second copy that stayed in the world, so all roots are
  // searched.
  for (auto* root : game.w.roots()) {
    panels += int(root->all<LoadingPanel>().size());
    cameras += int(root->all<Camera>().size());
  }
  EXPECT_EQ(panels, 1);
  EXPECT_EQ(cameras, 1);
}

TEST_F(LoadingTest, NothingBeginsWithoutConsent) {
  struct {
    CurrentGlobalPlatform platform;
    const char* next;
  } cases[] = {{CurrentGlobalPlatform::PC, "mainmenu_pc"},
               {CurrentGlobalPlatform::PC, "mainmenu_pc"},
               {CurrentGlobalPlatform::MOBILE, "zone1"}};
  Files::write(Files::data() + "/services.txt", "privacy_url=https://lanthorn.example/privacy\n");
  for (auto& [platform, next] : cases) {
    Utilities::currentGlobalPlatform = platform;
    // Every new profile asks, also on a device that was asked before.
    Saves::clearSaveSlot(1);
    // The profile in memory is dropped too, so that load begins with a new one for the cleared
    // slot.
    Saves::deInitialize();
    Saves::load();
    game.play("scene firstScene\nwait 30");
    EXPECT_EQ(game.w.scene, "firstScene");
    // Reading the privacy page is no consent, so the mark in the profile stays unset.
    game.play("tap privacy\nwait 2");
    EXPECT_FALSE(Saves::curSaves->GDRP_SHOWN);
    game.play("tap ok\nwait-until scene=" + std::string(next) + " 60");
    // Once consent is given, the same scene goes on without a tap.
    game.play("scene firstScene\nwait-until scene=" + std::string(next) + " 60");
  }
}

}  // namespace
