#include "battle/hud/gui_battleDamageNumber.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/stage/battleGuiCamera.hpp"

REGISTER(gui_battleDamageNumber)

void gui_battleDamageNumber::show(Kind kind, const std::string& words, vec3 world) {
  showOnInterface(kind, words, Main_Battle::self->uicontrol->toInterface(world));
}

void gui_battleDamageNumber::showOnInterface(Kind kind, const std::string& words, vec3 point) {
  auto& battle = *Main_Battle::self;
  auto number = battle.prefabs->createEffect("damageNumber")->get<gui_battleDamageNumber>();
  number->text->setText(words);
  number->text->tint = number->colors.at(size_t(kind));
  number->text->font = number->fonts.at(size_t(kind));
  number->object->setPos({point.x, point.y, 0});
  // As large on every screen.
  constexpr float height_ratio = 0.0326f, authoredHeight = 50;
  auto& camera = *battle.uicontrol->guicamera;
  float scale = camera.current_resolution.y / camera.camera_scale * height_ratio / authoredHeight;
  number->object->setScale({number->object->scale().x * scale, number->object->scale().y * scale});
  number->findRoom();
}

Rect gui_battleDamageNumber::room() const {
  vec3 at = object->pos();
  return {at.x - size_.x / 2, at.y - size_.y / 2, size_.x, size_.y};
}

/// All numbers rise at one speed, so those that begin apart stay apart. It takes the first free place around
/// its hit; in a hail of hits, that of the faintest others.
void gui_battleDamageNumber::findRoom() {
  static constexpr vec2 places[] = {{0, 0}, {0, 1}, {-1, 0.5f}, {1, 0.5f}, {0, 2}};  // in its own sizes
  static std::vector<Ref<gui_battleDamageNumber>> rising;
  std::erase_if(rising, [](auto& number) { return !number; });
  size_ = {(text->textSize().x + text->font * 0.4f) * object->scale().x,
           text->font * 0.9f * object->scale().y};
  const vec3 hit = object->pos();
  const Rect own = room();
  auto moveTo = [&](vec2 place) { object->setPos(hit + vec3{place.x * own.w, place.y * own.h, 0}); };
  auto touches = [&](auto& other) {
    Rect shared = room().within(other->room());
    return shared.w > 1 && shared.h > 1;
  };
  auto covered = [&](vec2 place) {
    moveTo(place);
    float sum = 0;
    for (auto& other : rising) sum += touches(other) ? other->text->tint.a : 0;
    return sum;
  };
  moveTo(*std::ranges::min_element(places, {}, covered));
  for (auto& other : rising)
    if (touches(other)) world().destroy(other->object);
  rising.push_back(this);
}

void gui_battleDamageNumber::frame() {
  if (GameControl_battle::self && !GameControl_battle::inGame()) {
    text->tint.a = 0;
    return;
  }
  text->tint.a -= world().dt;
  if (text->tint.a <= 0) return world().destroy(object);
  constexpr float speed = 150;  // units a second
  vec3 at = object->pos();
  object->setPos({at.x, at.y + speed * world().dt, at.z});
}
