#include "windows/manager/zn_ScreensControl.hpp"

#include "engine/platform/application.hpp"
#include "gamedata/saves/Saves.hpp"
#include "windows/common/gui_windMessage.hpp"
#include "windows/common/gui_windOptions.hpp"
#include "windows/common/gui_windYesNoBuyExit.hpp"

REGISTER(zn_ScreensControl)

zn_ScreensControl::Window zn_ScreensControl::createWindow(std::string_view name) {
  auto made = world().spawn(name, object->parent());
  auto wrapper = made ? made->get<gui_windBaseWrapper>() : nullptr;
  return wrapper ? wrapper->window : nullptr;
}

// --- the open windows ---------------------------------------------------------------------------------

void zn_ScreensControl::addWindow(gui_windInterfaceWindow* window) {
  if (!window->isOnScreen()) openedWindows.push_back(window);
  if (window->allow_to_recalculate_depth) recalculateWindowsDepth();
}

void zn_ScreensControl::removeWindow(gui_windInterfaceWindow* window) {
  std::erase(openedWindows, window);
  if (window->allow_to_recalculate_depth) recalculateWindowsDepth();
}

/// Later windows lie above earlier ones.
void zn_ScreensControl::recalculateWindowsDepth() {
  int depth = 11;
  for (auto& window : openedWindows)
    for (auto& panel : window->panels) panel->depth = depth++;
}

bool zn_ScreensControl::isOnScreen(std::string_view name) const {
  return std::any_of(openedWindows.begin(), openedWindows.end(),
                     [&](auto& w) { return w->object->name == name; });
}

zn_ScreensControl::Window zn_ScreensControl::getTopWindow() const {
  return openedWindows.empty() ? nullptr : openedWindows.back();
}

// --- common windows -----------------------------------------------------------------------------------

zn_ScreensControl::Window zn_ScreensControl::showMessage(const std::string& textid, bool) {
  auto window = createWindow("messagewindow")->object->get<gui_windMessage>();
  window->initialize();
  window->object->name = "message";
  vec3 at = window->transformCashed->pos();
  window->transformCashed->setPos({at.x, at.y, -30});
  window->showMessage(textid);
  onStartWindowOpening(window->object->name);
  return window;
}

static Ref<gui_windYesNoBuyExit> prepareYesNo(zn_ScreensControl& manager, int type) {
  auto window = manager.createWindow("yesnobe")->object->get<gui_windYesNoBuyExit>();
  window->windowType = type;
  window->initialize();
  window->object->name = "yesno";
  return window;
}

static zn_ScreensControl::Window put(zn_ScreensControl& manager, const Ref<gui_windYesNoBuyExit>& window,
                                     bool immediately) {
  manager.onStartWindowOpening(window->object->name);
  immediately ? window->showImmediately() : window->show();
  return window;
}

zn_ScreensControl::Window zn_ScreensControl::showYesNoBuyExit(int type, const Ptr<descr_shopItem>& item,
                                                              Ref<qv7_YesNoHandler> handler, bool immediately,
                                                              float additional_price) {
  auto window = prepareYesNo(*this, type);
  if (type == gui_windYesNoBuyExit::BuyItem || type == gui_windYesNoBuyExit::Buy)
    window->loadInfoBuy(item, handler, additional_price);
  if (type == gui_windYesNoBuyExit::Preferences || type == gui_windYesNoBuyExit::SignOut)
    window->handler = handler;
  return put(*this, window, immediately);
}

zn_ScreensControl::Window zn_ScreensControl::showYesNoBuyAction(const Ptr<descr_Action>& offer,
                                                                Ref<qv7_YesNoHandler> handler,
                                                                bool immediately, float additional_price) {
  auto window = prepareYesNo(*this, gui_windYesNoBuyExit::Buy);
  window->loadInfoBuy(offer, handler, additional_price);
  return put(*this, window, immediately);
}

static void openPlain(zn_ScreensControl& manager, const char* name) {
  auto window = manager.createWindow(name);
  window->initialize();
  window->object->name = name;
  window->show();
}

void zn_ScreensControl::showOptions() { openPlain(*this, "options"); }
void zn_ScreensControl::showDebugWindow() { openPlain(*this, "debugwindow"); }
void zn_ScreensControl::showStatisticsWindow() { openPlain(*this, "statisticwindow"); }

void zn_ScreensControl::showMainShop(int, bool withMessage, const std::string& textid) {
  if (withMessage) showMessage(textid);
}

void zn_ScreensControl::quitApplication() {
  Saves::save();
  Application::quit();
}
