/*
 * Keeps the row of quest buttons in step with the active quests. loadActiveQuests fills the row
 * from QuestControl, and updateQuestButton later squeezes in a single quest, shifting the others
 * down. Each button then runs on its own: its frame times the message and the reminders for an
 * unseen quest, and a click opens the quest's window. Both initialize methods act once, and the
 * plank's must run before a click, since it gives each button its owner.
 */
#include "guidance/quests/gui_QuestPlank.hpp"

#include <utility>

#include "city/zn_GameControl.hpp"
#include "engine/anim/tween.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_questPlankButton)
REGISTER(gui_QuestPlank)

static void setQuestCellLook(Button& button) {
  setButtonLook(button, "main_quest_cell", "main_quest_cell_on");
}

// --- one button ---------------------------------------------------------------------------------------

void gui_questPlankButton::initialize(gui_QuestPlank* owner) {
  if (std::exchange(initialized, true)) return;
  plank = owner;
  sprite_quest->setActive(false);
  sprite_challenge->setActive(false);
  messageTween->setProgress(0);
  setQuestCellLook(*quest_button);
}

void gui_questPlankButton::setQuest(const Ptr<quest_Description>& shown) {
  quest = shown;
  sprite_quest->setActive(!quest->isChallenge());
  sprite_challenge->setActive(quest->isChallenge());
  showTitle();
}

void gui_questPlankButton::showTitle() {
  language_ = LocalizationControl::self->curlang_int;
  title->initialize(quest->name + "_title");
  // A message on show is given its own text id again, so that it changes language together with
  // the title.
  if (messagestate == 1) message->initialize(std::string(message->curtextid));
}

void gui_questPlankButton::hide() {
  quest = nullptr;
  object->setActive(false);
}

void gui_questPlankButton::showMessage(const std::string& textid) {
  message->initialize(textid);
  messagestate = 1;
  messageTween->playForward();
}

void gui_questPlankButton::frame() {
  constexpr float messageStays = 5, reminderAfter = 15;  // seconds
  if (!quest) return;
  if (language_ != LocalizationControl::self->curlang_int) showTitle();
  // Only the reminders end once the quest has been seen; a message already on show still runs its
  // time.
  if (messagestate == 0 && quest->wasSeen()) return;
  counter += world().dt;
  // For an unseen quest the message stays 5 seconds, and 15 seconds after it has gone the reminder
  // comes, so the round takes 20 seconds.
  if (counter < (messagestate == 1 ? messageStays : reminderAfter)) return;
  counter = 0;
  if (messagestate == 0) return showMessage("qmes_new");
  messagestate = 0;
  messageTween->playReverse();
}

void gui_questPlankButton::callQuest() {
  auto& city = *zn_GameControl::self;
  if (plank->TUTORIAL_BLOCKED || city.TUTORIAL_CLICKED || zn_UIControl::self->TUTORIAL_BLOCK) return;
  SoundManager::playClick_1();
  city.GUIClicked = true;
  zn_ScreensControl::self->showQuestWindow(quest);
  // Marking the quest as seen is what stops the reminders in frame.
  if (!quest->wasSeen()) quest->setWasSeen(true);
}

// --- the plank ----------------------------------------------------------------------------------------

void gui_QuestPlank::initialize(zn_Level*) {
  if (std::exchange(initialized, true)) return;
  moreButton->setActive(false);
  setQuestCellLook(*moreButton_button);
  for (auto& button : questsbuttons) button->initialize(this);
}

void gui_QuestPlank::loadActiveQuests() {
  // A copy, because the rotation below must not disturb the order of the active quests.
  auto shown = QuestControl::self->activequests;
  auto story = std::ranges::find_if(shown, [](auto& quest) { return !quest->isChallenge(); });
  // The first story quest goes to the front and the rest keep their order: drill A, drill B, story
  // C, story D become C, A, B, D, and with three buttons D is left out.
  if (story != shown.end()) std::rotate(shown.begin(), story, story + 1);
  maxSeenQuests = std::min(int(shown.size()), default_max_seen_quests);
  for (size_t i = 0; i < size_t(maxSeenQuests); ++i) questsbuttons.at(i)->setQuest(shown[i]);
  reDrawPlank();
}

void gui_QuestPlank::reDrawPlank() {
  questPlankTitle->setActive(maxSeenQuests > 0);
  // Hiding also clears a button's quest, so an unused button cannot be taken for the quest's own
  // in updateQuestButton.
  for (int i = 0; auto& button : questsbuttons) i++ < maxSeenQuests ? button->show() : button->hide();
  moreButton->setActive(int(QuestControl::self->activequests.size()) > default_max_seen_quests);
}

void gui_QuestPlank::updateQuestButton(const Ptr<quest_Description>& quest, const std::string& message) {
  for (auto& button : questsbuttons)
    if (button->quest == quest) return button->showMessage(message);
  // The count grows before the shift, which uses it as its limit; on a full plank it stays as it
  // is.
  maxSeenQuests = std::min(maxSeenQuests + 1, default_max_seen_quests);
  // A story quest takes the top and a drill the second button, unless the plank was empty. With S,
  // A, B on three buttons, a new drill C gives S, C, A, and B drops off.
  size_t place = quest->isChallenge() && maxSeenQuests != 1 ? 1 : 0;
  shiftButtons(place + 1, place);
  questsbuttons.at(place)->setQuest(quest);
  questsbuttons[place]->showMessage(message);
  reDrawPlank();
}

/// The quests from button `start` on go to the buttons from `amount` on; the last may drop off the plank.
void gui_QuestPlank::shiftButtons(size_t amount, size_t start) {
  // The quests are gathered first, since writing them straight to the next button would overwrite
  // those not yet moved.
  QuestControl::Quests moved;
  for (size_t i = start; i < size_t(default_max_seen_quests); ++i)
    if (auto& quest = questsbuttons.at(i)->quest) moved.push_back(quest);
  for (size_t i = 0; i < moved.size() && amount + i < size_t(maxSeenQuests); ++i)
    questsbuttons[amount + i]->setQuest(moved[i]);
}

void gui_QuestPlank::onMoreButtonClick() {
  constexpr int questsTab = 2;
  zn_ScreensControl::self->showMansion(questsTab);
}
