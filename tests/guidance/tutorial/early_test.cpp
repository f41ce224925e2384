// A tutorial meets a player who is not as it expects: ahead of it, or short of something.
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "guidance/tutorial/newcomer.hpp"

namespace {

// Upsets one tutorial per case and checks that it still lets go of the player. A newcomer plays
// the story from the start; at the moment given by the table a deed changes the purse, the
// buildings or the work under way. The tutorial then has to reach a known last step, finish and
// leave the player free to close what is open. The deeds are plain functions that reach the game
// through its global objects, since the table exists before any fixture.
PlayerInfo& purse() { return *PlayerInfo::self; }

void fillTheGunRoom() {
  // Ends only because each added gun makes the list longer, until it fills the cells there are.
  while (int(purse().cannons.size()) < purse().warehousecells())
    purse().addCannon(GameEnter::self->cannons.front()->description);
}
void useUpDetails() { purse().inventory.clear(); }
void learnTheFirstStep() { GameEnter::self->getSaveCannonById(1)->getTechs().push_back(1); }
void researchSomething() { Saves::curSaves->techwork = make<sav_TWork>(73, Clock::now() + 1e5, -1); }
void claimAtTheFactory() { gm_Main::getZoneFromId(2)->getFactoryById(0)->save->t = Clock::now(); }
void addTrip(double time) { Saves::curSaves->addTrainPlantMission(make<sav_TRPlant>(2, 0, time)); }
void sendForThePart(double time) {
  claimAtTheFactory();
  addTrip(time);
}
void fetchThePart() {
  claimAtTheFactory();
  purse().addBigDetail(*GameEnter::self->getItemByName("detM1"));
}

struct Case {
  const char* name;
  const char* quest;  ///< the deed is done during the dialog that begins it,
  int step;           ///< or else at this step
  // A plain function pointer, so the lambdas in the table cannot capture anything.
  void (*deed)();
  int tutorial, lastStep;  ///< the last one that is pointed out
};
void PrintTo(const Case& c, std::ostream* out) { *out << c.name; }

// No step has a negative index, so such a case never matches in `beforeStep` and is left to
// `betweenDeeds`.
constexpr int early = -1;
// In the first row the energy drops to 0 while z0q1 is starting; tutorial 1 must then point out
// step 3 as its last one and finish.
const Case cases[] = {
    {"NoFuel", "z0q1", early, [] { purse().energy = 0; }, 1, 3},
    {"GunRoomFull", "z0q2", early, fillTheGunRoom, 4, 1},
    {"NoGoldToRepair", "z0q3", 0, [] { purse().money = 0; }, 8, 1},
    {"WorkshopBuilt", "z0q4", early, [] { Saves::curSaves->minorlab_hc->l = 2; }, 3, 7},
    {"WorkshopBegun", "z0q4", early,
     [] { Saves::curSaves->buildwork = make<sav_BuildWork>("minorlab_hc", Clock::now()); }, 3, 7},
    {"OtherWorkBegun", "z0q4", early,
     [] { Saves::curSaves->buildwork = make<sav_BuildWork>("minorlab_mc", Clock::now()); }, 3, 7},
    {"NoGemsToHurry", "z0q4", early, [] { purse().cashFree = 0; }, 3, 7},
    {"NoGoldForTheZone", "z1q1", early, [] { purse().money = 0; }, 9, 3},
    {"StationBuilt", "z1q2", early, [] { Saves::curSaves->train_station->l = 2; }, 7, 15},
    {"NoGoldForTickets", "z1q2", early, [] { purse().money = 0; }, 7, 9},
    {"StoreFull", "z1q2", 15, [] { purse().resources.fill(1e5); }, 7, 15},
    {"NoDetailsForTheTower", "z1q3", early, useUpDetails, 5, 1},
    {"NoGoldForTheTower", "z1q3", early, [] { purse().money = 0; }, 5, 5},
    {"NoDetailsForTheGun", "z2q1_5", early, useUpDetails, 10, 2},
    {"ResearchRunning", "z2q1_5", early, researchSomething, 10, 3},
    {"FirstStepResearched", "z2q1_5", early, learnTheFirstStep, 10, 3},
    {"FactoryRaided", "z2q2", early, [] { gm_Main::getZoneFromId(2)->captureRandomPointById(2); }, 11, 19},
    {"PartUnderWay", "z2q2", early, [] { sendForThePart(Clock::now()); }, 11, 19},
    {"PartAtTheStation", "z2q2", early, [] { sendForThePart(tripFinished); }, 11, 19},
    {"OlderPartAtTheStation", "z2q2", early, [] { addTrip(tripFinished); }, 11, 19},
    {"PartFetched", "z2q2", early, fetchThePart, 11, 19},
    {"PartFetchedAndWorkshopUpgraded", "z2q2", early,
     [] {
       fetchThePart();
       Saves::curSaves->minorlab_mc->l = 3;
     },
     11, 19},
    {"NoDetailsForTheMark", "z2q2", early, useUpDetails, 11, 19},
    {"NoEtherium", "z2q2", early, [] { purse().resources[0] = 0; }, 11, 19},
};

struct Unexpected : Newcomer, testing::WithParamInterface<Case> {};
INSTANTIATE_TEST_SUITE_P(Player, Unexpected, testing::ValuesIn(cases), testing::PrintToStringParamName());

TEST_P(Unexpected, IsLedAsFarAsCanBeAndThenSetFree) {
  const Case& c = GetParam();
  // A type known only inside this test, so the exception expected below can come from nowhere but
  // the hook that saw the tutorial finished.
  struct Over {};
  bool done = false;
  int lastStep = -1;
  beforeStep = [&](int tutorial, int step) {
    if (tutorial != c.tutorial) return false;
    lastStep = step;
    // The step is compared first, so that `done` is not set before its time. After that the deed
    // cannot happen twice, even if the overlay points at the same step again.
    if (step == c.step && !std::exchange(done, true)) c.deed();
    // Reports no change even after the deed, so the player still taps where the overlay was
    // pointing, as somebody would who has not noticed.
    return false;
  };
  betweenDeeds = [&] {
    if (std::ranges::count(profile().finished_tutorials, c.tutorial)) throw Over();
    // The exchange stands last on purpose: `done` may become true only when the quest is really
    // starting and the deed follows.
    if (c.step != early || !QuestControl::self->isQuestStarting(c.quest) || std::exchange(done, true)) return;
    c.deed();
    Saves::save();
    restart();  // so that the town and the map are as the profile says
  };
  enter();
  // This quest lies beyond those in the table, so the tutorial has to be over, and the exception
  // thrown, before the play gets that far.
  EXPECT_THROW(playUntil("z2q3"), Over) << whereTheyAre();
  EXPECT_TRUE(done);
  EXPECT_EQ(lastStep, c.lastStep);
  EXPECT_FALSE(zn_Level::TUTORIAL_MODE);
  // The tutorial may leave some windows open. Up to four rounds of escape must clear them, while a
  // dialog may stay, since the story goes on.
  for (int i = 0; i < 4 && topWindow() != "dialogWindow" && !topWindow().empty(); ++i)
    game.play("wait 30\nkey escape\nwait 30");
  EXPECT_TRUE(topWindow().empty() || topWindow() == "dialogWindow") << topWindow();
}

}  // namespace
