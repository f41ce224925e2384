/*
 * Ties a saved factory to a mission point of its zone, and draws it and answers taps on the map.
 * initilizeFromSave sets the record, the descriptions and the handlers; after that frame() picks
 * the picture, fades the highlight and moves the sign. Whether the factory is conquered is asked
 * of the mission point each time, and decides both its look and what a tap opens. The plank above
 * it shows the item, and follows a switch of the interface unless it is bouncing.
 */
#include "worldmap/zones/gm_Factory.hpp"

#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Plant.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/missions/gm_ZoneMissionPoint.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"
#include "worldmap/trains/views/gm_characterIcon.hpp"

REGISTER(gm_Factory)
REGISTER(gm_FactoryAdditionalInfo)

// --- the factory ------------------------------------------------------------------------------------

void gm_Factory::initialize(int zoneNumber) {
  if (std::exchange(initialized, true)) return;
  auto& data = *GameEnter::self;
  zone = zoneNumber;
  description = data.getPlantDescriptionByName(plant_name);
  item = data.getItemByName(description->det_name);
  baseItem = data.getItemByName(description->base_det_name);
  time_for_work = description->work_time;
  // The point may be missing; the factory then counts as not conquered, and frame() leaves the
  // sign alone.
  if ((factory_mission = gm_Main::getZoneFromId(zone)->getRandomPointFromId(random_point_id))) {
    factory_mission->factory = this;
    factory_mission->SetSpriteStatus(true);
  }
  // The resting look has to be stored before deselect(true), which writes these values back.
  base_select_scale = selecting_effect->object->scale();
  select_color = selecting_effect->tint;
  select_luch_color = selecting_effect_luch->tint;
  deselect(true);
  if (additional_info_plank) additional_info_plank->initialize(this);
}

void gm_Factory::initilizeFromSave(const Ptr<sav_GMFactory>& record) {
  // Set before initialize, which takes its zone from the record.
  save = record;
  initialize(save->idz);
  onClick.addOnce(this, &gm_Factory::onTapMission);
  onMouseDown.addOnce(this, &gm_Factory::onDownFactory);
  onMouseUp.addOnce(this, &gm_Factory::onUpFactory);
  // Leaving the factory with the pointer counts as letting go, or the highlight would stay on.
  onMouseOut.addOnce(this, &gm_Factory::onUpFactory);
  const std::string owner = save->own.value_or("");
  plant_label->object->name = plant_name;
  owner_label->object->name = owner;
  // The title is for a foreign owner: hidden when there is none and when it is "player".
  owner_title->setActive(!owner.empty() && owner != "player");
}

bool gm_Factory::isConquered() const { return factory_mission && factory_mission->isReadyForRandomMission(); }

// Never negative, even if the saved time lies ahead of the clock.
double gm_Factory::secondsAtWork() const { return std::max(GameEnter::self->curdate - save->t, 0.0); }

void gm_Factory::onTapMission(MouseInteractive*) {
  auto& city = *zn_Level::self;
  if (TUTORIAL_BLOCK || city.TUTORIAL_MOVING_BLOCK || gm_Main::getZoneFromId(zone)->TUTORIAL_BLOCKED ||
      city.blocked_interactions())
    return;
  hideCityTooltips();
  // The quest that opens the factories asks to free the first one.
  bool isToBeFreed = isConquered() && QuestControl::self->isQuestActive("z2q1");
  // Closed factories answer with a hint at the quest, except a conquered one while that quest
  // runs. Only past this test does a tap lead to the raid or to the factory's window.
  if (!isToBeFreed && !Saves::curSaves->areFactoriesOpened()) {
    auto& ui = *zn_UIControl::self;
    ui.showCharacterTooltipWithParameter(object->pos(), ui.panel_globalmap, "msg_navFactoryQuest",
                                         {localized("z2q1_title")});
  } else if (isConquered()) {
    factory_mission->button->onMissionClicked();
  } else {
    tellTutorial({.type = "btn_factory", .zone = zone, .count = random_point_id});
    zn_ScreensControl::self->showFactoryWindow(this);
  }
}

void gm_Factory::frame() {
  MouseInteractiveColls::frame();
  // Stands before the return below, so a fade also finishes while the map is off screen.
  if (deselect_animation) fadeHighlight();
  if (!save || !gm_Main::self->onScreen) return;
  // The sprite is set only when it differs from the wanted one.
  if (auto& look = isConquered() ? sprite_occupied : sprite_free; sprite->sprite != look) sprite->set(look);
  if (additional_info_plank) followInfoToggle();
  if (factory_mission) makeRoomForTravellers();
}

bool gm_Factory::hasTravellerBeforeSign() const {
  constexpr vec2 reach{230, 110};
  auto& map = *gm_Main::self;
  // Uses `factory_mission` unchecked; frame() makes sure of it. Distances are taken in map
  // coordinates, so 200 across and 100 up is near enough, 240 across is not.
  return factory_mission->isTargetedForRandomMission() &&
         std::ranges::any_of(map.trainpool->active_trains, [&](auto& train) {
           auto way = map.mapCoordinates(*train->character->object) - map.mapCoordinates(*object);
           return std::abs(way.x) < reach.x && std::abs(way.y) < reach.y;
         });
}

/// The sign of the next raid, and the plank above it, rise over a marker, such as that of an ordered part.
void gm_Factory::makeRoomForTravellers() {
  constexpr float markersHeight = 107, haste = 8;  // a second
  // What is still to go, negative on the way down. `lift_` holds what has been added so far.
  float missing = (hasTravellerBeforeSign() ? markersHeight : 0) - lift_;
  if (std::abs(missing) < 0.1f) return;
  // Covers a share of the rest, so it slows down near the end: at 0.05 s a frame the share is 0.4,
  // and 107 gives 42.8, then 25.7. The limit of 1 keeps a long frame from overshooting.
  float step = missing * std::min(haste * world().dt, 1.f);
  lift_ += step;
  Object* sign = factory_mission->button->infotext->object->parent();
  // Both are moved by the same step rather than set to a height, so each keeps its own base
  // position.
  for (auto* thing : {sign, additional_info_plank ? additional_info_plank->object : nullptr})
    if (thing) thing->setLocalPos(thing->localPos() + vec3{0, step});
}

void gm_Factory::followInfoToggle() {
  auto& plank = *additional_info_plank;
  if (zn_UIControl::self && zn_UIControl::self->GM_ADDITIONAL_SHOW)
    plank.show();
  else if (!plank.scaling_effect)
    plank.hide();
}

// Works without the interface's switch: the bounce shows the plank, and followInfoToggle won't
// hide it before the bounce is over.
void gm_Factory::showAdditionalScaleEffect() {
  if (additional_info_plank) additional_info_plank->showScaleEffect();
}

// --- its highlight ----------------------------------------------------------------------------------

void gm_Factory::onDownFactory(MouseInteractive*) {
  log("OnFactoryDown ");
  // Ends a fade that may still run and restores colours and size, so each press starts from the
  // full highlight.
  deselect(true);
  selecting_effect->object->setActive(true);
}

void gm_Factory::deselect(bool noAnimation) {
  // With animation it just sets the flag, and frame() does the fading. A highlight that isn't
  // active has nothing to fade and is reset at once.
  deselect_animation = !noAnimation && selecting_effect->object->active();
  if (deselect_animation) return;
  selecting_effect->tint = select_color;
  selecting_effect_luch->tint = select_luch_color;
  selecting_effect->object->setScale(base_select_scale);
  selecting_effect->object->setActive(false);
}

void gm_Factory::fadeHighlight() {
  float step = 3 * world().dt;
  // The alpha of `selecting_effect_luch` leads and the other takes over its whole tint. At 3 a
  // second, a full alpha of 1 is gone in a third of a second while the scale grows by about 1.
  selecting_effect_luch->tint.a -= step;
  selecting_effect->tint = selecting_effect_luch->tint;
  selecting_effect->object->setScale(selecting_effect->object->scale() + vec2{step, step});
  // Puts the stored look back and switches the highlight off, which also ends the calls from
  // frame().
  if (selecting_effect->tint.a <= 0) deselect(true);
}

// --- the plank --------------------------------------------------------------------------------------

void gm_FactoryAdditionalInfo::initialize(gm_Factory* owner) {
  factory = owner;
  icon->set(factory->item->sprite);
  object->setAlpha(tween->from);
  // Off until setShown(true), so an invisible plank takes no taps.
  object->get<BoxCollider>()->setEnabled(false);
  scaletween->finished.add(this, &gm_FactoryAdditionalInfo::onScaleTween);
  onClick.addOnce(this, &gm_FactoryAdditionalInfo::onTap);
}

void gm_FactoryAdditionalInfo::setShown(bool wanted) {
  // followInfoToggle calls this in every frame; without the test the tween would be restarted each
  // time.
  if (std::exchange(wanted_, wanted) == wanted) return;
  wanted ? tween->playForward() : tween->playReverse();
  object->get<BoxCollider>()->setEnabled(wanted);
}

void gm_FactoryAdditionalInfo::showScaleEffect() {
  show();
  // Must be set for the whole bounce, as it is what holds followInfoToggle back.
  scaling_effect = true;
  scale_bounce_count = 0;
  scaletween->playForward();
}

void gm_FactoryAdditionalInfo::onScaleTween() {
  constexpr int bounces = 3;
  // Called at both ends of the tween: at 1 it turns back, and at the lower end one bounce is
  // counted. After the third the effect is over.
  if (scaletween->progress() == 1) return scaletween->playReverse();
  if (++scale_bounce_count < bounces) return scaletween->playForward();
  scaling_effect = false;
  // A factory without a record never reaches followInfoToggle, so the plank has to be hidden here;
  // the others leave it to the switch.
  if (!factory || !factory->save) hide();
}

void gm_FactoryAdditionalInfo::frame() {
  // While hidden, even the base class's mouse handling is skipped.
  if (!wanted_) return;
  MouseInteractiveColls::frame();
  if (!factory->save) return;
  // Conquered goes before working, so a factory that is both shows `color_occupied`.
  ring->tint = factory->isConquered() ? color_occupied
               : factory->isWorking() ? color_production
                                      : color_normal;
}

void gm_FactoryAdditionalInfo::onTap(MouseInteractive*) {
  if (zn_Level::self->blocked_interactions()) return;
  auto& ui = *zn_UIControl::self;
  ui.showSpecDetailTooltip(object->pos(), ui.panel_globalmap, factory->item->name);
}
