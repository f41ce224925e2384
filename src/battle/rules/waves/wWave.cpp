/*
 * Runs a wave from its countdown to its end and adds up what its assaults report. startWave begins
 * the pause, update then has the assaults place their icons, and from the next step on it passes
 * each step to them. The assaults answer through assaultStarted and assaultFinished, which decide
 * when isFinished lets the next wave come.
 */
#include "battle/rules/waves/wWave.hpp"

#include <numeric>

#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/generators/GeneratorBattleRunTime.hpp"
#include "battle/rules/waves/wAssault.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/saves/sav_records.hpp"
#include "shell/Utilities.hpp"

REGISTER(wWave)

Ptr<wWave> wWave::createFromXML(const XMLNode& xml) {
  auto wave = make<wWave>();
  wave->pause = float(xml.number<int>("pause"));
  wave->camera_moving_wave = xml.has("movecamera");
  for (const XMLNode* assault : xml.all("assault"))
    wave->assaults.push_back(wAssault::createFromXML(*assault, wave.get()));
  wave->updateWavePower();
  return wave;
}

Ptr<wWave> wWave::createFromRandom(const sav_GW& sides) {
  auto wave = make<wWave>();
  wave->pause = float(Utilities::randomInt(0, 4));
  if (!sides.l.empty()) wave->assaults.push_back(wAssault::createFromRandom(sides.l, "left", wave.get()));
  if (!sides.r.empty()) wave->assaults.push_back(wAssault::createFromRandom(sides.r, "right", wave.get()));
  wave->updateWavePower();
  if (auto generator = GameControl_battle::self->minigenerator) {
    float price = 0;
    for (auto& assault : wave->assaults) price += assault->price_in_points;
    // The generator's maximum is only ever raised, so a cheaper wave leaves it as it was.
    generator->maximum_points = std::max(generator->maximum_points, price);
  }
  return wave;
}

void wWave::startWave() {
  if (status != Created) return;
  wPlatoon::zeroPoint = wPlatoon::basic_zero_point;
  counter = 0;
  finished_assaults = 0;
  // A wave without an assault has nobody who could ever end it.
  status = assaults.empty() ? Finished : CountingDown;
}

void wWave::update() {
  // Outside the running game the countdown stands still as well.
  if (status == Finished || !GameControl_battle::inGame()) return;
  if (status == CountingDown) {
    counter += world().dt;
    if (counter < pause) return;
    for (auto& assault : assaults) assault->placeIcon();
    status = IconsPlaced;
    return;
  }
  for (auto& assault : assaults) assault->update();
}

void wWave::assaultStarted() {
  // The end time waits for the last assault to start. If that happens at 100 on the battle clock
  // and the lifetimes are 30 and 45, endTime becomes 145.
  if (++created_assaults < int(assaults.size())) return;
  float lifetime = 0;
  for (auto& assault : assaults) lifetime = std::max(lifetime, assault->lifetime);
  endTime = Main_Battle::gametime + lifetime;
}

void wWave::assaultFinished() {
  if (++finished_assaults == int(assaults.size())) status = Finished;
}

bool wWave::isFinished() const {
  // endTime is -1 until every assault has started, hence the test for > 0. A wave that merely ran
  // out of time keeps its status, so onDelete stays false and its assaults are still updated.
  return status == Finished || (endTime > 0 && endTime <= Main_Battle::gametime);
}

void wWave::updateWavePower() {
  wavepower = curwavepower = 0;
  for (auto& assault : assaults) {
    wavepower += assault->assaultpower;
    curwavepower += assault->curassaultpower;
  }
}

vec2 wWave::getHealthArmorOfWave() const {
  vec2 sum;
  for (auto& assault : assaults) sum = sum + assault->getHealthArmorOfAssault();
  return sum;
}
