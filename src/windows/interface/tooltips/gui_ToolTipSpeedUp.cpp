/*
 * Counts down a construction, a train's absence or a zone's raid, and lets gems end the wait. Each
 * kind answers `work` with a start and a length taken from saved records; `frame` asks again
 * through `count`, updates the time and the price, and closes the tooltip when nothing is left.
 * Where a kind sells the rest, its `onSpeedUp` takes the gems first, then finishes the work and
 * saves.
 */
#include "windows/interface/tooltips/gui_ToolTipSpeedUp.hpp"

#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialControl.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/trains/TrainMission.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"
#include "worldmap/zones/gm_Factory.hpp"

REGISTER(gui_ToolTipSpeedUp)
REGISTER(gui_ToolTipSpeedUpBuild)
REGISTER(gui_ToolTipTrain)
REGISTER(gui_ToolTipSpeedUpGM)
REGISTER(gui_ToolTipGMPC)
REGISTER(gui_ToolTipSpeedUpZone)

bool gui_ToolTipSpeedUp::isBeingTaught() {
  auto tutorial = TutorialControl::leading();
  return tutorial && tutorial->isSpeedUpConfirmTutorial();
}

void gui_ToolTipSpeedUp::showToolTip(vec3 point, const std::string&, Panel* panel) {
  bounds_panel = panel;
  count(true);
  popUpAt(point);
}

void gui_ToolTipSpeedUp::showToolTip(vec3 point, const std::string&) {
  count(true);
  popUpAt(point);
}

void gui_ToolTipSpeedUp::loadSpeedUpParameters(double seconds, int gems) {
  time = seconds;
  price = gems;
}

void gui_ToolTipSpeedUp::count(bool withPrice) {
  // Work that is no longer there becomes an empty span with no time left, which makes `frame`
  // close the tooltip.
  TimeSpan span = work().value_or(TimeSpan{});
  // Without `withPrice` the price stays as it was computed at opening, while the seconds run on.
  loadSpeedUpParameters(span.left(), withPrice ? span.price() : price);
  clock->show(span);
  if (pricetext) Price::gems(price).show(*pricetext);
}

void gui_ToolTipSpeedUp::frame() {
  if (!shown) return;
  count(reprices());
  // `close` and not `hide`: when the time is up the tooltip goes even if a tutorial holds it open.
  if (time <= 0) close();
}

void gui_ToolTipSpeedUp::onToolTipClick() {
  zn_GameControl::self->GUIClicked = true;  // or the tap would go on to what lies behind
  hide();
}

bool gui_ToolTipSpeedUp::pay() {
  // The gift must come before `demand`, or a taught player without gems would be sent to the shop.
  if (isBeingTaught()) PlayerInfo::self->addFreeCash(price);
  // On false the caller must leave the work as it is, since no gems were taken.
  if (!Price::gems(price).demand()) return false;
  Price::gems(price).pay();
  SoundManager::playSpeedUp();
  return true;
}

// --- a construction -------------------------------------------------------------------------------------

std::optional<TimeSpan> gui_ToolTipSpeedUpBuild::work() const {
  auto& running = Saves::curSaves->buildwork;
  return running ? std::optional(TimeSpan{running->time, totalTime}) : std::nullopt;
}

void gui_ToolTipSpeedUpBuild::showToolTip(vec3 point, const std::string& textid, Panel* panel) {
  constexpr vec3 aboveTheYard{0, 300};
  // Must be read before the base call, because `count` overwrites `time` with the seconds left and
  // `work` needs the whole length.
  totalTime = time;
  // The point is converted first, so the 300 is measured on the tooltip's own layer and doesn't
  // change with the city's zoom.
  gui_ToolTipSpeedUp::showToolTip(seenOnLayer(point, TownLayer, object->layer) + aboveTheYard, textid, panel);
  // Comes last, as the pin keeps the position that the base call has just set.
  pinTo(zn_Level::self->backMap);
}

// For a length of 600 and a start of 1000, paying at 1200 moves the start to 400. If the clock was
// set back to 900, the start becomes 300, so that 600 seconds have passed there too.
void gui_ToolTipSpeedUpBuild::onSpeedUp() {
  auto running = Saves::curSaves->buildwork;
  if (!shown || !running) return;
  if (pay()) {
    // Its whole length back, and more where the clock was set back since its start.
    running->time = std::min(running->time, GameEnter::self->curdate) - totalTime;
    Saves::save();
    if (zn_Level::TUTORIAL_MODE)
      tellTutorial({"speedup_confirm"});
    else
      reportSpent(AnalyticsControl::GA_GEMS, price, AnalyticsControl::GA_RES_ITEM_BUILDING,
                  "sdp_" + running->n);
  }
  // Reached after a refused payment as well, so the tooltip doesn't stay open over the shop.
  close();
}

// --- a train --------------------------------------------------------------------------------------------

void gui_ToolTipTrain::loadErrand(const Ptr<sav_TRWork>& record, const Ptr<TrainMission>& errand,
                                  Object* icon) {
  // This flag decides which of the two records is read; one left from an earlier trip is ignored.
  // Loading has to come before `showToolTip`, which picks face, text and time by it.
  isTrainMission = true;
  trainmissionsave = record;
  trainmission = errand;
  character_icon = icon;
}

void gui_ToolTipTrain::loadTrip(const Ptr<sav_TRPlant>& record, double totaltime, Object* icon) {
  isTrainMission = false;
  plantmissionsave = record;
  plant_mission_totaltime = totaltime;
  character_icon = icon;
}

std::optional<TimeSpan> gui_ToolTipTrain::work() const {
  if (isTrainMission && trainmissionsave && trainmission && trainmission->save)
    return TimeSpan{trainmissionsave->time, trainmission->save->t};
  if (!isTrainMission && plantmissionsave) return TimeSpan{plantmissionsave->time, plant_mission_totaltime};
  return std::nullopt;
}

void gui_ToolTipTrain::showToolTip(vec3 point, const std::string& textid, Panel* panel) {
  // All faces go off first because `describeErrand` only switches one on.
  for (auto& face : {victor_face, elizabeth_face, vor_face}) face->setActive(false);
  detail_face->object->setActive(!isTrainMission);
  // A value from `work` vouches for the records, which the two describe methods read without
  // checks.
  if (work()) isTrainMission ? describeErrand() : describeTrip();
  point = character_icon ? besideIcon() : seenOnLayer(point, GlobalMapLayer, object->layer);
  gui_ToolTipSpeedUp::showToolTip(point, textid, panel);
}

void gui_ToolTipTrain::describeErrand() {
  int who = trainmissionsave->ch;
  auto kind = trainmission->kind();
  mission_description->setVars({localized(who == 1   ? "elizabeth"
                                          : who == 2 ? "vor"
                                                     : "victor"),
                                localized(kind == TrainMission::Diplomacy ? "trm_dip_gen"
                                          : kind == TrainMission::Stealth ? "trm_spy_gen"
                                                                          : "trm_mil_gen")});
  mission_description->initialize("trm_tooltip_mobile_descr");
  (who == 0 ? victor_face : who == 1 ? elizabeth_face : vor_face)->setActive(true);
}

void gui_ToolTipTrain::describeTrip() {
  mission_description->initialize("trm_detail");
  auto zone = gm_Main::getZoneFromId(plantmissionsave->idz);
  // If the zone, the factory or its item isn't found, the picture stays as it was.
  auto factory = zone ? zone->getFactoryById(plantmissionsave->idp) : nullptr;
  if (factory && factory->item) detail_face->set(factory->item->sprite);
}

vec3 gui_ToolTipTrain::besideIcon() const {
  // Half the tooltip's width and 50 more: a box 200 wide is put 150 to the right of the icon.
  return seenOnLayer(character_icon->pos(), character_icon->layer, object->layer) +
         vec3{boundsback->box().w / 2 + 50, 0};
}

// Takes the place of the pin: the icon's position is read anew and passed through `locate`, so the
// tooltip stays within bounds while the train moves. Without an icon it stays where it was shown.
void gui_ToolTipTrain::lateFrame() {
  if (character_icon) object->setPos(locate(besideIcon()));
}

void gui_ToolTipTrain::onToolTipDown() { zn_GameControl::self->GUIDown = true; }

void gui_ToolTipGMPC::showToolTip(vec3 point, const std::string& textid, Panel* panel) {
  time_to_return->initialize(isTrainMission ? "trm_time_to_return" : "trm_detail_return");
  gui_ToolTipTrain::showToolTip(point, textid, panel);
}

void gui_ToolTipSpeedUpGM::onSpeedUp() {
  // The flag is set before anything is paid, so a second tap can't pay twice. A press on a hidden
  // tooltip returns before using it up.
  if (!shown || std::exchange(wasClicked, true)) return;
  zn_GameControl::self->GUIClicked = true;
  auto trains = gm_Main::self->trainpool;
  Ref<gm_Train> train;
  // The train is looked up before `pay`, so no gems are taken when the time has run out or no
  // active train is found.
  if (work() && !work()->isOver())
    train = isTrainMission ? trains->getActiveTrainForCharacter(trainmissionsave->ch)
                           : trains->getActiveTrainForPlantWork(plantmissionsave);
  if (train && pay()) {
    isTrainMission ? finishErrand(*train) : finishTrip(*train);
    tellTutorial({"speedup_confirm_trpmission"});
  }
  close();
}

static void reportTrainSpeedUp(const char* type, int gems) {
  if (AnalyticsControl::self)
    AnalyticsControl::self->ReportCustomEvent(
        "SPEEDUP_train", {{"type", type}, {"gems", gems}, {"pl_level", PlayerInfo::self->level}});
}

void gui_ToolTipSpeedUpGM::finishErrand(gm_Train& train) {
  train.setMissionToFinish();
  log("Clicked on TrainMission");
  // Moves the start back by the time left: with a start of 1000 and a length of 600, 400 are left
  // at 1200; the start becomes 600 and nothing remains.
  trainmissionsave->time -= work()->left();
  Saves::save();
  if (zn_Level::TUTORIAL_MODE) return;
  reportTrainSpeedUp("mission", price);
  reportSpent(AnalyticsControl::GA_GEMS, price, AnalyticsControl::GA_RES_ITEM_ZONE, "speedup_train");
}

void gui_ToolTipSpeedUpGM::finishTrip(gm_Train& train) {
  log("Speeding plant train");
  train.setMissionToFinish();
  Saves::save();
  reportTrainSpeedUp("detail", price);
}

// --- a zone's next raid ---------------------------------------------------------------------------------

static Ref<gm_ZoneButton> openZone(int number) {
  // A closed zone or one without a save counts as none, so callers may read `save` unchecked. The
  // map itself is tested first, as it may not exist.
  auto zone = gm_Main::self ? gm_Main::getZoneFromId(number) : nullptr;
  return zone && zone->isOpened && zone->save ? zone : nullptr;
}

std::optional<TimeSpan> gui_ToolTipSpeedUpZone::work() const {
  auto open = openZone(zone);
  return open ? std::optional(TimeSpan{open->save->lrg, double(open->timeBetweenGenerations)}) : std::nullopt;
}

void gui_ToolTipSpeedUpZone::onSpeedUp() {
  auto open = openZone(zone);
  // `isMet` stands here in place of `pay` and its `demand`: with too few gems the method returns
  // and the tooltip stays open. The price is the one set at opening, since this kind doesn't
  // reprice.
  if (!shown || !open || !Price::gems(price).isMet()) return;
  Price::gems(price).pay();
  open->save->lrg -= work()->left();
  Saves::save();
  hide();
}
