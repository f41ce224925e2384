/*
 * Answers taps on a town and on the pointer above it. A town reacts only after initilizeFromSave
 * has hooked up its handler; a tap then opens the choice of character for the offer held in
 * trmission, unless input is blocked or the errand is already in work. The pointer takes its icon
 * and place from its zone's offer and hands its own taps on to the town.
 */
#include "worldmap/trains/gm_TrainMission.hpp"

#include "city/zn_Level.hpp"
#include "engine/core/text.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(gm_TrainMission)
REGISTER(gm_TrainMissionPointer)

// --- the town ---------------------------------------------------------------------------------------

void gm_TrainMission::initilizeFromSave(Ptr<sav_GTRM> record) {
  save = std::move(record);
  onClick.addOnce(this, &gm_TrainMission::onTapMission);
  title_back->setActive(true);
  rendersprite->object->setActive(true);
}

bool gm_TrainMission::allows(TrainMission::Kind kind) const {
  // The kind's value is the index, so the array must keep the order of the enum and have an entry
  // for each kind.
  return std::array{okBattleMissions, okDiplomacyMissions, okStealthMissions}[kind];
}

void gm_TrainMission::onTapMission(MouseInteractive*) {
  log("Clicked on traincity " + object->name + " (" + (trmission ? toText(trmission->save->idd) : "") + ")");
  auto& own = *gm_Main::getZoneFromId(zone);
  if (zn_Level::self->blocked_interactions() || own.TUTORIAL_BLOCKED || own.TUTORIAL_BLOCKED_EXCEPT_LOCK ||
      zn_Level::self->TUTORIAL_MOVING_BLOCK)
    return;
  if (!trmission || Saves::curSaves->isTrMissionInWork(trmission->save->id)) return;
  SoundManager::playTrainMissionCityClick();
  zn_ScreensControl::self->showCharacterSelect(trmission.get());
}

// --- the pointer ------------------------------------------------------------------------------------

void gm_TrainMissionPointer::initialize() { onClick.addOnce(this, &gm_TrainMissionPointer::clickOnPointer); }

// The zone must hold an offer with a spot, as both are used untested.
void gm_TrainMissionPointer::setToMission() {
  const TrainMission& offer = *zone->trmission;
  mission_icon->set(offer.kindSpriteName() + "_mini");
  object->setPos({offer.spot->object->pos().xy() + vec2{0, 38}, -2});
  show();
}

void gm_TrainMissionPointer::clickOnPointer(MouseInteractive*) {
  // The offer may have gone while the pointer is still in sight; such a tap does nothing.
  if (zone->trmission && zone->trmission->spot) zone->trmission->spot->onTapMission();
}

void gm_TrainMissionPointer::frame() {
  MouseInteractiveColls::frame();
  if (zone && gm_Main::self->onScreen && Saves::curSaves->isTrMissionInWork(zone->zoneNumber)) hide();
}
