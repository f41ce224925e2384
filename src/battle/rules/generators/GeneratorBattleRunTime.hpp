#pragma once
// Adds waves to a random mission that is to be held out for a time, from the templates of its own waves.
#include "engine/engine.hpp"

class GeneratorTemplateDescr;
class wWave;

class GeneratorBattleRunTime {
 public:
  // Learned while the mission's waves are built.
  std::vector<Ptr<GeneratorTemplateDescr>> templates;  ///< each once
  float maximum_points = 0;                            ///< price of the dearest wave
  float minimum_points_price = 100000;                 ///< of the cheapest template

  void addTemplate(const Ptr<GeneratorTemplateDescr>&);
  Ptr<wWave> generateAdditionalWave();
  /// Adds templates to a side, none more than twice. Returns what is left, below 0 when the first was too
  /// dear.
  float fillWave(float points, std::string& side);

 private:
  void printTemplates() const;
};
