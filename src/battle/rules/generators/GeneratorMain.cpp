/*
 * Makes random missions for a zone out of the templates and ideas read at construction.
 * generateMission sets the points, chooses ideas, plans waves and fills them, each step using the
 * one before. `templates` must stay declared before `ideas`, which are linked to it as they are
 * read.
 */
#include "battle/rules/generators/GeneratorMain.hpp"

#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "shell/Utilities.hpp"

REGISTER(GeneratorMain)

GeneratorMain::GeneratorMain(const XMLNode& templatesDocument, const XMLNode& ideasDocument)
    : templates(readRecords<GeneratorTemplateDescr>(templatesDocument, "templates>0>template")),
      ideas(GeneratorIdea::readAll(ideasDocument, templates)) {
  self = this;
}

GeneratorMission GeneratorMain::generateMission(const descr_Zone& zone) const {
  GeneratorMission mission;
  // Each player level adds a tenth of the minimum: 100 points at level 5 become 150, unless the
  // zone's maximum is lower.
  float grown = zone.minRMpoints + zone.minRMpoints * (float(PlayerInfo::self->level) * 0.1f);
  mission.points = std::min(zone.maxRMpoints, grown);
  chooseIdeas(mission, zone.generator_ideas);
  mission.planWaves(zone.minWavepoints);
  mission.startGeneration();
  return mission;
}

void GeneratorMain::chooseIdeas(GeneratorMission& mission, const std::string& text) const {
  std::vector<Ptr<GeneratorIdea>> candidates;
  // An idea is a candidate if its name occurs anywhere in the zone's text.
  std::copy_if(ideas.begin(), ideas.end(), std::back_inserter(candidates),
               [&](auto& idea) { return text.find(idea->name) != text.npos; });
  if (candidates.empty()) {
    logError("there is no idea in '" + text + "'");
    candidates = {ideas.at(0)};
  }

  auto main = candidates.begin() + Utilities::randomInt(0, float(candidates.size()));
  mission.mainIdea = *main;
  // Removed so that the main idea isn't drawn as a secondary one too.
  candidates.erase(main);
  std::copy_if(candidates.begin(), candidates.end(), std::back_inserter(mission.secondaryIdeas),
               [](auto&) { return Utilities::randomInt(0, 100) < 40; });
  // If no candidate was drawn, one is still set; a sole candidate serves as both main and
  // secondary idea.
  if (!mission.secondaryIdeas.empty()) return;
  // Never the last of several.
  mission.secondaryIdeas = {candidates.empty()
                                ? mission.mainIdea
                                : candidates[size_t(Utilities::randomInt(0, float(candidates.size() - 1)))]};
}
