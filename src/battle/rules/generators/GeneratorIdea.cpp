/*
 * Loads the ideas for generated waves and manages the bands of numbers by which their classes are
 * drawn. readAll links classes to templates and removes what can't be drawn. For a draw, `prepare`
 * lays out the bands; as points run short, disableExtraClasses frees the share of dear classes and
 * rearangePoints closes the gaps. The bands are kept in the ideas themselves, so a new draw has to
 * begin with `prepare`.
 */
#include "battle/rules/generators/GeneratorIdea.hpp"

#include "gamedata/documents/XMLParser.hpp"
#include "shell/Utilities.hpp"

REGISTER(GeneratorIdea)

// --- documents --------------------------------------------------------------------------------------

void GeneratorClass::loadFromXML(const XMLNode& xml) {
  name = xml.text("name");
  points = xml.number<float>("points");
  baseProportion = xml.number<float>("bp");
}

void GeneratorIdea::loadFromXML(const XMLNode& xml) {
  id = xml.number<int>("id");
  name = xml.text("name");
  for (const XMLNode* type : xml.first("types").all("type")) temtypes.emplace_back().loadFromXML(*type);
}

std::vector<Ptr<GeneratorIdea>> GeneratorIdea::readAll(const XMLNode& document, const Templates& templates) {
  auto ideas = readRecords<GeneratorIdea>(document, "ideas>0>idea");
  for (auto& idea : ideas) idea->findTemplates(templates);
  std::erase_if(ideas, [](auto& idea) { return idea->temtypes.empty(); });
  return ideas;
}

void GeneratorIdea::findTemplates(const Templates& all) {
  // Also fills the class's template list while judging it. A class that costs nothing must go,
  // since drawing it would never use up a wave's points.
  auto isUseless = [&](GeneratorClass& type) {
    std::copy_if(all.begin(), all.end(), std::back_inserter(type.templates),
                 [&](auto& one) { return one->type == type.name; });
    if (type.templates.empty()) logError("Name " + type.name + "doesn't have templates");
    if (type.points <= 0) logError("Class " + type.name + " costs nothing");
    return type.templates.empty() || type.points <= 0;
  };
  std::erase_if(temtypes, isUseless);
}

// --- the draw ---------------------------------------------------------------------------------------

Ptr<GeneratorTemplateDescr> GeneratorClass::getTemplate() const { return Utilities::anyOf(templates); }

float GeneratorIdea::getMinimumPrice() const {
  auto cheaper = [](auto& a, auto& b) { return a.points < b.points; };
  // Needs at least one class, which readAll ensures by removing ideas without any.
  return std::min_element(temtypes.begin(), temtypes.end(), cheaper)->points;
}

float GeneratorIdea::prepare(float start) {
  fullcount = int(temtypes.size());
  minP = start;
  maxP = start + chance;
  for (auto& type : temtypes) {
    // Weights count in tenths: an idea with a chance of 60 gives a class of weight 4 a band 24
    // wide.
    type.chance = chance / 10 * type.baseProportion;
    type.minP = start;
    start = type.maxP = std::min(start + type.chance, maxP);
  }
  return start;
}

float GeneratorIdea::disableExtraClasses(float points) {
  float freed = 0;
  for (auto& type : temtypes) {
    // Classes already dropped are skipped, so their share is not freed twice.
    if (!type.isInPlay() || type.points <= points) continue;
    freed += type.maxP - type.minP;
    type.drop();
    --fullcount;
  }
  return freed;
}

float GeneratorIdea::rearangePoints(float add, float start) {
  minP = start;
  for (auto& type : temtypes) {
    if (!type.isInPlay()) continue;
    type.minP = start;
    // With chances of 24 and 36 left and 20 added to each, the bands become 0 to 44 and 44 to 100.
    type.chance += add;
    start = type.maxP = std::min(start + type.chance, 100.f);
  }
  return maxP = start;
}
