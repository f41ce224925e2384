/*
 * Gives single buildings of the city their own answers to taps and their own sources of state. The
 * decor buildings take their level record from the industrial centre, which also removes the views
 * of its followers in destroyDecor. The fuel factory depends on the platform: on PC it follows the
 * centre and ignores taps, elsewhere it has its own record and can be tapped.
 */
#include "city/buildings/followers.hpp"

#include "city/zn_GameControl.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(zn_IndustrialZone)
REGISTER(zn_DecorBuilding)
REGISTER(zn_Armory)
REGISTER(zn_Carrier)
REGISTER(zn_Mansion)
REGISTER(zn_FuelFactory)
REGISTER(zn_DecorHightown)

// --- the industrial centre --------------------------------------------------------------------------

void zn_IndustrialZone::stopConstruction() {
  zn_ScreensControl::self->showCurtain(0, true, false, false);
  zn_Building::stopConstruction();
}

void zn_IndustrialZone::destroyDecor() {
  auto& city = *zn_GameControl::self;
  for (auto& decor : city.city_low_decors) decor->destroyView();
  // The mansion is converted because a braced list in a range loop needs a single element type.
  for (auto& follower : {city.road, city.armory, Ref<zn_Building>(city.mansion), city.carrier})
    follower->destroyView();
  // Only on PC does the factory share the centre's record, so only there does its view go with the
  // others.
  if (Utilities::isPC()) city.fuelfactory->destroyView();
}

void zn_IndustrialZone::tapped() {
  showBuildOrUpgradeWindow();
  SoundManager::playLaboratory();
}

// --- its followers ----------------------------------------------------------------------------------

Ptr<sav_Building> zn_DecorBuilding::levelRecord() const { return Saves::curSaves->industrial_center; }

void zn_DecorBuilding::initializeIcon() {
  building_icon->initialize(this);
  building_icon->show();
}

void zn_Armory::tapped() {
  tellTutorialOfTap();
  SoundManager::playArmory();
  zn_ScreensControl::self->showCarrierArmory();
}

void zn_Carrier::tapped() {
  // Returns before the tutorial hears of the tap, so a blocked tap doesn't count as a step in it.
  if (TUTORIAL_BLOCK) return;
  log("CALLING CARRIER");
  tellTutorialOfTap();
  zn_ScreensControl::self->showCarrierWindow(false);
}

void zn_Mansion::tapped() {
  // With this flag set the tap has no effect at all, not even a sound.
  if (Utilities::isZerarerVersion) return;
  log("Mansion");
  SoundManager::playMansion();
  zn_ScreensControl::self->showMansion(starttab);
}

void zn_DecorHightown::showState() {
  auto& profile = *Saves::curSaves;
  // Figures are only switched on here; for an absent one the object keeps the state it had.
  if (profile.victor->st != sav_Chr::Absent) hightown_victor->setActive(true);
  if (profile.elizabeth->st != sav_Chr::Absent) hightown_elizabeth->setActive(true);
  if (profile.vor->st != sav_Chr::Absent) hightown_vor->setActive(true);
}

// --- the fuel factory -------------------------------------------------------------------------------

Ptr<sav_Building> zn_FuelFactory::levelRecord() const {
  return Utilities::isPC() ? Saves::curSaves->industrial_center : save;
}

void zn_FuelFactory::createSprite() {
  zn_Building::createSprite();
  // Follows the base call, as it needs the view. With the collider off, the factory's picture
  // doesn't catch taps on PC.
  if (Utilities::isPC()) view->object->get<BoxCollider>()->setEnabled(false);
}

void zn_FuelFactory::showState() {
  if (Utilities::isMobile()) showWorkOrUpgrade(false);
}

void zn_FuelFactory::tapped() {
  if (Utilities::isPC()) return;
  // The view is needed only for the logged bounds; without one the tap still goes on to the
  // window.
  if (view) {
    Rect seen = view->object->get<BoxCollider>()->bounds();
    auto text = [](vec2 v) { return toText(v.x) + "," + toText(v.y); };
    log("Bounds of fuelfactory: " + text(seen.middle()) + " extends: " + text({seen.w / 2, seen.h / 2}) +
        " size " + text({seen.w, seen.h}));
  }
  // While work is still running, the tap opens no window from here.
  if (!workTimeLeft()) showBuildOrUpgradeWindow();
}
