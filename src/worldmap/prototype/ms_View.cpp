/*
 * Turns a pointer release over a view's own object into a call on its model or into an event.
 * Spawned views get their model from makeView, while a tile links itself to the one it carries.
 */
#include "worldmap/prototype/ms_View.hpp"

#include "engine/draw/camera.hpp"
#include "engine/platform/input.hpp"

REGISTER(ms_View)
REGISTER(ms_MapTileView)
REGISTER(ms_ButtonView)
REGISTER(ms_ZoneView)
REGISTER(ms_MissionView)

bool ms_View::wasTapped() const {
  if (!Input::up()) return false;
  auto hit = Physics::pick(Camera::of(0)->toWorld(Input::pointer()).xy(), 1);
  return hit && hit->object == object;
}

void ms_MapTileView::initialize(ms_MainScreenLevel* screen) {
  model = &tile_;
  // Comes before the model's initialize, which reads its name through this link.
  model->view = this;
  model->initialize(screen);
}

void ms_MapTileView::vUpdate() {
  if (wasTapped()) model->handleMouseButtonUp();
}

void ms_ButtonView::frame() {
  if (wasTapped()) onClick(this);
}

void ms_ZoneView::initialize(ms_MainScreenLevel*) {
  // The cast is to a reference, so a model of another kind throws instead of giving null.
  index = dynamic_cast<ms_ZoneModel&>(*model).index;
  // Other indexes keep the picture the sprite already has.
  if (index == 0 || index == 1) sprite->set(index == 1 ? "Lusitania" : "Baetica");
  closebtn->onClick.addOnce(this, &ms_ZoneView::closeWindow);
}

void ms_ZoneView::closeWindow(ms_ButtonView*) {
  model = nullptr;
  world().destroy(object);
}

void ms_MissionView::initialize(ms_MainScreenLevel*) {
  mission->set(dynamic_cast<ms_MissionMainModel*>(model.get()) ? "tw_red" : "tw_bronz");
}

void ms_MissionView::frame() {
  if (model && wasTapped()) model->handleMouseButtonUp();
}
