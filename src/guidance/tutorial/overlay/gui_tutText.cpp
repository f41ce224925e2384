#include "guidance/tutorial/overlay/gui_tutText.hpp"

#include "engine/draw/label.hpp"
#include "engine/ui/widgets.hpp"
#include "guidance/tutorial/overlay/gui_tutBlackCover.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_tutText)
REGISTER(gui_tutPopUp)

/// The nearest middle at which a box of this size lies wholly inside.
static vec2 keptInside(const Rect& room, vec2 middle, vec2 size) {
  auto along = [](float at, float from, float length, float half) {
    return std::max(from + half, std::min(at, from + length - half));
  };
  return {along(middle.x, room.x, room.w, size.x / 2), along(middle.y, room.y, room.h, size.y / 2)};
}

void gui_tutText::setCharacterImage(const std::string& character) {
  portrait->object->setActive(!character.empty());
  if (!character.empty()) portrait->set(character + "_large");
}

void gui_tutText::say(const std::string& character, const std::string& textid) {
  object->setActive(true);
  setCharacterImage(character);
  text->initialize(textid);
  scaletween->setProgress(0);
  scaletween->playForward();
}

void gui_tutText::placeToPosition(Object* target, const std::string& character, const std::string& textid,
                                  vec3 shift) {
  if (!gui_tutBlackCover::getCameraByLayer(target->layer)) return logError("error camera not found");
  target_ = target;
  shift_ = shift.xy();
  around_ = {};
  say(character, textid);
}

void gui_tutText::hide() {
  target_ = nullptr;
  object->setActive(false);
}

/// What there is to see beside the target: of a window its words, else those of the town, the map and the
/// interface, and the interface's buttons.
static std::vector<Rect> signsAround(const Object& target) {
  constexpr int windows = 10, overlays = 12;
  constexpr float plateEnd = 24;  // a name stands on one
  bool inWindow = target.layer == windows;
  auto isBeside = [&](const Object& sign) {
    return (sign.layer == windows) == inWindow && sign.layer < overlays && sign.activeInScene();
  };
  std::vector<Rect> signs;
  for (Object* root : world().roots()) {
    for (Label* word : root->all<Label>()) {
      if (word->text.empty() || !isBeside(*word->object)) continue;
      Rect seen = gui_tutBlackCover::placeOf(*word->object);
      signs.push_back({seen.x - plateEnd, seen.y, seen.w + 2 * plateEnd, seen.h});
    }
    if (inWindow) continue;
    for (Button* button : root->all<Button>())
      if (isBeside(*button->object)) signs.push_back(gui_tutBlackCover::placeOf(*button->object));
  }
  return signs;
}

static float shared(const Rect& a, const Rect& b) {
  Rect both = a.within(b);
  return both.w * both.h;
}

void gui_tutText::follow(const Rect& keepFree) {
  if (!target_) return hide();
  Rect target = gui_tutBlackCover::placeOf(*target_), room = gui_tutBlackCover::screen();
  auto old = std::exchange(around_, {target, keepFree});
  if (old == around_) return;
  auto boxAt = [&](vec2 at) { return Rect{at.x - extent.x / 2, at.y - extent.y / 2, extent.x, extent.y}; };
  vec2 now = object->pos().xy(), wished = target.middle() + shift_;
  bool isRead = scaletween->progress() == 1;
  if (isRead && keptInside(room, now, extent) == now && shared(boxAt(now), keepFree) == 0) return;

  auto signs = signsAround(*target_);
  if (isRead) {  // a train has come near, and drives on
    constexpr float frames = 600;
    vec2 way = (target.middle() - old.first.middle()) * frames;
    signs.push_back(keepFree.joined({keepFree.x + way.x, keepFree.y + way.y, keepFree.w, keepFree.h}));
  }
  // A sign that is covered is worth a long way, but the target is never covered for one.
  auto harm = [&](vec2 at) {
    float sum = 4 * (at - wished).length() + 100 * shared(boxAt(at), keepFree);
    for (auto& sign : signs) sum += shared(boxAt(at), sign);
    return sum;
  };
  constexpr float step = 50;
  vec2 best = keptInside(room, wished, extent);
  float least = harm(best);
  for (float x = room.x + extent.x / 2; x <= room.x + room.w - extent.x / 2; x += step)
    for (float y = room.y + extent.y / 2; y <= room.y + room.h - extent.y / 2; y += step)
      if (float here = harm({x, y}); here < least) {
        least = here;
        best = {x, y};
      }
  object->setPos({best.x, best.y, 0});
}

void gui_tutPopUp::placeToPosition(Object* target, const std::string& character, const std::string& textid,
                                   vec2 shift) {
  auto camera = gui_tutBlackCover::getCameraByLayer(target->layer);
  if (!camera) return logError("error camera not found");
  float scale = scaletween->to.x;
  vec2 at = keptInside(camera->view(), target->pos().xy() + shift, extent * scale);
  object->setPos({at.x, at.y, -1});

  vec2 toTarget = (target->pos().xy() - at) * (1 / scale);
  vec2 edge = keptInside({-extent.x / 2, -extent.y / 2, extent.x, extent.y}, toTarget, {40, 70});
  pointer->setLocalPos({edge.x, edge.y, 0});
  pointer->setAngle(std::atan2(toTarget.y - edge.y, toTarget.x - edge.x) / radians(1));
  say(character, textid);
}

void gui_tutPopUp::hide() {
  scaletween->finished.add(this, &gui_tutPopUp::onScaleTweenHide);
  scaletween->playReverse();
}
