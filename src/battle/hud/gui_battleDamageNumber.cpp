/*
 * Spawns short-lived numbers that drift upward and fade out. Both static calls end in the same
 * code: it builds the number from a prefab and picks colour and font by using the kind as an
 * index. From then on the number runs itself, frame by frame, until its alpha is spent and it
 * destroys its own object.
 */
#include "battle/hud/gui_battleDamageNumber.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/stage/battleGuiCamera.hpp"

REGISTER(gui_battleDamageNumber)

void gui_battleDamageNumber::show(Kind kind, const std::string& amount, vec3 world) {
  showOnInterface(kind, amount, Main_Battle::self->uicontrol->toInterface(world));
}

void gui_battleDamageNumber::showOnInterface(Kind kind, const std::string& amount, vec3 point) {
  auto& battle = *Main_Battle::self;
  auto number = battle.prefabs->createEffect("damageNumber")->get<gui_battleDamageNumber>();
  number->text->setText(amount);
  number->text->tint = number->colors.at(size_t(kind));
  number->text->font = number->fonts.at(size_t(kind));
  number->object->setPos({point.x, point.y, 0});
  // As large on every screen.
  constexpr float height_ratio = 0.0326f, authoredHeight = 50;
  auto& camera = *battle.uicontrol->guicamera;
  // A view 1000 units high gives 1000 * 0.0326 / 50 = 0.652, so a number authored 50 high stands
  // 32.6 high.
  float scale = camera.current_resolution.y / camera.camera_scale * height_ratio / authoredHeight;
  number->object->setScale({number->object->scale().x * scale, number->object->scale().y * scale});
}

void gui_battleDamageNumber::frame() {
  // Outside play it only turns transparent; the next frame in play finds no alpha left and removes
  // it.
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
