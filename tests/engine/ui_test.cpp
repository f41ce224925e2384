// Tweens, clips, state machines, buttons, dragging, scrolling, labels.
#include <gmock/gmock-matchers.h>

#include "engine/anim/machine.hpp"
#include "engine/anim/sprite_animator.hpp"
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/widgets.hpp"
#include "game.hpp"

namespace {

// Writes down what reaches it, each word followed by a space, so that one string comparison checks
// both which events came and in what order. The templates below name its actions, as in
// click=hear(press).
class Listener : public Component {
 public:
  CLASS(Listener, Component)
  STATE(std::string, heard);
  Ref<Tween> again;
  void hear(std::string word) { heard += word + " "; }
  ACTION(hear)
  void meet(Object* sender, Ref<Sprite> other) { hear(sender->name + "+" + other->object->name); }
  ACTION(meet)
  void vanish() { object->setActive(false); }
  ACTION(vanish)
  void onEnd() {
    heard += "end ";
    // The reference is taken out before the tween is played back. The end of that way back then
    // finds it empty, and the two don't send each other to and fro for good.
    if (again) std::exchange(again, nullptr)->playReverse();
  }
  ACTION(onEnd)
};
REGISTER(Listener)

TEST(Tween, MeetsItsEndsExactlyAndTellsEachTime) {
  // The tween sits on the child "a" while the Listener is on the root, so finished=onEnd has to be
  // found further up.
  Game g(Game::None, "template t +Listener\n  a +TweenPosition 0.5 from=0.1,0 to=10.3,7 finished=onEnd\n");
  auto t = g.w.spawn("t");
  auto tween = t->getBelow<Tween>();
  auto listener = t->get<Listener>();
  tween->playForward();
  EXPECT_EQ(tween->object->localPos(),
            (vec3{0.1f, 0}));  // at its beginning at once, not only in the next frame
  // A quarter of a second is 15 frames, half of the tween's 0.5 s. One frame moves the progress by
  // 1/30, so the tolerance of 0.06 is not quite two frames.
  g.seconds(0.25f);
  float half = tween->progress();
  EXPECT_NEAR(half, 0.5f, 0.06f);
  tween->playReverse();  // goes on from here
  g.step();
  EXPECT_LT(tween->progress(), half);
  g.seconds(1);
  // Compared exactly, not nearly: at its end the tween has to stand on the authored value, without
  // a rounding error left from the way.
  EXPECT_EQ(tween->object->localPos(), (vec3{0.1f, 0}));
  EXPECT_FALSE(tween->enabled());
  tween->playReverse();  // it stands there already, and says so again
  listener->again = nullptr;
  g.step(2);
  EXPECT_EQ(listener->heard, "end end ");
  listener->again = tween;  // the handler itself plays it back
  tween->playForward();
  g.seconds(2);
  EXPECT_EQ(tween->object->localPos(), (vec3{0.1f, 0}));
  // Two more ends than before: one for the way forward, one for the way back that the handler
  // started. By then "again" is empty, so it stops there.
  EXPECT_EQ(listener->heard, "end end end end ");
}

TEST(SpriteAnimator, ClipThatRanOutStaysCurrentWithIndexEqualToCount) {
  Game g(
      Game::None,
      "clip shot 30 white white white\nclip idle 10 white white loop\ntemplate t +Sprite +SpriteAnimator\n");
  auto a = g.w.spawn("t")->get<SpriteAnimator>();
  a->play("shot");
  EXPECT_EQ(a->frameIndex(), 0);
  g.step(1);  // it begins to step
  EXPECT_EQ(a->frameIndex(), 0);
  g.step(1);
  EXPECT_EQ(a->frameIndex(), 1);
  g.seconds(1);
  EXPECT_EQ(a->current(), "shot");
  // Three frames at 30 a second are over after a tenth of a second. The index then is the count,
  // one past the last frame, so whoever looks up a frame by it has to allow for that.
  EXPECT_EQ(a->frameIndex(), 3);
  EXPECT_TRUE(a->finished());
  a->play("idle");
  g.seconds(3);
  // "idle" has two frames and loops, so even after many rounds its index stays at 0 or 1 and
  // doesn't come to rest at the count.
  EXPECT_LT(a->frameIndex(), 2);
}

TEST(Machine, TransitionWaitsForItsReaderAndFreezesWhileOff) {
  Game g(Game::None,
         "machine m blend=0.05\n  Idle 1 loop\n    arm angle 0 90 0\n  Fire 0.5 on=Shoot clip=Bang\n    arm "
         "x 0 10@0.1 20\n"
         "template t +Machine m\n  arm @5,0\n");
  auto m = g.w.spawn("t")->get<Machine>();
  EXPECT_FALSE(m->inTransition());
  m->trigger("Idle");
  // Both triggers are set before a step is made. The machine is in Idle already, and the Shoot
  // that follows must still bring it to Fire.
  m->trigger("Shoot");
  g.step(2);
  ASSERT_TRUE(m->inTransition());
  EXPECT_EQ(m->next().hash, hashName("Fire"));
  // The path is hashed with "Base." before the name of the state, so hash and path of the same
  // state differ and can't be compared with each other.
  EXPECT_EQ(m->next().path, hashName("Base.Fire"));
  EXPECT_EQ(m->next().clip, "Bang");
  g.seconds(1);
  EXPECT_EQ(m->current().hash, hashName("Fire"));
  // Keys are added to the place the part has in its template: 5 from "arm @5,0" plus the last key
  // of Fire, 20.
  EXPECT_EQ(m->object->child("arm")->localPos().x, 25);
  m->trigger("Idle");
  g.seconds(1);  // nobody looks
  // With blend=0.05 the change would take three frames, yet after 60 it is still reported, since
  // nobody has asked in between. These reads are what lets it finish in the two steps below.
  EXPECT_EQ(m->current().hash, hashName("Fire"));
  EXPECT_TRUE(m->inTransition());
  g.step(2);
  EXPECT_FALSE(m->inTransition());
  float angle = m->object->child("arm")->angle();
  // In Idle the arm turns from 0 to 90 and back within a second, so an angle unchanged after 18
  // frames shows that the machine stood still.
  m->setEnabled(false);
  g.seconds(0.3f);
  EXPECT_EQ(m->object->child("arm")->angle(), angle);
}

TEST(Machine, PartsSwingThroughTheirKeysAndTheLoopsEndButNeverBeyond) {
  Game g(Game::None,
         "machine m\n  Idle 0.9 loop\n    arm x 0 10 -10 0\n"
         "  Walk 0.9 loop straight\n    foot x 0 9 0\n"
         "template t +Machine m\n  arm\n  foot\n");
  auto m = g.w.spawn("t")->get<Machine>();
  auto placeOf = [&](const char* part) { return m->object->child(part)->localPos().x; };
  auto wayOf = [&](const char* part) {
    float before = placeOf(part);
    g.step();
    return placeOf(part) - before;
  };
  float farthest = 0;
  // A round of 0.9 s is 54 frames. These 52 stop shortly before its end, so that the four steps
  // measured afterwards lead across the seam, from the last stretch of the keys into the first.
  for (int frame = 0; frame < 52; ++frame) {
    g.step();
    farthest = std::max(farthest, std::abs(placeOf("arm")));
  }
  // A smooth curve through 0, 10, -10, 0 could swing past its outer keys; here 10 has to remain
  // the farthest.
  EXPECT_LE(farthest, 10);
  for (int frame = 0; frame < 4; ++frame)
    EXPECT_GT(wayOf("arm"), 0.4f) << "it halts where the loop begins anew";

  m->play("Walk");
  g.step();
  // Walk is marked "straight", so the foot goes evenly: from 0 to 9 in half of 0.9 s, which is 27
  // frames, a third of a unit in each. Twenty steps stay within that first half.
  for (int frame = 0; frame < 20; ++frame) EXPECT_NEAR(wayOf("foot"), 9 / 27.f, 0.001f);
}

TEST(Machine, ALoopKeepsItsPaceForDays) {
  Game g(Game::None,
         "machine m\n  Idle 2 loop straight\n    arm x 0 100\n"
         "template t +Machine m\n  arm\n");
  auto m = g.w.spawn("t")->get<Machine>();
  for (float days : {0.f, 2.f, 4.f, 7.f}) {
    // The second argument counts rounds: a day has 86400 / 2 = 43200 of them. After seven days
    // that is 302400, where neighbouring floats lie 1/32 apart, while a frame is 1/120 of a round;
    // added to such a float it would be lost.
    m->play("Idle", days * 43200);  // rounds of two seconds
    float before = m->object->child("arm")->localPos().x;
    g.seconds(1);
    // One second is half a round, so the arm goes from 0 to 50 of its 100. Starting at a whole
    // round keeps the measured second clear of the jump back.
    EXPECT_NEAR(m->object->child("arm")->localPos().x - before, 50, 0.1f) << days << " days";
  }
}

TEST(Machine, AndATweenShowTheirStartInThePictureInWhichTheyBegin) {
  Game g(Game::None,
         "machine m\n  Idle 1\n  Grow 1\n    . scaley 0 1\n"
         "template t +Machine m +TweenAlpha from=0 auto_play=true\n");
  auto t = g.w.spawn("t");
  // There is deliberately no step between spawn and this check, nor between play() and the one
  // below: a single frame in the old state would be seen as a flash.
  EXPECT_EQ(t->alpha(), 0);
  t->get<Machine>()->play("Grow");
  EXPECT_EQ(t->scale().y, 0);
}

// "back" lies beneath everything and has a collider but no button. "one" reports all four events
// and "two" just its click, so the words heard tell which of them was hit.
constexpr auto widgets =
    "template w layer=10 +Listener +Panel 1\n"
    "  back +Sprite 2000x2000 0 sprite=white +BoxCollider\n"
    "  one @-200,0 +Sprite 100x100 1 sprite=white +BoxCollider\n"
    "    +Button press=hear(press) release=hear(release) click=hear(click) doubleClick=hear(double)\n"
    "  two @200,0 +Sprite 100x100 1 sprite=white +BoxCollider +Button click=hear(two)\n";

TEST(Widgets, TapRaisesPressReleaseClickOnTheTopmostOnly) {
  Game g(Game::None, widgets);
  g.addCameras();
  auto w = g.w.spawn("w")->get<Listener>();
  g.tap("one");
  EXPECT_EQ(w->heard, "press release click ");
  g.tap("one");
  EXPECT_EQ(w->heard, "press release click press release click double ");
  w->heard.clear();
  // Pressed on one button and let go over another: the release still goes to "one", where the
  // press was, and neither of them gets a click.
  g.play("press one\nmove two\nrelease");
  EXPECT_EQ(w->heard, "press release ");
  // Depth 5 lifts "back" above the buttons, which have 1. The script refuses to tap what is
  // covered and throws, so a test can't press a button that a player couldn't reach.
  g.w.named("back")->get<Visual>()->depth = 5;
  EXPECT_THROW(Script::runLine("tap two"), std::runtime_error);
}

TEST(Widgets, TheSecondHalfOfADoubleClickIsNotHeardByWhatTheFirstHasBroughtUp) {
  Game g(Game::None, std::string(widgets) +
                         "template lid layer=10 @-200,0 +Panel 2 +Listener\n"
                         "  cross +Sprite 100x100 1 sprite=white +BoxCollider +Button click=vanish\n");
  g.addCameras();
  auto w = g.w.spawn("w")->get<Listener>();
  auto lid = g.w.spawn("lid");
  // "cross" lies exactly over "one". Its click takes the lid away, and the press that follows at
  // once at the same spot now meets "one", which must not hear it.
  g.play("tap cross\npress one");
  EXPECT_FALSE(lid->active());
  EXPECT_FALSE(Input::held());  // nor by those who ask for themselves
  g.play("release\nwait 1");
  EXPECT_EQ(w->heard, "");
  lid->setActive(true);
  // The first tap on "two" comes right after the one on "cross" but at another place, so it
  // counts. "one" is heard again once the wait has passed.
  g.play("wait 30\ntap cross\ntap two\nwait 30\ntap one");
  EXPECT_EQ(w->heard, "two press release click ");

  w->object->setActive(false);
  lid->setActive(true);
  // This point of the window lies on "one": with 1536 units over 720 pixels, -200 units are about
  // 94 pixels left of the middle, at 546, and the button reaches some 23 pixels to each side.
  g.play("wait 30\ntap cross\npress 540,360");
  EXPECT_TRUE(Input::held()) << "the town behind a closed window is meant";
  g.play("release\nwait 30\ntap 540,360");  // it opens a window by it
  w->object->setActive(true);
  w->heard.clear();
  // After 25 the tap is still taken for the second half and swallowed. It mustn't begin a new span
  // of its own, or the tap after another 5 would be lost as well.
  g.play("wait 25\ntap 540,360");
  EXPECT_EQ(w->heard, "");
  g.play("wait 5\ntap 540,360");
  EXPECT_EQ(w->heard, "press release click ");

  for (bool isFinger : {false, true}) {
    w->object->setActive(false);
    Input::setMouseIsFinger(isFinger);
    g.play("wait 30\ntap 540,360");
    w->object->setActive(true);
    w->heard.clear();
    // 20 pixels beside and 10 above or below the first tap, and still on "one". For a finger that
    // is the same spot and the tap is swallowed; for the mouse it is another one.
    g.play("tap 560,350");
    EXPECT_EQ(w->heard, isFinger ? "" : "press release click ") << "a finger doesn't hit the same spot twice";
  }
  // This setting belongs to Input and not to the Game of this test, so it is put back by hand for
  // the tests that follow.
  Input::setMouseIsFinger(false);
}

class Good : public DragItem {
 public:
  CLASS(Good, DragItem)
  FIELD(std::string, itemname);
  std::string runtimeOnly;
  // Static because the handlers run on the copy that is dragged, and that is gone when the test
  // looks.
  static inline std::string told;
  bool dragAllowed() override { return itemname != "stuck"; }
  void dragStart() override { told += "start(" + itemname + "," + runtimeOnly + ") "; }
  void dragRelease(Object* surface) override { told += surface ? surface->name : "none"; }
  void dragEnd() override { told += " end"; }
};
REGISTER(Good)

TEST(DragItem, DragsACopyWithDescribedValuesOnly) {
  Game g(Game::None,
         "template good layer=10 +Sprite 100x100 5 sprite=white +BoxCollider +Good\n"
         "template list layer=10 @300,0 +Sprite 300x300 1 sprite=white +BoxCollider\n");
  g.addCameras();
  g.w.spawn("list");
  auto good = g.w.spawn("good")->get<Good>();
  good->object->setPos({-300, 0});
  good->itemname = "Flywheel";
  good->runtimeOnly = "x";
  g.play("drag good list");
  // Nothing stands behind the comma: the copy got "itemname", which is declared as a FIELD, but
  // not the plain member "runtimeOnly".
  EXPECT_EQ(Good::told, "start(Flywheel,) list end");
  EXPECT_EQ(good->object->pos().x, -300);
  // The cameras, the list and the good itself. A fourth root would be something left over from the
  // drag.
  EXPECT_EQ(g.w.roots().size(), 3u);
  good->itemname = "stuck";
  Good::told.clear();
  g.play("drag good list");
  EXPECT_EQ(Good::told, "");
}

TEST(ScrollView, DragsStayWithinTheContentAndDontClick) {
  Game g(Game::None,
         "template view layer=10 +Panel 1 clip_size=400x100 +Listener\n"
         "  content @-200,0 +ScrollView +Grid 150x100\n"
         "    b @0,0 +Sprite 140x90 1 sprite=white +BoxCollider +Button click=hear(b) +DragScroll\n"
         "    a:b\n    c:b\n    d:b\n"
         "template b +Sprite 140x90 1 sprite=white +BoxCollider +Button click=hear(b) +DragScroll\n");
  g.addCameras();
  auto view = g.w.spawn("view");
  g.step();
  auto scroll = view->getBelow<ScrollView>();
  // "b" is written first in the template, yet "a" stands at 0: the grid sets its cells out by
  // name.
  EXPECT_EQ(scroll->object->child("a")->localPos().x, 0);
  // The last cell has its middle at 3 * 150 and reaches 70 further. From the content's start at
  // the panel's left edge this makes 520, of which 400 fit, so 120 remain to scroll.
  EXPECT_EQ(scroll->range(), 3 * 150 + 70 - 400);
  // The pull goes much farther than 120, so the offset has to stop at the range. The press began
  // on a button, but having become a drag it must not end in a click.
  g.play("press b\nmove 0,360\nmove 0,360\nrelease");
  EXPECT_EQ(scroll->offset(), scroll->range());
  EXPECT_EQ(view->get<Listener>()->heard, "");
  scroll->reset();
  EXPECT_EQ(scroll->offset(), 0);
}

/// A strip of parts in a panel that has slid half out of its own window, a target above, and a lid to cover
/// all.
constexpr auto workshop =
    "template part +Sprite 140x90 1 sprite=white +BoxCollider +Part +DragScroll\n  glow off +Sprite "
    "sprite=white\n"
    "template shop layer=10 *1.5 +Panel 1 clip_size=600x800\n"
    "  bench @0,250 +Sprite 500x200 1 sprite=white +BoxCollider\n"
    "  slide @200,0 +Panel 2\n    strip +Panel 3 clip_size=600x100\n      cells @-210,0 +ScrollView +Grid "
    "150x100\n"
    "  lid off +Panel 9 +Sprite 900x900 1 sprite=white +BoxCollider\n";

// Reports through static members, since the copy that is dragged doesn't outlive the drag. "shop"
// is a FIELD and therefore comes along in the copy, while "draggedFrom" leads back to the part in
// the strip.
class Part : public DragItem {
 public:
  CLASS(Part, DragItem)
  FIELD(Ref<Object>, shop);
  static inline std::string told;
  static inline bool fails = false;
  void dragStart() override { told = draggedFrom->object->name + " of " + shop->name; }
  void dragRelease(Object* surface) override {
    if (fails) throw std::runtime_error("dropped");
    told += " on " + surface->name;
  }
};
REGISTER(Part)

struct Workshop : testing::Test {
  Game g{Game::None, workshop};
  Ref<ScrollView> cells;
  void SetUp() override {
    g.addCameras();
    auto shop = g.w.spawn("shop");
    cells = shop->getBelow<ScrollView>();
    for (auto* name : {"p1", "p2", "p3", "p4", "p5", "p6"}) {
      auto part = g.w.spawn("part", cells->object);
      part->name = name;
      part->get<Part>()->shop = shop;
    }
    Part::told.clear();
    Part::fails = false;
    // Gives the grid a step to set the new parts out, before a test asks for their places.
    g.step();
  }
  vec2 at(const char* name) { return Camera::of(10)->toScreen(g.w.named(name)->pos()); }
  // Leads the mouse or a finger to a place, with one frame for each call. The mouse button is
  // touched just when its state changes, so several calls with "down" are one long press and not
  // many.
  void point(bool finger, vec2 to, bool down) {
    if (finger) {
      Input::touch(7, to, down);
    } else {
      Input::movePointer(to);
      if (down != Input::held()) Input::pressButton(down);
    }
    g.step();
  }
};

TEST_F(Workshop, APartLeavesItsStripByMouseAndByFinger) {
  // The glow is off in the template and on in this one part. The copy has to take over the state
  // its children have now, not the authored one.
  g.w.named("p2")->child("glow")->setActive(true);
  for (bool finger : {false, true}) {
    point(finger, at("p2"), true);
    // More upwards or downwards than sideways, which lifts the part out. A move along the strip
    // would scroll it instead, as the swipe test shows.
    point(finger, at("p2") + vec2{-8, 12}, true);
    point(finger, at("bench"), true);
    auto copy = g.w.named("drag root")->getBelow<Part>()->object;
    // The copy must be free of the clipping of strip and shop, or it would vanish on leaving them,
    // and yet keep the shop's scale of 1.5.
    EXPECT_FALSE(Panel::of(copy)->visibleWindow());
    EXPECT_TRUE(copy->child("glow")->active());
    EXPECT_FLOAT_EQ(copy->world().a, 1.5f);
    point(finger, at("bench"), false);
    g.step();
    EXPECT_EQ(std::exchange(Part::told, ""), "p2 of shop on bench");
    EXPECT_EQ(cells->offset(), 0);
    EXPECT_FALSE(g.w.named("drag root"));
  }
  // Even when the handler throws on release, the copy and its root have to go, and the exception
  // must not come out of the script, since play() expects none.
  Part::fails = true;
  g.play("drag p1 bench");
  EXPECT_FALSE(g.w.named("drag root"));
}

TEST_F(Workshop, ASwipeScrollsToTheLastCellAndItsMargin) {
  vec2 from = at("p2");
  // The second point decides for scrolling, being 20 sideways and 2 across. After that the 200
  // across of the third must no longer lift a part out, so dragStart stays unheard.
  for (vec2 way : {vec2{}, {-20, 2}, {-700, 200}}) point(false, from + way, true);
  EXPECT_EQ(Part::told, "");
  // The last of six cells ends at -210 + 750 + 70 = 610, and the strip's window at 300. The first
  // cell begins 20 inside the left edge, at -280, and the same margin is kept on the right: 330.
  EXPECT_NEAR(cells->offset(), -210 + 5 * 150 + 70 - 300 + 20, 0.01f);
}

TEST_F(Workshop, WhatIsClippedCoveredOrFadedTakesNothing) {
  auto under = [&](const char* name) {
    Input::movePointer(at(name));
    Input::turnWheel(-0.1f);
    g.step();
    return Widgets::under() ? Widgets::under()->name : "";
  };
  // p4 is at 240 within the strip, which shows up to 300, but the strip is moved by 200, and at
  // 440 it lies beyond the shop's own edge at 300. Both windows have to be asked.
  EXPECT_EQ(under("p4"), "");  // inside the strip, outside the shop
  auto lid = g.w.named("lid");
  lid->setActive(true);
  EXPECT_EQ(under("p1"), "lid");
  // The wheel was turned over the lid and must not pass through to the strip. Once the lid is
  // faded to alpha 0, pointer and wheel both reach what lies beneath.
  EXPECT_EQ(cells->offset(), 0);
  lid->setAlpha(0);
  EXPECT_EQ(under("p1"), "p1");
  EXPECT_GT(cells->offset(), 0);
}

TEST(Widgets, AFingerDoesNotHoverAndAPinchNeitherClicksNorLeaps) {
  Game g(Game::None,
         "template w layer=10 +Listener +Sprite 900x900 sprite=white +BoxCollider\n"
         "  +Button over=hear(over) out=hear(out) click=hear(click)\n");
  g.addCameras();
  auto w = g.w.spawn("w")->get<Listener>();
  auto touch = [&](int finger, vec2 at, bool down) {
    Input::touch(finger, at, down);
    g.step(2);
  };
  touch(5, {600, 300}, true);
  touch(5, {600, 300}, false);
  EXPECT_EQ(std::exchange(w->heard, ""), "over click out ");
  touch(5, {600, 300}, true);
  touch(2, {700, 400}, true);
  // Touches are listed in the order in which they came down, 5 before 2, and not by their numbers.
  EXPECT_EQ(Input::touches(), (std::vector<vec2>{{600, 300}, {700, 400}}));
  touch(5, {600, 300}, false);
  touch(2, {750, 400}, true);
  EXPECT_FALSE(Input::held());
  // The first finger is up and the second still moves. The pointer must stay where the first one
  // was; taking over the second would make it leap to 750,400.
  EXPECT_EQ(Input::pointer(), (vec2{600, 300}));
  EXPECT_EQ(w->heard, "over out ");
}

TEST(Bind, PassesObjectsAndGivenArguments) {
  Game g(Game::None,
         "template w +Listener\n  key +Button click=meet(.,icon)\n  icon +Sprite\n"
         "template bad +Listener +Button click=meet(.,nobody)\n");
  // The name that can't be found is reported when the library is built, not at the first click,
  // and it is the sole problem: the "." and "icon" of the other template are understood.
  EXPECT_THAT(library().problems(), testing::ElementsAre(testing::HasSubstr("no fitting 'nobody'")));
  auto w = g.w.spawn("w")->get<Listener>();
  Bind& click = w->object->getBelow<Button>()->click;
  // A handler added in code doesn't replace the authored one; it is called after it, with its own
  // argument.
  click.add(w.get(), &Listener::hear, "more");
  click();
  EXPECT_EQ(w->heard, "key+icon more ");
}

TEST(Layout, BarsRatiosFramesAndTiedEdges) {
  Game g(Game::All,
         "template t *2\n  text @50,0 +Label 600x0 text=Boiler align=-1\n"
         "  back +Sprite sprite=white +FitAround text padding=30,20\n"
         "  coin +Sprite 40x40 sprite=white pivot=0,0.5 +Anchor back 5 side=1,0\n");
  auto t = g.w.spawn("t");
  vec2 text = t->getBelow<Label>()->textSize();
  EXPECT_NEAR(t->child("back")->get<Sprite>()->size.y, text.y + 40, 0.01f);
  // The label is 600 wide around 50 and aligned left, so its text begins at -250. Then come the
  // text, the padding of 30 and the anchor's gap of 5. The root's scale of 2 must not enter, as
  // all this is local.
  EXPECT_NEAR(t->child("coin")->localPos().x, -250 + text.x + 30 + 5, 0.01f);
  auto coin = t->child("coin")->get<Sprite>();
  coin->setWidth(0);
  EXPECT_EQ(coin->extent().x, 0);
  // A zero in the box leaves that side unlimited. Width 0 has destroyed the present proportions,
  // so they must be taken from the natural size.
  coin->fitInto({90, 0});
  EXPECT_FLOAT_EQ(coin->extent().y, 90 * coin->natural().y / coin->natural().x);
}

TEST(Widgets, WhatIsSwitchedOffOrScaledToNothing) {
  Game g(Game::None,
         "template t\n  menu off\n    save +Sprite 90x90 sprite=white +BoxCollider +Button disabled=grey\n"
         "  open +Sprite 90x90 sprite=white +BoxCollider\n  list *1,0\n    row @0,300 +Sprite 900x900 5 "
         "sprite=white +BoxCollider\n");
  g.addCameras();
  auto t = g.w.spawn("t");
  t->below("save")->get<Button>()->setEnabled(false);
  t->child("menu")->setActive(true);
  EXPECT_EQ(t->below("save")->get<Sprite>()->sprite, "grey");  // it was switched off before it was seen
  t->child("menu")->setActive(false);
  // Unscaled, the row would reach from -150 to 750 and lie on top with depth 5. Its list has a
  // height scale of 0, so the pick has to go past it to "open".
  EXPECT_EQ(Physics::pick({0, 0}, 1), t->child("open")->get<BoxCollider>());  // not the list, which is closed
}

TEST(Layout, FollowsTheWindowsShape) {
  Game g(Game::None, "template t\n  corner @-50,20 +Edge 1,-1\n  back +Cover 2732x1536\n");
  g.addCameras();
  auto t = g.w.spawn("t");
  struct {
    vec2 window, corner;
    // The view stays 1536 units high and its width follows the window: at 1280x720 half of it is
    // 768 * 1280 / 720 = 1365.33, less 50 is 1315.33. At 2560x720 the width of 5461 needs the 2732
    // of "back" about twice.
    float back;
  } cases[] = {
      {{1024, 768}, {974, -748}, 1}, {{1280, 720}, {1315.33f, -748}, 1}, {{2560, 720}, {2680.67f, -748}, 2}};
  for (auto& [window, corner, back] : cases) {
    Camera::pixels = window;
    g.step(2);
    EXPECT_NEAR(t->child("corner")->pos().x, corner.x, 0.1f);
    EXPECT_NEAR(t->child("corner")->pos().y, corner.y, 0.1f);
    EXPECT_NEAR(t->child("back")->scale().x, back, 0.01f);
  }
}

TEST(Label, BreaksLinesAndShrinksRatherThanLeaveItsBox) {
  Game g(Game::All, "template t\n  free +Label\n  boxed +Label 300x60\n");
  auto t = g.w.spawn("t");
  auto free = t->child("free")->get<Label>(), boxed = t->child("boxed")->get<Label>();
  free->text = "[b]Árvíztűrő[/b] [ffd25e]tükörfúrógép[-]";
  float width = free->textSize().x;
  EXPECT_GT(width, 200);
  free->text = "Árvíztűrő tükörfúrógép";
  EXPECT_LT(free->textSize().x, width);  // the bold letters were wider, the marks had no width
  // Too long for one line and with a word that is wide by itself, so breaking at the spaces may
  // not do; width and height both have to stay within 300x60.
  boxed->text = "Ein sehr langes Wort: Dampfkesselüberdruckventil und noch mehr davon";
  EXPECT_LE(boxed->textSize().x, 300);
  EXPECT_LE(boxed->textSize().y, 60);
}

}  // namespace
