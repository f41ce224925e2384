#include "battle/views/tower/vTower.hpp"

#include <ctime>

#include "battle/hud/UIControl_battle.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/tower/EyeElectroMain.hpp"
#include "battle/views/tower/vTowerGraphics.hpp"
#include "gamedata/Constants.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(vTower)

void vTower::initialize() {
  if (initialized) return;
  initialized = true;
  model = Main_Battle::self->make<mTower>(this);
  eye_target->setParent(nullptr, true);
}

void vTower::initializeStartGameParameters() {
  resetEye();
  eyeElectroMain->stop();
  for (auto& lid : eyecurtains) lid->play("curtain_close");
  tower_graphics->initializeStartGameParameters();
  model->initializeStartGameParameters();
  oldminute = oldhour = -100;
  Main_Battle::self->uicontrol->initializeTowerParameters();
}

void vTower::landTower() {
  if (!tower_graphics->ready && !tower_graphics->landing) tower_graphics->startLanding();
}

void vTower::closeTower() {
  if (!tower_graphics->closing && !tower_graphics->closed) tower_graphics->prepareClosing();
}

void vTower::vupdate() {
  tower_graphics->vUpdate();
  tower_graphics->vUpdateClosing();
  updateClock();
  updateEye();
}

// --- the clock shows the player's own time --------------------------------------------------------------

void vTower::updateClock() {
  if (clock_notification_count > 0 && (clock_notification_count -= world().dt) <= 0)
    clock_notification->setActive(false);

  auto seconds = std::time_t(Clock::now());
  std::tm now{};
  localtime_r(&seconds, &now);
  if (now.tm_min == oldminute) return;
  oldminute = now.tm_min;
  oldhour = now.tm_hour;
  hour_arrow->setAngle(-(float(oldhour % 12) + float(oldminute) / 60) / 12 * 360);
  minute_arrow->setAngle(-float(oldminute) / 60 * 360);
  if (oldminute != 0) return;
  SoundManager::playClockBell();
  clock_notification->setActive(true);
  clock_notification_count = 3;
  GameControl_battle::self->updateAchievement(Medal::HourStruck, 0);
}

// --- the pipes ------------------------------------------------------------------------------------------

void vTower::smoke(bool on) {
  puffing = false;
  for (auto& pipe : pipe_particles) on ? pipe->play() : pipe->stop();
}

/// The next puff comes from any pipe.
void vTower::waitForSmoke() {
  vec2 wait = Constants::TOWER_RANDOM_SMOKE_TIME;
  smoke_counter = 0;
  smoke_timepoint = Utilities::randomNumber(wait.x, wait.y);
  current_smoke_particle = size_t(Utilities::randomInt(0, float(pipe_particles.size())));
}

void vTower::handleRandomSmoke() {
  if (!tower_graphics->ready || GameControl_battle::self->state == GameControl_battle::PAUSE) return;
  smoke_counter += world().dt;
  if (smoke_counter < smoke_timepoint) return;
  if (puffing) {
    smoke(false);
    return waitForSmoke();
  }
  puffing = true;
  pipe_particles[current_smoke_particle]->play();
  smoke_counter = 0;
  smoke_timepoint = Utilities::randomNumber(0.2f, 0.4f);
}

void vTower::updateSteamDuringEye(int percent) {
  static constexpr int goesOutBelow[] = {10, 30, 60, 80};
  for (size_t i = 0; i < std::min(std::size(goesOutBelow), pipe_particles.size()); ++i)
    if (percent < goesOutBelow[i]) pipe_particles[i]->stop();
}
