/*
 * Turns the mission's three ideas and point budgets into a run of waves, one for each call. What a
 * wave leaves over stays in extrapoints and goes into the next one, so the calls must keep their
 * order. Main_Battle and its leveldesc have to exist before construction.
 */
#include "battle/rules/generators/InfiniteGenerator.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/generators/GeneratorWave.hpp"
#include "battle/rules/waves/wWave.hpp"
#include "gamedata/saves/sav_records.hpp"

static Ptr<GeneratorIdea> ideaNamed(const std::string& name) {
  auto& battle = *Main_Battle::self;
  // An unknown name is logged and replaced by the battle's first idea, so a typing error in a
  // mission doesn't leave a null in ideas.
  if (auto idea = battle.getIdeaFromName(name)) return idea;
  logError("there is no idea '" + name + "'");
  return battle.ideasDescriptions.at(0);
}

InfiniteGenerator::InfiniteGenerator() {
  auto& mission = *Main_Battle::self->leveldesc;
  auto& names = mission.inf_ideas;
  log("Level ideas " + names[0] + " " + names[1] + " " + names[2]);
  std::transform(names.begin(), names.end(), ideas.begin(), ideaNamed);
  level_maxpoints = mission.inf_maxpoints;
}

Ptr<wWave> InfiniteGenerator::generateFirstWave() { return generate(ideas[0], level_maxpoints[0], 0); }

Ptr<wWave> InfiniteGenerator::generateSecondWave() {
  return generate(ideas[1], level_maxpoints[1] + extrapoints, 0);
}

Ptr<wWave> InfiniteGenerator::generateThirdWave() {
  last_wave_points = level_maxpoints[2];
  return generate(ideas[2], level_maxpoints[2] + extrapoints, 0);
}

Ptr<wWave> InfiniteGenerator::generateAdditionalWave() {
  log("Curidea " + ideas[2]->name);
  // Grows by 15 percent, rounded down: 1000 becomes 1150, then 1322. The leftovers go in as a
  // separate argument, so they don't feed this growth.
  last_wave_points += std::floor(last_wave_points * 0.15f);
  return generate(ideas[2], last_wave_points, extrapoints);
}

Ptr<wWave> InfiniteGenerator::generate(const Ptr<GeneratorIdea>& curidea, float points, float extra) {
  GeneratorDraw draw({curidea}, true);
  GeneratorWave wave(points);
  extrapoints = wave.generate(draw, extra);
  return wWave::createFromRandom(*wave.write());
}
