/*
 * Fills waves by weighted draws. GeneratorDraw lays the classes of its ideas out on a scale of 100
 * and narrows the choice as points run short, while GeneratorWave picks the sides and draws until
 * no class can be paid. The bands are stored in the shared ideas, so a new draw on the same ideas
 * overwrites those of an earlier one.
 */
#include "battle/rules/generators/GeneratorWave.hpp"

#include "gamedata/saves/sav_records.hpp"
#include "shell/Utilities.hpp"

// --- the draw ---------------------------------------------------------------------------------------

GeneratorDraw::GeneratorDraw(std::vector<Ptr<GeneratorIdea>> ideas, bool narrowsAtBarrier)
    : ideas_(std::move(ideas)), pointsBarrier_(INFINITY), narrowsAtBarrier_(narrowsAtBarrier) {
  // Needs at least one idea; with none this would wrap around.
  size_t others = ideas_.size() - 1;
  float end = 0;
  for (size_t i = 0; i < ideas_.size(); ++i) {
    auto& idea = *ideas_[i];
    // A single idea gets all 100; of three, the main one gets 60 and the others 20 each.
    idea.chance = others == 0 ? 100 : i == 0 ? 60 : 40 / float(others);
    end = idea.prepare(end);
    pointsBarrier_ = std::min(pointsBarrier_, idea.getMinimumPrice());
  }
}

const GeneratorClass& GeneratorDraw::getClassFromRandom(int number) const {
  auto holdsIt = [=](auto& band) { return band.holds(number); };
  auto& main = *ideas_.front();
  auto idea = std::find_if(ideas_.begin(), ideas_.end(), [&](auto& one) { return holdsIt(*one); });
  auto& types = (idea == ideas_.end() ? main : **idea).temtypes;
  auto type = std::find_if(types.begin(), types.end(), holdsIt);
  // A number outside the bands, as rounding can leave at the end, gives the main idea's first
  // class.
  return type == types.end() ? main.temtypes.front() : *type;
}

bool GeneratorDraw::goesOnWith(float points) {
  if (points < pointsBarrier_) return false;
  if (points > pointsBarrier_ || narrowsAtBarrier_) rearangeChances(points);
  return true;
}

void GeneratorDraw::rearangeChances(float points) {
  float freed = 0, end = 0;
  int classes = 0;
  for (auto& idea : ideas_) freed += idea->disableExtraClasses(points);
  if (freed == 0) return;
  for (auto& idea : ideas_) classes += idea->fullcount;
  // The freed share is split evenly. The divisor isn't 0, because goesOnWith has made sure that
  // the cheapest class can still be paid and so stays in play.
  for (auto& idea : ideas_) end = idea->rearangePoints(freed / float(classes), end);
}

// --- the wave ---------------------------------------------------------------------------------------

float GeneratorWave::generate(GeneratorDraw& draw, float extra) {
  float all = points + extra;
  int sides = Utilities::randomInt(0, 100);
  float left;
  if (sides < 5) {
    left = fillWave(draw, all, lefttemplates);
  } else if (sides < 10) {
    left = fillWave(draw, all, righttemplates);
  } else {
    left = fillWave(draw, all / 2, righttemplates);
    // The right side's rest or debt moves to the left: of 20 points, a right side that cost 7
    // returns 3 and leaves 13.
    left = fillWave(draw, all / 2 + left, lefttemplates);
  }
  for (auto* side : {&lefttemplates, &righttemplates})
    std::stable_sort(side->begin(), side->end(), [](auto& a, auto& b) { return a.points < b.points; });
  return left;
}

float GeneratorWave::fillWave(GeneratorDraw& draw, float left, std::vector<GeneratorTemplate>& side) {
  while (left > 0) {
    auto& type = draw.getClassFromRandom(Utilities::randomInt(0, 99));
    // The class's price is charged, not the template's own points, and kept for sorting.
    side.push_back({type.getTemplate(), type.points});
    left -= type.points;
    if (!draw.goesOnWith(left)) return left;  // below 0 after a class that was too dear
  }
  // Reached when the side starts with nothing to spend, so a debt that uses up its whole budget
  // isn't carried further.
  return 0;
}

Ptr<sav_GW> GeneratorWave::write() const {
  auto wave = make<sav_GW>();
  for (auto& one : lefttemplates) wave->l += one.descr->getStringForClass();
  for (auto& one : righttemplates) wave->r += one.descr->getStringForClass();
  return wave;
}
