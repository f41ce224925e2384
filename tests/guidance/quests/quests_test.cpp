// Quests start, count, end and pay, once, whatever comes in between.
#include "guidance/quests/gui_QuestPlank.hpp"
#include "guidance/quests/gui_questTask.hpp"
#include "guidance/quests/story.hpp"
#include "worldmap/gm_Main.hpp"

namespace {

// Plays quests by their events instead of by hand. For a task, the state it looks at is written
// straight into the profile or the player, and then the matching event is told; the windows that
// follow are answered or sent away. The tests then read the quest's state, the purse and the
// plank. Restarts in between show what the save remembers.
struct Quests : StoryTest {
  /// Does what the task asks, behind the player's back.
  void fulfil(const quest_TaskDescription& task) {
    auto& type = task.type;
    if (type == "enterZone") gm_Main::self->enterZone(task.zone);
    if (type == "playBattleMission") gm_Main::getZoneFromId(task.zone)->finishStoryMission(task.count, 1);
    if (type == "liberateRandomPoint") gm_Main::getZoneFromId(task.zone)->finishRandomMission(task.count);
    if (type == "upgradeBuilding") profile().getBuildingSaveByName(task.name)->l = task.count;
    if (type == "finishTech") player().towerTechs.push_back(task.count);
    // One more than asked, because exactly the sum does not close such a task by itself: with 4000
    // of 4000 crowns the quest z4q5 still waits for a tap. The purse is overwritten, not added to.
    if (type == "gatherGold") player().money = task.count + 1;
    if (type == "gatherEtherium") player().resources[0] = float(task.count + 1);
    // Here the count travels as the result of a single event, so the loop below, which sends 1 as
    // the result, must not run as well.
    if (type == "finishTechExp") return tell("finishTechExp", task.name, task.count);
    // A task that keeps a tally in the save hears one event per unit, so a count of 3 means three
    // events. Gathering tasks are the exception: their stock was set above, and one event is
    // enough.
    for (int i = 0; i < (task.doesNeedSave && !task.gathers() ? task.count : 1); ++i)
      tell(type.c_str(), task.name + task.value, 1, task.zone);
  }
  void fulfil(std::string_view name) {
    for (auto& task : quest(name).tasks) fulfil(*task);
  }

  /// Sends away whatever comes up, until nothing does any more.
  void hearEverything() {
    // Stops after three frames in a row without a window. One that comes up sets the count back to
    // 0, so a short gap between two windows does not end the loop too early.
    for (int quiet = 0; quiet < 3; game.step()) {
      auto top = screens().getTopWindow();
      quiet = top ? 0 : quiet + 1;
      // A window that cannot act yet is left alone; the loop keeps stepping until it can.
      if (!top || !top->mayAct()) continue;
      if (auto dialog = top->object->get<gui_windDialog>())
        dialog->onSkipClick();
      else
        top->hide();
    }
  }

  gui_questTask& row(int number) { return *game.find<gui_questTask>("task" + std::to_string(number)); }
  // Every name is followed by a space, which is why the expected texts end in one, and "more"
  // stands last when there are quests without a button.
  static std::string plank() {
    std::string names;
    for (auto& button : gui_QuestPlank::self->questsbuttons)
      if (button->quest) names += button->quest->name + " ";
    return names + (gui_QuestPlank::self->moreButton->active() ? "more" : "");
  }
};

TEST_F(Quests, TheFirstOneIsToldDoneAndPaidWhenItsWindowHasClosed) {
  enter();
  await("dialogWindow");
  EXPECT_TRUE(control().isQuestStarting("z0q1"));
  skipDialog();
  await("questWindow");
  EXPECT_FALSE(row(1).button_help->object->active()) << "the tutorial shows the way";
  confirm("questWindow");
  EXPECT_EQ(plank(), "z0q1 ");
  EXPECT_EQ(control().getCurrentActiveQuestId(), 1);
  EXPECT_TRUE(profile().gm_smoothmoving);

  fulfil("z0q1");
  skipDialog();
  await("questComplete");
  EXPECT_EQ(player().money, 5000);
  // The purse still held 5000 while the window was open. However often it is answered, the reward
  // of 200 comes once, which makes 5200.
  game.play("tap button_ok\ntap button_ok\nkey escape");
  await("dialogWindow");
  EXPECT_EQ(player().money, 5200);
  EXPECT_EQ(player().exp, 11);
  EXPECT_EQ(screens().maxpanel, 2);
  EXPECT_TRUE(control().isQuestStarting("z0q2"));
}

TEST_F(Quests, TheWholeStoryCanBePlayed) {
  enter();
  for (auto* xml : document("data/quests").first("quests").all("quest")) {
    std::string name = xml->text("title");
    if (auto& trigger = quest(name).trigger; trigger.type == "eventFinished") {
      hearEverything();
      // Hearing everything out must not start a quest with this trigger. It then gets up to 1800
      // frames with the map open to leave the inactive state.
      EXPECT_TRUE(control().isQuestInactive(name));
      screens().showGlobalMap();
      for (int frame = 0; frame < 1800 && control().isQuestInactive(name); ++frame) game.step();
      screens().hideGlobalMap();
    }
    hearEverything();
    ASSERT_TRUE(control().isQuestActive(name)) << name << "\n" << game.errors();
    fulfil(name);
    hearEverything();
    ASSERT_TRUE(control().isQuestFinished(name)) << name << "\n" << game.errors();
  }
  game.seconds(4);
  EXPECT_TRUE(profile().game_finished);
  for (auto& person : {profile().victor, profile().elizabeth, profile().vor})
    EXPECT_EQ(person->st, sav_Chr::Ready);
  EXPECT_TRUE(profile().getActionSaveByName("starterpack") && profile().getActionSaveByName("gunspack"));
  EXPECT_TRUE(player().getInventoryItem("MC_gold") && player().getInventoryItem("Metall_8"));
  for (int medal : {Medal::StoryTold, Medal::DrillsWon})
    EXPECT_TRUE(profile().getSaveAchievementById(medal)->finished);
  // One saved entry for each finished quest: a duplicate entry, or one for a quest that never
  // ended, would make the numbers differ.
  EXPECT_EQ(profile().quest.size(), control().finishedQuests.size());
}

TEST_F(Quests, ARestartAtAnyMomentPaysOnce) {
  begin("z0q1");
  fulfil("z0q1");
  // Writes down the fulfilled task, so that the restart finds a quest that is done but not yet
  // completed.
  Saves::save();
  restart();  // before it is completed
  await("dialogWindow");
  restart();  // while they talk
  skipDialog();
  // Makes sure that the next restart hits the right moment: the announcement is queued and not yet
  // shown.
  ASSERT_TRUE(screens().hasWindowsInQueue());
  restart();  // while the announcement waits
  await("questComplete");
  restart();  // while it is open
  hearEverything();
  // The statistics add up what quests have paid, so a second payment would show here even if the
  // purse had changed for another reason.
  EXPECT_EQ(GeneralStatistics::self->goldFromQuests, 200);
  EXPECT_EQ(player().money, 5200);
  EXPECT_EQ(plank(), "z0q2 ");
}

TEST_F(Quests, WindowsThatWentWithTheSceneComeAgain) {
  enter();
  await("dialogWindow");
  // Loading the scene takes the open dialog with it. Nobody has answered it, so it has to come up
  // again and can be skipped below.
  game.w.loadScene("zone1");
  game.step(2);
  skipDialog();
  confirm("questWindow");
  fulfil("z0q1");
  skipDialog();
  await("questComplete");
  // Closed without its button, the announcement has not been answered. It must come back, and only
  // one payment may follow.
  screens().getTopWindow()->hideImmediately();
  confirm("questComplete");
  EXPECT_EQ(player().money, 5200);
}

TEST_F(Quests, TwoThatCompleteTogetherAreBothPaid) {
  begin("z0q2");
  // Without a dialog and without tasks this quest is complete as soon as it starts, so it finishes
  // in the same few frames as z0q2.
  quest("z2q3").preDialog.clear();
  quest("z2q3").tasks.clear();
  control().move(quest("z2q3"), &control().questStartQueue);
  fulfil("z0q2");
  game.step(3);
  EXPECT_TRUE(control().isQuestFinishing("z0q2") && control().isQuestFinishing("z2q3"));
  hearEverything();
  EXPECT_EQ(GeneralStatistics::self->goldFromQuests, 700);
}

TEST_F(Quests, TasksCountOnlyTheirOwnEventsAndRememberThem) {
  begin("z7q3");
  auto& errands = *quest("z7q3").tasks[1];
  // Of these three events only the last fits the task: the first names somebody else, the second
  // is of another kind. The tally is therefore 1, not 3.
  tell("playTrainMission", "victor");
  tell("getUniqueDetail", "vor");
  tell("playTrainMission", "vor", 1, 3);
  EXPECT_EQ(errands.save->c, 1);
  restart();
  tell("playTrainMission", "vor", 1, 5);
  tell("playTrainMission", "victor");
  // Looked up anew, because the reference taken above belongs to the game before the restart.
  EXPECT_EQ(quest("z7q3").tasks[1]->state, quest_TaskDescription::Done);
  EXPECT_TRUE(control().isQuestActive("z7q3"));
}

TEST_F(Quests, AnotherResearchDoesNotUndoTheRightOne) {
  begin("z7q4");
  // Neither event fits: the first has the right name with the wrong result, the second the right
  // result with the wrong name. Only "rc" with 70 closes the task, and "mc" with 15 afterwards
  // must not open it again.
  tell("finishTechExp", "rc", 15);
  tell("finishTechExp", "mc", 70);
  EXPECT_EQ(quest("z7q4").tasks[1]->state, quest_TaskDescription::Open);
  tell("finishTechExp", "rc", 70);
  tell("finishTechExp", "mc", 15);
  tell("getUniqueDetail", "detR1");
  EXPECT_TRUE(control().isQuestFinishing("z7q4"));
}

TEST_F(Quests, OfWhatWasResearchedBeforeOnlyTheFirstMarkTwoCounts) {
  reach("z2q1_5");
  enter();
  auto& techs = data.getSaveCannonById(1)->getTechs();
  // Added while the opening dialog is still up, so these steps are already known when the quest
  // becomes active.
  techs.insert(techs.end(), {2, 3});
  hearEverything();
  EXPECT_TRUE(control().isQuestActive("z2q1_5")) << "another gun can learn its first step";
  fulfil("z2q1_5");
  hearEverything();
  EXPECT_EQ(quest("z2q2").tasks[0]->state, quest_TaskDescription::Done);
  EXPECT_EQ(quest("z2q2").tasks[1]->state, quest_TaskDescription::Open);
}

TEST_F(Quests, AStaleOpeningDialogDoesNotStartAFinishedOneAgain) {
  // Put into the save before the city is entered, as if an opening dialog had been left over from
  // a quest that `begin` then finishes.
  auto& stale = *profile().queue_windows.emplace_back(make<zn_queueWindDescriptor>("dialogs"));
  stale.questname = "z0q1";
  stale.dialogname = "gone";
  stale.comments = "start";
  begin("z0q2");
  EXPECT_TRUE(control().isQuestFinished("z0q1"));
  EXPECT_EQ(plank(), "z0q2 ");
}

TEST_F(Quests, AFactoryInAClosedZoneIsNotFreeYet) {
  begin("z2q1");
  auto& tasks = quest("z2q1").tasks;
  fulfil(*tasks[0]);
  fulfil(*tasks[1]);
  // Has the tasks looked at again without any event. Two of them are done, and the rest must still
  // hold the quest back.
  quest("z2q1").checkQuestTasks();
  EXPECT_TRUE(control().isQuestActive("z2q1"));
}

TEST_F(Quests, GoldCanBePutAsideAndIsThenNotTakenAgain) {
  player().money = 3000;
  reach("z4q5");
  enter();
  skipDialog();
  await("questWindow");
  EXPECT_EQ(row(1).taskText->label->text, "4000 crowns, now or at the end (3000/4000)");
  EXPECT_FALSE(row(1).button_help->enabled());

  player().addMoney(1000, true);
  game.step();
  EXPECT_FALSE(row(1).taskFinishedMarker->active()) << "a crown more, or a tap";
  // The second tap must find nothing left to do: 3000 and 1000 make 4000, which are taken once and
  // leave 0.
  game.play("tap task1/button_help\ntap task1/button_help");
  EXPECT_EQ(player().money, 0);
  EXPECT_EQ(row(1).taskText->label->text, "4000 crowns, now or at the end (handed in)");
  restart();
  tell("getUniqueDetail", "detE1");
  hearEverything();
  // Just the reward of 900. The restart has not forgotten that the gold was handed in, so the
  // quest ends although the purse was empty.
  EXPECT_EQ(player().money, 900);
}

TEST_F(Quests, GoldSpentAtTheLastMomentSendsTheQuestBack) {
  begin("z4q5");
  tell("getUniqueDetail", "detE1");
  // The purse falls from 5000 to 3000 after the last event but before the quest is paid, so the
  // 4000 are no longer there and the quest becomes active again.
  player().removeGold(2000, false);
  game.step(2);
  EXPECT_TRUE(control().isQuestActive("z4q5"));
  player().addMoney(1500, true);
  hearEverything();
  EXPECT_EQ(player().money, 4500 - 4000 + 900);
}

TEST_F(Quests, ThePlankKeepsTheStoryOnTopAndRemindsOfNews) {
  reach("z2q3");
  enter();
  hearEverything();
  EXPECT_EQ(plank(), "z3q1 z2q3 ");
  // The comma makes both calls the body of the loop: the windows of one drill are heard out before
  // the next drill starts.
  for (auto* drill : {"z5q5", "z6q4"}) quest(drill).startQuest(), hearEverything();
  EXPECT_EQ(plank(), "z3q1 z6q4 z5q5 more");
  restart();
  // The story quest keeps its place on top, but that a drill was started last is not remembered:
  // z2q3 and z5q5 move up, and z6q4 goes behind "more".
  EXPECT_EQ(plank(), "z3q1 z2q3 z5q5 more");

  auto& top = *gui_QuestPlank::self->questsbuttons[0];
  game.seconds(15);
  EXPECT_EQ(top.messagestate, 1);
  game.tap("quest1/quest_button");
  confirm("questWindow");
  // Longer than the 15 seconds after which the button called before. Once the quest has been
  // looked at, it must stay quiet.
  game.seconds(20);
  EXPECT_EQ(top.messagestate, 0);
  EXPECT_EQ(profile().getSavedQuest("z3q1")->v, 1);
}

// One task row, counted from 1, and the place to which its help button should lead.
struct Way {
  const char* quest;
  int task;
  const char* window;  ///< none means the map
};
// The suite takes its test names from this output, so each quest may stand in the table only once.
void PrintTo(const Way& way, std::ostream* out) { *out << way.quest; }

struct ShowMe : Quests, testing::WithParamInterface<Way> {};
INSTANTIATE_TEST_SUITE_P(Task, ShowMe,
                         testing::ValuesIn<Way>({{"z0q3", 1, ""},
                                                 {"z2q1", 1, ""},
                                                 {"z4q2", 1, ""},
                                                 {"z4q4", 2, "upgradebuilding"},
                                                 {"z5q2", 1, ""},
                                                 {"z6q2", 2, "upgradebuilding"},
                                                 {"z7q4", 2, "carrArmory"}}),
                         testing::PrintToStringParamName());

TEST_P(ShowMe, LeadsToThePlace) {
  auto [name, task, window] = GetParam();
  profile().train_station->l = 2;  // without it nobody asks for an errand
  begin(name);
  screens().showMansion(2);  // its list opens tasks, too
  game.seconds(1);
  screens().showQuestWindow(control().getQuestByName(name), true);
  game.play("tap task" + toText(task) + "/button_help\nwait 150");
  EXPECT_EQ(topWindow(), window);
  // The map must be showing exactly when no window is open, so a window left lying over the map
  // fails as well.
  EXPECT_EQ(gm_Main::self->onScreen, topWindow().empty());
}

TEST_F(Quests, AQuestWhoseDialogIsGoneStartsAnyway) {
  // With the story running, the first quest could start by itself before its dialog is replaced
  // below.
  storyGoesOn = false;
  enter();
  quest("z0q1").preDialog = "gone";
  quest("z0q1").startQuest();
  await("questWindow");
  EXPECT_FALSE(control().inStartingQuest);
}

}  // namespace
