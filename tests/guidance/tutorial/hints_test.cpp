// The bubbles that point something out inside a window.
#include "guidance/quests/story.hpp"
#include "guidance/tutorial/TutorialControl.hpp"
#include "guidance/tutorial/TutorialPPDescription.hpp"
#include "shell/text/loc_Text.hpp"
#include "worldmap/gm_Main.hpp"

// Opens windows in the city and reads which hint bubble comes up over them. Hints are compared by
// the id of their text, so the language does not matter. The state that decides about a hint, such
// as finished quests, owned techs or touch rules, is set before its window opens.
struct Hints : StoryTest {
  /// The text of the bubble that is up; empty without one.
  std::string said() {
    // Gives a bubble time to come or go; read at once, the answer could still be that of the
    // window before.
    game.seconds(0.8f);
    auto bubble = game.find<loc_DynamicText>("tutpopup_windows");
    return bubble ? bubble->curtextid : "";
  }
  void brief(int zone, int point) {
    screens().showBriefieng(gm_Main::getZoneFromId(zone)->getStoryPointFromId(point));
  }
};

TEST_F(Hints, OneStepsAsideForAMessageAndComesWithItsWindowAgain) {
  begin("z3q1");
  gm_Main::self->enterZone(3);
  brief(3, 0);
  EXPECT_EQ(said(), "hint_guns");
  screens().showMessage("mesDoesntHaveGun");
  EXPECT_EQ(said(), "");
  // The first escape closes only the message, so the briefing below gets its hint back. The next
  // one closes the briefing and its hint with it.
  game.play("key escape");
  EXPECT_EQ(said(), "hint_guns");
  game.play("key escape");
  EXPECT_EQ(said(), "");
  brief(3, 0);
  EXPECT_EQ(said(), "hint_guns");
  screens().getTopWindow()->hideImmediately();
  screens().showBonuses();
  EXPECT_EQ(said(), "hint_bonus");
}

TEST_F(Hints, OneIsStillGivenAfterABattle) {
  begin("z2q1");
  // Throws the whole world away and enters again, as a return from battle does. The hint must not
  // be lost with the old scene.
  game.w.reset();
  enter();
  screens().showCarrierWindow();
  EXPECT_EQ(said(), "hint_floor");
}

TEST_F(Hints, NoneForATechThatIsOwned) {
  // Owned before the quest begins, so there is nothing left for the hint to point to.
  player().towerTechs = {72, 73};
  begin("z2q1");
  screens().showCarrierWindow();
  EXPECT_EQ(said(), "");
}

TEST_F(Hints, NellOffersHerselfOnlyWhereSheCanBeSent) {
  // Runs twice, under both sets of rules, so it resets the mark that the hint was shown. Without
  // that the second run could not tell a missing hint from one already used up.
  auto saidBeforeARaid = [&] {
    finishQuests({"z0q3"});
    profile().autobattle_popup_shown = false;
    enter();
    auto& zone = *gm_Main::getZoneFromId(0);
    zone.captureRandomPointById(0);
    zone.save->rm_fin = {0};
    screens().activeLevel = zone.getRandomPointFromId(0)->getLevelDescriptor();
    screens().showArmoryBriefieng();
    return said();
  };
  EXPECT_EQ(saidBeforeARaid(), "") << "on the desktop";
  game.w.reset();
  playByTouchRules();
  EXPECT_EQ(saidBeforeARaid(), "hint_autobattle");
}

TEST_F(Hints, EveryLineAndSpeakerOfTheDocumentExists) {
  enter();
  auto check = [](const std::string& text, const std::string& character) {
    // A step may point without words, and then it needs no speaker either.
    if (text.empty()) return;
    // A text that equals its own id counts as missing.
    EXPECT_NE(LocalizationControl::self->getTextById(text), text);
    EXPECT_TRUE(character == "abby" || character == "nataly" || character == "elizabeth") << text;
  };
  auto& tutorials = *TutorialControl::self;
  for (auto* list : {&tutorials.tutorials, &tutorials.tutorials_finished})
    for (auto& tutorial : *list)
      for (auto& step : tutorial->steps) check(step.text, step.character);
  for (auto& hint : tutorials.popups) check(hint->text, hint->character);
}
