/*
 * Fills in a tooltip's texts and pictures, finds a place where it fits and pops it up. The show
 * methods prepare the content first and then reach `popUpAt`, which fits the back, places the
 * object and starts the tween; the back comes first because the placing measures it. A pinned
 * tooltip then follows its ground until `close` switches it off or destroys it.
 */
#include "windows/interface/tooltips/gui_ToolTip.hpp"

#include "city/zn_Level.hpp"
#include "city/zn_Templates.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(gui_ToolTip)
REGISTER(gui_ToolTipCharacter)
REGISTER(gui_ToolTipTech)
REGISTER(gui_ToolTipFactory)
REGISTER(gui_ToolTipSpecItem)

// --- what it says ---------------------------------------------------------------------------------------

void gui_ToolTip::showToolTip(vec3 point, const std::string& textid, Panel* panel) {
  bounds_panel = panel;
  if (loc_maintext) loc_maintext->initialize(textid);
  popUpAt(point);
}

void gui_ToolTip::showToolTipWithParameter(vec3 point, const std::string& textid, Panel* panel,
                                           std::vector<std::string> parameters) {
  // The variables go in before the text is initialized with its id. The qualified call below runs
  // this class's own version, whatever a derived class overrides.
  if (loc_maintext) loc_maintext->setVars(std::move(parameters));
  gui_ToolTip::showToolTip(point, textid, panel);
}

void gui_ToolTip::showToolTip(vec3 point, const std::string& plain) {
  if (text) text->setText(plain);
  popUpAt(point);
}

void gui_ToolTipTech::showToolTip(vec3 point, const std::string& textid, Panel* panel,
                                  const std::string& titleid) {
  title->initialize(titleid);
  showToolTip(point, textid, panel);
}

void gui_ToolTipFactory::showFactoryToolTip(vec3 point, Panel* panel, const std::string& sprite) {
  detail_sprite->set(sprite);
  showToolTip(point, "", panel);
}

void gui_ToolTipSpecItem::showDetailSpecTooltip(vec3 point, const std::string& name,
                                                const std::string& description, Panel* panel, int cannonid,
                                                bool opened) {
  descrtext->setText(description);
  if (auto turret = zn_Level::self->templates->createCarrTurret(cannonid, turret_container)) {
    constexpr float widest = 115;
    auto picture = turret->getBelow<Sprite>();
    // Only a picture wider than 115 is refitted; a narrower one keeps its size.
    if (picture->extent().x > widest) picture->fitInto({widest, 0});
    picture->depth = 300;
    turret->setLocalPos({0, 0, -1});
    if (!opened) picture->tint = {0, 0, 0, 0.4f};
  }
  showToolTip(point, name, panel);
}

// --- where it stands ------------------------------------------------------------------------------------

/// The column is centred on the back, which never gets lower than it was authored.
void gui_ToolTip::fitBack() {
  constexpr float gap = 10;
  if (column.empty()) return;
  // Starting one gap below zero leaves gaps only between labels: heights of 30 and 20 give -10 +
  // 40 + 30 = 60.
  float height = -gap;
  for (auto& label : column) height += label->textSize().y + gap;
  // With the default padding of 28, a column of 60 asks for a back of 116; one that is taller
  // already stays as it is.
  back->size.y = std::max(back->size.y, height + 2 * padding.y);
  float top = back->object->localPos().y + height / 2;
  for (auto& label : column) {
    float own = label->textSize().y;
    // Labels are placed by their middle: for a back at 0 and a column of 60, heights of 30 and 20
    // land at 15 and -20.
    label->object->setLocalPos({label->object->localPos().x, top - own / 2});
    top -= own + gap;
  }
}

/// What a part would cover with the tooltip at this point and popped up whole.
Rect gui_ToolTip::boxAt(vec3 point, const Visual& part) const {
  // The scale is the parent's and not the object's own, so a tooltip still growing is measured at
  // full size.
  const Affine& around = object->parent()->world();
  Rect box = part.box();
  vec3 place = part.object->localPos();
  return {point.x + (place.x + box.x) * around.a, point.y + (place.y + box.y) * around.d, box.w * around.a,
          box.h * around.d};
}

vec3 gui_ToolTip::locate(vec3 point) const {
  constexpr float margin = 70, marginBelow = 20;
  // Without a panel, a back or a window of the panel, only the camera's bounds apply.
  if (auto area = bounds_panel && back ? bounds_panel->window() : std::nullopt) {
    Rect box = boxAt(point, *back);
    // An overhanging side moves the point inward by the overhang and a margin: a box that begins
    // at 40 in an area that begins at 100 moves right by 60 + 70 = 130.
    if (float over = area->x - box.x; over > 0) point.x += over + margin;
    if (float over = box.x + box.w - (area->x + area->w); over > 0) point.x -= over + margin;
    if (float over = box.y + box.h - (area->y + area->h); over > 0) point.y -= over + margin;
    if (float over = area->y - box.y; over > 0) point.y += over + marginBelow;
  }
  return locateToCamBounds(point);
}

vec3 gui_ToolTip::locateToCamBounds(vec3 point) const {
  constexpr float margin = 20;
  auto camera = boundsback ? Camera::of(boundsback->object->layer) : nullptr;
  if (!camera) return point;
  Rect view = camera->view(), box = boxAt(point, *boundsback);
  // Unlike in `locate`, a box that just touches the edge is moved as well, by the margin alone.
  if (float over = view.x - box.x; over >= 0) point.x += over + margin;
  if (float over = box.x + box.w - (view.x + view.w); over >= 0) point.x -= over + margin;
  if (float over = box.y + box.h - (view.y + view.h); over >= 0) point.y -= over + margin;
  if (float over = view.y - box.y; over >= 0) point.y += over + margin;
  return point;
}

void gui_ToolTip::debugLocalCenter() const {
  Rect box = boxAt(object->pos(), *boundsback);
  log("centre " + toText(box.x + box.w / 2) + " " + toText(box.y + box.h / 2) + " size " + toText(box.w) +
      " " + toText(box.h) + " edges l:" + toText(box.x) + " r:" + toText(box.x + box.w) +
      " t:" + toText(box.y + box.h) + " b:" + toText(box.y));
}

void gui_ToolTip::popUpAt(vec3 point) {
  fitBack();
  object->setPos(locate(point));
  show();
}

// Reads the object's present position, so the tooltip has to be placed before it is pinned.
void gui_ToolTip::pinTo(Object* ground) { pin_ = Pin(ground, object->pos(), object->layer); }

void gui_ToolTip::lateFrame() {
  if (pin_) object->setPos(pin_.on(object->layer));
}

// --- coming and going -----------------------------------------------------------------------------------

void gui_ToolTip::show() {
  object->setActive(true);
  scaletween->finished.add(this, &gui_ToolTip::onShow);
  scaletween->playForward();
  shown = true;
}

void gui_ToolTip::onShow() {
  // The handler takes itself off, so a later end of the tween reports an opening only if `show`
  // has added it again.
  scaletween->finished.remove(this, &gui_ToolTip::onShow);
  zn_UIControl::self->callToolTipOpenEvent(this);
}

// A tutorial holds the tooltip against `hide` but not against `close`.
void gui_ToolTip::hide() {
  if (!TUTORIAL_CLOSE) close();
}

void gui_ToolTip::close() {
  shown = false;
  if (deleteOnHide) {
    // It leaves the shared list before it is destroyed, so the list keeps no entry for it.
    std::erase(zn_UIControl::self->tooltips, this);
    return deleteOnFinish();
  }
  // Rewound so that the next `show` plays from the beginning.
  scaletween->setProgress(0);
  object->setActive(false);
}

void gui_ToolTip::deleteOnFinish() { world().destroy(object); }
