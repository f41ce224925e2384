// The battle tutorial. A lesson holds the battle and shuts the options, so above all each must come to an
// end.
#include <set>

#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/gui_battleSWButton.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/tutorial/pupil.hpp"
#include "battle/hud/tutorial/steps/BattleTutorial.hpp"
#include "battle/hud/vWaveIcon.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/hud/windows/gui_battleOptionsScreen.hpp"
#include "battle/player.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/input/HotKey.hpp"
#include "shell/text/loc_Text.hpp"

namespace {

using Step = btut_Control::Step;
using enum btut_Control::Step;

/// Steps that belong together, and where they come up: so long into that wave, or by something that happens.
struct Lesson {
  const char* name;
  std::vector<Step> steps;
  int zone, point;
  std::vector<Gun> guns;
  // Zero marks a lesson that an event brings up instead of the clock. makeItDue then leaves the
  // wave and its time alone, and a defeat doesn't take the lesson back.
  int wave = 0;
  double seconds = 0;
  std::vector<const char*> quests = {};  ///< finished before
};
void PrintTo(const Lesson& lesson, std::ostream* out) { *out << lesson.name; }

// Each gun is given by kind, row and column. The tower's rows here are 2 and 3, and its columns
// run from 0 on the left to 2 on the right, so two guns fill one side and leave the other free.
const std::vector<Gun> twoLeft = {{"mc0", 2, 0}, {"mc0", 3, 0}}, twoRight = {{"mc0", 2, 2}, {"mc0", 3, 2}},
                       fourStrong = {{"mc21", 2, 0}, {"mc21", 2, 2}, {"hc21", 3, 0}, {"hc21", 3, 2}};
// The numbers after the guns are the wave and the seconds into it: "Drag" is due 7 seconds into
// wave 1. ComesUpInItsMission checks them against a battle that runs by itself, so a change in the
// battle's timing has to be repeated here. "WeakPoints" names no guns because its drill brings
// them.
const Lesson toTheRight = {"Drag", {hand1tutorial}, 0, 0, twoLeft, 1, 7},
             toTheLeft = {"TwoTaps", {hand2tutorial}, 0, 0, twoRight, 2, 5},
             reload = {"Reload", {reloadtutorial}, 0, 0, twoRight},
             superShot = {"SuperShot", {handbeforess, cannonss}, 0, 1, twoLeft, 3, 15},
             eye = {"Eye", {towerstart, towertaphere}, 1, 0, fourStrong, 5, 20},
             steam = {"EarlyWave", {addsteamskull}, 1, 1, fourStrong, 0, 0, {"z1q1"}},
             victor = {"Victor", {victorstart, victortaphere}, 1, 1, fourStrong, 6, 15, {"z1q1"}},
             weakPoints = {"WeakPoints", {handbeforewp, cannonwp}, 2, 3, {}, 1, 15},
             elizabeth = {"Elizabeth",     {elizabethstart, elizabethtaphere}, 3, 0, fourStrong, 7, 15,
                          {"z1q1", "z1q3"}},
             vor = {"Vor", {vorstart, vortaphere}, 4, 1, fourStrong, 5, 11, {"z1q1", "z1q3", "z3q1"}},
             earwigs = {"Bugs", {bugs}, 4, 2, twoRight};
const std::vector allLessons = {toTheRight, toTheLeft,  reload,    superShot, eye,    steam,
                                victor,     weakPoints, elizabeth, vor,       earwigs};

/// A battle in which only this lesson is still to be learned.
struct Classroom : BattleGame {
  Lesson lesson;
  // Filled by learn, which looks every half second of its own waiting, before the pupil acts.
  std::set<Step> seen;

  // The order matters: window, platform, marks and quests are all set before the battle starts.
  // Every step is first marked as learned and then only this lesson's are cleared, so no other
  // lesson can come up in between. A lesson with an empty step list therefore gives a battle
  // without any lessons.
  explicit Classroom(Lesson its, vec2 window = {1280, 720}, bool touch = false)
      : BattleGame(1), lesson(std::move(its)) {
    Camera::pixels = window;
    if (touch) Utilities::currentGlobalPlatform = CurrentGlobalPlatform::MOBILE;
    marks().fill(true);
    for (Step step : lesson.steps) marks()[step] = false;
    for (auto* name : lesson.quests)
      QuestControl::self->finishedQuests.emplace_back(make<quest_Description>())->name = name;
    auto place = mission(lesson.zone, lesson.point);
    scene = "fon" + toText(place->mission_environment);
    start(place, lesson.guns);
    seconds(1.5f);
  }
  // Makes every test that uses a Classroom also fail on an error logged during its battle.
  ~Classroom() { EXPECT_EQ(errors(), ""); }

  // Indexed by Step. It is a reference into the current save, so writing to it changes what the
  // battle takes as learned.
  static std::array<bool, stepCount>& marks() { return Saves::curSaves->battle_tutorials; }
  GameControl_battle& rules() const { return *battle().gamecontrol; }
  UIControl_battle& hud() const { return *battle().uicontrol; }
  mCannon& gun(size_t number) const { return *battle().tower->cannons.at(number); }
  static std::string words() { return Pupil::hints().chartext->chartext->curtextid; }
  bool isLearned() const {
    return std::ranges::all_of(lesson.steps, [](Step step) { return marks()[step]; });
  }

  void move(size_t number, int row, int col) {
    dragTo(gun(number).cell->centrCoords, battle().tower->cell(row, col)->centrCoords);
    seconds(1.5f);
  }
  void callFirstWave() {
    battle().handleHotKeys({"space"});
    seconds(6);
  }
  /// Without the waves that come before it.
  void makeItDue() {
    // The first step decides how the lesson is brought about: a gun starts reloading, a gun gets
    // its bugs, the early wave is waited for, or the clock is moved.
    Step first = lesson.steps.front();
    if (first == reloadtutorial) gun(0).startReloading();
    if (first == bugs) gun(1).setRoy();
    // This lesson can't be forced, so the battle runs on until it appears. The limit of 6000
    // frames lets a test go on where it is meant to stay away.
    for (int frames = 0; first == addsteamskull && frames < 6000 && !Pupil::isInLesson(); ++frames) step();
    if (lesson.wave) {
      // Jumps straight to the lesson's moment. The steps that follow give the battle the frames in
      // which to notice it.
      battle().curwave_number = lesson.wave;
      battle().mission_time = battle().curwave_time = lesson.seconds;
    }
    step(2);
  }
  void bringItUp() {
    callFirstWave();
    makeItDue();
    ASSERT_TRUE(Pupil::isInLesson());
  }
  /// To the end of the lesson's last step, and of the strike that it has sent.
  void learn(Pupil::Habit habit = Pupil::TapsTheSpot, const std::function<void()>& beforeDeed = {}) {
    // Being learned isn't enough to stop: a strike's last tap finishes the lesson while the battle
    // is still paused for the strike, so the loop also waits for the game to run again. After 60
    // rounds it gives up and the checks below fail, naming the words last shown.
    for (int patience = 60; patience > 0 && !(isLearned() && rules().inGame()); --patience) {
      seconds(0.5f);
      // Noted before the pupil acts, since the deed may already lead on to the next step.
      if (auto* step = Pupil::hints().currentTutorial) seen.insert(step->id);
      if (beforeDeed && Pupil::isInLesson()) beforeDeed();
      Pupil(*this, habit).act();
    }
    EXPECT_TRUE(isLearned()) << words();
    EXPECT_EQ(rules().state, GameControl_battle::GAME) << words();
  }
  void loseAndRestart() {
    battle().tower->health = 0;
    seconds(3);
    ASSERT_TRUE(isOver());
    battle().screenscontrol->onDefeatRestartClick();
    seconds(14);
  }
};

/// Where the hints that are shown now point.
std::vector<vec2> targets() {
  auto& hints = Pupil::hints();
  std::vector<vec2> all;
  // A moving hint counts twice, with its start and its finish, because the player has to reach
  // both. Any other hint points with its own position.
  for (auto* hint : hints.object->all<btut_Hint>()) {
    if (!hint->object->active()) continue;
    if (auto moving = hint->object->get<btut_MovingHint>())
      all.insert(all.end(), {moving->at_start->pos().xy(), moving->at_finish->pos().xy()});
    else
      all.push_back(hint->object->pos().xy());
  }
  return all;
}

void expectAllInSightAndNothingCovered() {
  auto& hints = Pupil::hints();
  // Camera 15 draws the hints, so its view is the screen they must fit into.
  Rect screen = Camera::of(15)->view();
  for (vec2 target : targets()) EXPECT_TRUE(screen.contains(target)) << Classroom::words();
  for (Object* words : {hints.chartext->object, hints.tap_here_sign->board->object}) {
    if (!words->activeInScene()) continue;
    Rect box = boundsBelow(words);
    // The part of the box inside the screen must have the same area as the whole box. A box 300 by
    // 100 with 10 cut off its width would lose 1000, far beyond the tolerance of 10.
    EXPECT_NEAR(box.within(screen).w * box.within(screen).h, box.w * box.h, 10) << words->name;
    // A text over a target would hide the very spot that the player is asked to touch.
    for (vec2 target : targets()) EXPECT_FALSE(box.contains(target)) << words->name;
  }
}

struct EveryLesson : testing::TestWithParam<Lesson> {};
INSTANTIATE_TEST_SUITE_P(Lessons, EveryLesson, testing::ValuesIn(allLessons),
                         [](auto& test) { return test.param.name; });

}  // namespace

TEST_P(EveryLesson, ComesUpInItsMission) {
  Classroom game(GetParam());
  game.battle().handleHotKeys({"space"});
  for (int frames = 0; frames < 40000 && !Pupil::isInLesson() && !game.isOver(); ++frames) {
    // Nobody defends this tower, so its health is filled up each frame to keep the battle from
    // ending before the lesson's wave.
    game.battle().tower->health = 100;
    game.step();
  }
  ASSERT_TRUE(Pupil::isInLesson());
  // Holds the table's wave and time against the real course of the battle. The other tests jump to
  // that moment and would otherwise go on testing one that never occurs.
  if (game.lesson.wave) {
    EXPECT_EQ(game.battle().curwave_number, game.lesson.wave);
    EXPECT_NEAR(game.battle().curwave_time, game.lesson.seconds, 0.1);
  }
  game.learn();
}

TEST_P(EveryLesson, CanBeFinishedInEveryWindowUnderBothRules) {
  for (vec2 window : {vec2{1024, 768}, {1280, 720}, {1680, 720}})
    for (bool touch : {false, true}) {
      SCOPED_TRACE("width " + toText(window.x) + (touch ? " by touch" : ""));
      Classroom game(GetParam(), window, touch);
      game.bringItUp();
      // Mixes the two habits so that each is tried under both rules. At 1280 the touch player taps
      // the sign and the desktop player the spot; at 1024 and 1680 it is the other way round.
      game.learn(touch == (window.x == 1280) ? Pupil::TapsTheSign : Pupil::TapsTheSpot,
                 expectAllInSightAndNothingCovered);
      // Both directions count: no step of the lesson may be skipped, and no foreign one may slip
      // in.
      EXPECT_EQ(game.seen, std::set(game.lesson.steps.begin(), game.lesson.steps.end()));
      // Leaves the last hint time to go before the screen is checked for leftovers.
      game.seconds(0.5f);
      EXPECT_TRUE(targets().empty());
      EXPECT_FALSE(Pupil::hints().chartext->object->active());
    }
}

TEST_P(EveryLesson, BearsStrayTapsAndKeys) {
  // Fixed seeds make the stray input repeatable, and the trace names the one that failed.
  for (uint32_t seed = 1; seed <= 4; ++seed) {
    SCOPED_TRACE("seed " + toText(int(seed)));
    Classroom game(GetParam());
    game.bringItUp();
    std::mt19937 whim(seed);
    auto place = [&] {  // mostly on the tower
      // One place in three lies anywhere in the 1280 by 720 window, the others between 520 and 759
      // across and 200 and 399 down.
      bool far = whim() % 3 == 0;
      return toText(int(far ? whim() % 1280 : 520 + whim() % 240)) + "," +
             toText(int(far ? whim() % 720 : 200 + whim() % 200));
    };
    // Shared by the whole lesson, with at most 20 used up before each deed of the pupil. Once the
    // 60 are spent the pupil acts undisturbed, so a lesson that still doesn't end has been broken
    // by what came before.
    int strays = 60;
    game.learn(Pupil::TapsTheSpot, [&] {
      for (int deeds = 20; deeds > 0 && strays > 0 && Pupil::isInLesson(); --deeds, --strays) {
        static constexpr const char* keys[] = {"space", "return", "victor", "elizabeth", "vor"};
        static constexpr const char* buttons[] = {"options_button",         "button_first_speed",
                                                  "victor_gun_button/face", "elizabeth_gun_button/face",
                                                  "vor_gun_button/face",    "steambutton/face"};
        // Five equal chances, of which the last two both drag, so drags come twice as often as any
        // other stray.
        switch (whim() % 5) {
          case 0: game.battle().handleHotKeys({keys[whim() % 5]}); break;
          case 1: game.play(std::string("tap? ") + buttons[whim() % 6]); break;
          case 2: game.tap(place()); break;
          default: game.play("drag " + place() + " " + place() + " 4");
        }
        game.step(int(whim() % 20));
        // Whatever was pressed, the options must stay shut and the speed normal for as long as the
        // lesson holds the battle.
        EXPECT_FALSE(game.battle().screenscontrol->optionsScreen->shown);
        EXPECT_EQ(game.w.timeScale, 1);
      }
    });
  }
}

TEST_P(EveryLesson, BearsWhatElseHappensAsItBegins) {
  using Trouble = void (*)(Classroom&);
  static constexpr Trouble nothing = [](Classroom&) {};
  static constexpr struct {
    const char* name;
    // One strikes after the first wave has been called and before the lesson is due, the other
    // once it has been made due.
    Trouble before, during;
  } troubles[] = {{"double speed", [](Classroom& game) { game.hud().toggleFirstSpeed(); }, nothing},
                  {"another window", nothing,
                   [](Classroom& game) {
                     game.play("focus off\nwait 5\nfocus on");
                     Camera::pixels = {1024, 768};
                   }},
                  {"a gun in the hand",
                   [](Classroom& game) {
                     // The press has no release, so the gun is still being dragged when the lesson
                     // begins. It is let go only afterwards.
                     game.pointer("press", game.gun(0).cell->centrCoords);
                     game.pointer("move", {-600, -300});
                   },
                   [](Classroom& game) { game.play("release"); }},
                  {"shocked guns",
                   [](Classroom& game) {
                     for (auto& gun : game.battle().tower->cannons) gun->setToShock(4);
                   },
                   nothing},
                  {"an empty field", nothing,
                   [](Classroom& game) {
                     for (auto& enemy : game.battle().enemies) enemy->health = 0;
                   }},
                  {"aeroplanes before the tower", nothing,
                   [](Classroom& game) {
                     auto& battle = game.battle();
                     // Puts one aeroplane over each of the six cells, just where the lessons ask
                     // for taps and drags.
                     for (int row : {2, 3})
                       for (int col : {0, 1, 2}) {
                         vec2 at = battle.tower->cell(row, col)->centrCoords;
                         auto plane = battle.own(EnemyKinds::make("Airplane"));
                         plane->createFromDescription(battle.getEnemyDescriptionFromName("Airplane"), at.x,
                                                      at.y, "left");
                         plane->placeEnemy3(at.x, at.y - 10, -550);
                       }
                   }},
                  {"two more lessons",
                   [](Classroom& game) {
                     // Their marks are cleared before the events are set off, since a lesson
                     // marked as learned wouldn't come up.
                     game.marks()[bugs] = game.marks()[reloadtutorial] = false;
                     game.gun(1).setRoy();
                     game.gun(0).startReloading();
                   },
                   nothing}};
  for (auto& trouble : troubles) {
    SCOPED_TRACE(trouble.name);
    Classroom game(GetParam());
    game.callFirstWave();
    trouble.before(game);
    // The trouble may have started a lesson itself. One that hangs on an event needs the field
    // free before its event comes, so the running lesson is finished first. A lesson that hangs on
    // the clock is made due while the other still runs, and has to wait its turn.
    if (Pupil::isInLesson() && !game.lesson.wave) Pupil(game).finish();
    game.makeItDue();
    trouble.during(game);
    game.learn();
  }
}

// --- another attempt --------------------------------------------------------------------------------

TEST_P(EveryLesson, OfAMissionComesAgainAfterADefeat) {
  Classroom game(GetParam());
  game.bringItUp();
  game.learn();
  game.seconds(3);
  game.loseAndRestart();
  // A defeat takes back the lessons tied to a wave, because that wave will come again. Those set
  // off by an event stay learned, and for them the test ends here.
  EXPECT_EQ(game.isLearned(), game.lesson.wave == 0);
  if (game.isLearned()) return;
  game.bringItUp();
  game.learn();
}

TEST(Lessons, WhatWasLearnedOnAnEarlierVisitStaysLearned) {
  Lesson known = superShot;
  // Without steps to clear, everything counts as learned before the battle starts. The defeat may
  // only take back what this battle has taught.
  known.steps = {};
  Classroom game(known);
  game.callFirstWave();
  game.loseAndRestart();
  EXPECT_TRUE(game.marks()[handbeforess] && game.marks()[cannonss]);
}

TEST(Lessons, LeavingTakesBackOnlyAStrike) {
  for (auto& lesson : {victor, eye}) {
    Classroom game(lesson);
    game.bringItUp();
    game.learn();
    Pupil::hints().unbindSWTutorialsOnly(game.battle().leveldesc.get());
    // The strike's marks are gone and the eye's remain, so the comparison is true for the second
    // round only.
    EXPECT_EQ(game.isLearned(), lesson.steps == eye.steps);
  }
}

// --- guns that are not where the lesson expects them ------------------------------------------------

TEST(Lessons, AMoveWithoutAFreeCellIsPassedOver) {
  Lesson full = toTheRight;
  // Both cells on the right are taken, so the drag to that side has nowhere to go. The step must
  // then count as learned, or it would hang over the battle.
  full.guns = twoRight;
  Classroom game(full);
  game.callFirstWave();
  game.makeItDue();
  EXPECT_FALSE(Pupil::isInLesson());
  EXPECT_TRUE(game.isLearned());
}

TEST(Lessons, TheSuperShotIsTaughtWithAMachineGunOrNotAtAll) {
  // The machine gun, "mc0", stands on the right, then on the left with a free cell opposite, then
  // on the left with the right side full. The last tower has none.
  struct {
    std::vector<Gun> guns;
    bool taught;
  } towers[] = {{{{"hc0", 2, 2}, {"mc0", 3, 2}}, true},
                {{{"hc0", 2, 2}, {"mc0", 2, 0}}, true},
                {{{"hc0", 2, 2}, {"hc0", 3, 2}, {"mc0", 2, 0}, {"hc0", 3, 0}}, true},
                {{{"hc0", 2, 2}, {"hc0", 2, 0}}, false}};
  for (auto& tower : towers) {
    SCOPED_TRACE("tower " + toText(int(&tower - towers)));
    Lesson lesson = superShot;
    // Only the shot itself is required. The move before it is cleared further down but may be
    // passed over, depending on where the machine gun stands.
    lesson.steps = {cannonss};
    lesson.guns = tower.guns;
    Classroom game(lesson);
    game.marks()[handbeforess] = false;
    game.callFirstWave();
    game.makeItDue();
    game.learn();
    EXPECT_EQ(game.seen.contains(cannonss), tower.taught);
    // taught turns into 1 or 0 here, so a taught lesson must leave exactly one gun in its super
    // shot.
    EXPECT_EQ(std::ranges::count_if(game.battle().tower->cannons, [](auto& gun) { return gun->inMegashot; }),
              tower.taught);
  }
}

TEST(Lessons, TheDrillBringsItsScatterGunBackWhateverTheProfileSays) {
  Classroom game(weakPoints);
  // Set after the start, so the battle begins normally and only then finds both steps already
  // learned.
  game.marks()[handbeforewp] = game.marks()[cannonwp] = true;
  game.bringItUp();
  EXPECT_EQ(game.words(), "btut_handBeforeWP");
  game.move(2, 2, 2);  // a machine gun takes its place
  EXPECT_EQ(game.words(), "btut_handBeforeWP");
  // The wrong gun on the spot hasn't ended the step, so the pupil must still be able to carry out
  // the drag, after which the second step's words appear.
  EXPECT_TRUE(Pupil(game).finish());
  EXPECT_EQ(game.words(), "btut_cannonWP");
}

TEST(Lessons, TheEarwigsSignMeansTheGunThatStandsThereNow) {
  Classroom game(earwigs);
  // Gun 0 leaves cell (2, 2) and gun 1 takes it. The bugs then come to gun 1, so a sign that
  // remembered the earlier gun would lead to the wrong one.
  game.move(0, 2, 0);
  game.move(1, 2, 2);
  game.bringItUp();
  game.learn(Pupil::TapsTheSign);
}

TEST(Lessons, OnlyTheEmptyGunEndsTheReloadAndOthersAreLedOutOfItsWay) {
  Classroom game(reload);
  game.bringItUp();
  // The full gun is put into the middle, where the empty one has to go. That must neither finish
  // the lesson nor block it.
  game.move(1, 2, 1);
  EXPECT_TRUE(Pupil::isInLesson());
  game.learn();
  EXPECT_EQ(game.gun(0).cell->col, 1);
}

// --- two things at once -----------------------------------------------------------------------------

TEST(Lessons, NoneBeginsInAPauseOrAfterTheEnd) {
  for (auto state : {GameControl_battle::PAUSE, GameControl_battle::GAME_ENDED}) {
    Classroom game(earwigs);
    game.rules().state = state;
    // Would bring the lesson up in a running battle. Here the state must also stay as it was,
    // since a lesson changes it when it begins.
    game.gun(0).setRoy();
    EXPECT_FALSE(Pupil::isInLesson());
    EXPECT_EQ(game.rules().state, state);
  }
}

TEST(Lessons, TheEarlyWaveIsNotTaughtWithoutTheEye) {
  Lesson lesson = steam;
  lesson.quests = {};
  Classroom game(lesson);
  game.callFirstWave();
  game.makeItDue();
  // Shows that the battle got past its first wave, so the lesson had its chance and was really
  // held back.
  EXPECT_GT(game.battle().curwave_number, 1);
  EXPECT_FALSE(Pupil::isInLesson());
}

TEST(Lessons, LetGoOfTheGunChosenBefore) {
  Classroom game(toTheLeft);
  auto& battle = game.battle();
  auto gun = battle.tower->cannons[0];
  // With the gun already chosen, the first tap of the lesson would let it go instead of picking it
  // up, and the second would move nothing.
  battle.gamecontrol->lockObject(gun.get());
  game.bringItUp();
  EXPECT_FALSE(battle.gamecontrol->lockedObject) << "the tap that is asked for would release it";
  game.tapAt(gun->cell->centrCoords);
  game.tapAt(battle.tower->cell(3, 0)->centrCoords);
  game.seconds(4);
  EXPECT_EQ(gun->cell->vector2Format(), vec2(3, 0));
  EXPECT_FALSE(Pupil::isInLesson());
}

TEST(Lessons, AStrikeWaitsUntilTheEyeHasClosed) {
  Classroom game(victor);
  // 200 is one full can, enough for the tap below to open the eye.
  game.hud().steambar->addSteam(200);
  game.callFirstWave();
  game.tap("steambutton/face");
  game.makeItDue();
  EXPECT_FALSE(Pupil::isInLesson());
  game.play("wait-until GameControl_battle.self.EyeShotMode=false");
  // The clock has run on meanwhile, so it is set back to the lesson's moment.
  game.makeItDue();
  game.learn();
}

TEST(Lessons, TheBattleStandsWhileVictorsFirstShellFlies) {
  Classroom game(victor);
  game.bringItUp();
  game.seconds(2);
  ASSERT_TRUE(Pupil(game).finish());
  // The lesson itself is over, yet the battle may not go on under the flying shell. This is the
  // pause that learn waits out.
  EXPECT_EQ(game.rules().state, GameControl_battle::PAUSE);
}

TEST(Lessons, TheSoldiersStandStillWhileNellSpeaks) {
  Classroom game(toTheRight);
  game.bringItUp();
  // Joins the sprite name and place of every part of every enemy, so that a step of the animation
  // shows up as well as a change of position.
  auto picture = [&] {
    std::string all;
    for (auto& enemy : game.battle().enemies)
      for (auto* part : enemy->view->object->all<Sprite>())
        all += part->sprite + toText(part->object->pos().x) + "," + toText(part->object->pos().y) + " ";
    return all;
  };
  game.step();
  std::string before = picture();
  game.seconds(1);
  EXPECT_EQ(picture(), before);
  ASSERT_TRUE(Pupil(game).finish());
  game.seconds(1);
  EXPECT_NE(picture(), before);
}

TEST(Lessons, NellCountsTheRocketsDown) {
  Classroom game(vor);
  game.bringItUp();
  std::string counted;
  game.learn(Pupil::TapsTheSign, [&] {
    // Runs once before each deed, so each tap adds the number shown at that moment, and a count
    // that skips or repeats breaks the string.
    if (game.words() == "btut_vortaphereMore") counted += Pupil::hints().chartext->chartext->vars.at(0);
  });
  EXPECT_EQ(counted, "54321");
}

TEST(Lessons, TheInterfacesOwnSignsTakeTheClick) {
  Lesson known = vor;
  // No lesson may interfere, because the signs tapped below belong to the interface and not to the
  // tutorial.
  known.steps = {};
  Classroom game(known);
  // The charges are written straight into the buttons, as the test needs one of each strike and no
  // purchase.
  game.hud().victor_gun_button->superweaponcount = game.hud().elizabeth_gun_button->superweaponcount = 1;
  game.tap("wave_icon_right/sign");
  EXPECT_TRUE(game.battle().battle_started);
  game.play("tap elizabeth_gun_button/face\ntap stormzone/sign\nwait 300");
  EXPECT_EQ(game.hud().elizabeth_gun_button->used, 1);
  game.play("tap victor_gun_button/face\ntap shellsleft/sign");
  // The side is still unset, so the tap on the sign wasn't taken as a choice of where to shoot.
  EXPECT_EQ(game.rules().victor_shot_side, -1);
}
