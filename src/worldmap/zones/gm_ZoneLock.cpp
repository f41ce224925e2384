/*
 * Draws a closed zone's cover from one number, the fog's progress, so that fog, padlock and places
 * stay in step. show() and hide() set it at once, while hideZoneLock() only raises a flag and lets
 * frame() count it down through setProgress(). A tap on the padlock merely brings up the window
 * for opening the zone.
 */
#include "worldmap/zones/gm_ZoneLock.hpp"

#include "city/zn_Level.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/zones/gm_ZoneButton.hpp"

REGISTER(gm_ZoneLock)

void gm_ZoneLock::initialize() {
  onClick.addOnce(this, &gm_ZoneLock::clickOnLock);
  default_color = lock_sprite->tint;
}

void gm_ZoneLock::show() { setProgress(1); }
void gm_ZoneLock::hide() { setProgress(0); }

void gm_ZoneLock::hideZoneLock() {
  // Stops taps at once, while the padlock is still fading.
  object->get<BoxCollider>()->setEnabled(false);
  hiding = true;
  SoundManager::playMapExploring();
}

/// The padlock goes in the first half, and the zone's places come in the second.
void gm_ZoneLock::setProgress(float fog) {
  progress = zone_mesh->progress = std::max(fog, 0.f);
  // At 0.75 the padlock is half faded and the places are unseen; at 0.5 neither shows; at 0.25 the
  // places are half there.
  object->setAlpha(std::max(2 * progress - 1, 0.f));
  zone->places->setAlpha(std::max(1 - 2 * progress, 0.f));
  hiding = hiding && progress > 0;
  zone_mesh->object->setActive(progress > 0);
  object->setActive(progress > 0);
}

void gm_ZoneLock::frame() {
  constexpr float seconds = 2;
  if (hiding)
    setProgress(progress - world().dt / seconds);
  else
    MouseInteractiveColls::frame();
  // A level equal to the price is enough.
  lock_sprite->tint = PlayerInfo::self->level >= zone->levelprice ? green_color : default_color;
}

void gm_ZoneLock::clickOnLock(MouseInteractive*) {
  auto& city = *zn_Level::self;
  if (city.blocked_interactions() || city.TUTORIAL_MOVING_BLOCK || zone->TUTORIAL_BLOCKED ||
      zone->TUTORIAL_BLOCK_EXCEPT_TRAINS || zone->zoneNumber == gm_ZoneButton::theRim)
    return;
  SoundManager::playClick_1();
  zn_ScreensControl::self->showZoneOpen(zone);
}
