#pragma once
// Makes the random missions of the map.
#include "battle/rules/generators/GeneratorMission.hpp"

class descr_Zone;

class GeneratorMain : public Alive {
 public:
  CLASS(GeneratorMain)
  STATIC(Ref<GeneratorMain>, self);
  std::vector<Ptr<GeneratorTemplateDescr>> templates;
  std::vector<Ptr<GeneratorIdea>> ideas;

  /// Becomes the current one.
  GeneratorMain(const XMLNode& templatesDocument, const XMLNode& ideasDocument);
  GeneratorMission generateMission(const descr_Zone&) const;

 private:
  void chooseIdeas(GeneratorMission&, const std::string& fromText) const;
};
