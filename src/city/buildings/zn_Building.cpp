/*
 * Runs a building from its saved record. `initialize` finds the descriptor and the record by the
 * object's name and makes the first view; after that each frame reads the level again and hands
 * over to the kind's `showState`. View and yard take turns: a running work destroys the view and
 * puts up the yard, and once the yard is gone the frame makes a new view. Taps on view, icon or
 * yard meet in `onBuildingClick`, which passes them to the kind's `tapped`.
 */
#include "city/buildings/zn_Building.hpp"

#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "city/zn_Templates.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(zn_BuildingView)
REGISTER(zn_Building)
REGISTER(zn_Storage)
REGISTER(zn_BuildingYard)
REGISTER(zn_constructionSmoke)

// --- its view ---------------------------------------------------------------------------------------

void zn_Building::initialize() {
  // The flag is set before anything else is done, so a second call can't make a second view.
  if (std::exchange(initialized, true)) return;
  hideTimer();
  description = GameEnter::self->getBuildingDescriptionByName(object->name);
  // The look-up answers unknown names with another building's record.
  if (auto record = Saves::curSaves->getBuildingSaveByName(object->name); record->n == object->name)
    save = record;
  // Has to precede `createSprite`, which picks the view by level. Without a record the level keeps
  // its default of 1.
  if (auto record = levelRecord()) level = record->l;
  setUp();
  createSprite();
}

void zn_Building::initializeIcon() {
  if (!building_icon) return;
  building_icon->initialize(this);
  building_icon->onClick.add(this, &zn_Building::onBuildingClick);
  building_icon->hide();
}

void zn_Building::createSprite() {
  destroyView();
  auto& templates = *zn_Level::self->templates;
  view = templates.createBuildingView(*templates.looksOf(object->name).views, level, object)
             ->get<zn_BuildingView>();
  // `listenTo` expects the glow and the rays as children of the view, so a view without a box
  // needs neither.
  if (view->object->get<BoxCollider>()) listenTo(*view);
}

void zn_Building::destroyView() {
  if (view) world().destroy(view->object);
}

void zn_Building::frame() {
  if (!initialized) return;
  if (auto record = levelRecord()) {
    level = record->l;
    // A record whose `s` is 0 holds the view back. A view that is already there stays as it is,
    // even when the level has changed.
    if (!view && record->s != 0) createSprite();
  }
  if (deUpAnimation) fadeHighlight();
  showState();
}

// --- works ------------------------------------------------------------------------------------------

bool zn_Building::isLastLevel() const { return !description->getNextUpdate(level); }

bool zn_Building::isUpgradeAvailable() const {
  auto next = description->getNextUpdate(level);
  return next && next->isAvailable();
}

// An upgrade of 300 seconds begun at 1000 has 100 left at 1200 and -20 at 1320. The negative value
// is kept so that callers can tell a work that is due from no work at all.
std::optional<double> zn_Building::workTimeLeft() const {
  auto& work = Saves::curSaves->buildwork;
  auto upgrade = work && save && save->n == work->n ? description->getNextUpdate(save->l) : nullptr;
  if (!upgrade) return {};
  return double(upgrade->time) - (GameEnter::self->curdate - work->time);
}

void zn_Building::makeSmoke(int ofLevel) {
  auto& templates = *zn_Level::self->templates;
  if (auto* list = templates.looksOf(object->name).smoke) templates.createSmoke(*list, ofLevel, object);
}

void zn_Building::startConstruction() {
  // `showWork` may ask again while the work runs; a standing yard means that smoke and yard are
  // already made.
  if (building_yard) return;
  makeSmoke(level);
  building_yard = zn_Level::self->templates->createView(yardTemplate(), object)->get<zn_BuildingYard>();
  building_yard->initialize(this);
  destroyView();
}

void zn_Building::stopConstruction() {
  // The smoke is that of the level above: with `level` at 2 it is asked for 3.
  makeSmoke(level + 1);
  if (building_yard) world().destroy(building_yard->object);
}

// Kinds that call this must have both `infotext` and `building_icon`. As the work is read from the
// save, the first frame after loading puts up the yard of a work that was begun earlier.
bool zn_Building::showWork(bool saysReady) {
  auto left = workTimeLeft();
  if (!left) return false;
  showTimer(saysReady && *left <= 0 ? localized("stReady") : Utilities::formatTimestamp(*left));
  building_icon->hide();
  if (!building_yard) startConstruction();
  return true;
}

void zn_Building::showWorkOrUpgrade(bool saysReady, bool allowed) {
  if (showWork(saysReady)) return;
  hideTimer();
  building_icon->show(allowed && isUpgradeAvailable());
}

void zn_Building::showTimer(std::string text) {
  infotext->object->setActive(true);
  infotext->setText(std::move(text));
}

Object* zn_Building::plate() const {
  if (infotext) return infotext->object;
  return building_icon ? building_icon->object : nullptr;
}

void zn_Building::hideTimer() {
  if (infotext) infotext->object->setActive(false);
}

// --- the pointer ------------------------------------------------------------------------------------

void zn_Building::listenTo(zn_BuildingView& tappable) {
  tappable.onClick.add(this, &zn_Building::onBuildingClick);
  tappable.onMouseDown.add(this, &zn_Building::onDown);
  tappable.onMouseUp.add(this, &zn_Building::onUp);
  selecting_effect = tappable.object->child("selecting_effect")->get<Sprite>();
  selecting_effect_luch = tappable.object->child("selecting_effect_luch")->get<Sprite>();
  // Must be read before `restHighlight`, which sets the glow back to this value in both
  // directions.
  selecting_effect_basic_width = selecting_effect->object->scale().x;
  restHighlight(select_color);
}

void zn_Building::onBuildingClick(MouseInteractive*) {
  if (!zn_Level::self->TUTORIAL_MOVING_BLOCK) tapped();
}

void zn_Building::onDown(MouseInteractive*) {
  if (!selecting_effect) return;
  zn_GameControl::self->deselect(true);
  // A glow that is still fading has grown and lost alpha, so it is reset first. This comes before
  // the lights are switched on, because `restHighlight` switches them off.
  if (deUpAnimation) restHighlight(restingTint());
  for (auto& light : {selecting_effect, selecting_effect_luch}) light->object->setActive(true);
  zn_GameControl::self->selected = this;
}

void zn_Building::onUp(MouseInteractive*) { zn_GameControl::self->deselect(false); }

void zn_Building::deUp(bool noAnimation) {
  if (!selecting_effect) return;
  // Without animation the lights go out at once and keep their tint; otherwise `frame` carries on
  // the fade.
  if (noAnimation)
    restHighlight(selecting_effect->tint);
  else
    deUpAnimation = true;
}

void zn_Building::fadeHighlight() {
  if (!selecting_effect) return;
  // Frames of 0.05 seconds give steps of 0.15, so an alpha of 0.68 is used up in the fifth. The
  // glow grows by the same steps, the rays keep their size, and `restHighlight` then ends the
  // fade.
  float step = 3 * world().dt;
  selecting_effect_luch->tint.a -= step;
  selecting_effect->tint = selecting_effect_luch->tint;
  selecting_effect->object->setScale(selecting_effect->object->scale() + vec2{step, step});
  if (selecting_effect->tint.a <= 0) restHighlight(restingTint());
}

void zn_Building::restHighlight(color tint) {
  deUpAnimation = false;
  selecting_effect->object->setScale({selecting_effect_basic_width, selecting_effect_basic_width});
  for (auto& light : {selecting_effect, selecting_effect_luch}) {
    light->tint = tint;
    light->object->setActive(false);
  }
}

void zn_Building::tellTutorialOfTap() const { tellTutorial({"click_building", object->name}); }

void zn_Building::showBuildOrUpgradeWindow() {
  auto& screens = *zn_ScreensControl::self;
  // At level 1 a kind that starts as a plot gets the build window, while a plain storage gets the
  // upgrade window.
  level <= 1 && startsAsPlot() ? screens.showBuildWindow(this) : screens.showUpgradeBuilding(this);
}

void zn_Building::refuseToCollect(gui_BuildingIcon& icon, std::string_view counter) const {
  icon.showUnableToCollectTween();
  zn_UIControl::self->topplank->showColorTween(counter);
  SoundManager::playCantSelect();
}

void zn_Storage::tapped() {
  showBuildOrUpgradeWindow();
  SoundManager::playLaboratory();
}

// --- the yard ---------------------------------------------------------------------------------------

void zn_BuildingYard::initialize(zn_Building* master) {
  // Takes the place of `zn_Building::initialize` and shares its flag. The yard gets no record of
  // its own, so its frame skips level and view and goes on to the fade and `showState`; what it
  // needs to know of the work it asks `masterbuilding`.
  if (std::exchange(initialized, true)) return;
  masterbuilding = master;
  view = object->get<zn_BuildingView>();
  listenTo(*view);
  icon_free_construciton->initialize(this);
  icon_free_construciton->onClick.add(this, &zn_Building::onBuildingClick);
  icon_free_construciton->hide();
}

bool zn_BuildingYard::isFreeToFinish() const {
  auto left = masterbuilding->workTimeLeft();
  // With a limit of 60, a work with 60 seconds left is free to finish and one with 61 is not; at 0
  // it is due, and the offer ends.
  return left && *left > 0 && *left <= double(Constants::time_for_free_finish_construction);
}

void zn_BuildingYard::tapped() {
  if (!masterbuilding->workTimeLeft()) return;
  if (isFreeToFinish()) {
    // Moves the start of the work back: 40 seconds left become -960.
    Saves::curSaves->buildwork->time -= 1000;  // the next step of the clock completes it
    return;
  }
  auto upgrade = masterbuilding->description->getNextUpdate(masterbuilding->level);
  zn_UIControl::self->showSpeedUpToolTip(object->pos(), 0, upgrade->time);
}

// --- its dust ---------------------------------------------------------------------------------------

void zn_constructionSmoke::start() {
  for (auto& puff : animations) puff->play("smoke_const_cover");
}

void zn_constructionSmoke::frame() {
  // The first puff times the whole cloud. The list must not be empty, as `at` throws then.
  if (animations.at(0)->finished()) world().destroy(object);
}
