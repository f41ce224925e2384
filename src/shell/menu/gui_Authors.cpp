/*
 * Scrolls a panel of names upwards and ends when their lower edge reaches the top of the screen,
 * or on Escape or the back button. initialize must run before show, since it fixes the starting
 * place that hide returns to. show resets the speed, the delay and the flags, frame moves the
 * panel, and finishAuthors goes to the zone in battle or fades the credits out in the menu.
 */
#include "shell/menu/gui_Authors.hpp"

#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/stage/battleGuiCamera.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "engine/draw/camera.hpp"
#include "engine/platform/input.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"

REGISTER(gui_Authors)

/// What the player sees of the credits' layer.
Rect gui_Authors::screen() const {
  if (auto hud = battleAuthors ? world().first<battleGuiCamera>() : nullptr) return hud->current_rectangle;
  auto camera = Camera::of(object->layer);
  return camera ? camera->view() : Rect{};
}

void gui_Authors::initialize() {
  if (std::exchange(initialized_, true)) return;
  start_authors_pos_ = panel_titres->localPos();
  // In the menu the names start 100 units under the lower edge of the view: a height of 600 gives
  // y = -400. In battle show places them, at the lower edge itself.
  if (battleAuthors)
    finish_game_text->initialize("stFinishGame");
  else
    start_authors_pos_ = {start_authors_pos_.x, -screen().h / 2 - 100, 0};
  if (finish_game_text) finish_game_text->object->setActive(battleAuthors);
  panel_titres->setLocalPos(start_authors_pos_);
  setBigButtonLook(*button_back_button, "s2");
}

void gui_Authors::show(float wait) {
  // The interface's camera follows the battlefield's to the sides, but is not lifted with it.
  auto hud = battleAuthors ? world().first<battleGuiCamera>() : nullptr;
  object->setPos(hud ? vec3{battleMainCamera::self->anchorpos.x, hud->object->pos().y, 0} : vec3{});
  tweenalpha_back->playForward();
  tweenalpha_word->playForward();
  speed_ = 100;
  delay = wait;
  started_animation = wait == 0;
  inhiding = false;

  Rect visible = screen();
  top_border_ = visible.h / 2;
  if (battleAuthors) panel_titres->setPos({panel_titres->pos().x, -top_border_, 0});
  button_back_transform->setLocalPos(
      {visible.w / 2 - 5, 5 - top_border_, button_back_transform->localPos().z});
  if (finish_game_text) finish_game_text->object->setPos(object->pos());
}

void gui_Authors::frame() {
  if (delay > 0) {
    delay -= world().dt;
    started_animation = delay <= 0;
  }
  if (!started_animation) return;
  if (Input::take(KeyEscape)) return finishAuthors();

  vec3 at = panel_titres->localPos();
  at.y += speed_ * world().dt;
  panel_titres->setLocalPos(at);
  // How far the names reach below the panel's origin, so at.y - height is their lower edge. With
  // the border at 300 and a height of 700, the credits end at y = 1000.
  float height = panel_titres->pos().y - boundsBelow(panel_titres).y;
  if (at.y - height >= top_border_) finishAuthors();
}

void gui_Authors::finishAuthors() {
  // Lets the first call through and drops the rest until show clears the flag; frame and the
  // button may both ask to finish.
  if (std::exchange(inhiding, true)) return;
  if (battleAuthors)
    Main_Battle::self->screenscontrol->gotoZone();
  else
    hide();
}

void gui_Authors::hide() {
  panel_titres->setLocalPos(start_authors_pos_);
  started_animation = false;
  tweenalpha_back->playReverse();
  tweenalpha_word->playReverse();
  tweenalpha_back->finished.add(this, &gui_Authors::onFinishAlphaTween);
}

void gui_Authors::onFinishAlphaTween() {
  tweenalpha_back->finished.remove(this, &gui_Authors::onFinishAlphaTween);
  // Moved out of view only now, since the fade would otherwise not be seen. The object stays
  // active, and show brings it back.
  object->setPos({-40000, 50000, 0});
}
