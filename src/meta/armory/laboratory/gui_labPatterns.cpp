/*
 * Carries the steps of a research line, from loading their techs to colouring the ropes between
 * them. A step hands initialize and redraw on to its nodes and sums up their states as researched,
 * available or blocked; colorRopes turns that answer into colours for its own ropes and those of
 * the step before. The line therefore redraws the steps first and colours them afterwards. The big
 * step also sells missing parts through its counter, and the fork has no nodes but lets its button
 * answer instead.
 */
#include "meta/armory/laboratory/gui_labPatterns.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/armory/laboratory/BigDetailCounter.hpp"
#include "meta/armory/laboratory/gui_labTech.hpp"
#include "meta/armory/laboratory/gui_labTechsCover.hpp"
#include "meta/armory/research/ResearchWindow.hpp"
#include "meta/armory/research/research.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "windows/money/reports.hpp"

REGISTER(gui_labPatternBase)
REGISTER(gui_labPatternMinSingle)
REGISTER(gui_labPatternMaxSingle)
REGISTER(gui_labPatternMinDouble)
REGISTER(gui_labQuestionButton)
REGISTER(gui_labPatternQuestion)

static constexpr color greenRope = Constants::COLOR_ROPES_GREEN, orangeRope = Constants::COLOR_ROPES_ORANGE,
                       grayRope = Constants::COLOR_ROPES_GRAY;

// --- every step ---------------------------------------------------------------------------------------

void gui_labPatternBase::initialize() {
  for (auto* node : getTechs()) node->initialize();
}

void gui_labPatternBase::redraw() {
  if (isRedrawable())
    for (auto* node : getTechs()) node->reDraw();
}

bool gui_labPatternBase::isRedrawable() const {
  // One waiting node holds back the whole step, while a step without nodes passes, as all_of is
  // true for an empty list.
  return std::ranges::all_of(getTechs(), &gui_labTech::isRedrawable);
}

void gui_labPatternBase::setRedrawable(bool on) {
  for (auto* node : getTechs()) node->isRedrawable = on;
}

void gui_labPatternBase::setLastPattern() {
  // The flag also keeps colorAfterRopes away from the ropes hidden here.
  is_last_pattern = true;
  hideRopes(ropesafter);
  for (auto* node : getTechs()) hideRopes(node->ropesAfter);
}

Ptr<descr_Techs> gui_labPatternBase::leadingTech() const {
  auto nodes = getTechs();
  // In a pair the upper node comes first, so its tech supplies the building level and the
  // experience for both.
  return nodes.empty() ? nullptr : nodes[0]->tech;
}

bool gui_labPatternBase::checkBuildingLock() const {
  // Without a leading tech the step counts as locked; the two getters below then give level 100
  // and experience 0.
  return leadingTech() && leadingTech()->checkBuildingLock();
}
int gui_labPatternBase::min_building_level() const {
  return leadingTech() ? leadingTech()->min_lab_level : 100;
}
float gui_labPatternBase::min_exp() const { return leadingTech() ? leadingTech()->min_exp : 0; }

bool gui_labPatternBase::isResearched() const {
  // One researched node is enough, so a pair is done after one choice. A step without nodes, such
  // as the fork, never is.
  return std::ranges::any_of(getTechs(), [](auto* node) { return node->state == TechNode::Researched; });
}

// The edge is measured from the step: a step at 400 with its edge at 300 ends at 700, where the
// next one starts.
float gui_labPatternBase::getRightEdge() const { return object->localPos().x + right_edge->localPos().x; }

float gui_labPatternBase::getTechCenterPosition() const {
  auto nodes = getTechs();
  return object->localPos().x + (nodes.empty() ? 0 : nodes[0]->object->localPos().x);
}

void gui_labPatternBase::colorRopes() {
  // Steps waiting behind an open fork keep the ropes they have.
  if (!isRedrawable()) return;
  auto& before = pattern_before;
  // The order of the questions matters, since a researched step may also answer yes to isBlocked
  // when its parts are used up.
  if (isResearched()) {
    colorBeforeRopes(greenRope);
    // The ropes between two steps turn green only when both ends are researched.
    if (before && before->isResearched()) before->colorAfterRopes(greenRope);
  } else if (isAvaiable()) {
    colorBeforeRopes(orangeRope);
    if (before && (before->isAvaiable() || before->isResearched())) before->colorAfterRopes(orangeRope);
  } else if (isBlocked()) {
    colorBeforeRopes(grayRope);
    if (before) before->colorAfterRopes(grayRope);
    // A blocked step grays the way on as well; the next step is coloured later and can still
    // change it.
    colorAfterRopes(grayRope);
  }
}

void gui_labPatternBase::colorBeforeRopes(color tint) {
  if (is_start_tech) return;
  colorRopesOf(*this, ropesbefore, tint);
  for (auto* node : getTechs()) node->colorBeforeRopes(tint);
}

void gui_labPatternBase::colorAfterRopes(color tint) {
  if (is_last_pattern) return;
  colorRopesOf(*this, ropesafter, tint);
  for (auto* node : getTechs()) node->colorAfterRopes(tint);
}

// --- a big tech ---------------------------------------------------------------------------------------

std::vector<gui_labTech*> gui_labPatternMaxSingle::getTechs() const { return {tech}; }
// The start asks for no parts, and its tech is not even checked for them.
bool gui_labPatternMaxSingle::hasDetails() const { return is_start_tech || hasBigDetailsFor(*tech->tech); }
bool gui_labPatternMaxSingle::isAvaiable() const {
  return tech->state == TechNode::Available && hasDetails();
}
// An available tech that lacks its parts counts as blocked, so its ropes are gray and not orange.
bool gui_labPatternMaxSingle::isBlocked() const { return tech->state == TechNode::Blocked || !hasDetails(); }

void gui_labPatternMaxSingle::loadTech(const Techs& techs) {
  tech->loadTech(techs[0], this);
  // The starting gun has no counter, which is why the other methods test for it too.
  if (counter) counter->load(techs[0]);
}

void gui_labPatternMaxSingle::redraw() {
  gui_labPatternBase::redraw();
  if (!counter || !isRedrawable()) return;
  // Its parts went in when the research began: there is nothing left to ask for.
  bool paid = isResearched() || isUnderResearch(*tech->tech, labcover->saveId());
  counter->redraw(tech->state == TechNode::Available, paid);
  counter->eye_button->object->setActive(Saves::curSaves->areFactoriesOpened());
}

void gui_labPatternMaxSingle::showItemTween() {
  if (counter) counter->showTween();
}

void gui_labPatternMaxSingle::onEyeButtonClick() {
  if (counter && Saves::curSaves->areFactoriesOpened()) labcover->onSplitEyeClicked(counter->item_tech);
}

// The step passes itself as the handler, so the answer comes back to YesNoResult below.
void gui_labPatternMaxSingle::onAddItemClick() { counter->askToBuy({this, *this}); }

void gui_labPatternMaxSingle::YesNoResult(int result) {
  // Only 1 means yes; with any other result buy is not called and no gems are touched.
  if (result != 1 || !counter->buy()) return;
  const descr_Item& detail = *counter->item_tech;
  reportShopping("GEMS_armory_spent",
                 {{"item_id", detail.name}, {"gems", detail.price_cash}, {"turret", tech->tech->gunline}});
  reportSpent(AnalyticsControl::GA_GEMS, detail.price_cash, AnalyticsControl::GA_RES_ITEM_LABORATORY,
              detail.name);
  Saves::save();
  // The whole line is redrawn, because other big steps may count the same detail.
  labcover->redraw();
}

// --- a pair -------------------------------------------------------------------------------------------

std::vector<gui_labTech*> gui_labPatternMinDouble::getTechs() const { return {upper_tech, bottom_tech}; }

void gui_labPatternMinDouble::loadTech(const Techs& techs) {
  // The list must hold both techs, upper one first; at() throws on a shorter one.
  upper_tech->loadTech(techs.at(0), this);
  bottom_tech->loadTech(techs.at(1), this);
}

bool gui_labPatternMinDouble::isAvaiable() const {
  return upper_tech->state == TechNode::Available ||
         (bottom_tech->state == TechNode::Available && upper_tech->state != TechNode::Researched);
}

bool gui_labPatternMinDouble::isBlocked() const {
  // One open node is enough to keep the pair from being blocked.
  return upper_tech->state == TechNode::Blocked && bottom_tech->state == TechNode::Blocked;
}

gui_labTech* gui_labPatternMinDouble::researchedNode() const {
  for (auto* node : getTechs())
    if (node->state == TechNode::Researched) return node;
  return nullptr;
}

void gui_labPatternMinDouble::colorBeforeRopes(color tint) {
  colorRopesOf(*this, ropesbefore, tint);
  auto* taken = researchedNode();
  // Green goes only to the node that was taken and the other turns gray; any other tint goes to
  // both. If green arrives with nothing taken, the nodes stay as they are.
  for (auto* node : getTechs())
    if (tint != greenRope)
      node->colorBeforeRopes(tint);
    else if (taken)
      node->colorBeforeRopes(node == taken ? greenRope : grayRope);
}

void gui_labPatternMinDouble::colorAfterRopes(color tint) {
  if (is_last_pattern) return;
  colorRopesOf(*this, ropesafter, tint);
  // The way on leads through one of the two; while that is undecided their ropes stay as they are.
  gui_labTech* way = tint == greenRope                         ? researchedNode()
                     : upper_tech->state == TechNode::Blocked  ? bottom_tech.get()
                     : bottom_tech->state == TechNode::Blocked ? upper_tech.get()
                                                               : nullptr;
  // Gray passes even without a way, since both nodes then get gray. Orange with the upper node
  // blocked goes to the bottom one and grays the upper one.
  if (!way && tint != grayRope) return;
  // NOLINTNEXTLINE(clang-analyzer-core.CallAndMessage): `way` may be none, a node never is
  for (auto* node : getTechs()) node->colorAfterRopes(node == way ? tint : grayRope);
}

// --- the fork -----------------------------------------------------------------------------------------

bool gui_labPatternQuestion::checkBuildingLock() const {
  // The log line below reads the name of the related tech, so loadTech must have run before this
  // is asked.
  bool reached = gui_labPatternBase::checkBuildingLock();
  log("related tech " + qbutton->related_tech->name + " researchlock " + (reached ? "True" : "False"));
  return reached;
}

float gui_labQuestionButton::explevel() const { return related_tech->min_exp; }

void gui_labQuestionButton::redraw() {
  if (!isRedrawable) return;
  // Both conditions are needed: with 120 experience against 150 the lock stays shut even if the
  // step before is researched.
  state = float(pattern->labcover->experience()) >= explevel() && pattern->pattern_before->isResearched();
  locksprite->set(state ? "lab_lock_open" : "lab_lock");
  locksprite->tint = state ? redlock : color{};
  back->tint = state ? greenback : color{};
  halo->setActive(state);
}

void gui_labQuestionButton::onTap() {
  gui_labTechsCover& line = *pattern->labcover;
  // Goes first, because it closes the fork's tooltip; after showSplitToolTip it would undo the
  // opening.
  line.deselect();
  if (isRedrawable && state == 1 && line.window->mayAct()) line.showSplitToolTip();
}
