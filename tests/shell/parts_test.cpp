// Texts on screen, pointer components, hot keys, sprite colours.
#include <gmock/gmock-matchers.h>

#include "city/zn_Level.hpp"
#include "shell/SpriteColorTween.hpp"
#include "shell/SpriteToAlpha.hpp"
#include "shell/input/HotKeysController.hpp"
#include "shell/input/MouseInteractive.hpp"
#include "shell/menu/MainMenuController.hpp"
#include "shell/shell.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/tkButton.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

namespace {

// Small parts of the shell are tried one by one on templates made for the purpose. The text tests
// use the full data with a profile and read a label's words, face and spacing; the pointer, hot
// key and colour tests run in a bare Game of their own, where they feed input or let time pass.
// Listeners append a word for each event to a string, so one comparison covers which events came,
// how often and in what order.
struct TextTest : ShellTest {
  TextTest()
      : ShellTest(
            "template statictext\n  stYes +Label font=50 +loc_StaticText spacingXForMouseDeco=4\n"
            "template dynamictext +Label +loc_DynamicText setMouseDecoForEnglish=false fontsize=30\n") {}
};

TEST_F(TextTest, ValuesFillTheirPlacesInOrder) {
  texts->strings[0]->text = "Level ### of ###";
  std::string id = texts->strings[0]->id;
  auto label = game.w.spawn("dynamictext")->get<loc_DynamicText>();
  // A value goes into the next free place and is not searched again, so a value of "###" stays as
  // it is and "1" goes to the second place. A place without a value becomes empty, and a value
  // without a place is dropped.
  struct {
    std::vector<std::string> values;
    const char* shown;
  } cases[] = {{{"3", "15"}, "Level 3 of 15"},
               {{"###", "1"}, "Level ### of 1"},
               {{"3"}, "Level 3 of "},
               {{"3", "15", "7"}, "Level 3 of 15"}};
  for (auto& [values, shown] : cases) {
    // The values come first, since initialize builds the text from them.
    label->setVars(values);
    label->initialize(id);
    EXPECT_EQ(label->label->text, shown);
  }
  // An unknown id is shown as it stands.
  label->initialize("nobody wrote this");
  EXPECT_EQ(label->label->text, "nobody wrote this");
}

TEST_F(TextTest, StaticTextsFollowTheLanguageWithTheirFonts) {
  auto label = game.w.spawn("statictext")->getBelow<Label>();
  game.step();
  EXPECT_EQ(label->text, "Yes");
  // The face is made of the language's font and the template's size 50. The extra spacing of 4
  // belongs to the mousedeco font, so it falls to 0 when Russian changes the font to arial.
  EXPECT_EQ(label->face, "mousedeco50_dynamic");
  EXPECT_EQ(label->spacing, 4);
  texts->setNewLanguage("ru_RU");
  game.step();
  EXPECT_EQ(label->text, "Да");
  EXPECT_EQ(label->face, "arial50_dynamic");
  EXPECT_EQ(label->spacing, 0);
}

TEST_F(TextTest, MainMenuHasOneFont) {
  MainMenuController menu;
  // A set self is enough for texts to take the menu's font, so no menu scene is needed. The
  // language is still English, which would give mousedeco otherwise.
  MainMenuController::self = &menu;
  auto label = game.w.spawn("statictext")->getBelow<Label>();
  game.step();
  EXPECT_EQ(label->face, "arial50_dynamic");
}

// --- the pointer ----------------------------------------------------------------------------------------

struct Heard : Alive {
  std::string words;
  void down(MouseInteractive*) { words += "down "; }
  void up(MouseInteractive*) { words += "up "; }
  void click(MouseInteractive*) { words += "click "; }
  void out(MouseInteractive*) { words += "out "; }
  void listen(MouseInteractive& to) {
    to.onMouseDown.add(this, &Heard::down);
    to.onMouseUp.add(this, &Heard::up);
    to.onClick.add(this, &Heard::click);
    to.onMouseOut.add(this, &Heard::out);
  }
};

TEST(Pointer, ClickIsAPressAndAReleaseWithTheLeaveBetween) {
  Game g(Game::None,
         "template house *3 +BoxCollider 100x100 center=200,0 +MouseInteractiveIndependentColls\n");
  g.addCameras();
  auto house = g.w.spawn("house")->get<MouseInteractiveIndependentColls>();
  Heard heard;
  heard.listen(*house);
  g.step(2);
  // Turns a place in the world into the pointer's place on the screen, at half its height.
  auto at = [&](float x) { return toText(Camera::of(0)->toScreen({x, 0}).x) + " 360"; };
  // The box is 100 wide around 200. At scale 3 it is drawn from 450 to 750, so 600 hits it;
  // without scale it reaches from 150 to 250, so the same pointer counts as having left. That
  // makes the release no click.
  g.play("press " + at(600) + "\nrelease");  // the box is hit where it is drawn, three times as large
  EXPECT_EQ(heard.words, "down out up ");    // but it is left where it would be without scale
  heard.words.clear();
  // At scale 1 both areas are the same, and the press at 200 ends as a click.
  house->object->setScale({1, 1});
  g.play("press " + at(200) + "\nrelease");
  EXPECT_EQ(heard.words, "down up click ");
  g.play("move " + at(900));
  EXPECT_EQ(heard.words, "down up click out ");
  heard.words.clear();
  // Leaving during the press spoils the click for good: coming back before the release still gives
  // "up" alone.
  g.play("press " + at(200) + "\nmove " + at(900) + "\nmove " + at(200) + "\nrelease");
  EXPECT_EQ(heard.words, "down out up ");
}

TEST(Pointer, AButtonThatIsNoWidgetLooksPressedUntilItIsReleasedOrLeft) {
  Game g(Game::None,
         "base knob +BoxCollider 100x100\n"
         "template font:knob +Label +tkFontButton\n"
         "template glow:knob +tkGlowButton\n  glowback\n"
         "template over:knob +Sprite sprite=white +tkOverButton base_sprite=white over_sprite=tut_hand\n");
  g.addCameras();
  // Each kind shows a press in its own way: the font loses its blue, the glow switches its child
  // on, and the last one changes its sprite.
  const std::pair<const char*, std::function<bool(Object&)>> kinds[] = {
      {"font", [](Object& o) { return o.get<Label>()->tint.b == 0; }},
      {"glow", [](Object& o) { return o.child("glowback")->active(); }},
      {"over", [](Object& o) { return o.get<Sprite>()->sprite == "tut_hand"; }}};
  for (auto& [kind, looksPressed] : kinds) {
    SCOPED_TRACE(kind);
    auto button = g.w.spawn(kind)->get<tkButton>();
    Heard heard;
    heard.listen(*button);
    // Nothing else reports the pointer to a button outside the widgets, so after the frame
    // callCollision tells it that it is hit. The result is whether it looks pressed.
    auto tell = [&](bool down) {  // as the city's driver does
      Input::movePointer({640, 360});
      Input::pressButton(down);
      g.step();
      button->callCollision();
      return looksPressed(*button->object);
    };
    EXPECT_TRUE(tell(true));
    EXPECT_FALSE(tell(false));
    EXPECT_EQ(heard.words, "down up click ");
    EXPECT_TRUE(tell(true));
    // Here no callCollision follows, so the button has to notice by itself that the pointer is
    // gone. The later release happens over it again, but gives no click.
    g.play("move 900,360");
    EXPECT_FALSE(looksPressed(*button->object));
    tell(false);
    EXPECT_EQ(heard.words, "down up click down out up ");
  }
}

// --- hot keys -------------------------------------------------------------------------------------------

class KeyWindow : public gui_windInterfaceWindow {
 public:
  CLASS(KeyWindow, gui_windInterfaceWindow)
  std::string heard;
  void handleHotKey(const HotKey& key) override { heard += key.action + " "; }
};
REGISTER(KeyWindow)

TEST(HotKeys, GoToTheTopWindowTheEarliestOfSeveral) {
  Game g(Game::None,
         "scene zone1 +zn_ScreensControl\n  keys +HotKeysController\n  window +KeyWindow windowAlphaTween=. "
         "+TweenAlpha\nscene other\n  a\n");
  g.play("scene zone1\nwait 2");
  auto window = g.find<KeyWindow>("window");
  zn_Level city;
  zn_Level::self = &city;
  window->showImmediately();
  // All keys go down in one frame and up in the next, so several of them count as released
  // together.
  auto release = [&](std::initializer_list<int> keys) {
    for (int key : keys) Input::pressKey(key, true);
    g.step();
    for (int key : keys) Input::pressKey(key, false);
    g.step();
  };
  release({KeyEscape});
  EXPECT_EQ(window->heard, "");  // the city hasn't started
  city.started = true;
  // Tab alone means globalmap, as the end of this test shows. It is also handed in first here, yet
  // only "return" arrives, so the order of pressing doesn't decide.
  release({KeyTab, KeyEscape});
  EXPECT_EQ(window->heard, "return ");
  // A key released while a level loads is lost and not kept for later: the next release brings
  // "victor" alone.
  city.started_loading_level = true;
  release({KeySpace});
  city.started_loading_level = false;
  release({'q'});
  EXPECT_EQ(window->heard, "return victor ");

  // The system lets go of what is held before it tells that the window has lost the keyboard.
  Input::pressKey(KeySpace, true);
  g.step();
  // No frame runs between this release and the loss of focus, so Space must not act; Tab works
  // again once the focus is back.
  Input::pressKey(KeySpace, false);
  g.play("focus off\nwait 2\nfocus on\nkey tab");
  EXPECT_EQ(window->heard, "return victor globalmap ");
}

// --- colours --------------------------------------------------------------------------------------------

TEST(SpriteColours, FadeOutAndBackToTheFirstAlpha) {
  // The tint's alpha cc is 204 / 255 = 0.8. Hiding takes 2 seconds, so after one second half of it
  // is left, 0.4, and show returns to 0.8 rather than to 1.
  Game g(Game::None,
         "template t +Sprite tint=ff0000cc sprite=white +SpriteToAlpha sprite=. time=2 "
         "deactivate_on_hiding=true\n");
  auto fade = g.w.spawn("t")->get<SpriteToAlpha>();
  g.step();
  fade->hide();
  g.seconds(1);
  EXPECT_NEAR(fade->sprite->tint.a, 0.4f, 0.01f);
  fade->show(0.5f);
  g.seconds(0.5f);
  EXPECT_TRUE(fade->fully_visible());
  // The last time given was 0.5, so 0.55 is enough; with the template's 2 seconds the sprite would
  // still be visible.
  fade->hide(-1);  // at the last speed
  g.seconds(0.55f);
  EXPECT_TRUE(fade->invisible());
  EXPECT_FALSE(fade->object->active());
}

TEST(SpriteColours, TweenGoesThereOrThereAndBack) {
  Game g(Game::None,
         "template once +Sprite sprite=white +SpriteColorTween time=1 color_from=000000 color_to=ffffff\n"
         "template both +Sprite sprite=white +SpriteColorTween time=1 color_from=000000 color_to=ffffff "
         "mode=1\n");
  auto once = g.w.spawn("once")->get<SpriteColorTween>(), both = g.w.spawn("both")->get<SpriteColorTween>();
  g.step();
  EXPECT_FALSE(once->enabled());
  once->PlayForward();
  both->PlayForward();
  // Mode 1 fits the way there and back into the same second: at 0.52 it has just turned at white
  // while the other is halfway, and at 1.04 it is back at black.
  g.seconds(0.52f);
  EXPECT_NEAR(once->sprite->tint.r, 0.5f, 0.03f);
  EXPECT_GT(both->sprite->tint.r, 0.9f);
  g.seconds(0.52f);
  EXPECT_EQ(once->sprite->tint, (color{1, 1, 1, 1}));
  EXPECT_EQ(both->sprite->tint, (color{0, 0, 0, 1}));
  EXPECT_FALSE(once->enabled() || both->enabled());
}

TEST(SpriteColours, BounceRunsForEver) {
  Game g(Game::None,
         "template t +Sprite sprite=white +SpriteAlphaBounceAnimation time=0.5 color_start=ffffff00 "
         "color_finish=ffffffff\n");
  auto picture = g.w.spawn("t")->get<Sprite>();
  // One run takes 0.5, so 5.25 is ten and a half runs: after ten the alpha is back at 0, and half
  // a run brings 0.5. At 5.5 the eleventh run ends near 1.
  g.seconds(5.25f);
  EXPECT_NEAR(picture->tint.a, 0.5f, 0.06f);
  g.seconds(0.25f);
  EXPECT_GT(picture->tint.a, 0.9f);
}

}  // namespace
