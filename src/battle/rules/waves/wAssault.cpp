/*
 * Runs one side's attack within a wave, from its list of platoons to its last enemy. An assault is
 * built from XML or from template names, gets an icon, and after startAssault places each platoon
 * when its predelay is over. The status moves from IconShown through Spawning and AllSpawned to
 * Finished, and the wave is told of the start and the end. Power is added up from the platoons and
 * falls as enemies are removed, which updates the wave's power too.
 */
#include "battle/rules/waves/wAssault.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/vWaveIcon.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/generators/GeneratorBattleRunTime.hpp"
#include "battle/rules/generators/GeneratorTemplateDescr.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/rules/waves/wWave.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

REGISTER(wAssault)

/// Seconds: a generated assault ends only with its last enemy.
static constexpr float endless = 10000;

Ptr<wAssault> wAssault::createFromXML(const XMLNode& xml, wWave* wave) {
  auto assault = make<wAssault>();
  assault->wave = wave;
  assault->side = xml.text("side");
  assault->lifetime = xml.number<float>("lifetime");
  for (const XMLNode* platoon : xml.all("platoon"))
    world().attempt("level",
                    [&] { assault->platoons.push_back(wPlatoon::createFromXML(*platoon, assault.get())); });
  assault->countPower();
  return assault;
}

Ptr<wAssault> wAssault::createFromRandom(std::string_view names, std::string side, wWave* wave) {
  auto assault = make<wAssault>();
  assault->wave = wave;
  assault->side = std::move(side);
  assault->lifetime = endless;
  // Shared by all the templates in the list, so each one starts where the one before it ended. An
  // unknown name is logged and takes no time.
  float begin = 0;
  for (auto& name : split(names, '|')) {
    if (name.empty()) continue;
    if (auto found = Main_Battle::self->getTemplateFromName(name))
      assault->addTemplate(found, begin);
    else
      logError("there is no wave template '" + name + "'");
  }
  assault->countPower();
  return assault;
}

void wAssault::addTemplate(const Ptr<GeneratorTemplateDescr>& group, float& begin) {
  price_in_points += group->points;
  if (auto generator = GameControl_battle::self->minigenerator) {
    generator->addTemplate(group);
    generator->minimum_points_price = std::min(generator->minimum_points_price, group->points);
  }
  for (auto& unit : group->units) {
    // Three of a unit with predelay 2 and delay 4, starting at 0, come at 2, 6 and 10. begin stays
    // at 2, so a next unit with predelay 1 starts at 3, among them.
    begin += unit->predelay;
    // Further ones of the same unit come after it; the next unit doesn't wait for them.
    for (int i = 0; i < unit->count; ++i) addPlatoon(unit->name, begin + float(i) * unit->delay, unit->delay);
  }
  begin += group->delay;
}

void wAssault::addPlatoon(const std::string& enemy, float predelay, float delay) {
  if (auto kind = Main_Battle::self->getEnemyDescriptionFromName(enemy))
    platoons.push_back(wPlatoon::create(kind, this, predelay, delay));
  else
    logError("there is no enemy '" + enemy + "'");
}

void wAssault::countPower() {
  // Adds to assaultpower instead of setting it, so it may run only once, after the platoons are in
  // the list.
  for (auto& platoon : platoons) assaultpower += platoon->platoonpower;
  curassaultpower = assaultpower;
}

void wAssault::placeIcon() {
  auto interface = Main_Battle::self->uicontrol;
  auto icon = side == "left" ? interface->wave_icon_left : interface->wave_icon_right;
  icon->showIconForWave(this, wave->first_wave);
  if (!wave->first_wave) icon->started = true;
  status = IconShown;
  auto camera = Main_Battle::self->cameramain;
  if (camera->currentwaveposition() != 0) camera->moveOutOfSingleWave();
}

void wAssault::startAssault() {
  wave->assaultStarted();
  status = Spawning;
  // The platoons' predelays count from this moment, not from when the icon appeared.
  totalcounter = 0;
  if (!wave->camera_moving_wave) return;
  placeAllUnits();
  Main_Battle::self->cameramain->moveToSingleWave(side == "left" ? -1 : 1);
}

void wAssault::update() {
  // Stands before the spawning, so an assault finishes at the earliest one update after it became
  // AllSpawned. Until createdEnemies is empty it stays there.
  if (status == AllSpawned && createdEnemies.empty()) {
    status = Finished;
    wave->assaultFinished();
  }
  if (status != Spawning) return;
  if (platoons.empty()) {
    if (!Main_Battle::self->TEST_INFINITE_PARATROOPERS)
      status = AllSpawned;
    else
      addPlatoon("Robot_Legger", totalcounter + 3, -1);
    return;
  }
  totalcounter += world().dt;
  // The due platoons leave the list before they are placed, in their old order. One that throws
  // isn't tried again, and placing can't disturb the loop if it changes the list.
  auto isDue = [&](auto& platoon) { return platoon->predelay <= totalcounter; };
  auto later = std::stable_partition(platoons.begin(), platoons.end(), isDue);
  std::vector due(platoons.begin(), later);
  platoons.erase(platoons.begin(), later);
  for (auto& platoon : due) world().attempt("wave", [&] { platoon->placeUnits(); });
}

void wAssault::placeAllUnits() {
  float latest = 0;
  for (float shift = 0; !platoons.empty(); shift += 50) {
    // The first platoon is placed whatever the border is. With a border of 120 the shifts 0, 50
    // and 100 would be used, and a fourth platoon would stay in the list.
    if (shift > 0 && shift >= battleMainCamera::single_wave_shift_border) break;
    auto platoon = platoons.front();
    platoons.erase(platoons.begin());
    latest = std::max(latest, platoon->predelay);
    world().attempt("wave", [&] { platoon->placeUnits(wPlatoon::basic_zero_point + shift); });
  }
  // The others go on from there, and come from farther out.
  totalcounter = latest;
  wPlatoon::zeroPoint = battleMainCamera::single_wave_shift_border + wPlatoon::basic_zero_point;
}

void wAssault::addPower(float power) {
  assaultpower += power;
  curassaultpower += power;
  wave->updateWavePower();
}

void wAssault::removeEnemyFromList(mEnemy* enemy) {
  // An enemy that isn't in the list, or was removed before, changes nothing, so its power is
  // subtracted only once.
  if (!std::erase(createdEnemies, enemy)) return;
  curassaultpower -= enemy->description->power;
  wave->updateWavePower();
}

vec2 wAssault::getHealthArmorOfAssault() const {
  vec2 sum;
  // Counts just the platoons still waiting, since placed ones have left the list.
  for (auto& platoon : platoons) sum = sum + platoon->getHealthAndArmorOfPlatoon();
  return sum;
}
