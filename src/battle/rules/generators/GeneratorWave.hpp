#pragma once
// One generated wave: templates are drawn for each side until its points are spent.
#include "battle/rules/generators/GeneratorIdea.hpp"

class sav_GW;

/// The classes of one or several ideas in one draw.
class GeneratorDraw {
 public:
  /// The first idea is the main one and has 60 of the 100 when there are others.
  /// `narrowsAtBarrier`: also when just the cheapest class can be paid, dearer ones leave the draw.
  GeneratorDraw(std::vector<Ptr<GeneratorIdea>> ideas, bool narrowsAtBarrier);

  const GeneratorClass& getClassFromRandom(int number) const;
  /// Once something was drawn: what can't be paid any more leaves. False when too little is left for any
  /// class.
  bool goesOnWith(float points);

 private:
  void rearangeChances(float points);

  std::vector<Ptr<GeneratorIdea>> ideas_;
  float pointsBarrier_;  // the price of the cheapest class
  bool narrowsAtBarrier_;
};

/// A template at the price that was charged for it.
struct GeneratorTemplate {
  Ptr<GeneratorTemplateDescr> descr;
  float points;
};

class GeneratorWave {
 public:
  float points;
  std::vector<GeneratorTemplate> lefttemplates, righttemplates;  ///< from the cheapest on

  explicit GeneratorWave(float worth) : points(worth) {}
  /// `extra` is what the wave before left over; returns what this one does.
  float generate(GeneratorDraw&, float extra);
  Ptr<sav_GW> write() const;

 private:
  static float fillWave(GeneratorDraw&, float left, std::vector<GeneratorTemplate>& side);
};
