// How the interface makes, keeps and hides its tooltips.
#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/interface/tooltips/gui_ToolTipSpeedUp.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "worldmap/gm_Main.hpp"

/// A new tooltip, switched off and listed. Those that sell time stay in the list when they close.
template <class T>
static Ref<T> makeTooltip(zn_UIControl& ui, std::string_view name, Object* parent) {
  // The tooltip is a child of its parent, so it goes when the parent does. Its entry in the list
  // then becomes empty, and hideTooltips sweeps it out.
  auto tooltip = world().spawn(name, parent)->get<T>();
  // Stays off while the caller fills it in; the show call comes last, so nothing half-filled is
  // seen.
  tooltip->object->setActive(false);
  // Settled by the type at compile time, so a new tooltip class gets the right behaviour from its
  // base class alone.
  tooltip->deleteOnHide = !std::derived_from<T, gui_ToolTipSpeedUp>;
  ui.tooltips.push_back(tooltip);
  return tooltip;
}

/// What the tooltips of a panel move with; none for those of the interface and the windows.
static Object* groundOf(const zn_UIControl& ui, const Panel* panel) {
  // These two panels lie over ground that scrolls. For other panels the answer is null, and tellOn
  // then neither converts the point nor pins the tooltip.
  if (panel == ui.panel_city) return ui.level->backMap;
  return panel == ui.panel_globalmap ? gm_Main::self->backImg.get() : nullptr;
}

/// One that only tells something; without a panel it goes on the interface's.
template <class T, class Show>
static void tellOn(zn_UIControl& ui, std::string_view name, vec3 pos, Panel* panel, Show show) {
  // Must come before the ground is looked up, since the panel decides it. The interface's panel
  // has no ground, so the point is then used as it is.
  if (!panel) panel = ui.panel_gui;
  Object* ground = groundOf(ui, panel);
  auto tooltip = makeTooltip<T>(ui, name, panel->object);
  // The point belongs to the ground's layer and the tooltip to the panel's, so it is first carried
  // from one to the other.
  show(*tooltip, ground ? seenOnLayer(pos, ground->layer, panel->object->layer) : pos, panel);
  // Pinned after show has placed it, so that it moves with the ground from there.
  if (ground) tooltip->pinTo(ground);
}

// --- words and pictures ---------------------------------------------------------------------------------

void zn_UIControl::showToolTip(vec3 pos, Panel* motherpanel, const std::string& text) {
  showTooltipWithParameter(pos, motherpanel, text, {});
}

void zn_UIControl::showTooltipWithParameter(vec3 pos, Panel* motherpanel, const std::string& text,
                                            Parameters values) {
  // The lambda may capture by reference because tellOn calls it before returning; it must not be
  // kept for later.
  tellOn<gui_ToolTip>(*this, "gui_ToolTip", pos, motherpanel, [&](auto& tooltip, vec3 at, Panel* panel) {
    tooltip.showToolTipWithParameter(at, text, panel, values);
  });
}

void zn_UIControl::showCharacterTooltip(vec3 pos, Panel* motherpanel, const std::string& text) {
  showCharacterTooltipWithParameter(pos, motherpanel, text, {});
}

void zn_UIControl::showCharacterTooltipWithParameter(vec3 pos, Panel* motherpanel, const std::string& text,
                                                     Parameters values) {
  tellOn<gui_ToolTip>(*this, "gui_ToolTipCharacter", pos, motherpanel,
                      [&](auto& tooltip, vec3 at, Panel* panel) {
                        tooltip.showToolTipWithParameter(at, text, panel, values);
                      });
}

void zn_UIControl::showTechToolTip(vec3 pos, Panel* motherpanel, const std::string& title,
                                   const std::string& text) {
  // The argument order changes here: the tooltip takes the text before the panel and the title
  // last.
  tellOn<gui_ToolTipTech>(
      *this, "gui_ToolTipTech", pos, motherpanel,
      [&](auto& tooltip, vec3 at, Panel* panel) { tooltip.showToolTip(at, text, panel, title); });
}

void zn_UIControl::showFactoryTooltip(vec3 pos, Panel* motherpanel, const std::string& detail) {
  // Closes the open tooltips first, which the plain text ones above don't do.
  hideTooltips();
  tellOn<gui_ToolTipFactory>(
      *this, "gui_ToolTipFactoryInfo", pos, motherpanel,
      [&](auto& tooltip, vec3 at, Panel* panel) { tooltip.showFactoryToolTip(at, panel, detail); });
}

void zn_UIControl::showSpecDetailTooltip(vec3 pos, Panel* motherpanel, const std::string& detail) {
  hideTooltips();
  // The detail leads to its tech, and the tech's gunline to the cannon. If either is not found,
  // nothing is shown, though the earlier tooltips have been told to hide by then.
  auto tech = GameEnter::self->getTechByDetailName(detail);
  auto cannon = tech ? GameEnter::self->getCannonDescriptionFromName(tech->gunline) : nullptr;
  if (!cannon) return;
  // The cannon's name is translated first and then put into the translated sentence.
  std::string description = localized("ttp_SpecDescr", {localized(cannon->name)});
  auto laboratory =
      tech->buildingid == 100 ? nullptr : GameEnter::self->getBuildingByBuildingId(tech->buildingid);
  // With min_lab_level 3, a laboratory of level 2 gives false and one of level 3 gives true.
  // Building id 100, or a building that isn't found, leaves no laboratory to ask and counts as
  // opened.
  bool opened = !laboratory || laboratory->level >= tech->min_lab_level;
  tellOn<gui_ToolTipSpecItem>(
      *this, "gui_ToolTipSpecItem", pos, motherpanel, [&](auto& tooltip, vec3 at, Panel* panel) {
        tooltip.showDetailSpecTooltip(at, detail, description, panel, cannon->id, opened);
      });
}

// --- time that can be bought ----------------------------------------------------------------------------

void zn_UIControl::showSpeedUpToolTip(vec3 pos, int type, double time, Panel* motherpanel) {
  hideTooltips();
  Panel* panel = motherpanel ? motherpanel : panel_gui.get();
  // Made without tellOn: the point is passed on unconverted, and the tooltip isn't pinned to any
  // ground.
  auto tooltip = makeTooltip<gui_ToolTipSpeedUpBuild>(*this, "gui_ToolTipSpeedup", panel->object);
  tooltip->typespeedin = type;
  tooltip->time = time;
  // The tutorial hears of it once the tooltip is listed, but before it is shown.
  tellTutorial({"speedup_start"});
  tooltip->showToolTip(pos, "", panel);
}

void zn_UIControl::showSpeedUpToolTip(vec3 pos, int type, const gm_ZoneButton& zone, Object* parentpanel) {
  hideTooltips();
  auto tooltip = makeTooltip<gui_ToolTipSpeedUpZone>(*this, "gui_ToolTipSpeedupzn",
                                                     parentpanel ? parentpanel : panel_globalmap->object);
  tooltip->typespeedin = type;
  tooltip->zone = zone.zoneNumber;
  // The map's panel is passed even when the tooltip hangs on another parent, because its point is
  // one of the map.
  tooltip->showToolTip(seenOnLayer(pos, GlobalMapLayer, tooltip->object->layer), "", panel_globalmap);
  tooltip->pinTo(gm_Main::self->backImg);
}

static Ref<gui_ToolTipTrain> makeTrainTooltip(zn_UIControl& ui, std::string_view name) {
  // Hiding comes before making, or the new tooltip would be hidden with the old ones.
  ui.hideTooltips();
  return makeTooltip<gui_ToolTipTrain>(ui, name, ui.panel_gui->object);
}

void zn_UIControl::showTrMisTooltipPC(vec3 pos, const Ptr<sav_TRWork>& work, const Ptr<TrainMission>& errand,
                                      Object* charicon) {
  // Leaves before makeTrainTooltip, so in tutorial mode the tooltips that are already open stay
  // open.
  if (zn_Level::TUTORIAL_MODE) return;
  auto tooltip = makeTrainTooltip(*this, "gui_ToolTipGMPC");
  tooltip->loadErrand(work, errand, charicon);
  tooltip->showToolTip(pos, "", panel_gui);
}

void zn_UIControl::showPlMisTooltipPC(vec3 pos, const Ptr<sav_TRPlant>& trip, double totaltime,
                                      Object* charicon) {
  if (zn_Level::TUTORIAL_MODE) return;
  auto tooltip = makeTrainTooltip(*this, "gui_ToolTipGMPC");
  tooltip->loadTrip(trip, totaltime, charicon);
  tooltip->showToolTip(pos, "", panel_gui);
}

void zn_UIControl::showTrMisTooltipMobile(vec3 pos, const Ptr<sav_TRWork>& work,
                                          const Ptr<TrainMission>& errand, Object* charicon) {
  // This variant also opens in tutorial mode, and reports itself to the tutorial.
  auto tooltip = makeTrainTooltip(*this, "gui_ToolTipSpeedupgm");
  tooltip->loadErrand(work, errand, charicon);
  tellTutorial({"speedup_start_trmission"});
  tooltip->showToolTip(pos, "", panel_gui);
}

void zn_UIControl::showPlMisTooltipMobile(vec3 pos, const Ptr<sav_TRPlant>& trip, double totaltime,
                                          Object* charicon) {
  auto tooltip = makeTrainTooltip(*this, "gui_ToolTipSpeedupgm");
  tooltip->loadTrip(trip, totaltime, charicon);
  // Trips have their own event id, one letter longer than that of errands, so a tutorial step can
  // tell them apart.
  tellTutorial({"speedup_start_trpmission"});
  tooltip->showToolTip(pos, "", panel_gui);
}

// --- opening and hiding ---------------------------------------------------------------------------------

void zn_UIControl::callToolTipOpenEvent(gui_ToolTip* tooltip) {
  // A listener that throws a standard exception must not break the opening of the tooltip.
  // Anything else that is thrown passes through.
  try {
    onOpenTTP(tooltip);
  } catch (const std::exception&) {
    log("Exception of tooltip opening");
  }
}

void zn_UIControl::hideTooltips(bool IGNORE_TUTORIAL_CLOSE) {
  // While the speed-up is being taught, nothing is hidden, so callers can't rely on an empty
  // screen after this call.
  if (gui_ToolTipSpeedUp::isBeingTaught()) return;
  // Must run before the loop, which uses each entry without checking it.
  std::erase_if(tooltips, [](auto& tooltip) { return !tooltip; });  // gone with their windows
  // Walks a copy, so that a tooltip that leaves the list while hiding can't upset the loop.
  for (auto& tooltip : std::vector(tooltips)) {
    // Cleared before hide, so that hide already finds it false.
    if (IGNORE_TUTORIAL_CLOSE) tooltip->TUTORIAL_CLOSE = false;
    tooltip->hide();
  }
}

void hideCityTooltips() {
  // Without an interface control there are no tooltips to hide, so callers needn't check.
  if (zn_UIControl::self) zn_UIControl::self->hideTooltips();
}
