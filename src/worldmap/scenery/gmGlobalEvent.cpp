/*
 * Takes a map event from due to finished. invoke() moves the map and locks the controls, the map's
 * scaled signal starts the play, and frame() hands the subclass a share that runs up to 1 over
 * event_time, then saves and tells the quests. Where the profile already has the event as
 * finished, initialize() shows the lasting result without any of that.
 */
#include "worldmap/scenery/gmGlobalEvent.hpp"

#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/quests/gui_QuestPlank.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(gmGlobalEvent)
REGISTER(gmWallEvent)
REGISTER(gmLaserEvent)
REGISTER(gmLvovEvent)

// --- the course of every event ------------------------------------------------------------------------

void gmGlobalEvent::invoke() {
  auto& map = *gm_Main::self;
  map.resetScale();  // asked for first, carried out after the move
  map.GoToPosition(map.mapCoordinates(*object));
  activated = true;
  lockUnlockActions(true);
  // The play starts only on this signal, so `state` stays as it was while the map is still moving.
  map.onMapScaled.addOnce(this, &gmGlobalEvent::onMapScaled);
}

void gmGlobalEvent::onMapScaled(Component*) {
  // Leaves the signal, so that a later scaling doesn't start the event over from zero.
  gm_Main::self->onMapScaled.remove(this, &gmGlobalEvent::onMapScaled);
  particles->setActive(true);
  timecounter = 0;
  state = Playing;
  begin();
}

void gmGlobalEvent::frame() {
  if (state != Playing) return;
  timecounter += world().dt;
  // Capped because the last frame usually overshoots: with an event_time of 2 and a timecounter of
  // 2.03 the share is 1, not 1.015.
  play(std::min(timecounter / event_time, 1.f));
  if (timecounter < event_time) return;
  saved() = state = Finished;
  end();
  lockUnlockActions(false);
  quest_Event finished("eventFinished");
  finished.name = questName();
  tellQuests(finished);
  Saves::save();
}

void gmGlobalEvent::lockUnlockActions(bool locked) {
  zn_UIControl::self->TUTORIAL_BLOCK = locked;
  zn_UIControl::self->btnCloseGlobalMap->TUTORIAL_BLOCKED = locked;
  // Only the plank may be absent; the other controls and the map must exist whenever this is
  // called.
  if (gui_QuestPlank::self) gui_QuestPlank::self->TUTORIAL_BLOCKED = locked;
  gm_Main::self->TUTORIAL_SCROLL_BLOCK = locked;
  for (auto& zone : gm_Main::self->zones) zone->TUTORIAL_BLOCKED = locked;
}

// --- the wall -------------------------------------------------------------------------------------------

int& gmWallEvent::saved() const { return Saves::curSaves->event1; }

void gmWallEvent::initialize() {
  if (saved() != Finished) return;
  state = Finished;
  fall();
}

void gmWallEvent::begin() {
  SoundManager::playVictorGunExplode();
  fall();
}

void gmWallEvent::fall() {
  british_wall->setActive(false);
  rubble->setActive(true);
}

// --- the Black Lamp -------------------------------------------------------------------------------------

int& gmLaserEvent::saved() const { return Saves::curSaves->event2; }

void gmLaserEvent::initialize() {
  // Either event marks this one as over, but a broken lamp no longer burns: with event3 finished,
  // `state` is Finished and the particles are off.
  bool isBroken = Saves::curSaves->event3 >= Finished;
  if (saved() != Finished && !isBroken) return;
  state = Finished;
  particles->setActive(!isBroken);
}

int& gmLvovEvent::saved() const { return Saves::curSaves->event3; }

void gmLvovEvent::initialize() {
  if (saved() < Finished) return;
  state = Finished;
  // The last share alone gives the final picture, without the sound or the save of a played event.
  play(1);
}

void gmLvovEvent::begin() { SoundManager::playVictorGunExplode(); }

void gmLvovEvent::play(float share) {
  progress = share;
  // The two run against each other: at a share of 0.25 `progress` is 0.25 and the wasteland's is
  // 0.75.
  wasteland->progress = 1 - share;
  bool isHit = share > 0.1f;  // by then fire and smoke hide it
  wholelamp->setActive(!isHit);
  brokenlamp->setActive(isHit);
}

void gmLvovEvent::end() {
  gmGlobalEvent::end();
  // gmLaserEvent::end() leaves its particles burning, so they have to be put out from here.
  gm_Main::self->event_laser->deactivateEventResults();
}
