// The dialog window: taps, changes of speaker, and room for every phrase of the story.
#include "gamedata/Constants.hpp"
#include "gamedata/documents/dialog_Descrition.hpp"
#include "guidance/quests/story.hpp"

namespace {

// Opens dialogs by name with the story switched off, so that no quest puts a dialog of its own in
// between. The tests move the window on by taps, keys or direct calls and compare the bubbles on
// screen with the window's current phrase. The base class switches the story on, so it has to be
// switched off again before the city is entered.
struct Dialogs : StoryTest {
  Dialogs() {
    storyGoesOn = false;
    enter();
  }

  gui_windDialog& play(const std::string& name) {
    screens().showDialog(name, nullptr, true);
    return *screens().dialogwindow;
  }
  static std::vector<dialog_Bubble*> bubbles(gui_windDialog& window) {
    auto shown = window.object->all<dialog_Bubble>();
    // The search also returns bubbles that are not on screen. Without this filter a phrase could
    // count as said although nobody sees it.
    std::erase_if(shown, [](auto* bubble) { return !bubble->isOnScreen; });
    return shown;
  }
  static bool isSaid(gui_windDialog& window) {
    return std::ranges::any_of(
        bubbles(window), [&](auto* bubble) { return bubble->label->text == window.currentPhrase->text; });
  }
};

TEST_F(Dialogs, TapsAndSpaceGoOnAndTheLastOneEndsIt) {
  auto& window = play("z0q2_start");
  game.play("tap 640 600\nkey space\nkey escape");
  // Three inputs make three steps: here escape moves the dialog on like a tap and does not close
  // it.
  EXPECT_EQ(window.index, 3);
  EXPECT_TRUE(window.mayAct());
  game.play("tap 640 600\nwait 30");
  EXPECT_EQ(topWindow(), "");
}

TEST_F(Dialogs, ANewSpeakerWaitsUntilTheOldOneHasLeftAndNoTapSwallowsThePhrase) {
  auto& window = play("z1q1_start");  // Nell, the Mayor, and Agatha in Nell's place
  game.seconds(0.5f);
  // These calls come while the speakers are still changing. None may use up the new phrase, which
  // has to be there half a second later.
  for (int tap = 0; tap < 4; ++tap) window.nextStep();
  EXPECT_FALSE(isSaid(window));
  EXPECT_EQ(window.left->face->sprite, "nataly_large");
  game.seconds(0.5f);
  EXPECT_TRUE(isSaid(window));
  EXPECT_EQ(window.left->face->sprite, "abby_large");
}

TEST_F(Dialogs, EveryPhraseFitsInEveryLanguage) {
  constexpr float halfWidth = 1024, floor = -700;
  for (auto& language : languages) {
    LocalizationControl::self->setNewLanguage(*language.code);
    for (auto& dialog : control().dialogs) {
      auto& window = play(dialog->name);
      for (size_t i = 0; i < dialog->phrases.size(); ++i) {
        if (i > 0) window.nextStep();
        // Ends the change of faces at once, because the loop runs no frames in which a new speaker
        // could arrive.
        for (auto& side : {window.left, window.right}) side->faceTween->finished();
        ASSERT_TRUE(isSaid(window)) << dialog->name << " " << i;
        auto shown = bubbles(window);
        // From the highest top edge down, so that comparing each bubble with the one before it is
        // enough.
        std::ranges::sort(shown, std::greater(), &dialog_Bubble::getTopEdge);
        for (dialog_Bubble* above = nullptr; auto* bubble : shown) {
          auto& text = bubble->label->text;
          EXPECT_TRUE(bubble->getLeftEdge() > -halfWidth && bubble->getRightEdge() < halfWidth) << text;
          EXPECT_GT(bubble->getBottomEdge(), floor) << text;
          // A pair passes when the upper bubble ends where the lower one begins or higher, or when
          // they stand side by side. With an upper bottom edge at -100, a top edge at -120 passes,
          // and one at -80 needs room to the left or right.
          EXPECT_TRUE(!above || above->getBottomEdge() >= bubble->getTopEdge() ||
                      above->getRightEdge() < bubble->getLeftEdge() ||
                      bubble->getRightEdge() < above->getLeftEdge())
              << text;
          above = bubble;
        }
      }
      window.hideImmediately();
    }
    game.step();
  }
}

}  // namespace
