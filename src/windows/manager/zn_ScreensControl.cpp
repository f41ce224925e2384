/*
 * Makes windows by name from a catalogue, keeps the list of open ones and stacks them by depth.
 * The show methods prepare a window before putting it on screen; addWindow and removeWindow then
 * keep openedWindows in order of opening, and depth, top window and closing all rest on that list.
 * Each opening is announced to listeners and, outside tutorial mode, to the tutorial triggers.
 */
#include "windows/manager/zn_ScreensControl.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "city/zn_Level.hpp"
#include "engine/platform/application.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "services/settings/serviceSetting.hpp"
#include "shell/menu/gui_Authors.hpp"
#include "windows/common/gui_windCurtain.hpp"
#include "windows/common/gui_windMessage.hpp"
#include "windows/common/gui_windYesNoBuyExit.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(zn_ScreensControl)

using Window = zn_ScreensControl::Window;

void zn_ScreensControl::initialize(zn_Level* driver) {
  level = driver;
  // An empty address in the settings means that there is no store page.
  hasStorePage_ = !serviceSetting("store_url").empty();
  armory_carrier_window->initialize();
  armory_carrier_window->hide();
  authors_panel = world().first<gui_Authors>();
  // The authors' panel is optional; the rest of the setup is done by this point.
  if (!authors_panel) return;
  authors_panel->battleAuthors = false;
  authors_panel->initialize();
}

// --- making windows -----------------------------------------------------------------------------------

namespace {

/// A window is asked for by its name. Its template and its object are called the same, unless said.
struct CatalogueRow {
  // name must stay the first member, since the other two copy it by default. {"options"} thus uses
  // one word for all three, while {"messagewindow", "message"} spawns "messagewindow" and calls
  // the object "message".
  std::string_view name, objectName = name, templateName = name;
};
// Case counts, so "questComplete" and "questcomplete" are two keys that lead to the same template.
constexpr CatalogueRow catalogue[] = {
    // common
    {"messagewindow", "message"},
    {"yesnobe", "yesno"},
    {"options"},
    {"EULA"},
    {"RateUs"},
    {"medalswindow"},
    {"scoreswindow"},
    {"debugwindow"},
    {"statisticwindow"},
    // quests
    {"questWindow"},
    {"questComplete"},
    {"questcomplete", "questComplete", "questComplete"},
    {"dialogWindow"},
    // missions and map
    {"battlebriefing"},
    {"battlearmory"},
    {"bonus", "bonuses"},
    {"victoryWindow"},
    {"victoryWindowStoryMission"},
    {"infinite_finish"},
    {"openzoneWindow"},
    {"factorywindow"},
    {"characterselect"},
    {"opentrainmissionspot", "open_train_mission"},
    // armory
    {"carrArmory"},
    {"laboratory"},
    {"carrier"},
    {"gunShop"},
    {"disassemblingTurret"},
    // buildings
    {"buildwindow"},
    {"upgradebuilding"},
    {"fuelfactory", "fuelfacory"},
    {"storage"},
    {"trainstation"},
    {"newlevel"},
    {"mansion"},
    // shop
    {"mainShop"},
    {"ShopBox"},
    {"CongratForBuy"},
    {"EveryDayGift"},
    {"wheelOfHappines"}};

}  // namespace

Ref<Object> zn_ScreensControl::createView(std::string_view name) {
  // An unknown name gives null, which createWindow passes on to its caller.
  auto row = std::ranges::find(catalogue, name, &CatalogueRow::name);
  if (row == std::end(catalogue)) return nullptr;
  auto view = world().spawn(row->templateName, object->parent());
  // The inner window gets the object name too, and that is the one getWindowOnScreen and
  // closeAllWindows compare. Look for "message" there, not "messagewindow".
  if (view) view->name = view->get<gui_windBaseWrapper>()->window->object->name = row->objectName;
  return view;
}

Window zn_ScreensControl::createWindow(std::string_view name) {
  auto view = createView(name);
  return view ? view->get<gui_windBaseWrapper>()->window : nullptr;
}

Window zn_ScreensControl::put(const Window& window, bool immediately) {
  // The window must not be null; put doesn't check it.
  immediately ? window->showImmediately() : window->show();
  return window;
}

Window zn_ScreensControl::showPlain(std::string_view name, bool immediately) {
  return put(open<gui_windInterfaceWindow>(name), immediately);
}

// --- the open windows ---------------------------------------------------------------------------------

void zn_ScreensControl::addWindow(gui_windInterfaceWindow* window) {
  hideCityTooltips();  // they would lie over its words
  // A window that is already on screen isn't added again, so it keeps its place in the order.
  if (!window->isOnScreen()) openedWindows.push_back(window);
  // A window without this flag doesn't cause a renumbering, but it is numbered with the rest when
  // another window does.
  if (window->allow_to_recalculate_depth) recalculateWindowsDepth();
}

void zn_ScreensControl::removeWindow(gui_windInterfaceWindow* window) {
  std::erase(openedWindows, window);
  if (window->allow_to_recalculate_depth) recalculateWindowsDepth();
}

/// Later windows lie above earlier ones.
void zn_ScreensControl::recalculateWindowsDepth() {
  // Numbers run on across windows: if the first has two panels and the second one, they get 11, 12
  // and 13.
  int depth = 11;
  for (auto& window : openedWindows)
    for (auto& panel : window->panels) panel->depth = depth++;
}

Window zn_ScreensControl::getWindowOnScreen(std::string_view name) const {
  // If two open windows share a name, the one opened first is returned.
  for (auto& window : openedWindows)
    if (window->object->name == name) return window;
  return nullptr;
}

Window zn_ScreensControl::getTopWindow() const {
  return openedWindows.empty() ? nullptr : openedWindows.back();
}

void zn_ScreensControl::closeAllWindows(const std::vector<std::string>& keep) {
  for (auto& window : std::vector(openedWindows)) {  // the armory leaves the list at once
    // Hiding one window may destroy another that is still in the copy.
    if (!window) continue;
    auto& name = window->object->name;
    // The armory is hidden even when keep names it; other windows stay if they are named there.
    if (name == "carrArmory" || std::ranges::find(keep, name) == keep.end()) window->hide();
  }
}

void zn_ScreensControl::refreshWindows() {
  // Windows on their way out are skipped, as they needn't show new data.
  for (auto& window : std::vector(openedWindows))
    if (window && !window->HIDING) window->refresh();
}

void zn_ScreensControl::callEventOpen(gui_windInterfaceWindow* sender, const std::string& name) {
  // Listeners are told in tutorial mode too; only the trigger below is left out then.
  onWindowOpen(sender, name);
  if (zn_Level::TUTORIAL_MODE) return;
  TutorialTriggerEvent opened{"windowOpened", name};
  // These two windows also report the level's type, id and zone, so that a tutorial can wait for
  // one particular battle.
  if (activeLevel && (name == "battlearmory" || name == "battlebriefing")) {
    opened.int3 = activeLevel->type;
    opened.count = activeLevel->levelId;
    opened.zone = activeLevel->zoneId;
  }
  opened.print();
  triggerTutorial(opened, NextStep::InWindow, sender);
}

// --- common windows -----------------------------------------------------------------------------------

Window zn_ScreensControl::showMessage(const std::string& textid, bool) {
  auto window = open<gui_windMessage>("messagewindow");
  vec3 at = window->transformCashed->pos();
  // Changes only z and keeps the window's place on the screen.
  window->transformCashed->setPos({at.x, at.y, -30});
  window->showMessage(textid);
  onStartWindowOpening(window->object->name);
  return window;
}

static Ref<gui_windYesNoBuyExit> prepareYesNo(zn_ScreensControl& manager, int type) {
  auto window = manager.create<gui_windYesNoBuyExit>("yesnobe");
  // The type is set before initialize, so that initialize can already use it.
  window->windowType = type;
  window->initialize();
  return window;
}

Window zn_ScreensControl::showYesNoBuyExit(int type, const Ptr<descr_shopItem>& item,
                                           Ref<qv7_YesNoHandler> handler, bool immediately,
                                           float additional_price) {
  auto window = prepareYesNo(*this, type);
  // Purchases load their goods together with the handler, while Preferences and SignOut take the
  // handler alone. For any other type the handler passed in is not used.
  if (type == gui_windYesNoBuyExit::BuyItem || type == gui_windYesNoBuyExit::Buy)
    window->loadInfoBuy(item, handler, additional_price);
  if (type == gui_windYesNoBuyExit::Preferences || type == gui_windYesNoBuyExit::SignOut)
    window->handler = handler;
  onStartWindowOpening(window->object->name);
  return put(window, immediately);
}

Window zn_ScreensControl::showYesNoBuyAction(const Ptr<descr_Action>& offer, Ref<qv7_YesNoHandler> handler,
                                             bool immediately, float additional_price) {
  // An offer is always asked about as a purchase, so there is no type to choose.
  auto window = prepareYesNo(*this, gui_windYesNoBuyExit::Buy);
  window->loadInfoBuy(offer, handler, additional_price);
  // Announced before the window is put on screen, as in showYesNoBuyExit.
  onStartWindowOpening(window->object->name);
  return put(window, immediately);
}

void zn_ScreensControl::showOptions() {
  // Checks the options button's own block, apart from the interface-wide one that the top bar
  // checks. Where there is no interface control, the options open freely.
  if (zn_UIControl::self && zn_UIControl::self->btnOptions->TUTORIAL_BLOCKED) return;
  showPlain("options");
}

void zn_ScreensControl::showCurtain(float waiting_time, bool industrialUpdate, bool firstUpdate,
                                    bool immediately) {
  // The curtain is moved to the origin and given its settings first, because showing it comes last
  // and may happen at once.
  curtain->object->setPos({});
  curtain->waiting_time = waiting_time;
  curtain->industrialUpdate = industrialUpdate;
  curtain->firstUpdate = firstUpdate;
  immediately ? curtain->showNow() : curtain->show();
}

void zn_ScreensControl::hideCurtain() { curtain->hide(); }

void zn_ScreensControl::quitApplication() {
  // Saving must come first, since progress not yet written would be lost with the application.
  Saves::save();
  Application::quit();
}
