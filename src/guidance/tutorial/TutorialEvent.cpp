/*
 * Passes news from the city, the map and the windows to the one TutorialControl and tells its
 * tutorial when the next step may show. An accepted event is looked up by name to find that
 * moment, while a trigger brings the moment with it from its sender. Refused news changes nothing
 * here and gives false.
 */
#include "guidance/tutorial/TutorialEvent.hpp"

#include "city/zn_Level.hpp"
#include "guidance/tutorial/TutorialControl.hpp"

void TutorialTriggerEvent::print() const {
  log("Trigger: " + type + " \n value " + value + "\n zone: " + toText(zone) + ", count: " + toText(count) +
      ", int3: " + toText(int3));
}

// Exact names only: "gmap_moving" gives OnMapMoved, while "cmap_moving" stands in no row and so
// gives ByItself.
static NextStep whatFollows(std::string_view event) {
  using enum NextStep;
  static const std::pair<NextStep, std::vector<std::string_view>> table[] = {
      {Now,
       {"waitForTrain", "btn_globalmap", "btn_globalmapback", "speedup_confirm", "speedup_confirm_trpmission",
        "trpmission_finished", "get_trp_reward", "trmission_finished", "building_complete", "cararmor_close",
        "carrier_close", "chrs_go", "factory_claim"}},
      {InWindow,
       {"chestClicked", "battlearmor_cannon", "cararmor_tech", "cararmor_techok", "cararmor_detail",
        "gunshop_buy", "carrier_tech", "carrier_techok", "carrier_detail", "chrs_victor"}},
      {OnWindowOpen,
       {"click_building", "click_zone", "btn_trainmiss", "btn_missionbattle", "btn_missionrandom",
        "btn_factory", "get_trm_reward", "battlebrif_next", "battlearmor_next", "carrarmor_buy"}},
      {OnWindowClose, {"victory_btn_ok", "build_ok", "upgrade_ok", "ozone_open"}},
      {OnTooltipOpen, {"speedup_start", "speedup_start_trmission", "speedup_start_trpmission"}},
      {OnMapMoved, {"gmap_moving"}},
      {OnChestOpened, {"chestOpening"}},
      {OnLabMoved, {"cararmor_upgr"}}};
  for (auto& [moment, events] : table)
    if (std::ranges::count(events, event)) return moment;
  return ByItself;
}

bool tellTutorial(const TutorialEvent& event, gui_windInterfaceWindow* window) {
  auto control = TutorialControl::self;
  // The event is handed over last, so with the mode off or without a control no step hears of it.
  // A true answer must leave current_tutorial set, as the next line uses it unchecked.
  if (!zn_Level::TUTORIAL_MODE || !control || !control->onTutorialEvent(event)) return false;
  control->current_tutorial->waitFor(whatFollows(event.type), window);
  return true;
}

bool triggerTutorial(const TutorialTriggerEvent& event, NextStep moment, gui_windInterfaceWindow* window) {
  auto control = TutorialControl::self;
  // TUTORIAL_MODE isn't asked here, unlike in tellTutorial.
  if (!control || !control->onTutorialTrigger(event)) return false;
  control->current_tutorial->waitFor(moment, window);
  return true;
}

int runningTutorial() {
  auto control = TutorialControl::self;
  // With the mode off this is 0 even while current_tutorial is set.
  return zn_Level::TUTORIAL_MODE && control && control->current_tutorial ? control->current_tutorial->id : 0;
}
