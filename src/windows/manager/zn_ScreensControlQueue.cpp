// Windows that wait until the player is idle: the saved queue first, then the pop-ups that come by
// themselves.
#include "city/zn_Level.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

using Entry = zn_queueWindDescriptor;

// The list belongs to the current profile, so waiting windows survive a restart, and every change
// to it here is followed by a save.
std::vector<Ptr<Entry>>& zn_ScreensControl::queueWindows() { return Saves::curSaves->queue_windows; }

// Only the fields that matter to the type are compared: "levelUp" for 5 and for 6 are two windows,
// while two for 5 are one. An entry of a type not named here equals nothing, not even itself.
static bool isSameWindow(const Entry& a, const Entry& b) {
  if (a.windtype != b.windtype) return false;
  if (a.windtype == "dialogs")
    return a.dialogname == b.dialogname && a.comments == b.comments && a.questname == b.questname;
  if (a.windtype == "questComplete") return a.questname == b.questname;
  return a.windtype == "levelUp" && a.newlevel == b.newlevel;
}

bool zn_ScreensControl::hasWindowInQueue(const Entry& entry) const {
  return std::ranges::any_of(queueWindows(), [&](auto& queued) { return isSameWindow(*queued, entry); });
}

// The entry must not be null. A duplicate is dropped silently, without a save.
void zn_ScreensControl::addWindowToQueue(Ptr<Entry> entry) {
  if (hasWindowInQueue(*entry)) return;
  queueWindows().push_back(std::move(entry));
  Saves::save();
}

// The index must be within the queue; it is not checked.
void zn_ScreensControl::removeWindowFromQueueAt(size_t index) {
  queueWindows().erase(queueWindows().begin() + std::ptrdiff_t(index));
  Saves::save();
}

void zn_ScreensControl::vUpdate() {
  // Any open window or a running tutorial holds back both the queue and the pop-ups.
  if (zn_Level::TUTORIAL_MODE || hasWindowsOnScreen()) return;
  if (tower_throw_showed || level->started_loading_level) return;  // it would go with the scene, unanswered
  hasWindowsInQueue() ? openQueuedWindow() : openPopUp();
}

void zn_ScreensControl::openQueuedWindow() {
  // The kind decides, not the time of arrival: a "levelUp" queued after a "dialogs" still comes
  // first. Within one kind the oldest goes first.
  for (std::string_view type : {"questComplete", "levelUp", "dialogs"}) {
    auto& queue = queueWindows();
    auto found = std::ranges::find(
        queue, type, [](auto& entry) -> auto& { return entry->windtype; });
    if (found == queue.end()) continue;
    // This copy keeps the entry alive once it is erased from the queue, as its fields are read
    // below.
    Ptr<Entry> entry = *found;
    removeWindowFromQueueAt(size_t(found - queue.begin()));  // first, or one that fails would come for ever
    if (type == "levelUp") return showNewLevel(entry->newlevel);
    auto quest = QuestControl::self->getQuestByName(entry->questname);
    // The entry is already out of the queue, so one with an unknown quest is dropped for good.
    if (!quest) return log("The quest '" + entry->questname + "' of a waiting window is unknown");
    if (type == "dialogs") return showDialog(entry->dialogname, entry);
    showQuestComplete(quest);
    return;
  }
}

// The branches exclude each other, so one frame brings a single pop-up: unopened boxes first, then
// the daily gift, then the request for a rating.
void zn_ScreensControl::openPopUp() {
  SavesProfile& profile = *Saves::curSaves;
  GameEnter& game = *GameEnter::self;
  if (!profile.shop_boxes.empty()) {
    // A shared copy of the front box is passed, since `openShopBox` removes it from this very
    // list. The save that follows keeps the removal and the reward together.
    openShopBox(Ptr<sav_ShopBox>(profile.shop_boxes.front()));
    Saves::save();
  } else if (game.curdate_day - profile.last_daily_pickup >= 1) {
    // Whole days are compared: a gift picked up on day 100 is offered again from day 101.
    showEveryDayGift();
  } else if (hasStorePage_ && game.curdate - profile.lastRateUs >= Constants::time_to_show_RateUS &&
             !profile.DontShowRateUs && QuestControl::isQuestZ1Q2Finished) {
    showRateUs();
  }
}
