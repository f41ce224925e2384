/*
 * Divides a mission's points into waves, fills them and sums up the enemies placed. planWaves has
 * to come before startGeneration, which carries each wave's rest or debt into the next. The totals
 * by enemy kind then give the shares in `reconnaisance`.
 */
#include "battle/rules/generators/GeneratorMission.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"

/// The next wave after one of that many points.
static float grown(float points) { return points + points * 0.15f; }

void GeneratorMission::planWaves(float first) {
  if (first <= 0) first = points;  // waves of nothing would never spend it
  float sum = 0, next = grown(first);
  for (float wave = first; sum < points; wave = next, next = grown(next)) {
    sum += wave;
    if (points <= sum + next) {
      float rest = points - sum;
      // With a first wave of 100, a mission of 300 gets waves of 100 and 200, because the rest of
      // 85 joins the second. With 320 the rest is 105 and becomes a third wave.
      if (rest < first) {  // too little for a wave of its own
        wave += rest;
        sum += rest;
      } else {
        next = rest;
      }
    }
    waves.emplace_back(wave);
  }
}

void GeneratorMission::startGeneration() {
  std::vector<Ptr<GeneratorIdea>> ideas = {mainIdea};
  ideas.insert(ideas.end(), secondaryIdeas.begin(), secondaryIdeas.end());
  float extra = 0;
  for (auto& wave : waves) {
    // Made anew for each wave, because filling one takes dear classes out of play.
    GeneratorDraw draw(ideas, false);
    extra = wave.generate(draw, extra);
    for (auto* side : {&wave.righttemplates, &wave.lefttemplates})
      for (auto& placed : *side) calculateDescrUnits(*placed.descr);
  }
  // Without any counted enemy the shares stay 0 and nothing is divided by zero.
  if (totalunits > 0)
    std::transform(unittypes.begin(), unittypes.end(), reconnaisance.begin(),
                   [&](float power) { return power / totalunits; });
}

void GeneratorMission::calculateDescrUnits(const GeneratorTemplateDescr& placed) {
  for (auto& unit : placed.units) {
    int kind = Utilities::getUnitTypeFromName(unit->name);
    if (kind < 0) {
      theLog().writeOnce("template " + placed.name + " has '" + unit->name + "', which is no kind of enemy");
      continue;
    }
    auto enemy = GameEnter::self->getEnemyFromName(unit->name);
    // An enemy without a description counts as power 1 and life 1 apiece.
    auto count = float(unit->count), power = (enemy ? enemy->power : 1) * count;
    unittypes[size_t(kind)] += power;
    lifeamounts[size_t(kind)] += count * (enemy ? enemy->health + enemy->armor : 1);
    totalunits += power;
  }
}
