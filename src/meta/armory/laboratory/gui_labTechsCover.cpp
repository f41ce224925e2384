/*
 * Builds the research line of one family once and then fits it to each gun that is selected.
 * generate spawns the steps from left to right, adds the fork if the list has one and lays out the
 * experience scale. initialize settles the fork and the building locks for the gun, after which
 * the steps can be redrawn. All steps sit in patterns in the order they were made, those behind
 * the fork last; branchTaken_ decides whether the fork or the branch behind it counts.
 */
#include "meta/armory/laboratory/gui_labTechsCover.hpp"

#include "city/buildings/zn_Building.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/overlay/gui_tutPanel.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "meta/armory/laboratory/gui_TechUpgradeCover.hpp"
#include "meta/armory/laboratory/gui_labPatterns.hpp"
#include "meta/armory/laboratory/gui_labTech.hpp"
#include "meta/armory/laboratory/gui_labToolTipSplitTech.hpp"
#include "meta/armory/research/research.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/zones/gm_Factory.hpp"

REGISTER(gui_labTechsCover)

using Techs = gui_labTechsCover::Techs;

static constexpr vec2 chainStart = {50, -520};
static constexpr float cardIndent = 44;  // of a step's plate from the step's left edge

/// The techs of the list as steps, from its first one on: each step is a tech, or a tech and its twin.
static std::vector<Techs> stepsOf(const Techs& techs) {
  // The list must not be empty, since at() throws, and its first tech has to be the start of the
  // chain.
  std::vector<Techs> steps = {{techs.at(0)}};
  while (steps.size() < techs.size()) {
    // The chain follows the first tech of each step. If B names A as the one before and has the
    // twin C, the steps are {A} and {B, C}; whatever names C as its predecessor is not followed.
    auto next = std::ranges::find(techs, steps.back()[0]->id, &descr_Techs::tbeforide);
    // A gap ends the chain early, and the techs not reached are left out.
    if (next == techs.end()) break;
    steps.push_back({*next});
    if (auto twin = GameEnter::self->getTechById((*next)->twin)) steps.back().push_back(twin);
  }
  return steps;
}

// --- making it ----------------------------------------------------------------------------------------

void gui_labTechsCover::generate(const std::string& line, gui_TechUpgradeCover& cover) {
  techline = line;
  labcover = &cover;
  window = cover.wind;
  makeChain(GameEnter::self->getTechListByLine(line), chainStart.x, *object, nullptr);
  // makeChain leaves the two techs of a fork in these fields; while they are null the line has
  // none.
  if (tech_split_upper) makeFork();
  raise(tooltipsplit->object, 50);  // over the steps
  patterns.back()->setLastPattern();
  maximum_exp = int(patterns.back()->min_exp());
  layOutScale();
  // The surface only grows: a last edge at 2400 asks for at least 2500, with 50 counted twice as
  // margin.
  surface->size.x = std::max(surface->size.x, patterns.back()->getRightEdge() + 2 * chainStart.x);
  for (auto* swipe : object->all<DragScroll>()) swipe->view = cover.scroll_view;
}

gui_labTechsCover::Pattern gui_labTechsCover::addPattern(const Template* kind, const std::string& name,
                                                         const Techs& step, float x, Object& parent) {
  auto pattern = world().spawn(kind, &parent)->get<gui_labPatternBase>();
  pattern->object->name = name;
  pattern->object->setLocalPos({x, chainStart.y});
  // Must precede loadTech, because the nodes take their tree from this field.
  pattern->labcover = this;
  pattern->loadTech(step);
  return patterns.emplace_back(pattern);
}

void gui_labTechsCover::makeChain(const Techs& techs, float x, Object& parent, Pattern before) {
  for (auto& step : stepsOf(techs)) {
    bool big = step[0]->is_big_tech(), pair = step.size() == 2;
    // Two big techs are the fork. They are only remembered here and the chain stops, as what
    // follows depends on the choice; a small pair becomes an ordinary step.
    if (big && pair) {
      tech_split_upper = step[0];
      tech_split_bottom = step[1];
      return;
    }
    std::string number = toText(patterns.size());
    auto pattern = step[0]->is_start_line()
                       ? addPattern(lab_pattern_max_start, "patternStart", step, x, parent)
                   : pair ? addPattern(lab_pattern_min_double, "patternSmallDouble" + number, step, x, parent)
                          : addPattern(lab_pattern_max_single, "patternBig" + number, step, x, parent);
    // exchange gives the step its predecessor and at once makes the step itself the predecessor of
    // the next.
    pattern->pattern_before = std::exchange(before, pattern);
    x = pattern->getRightEdge();
  }
}

void gui_labTechsCover::makeFork() {
  Pattern before = patterns.back();
  float x = before->getRightEdge();
  // Only the upper tech goes in: it speaks for both when experience and building level are
  // checked.
  question_pattern = addPattern(lab_pattern_question, "patternQuestion", {tech_split_upper}, x, *object);
  question_pattern->pattern_before = before;
  size_t first = patterns.size();
  // The branch starts at the same x as the question, whose place it takes once the choice is made.
  // Its first step gets the step before the fork as predecessor, so the ropes pass over the
  // question.
  makeChain(GameEnter::self->getTechListByBaseTech(tech_split_upper), x, *gunline_after_question, before);
  pattern_after_question = patterns[first];
}

void gui_labTechsCover::layOutScale() {
  auto steps = patterns;
  // The question shares its place with the first step behind it and would otherwise be marked
  // twice.
  std::erase(steps, question_pattern);
  for (size_t i = 1; i < steps.size(); ++i) {
    addToScale(steps[i]->min_exp(), steps[i]->getTechCenterPosition());
    // A line is drawn only where the required level changes: levels 2, 2, 3 give a single one, 24
    // past the edge of the second step.
    if (steps[i]->min_building_level() != steps[i - 1]->min_building_level())
      addVerticalLine(steps[i - 1]->getRightEdge() + 24);
  }
  endScale();
  exp_bar_back->size.x = scaleEnd() + 4;
  // With the scale ending at 1000, the back is 1004 wide and the bar can reach 999.
  exp_bar_max = int(exp_bar_back->size.x) - 5;
}

// --- the selected gun ---------------------------------------------------------------------------------

const Ptr<pi_CannonGlobal>& gui_labTechsCover::cannon() const { return labcover->cannon; }
Ref<gui_windArmoryCarrier> gui_labTechsCover::armory_window() const { return labcover->wind; }
int gui_labTechsCover::saveId() const { return cannon()->save()->id; }
int gui_labTechsCover::experience() const { return cannon()->experience(); }
int gui_labTechsCover::worthOf(const descr_Item& detail) const { return detail.getExp(*cannon()->save()); }
void gui_labTechsCover::gainExperience(int add) { cannon()->setExperience(experience() + add); }
// The first step speaks for the line, so all its techs are taken to belong to one building.
int gui_labTechsCover::buildingId() const { return patterns[0]->leadingTech()->buildingid; }

int gui_labTechsCover::buildingLevel() const {
  auto building = GameEnter::self->getBuildingByBuildingId(buildingId());
  return building ? building->level : 0;
}

std::vector<TechNode*> gui_labTechsCover::nodes() const {
  std::vector<TechNode*> all;
  // The fork adds nothing here, as it has no nodes of its own.
  for (auto& pattern : patterns)
    for (auto* node : pattern->getTechs()) all.push_back(node);
  return all;
}

void gui_labTechsCover::initialize() {
  selected = nullptr;
  for (auto& pattern : patterns) pattern->initialize();
  // Has to come before the locks, which read branchTaken_ and the techs that may be reloaded here.
  if (question_pattern) resolveSplit();
  applyBuildingLocks();
}

void gui_labTechsCover::applyBuildingLocks() {
  building_area->deactivate();
  for (auto& pattern : patterns) {
    bool reached = pattern->checkBuildingLock();
    pattern->object->setActive(reached && !(pattern == question_pattern && branchTaken_));
    // Only the first locked step places the area. The loop still goes on, because the later steps
    // need to be shown or hidden too.
    if (reached || building_area->object->active()) continue;
    // A workshop's level 1 is the empty plot, so the player counts one less.
    auto type = getTechnologyTypeByBuildingId(buildingId());
    // A required level of 3 is shown as 2 for a workshop and as 3 for an industrial building.
    int level = pattern->min_building_level() - (type == TECHNOLOGY_BUILDING_TYPE::INDUSTRIAL ? 0 : 1);
    building_area->initialize(type, level,
                              pattern->object->localPos().x + building_area->getCenterShift() + cardIndent);
  }
}

void gui_labTechsCover::redrawSteps() {
  if (auto building = GameEnter::self->getBuildingByBuildingId(buildingId()))
    labcover->buildingname->initialize(building->description->name);
  // Left to right matters here as well: the fork's button asks whether the step before it is
  // researched.
  for (auto& pattern : patterns) pattern->redraw();
  for (auto& pattern : patterns) pattern->colorRopes();
}

float gui_labTechsCover::frontier() const {
  // The fork never counts as researched by itself, so it is passed over by hand once a branch is
  // taken.
  for (auto& pattern : patterns)
    if (!pattern->isResearched() && !(pattern == question_pattern && branchTaken_))
      return (pattern->object->localPos().x + pattern->getRightEdge()) / 2;
  return scaleEnd();
}

void gui_labTechsCover::deselect() {
  // The fork's tooltip is unknown to the base class and has to be closed here.
  hideSplitToolTip();
  ResearchTree::deselect();
}

void gui_labTechsCover::showTechTooltip(const TechNode& node) {
  hideSplitToolTip();
  ResearchTree::showTechTooltip(node);
}

Ref<Panel> gui_labTechsCover::techTooltipPanel() const {
  return zn_Level::TUTORIAL_MODE ? gui_tutPanel::self->panel : ResearchTree::techTooltipPanel();
}

void gui_labTechsCover::startLabWork(TechNode& node) { labcover->startLabWork(node); }

// --- the fork -----------------------------------------------------------------------------------------

std::vector<gui_labTechsCover::Pattern> gui_labTechsCover::branch() const {
  // Relies on the branch having been built last, so that it runs to the end of the list.
  return {std::find(patterns.begin(), patterns.end(), pattern_after_question), patterns.end()};
}

void gui_labTechsCover::resolveSplit() {
  auto isTaken = [&](auto& tech) {
    // Research under way decides the fork as firmly as a finished tech, so the other branch cannot
    // be chosen meanwhile.
    return cannon()->isTechResearched(tech->id) || isUnderResearch(*tech, saveId());
  };
  branchTaken_ = isTaken(tech_split_upper) || isTaken(tech_split_bottom);
  // The tween is stopped and put straight at its end or start: choosing another gun does not play
  // the fade, only a fresh choice does.
  after_question_line_tween->setEnabled(false);
  after_question_line_tween->setProgress(branchTaken_ ? 1 : 0);
  if (branchTaken_) {
    // One of the two is taken at this point, so if it is not the upper one it is the bottom one.
    auto& chosen = isTaken(tech_split_upper) ? tech_split_upper : tech_split_bottom;
    return reloadAfterQuestionLine(GameEnter::self->getTechListByBaseTech(chosen));
  }
  tooltipsplit_techs[0]->initialize(tech_split_upper);
  tooltipsplit_techs[1]->initialize(tech_split_bottom);
  // The steps behind an open fork stay frozen until reloadAfterQuestionLine lets them redraw.
  for (auto& pattern : branch()) pattern->setRedrawable(false);
}

void gui_labTechsCover::reloadAfterQuestionLine(const Techs& techs) {
  auto steps = stepsOf(techs);
  auto places = branch();
  for (size_t i = 0; i < places.size(); ++i) {
    // The steps already built are reused, so both branches need the same shape: at() throws if the
    // new one is shorter, a pair needs two techs, and surplus steps find no place.
    places[i]->loadTech(steps.at(i));
    places[i]->setRedrawable(true);
  }
}

void gui_labTechsCover::showSplitToolTip() {
  for (auto& entry : tooltipsplit_techs) entry->redraw();
  Object& tip = *tooltipsplit->object;
  tip.setPos({labcover->techpanel->object->pos().x, tip.pos().y});
  // The assignment is meant: it notes that the tooltip is open and passes true on.
  tip.setActive(split_shown = true);
  tooltipsplit->playForward();
}

void gui_labTechsCover::hideSplitToolTip() {
  deselectSplitTech();
  // The exchange makes a second call harmless, as the tween runs back only if the tooltip was
  // open.
  if (std::exchange(split_shown, false)) tooltipsplit->playReverse();
}

// Fits both directions: after opening the flag is true and the tooltip stays, after closing it is
// switched off only when the tween is over.
void gui_labTechsCover::onEndToolTipTween() { tooltipsplit->object->setActive(split_shown); }

void gui_labTechsCover::selectSplitTech(gui_labToolTipSplitTech& entry) {
  // The earlier entry goes first, because letting it go puts the gun's own stats back and would
  // wipe out the new preview.
  deselectSplitTech();
  selected_split = &entry;
  window->previewTech(*entry.description);
}

void gui_labTechsCover::deselectSplitTech() {
  if (!selected_split) return;
  selected_split->deselect();
  selected_split = nullptr;
  window->revertToGunStats();
}

void gui_labTechsCover::startResearchingSplitTech(const gui_labToolTipSplitTech& entry) {
  // The chosen branch must be in place before the redraw and before startLabWork, which takes the
  // first node behind the fork as the tech to research.
  reloadAfterQuestionLine(GameEnter::self->getTechListByBaseTech(entry.description));
  hideSplitToolTip();
  // Set before the redraw, and from here on frontier skips the question.
  branchTaken_ = true;
  question_pattern->hide();
  after_question_line_tween->playForward();
  redraw();
  startLabWork(*pattern_after_question->getTechs()[0]);
}

void gui_labTechsCover::onSplitEyeClicked(const Ptr<descr_Item>& detail) {
  // A counter whose tech names no known item passes null, and then nothing happens.
  if (!detail || !window->mayAct() || window->TUTORIAL_CLOSE) return;
  gm_Main::self->goToFactoryOf(detail->name, *window);
}

void gui_labTechsCover::printTechList(const Techs& techs) {
  std::string names;
  for (auto& tech : techs) names += tech->name + "\n";
  log("Print tech line: " + names);
}
