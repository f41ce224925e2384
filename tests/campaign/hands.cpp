/*
 * Plays the game as a person would, by running short script lines that tap, press keys and let
 * frames pass. The tapping functions first bring up the right view, and the waiting ones step the
 * world until a condition holds or their frames run out. Failures go through insist(), which
 * throws. settle() ties this together: it looks again and again, answers whatever is in the way
 * and ends when nothing more comes or a battle begins.
 */
#include "campaign/hands.hpp"

#include "city/zn_Level.hpp"
#include "engine/platform/script.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/tutorial/overlay.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "windows/common/gui_windCurtain.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

namespace keeper {

std::string topWindow() {
  auto top = zn_ScreensControl::self ? screens().getTopWindow() : nullptr;
  return top ? top->object->name : "";
}

void play(const std::string& lines) { Script::run("keeper", lines); }

// The exception names the top window, since a tap that went wrong has often met a window nobody
// expected.
void insist(bool holds, const std::string& otherwise) {
  if (!holds) throw std::runtime_error(otherwise + " (window '" + topWindow() + "')");
}

// The condition is checked before each step, so one that already holds costs no frame.
void waitUntil(const std::function<bool()>& holds, const std::string& what, int frames) {
  for (; frames > 0 && !holds(); --frames) world().step();
  insist(frames > 0, "waited in vain for " + what);
}

void awaitWindow(const std::string& name) {
  waitUntil([&] { return topWindow() == name && screens().getTopWindow()->mayAct(); }, name, 120);
  play("wait 30");  // until then it hears no tap on the place of the one that brought it up
}

void awaitScene(const std::string& name, int frames) {
  waitUntil([&] { return world().scene == name && !LoadingPanel::self->object->active(); }, name, frames);
}

// --- tapping ----------------------------------------------------------------------------------------

static std::string pathOf(const Object& thing) {
  // Climbs to the root first, so the names come out from the outermost parent down to the thing
  // itself.
  return thing.parent() ? pathOf(*thing.parent()) + "/" + thing.name : thing.name;
}

void tap(const Object& thing) { play("tap \"" + pathOf(thing) + "\""); }

static bool isViewMoving() {
  return worldMap().onScreen ? worldMap().forcedMoving || worldMap().forcedScaling
                             : zn_Level::self->forced_moving;
}

// Waits for the view to rest even when nothing had to be switched, so that a tap that follows
// doesn't aim at a moving target.
void showMap(bool shown) {
  if (worldMap().onScreen != shown)
    play(shown ? "tap btnGlobalMap/face\nwait 20" : "tap btnCloseGlobalMap/face\nwait 20");
  waitUntil([&] { return worldMap().onScreen == shown && !isViewMoving(); }, shown ? "the map" : "the town");
}

void tapInWindow(const std::string& name) {
  play("tap " + pathOf(*screens().getTopWindow()->object) + "/" + name);
}

void tapInTown(const Object& thing) {
  showMap(false);
  tap(thing);
}

void tapOnMap(const Object& thing) {
  showMap(true);
  tap(thing);
}

// --- what comes by itself ---------------------------------------------------------------------------

static void answerWindow() {
  // Needs a window on top. One that can't act yet is left alone, and settle() comes back to it on
  // a later look.
  std::string window = topWindow();
  if (!screens().getTopWindow()->mayAct()) return;
  if (window == "dialogWindow") return play("tap 640,300\nwait 10");
  if (window == "EveryDayGift") return tapInWindow("claim");
  if (window == "infinite_finish") return tapInWindow("button_ok");
  play("key escape");
}

static bool isCurtainDrawn() { return screens().curtain->object->pos().y == 0; }

static bool isMapEventDue() {
  return profile().event1 == 1 || profile().event2 == 1 || profile().event3 == 1;
}

static bool isSomethingComing() {
  auto& quests = *QuestControl::self;
  return screens().hasWindowsInQueue() || !quests.questStartQueue.empty() ||
         !quests.completeQuestQueue.empty() || zn_Level::self->TUTORIAL_MOVING_BLOCK || isViewMoving();
}

// Two quiet looks in a row are needed, because one may fall into the gap between two events:
// quiet, window, quiet counts 1, 0, 1 and goes on.
bool settle() {
  int quiet = 0;
  for (int looks = 0; quiet < 2; ++looks) {
    if (!zn_Level::self || zn_Level::self->started_loading_level || screens().tower_throw_showed)
      return false;
    insist(looks < 3000, "it never gets quiet, in tutorial " + toText(profile().current_tutorial) + " step " +
                             toText(profile().current_tutorial_step));
    // Resets the count in advance; only the last branch below, where nothing is due or coming,
    // puts it back and adds one.
    int wasQuiet = std::exchange(quiet, 0);
    if (isCurtainDrawn())
      play("wait 10");
    else if (zn_Level::TUTORIAL_MODE)
      play(isOverlayAtRest() ? whatTheOverlayAsks() + "\nwait 15" : "");
    else if (screens().hasWindowsOnScreen())
      answerWindow();
    else if (isMapEventDue() && !worldMap().onScreen && !isSomethingComing())
      showMap(true);
    else if (!isMapEventDue() && !isSomethingComing())
      quiet = wasQuiet + 1;
    // Lets frames pass on every look, also when no branch had anything to do, or the next look
    // would find the same state.
    play("wait 3");
  }
  return true;
}

}  // namespace keeper
