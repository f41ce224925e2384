/*
 * Fills a list with one cell for each gun name, stands the first gun in its place and lets a cell
 * dropped on gunplace replace it. A question window answers through YesNoResult, which either
 * drives the tank or fires the gun. Guns and tank are spawned only if their templates exist.
 */
#include "shell/debug/Stage.hpp"

#include "engine/anim/sprite_animator.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/common/gui_windYesNoBuyExit.hpp"

REGISTER(StageCell)
REGISTER(Stage)

// --- the list -----------------------------------------------------------------------------------------

void StageCell::dragStart() { raise(object, 100); }

void StageCell::dragRelease(Object* surface) {
  auto stage = object->getAbove<Stage>();
  // Testing surface first keeps a drop on nothing from matching a gunplace that isn't set.
  if (surface && stage && surface == stage->gunplace) stage->put(gun);
}

void Stage::created() {
  // The stage can be played without the scenes that bring the texts up.
  if (!LocalizationControl::self) texts_ = make<LocalizationControl>(texts);
}

void Stage::start() {
  for (auto& name : guns) {
    auto made = world().spawn(cell, cells->object)->get<StageCell>();
    made->gun = name;
    made->icon->set(name + "_icon");
    made->object->name = "cell_" + name;
  }
  cells->reposition();
  if (world().tmpl("enemy_Tank1")) world().spawn("enemy_Tank1", tankplace);
  // Throws if the list of guns is empty, so it needs at least one name.
  put(guns.at(0));
}

// --- the gun ------------------------------------------------------------------------------------------

void Stage::put(const std::string& gunName) {
  gun = gunName;
  world().destroy(standing_);
  if (world().tmpl("gun_" + gun)) standing_ = world().spawn("gun_" + gun, stand);
  play("idle");
}

void Stage::play(const std::string& clip) {
  auto barrel = standing_ ? standing_->below("anim") : nullptr;
  // Clips carry the gun's name, such as mc0_idle. Without a gun, a part called anim or an animator
  // on it, nothing is played.
  if (auto animator = barrel ? barrel->get<SpriteAnimator>() : nullptr) animator->play(gun + "_" + clip);
}

// --- the question -------------------------------------------------------------------------------------

void Stage::ask() {
  auto window = world().spawn("stagequestion", object)->getBelow<gui_windYesNoBuyExit>();
  window->windowType = gui_windYesNoBuyExit::Preferences;
  window->handler = {this, *this};
  window->initialize();
  window->show();
}

void Stage::YesNoResult(int result) {
  answer = result;
  if (result == 1)
    drive->playForward();
  else
    play("fire");
}
