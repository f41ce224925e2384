#include "battle/views/tower/EyePulse.hpp"

#include "battle/rules/tower/mTower.hpp"
#include "battle/views/tower/vTower.hpp"
#include "shell/SpriteToAlpha.hpp"

REGISTER(ganim_EyeRedLens)
REGISTER(EyeElectro)

bool EyePulse::scaleTo(float scale, float speed) {
  float now = object->scale().x, step = speed * world().dt;
  now = now < scale ? std::min(now + step, scale) : std::max(now - step, scale);
  object->setScale({now, now});
  return now == scale;
}

// --- the lens ---------------------------------------------------------------------------------------

void ganim_EyeRedLens::play() {
  playing = true;
  beat = 0;
  object->setScale({2, 2});
}

void ganim_EyeRedLens::stop() {
  playing = false;
  object->setScale({2, 2});
}

void ganim_EyeRedLens::frame() {
  static constexpr float beats[] = {1, 2, 1.6f, 2};
  if (playing && scaleTo(beats[beat], 16)) beat = (beat + 1) % std::size(beats);
}

// --- the strike -------------------------------------------------------------------------------------

void EyeElectro::startAnimation() {
  inwork = true;
  state = Opening;
  wave_counter = 0;
  animator->play("eye_Electro");
}

void EyeElectro::stopAnimation() {
  inwork = false;
  object->setScale({scale_step_0, scale_step_0});
}

void EyeElectro::frame() {
  static constexpr float openingSpeed = 5, launchSpeed = 2;
  static constexpr int waves = 3;
  if (!inwork) return;
  float goal = state == Swelling ? scale_step_2 : scale_step_1;
  if (!scaleTo(goal, state == Opening ? openingSpeed : launchSpeed)) return;
  if (state == Opening) secondary_electro_alpha->show(-1);
  if (state != Swelling) {
    state = Swelling;
    return;
  }
  state = Shrinking;
  tower->model->createElectroWave();
  if (++wave_counter < waves) return;
  stopAnimation();
  tower->model->finishElectroWave();
  tower->closeEye();
}
