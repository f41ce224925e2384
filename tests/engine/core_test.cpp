// Objects, hooks, references, events, saved documents.
#include <gmock/gmock-matchers.h>

#include "engine/core/world.hpp"
#include "engine/core/xml.hpp"
#include "engine/physics/physics.hpp"
#include "engine/scene/library.hpp"

using namespace eng;
using testing::ElementsAre;

namespace {

// The diary of the tests: Witness and Shell append to it, the fixture empties it, and tests clear
// it midway to look at the next stretch alone.
std::vector<std::string> told;

// Writes down each hook as it runs, with its own word in front, so that the order across several
// objects can be compared as one list.
class Witness : public Component {
 public:
  CLASS(Witness, Component)
  FIELD(std::string, word);
  STATIC(Ref<Witness>, self);
  void say(const char* what) { told.push_back(word + what); }
  void created() override {
    // The last one created wins. The reference doesn't keep the component alive: it must read as
    // empty once that one is destroyed.
    self = this;
    say(" created");
  }
  void onEnable() override { say(" on"); }
  void start() override { say(" start"); }
  void frame() override { say(" frame"); }
  void lateFrame() override { say(" late"); }
  void onDisable() override { say(" off"); }
  void destroyed() override { say(" destroyed"); }
};
// Makes the class known by name to scene text; an unregistered name after a plus is reported as an
// unknown component class.
REGISTER(Witness)

class Wired : public Component {
 public:
  CLASS(Wired, Component)
  FIELD(Ref<Object>, lamp);
  // Nothing in the text sets this field; it is filled by its own name, with the component on the
  // object called witness.
  FIELD(Ref<Witness>, witness);
  FIELD(std::vector<Ref<Witness>>, all);
  // Looked for among the ancestors instead of below; in the test it is the Witness on the root.
  UP(Ref<Witness>, above);
  FIELD(int, number) = 7;
  FIELD(const Template*, other) = nullptr;
  FIELD(Bind, click);
  std::string heard;
  // Puts the name before the number, so onPress(3,Nell) leaves "Nell3" and shows that both
  // arguments arrived in their places and types.
  void onPress(int n, std::string who) { heard += who + std::to_string(n); }
  ACTION(onPress)
};
REGISTER(Wired)

class Shell : public Component {
 public:
  CLASS(Shell, Component)
  float speed = 0;
  // Moves by speed once a frame, without regard to time, so a test can reckon the place from the
  // number of steps.
  void frame() override { object->setPos(object->pos() + vec3{speed, 0}); }
  void touched(Object* other) override { told.push_back(other->name); }
};
REGISTER(Shell)

class WorldTest : public testing::Test {
 protected:
  World& w = world();
  // World, library and log are shared by the whole program, so each test starts by emptying them.
  // The log is silenced because some tests provoke errors on purpose.
  WorldTest() {
    w.reset();
    library().clear();
    theLog().clear();
    theLog().quiet = true;
    told.clear();
  }
  ~WorldTest() override {
    w.reset();
    theLog().quiet = false;
  }
  // The name given here comes back in the problem texts, as in "test.scene:4", with lines counted
  // from the start of this text.
  void load(const char* text) {
    library().add("test.scene", text);
    library().build();
  }
};

TEST_F(WorldTest, HooksRunInOrderAndOnlyWhileActive) {
  // The word off makes b start inactive, with its hooks still to come.
  load("template a +Witness a\n  b off +Witness b\n");
  auto a = w.spawn("a");
  // Being created doesn't depend on being active: b is created along with a, but only a is
  // switched on.
  EXPECT_THAT(told, ElementsAre("a created", "b created", "a on"));
  told.clear();
  w.step();
  EXPECT_THAT(told, ElementsAre("a start", "a frame", "a late"));
  told.clear();
  a->child("b")->setActive(true);
  w.destroy(a);
  // Switching b on tells it at once, without a step, and it never gets a start since no step
  // follows. Destroying first switches off parent and child, then destroys them in the same order.
  EXPECT_THAT(told, ElementsAre("b on", "a off", "b off", "a destroyed", "b destroyed"));
  EXPECT_FALSE(a);
  EXPECT_FALSE(Witness::self);
  EXPECT_FALSE(w.named("b"));
}

TEST_F(WorldTest, AnObjectMayDestroyItselfAnywhereAndABrokenHookEndsOnlyItself) {
  struct Local {};
  load("template a +Witness a\n");
  auto a = w.spawn("a"), b = w.spawn("a");
  w.step();
  // The callback destroys the very object that owns it, while timers are being run.
  w.after(a, 0, [&] { w.destroy(a); });
  w.after(b, 1, [&] { told.push_back("later"); });
  // An empty reference throws when it is used. The error must end this callback alone and leave
  // b's other timer in place.
  w.after(b, 0, [&] { Ref<Object>(nullptr)->setActive(false); });
  told.clear();
  // Enough steps for the longer delay to run out; the count below also shows that a timer doesn't
  // repeat.
  for (int i = 0; i < 61; ++i) w.step();
  EXPECT_FALSE(a);
  EXPECT_EQ(std::count(told.begin(), told.end(), "later"), 1);
  EXPECT_TRUE(theLog().has("there is no eng::Object"));
}

TEST_F(WorldTest, ScenesWireByNameAndReportMistakesWithTheirLine) {
  // The heir takes over everything from top and changes only what it names: number goes from the
  // default 7 to 12, and an object called extra is added.
  load(
      "template top +Witness top\n"
      "  lamp\n"
      "  part +Wired all=w* click=onPress(3,Nell)\n"
      "    witness +Witness inner\n"
      "    w2 +Witness\n"
      "template heir:top\n"
      "  part number=12\n"
      "  extra @1,2,3 *2\n");
  EXPECT_THAT(library().problems(), ElementsAre());
  auto heir = w.spawn("heir");
  auto wired = heir->getBelow<Wired>();
  EXPECT_EQ(wired->lamp, heir->child("lamp"));
  EXPECT_EQ(wired->witness->word, "inner");
  // The pattern w* goes by object names, so it takes witness and w2 but not the Witness on the
  // root.
  EXPECT_EQ(wired->all.size(), 2u);
  EXPECT_EQ(wired->above->word, "top");
  EXPECT_EQ(wired->number, 12);
  wired->click();
  EXPECT_EQ(wired->heard, "Nell3");
  EXPECT_EQ(heir->child("extra")->scale(), (vec2{2, 2}));

  load(
      "template bad\n  x +Wired number=many\n    +Nothing\n  y:unknown\n  z +Wired lamp=gone "
      "click=onPress(x,y)\n");
  EXPECT_THAT(library().problems(), ElementsAre("test.scene:4: unknown template 'unknown'",
                                                "test.scene:3: unknown component class 'Nothing'",
                                                "test.scene:2: Wired.number: 'many' is no int",
                                                "test.scene:5: Wired.lamp: there is no fitting 'gone'",
                                                "test.scene:5: onPress: 'x' is no int"));
}

TEST_F(WorldTest, TransformsAreExactAtOnce) {
  auto a = w.make("a"), b = w.make("b", a);
  a->setPos({100, 0, 5});
  a->setAngle(90);
  a->setScale({-2, 1});
  b->setLocalPos({10, 3, 1});
  // Scale comes first, then angle, then place: (10, 3) becomes (-20, 3), a quarter turn makes it
  // (-3, -20), and adding (100, 0) gives (97, -20). Depth is simply added, 5 + 1 = 6.
  vec3 p = b->pos();
  EXPECT_NEAR(p.x, 97, 1e-4);
  EXPECT_NEAR(p.y, -20, 1e-4);
  EXPECT_NEAR(p.z, 6, 1e-4);
  // With true the object keeps its place in the world while it changes parents, so x stays 97.
  b->setParent(nullptr, true);
  EXPECT_NEAR(b->pos().x, 97, 1e-4);
  a->setActive(false);
  // Activity comes down from the parent: b is free of a here and stays active, and turns inactive
  // below as soon as it hangs under a again.
  EXPECT_TRUE(b->activeInScene());
  b->setParent(a);
  EXPECT_FALSE(b->activeInScene());
}

TEST_F(WorldTest, SceneLoadsKeepWhatIsKept) {
  load("scene one +Witness one\nscene two +Witness two\nscene music +Witness music\n");
  w.loadScene("one");
  w.step();
  auto kept = w.make("kept");
  w.keep(kept);
  // An added scene joins the present one: both roots exist and the scene's name stays "one".
  w.loadScene("music", World::Add);
  w.step();
  EXPECT_EQ(w.scene, "one");
  EXPECT_TRUE(w.named("one") && w.named("music"));
  bool arrived = false;
  // Holds back the background load until it returns true. It reads arrived by reference, so
  // setting the flag later is enough.
  w.ready = [&](auto) { return arrived; };
  w.loadScene("two", World::Background);
  w.step();
  EXPECT_TRUE(w.loading());
  EXPECT_EQ(w.scene, "one");
  arrived = true;
  w.step();
  EXPECT_EQ(w.scene, "two");
  EXPECT_TRUE(kept);
  // A replacing load also removes what was added to the old scene; only the kept object outlives
  // it.
  EXPECT_FALSE(w.named("one") || w.named("music"));
}

/// As services do it.
class KeepsItself : public Component {
 public:
  CLASS(KeepsItself, Component)
  FIELD(bool, later) = false;
  // Keeps itself in the middle of its own creation, before its children and the rest of the scene
  // are there.
  void created() override {
    if (!later) world().keep(object);
  }
  void onEnable() override {
    if (later) world().keep(object);
  }
};
REGISTER(KeepsItself)

TEST_F(WorldTest, WhatKeepsItselfWakesWithItsSceneAndDisturbsNobody) {
  load(
      "scene one\n  early +KeepsItself\n    part +Witness part\n  late +KeepsItself later=true\n  next "
      "+Witness next\n"
      "scene two\n  a\n");
  w.loadScene("one");
  w.step();
  // The child of the early keeper is switched on after next, though it stands before it in the
  // text. What matters is that each hook runs once and none is lost.
  EXPECT_THAT(told, testing::ElementsAre("part created", "next created", "next on", "part on"));
  w.loadScene("two");
  w.step();
  // Nothing keeps part directly; it stays because its parent is kept.
  EXPECT_TRUE(w.named("early") && w.named("part") && w.named("late"));
  EXPECT_FALSE(w.named("next"));
}

// In one step the shell goes from -500 to 400, right across both walls, and is never inside either
// at the end of a step.
TEST_F(WorldTest, FastTriggersTouchWhatTheyFlewThroughInOrder) {
  load("template shell +BoxCollider 20x10 trigger=true +Shell\ntemplate wall +BoxCollider 60x200\n");
  auto shell = w.spawn("shell")->get<Shell>();
  shell->object->setPos({-500, 0, 6750});
  // The far wall is made first, so the order of touching can't come from the order of creation.
  for (auto [name, x] : {std::pair{"far", 200.f}, {"near", -100.f}}) {
    auto wall = w.spawn("wall");
    wall->name = name;
    // The walls lie at another depth than the shell and are touched all the same.
    wall->setPos({x, 0, 13500});
  }
  // A step at speed zero, so that the flight starts from a settled place and not from the jump to
  // it.
  w.step();
  shell->speed = 900;
  for (int i = 0; i < 3; ++i) w.step();
  EXPECT_THAT(told, ElementsAre("near", "far"));
  auto hits = Physics::ray({-500, 0}, {1, 0}, 2000);
  ASSERT_EQ(hits.size(), 2u);
  EXPECT_EQ(hits[0].collider->object->name, "near");
  // The near wall is 60 wide around -100, so its edge is at -130, which is 370 from -500. The
  // shell itself has flown on to 2200, past the ray's end at 1500, and isn't among the hits.
  EXPECT_NEAR(hits[0].distance, 370, 1e-3);
}

// --- events and documents ---

struct Ear : Alive {
  std::string heard;
  Event<int>* event = nullptr;
  void hear(int n) {
    heard += std::to_string(n);
    // Removes itself while the event is still calling its handlers. The pointer must be set before
    // the event fires.
    event->remove(this, &Ear::hear);
  }
};

TEST(Event, HandlersMayRemoveThemselvesAndTheDeadAreSkipped) {
  Event<int> event;
  Ear a;
  a.event = &event;
  {
    // Dies before the event fires, with its event pointer still null: calling it would crash.
    Ear gone;
    event.add(&gone, &Ear::hear);
  }
  event.add(&a, &Ear::hear);
  // The same handler is entered twice, yet hears once: after its own removal neither entry may
  // call it.
  event.addOnce(&a, &Ear::hear);
  event(1);
  event(2);
  EXPECT_EQ(a.heard, "1");
}

TEST(Event, HearsWhoStandsWhereADeadOneStood) {
  Event<int> event;
  std::optional<Ear> ear;
  ear.emplace();
  event.addOnce(&*ear, &Ear::hear);
  // A second emplace destroys the first Ear and builds another in the same storage. The address is
  // equal, so it can't be what tells the dead from the living.
  ear.emplace().event = &event;
  event.addOnce(&*ear, &Ear::hear);
  event(1);
  EXPECT_EQ(ear->heard, "1");
}

class sav_Thing {
 public:
  CLASS(sav_Thing)
  FIELD(int, id) = 3;
  // Has three states to keep apart: no value, an empty text and a text.
  FIELD(std::optional<std::string>, note);
};
REGISTER(sav_Thing)

class sav_All {
 public:
  CLASS(sav_All)
  FIELD(float, part) = 0.1f;
  FIELD(double, stamp) = 0;
  FIELD(bool, open) = false;
  FIELD(vec3, target);
  FIELD(std::optional<std::vector<int>>, list);
  FIELD(std::vector<Ptr<sav_Thing>>, things);
  FIELD(Ptr<sav_Thing>, none);
};
REGISTER(sav_All)

TEST(Xml, KeepsNoneAndEmptyApartAndReadsBackExactly) {
  sav_All all;
  // The fraction .625 is exact in binary. A float would be far too coarse at this size, with steps
  // of 128.
  all.stamp = 1798273674.625;
  all.things = {make<sav_Thing>(), make<sav_Thing>()};
  all.things[0]->note = "";
  // Covers what XML must escape. A reader turns a bare return with newline into a newline, so the
  // return has to be written as a character reference to survive.
  all.things[1]->note = "a<b & \r\n ű";
  std::string text = saveXml(all);
  // Unset list and null pointer leave no element at all, while an empty note leaves an empty one.
  // The float is written as 0.1, the shortest form that reads back the same.
  EXPECT_EQ(text, R"(<?xml version="1.0" encoding="utf-8"?>
<sav_All>
  <part>0.1</part>
  <stamp>1798273674.625</stamp>
  <open>false</open>
  <target>
    <x>0</x>
    <y>0</y>
    <z>0</z>
  </target>
  <things>
    <sav_Thing>
      <id>3</id>
      <note />
    </sav_Thing>
    <sav_Thing>
      <id>3</id>
      <note>a&lt;b &amp; &#xD;
 ű</note>
    </sav_Thing>
  </things>
</sav_All>)");
  sav_All back;
  // The saved text has no list, so loading must leave this one as it is.
  back.list = {1};
  // The three bytes are the UTF-8 byte order mark, which loading has to pass over.
  loadXml(back, "\xef\xbb\xbf" + text);
  EXPECT_EQ(back.stamp, all.stamp);
  EXPECT_EQ(back.things[1]->note, all.things[1]->note);
  EXPECT_EQ(back.things[0]->note, "");
  EXPECT_EQ(back.list->size(), 1u);
  // Three kinds of refusal: a value that doesn't fit its field, a document that breaks off, and a
  // root of another name.
  EXPECT_THROW(loadXml(back, "<sav_All><part>x</part></sav_All>"), std::runtime_error);
  EXPECT_THROW(loadXml(back, "<sav_All><part>"), std::runtime_error);
  EXPECT_THROW(loadXml(back, "<other/>"), std::runtime_error);
}

}  // namespace
