/*
 * Shows what has come back from the map and lets the player collect it. addMissionToFinish puts an
 * errand or a freight trip in its list and calls the matching train; showState steps both trains
 * and keeps boxes and icons in line with what waits; the click handlers pay out, shorten the lists
 * and save. The lists steer the trains: one that stands at the station leaves once its list is
 * empty, so collecting gives it no order of its own.
 */
#include "city/station/zn_TrainStation.hpp"

#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/player/GiftManager.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"
#include "worldmap/trains/TrainMission.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"

REGISTER(gui_trainStationCharacterIcon)
REGISTER(gui_trainStationDetailsIcon)
REGISTER(zn_GiftBox)
REGISTER(zn_DetailBox)
REGISTER(zn_TrainStation)

// In these two tutorials nobody waits for a train.
static constexpr int errandTutorial = 7, freightTutorial = 11;

static bool isStationUnlocked() { return QuestControl::self->isTrainStationUnlockingFinished; }

// --- the building -----------------------------------------------------------------------------------

void zn_TrainStation::setUp() {
  giftbox_cannons->onClick.add(this, &zn_TrainStation::onCannonsGiftClick);
  giftbox_details->onClick.add(this, &zn_TrainStation::onDetailBoxClick);
  giftbox_details->alphatween->hideImmediately();
}

void zn_TrainStation::initializeIcon() {
  zn_Building::initializeIcon();
  for (auto& icon : {icon_victor, icon_elizabeth, icon_vor}) {
    icon->initialize(this);
    icon->onClick.add(icon.get(), &gui_trainStationCharacterIcon::onTrainCharacterClick);
  }
  for (auto& icon : {details_on_train, details_on_box}) {
    icon->initialize(this);
    icon->onClick.add(this, &zn_TrainStation::onDetailBoxClick);
  }
  icon_guns->initialize(this);
  icon_guns->onClick.add(this, &zn_TrainStation::onCannonsGiftClick);
}

void zn_TrainStation::stopConstruction() {
  zn_Building::stopConstruction();
  if (!gm_Main::self->onScreen) Saves::curSaves->flag_rails = true;
}

// Trains are stepped first, so that the box below follows an arrival in the same pass. Here the
// freight box changes only once its train has arrived; until then the icon on the train stands for
// the load.
void zn_TrainStation::showState() {
  moveTrains();
  if (plantwork_train->arrived && finishedPlantMission() != details_on_box->shown())
    showDetailBox(finishedPlantMission());
  giftbox_cannons->show(GiftManager::hasGifts());
  icon_guns->show(GiftManager::hasGifts());
  showWorkOrUpgrade(true, !finishedMission() && isStationUnlocked());
}

void zn_TrainStation::tapped() {
  auto& ui = *zn_UIControl::self;
  if (!isStationUnlocked()) {
    ui.showCharacterTooltipWithParameter(object->pos(), ui.panel_city, "msg_navTrainQuest",
                                         {localized("z1q1_title")});
  } else if (finishedMission()) {
    constexpr vec3 aboveTheFaces{0, 140, 0};  // which want to be tapped
    ui.showCharacterTooltip(object->pos() + aboveTheFaces, ui.panel_city, "msg_trainsOnRailroad");
  } else {
    if (level <= 1) tellTutorialOfTap();
    SoundManager::playTrainStation();
    showBuildOrUpgradeWindow();
  }
}

// --- arrivals ---------------------------------------------------------------------------------------

void zn_TrainStation::addMissionToFinish(const Ptr<TrainMission>& errand, bool instant) {
  if (!errand || std::ranges::count(mission_finished, errand)) return;
  mission_finished.push_back(errand);
  // ch picks the face: 0 is Victor, 1 Elizabeth, every other value Vor.
  if (auto work = Saves::curSaves->getTrMissionById(errand->save->id))
    (work->ch == 0 ? icon_victor : work->ch == 1 ? icon_elizabeth : icon_vor)->show();
  // A train that is rolling in or already standing there needs no call: the new errand joins its
  // load.
  if (instant || runningTutorial() == errandTutorial)
    trmis_train->jumpToStation();
  else if (trmis_train->isMovingBackOrHidden())
    start_trmistrain = true;
}

void zn_TrainStation::addMissionToFinish(const Ptr<sav_TRPlant>& trip, bool instant) {
  // A trip listed twice would be handed to finishPlantWork twice by a single tap.
  if (std::ranges::count(plant_works_finished, trip)) return;
  plant_works_finished.push_back(trip);
  // If the train is already at the station or on its way there, nothing is asked of it: showState
  // brings up the box once it has arrived.
  if (instant || runningTutorial() == freightTutorial) {
    plantwork_train->jumpToStation();
    showDetailBox(true);
  } else if (plantwork_train->isMovingBackOrHidden()) {
    details_on_train->show();
    start_plantworktrain = true;
  }
}

void zn_TrainStation::moveTrains() {
  // A train waits until somebody is there to see it come.
  bool watched = !gm_Main::self->onScreen && !zn_Level::self->LOADED_FROM_BATTLE_TEMP;
  auto step = [&](zn_CityTrain& train, bool& called, bool hasLoad) {
    train.updateTrain();
    // The order of the tests matters: exchange uses up the call only when the town is watched and
    // the train is hidden and still, so a call made during a trip back is kept. If the load was
    // collected meanwhile, the call is used up and the train stays away.
    if (watched && train.isNotMovingAndNotArrived() && std::exchange(called, false) && hasLoad)
      train.startMovingToStation();
    // One that was emptied while it rolled in comes to a halt first.
    if (train.arrived && train.animator_status == zn_CityTrain::Still && !hasLoad) train.startMovingToBack();
  };
  step(*trmis_train, start_trmistrain, finishedTrainMission());
  step(*plantwork_train, start_plantworktrain, finishedPlantMission());
}

void zn_TrainStation::showDetailBox(bool on) {
  // Hidden in both cases: on arrival the load passes to the box, and after collecting there is
  // none.
  details_on_train->hide();
  details_on_box->show(on);
  on ? giftbox_details->alphatween->show(0.4f) : giftbox_details->alphatween->hide(0.4f);
}

// --- collecting -------------------------------------------------------------------------------------

void gui_trainStationCharacterIcon::onTrainCharacterClick(MouseInteractive*) {
  zn_GameControl::self->trainstation->onEtheriumBoxClick(this);
}

// Two steps lead from the face to the errand: the character gives the saved work, whose id then
// finds the errand among those waiting. A miss in either is logged and nothing is paid.
void zn_TrainStation::onEtheriumBoxClick(gui_trainStationCharacterIcon* charicon) {
  if (!finishedTrainMission()) return;
  std::string character = toText(charicon->character_id);
  auto work = Saves::curSaves->getTrMissionByChar(charicon->character_id);
  if (!work) return logError("Can't find mission with character id " + character);
  Ptr<TrainMission> errand;
  for (auto& waiting : mission_finished)
    if (waiting->save && waiting->save->id == work->id) errand = waiting;
  if (!errand)
    return logError("Can't find finished mission with worksaveid " + toText(work->id) + " character " +
                    character);

  // Read before the mission is finished, for the refusal below: 1 is etherium, 2 betherium, any
  // other value coal.
  int resource = errand->save->tr;
  int reward = TrainCharacterControl::finishCurrentMission(work);
  // A negative reward means that it can't be collected now: the errand stays in the list, so the
  // player can try again. A reward of 0 counts as paid.
  if (reward < 0) {
    refuseToCollect(*charicon, resource == 1 ? "etherium" : resource == 2 ? "betherium" : "coal");
  } else {
    std::erase(mission_finished, errand);
    payErrand(*charicon, reward);
  }
  Saves::save();
}

void zn_TrainStation::payErrand(gui_trainStationCharacterIcon& icon, int reward) {
  zn_UIControl::self->addTrainstationEtheriumBubble(icon.object->pos(), icon.object, reward, true);
  if (auto analytics = AnalyticsControl::self) {
    analytics->ReportCustomEvent("get_etherium_from_train",
                                 {{"ether", reward}, {"pl_level", PlayerInfo::self->level}});
    analytics->ReportCensusResourceSource(AnalyticsControl::GA_ETHERIUM, float(reward),
                                          AnalyticsControl::GA_RES_ITEM_TRAIN,
                                          TrainCharacterControl::reportNameOf(icon.character_id));
  }
  icon.hide();
  SoundManager::playTakeEtherium();
}

void zn_TrainStation::onDetailBoxClick(MouseInteractive*) {
  if (!finishedPlantMission()) return;
  // Takes the whole list at once, so one tap collects every trip. A trip that yields no item gets
  // no bubble, but is gone from the list as well.
  for (auto& trip : std::exchange(plant_works_finished, {})) {
    auto item = gm_Main::self->trainpool->finishPlantWork(trip);
    if (!item) continue;
    zn_UIControl::self->addTrainstationDetailBubble(details_on_box->object->pos(), details_on_box->object,
                                                    item);
    if (auto analytics = AnalyticsControl::self)
      analytics->ReportCustomEvent("get_detail_from_train",
                                   {{"detail", item->name}, {"pl_level", PlayerInfo::self->level}});
  }
  Saves::save();
  SoundManager::playTakeEtherium();
  showDetailBox(false);
}

void zn_TrainStation::onCannonsGiftClick(MouseInteractive*) {
  // One tap takes one gift; showState hides the box and its icon once none is left.
  if (!GiftManager::hasGifts()) return;
  GiftManager::removeTopGift();
  SoundManager::playClick_GetCannon();
  Saves::save();
}
