#include "battle/views/tower/EyeElectroMain.hpp"

#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/tower/vTower.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(EyeElectroMain)

static constexpr float launchTimes[] = {1.1f, 1.8f, 2.45f};
static constexpr int waves = int(std::size(launchTimes));

void EyeElectroMain::prepareEffect() {
  // The strike before this one may still be under way.
  while (inwork && shakecount < waves) launchWave();
  stop();
  discharge = Main_Battle::self->prefabs->createView("electrowave");
  if (discharge) discharge->setPos({object->pos().xy(), 100});
  inwork = true;
  eye_closed = false;
}

void EyeElectroMain::stop() {
  world().destroy(discharge);
  inwork = false;
  counter = 0;
  shakecount = 0;
}

void EyeElectroMain::vupdate() {
  static constexpr float eyeCloses = 2.5f, pslength = 5;
  if (!inwork) return;
  counter += world().dt;
  if (shakecount < waves && counter >= launchTimes[shakecount]) launchWave();
  if (counter >= eyeCloses && !eye_closed) {
    eye_closed = true;
    tower->model->finishElectroWave();
    tower->closeEye();
  }
  if (counter >= pslength) stop();
}

void EyeElectroMain::launchWave() {
  ++shakecount;
  // Once the battle is over nothing moves a wave, and it would hang in the air.
  if (GameControl_battle::self->state == GameControl_battle::GAME_ENDED) return;
  tower->model->createElectroWave();
  SoundManager::playElizabethSW();
  Main_Battle::self->shake(5, 0.6f);
}
