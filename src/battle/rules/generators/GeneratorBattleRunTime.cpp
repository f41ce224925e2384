/*
 * Builds further waves while a battle runs, from a pool of templates that addTemplate keeps free
 * of duplicates. generateAdditionalWave spends maximum_points on one side or both, and fillWave
 * writes the drawn templates down as text for wWave. The use counters live in the shared
 * templates, so fillWave zeroes them before each side.
 */
#include "battle/rules/generators/GeneratorBattleRunTime.hpp"

#include "battle/rules/generators/GeneratorTemplateDescr.hpp"
#include "battle/rules/waves/wWave.hpp"
#include "gamedata/saves/sav_records.hpp"
#include "shell/Utilities.hpp"

void GeneratorBattleRunTime::addTemplate(const Ptr<GeneratorTemplateDescr>& used) {
  if (std::find(templates.begin(), templates.end(), used) == templates.end()) templates.push_back(used);
}

Ptr<wWave> GeneratorBattleRunTime::generateAdditionalWave() {
  printTemplates();
  sav_GW wave;
  int sides = Utilities::randomInt(0, 100);
  // Below 5 the whole wave comes from the left, from 5 to 9 from the right; otherwise the sides
  // share it.
  if (sides < 10) {
    fillWave(maximum_points, sides < 5 ? wave.l : wave.r);
  } else {
    float left = fillWave(maximum_points / 2, wave.l);
    // The left side's rest or debt moves over: of 20 points, a left side that cost 12 returns -2
    // and leaves 8 for the right.
    fillWave(maximum_points / 2 + left, wave.r);
  }
  return wWave::createFromRandom(wave);
}

float GeneratorBattleRunTime::fillWave(float points, std::string& side) {
  for (auto& one : templates) one->count_in_use = 0;
  auto curtemplates = templates;
  while (points > 0) {
    if (curtemplates.empty()) return points;
    auto drawn = Utilities::anyOf(curtemplates);
    side += drawn->getStringForClass();
    points -= drawn->points;
    // A second use takes the template out of this side's draw.
    if (++drawn->count_in_use > 1) std::erase(curtemplates, drawn);
    if (points < minimum_points_price) return points;
    if (points > minimum_points_price)
      std::erase_if(curtemplates, [=](auto& one) { return one->points > points; });
  }
  return 0;
}

void GeneratorBattleRunTime::printTemplates() const {
  std::string all = "Print templates\n";
  for (auto& one : templates) all += one->name + " type: " + one->type + " points: " + toText(one->points);
  log(all);
}
