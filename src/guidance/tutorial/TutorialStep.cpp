// A step as the document gives it, and the events that end it. What it shows stands in
// TutorialStepDisplay.cpp.
#include "guidance/tutorial/TutorialStep.hpp"

#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/Tutorial.hpp"
#include "meta/armory/details/gui_ItemsCover.hpp"
#include "meta/armory/research/ResearchTree.hpp"
#include "meta/armory/research/ResearchWindow.hpp"
#include "meta/armory/research/TechNode.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

void TutorialStep::loadFromXml(const XMLNode& xml) {
  type = xml.text("type");
  text = xml.text("text");
  character = xml.text("chr");
  name = xml.text("name");
  createBlackScreen = xml.has("darkscreen");
  // -1000 stands for a number that the document leaves out. The arrow's -100 is below 0, so
  // pointAt draws none.
  zone = xml.number("zone", -1000);
  count = xml.number("count", -1000);
  windowname = xml.text("window");
  anchor = xml.has("anchor");
  expand_on_window_name = xml.text("windowed");
  arrow_angle = xml.number("arrow", -100.f);
  shifts = {xml.number("shiftx", 0.f), xml.number("shifty", 0.f), 0};
  groupname = xml.text("group");
  if (type.empty()) xml.fail("'type' is missing");
}

// --- its event ----------------------------------------------------------------------------------------

/// The work that this step is about to hurry has ended by itself.
bool TutorialStep::isOvertakenBy(const TutorialEvent& e) const {
  // Three places in the sequence count: the start of the speed-up, its confirmation, and the move
  // towards it if the start comes right after. With "_trmission" the first is
  // "speedup_start_trmission".
  auto hurries = [&](const char* movingThere, const std::string& what) {
    return type == "speedup_start" + what || type == "speedup_confirm" + what ||
           (type == movingThere && tutorial->typeAt(index + 1) == "speedup_start" + what);
  };
  // A building is known by its name, a finished mission by its count.
  if (e.type == "building_complete") return hurries("cmap_moving", "") && e.value == name;
  if (e.type == "trmission_finished") return hurries("gmap_moving", "_trmission") && e.count == count;
  return e.type == "trpmission_finished" && hurries("gmap_moving", "_trpmission") && e.count == count;
}

bool TutorialStep::matches(const TutorialEvent& e) const {
  auto isOneOf = [&](std::initializer_list<std::string_view> types) {
    return std::ranges::count(types, type) > 0;
  };
  // The name must agree first, then whatever tells one target of this type from another. A
  // "click_zone" step for zone 3 ignores a click on zone 4, and types without a row below need the
  // name alone.
  if (e.type != type) return false;
  if (isOneOf({"btn_missionbattle", "btn_factory"})) return e.count == count && e.zone == zone;
  if (isOneOf({"btn_missionrandom", "click_zone", "btn_trainmiss"})) return e.zone == zone;
  if (isOneOf({"click_building", "waitForTrain"})) return e.value == name;
  if (isOneOf({"gunshop_buy", "chestClicked"}) || isAboutATech()) return e.count == count;
  return true;
}

// True means that the event was awaited, not that the step is over. A Waiting step only becomes
// Ready by its own event, and it takes another one, after it was Shown, to make it Done.
bool TutorialStep::checkStep(const TutorialEvent& event) {
  if (state == Done) return false;
  if (isOvertakenBy(event)) {
    state = Done;  // even before it was shown: that news comes only once
    return true;
  }
  if (!matches(event)) return false;
  if (state == Waiting) state = Ready;
  if (state == Shown) state = Done;
  return true;
}

// --- whether it can be done ---------------------------------------------------------------------------

bool TutorialStep::isAWait() const {
  return type.ends_with("_moving") || type == "waitForTrain" || type == "chestOpening";
}

bool TutorialStep::isAboutATech() const { return type.ends_with("_tech") || type.ends_with("_techok"); }

// Null when the step's window isn't open or holds no ResearchWindow, and the callers take both for
// "no".
ResearchWindow* TutorialStep::laboratory() const {
  auto window = zn_ScreensControl::self->getWindowOnScreen(windowname);
  return window ? window->object->get<ResearchWindow>() : nullptr;
}

bool TutorialStep::canFitADetail() const {
  auto window = type.ends_with("_detail") ? laboratory() : nullptr;
  return window && window->itemscover->firstItem() && window->tree() && !window->tree()->isFull();
}

// For a step about a tech, count is the tech's id.
TechNode* TutorialStep::techNode() const {
  if (auto tree = laboratory() ? laboratory()->tree() : nullptr)
    for (TechNode* node : tree->nodes())
      if (node->tech && node->tech->id == count) return node;
  return nullptr;
}

// False also when no node is found, so a closed window never counts as a lack. Experience 40
// against min_exp 50 is a lack, 50 is enough.
bool TutorialStep::lacksCraft() const {
  TechNode* node = techNode();
  return node && float(node->tree->experience()) < node->tech->min_exp;
}

bool TutorialStep::canBeDone() const {
  // Only a Shown step is judged, since the checks below look into a window that may not be open
  // earlier.
  if (state != Shown) return true;
  // A gun needs a free cell: 4 cannons in 5 cells will do, 5 in 5 won't.
  if (type == "carrarmor_buy")
    return int(PlayerInfo::self->cannons.size()) < PlayerInfo::self->warehousecells();
  if (!isAboutATech()) return true;
  TechNode* node = techNode();
  // A missing node, a tech that isn't Available and a research already under way all rule it out.
  if (!node || node->state != TechNode::Available || Saves::curSaves->isResearching()) return false;
  auto parts = PlayerInfo::self->getBigDetail(node->tech->detail_name);
  // Only big techs cost parts, and no entry for the part counts as 0. If 3 are needed, 2 give
  // false and 3 give true.
  return !node->tech->is_big_tech() || (parts ? parts->count : 0) >= node->tech->detail_count;
}
