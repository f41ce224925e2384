/*
 * Lists the active quests and then the finished ones, each group under its own heading, and lets a
 * plank fold out its tasks. A tap only starts a tween on the plank. The list adds up the visible
 * height of the task areas each frame and places its rows again when the sum changes, so the
 * planks below follow the movement. The planks take their colours from the list, which passes
 * itself to them when it makes them.
 */
#include "meta/buildings/mansion/gui_manQuestPlank.hpp"

#include "engine/core/backwards.hpp"

#include "guidance/quests/QuestControl.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_manQuestTask)
REGISTER(gui_manActiveQuestContainer)
REGISTER(gui_manQuestPlank)

// --- one quest ----------------------------------------------------------------------------------------

void gui_manActiveQuestContainer::initialize(gui_manQuestPlank* list, Ptr<quest_Description> shown,
                                             bool active) {
  questplank = list;
  quest = std::move(shown);
  isActive = active;
  setBigButtonLook(*button_open, "s4");
  button_open->object->setActive(active);
  icon_finished->setActive(!active);
  questicon_challenge->setActive(quest->isChallenge());
  questicon->setActive(!quest->isChallenge());
  questnumber->setText(toText(quest->id));
  questnumber->tint = active ? list->activequestnumber : list->finishedquestnumber;
  questname->initialize(quest->name + "_title");
  questname->setColor(active ? list->activequestname : list->finishedquestname);
  loadTasks(questname->label->tint);
}

void gui_manActiveQuestContainer::loadTasks(color ink) {
  // The smaller count keeps both lists within bounds. Spare rows are hidden, and a quest with more
  // tasks than rows shows only the first of them.
  size_t rows = std::min(tasks.size(), quest->tasks.size());
  for (size_t i = 0; i < tasks.size(); ++i) {
    tasks[i]->object->setActive(i < rows);
    if (i >= rows) continue;
    tasks[i]->task_name->initialize(quest->tasks[i]->textId());
    tasks[i]->task_name->setColor(ink);
    // In a finished quest each task gets its tick, whatever state is stored for it.
    tasks[i]->ok_sign->setActive(!isActive || quest->tasks[i]->state == quest_TaskDescription::Done);
  }
  // Three rows give a height of 295, and the area is then lowered by half of that, 147.5.
  tasks_back->size.y = 80 * float(rows) + 55;
  tasks_back->object->setLocalPos({0, -tasks_back->size.y / 2, 0});
}

void gui_manActiveQuestContainer::onQuestClick() {
  opened = !opened;
  // Nothing else has to be told: the tween changes the scale that unfolded() reads, and the list
  // notices it in its next frame.
  opened ? tasks_back_tween->playForward() : tasks_back_tween->playReverse();
}

void gui_manActiveQuestContainer::onOpenClick() {
  if (questplank->window->mayAct()) zn_ScreensControl::self->showQuestWindow(quest, false);
}

// --- the list -----------------------------------------------------------------------------------------

void gui_manQuestPlank::initialize() {
  auto& quests = *QuestControl::self;
  world().spawn("man_stActiveQuests", active_quests_scroll_view->object);
  for (auto& quest : quests.activequests) addPlank(quest, true);
  world().spawn("man_stFinishedQuests", active_quests_scroll_view->object);
  // Walked from the end, so the last entry of finishedQuests comes first.
  for (auto& quest : backwards(quests.finishedQuests)) addPlank(quest, false);
  updateAndResetAnchors();
}

void gui_manQuestPlank::addPlank(const Ptr<quest_Description>& quest, bool active) {
  auto made = world().spawn("man_ActiveQuestPlank", active_quests_scroll_view->object);
  active_quests.emplace_back(made->get<gui_manActiveQuestContainer>())->initialize(this, quest, active);
}

void gui_manQuestPlank::updateAndResetAnchors() {
  constexpr float pitch = 125;
  float y = -40;
  for (Object* row : active_quests_scroll_view->object->children()) {
    row->setLocalPos({0, y, 0});
    // The headings are children too, but have no quest container and take up just the pitch. With
    // a heading at -40, the first plank stands at -165; if its tasks show 295, the next row goes
    // to -585.
    auto plank = row->get<gui_manActiveQuestContainer>();
    y -= pitch + (plank ? plank->unfolded() : 0);
  }
  active_quests_scroll_view->move({});  // a list that has shrunk comes back into its window
}

void gui_manQuestPlank::frame() {
  float now = 0;
  for (auto& plank : active_quests) now += plank->unfolded();
  if (std::exchange(unfolded_, now) != now) updateAndResetAnchors();
}
