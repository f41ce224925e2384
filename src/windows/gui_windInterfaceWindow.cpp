/*
 * Carries a window from its opening to its destruction. `show` starts the fade-in and registers
 * the window with zn_ScreensControl; `OPENED` turns true when the fade ends, and `hide` has an
 * effect only from then on. `hide` sets `HIDING` and plays the fade in reverse, and at its end
 * `close` takes the window off the manager's list, reports it closed and destroys its root. The
 * immediate variants do without the fades.
 */
#include "windows/gui_windInterfaceWindow.hpp"

#include "shell/sound/SoundManager.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_windInterfaceWindow)
REGISTER(gui_windBaseWrapper)

void gui_windInterfaceWindow::initialize() {
  // Panels that are already listed are kept; the nearest one above is just the fallback for an
  // empty list.
  if (auto own = object->getAbove<Panel>(); own && panels.empty()) panels.push_back(own);
  TUTORIAL_CLOSE = false;
  initializeButtonView();
}

bool gui_windInterfaceWindow::isOnScreen() const {
  auto& open = zn_ScreensControl::self->openedWindows;
  return std::find(open.begin(), open.end(), this) != open.end();
}

void gui_windInterfaceWindow::playWindowShowSound() { SoundManager::playShowPopUp(); }

// --- opening ------------------------------------------------------------------------------------------

static void toMiddle(Object& root) { root.setPos({0, 0, root.pos().z}); }

void gui_windInterfaceWindow::show() {
  OPENED = false;
  playWindowShowSound();
  toMiddle(*transformCashed);
  if (backTween) backTween->playForward();
  // One tween serves both directions, so each listener is added right before its run and removes
  // itself at the end. If this one stayed, the end of the closing fade would report the window as
  // opened.
  windowAlphaTween->finished.add(this, &gui_windInterfaceWindow::onEndShow);
  windowAlphaTween->playForward();
  zn_ScreensControl::self->addWindow(this);
}

void gui_windInterfaceWindow::onEndShow() {
  windowAlphaTween->finished.remove(this, &gui_windInterfaceWindow::onEndShow);
  OPENED = true;
  zn_ScreensControl::self->callEventOpen(this, object->name);
}

void gui_windInterfaceWindow::showImmediately() {
  OPENED = true;
  toMiddle(*transformCashed);
  if (backTween) backTween->setProgress(1);
  windowAlphaTween->setProgress(1);
  zn_ScreensControl::self->addWindow(this);
  zn_ScreensControl::self->callEventOpen(this, object->name);
}

// --- closing ------------------------------------------------------------------------------------------

void gui_windInterfaceWindow::onClickClose() {
  // This holds back the player's own click. `hide` doesn't look at the flag, so code can still
  // close the window.
  if (TUTORIAL_CLOSE) return;
  SoundManager::playClick_1();
  hide();
}

void gui_windInterfaceWindow::handleHotKey(const HotKey& key) {
  if (return_closes && takesKeys() && key.action == "return") onClickClose();
}

void gui_windInterfaceWindow::hideWhenOpen() {
  if (OPENED) return hide();
  // During the fade-in `hide` would be ignored, so it is put off until `OPENED` turns true.
  world().when(
      this, [this] { return OPENED; }, [this] { hide(); });
}

void gui_windInterfaceWindow::hide() {
  // Calls during the fade-in are dropped, and so are repeated ones, which would announce the
  // closing twice.
  if (!OPENED || HIDING) return;
  HIDING = true;
  hideCityTooltips();
  zn_ScreensControl::self->callEventOnStartWindowsClose(this, object->name);
  windowAlphaTween->finished.add(this, &gui_windInterfaceWindow::deleteFromArray);
  windowAlphaTween->playReverse();
  if (backTween) backTween->playReverse();
}

void gui_windInterfaceWindow::deleteFromArray() {
  windowAlphaTween->finished.remove(this, &gui_windInterfaceWindow::deleteFromArray);
  close();
}

void gui_windInterfaceWindow::hideImmediately() {
  if (!TUTORIAL_CLOSE) close();
}

void gui_windInterfaceWindow::close() {
  zn_ScreensControl::self->removeWindow(this);
  zn_ScreensControl::self->callEventClose(object->name);
  // Comes last, because the calls above still use this window and its object's name.
  world().destroy(transformCashed);
}
