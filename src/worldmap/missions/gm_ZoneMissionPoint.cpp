/*
 * Shows a mission point as a tower with its region, countdown and glow, and opens the briefing
 * when it is tapped. The tower goes from Grounded through Growing to Grown; LevelManager starts
 * these steps, and the frame ends the growing. In return the frame asks LevelManager whether a
 * countdown or a pulse is due. A factory can switch the tower off, which overrides whatever the
 * other calls want to show.
 */
#include "worldmap/missions/gm_ZoneMissionPoint.hpp"

#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(gm_ZoneMissionPoint)

void gm_ZoneMissionPoint::initialize() {
  // A second call must not add the handlers again, or one tap would be answered twice.
  if (std::exchange(initialized, true)) return;
  zone = object->getAbove<gm_ZoneButton>();
  onClick.add(this, &gm_ZoneMissionPoint::onMissionClicked);
  onMouseDown.add(this, &gm_ZoneMissionPoint::onDown);
  onMouseUp.add(this, &gm_ZoneMissionPoint::onOut);
  onMouseOut.add(this, &gm_ZoneMissionPoint::onOut);
}

// --- looks ------------------------------------------------------------------------------------------

void gm_ZoneMissionPoint::showTower(const char* clip, bool visible, bool glowing) {
  // The factory's flag is applied here, so callers can ask for a visible tower without checking
  // it.
  visible = visible && !deactivated_by_factory;
  // When hidden, the clip isn't used, which is why hide may pass null.
  anim->play(visible ? clip : "towerIdleNulled");
  anim->setEnabled(visible);
  sprite->setEnabled(visible);
  // Without its collider a hidden tower can't catch the pointer.
  object->get<BoxCollider>()->setEnabled(visible);
  tower_under_effect->object->setActive(visible && glowing);
}

void gm_ZoneMissionPoint::showRegion(const std::string* picture, bool arrows) {
  // Points without a region picture skip all of this, the arrows and the text included.
  if (!n_region) return;
  n_region->object->setActive(picture);
  if (picture) n_region->set(*picture);
  for (auto& arrow : attack_arrow) arrow->setActive(arrows);
  infotext->object->parent()->setActive(arrows);
}

void gm_ZoneMissionPoint::showAnim() {
  if (showstate != Grounded) return;
  // A switched-off tower has its animation disabled, so the end of the clip might not come. It
  // counts as grown at once.
  showstate = deactivated_by_factory ? Grown : Growing;
  showTower("towerGrow", true, false);
}

void gm_ZoneMissionPoint::showImmediately() {
  showstate = Grown;
  showTower("towerIdle", true, true);
  setRegionAttacked();
}

void gm_ZoneMissionPoint::setStatusFinished() {
  showstate = Grown;
  if (!finished_sprite.empty()) sprite->set(finished_sprite);
  showTower("towerIdleFinished", true, true);
}

void gm_ZoneMissionPoint::hide() {
  showstate = Grounded;
  showTower(nullptr, false, false);
  showRegion(nullptr, false);
}

void gm_ZoneMissionPoint::SetSpriteStatus(bool deactivated) {
  // Must be set before showTower below, which reads it to decide whether the tower is seen.
  deactivated_by_factory = deactivated;
  if (deactivated) {
    showstate = Grounded;
    infotext->object->parent()->setLocalPos({0, sign_at_factory});
  }
  showTower("towerIdle", true, true);
}

void gm_ZoneMissionPoint::setRegionToAttack() { showRegion(&material_to_attack, true); }
void gm_ZoneMissionPoint::setRegionAttacked() { showRegion(&material_attacked, false); }

void gm_ZoneMissionPoint::setRandomStatusToAttack() {
  setRegionToAttack();
  showCountdown();
}

void gm_ZoneMissionPoint::setRandomStatusAttacked() {
  setRegionAttacked();
  showAnim();
}

void gm_ZoneMissionPoint::showCountdown() {
  // Time left until the next raids, not below zero: 3600 seconds between them and 1000 gone leave
  // 2600.
  double left =
      std::max(zone->timeBetweenGenerations - (GameEnter::self->curdate - Saves::curSaves->lrg), 0.0);
  // Runs in each frame on the map, but the text is made anew only when the whole second changes.
  if (std::exchange(secondsShown_, int(left)) == int(left)) return;
  infotext->say("gmCultAttack", {Utilities::formatTimestamp(left, true)});
}

void gm_ZoneMissionPoint::frame() {
  if (showstate != Grounded) MouseInteractiveColls::frame();
  // Stands before the screen test, so a tower finishes growing while another screen is open.
  if (isGrowing() && anim->time() >= anim->current().length) {
    showstate = Grown;
    showTower("towerIdle", true, true);
  }
  if (!gm_Main::self->onScreen) return;
  pulse();
  if (leveldesc->isTargetedForRandomMission()) showCountdown();
}

void gm_ZoneMissionPoint::pulse() {
  // The old value shows whether the pulse has just stopped. The glow is then reset once and left
  // alone afterwards, so a pressed tower keeps its size.
  bool wasActing = std::exchange(tower_effect_acting, !onMouseDownOn && leveldesc->isWaitingToBeWon());
  if (!tower_effect_acting) {
    if (wasActing) scaleGlow(1);
    return;
  }
  float scale = tower_under_effect->object->scale().x + step * world().dt;
  // Only the limit ahead is tested. After passing the upper limit the step is negative and the
  // lower limit counts, so the glow doesn't get stuck flipping at the edge.
  if (step > 0 ? scale >= max_scale : scale <= min_scale) step = -step;
  scaleGlow(scale);
}

// --- the pointer ------------------------------------------------------------------------------------

bool gm_ZoneMissionPoint::refusesPress() const { return TUTORIAL_BLOCKED || zone->TUTORIAL_BLOCKED; }

// Stricter than refusesPress: a tower may swell under the finger and still not open.
bool gm_ZoneMissionPoint::refusesTap() const {
  auto& city = *zn_Level::self;
  return refusesPress() || zone->TUTORIAL_BLOCKED_EXCEPT_LOCK || zone->TUTORIAL_BLOCK_EXCEPT_TRAINS ||
         city.blocked_interactions() || city.TUTORIAL_MOVING_BLOCK;
}

void gm_ZoneMissionPoint::onDown(MouseInteractive*) {
  if (refusesPress()) return;
  onMouseDownOn = true;
  // Otherwise the next pulse would take this for a pulse that has just stopped and set the glow
  // back to 1.
  tower_effect_acting = false;
  scaleGlow(1.5f);
}

void gm_ZoneMissionPoint::onOut(MouseInteractive*) {
  // Release and leaving both end here, and the exchange makes the second of them do nothing.
  if (std::exchange(onMouseDownOn, false)) scaleGlow(1);
}

void gm_ZoneMissionPoint::onMissionClicked(MouseInteractive*) {
  if (refusesTap()) return;
  hideCityTooltips();
  auto& point = *leveldesc;
  // A raid opens once it has waves, not while its countdown runs. A story point opens once it is
  // shown, won or not.
  if (point.isRandom() ? !point.isReadyForRandomMission() : point.isStoryHidden()) return;
  tellTutorial({.type = point.isRandom() ? "btn_missionrandom" : "btn_missionbattle",
                .zone = point.zoneid,
                .count = point.levelId});
  log("LoadMissionWindow " + toText(point.levelId));
  SoundManager::playClick_3();
  gm_Main::self->gotoCarrier(object->pos() + gm_Main::aboveAPoint, false);
  gm_Main::self->rememberView();  // the player comes back here from the battle
  zn_ScreensControl::self->showBriefieng(&point);
}
